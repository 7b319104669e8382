/*
 * Draws small letter-coded images and compares the result, pixel by pixel, with rows of letters.
 * MakeImage turns rows into an image, Draw paints on a black target and turns its corner back into
 * rows, and both share one table of colours. Tests that need the window instead of a target begin
 * and end the paint on the canvas themselves and read the pixels from the device. Rows are written
 * top first while pixel arrays run bottom row first, so each conversion turns them over.
 */
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Desktop.Tests.Drawing;

/// <summary>Draws images off-screen for real and reads every pixel back.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class ImageDrawingTests(OffscreenHost offscreen)
{
    /// <summary>
    /// The side of the square targets. Areas read back have to fit into it, and the row index in
    /// Draw is counted from it.
    /// </summary>
    const int Size = 32;

    /// <summary>
    /// Read in both directions, so the values have to stay distinct. A clear pixel '-' leaves the
    /// black ground as it is and therefore comes back as '.'.
    /// </summary>
    static readonly Dictionary<char, Rgba32> colors_ = new()
    {
        ['.'] = new(0, 0, 0, 255),
        ['r'] = new(255, 0, 0, 255),
        ['g'] = new(0, 255, 0, 255),
        ['b'] = new(0, 0, 255, 255),
        ['w'] = new(255, 255, 255, 255),
        ['-'] = new(0, 0, 0, 0),
    };

    /// <summary>Decoded from a PNG, as pictures come.</summary>
    internal static Image MakeImage(params string[] rows)
    {
        // The last row comes first in the pixel array. The width is taken from the first row, so
        // the rows need equal lengths, and a letter that is not in the table throws.
        var pixels = rows.Reverse().SelectMany(row => row.Select(letter => colors_[letter])).ToArray();
        return Image.Load(GameHost.Current.Images.EncodePng(rows[0].Length, rows.Length, pixels), Image.Format.Default, Image.Filter.Default);
    }

    /// <summary>What a black target shows in its upper left corner, one letter a pixel.</summary>
    internal static string[] Draw(Action<Graphics> draw, int width = 8, int height = 6)
    {
        // Point filtering and a target without alpha keep the colours exact, which Name needs
        // because it compares for equality.
        using var target = Image.CreateImage(Size, Size, Image.Format.RGB24, Image.Filter.Point);
        Offscreen.Render(target, (g, t) =>
        {
            t.Clear(Graphics.BLACK);
            draw(g);
            return true;
        });
        var pixels = target.GetNativePixels(0, 0, Size, Size)!;
        // Row y from the top is row 31 - y of the array: the upper left pixel is at 31 * 32 = 992.
        return [.. Enumerable.Range(0, height).Select(y => string.Concat(Enumerable.Range(0, width).Select(x => Name(pixels[((Size - 1 - y) * Size) + x]))))];
    }

    /// <summary>
    /// A blended or wrong colour becomes '?', so it shows up in the failed comparison instead of
    /// throwing.
    /// </summary>
    static char Name(Rgba32 pixel) => colors_.Where(color => color.Value == pixel).Select(color => color.Key).FirstOrDefault('?');

    [Fact]
    public void EachPixelLandsWhereItBelongs() => offscreen.Run(() =>
    {
        using var image = MakeImage("rg--", "bwwg", "-rrb");
        Assert.Equal(["........", "..rg....", "..bwwg..", "...rrb..", "........", "........"], Draw(g => g.DrawImage(image, 2, 1)));
        // The piece starts at 1, 1 of the image and is 2 x 2 pixels large: "ww" out of "bwwg" and
        // "rr" out of "-rrb".
        Assert.Equal(["ww......", "rr......", "........", "........", "........", "........"], Draw(g => g.DrawImage(image, 0, 0, 1, 1, 2, 2)));
        Assert.Equal(["rrggww..", "rrggww..", "bbwwww..", "bbwwww..", "........", "........"], Draw(g =>
        {
            // The place and size on the target come first, then those in the image: 2 x 2 pixels
            // grow to 4 x 4, and below the single white pixel at 1, 1 grows to 2 x 4.
            g.DrawScaledImage(image, 0, 0, 4, 4, 0, 0, 2, 2);
            g.DrawScaledImage(image, 4, 0, 2, 4, 1, 1, 1, 1);
        }));
    });

    [Theory]
    [InlineData(Graphics.FLIP_HORIZONTAL, "..gr", "gwwb", "brr.")]
    [InlineData(Graphics.FLIP_VERTICAL, ".rrb", "bwwg", "rg..")]
    [InlineData(Graphics.FLIP_ROTATE, "brr.", "gwwb", "..gr")]
    public void MirrorsInPlace(int flip, params string[] rows) => offscreen.Run(() =>
    {
        using var image = MakeImage("rg--", "bwwg", "-rrb");
        string[] Show(Action<Graphics> draw) => Draw(g =>
        {
            // The mode is set before the drawing and mirrors the image within its own rectangle,
            // so it still begins at 1, 1.
            g.SetFlipMode(flip);
            draw(g);
        }, 5, 4);
        Assert.Equal([".....", .. rows.Select(row => "." + row)], Show(g => g.DrawImage(image, 1, 1)));

        // Where only the right half may be seen, it shows what the whole would show there.
        Assert.Equal([".....", .. rows.Select(row => "..." + row[2..])], Show(g =>
        {
            // NaN leaves an axis unclipped. The image covers x 1 to 4, so a clip from x = 3 leaves
            // its columns 2 and 3, taken after mirroring.
            g.SetImageClip(3, float.NaN, 10, float.NaN);
            g.DrawImage(image, 1, 1);
        }));
        Assert.Equal([".....", ".....", "." + rows[1], "....."], Show(g =>
        {
            // Now just the line y = 2 may be seen, which is the middle row of an image drawn at y
            // = 1.
            g.SetImageClip(float.NaN, 2, float.NaN, 1);
            g.DrawImage(image, 1, 1);
        }));
    });

    [Fact]
    public void AnImageWithAStandardSizeFillsIt() => offscreen.Run(() =>
    {
        using var image = MakeImage("rrgg", "rrgg", "bbww", "bbww");
        // Four pixels a side now count as two units, so the image is drawn at half its size.
        image.SetStandardResolution(2, 2);
        Assert.Equal(["rg..", "bw..", "...."], Draw(g => g.DrawImage(image, 0, 0), 4, 3));
        // Pieces are given in standard units too: x = 1 with width 1 means the pixel columns 2 and
        // 3, that is the right half.
        Assert.Equal(["g...", "w...", "...."], Draw(g => g.DrawImage(image, 0, 0, 1, 0, 1, 2), 4, 3));
        Assert.Equal(["gr..", "wb..", "...."], Draw(g =>
        {
            g.SetFlipMode(Graphics.FLIP_HORIZONTAL);
            g.DrawImage(image, 0, 0);
        }, 4, 3));
        // A standard size above the real one enlarges: each pixel becomes 2 x 2, and the view
        // shows the upper six of the eight rows.
        image.SetStandardResolution(8, 8);
        Assert.Equal(["rrrrgggg", "rrrrgggg", "rrrrgggg", "rrrrgggg", "bbbbwwww", "bbbbwwww"], Draw(g => g.DrawImage(image, 0, 0)));
    });

    [Fact]
    public void DrawsTheSameOnTheScreen() => offscreen.Run(() =>
    {
        using var image = MakeImage("rg--", "bwwg", "-rrb");
        const int Width = 320, Height = 240;
        // The same calls have to give the same picture whether they are drawn inside a GL batch or
        // one by one.
        foreach (bool isBatched in new[] { false, true })
        {
            var host = offscreen.Host;
            host.Window.Resize(Width, Height);
            var device = host.Window.Device;
            // No target means the window, which is read back through the device below.
            device.SetTarget(null);
            device.Clear(ClearBuffers.Color | ClearBuffers.Depth | ClearBuffers.Stencil, new(0, 0, 0, 1));
            var g = Canvas.GetInstance().BeginPaint()!;
            if (isBatched)
                g.BeginGLRender(true);
            g.SetClip(0, 0, 8, 4);
            g.DrawImage(image, 1, 0);
            g.SetFlipMode(Graphics.FLIP_HORIZONTAL);
            // Mirrored, the image covers x 5 to 8, and the clip ends after x = 7. Its row "gwwb"
            // therefore shows as "gww".
            g.DrawImage(image, 5, 2);
            // Without a clip in between, which leaves the old one to be found again.
            g.ClearClip();
            g.FillRect(8, 4, 2, 1, Graphics.WHITE);
            g.SetClip(0, 0, 8, 4);
            // Of the pixels 7 to 9 just 7 may turn red. The white rectangle before it lies outside
            // the clip and has to appear in full.
            g.FillRect(7, 0, 3, 1, Graphics.RED);
            if (isBatched)
                g.EndGLRender(false);
            Canvas.GetInstance().EndPaint();
            var pixels = new Rgba32[Width * Height];
            device.ReadPixels(0, 0, Width, Height, pixels);
            // Ten columns and five rows are read, more than the clip of 8 x 4, so that anything
            // drawn past it is noticed.
            string[] rows = [.. Enumerable.Range(0, 5).Select(y => string.Concat(Enumerable.Range(0, 10).Select(x => Name(pixels[((Height - 1 - y) * Width) + x]))))];
            Assert.Equal([".rg....r..", ".bwwg.....", "..rrb..g..", ".....gww..", "........ww"], rows);
        }
    });

    [Fact]
    public void GreyCopiesAreMadeOnce() => offscreen.Run(() =>
    {
        using var image = MakeImage("rg", "bw");
        int before = Image.All.Count;
        using var target = Image.CreateImage(Size, Size, Image.Format.RGB24, Image.Filter.Point);
        Offscreen.Render(target, (g, t) =>
        {
            t.Clear(Graphics.BLACK);
            g.SetBlendMode(Graphics.BLEND_GRAYSCALE, 0);
            // Counted after the target exists and before the first grey drawing, so the difference
            // is the grey copy alone.
            int made = Image.All.Count;
            for (int i = 0; i < 3; i++)
                g.DrawImage(image, i * 2, 0);
            Assert.Equal(made + 1, Image.All.Count);
            return true;
        });
        // Three copies of a width of 2 fill these six pixels with the row "rg". Pure red and pure
        // green both become 255 / 3 = 85.
        var pixels = target.GetNativePixels(0, 0, 6, 1)!;
        Assert.All(pixels, pixel => Assert.Equal(new(85, 85, 85, 255), pixel));
    });

    [Fact]
    public void PutsAnImageTogetherFromBlocks() => offscreen.Run(() =>
    {
        using var image = MakeImage("rgbw");
        using var other = MakeImage("ww", "bb");

        // Two blocks of 3 x 2 pixels: a piece that starts one pixel in, and one from another image.
        image.LoadOptimize([3, 2, 2, 1, 1, .. Record(-1, 1, 0, 0, 0, 2, 1), 1, .. Record(1, 0, 0, 0, 0, 2, 2)], [null, other]);
        Assert.Equal([".rgww...", "...bb...", "........"], Draw(g => g.DrawImage(image, 0, 0), 8, 3));

        // Writes each number as two bytes, the high one first: 1 becomes 0, 1 and -1 becomes 255,
        // 255.
        static IEnumerable<byte> Record(params short[] values) => values.SelectMany(value => new[] { (byte)(value >> 8), (byte)value });
    });

    [Fact]
    public void TextsOfAnImageAppearWithItOnTheScreen() => offscreen.Run(() =>
    {
        const int Width = 320, Height = 240;
        using var image = Image.CreateImage(Size, Size, Image.Format.RGB24, Image.Filter.Point);
        image.EraseColor(Graphics.BLACK);
        // The text is not painted into the pixels here. It waits with the image and is drawn when
        // the image is.
        image.AddTextRenderTask(new("H", 2, 2, 0, Graphics.WHITE, new Font()));
        var device = offscreen.Host.Window.Device;
        offscreen.Host.Window.Resize(Width, Height);
        device.SetTarget(null);
        device.Clear(ClearBuffers.Color | ClearBuffers.Depth | ClearBuffers.Stencil, new(0, 0, 0, 1));
        var g = Canvas.GetInstance().BeginPaint()!;
        g.DrawImage(image, 100, 100);
        // Drawing the text must not leave a clip behind for what is drawn afterwards.
        Assert.Equal([0, 0, Width, Height], g.GetClip());
        Canvas.GetInstance().EndPaint();
        var pixels = new Rgba32[Width * Height];
        device.ReadPixels(0, 0, Width, Height, pixels);
        // The array starts at the bottom, so y is turned over to count from the top as the drawing
        // does.
        var lit = Enumerable.Range(0, pixels.Length).Where(i => pixels[i].R > 100).Select(i => (X: i % Width, Y: Height - 1 - (i / Width))).ToArray();
        Assert.NotEmpty(lit);
        // The image covers 100 to 131 both ways, and its text starts 2 pixels in, so no lit pixel
        // may lie outside it.
        Assert.All(lit, place => Assert.True(place.X is >= 101 and < 132 && place.Y is >= 101 and < 132));
    });

    [Fact]
    public void ATextOnAnImageStandsWhereTheScalePutsIt() => offscreen.Run(() =>
    {
        using var image = Image.CreateImage(Size, Size, Image.Format.RGB24, Image.Filter.Point);
        var g = new Graphics(image);
        // The scale is in percent: 8, 4 at 50 becomes 4, 2. Drawing on an image stores the text as
        // a task, whose place is checked here.
        g.Scale(50);
        g.DrawString("H", 8, 4, Graphics.ANCHOR_LEFT);
        Assert.Equal((4, 2), (image.textRenderTasks_[0].X, image.textRenderTasks_[0].Y));
    });
}
