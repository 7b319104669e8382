/*
 * Draws small scenes on the window or into offscreen pictures and compares single pixels with
 * colours worked out beforehand. Screen tests go through DrawScreen to Paint, which clears the
 * window, draws one frame, reads it back and checks for errors; the others render an Offscreen or
 * an Image and read its pixels directly. Pixel arrays begin with the bottom row, so lookups turn y
 * around. The test bodies run inside offscreen.Run, and the sheet and tile tests share MakeImage,
 * Paint and DrawShapes.
 */
using System.Numerics;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Desktop.Tests.Drawing;

/// <summary>Draws for real and looks at single pixels. With TOWN_GALLERY set to a folder, the pictures are kept there.</summary>
[Collection(nameof(OffscreenHost))]
public sealed partial class GalleryTests(OffscreenHost offscreen)
{
    const int Width = 320, Height = 240;

    static readonly Rgba32 red_ = new(255, 0, 0, 255), green_ = new(0, 255, 0, 255), blue_ = new(0, 0, 255, 255), black_ = new(0, 0, 0, 255);

    /// <summary>
    /// The pixels have to form a square, since the side is the root of their count: 4 give 2 by 2,
    /// 64 give 8 by 8. The bottom row comes first.
    /// </summary>
    static Image MakeImage(int alphaType, params Rgba32[] pixels)
    {
        int size = (int)Math.Sqrt(pixels.Length);
        var texture = GameHost.Current.Graphics.CreateTexture(size, size, HostPixelFormat.Argb32);
        texture.SetPixels(0, 0, size, size, pixels);
        var image = new Image(texture);
        image.SetAlphaType(alphaType);
        return image;
    }

    static void DrawSprite(Graphics g, Image image, float x, float y, float width, float height)
    {
        // Comes before the corners are worked out, because it takes x and y by reference and may
        // change them.
        g.BeginRenderMatrix(ref x, ref y);
        g.UpdateGLClip();
        var corners = g.GetTransRectGL(x, y, width, height, null, true, null);
        // An image can ask for several passes. The same quad is drawn in each, with that pass's
        // material and colour.
        foreach (var pass in g.GetRenderPass(image))
        {
            pass.Begin();
            g.AddQuad(pass.GetMaterial(image), corners, 0, 0, 1, 1, pass.resultColors_[0]);
            pass.End();
        }
        g.EndRenderMatrix();
    }

    /// <summary>Draws a frame on the screen; the answer tells a pixel by its place from the upper left corner.</summary>
    Func<int, int, Rgba32> DrawScreen(string name, Action<Graphics> draw)
    {
        var pixels = Paint(name, Width, Height, draw);
        // With the bottom row first, the upper left corner (0, 0) is index 239 * 320 = 76480.
        return (x, y) => pixels[((Height - 1 - y) * Width) + x];
    }

    /// <summary>
    /// Resizes the window to the wanted size, draws a single frame and returns its pixels, bottom
    /// row first. The canvas and the window are shared, so tests depend on the clearing here and
    /// not on what was drawn before.
    /// </summary>
    Rgba32[] Paint(string name, int width, int height, Action<Graphics> draw)
    {
        var device = offscreen.Host.Window.Device;
        offscreen.Host.Window.Resize(width, height);
        device.SetTarget(null);
        device.Clear(ClearBuffers.Color | ClearBuffers.Depth | ClearBuffers.Stencil, new(0, 0, 0, 1));
        var canvas = Canvas.GetInstance();
        // Stands outside the try, so that EndPaint runs only for a frame that was begun.
        var g = canvas.BeginPaint()!;
        try
        {
            draw(g);
        }
        finally
        {
            canvas.EndPaint();
        }
        var pixels = new Rgba32[width * height];
        device.ReadPixels(0, 0, width, height, pixels);
        // A reported error fails the test even if its pixels are right, and before the picture is
        // written.
        offscreen.AssertNoErrors();
        if (Environment.GetEnvironmentVariable("TOWN_GALLERY") is { } folder)
            File.WriteAllBytes(Path.Combine(folder, name + ".png"), GameHost.Current.Images.EncodePng(width, height, pixels));
        return pixels;
    }

