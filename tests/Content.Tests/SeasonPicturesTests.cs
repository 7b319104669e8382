using ContentBuilder.Art.Drawing;
using ContentBuilder.Build;
using Town;

namespace Content.Tests;

public sealed class SeasonPicturesTests
{
    static readonly string[] petals_ = ["red", "yellow", "pink", "purple", "blue"];

    /// <summary>Azaleas, a flower bed, sunflowers, lavender, hydrangeas and wisteria.</summary>
    static readonly int[] flowers_ = [202, 203, 209, 274, 290, 312];

    [Fact]
    public void NoFlowerBloomsInTheSnowButWindowsShowWhatItWillBe()
    {
        var winter = PictureSteps.GetFolders(ContentFolder.Find("")).Single(folder => folder.Name == "nature_03winter").Paint();
        var palette = new Palette(Season.Winter);
        var colors = petals_.SelectMany(ramp => new[] { palette[ramp][Tone.Base], palette[ramp][Tone.Light] }).ToHashSet();
        Assert.All(flowers_, flower => Assert.Equal((false, true), (Blooms(flower), Blooms(flower + SubForm.InBloom))));

        bool Blooms(int number)
        {
            var picture = winter.Images[number].Picture;
            return Enumerable.Range(0, picture.Width * picture.Height).Any(i => colors.Contains(picture[i % picture.Width, i / picture.Width]));
        }
    }
}
