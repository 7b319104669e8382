/*
 * Checks the pictures that Graphics makes of texts: how an answer's bytes become an image, when a
 * picture is used again, and that it is as wide as the text. Config.NEXA_EDITOR is static and has
 * to be off while these tests run, so the constructor clears it before Graphics is made and
 * Dispose sets it again.
 */
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests.Drawing;

/// <summary>Texts that are drawn as pictures.</summary>
public sealed class FontTextureTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly Graphics g_;

    public FontTextureTests()
    {
        Config.NEXA_EDITOR = false;
        g_ = new();
        g_.ResetRender();
    }

    public void Dispose()
    {
        Config.NEXA_EDITOR = true;
        host_.Dispose();
    }

    void Draw(string text)
    {
        host_.Graphics.Draws.Clear();
        g_.BeginGLRender(false);
        g_.DrawString(text, 10, 10);
        g_.EndGLRender(false);
    }

    [Theory]
    [InlineData("00000002 00000001 FFFF0000 FF0000FF", 0, 0, 255, 0, 0, 255)] // red stands left of blue
    [InlineData("00000001 00000002 FF000000 00000000", 0, 0, 0, 0, 0, 255)] // the first row is the upper one
    public void AnAnswerBecomesAnImage(string answer, int x, int y, byte red, byte green, byte blue, byte alpha)
    {
        // The answer holds width and height as 32-bit numbers, high byte first, then one ARGB word
        // for each pixel: FFFF0000 is opaque red.
        var image = VeltaPlugin.MakeFontTexture(Convert.FromHexString(answer.Replace(" ", "")))!;
        Assert.Equal([new Rgba32(red, green, blue, alpha)], image.GetNativePixels(x, y, 1, 1)!);
        Assert.Null(VeltaPlugin.MakeFontTexture([]));
    }

    [Fact]
    public void ATextIsMadeOnceForEachLook()
    {
        Draw("ab"); // the size is that of the last text
        g_.SetColor(Graphics.RED);
        var plain = g_.GetFontTexture("ab")!;
        // The same text in the same colour returns the same object; bold or another colour needs
        // another picture.
        Assert.Same(plain, g_.GetFontTexture("ab"));
        Assert.NotSame(plain, g_.GetFontTextureBold("ab"));
        g_.SetColor(Graphics.BLUE);
        Assert.NotSame(plain, g_.GetFontTexture("ab"));
        // The current colour is blue by now, but the first picture has kept its red.
        Assert.Equal([new Rgba32(255, 0, 0, 255)], plain.GetNativePixels(plain.GetWidth() / 2, plain.GetHeight() / 2, 1, 1)!);
    }

    [Fact]
    public void PicturesTakeTheRoomOfTheText()
    {
        // Measured before pictures are switched on, as the width to compare with.
        float width = g_.StringWidthF("abc");
        g_.PushFontTexture(true);
        Assert.Equal(width, g_.StringWidthF("abc"), 0.1f);
        Draw("abc");
        // The text starts at x = 10, so its right edge less 10 is the drawn width, within one
        // pixel.
        Assert.Equal(width, host_.Graphics.Draws[^1].Vertices.Max(static v => v.Position.X) - 10, 1f);
    }
}
