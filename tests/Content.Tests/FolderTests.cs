using ContentBuilder.Build;
using Support;
using VeltaLibrary;

namespace Content.Tests;

/// <summary>Loads resource folders as the game does.</summary>
public sealed class FolderTests : IDisposable
{
    const int ResourceStore = 1;

    readonly TestHost host_ = new();

    public FolderTests()
    {
        Encrypter.SetEncryptionKey(Town.MyConfig.GetSaveKey());
        AssetReader.SetSecurity(null, true);
    }

    public void Dispose()
    {
        AssetReader.SetSecurity(null, false);
        RecordStore.SetResourceFiles(null);
        host_.Dispose();
    }

    [Fact]
    public void EveryPictureAndAnimationOfAFolderLoads()
    {
        var folders = BuiltContent.GetFolders();
        foreach (var (name, data) in folders)
            host_.AddContent(name + ".dat", data);
        RecordStore.SetResourceFiles([.. folders.Select(folder => folder.Name)]);
        var faults = new List<string>();
        for (int i = 0; i < folders.Length; i++)
        {
            using var resource = new ResourceManager();
            resource.Load(RecordStore.ReadRecord(ResourceStore, i)!, 3);
            Assert.DoesNotContain(host_.Machine.LogLines, line => line.Contains("失敗", StringComparison.Ordinal));
            Assert.Equal(resource.GetProgTotal(), resource.img.Count(image => image != null) + resource.seb.Count(seb => seb != null));
            Assert.Equal(100, resource.GetProgLevel());
            faults.AddRange(resource.seb.SelectMany(seb => GetFaults(folders[i].Name, resource, seb)));
        }
        Assert.Empty(faults);

    }

    [Fact]
    public void SharedPicturesComeBackAfterARest()
    {
        host_.AddContent("veltalib.dat", PictureSteps.GetFolders(ContentFolder.Find("")).Single(folder => folder.Name == "veltalib").Paint().Pack());
        using var shared = new ResourceManager();
        shared.Load(typeof(ResourceManager).Assembly, "veltalib.dat");
        var image = shared.img.OfType<Image>().First();
        image.SetExpiration(true, 40);
        image.CheckUse();
        int frame = Config.checkCount_;
        Config.checkCount_ += 41;
        Image.UnuseExpirationImages();
        Config.checkCount_ = frame;
        Assert.Null(image.GetImage());
        image.CheckUse();
        Assert.NotNull(image.GetImage());
    }

    [Fact]
    public void SoundsLoadFromTheirFolder()
    {
        string built = Path.Combine(BuiltContent.Folder, "sound");
        var files = Directory.Exists(built)
            ? Directory.GetFiles(built).Select(file => (Path.GetFileName(file), File.ReadAllBytes(file)))
            : [("snd.txt", "0\ta.ogg\n2\tb.ogg\n"u8.ToArray()), ("a.ogg", [1]), ("b.ogg", [2])];
        foreach (var (name, data) in files)
            host_.AddContent("sound/" + name, data);
        using var resource = new ResourceManager();
        resource.Load("sound", 3);
        Assert.True(resource.sound.Length > 2);
        Assert.All(resource.sound.OfType<SoundBase>(), sound => Assert.NotNull(sound.GetData()));
        Assert.NotNull(resource.sound[2]);
        Assert.Equal("sound", resource.GetFolderName());
    }

    /// <summary>Cells that show what no image has.</summary>
    static IEnumerable<string> GetFaults(string folder, ResourceManager resource, Seb? seb)
    {
        for (int frame = 0; frame < seb?.GetMaxFrame(); frame++)
        {
            for (int layer = 0; layer < seb.GetLayersNum(); layer++)
            {
                if (seb.GetSprite(frame, layer) is not { } cell || cell[Seb.SP_TEX_ID] < 0)
                    continue;
                int number = cell[Seb.SP_TEX_ID], right = cell[Seb.SP_U] + cell[Seb.SP_W], bottom = cell[Seb.SP_V] + cell[Seb.SP_H];
                if (number == 0 && folder.StartsWith("chip_", StringComparison.Ordinal))
                    continue; // This one only cuts: the kind of ground names the image.
                var image = number < resource.img.Length ? resource.img[number] : null;
                if (image == null || cell[Seb.SP_U] < 0 || cell[Seb.SP_V] < 0 || right > image.Width || bottom > image.Height)
                    yield return $"{folder}/{seb.GetName()}, frame {frame}, layer {layer}: image {number} ({image?.Width} x {image?.Height}) up to {right}, {bottom}";
            }
        }
    }
}