    /// <summary>
    /// Used by the shapes test and by the reference sheet, so a change here also changes what the
    /// stored pictures are held against. The first rectangle covers the whole area and serves as
    /// ground.
    /// </summary>
    static void DrawShapes(Graphics g)
    {
        g.FillRect(0, 0, Width, Height, unchecked((int)0xFF203040));
        g.FillRect(8, 8, 20, 20, Graphics.RED);
        g.DrawRect2(32, 8, 20, 20, Graphics.LIME);
        g.FillRoundRect(56, 8, 40, 20, 6, Graphics.YELLOW);
        g.FillTriangle(100, 28, 110, 8, 120, 28, Graphics.AQUA);
        g.SetColor(Graphics.WHITE);
        g.DrawLine(124, 8, 150, 28, 1);
        g.DrawLine(130, 8, 156, 28, 4, Graphics.FUCHSIA);
        g.FillArc(160, 8, 24, 24, 30, 300, Graphics.OLIVE);
        g.DrawArc(190, 8, 24, 24, 0, 360, 3);
        g.DrawArc2(220, 8, 24, 24, 45, 200);
        g.BeginLineGraph();
        // Even pieces run from y = 60 to 80 and odd ones back, each starting where the last one
        // ended, so they join into one zigzag from x = 8 to 104.
        for (int i = 0; i < 8; i++)
            g.DrawLine(8 + (i * 12), 60 + (i % 2 * 20), 20 + (i * 12), 80 - (i % 2 * 20), 5, Graphics.SILVER);
        g.EndLineGraph();

        g.PushMatrix(Matrix.RotateTemporary(30, 0, 0));
        g.FillRect(130, 50, 30, 10, Graphics.TEAL);
        g.PopMatrix();
        // The disc reaches from 160 to 200 across and from 40 to 80 down; the clip keeps x from
        // 170 to 199 and y from 50 to 69.
        g.ClipRect(170, 50, 30, 20, true);
        g.FillArc(160, 40, 40, 40, 0, 360, Graphics.RED);
        g.PopClip();

        g.FillRect(8, 90, 150, 30, Graphics.GREEN);
        int x = 12;
        // Five swatches, at x = 12, 40, 68, 96 and 124, lie over the green bar, one for each blend
        // mode.
        foreach (var (op, source, destination) in new[] { (Graphics.OP_ADD, 128, 127), (Graphics.OP_ADD, 255, 255), (Graphics.OP_SUB, 255, 255), (Graphics.OP_ADD, 128, 64), (Graphics.OP_REPL, 128, 0) })
        {
            g.PushRenderMode(op, source, destination);
            g.FillRect(x, 94, 20, 22, unchecked((int)0xFFFF8040));
            g.PopRenderMode();
            x += 28;
        }
        g.FillRect(164, 90, 40, 30, unchecked((int)0x80FFFFFF));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ShapesLieWhereTheyWereDrawn(bool isBatched) => offscreen.Run(() =>
    {
        var at = DrawScreen(isBatched ? "shapes-batched" : "shapes", g =>
        {
            if (isBatched)
                g.BeginGLRender(true);
            DrawShapes(g);
            if (isBatched)
                g.EndGLRender(false);
        });
        Rgba32 ground = new(0x20, 0x30, 0x40, 255);
        // The square covers 8 to 27 both ways, so 7 and 28 are the first places outside it.
        Assert.Equal([ground, red_, red_, ground], new[] { at(7, 8), at(8, 8), at(27, 27), at(28, 28) });
        // The outline is one pixel wide: (32, 8) is on it, (33, 9) already inside.
        Assert.Equal([green_, ground, green_, ground], new[] { at(32, 8), at(33, 9), at(51, 27), at(52, 28) });
        // (169, 60) and (185, 71) lie within the disc but outside the clip.
        Assert.Equal([ground, red_, red_, ground], new[] { at(169, 60), at(171, 60), at(195, 60), at(185, 71) });
        // Red is 255 * 128 / 255 = 128 and blue 64 * 128 / 255 = 32. Green gets about 64 from the
        // orange and as much from the bar.
        Assert.Equal(new(128, 128, 32, 255), at(20, 100));   // half orange, half green
    });

    [Fact]
    public void DepthDecidesInABracketAndTheOrderOfCallsOutside() => offscreen.Run(() =>
    {
        var opaque = MakeImage(Image.ALPHATYPE_OPAQUE, red_);
        var half = MakeImage(Image.ALPHATYPE_TRANSPARENT, new Rgba32(0, 0, 255, 128));
        // The lower row is solid green, the upper one half clear and empty, so this image mixes
        // both kinds of pixels.
        var both = MakeImage(Image.ALPHATYPE_OPATRANS, green_, green_, new(0, 255, 0, 128), new(0, 0, 0, 0));
        var at = DrawScreen("depth", g =>
        {
            DrawSprite(g, opaque, 0, 0, 20, 20);
            DrawSprite(g, half, 10, 0, 20, 20);
            g.BeginGLRender(true);
            // A greater depth is nearer: the sprite at 20 shows above the one at 10 although that
            // is drawn later, and the one at 30 lies above both.
            g.SetDepth(20);
            DrawSprite(g, half, 50, 0, 20, 20);
            g.SetDepth(10);
            DrawSprite(g, opaque, 40, 0, 20, 20);
            g.SetDepth(30);
            DrawSprite(g, both, 40, 10, 20, 20);
            g.EndGLRender(false);
            DrawSprite(g, opaque, 65, 0, 10, 10);

            // Each bracket starts with free depths: the later one covers the earlier one.
            for (int i = 0; i < 3; i++)
            {
                g.BeginGLRender(i == 1);
                // The depths fall from 100 to 50 to 0, so if they outlived their bracket the first
                // rectangle would hide the later ones.
                g.SetDepth(100 - (i * 50));
                g.FillRect(100 + (i * 5), 0, 20, 20, i == 1 ? Graphics.RED : Graphics.BLUE);
                g.EndGLRender(false);
            }
        });
        Assert.Equal(red_, at(5, 5));
        // Blue with alpha 128 over red: 128 of blue, and 255 * 127 / 255 = 127 of red remain.
        Assert.Equal(new(127, 0, 128, 255), at(15, 5));
        Assert.Equal(new(127, 0, 128, 255), at(55, 5));   // the clear one is nearer, though drawn first
        Assert.Equal(new(127, 128, 0, 255), at(45, 15));  // half clear green above red
        Assert.Equal(green_, at(45, 25));
        // Drawn after the bracket had ended, over the half clear sprite that reaches to x = 70.
        Assert.Equal(red_, at(67, 5));
        Assert.Equal([blue_, red_, blue_, blue_], new[] { at(102, 5), at(107, 5), at(112, 5), at(122, 5) });
    });

    [Fact]
    public void AFigureLimitsWhatFollows() => offscreen.Run(() =>
    {
        var at = DrawScreen("figure", g =>
        {
            // Until SetFigureClipEnd the calls shape the clip: the disc is let in, and with the
            // mode set to false the square from 15 to 25 is taken out again.
            g.SetFigureClipBegin(true);
            g.FillArc(0, 0, 40, 40, 0, 360);
            g.SetFigureClipMode(false);
            g.FillRect(15, 15, 10, 10);
            g.SetFigureClipEnd();
            g.FillRect(0, 0, 60, 60, Graphics.RED);
            g.ClearFigureClip();
            g.FillRect(50, 0, 10, 10, Graphics.BLUE);
        });
        // (1, 1) is beside the disc's curve, (20, 20) in the hole and (45, 20) right of the disc.
        // (55, 5) is painted after the clip was cleared.
        Assert.Equal([black_, red_, black_, black_, blue_], new[] { at(1, 1), at(20, 5), at(20, 20), at(45, 20), at(55, 5) });
    });

    [Fact]
    public void AnOffscreenPictureStandsUprightAndMovesWithoutBeingDrawnAgain() => offscreen.Run(() =>
    {
        bool isNew = true;
        int statics = 0, dynamics = 0;
        // The first callback draws the moving layer, the second the static one. Answering false
        // says that there is nothing new and the former content stays.
        using var target = Offscreen.CreateOffscreen(
            (g, t) =>
            {
                if (!isNew)
                    return false;
                dynamics++;
                t.Clear(Graphics.BLACK);
                g.SetDepth(5);
                g.FillRect(10, 0, 10, 10, Graphics.BLUE);
                return true;
            },
            (g, t) =>
            {
                statics++;
                g.FillRect(0, 0, 64, 10, Graphics.RED);
                return true;
            },
            (out int width, out int height, out Image.Format format, out Image.Filter filter) =>
                (width, height, format, filter) = (64, 32, Image.Format.ARGB32, Image.Filter.Point),
            0, 1);
        Rgba32[] Show(string name)
        {
            target.Render();
            var at = DrawScreen(name, g => DrawSprite(g, target.Image, 0, 0, 64, 32));
            return [at(5, 5), at(15, 5), at(5, 15), at(15, 15)];
        }

        Assert.Equal([red_, blue_, black_, black_], Show("offscreen"));
        // The red bar moves down to 10..20 and the blue square left to 0..10, so blue is now at
        // (5, 5) and red at both lower places.
        target.SetStaticsTransform(0, 10, 0, 1, 1);
        target.SetDynamicsTransform(-10, 0, 0, 1, 1);
        Assert.Equal([blue_, black_, red_, red_], Show("offscreen-moved"));
        isNew = false;
        Assert.Equal([blue_, black_, red_, red_], Show("offscreen-still"));
        // The static part was drawn once and then just moved. The moving part was drawn for the
        // first two shows and declined the third.
        Assert.Equal((1, 2), (statics, dynamics));
        target.Blur = true;
        isNew = true;
        // Index 2 is (5, 15), which was pure red until the blur mixed in its surroundings.
        Assert.NotEqual(red_, Show("offscreen-blurred")[2]);
    });

    [Fact]
    public void APictureThatStaysIsNotDrawnAgainWhenItsMaterialsAge() => offscreen.Run(() =>
    {
        int drawn = 0;
        using var target = Offscreen.CreateOffscreen(
            (g, t) =>
            {
                if (!t.IsEmpty)
                    return false;
                drawn++;
                t.Clear(Graphics.BLACK);
                // The half clear square belongs to the first drawing only, so its material goes
                // unused from the second one on, while the picture itself stays.
                if (drawn == 1)
                    g.FillRect(0, 0, 10, 10, unchecked((int)0x80FF0000));
                g.FillRect(10, 0, 10, 10, Graphics.BLUE);
                return true;
            },
            null,
            (out int width, out int height, out Image.Format format, out Image.Filter filter) =>
                (width, height, format, filter) = (64, 32, Image.Format.ARGB32, Image.Filter.Point),
            0, 1);
        target.Render();
        target.Clear(Graphics.BLACK);
        // The clear above emptied the picture, so the first of these frames draws it a second
        // time. The other 119 must not draw it again, however long its materials lie idle.
        for (int frame = 0; frame < 120; frame++)
        {
            target.Render();
            DrawScreen("kept", g => DrawSprite(g, target.Image, 0, 0, 64, 32));
        }
        Assert.Equal(2, drawn);
    });

    /// <summary>Draws once, over black, and then only when somebody has emptied it.</summary>
    static Offscreen MakeStillTarget(Action<Graphics> draw) => Offscreen.CreateOffscreen(
        (g, t) =>
        {
            if (!t.IsEmpty)
                return false;
            t.Clear(Graphics.BLACK);
            draw(g);
            return true;
        },
        null,
        (out int width, out int height, out Image.Format format, out Image.Filter filter) =>
            (width, height, format, filter) = (64, 32, Image.Format.ARGB32, Image.Filter.Point),
        0, 1);

    /// <summary>A sharp picture leaves its texts to the screen, a blurred one has them in it, also when it was drawn before.</summary>
    [Fact]
    public void TextsBlurWithTheirPicture() => offscreen.Run(() =>
    {
        using var target = MakeStillTarget(g =>
        {
            g.SetColor(Graphics.RED);
            g.PushFont(24);
            g.DrawString("■", 32, 16, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE);
            g.PopFont();
            g.PushClipEnable(true);
            g.PushClip(0, 0, 10, 10);
            g.FillRect(0, 0, 10, 20, Graphics.BLUE);
            g.PopClip();
            g.PopClipEnable();
        });
        Rgba32[] Show()
        {
            target.Render();
            var pixels = new Rgba32[64 * 32];
            target.Image.GetImage()!.GetPixels(pixels);
            // Rows count from the bottom, so 15, 26 and 16 mean y = 16, 5 and 15: the middle of
            // the letter, the blue inside the clip, and the place where the clip cuts it off.
            return [pixels[(15 * 64) + 32], pixels[(26 * 64) + 5], pixels[(16 * 64) + 5]];
        }

        Assert.Equal([black_, blue_, black_], Show());
        // The letter is missing from the pixels above because it waits here as a task.
        Assert.Equal(1, target.Image.textRenderTasksNum_);
        target.Blur = true;
        // With the blur on, the red of the letter is in the pixels themselves and no task is left.
        Assert.InRange(Show()[0].R, 100, 255);
        Assert.Equal(0, target.Image.textRenderTasksNum_);
        // Makes the callback draw again, this time with the blur on from the start.
        target.isEmpty_ = true;
        Assert.InRange(Show()[0].R, 100, 255);
    });

    /// <summary>Windows that open one after another each ask for a blurred town, which stands still meanwhile.</summary>
    [Fact]
    public void AStillPictureIsBlurredOnlyOnce() => offscreen.Run(() =>
    {
        using var target = MakeStillTarget(g => g.FillRect(16, 8, 32, 16, Graphics.RED));
        Rgba32[] OpenWindow()
        {
            target.Blur = true;
            target.Render();
            // The second render, with the blur off, leaves the blurred pixels in place, and those
            // are what is read.
            target.Blur = false;
            target.Render();
            var pixels = new Rgba32[64 * 32];
            target.Image.GetImage()!.GetPixels(pixels);
            return pixels;
        }

        target.Render();
        var once = OpenWindow();
        // x = 16 is the left edge of the rectangle, where the blur mixes red with black. An
        // untouched edge would be 255.
        Assert.InRange(once[(16 * 64) + 16].R, 50, 200);
        // Blurring the blurred picture once more would spread it further, so the pixels have to be
        // exactly the same.
        Assert.Equal(once, OpenWindow());
        // The picture is drawn anew and sharp, and its blur has to match the first one.
        target.isEmpty_ = true;
        target.Render();
        Assert.Equal(once, OpenWindow());
    });

    [Fact]
    public void LaterPicturesCoverEarlierOnesInAnImageWhateverTheirMaterial() => offscreen.Run(() =>
    {
        var picture = MakeImage(Image.ALPHATYPE_OPAQUE, new Rgba32[32 * 32]);
        Image[] rows = [MakeImage(Image.ALPHATYPE_OPAQUE, red_), MakeImage(Image.ALPHATYPE_ALPHATEST, green_)];
        Offscreen.Render(picture, (g, t) =>
        {
            t.Clear(Graphics.BLACK);
            // Each sprite reaches down over the rows of the later ones, and the two materials take
            // turns. Grouping the sprites by material would let one colour cover rows of the
            // other.
            for (int row = 0; row < 32; row++)
                DrawSprite(g, rows[row % 2], 0, row, 32, 32);
            return true;
        });
        var pixels = new Rgba32[32 * 32];
        picture.GetImage()!.GetPixels(pixels);
        // Sprite y is the last to cover row y from the top, which is stored as row 31 - y.
        Assert.Equal(Enumerable.Range(0, 32).Select(y => y % 2 == 0 ? red_ : green_), Enumerable.Range(0, 32).Select(y => pixels[((31 - y) * 32) + 16]));
    });

    [Fact]
    public void LastingContentCanLoseAndGainParts() => offscreen.Run(() =>
    {
        MeshRecord? record = null;
        using var target = Offscreen.CreateOffscreen(
            (g, t) =>
            {
                t.Clear(Graphics.BLACK);
                return true;
            },
            (g, t) =>
            {
                g.FillRect(0, 0, 10, 10, Graphics.RED);
                // Records the blue square by itself, so that it can be deleted while its
                // neighbours stay.
                g.BeginMeshRecord();
                g.FillRect(10, 0, 10, 10, Graphics.BLUE);
                record = g.EndMeshRecord();
                g.FillRect(20, 0, 10, 10, unchecked((int)0x80FF0000));
                return true;
            },
            (out int width, out int height, out Image.Format format, out Image.Filter filter) =>
                (width, height, format, filter) = (64, 32, Image.Format.RGB24, Image.Filter.Point),
            0, 1);
        Rgba32[] Show()
        {
            target.Render();
            var pixels = new Rgba32[64 * 32];
            target.Image.GetImage()!.GetPixels(pixels);
            // Row 31 is the top one, and the four places lie in the middle of four squares side by
            // side.
            return [.. new[] { 5, 15, 25, 35 }.Select(x => pixels[(31 * 64) + x])];
        }

        Rgba32 half = new(128, 0, 0, 255);
        Assert.Equal([red_, blue_, half, black_], Show());
        // Acts on the kept content. If the static callback ran again, it would bring the blue
        // square back.
        record!.Delete();
        Assert.Equal([red_, black_, half, black_], Show());
        // Adds to the static content instead of replacing it: the red and the half clear square
        // are still expected.
        target.RenderAlterStatics((g, t) =>
        {
            g.FillRect(30, 0, 10, 10, Graphics.LIME);
            return true;
        });
        Assert.Equal([red_, black_, half, green_], Show());
    });

    [Fact]
    public void TextsStandWhereTheirAnchorHoldsThem() => offscreen.Run(() =>
    {
        var pixel = DrawScreen("texts", g =>
        {
            g.SetColor(Graphics.WHITE);
            g.PushFont(24);
            // Two letters of 24 around x = 160 reach from 136 to 184, so 150 and 170 hit them and
            // 190 misses.
            g.DrawString("■■", 160, 120, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE);
            g.DrawString("■", 310, 230, Graphics.ANCHOR_RIGHT | Graphics.ANCHOR_BOTTOM, Graphics.RED);
            g.ClipRect(10, 10, 12, 40, true);
            g.DrawString("■■", 10, 10);
            g.PopClip();
            g.PopFont();
            g.PushFont(12);
            // No pixel of this or the next text is looked at; they are held to Paint's error check
            // alone.
            g.DrawStringBold("Town 街", 40, 40, Graphics.BLUE);
            g.DrawText("A longer text in a narrow box", 40, 80, 80, Graphics.ANCHOR_LEFT | Graphics.ANCHOR_TOP);
            g.PopFont();
        });

        Assert.Equal(new Rgba32(255, 255, 255, 255), pixel(150, 120));
        Assert.Equal(new Rgba32(255, 255, 255, 255), pixel(170, 120));
        Assert.Equal(black_, pixel(190, 120));
        // The letter ends at (310, 230), so with a size of 24 its middle is (298, 218).
        Assert.Equal(red_, pixel(298, 218));
        Assert.NotEqual(black_, pixel(18, 22));
        // Still within the first letter, which would reach to 34, but past the clip that ends at
        // 22.
        Assert.Equal(black_, pixel(30, 22));
    });
}
