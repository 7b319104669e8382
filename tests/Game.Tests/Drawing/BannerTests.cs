namespace Town.Tests;

/// <summary>The strip that a build with advertising has at its lower edge. This one has none.</summary>
public sealed class BannerTests : IDisposable
{
    readonly WindowFixture fixture_ = new();

    public BannerTests() => AssetReader.SetSecurity(null, false);

    public void Dispose() => fixture_.Dispose();

    void Ship(params string[] names)
    {
        byte[] picture = GameHost.Current.Images.EncodePng(4, 1, new Rgba32[4]);
        var archive = new JarWriter();
        foreach (string name in names)
            archive.Add(name, picture);
        fixture_.Host.AddContent("banner.dat", archive.ToByteArray());
    }

    [Fact]
    public void The_invitation_comes_first_and_then_the_others_in_turn()
    {
        Ship("friend_banner_00.png", "ad_off_banner_00.png", "site_banner_01.png");
        var banner = new GameBanner();
        banner.Load();
        Assert.Equal(0, banner.current);
        var seen = new HashSet<int>();
        for (int i = 0; i < 50; i++)
        {
            int before = banner.current;
            banner.Load();
            Assert.NotEqual(before, banner.current);
            seen.Add(banner.current);
        }
        Assert.Equal([0, 1, 3], seen.Order());
        banner.Unload();
        Assert.Equal(-1, banner.current);
    }

    [Fact]
    public void Alone_the_invitation_goes_and_comes_back()
    {
        Ship("friend_banner_00.png");
        var banner = new GameBanner();
        int[] shown = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            banner.Load();
            return banner.current;
        })];
        Assert.Equal([0, -1, 0], shown);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(3, true)]
    public void A_picture_of_the_site_leads_there(int picture, bool opens)
    {
        Config.URL_SITE = "https://maker.example/";
        new GameBanner().OnTouchEvent(new TouchEvent(TouchEvent.TYPE_CLICK, new TouchComponent { value = picture }));
        Assert.Equal(opens ? 1 : 0, fixture_.Host.Machine.OpenedUrls.Count);
    }
}
