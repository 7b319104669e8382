/*
 * Checks two scenes pixel by pixel, both built from 8 pixel tiles with a red first column and
 * green others. One lays a grid at several scales and scroll offsets and looks for seams; the
 * other puts a window with clipped text over tiles and text, either in a nested batch or after the
 * batch has ended. Both draw through DrawScreen and look pixels up from the upper left corner.
 */
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Desktop.Tests.Drawing;

// Pictures, shapes, clips and texts together, as a screen of the game uses them.
public sealed partial class GalleryTests
{
    const int Tile = 8;

    /// <summary>Columns of one colour each, so that a lost, doubled or blended column shows.</summary>
    static Image MakeTile(Rgba32 first, Rgba32 others) =>
        MakeImage(Image.ALPHATYPE_OPAQUE, [.. Enumerable.Range(0, Tile * Tile).Select(i => i % Tile == 0 ? first : others)]);

    [Theory]
    [InlineData(100, 0, false)]
    [InlineData(200, 0, true)]
    [InlineData(300, 1, true)]
    [InlineData(150, 0, true)]
    [InlineData(237, 3, false)]
    public void TilesMeetWithoutSeams(int scale, int scroll, bool isBatched) => offscreen.Run(() =>
    {
        using var image = MakeTile(red_, green_);
        var at = DrawScreen($"tiles-{scale}", g =>
        {
            g.Scale(scale);
            if (isBatched)
                g.BeginGLRender(true);
            for (int row = 0; row < 5; row++)
                for (int column = 0; column < 8; column++)
                    g.DrawImage(image, (column * Tile) - scroll, (row * Tile) - scroll);
            if (isBatched)
                g.EndGLRender(false);
        });

        // Looks at the tiled part, as far as the window shows it: scale 237 and scroll 3 give 144
        // by 87 pixels.
        int width = ((8 * Tile) - scroll) * scale / 100, height = ((5 * Tile) - scroll) * scale / 100;
        for (int y = 0; y < Math.Min(height, Height); y++)
        {
            for (int x = 0; x < Math.Min(width, Width); x++)
            {
                // At whole factors every pixel of the picture covers its own square; between them, none goes missing.
                var pixel = at(x, y);
                // At scale 300 and scroll 1, x = 20 gives 6 + 1 = 7, which is green, and x = 21
                // gives 7 + 1 = 8, a red column.
                if (scale % 100 == 0)
                    Assert.True(pixel == (((x * 100 / scale) + scroll) % Tile == 0 ? red_ : green_), $"{pixel} at {x}, {y}");
                else
                    Assert.True(pixel == red_ || pixel == green_, $"{pixel} at {x}, {y}");
            }
        }
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AWindowCoversTheSceneAndHoldsItsText(bool isNested) => offscreen.Run(() =>
    {
        using var image = MakeTile(red_, green_);
        var at = DrawScreen("window", g =>
        {
            g.BeginGLRender(true);
            for (int i = 0; i < 40; i++)
            {
                // Depths run from 0 to 39, and the window has to cover the tiles all the same.
                g.SetDepth(i);
                g.DrawImage(image, i * Tile, 60);
            }
            g.DrawString("■■■■", 20, 62);
            if (isNested)
                g.BeginGLRender(true);
            else
                g.EndGLRender(false);
            g.FillRect(10, 40, 200, 100, Graphics.BLUE);
            g.ClipRect(20, 50, 60, 80, true);
            g.PushFont(24);
            g.DrawString("■■■■■■■■", 20, 80, Graphics.ANCHOR_LEFT | Graphics.ANCHOR_TOP, Graphics.WHITE);
            g.PopFont();
            g.PopClip();
            if (isNested)
                g.EndGLRender(false);
            // Nested, two brackets are open, so the scene's own ends here.
            if (isNested)
                g.EndGLRender(false);
        });
        // Left of the window, and 5 is no multiple of 8, so the tile is green.
        Assert.Equal(green_, at(5, 62));
        Assert.Equal([blue_, blue_], new[] { at(30, 66), at(100, 92) });   // covers the scene and its text
        Assert.Equal(new Rgba32(255, 255, 255, 255), at(32, 92));
        Assert.Equal(blue_, at(85, 92));   // the text ends at the clip
    });
}
