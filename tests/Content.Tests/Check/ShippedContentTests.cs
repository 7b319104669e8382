using ContentBuilder.Check;

namespace Content.Tests.Check;

/// <summary>Everything that the game ships with, measured by what the game asks for.</summary>
public sealed class ShippedContentTests
{
    static readonly string content_ = ContentFolder.Find("");

    [Fact]
    public void TablesAndMapsAreWhole() => Assert.Empty(ContentCheck.CheckRows(content_).Lines);

    [Fact]
    public void EveryPictureIsThere()
    {
        var folders = Directory.GetFiles("/tmp/checker/out/Data", "*.dat").Where(file => Path.GetFileName(file) is not ("xls.dat" or "language.dat" or "system.dat"))
            .ToDictionary(file => Path.GetFileNameWithoutExtension(file), file => new FolderContent(File.ReadAllBytes(file)));
        Assert.Empty(ContentCheck.CheckPictures(content_, folders).Lines);
    }
}
