/*
 * Plants faults in small painted folders and compares the messages of the picture checks word for
 * word. Paint gives a folder one image, 300, and one animation, 7, whose size, frames and layers
 * the test chooses. Check writes the rules to a temporary file, runs PictureRules over the named
 * folders and returns the mistakes. The last test uses TablePictures with the real tables instead.
 */
using ContentBuilder.Art.Drawing;
using ContentBuilder.Check;
using ContentBuilder.Pictures;
using ContentBuilder.Tables;

namespace Content.Tests.Check;

public sealed class PlantedPicturesTests : IDisposable
{
    /// <summary>
    /// The test class is created anew for each case, so each has its own file, which Dispose
    /// deletes.
    /// </summary>
    readonly string rules_ = Path.GetTempFileName();

    public void Dispose() => File.Delete(rules_);

    static FolderContent Folder(Action<PictureFolder> paint)
    {
        var folder = new PictureFolder();
        paint(folder);
        return new FolderContent(folder.Pack());
    }

    string[] Check(string rules, params (string Name, FolderContent Content)[] folders)
    {
        File.WriteAllText(rules_, rules);
        var mistakes = new Mistakes();
        new PictureRules(folders.ToDictionary(folder => folder.Name, folder => folder.Content), mistakes).Check(rules_);
        return [.. mistakes.Lines];
    }

    static void Paint(PictureFolder folder, int width, int height, int frames, int layers)
    {
        folder.Image(300, new PixelImage(width, height));
        var sprite = folder.Sprite(7, frames);
        // Every layer shows the whole image at the origin, so the animation is exactly as large as
        // the image.
        for (int layer = 0; layer < layers; layer++)
            sprite.Add(layer, PictureFolder.Part(300, 0, 0, width, height, 0, 0));
    }

    /// <summary>
    /// A row without a message expects no mistakes at all. Scale is a percentage applied before
    /// comparing, and fractions are dropped: 25 percent of 20x10 gives 5 x 2. A size such as "21x"
    /// asks for the width alone.
    /// </summary>
    [Theory]
    [InlineData("com seb 7 20x10 frames=3 layers=2")]
    [InlineData("com seb 7 10x5 scale=50")]
    [InlineData("com seb 8", "com: animation 8 is missing")]
    [InlineData("com img 7", "com: image 7 is missing")]
    [InlineData("com seb 7 frames=4", "com: animation 7 has 3 frames, 4 are needed")]
    [InlineData("com seb 7 layers=3", "com: animation 7 has 2 layers, 3 are needed")]
    [InlineData("com seb 7 20x11", "com: animation 7 is 20 x 10, 20x11 is needed")]
    [InlineData("com seb 7 20x10 scale=25", "com: animation 7 is 5 x 2, 20x10 is needed")]
    [InlineData("com img 300 21x", "com: image 300 is 20 x 10, 21x is needed")]
    public void PicturesMustSuffice(string rule, params string[] expected) =>
        Assert.Equal(expected, Check(rule, ("com", Folder(folder => Paint(folder, 20, 10, 3, 2)))));

    /// <summary>
    /// The rules are empty, so both messages come from comparing the seasons. Winter differs twice,
    /// with one layer instead of two and a width of 21 instead of 20.
    /// </summary>
    [Fact]
    public void TheSeasonsMustAgree() => Assert.Equal(
        ["chip_03winter: animation 7 has not the frames and layers that it has in spring", "chip_03winter: image 300 is 21 x 10, in spring 20 x 10"],
        Check("", ("chip_00spring", Folder(folder => Paint(folder, 20, 10, 3, 2))), ("chip_03winter", Folder(folder => Paint(folder, 21, 10, 3, 1)))));

    [Fact]
    public void RowsNameTheirPictures()
    {
        var tables = new TableRows(new TableSet(ContentFolder.Find("tables")));
        var mistakes = new Mistakes();
        var people = Folder(folder => Paint(folder, 20, 10, 3, 2));

        // The same small folder stands for both names. It holds just image 300 and animation 7, so
        // table rows that name other pictures must be reported.
        new TablePictures(tables, new Dictionary<string, FolderContent> { ["chara"] = people, ["com"] = people }, mistakes).Check();

        // Looks for single messages, because the real tables bring many others. The tables must
        // keep a row 5 and a row 12 for this.
        Assert.Contains(mistakes.Lines, line => line.StartsWith("Chara.txt:", StringComparison.Ordinal) && line.EndsWith("row 5: chara has no image 5", StringComparison.Ordinal));
        Assert.Contains(mistakes.Lines, line => line.EndsWith("row 12: com, image 172 has no icon 12", StringComparison.Ordinal));
    }
}
