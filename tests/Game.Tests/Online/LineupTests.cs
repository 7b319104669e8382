using System.Text;

namespace Town.Tests;

/// <summary>Banners for the maker's other games. The game ships none.</summary>
public sealed class LineupTests : IDisposable
{
    const string List = """
        7	Puzzle@com.maker.puzzle@_a@0@0,50&100,60	Puzzle!@https://maker.example/puzzle@_a@0@0,50
        8	Farm@http://maker.example/farm@_b@1@0,5	@@@0@0,5
        9	Secret@com.maker.secret@_c@1@0,0	x@y@_c@0@0,0
        100	Myself@com.maker.town@_d@1@0,99	Myself@y@_d@1@0,99
        """;

    readonly GameFixture game_ = new();
    readonly MyLineup lineup_ = MyLineup.GetInstance();

    public LineupTests()
    {
        AssetReader.SetSecurity(null, false);
        Write("applist.txt", AppList(7, 8, 9, 100));
        byte[] picture = MakePicture();
        Ship(List, new() { ["gm7_a.png"] = picture, ["gm8_b.png"] = picture });
    }

    public void Dispose() => game_.Dispose();

    void Write(string name, byte[] data) => game_.Host.AddContent(name, data);

    void Ship(string list, Dictionary<string, byte[]> pictures)
    {
        var archive = new JarWriter().Add("list.bin", Compressor.Compress(Encoding.UTF8.GetBytes(list.ReplaceLineEndings("\n")))).Add("update.txt", "1"u8.ToArray());
        foreach (var (name, picture) in pictures)
            archive.Add(name, picture);
        Write("lineup.dat", archive.ToByteArray());
    }

    static byte[] AppList(params int[] products)
    {
        using var os = new ByteArrayOutputStream();
        StreamUtil.WriteInt(os, 5);
        StreamUtil.WriteString(os, "0,1,2,10,12\n" + string.Join('\n', products.Select(static id => $"{id},,Game,com.maker,20200101")));
        return os.ToByteArray();
    }

    static byte[] MakePicture()
    {
        var pixels = new Rgba32[4];
        return GameHost.Current.Images.EncodePng(2, 2, pixels);
    }

    int[] Show(int times) => [.. Enumerable.Range(0, times).Select(_ =>
    {
        lineup_.Start();
        game_.Host.Clock.UtcMilliseconds += 1237;
        return lineup_.showLineups_[0].GetGameId();
    })];

    [Fact]
    public void A_game_never_shown_comes_first_and_then_the_dice_decide()
    {
        int[] shown = Show(40);
        Assert.Equal(8, shown[0]);
        Assert.InRange(shown.Count(static id => id == 7), 30, 39); // 60 to 5
        Assert.All(shown, static id => Assert.True(id is 7 or 8));

        // How often each was shown outlives the program.
        byte[] record = lineup_.Write();
        MyLineup.Reset();
        MyLineup.GetInstance().Load(record);
        Assert.Equal(record, MyLineup.GetInstance().Write());
        Assert.Equal(40, record.Sum(static count => count) - record[1]);
    }

    [Fact]
    public void A_package_is_a_link_to_the_store_and_an_address_stays()
    {
        var banners = lineup_.GetLineups()!;
        Assert.StartsWith("market://details?id=com.maker.puzzle&referrer=", banners[0].GetURL());
        Assert.Equal("http://maker.example/farm", banners[1].GetURL());
        Assert.True(banners[0].LoadImage());
    }

    [Theory]
    [InlineData("7	Puzzle@x@../../evil@0@0,50")]
    [InlineData("70000	Puzzle@x@a@0@0,50")]
    [InlineData("7	Puzzle@x@a@soon@0,50")]
    [InlineData("\n")]
    public void A_damaged_list_changes_nothing(string list)
    {
        lineup_.GetLineups();
        lineup_.LoadLineupList(Compressor.Compress(Encoding.UTF8.GetBytes(list)));
        Assert.Equal(2, lineup_.GetLineups()!.Length);
    }

    [Fact]
    public void Without_pictures_or_a_list_nothing_is_shown()
    {
        Ship(List, []);
        lineup_.Start();
        Assert.False(lineup_.CheckShowableLineup());
    }
}
