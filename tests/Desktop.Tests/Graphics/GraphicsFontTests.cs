/*
 * Paints texts with the font form and checks the colours of the picture that comes out. PaintText
 * first draws the text's markers over blue and keeps the area they report, then has the picture
 * made from that capture. The test runs this once for a plain gold text and once for an outlined
 * gradient text with a shadow, and compares the second with the width of the first.
 */
using System.Numerics;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Desktop.Tests.Drawing;

public sealed partial class GalleryTests
{
    /// <summary>Paints a text beforehand and answers its picture, the top row first.</summary>
    (int Width, Vector4[] Pixels) PaintText(string name, GraphicsFont.Data text)
    {
        Rect area = default;
        var screen = Paint(name + "_markers", Width, Height, g =>
        {
            g.FillRect(0, 0, Width, Height, Graphics.BLUE);
            area = GraphicsFontForm.DrawMarkers(g, text);
        });
        // MakePicture takes the captured screen as an image, so the pixels read back go into a
        // texture first.
        var texture = GameHost.Current.Graphics.CreateTexture(Width, Height, HostPixelFormat.Argb32);
        texture.SetPixels(0, 0, Width, Height, screen);
        using var captured = new Image(texture);
        using var image = GraphicsFontForm.MakePicture(text, captured, area, 100);
        if (Environment.GetEnvironmentVariable("TOWN_GALLERY") is { } folder)
            File.WriteAllBytes(Path.Combine(folder, name + ".png"), NexaUtil.EncodeToPNG(image.GetTexture2D()!));
        return (image.Width, image.GetPixels(0, 0, image.Width, image.Height)!);
    }

    [Fact]
    public void ATextIsPaintedBeforehandWithItsColours() => offscreen.Run(() =>
    {
        Vector4 white = Vector4.One, gold = new(1, 0.8f, 0, 1), red = new(1, 0, 0, 1), dark = new(0.2f, 0, 0.4f, 1);

        var (plainWidth, plain) = PaintText("gfont_plain", new("a.png", "Town", 40, 0, [gold], null, default, null));
        // Alpha is left out of the comparison, so soft edges pass, but blue from the ground that
        // leaked into them would not.
        Assert.All(plain, pixel => Assert.True(pixel.W == 0 || Vector4.Distance(pixel with { W = 1 }, gold) < 0.02f, pixel.ToString()));
        Assert.Contains(plain, pixel => pixel.W == 1);
        // The first plainWidth pixels are the top row, so the picture may have no empty row above
        // the text.
        Assert.Contains(plain[..plainWidth], pixel => pixel.W > 0);

        var (width, rich) = PaintText("gfont_rich", new("b", "Town", 40, 2, [white, red], [0], new(0, 0, 0, 0.5f), [dark, white]));
        Assert.InRange(width, plainWidth + 2, plainWidth + 12);
        foreach (var color in (Vector4[])[white, dark])
            Assert.Contains(rich, pixel => Vector4.Distance(pixel, color) < 0.05f);
        // The gradient runs down to red.
        int Reddest(Vector4[] rows) => Array.FindLastIndex(rows, pixel => pixel is { X: > 0.95f, Y: < 0.15f, Z: < 0.15f, W: > 0.95f }) / width;
        // An index divided by the width is a row counted from the top, so the lowest red has to
        // lie in the lower half.
        Assert.True(Reddest(rich) > rich.Length / width / 2);
    });
}
