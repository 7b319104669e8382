using ContentBuilder;
using ContentBuilder.Art.Drawing;
using ContentBuilder.Pictures;
using Town;

namespace Content.Tests;

public sealed class DrawnPicturesTests : IDisposable
{
    readonly string source_ = Directory.CreateTempSubdirectory("drawn").FullName;
    readonly PictureFolder painted_ = new();

    public DrawnPicturesTests()
    {
        painted_.Image(7, new PixelImage(3, 2), ",bi");
        painted_.Image(8, new PixelImage(3, 2));
    }

    public void Dispose() => Directory.Delete(source_, true);

    void Draw(string folder, int number, uint color, int width = 3)
    {
        var picture = new PixelImage(width, 2);
        picture.Fill(color);
        Directory.CreateDirectory(Path.Combine(source_, "drawn", folder));
        picture.SavePng(Path.Combine(source_, "drawn", folder, $"{number}.png"));
    }

    [Fact]
    public void ADrawnPictureTakesThePlaceOfThePaintedOne()
    {
        Draw("building", 7, 0xFF112233);
        Draw("building_01summer", 8, 0x80445566);
        var spring = DrawnPictures.Lay(source_, "building_00spring", painted_).Images;
        var summer = DrawnPictures.Lay(source_, "building_01summer", painted_).Images;
        Assert.Equal((0xFF112233u, ",bi", 0u), (spring[7].Picture[2, 1], spring[7].Options, spring[8].Picture[0, 0]));
        Assert.Equal((0xFF112233u, 0x80445566u), (summer[7].Picture[0, 0], summer[8].Picture[0, 0]));
        Assert.Equal(0u, painted_.Images[7].Picture[0, 0]);
        Assert.Same(painted_, DrawnPictures.Lay(source_, "chara", painted_));
    }

    [Fact]
    public void APlantDrawnForAllSeasonsIsShownInWindows()
    {
        painted_.Image(7 + SubForm.InBloom, new PixelImage(3, 2));
        Draw("nature", 7, 0xFF112233);
        Draw("nature_03winter", 7, 0xFF445566);
        var winter = DrawnPictures.Lay(source_, "nature_03winter", painted_).Images;
        Assert.Equal((0xFF445566u, 0xFF112233u), (winter[7].Picture[0, 0], winter[7 + SubForm.InBloom].Picture[0, 0]));
    }

    [Theory]
    [InlineData(7, 4, "7.png: 4x2 pixels, but the image has 3x2")]
    [InlineData(9, 3, "9.png: com has no such image")]
    public void AMistakeIsToldWithItsFile(int number, int width, string mistake)
    {
        Draw("com", number, 0xFF000000, width);
        Assert.EndsWith(mistake, Assert.Throws<ContentException>(() => DrawnPictures.Lay(source_, "com", painted_)).Message, StringComparison.Ordinal);
    }
}
