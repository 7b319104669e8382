using ContentBuilder.Art.Drawing;
using ContentBuilder.Build;
using ContentBuilder.Pictures;
using Town;

namespace Content.Tests;

public sealed class SeasonPicturesTests
{
    static readonly string[] petals_ = ["red", "yellow", "pink", "purple", "blue"];

    /// <summary>Azaleas, a flower bed, sunflowers, lavender, hydrangeas and wisteria.</summary>
    static readonly int[] flowers_ = [202, 203, 209, 274, 290, 312];

    const int GreatCherry = 345;

    [Fact]
    public void NoFlowerBloomsInTheSnowButWindowsShowWhatItWillBe()
    {
        var folders = PictureSteps.GetFolders(ContentFolder.Find("")).ToDictionary(folder => folder.Name, folder => folder.Paint);
        PictureFolder winter = folders["nature_03winter"](), buildings = folders["building_03winter"]();
        var palette = new Palette(Season.Winter);
        var colors = petals_.SelectMany(ramp => new[] { palette[ramp][Tone.Base], palette[ramp][Tone.Light] }).ToHashSet();
        Assert.All(flowers_, flower => Assert.Equal((false, true), (Blooms(winter, flower), Blooms(winter, flower + SubForm.InBloom))));
        colors = [new Palette(Season.Spring)["blossom"][Tone.Base]];
        Assert.Equal((false, true), (Blooms(buildings, GreatCherry), Blooms(buildings, GreatCherry + SubForm.InBloom)));

        bool Blooms(PictureFolder folder, int number)
        {
            var picture = folder.Images[number].Picture;
            return Enumerable.Range(0, picture.Width * picture.Height).Any(i => colors.Contains(picture[i % picture.Width, i / picture.Width]));
        }
    }
}
