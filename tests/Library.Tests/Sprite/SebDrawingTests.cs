/*
 * Checks how animations come out on the screen, from single layers to tiled rectangles, bars,
 * boxes and depth sorting. Make builds an animation in memory with SebWriter, the draw calls go
 * through Graphics to a recording test host, and Drawn turns the recorded quads into text. A quad
 * reads as position and size, followed by "of" and the source rectangle when it has a picture. The
 * later tests look at the colour, depth or frame number left behind, and the last one measures
 * allocation.
 */
using Library.Tests.Drawing;
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests.Sprite;

public sealed class SebDrawingTests : IDisposable
{
    /// <summary>
    /// Shared by the window and DrawnQuad.Read, so that both work with the same screen height.
    /// </summary>
    const int Height = 100;

    readonly TestHost host_ = new();
    readonly Graphics g_;
    readonly ResourceManager folder_ = new();

    public SebDrawingTests()
    {
        host_.Window.Width = 200;
        host_.Window.Height = Height;
        g_ = new();
        g_.ResetRender();
        // One 64x64 texture at index 0, which is the TexId that Picture uses; other picture
        // numbers have no image behind them.
        folder_.img = [new Image(host_.Graphics.CreateTexture(64, 64, HostPixelFormat.Argb32))];
        folder_.img[0]!.SetAlphaType(Image.ALPHATYPE_ALPHATEST);
    }

    /// <summary>
    /// DepthMethod and AutoAnimation are static, so a value left set here would reach tests that
    /// run later.
    /// </summary>
    public void Dispose()
    {
        Seb.DepthMethod = null;
        Seb.AutoAnimation = false;
        folder_.img[0]!.Dispose();
        host_.Dispose();
    }

    static SebCell Picture(int x, int y, int w, int h, int u = 0, int v = 0, int frame = 0) =>
        new() { Frame = frame, TexId = 0, X = x, Y = y, W = w, H = h, U = u, V = v };

    static SebCell Shape(int kind, int x, int y, int w, int h, int frame = 0) =>
        new() { Frame = frame, TexId = kind, X = x, Y = y, W = w, H = h, Color = Graphics.RED };

    /// <summary>
    /// Gives each cell its own layer. With more than one frame a second key at the last frame is
    /// shifted right by frames - 1, so the layer moves one pixel per frame: with 10 frames, X is 3
    /// larger at frame 3.
    /// </summary>
    Seb Make(int frames, params SebCell[] layers)
    {
        var writer = new SebWriter(frames);
        for (int i = 0; i < layers.Length; i++)
        {
            writer.Add(i, layers[i]);
            if (frames > 1)
                writer.Add(i, layers[i] with { Frame = frames - 1, X = layers[i].X + frames - 1 });
        }
        return new Seb(writer.ToByteArray()) { Resource = folder_ };
    }

    /// <summary>
    /// Needs at least one recorded draw, because indexing from the end of an empty list throws.
    /// </summary>
    Rgba32 LastColor => host_.Graphics.Draws[^1].Vertices[^1].Color;

    /// <summary>
    /// Clears earlier draws first, so a test can call it repeatedly, and flushes so that batched
    /// quads are recorded before they are read.
    /// </summary>
    string Drawn(Action draw)
    {
        host_.Graphics.Draws.Clear();
        draw();
        g_.FlushImmediate();
        return string.Join("; ", DrawnQuad.Read(host_.Graphics, Height));
    }

    /// <summary>
    /// Frame 13 of 10 wraps to 3, and adding 10000 mirrors about the origin. The picture then spans
    /// 3 to 11, which mirrors to -11, so it lands at 20 - 11 = 9 with its source running backwards
    /// from 24. Layer -1 draws all layers, while layer 1 gives just the second quad.
    /// </summary>
    [Theory]
    [InlineData(0, "20,30 8x6 of 16,32 8x6; 22,40 4x4")]
    [InlineData(3, "23,30 8x6 of 16,32 8x6; 25,40 4x4")]
    [InlineData(13, "23,30 8x6 of 16,32 8x6; 25,40 4x4")]
    [InlineData(10013, "9,30 8x6 of 24,32 -8x6; 11,40 4x4")]
    public void DrawsTheLayersOfAFrame(int frame, string expected)
    {
        var seb = Make(10, Picture(0, 0, 8, 6, 16, 32), Shape(Seb.TEXID_FRECT, 2, 10, 4, 4));
        Assert.Equal(expected, Drawn(() => seb.Draw(g_, 20, 30, frame, -1)));
        Assert.Equal(expected.Split("; ")[1], Drawn(() => seb.Draw(g_, 20, 30, frame, 1)));
    }

    /// <summary>
    /// The scale must apply to the cell offsets and not to the drawing position: 50 + 2 * -4 = 42
    /// and 50 + 2 * -8 = 34. An index of -1 afterwards means that no matrix is left on the stack.
    /// </summary>
    [Fact]
    public void APushedTransformActsAboutTheOriginOfTheAnimation()
    {
        var seb = Make(1, Picture(-4, -8, 8, 8), Shape(Seb.TEXID_FRECT, 4, 0, 2, 2));
        g_.PushMatrix(Matrix.Scale(2, 2, 0, 0));
        Assert.Equal("42,34 16x16 of 0,0 8x8; 58,50 4x4", Drawn(() => seb.Draw(g_, 50, 50, 0, -1)));
        g_.PopMatrix();
        Assert.Equal(-1, g_.localMatrixIndex_);
    }

    /// <summary>
    /// The cell spans -8 to 8 across and -16 to 0 down. Right and bottom put its far corner at
    /// 50,50, giving 34,34. An axis without an anchor flag keeps the cell's own offset, so
    /// ANCHOR_LEFT alone moves x to 50 and leaves y at 34.
    /// </summary>
    [Theory]
    [InlineData(0, 42, 34)]
    [InlineData(Graphics.ANCHOR_RIGHT | Graphics.ANCHOR_BOTTOM, 34, 34)]
    [InlineData(Graphics.ANCHOR_CENTER | Graphics.ANCHOR_TOP, 42, 50)]
    [InlineData(Graphics.ANCHOR_LEFT, 50, 34)]
    public void AnAnchorPlacesTheFramesRectangle(int anchor, int x, int y)
    {
        var seb = Make(1, Picture(-8, -16, 16, 16));
        Assert.Equal($"{x},{y} 16x16 of 0,0 16x16", Drawn(() => seb.DrawAnchor(g_, 50, 50, 0, anchor)));
        // A plain Draw after an anchored one must be back at the cell's own offset.
        Assert.Equal("42,34 16x16 of 0,0 16x16", Drawn(() => seb.Draw(g_, 50, 50, 0, -1)));
    }

    /// <summary>
    /// Layer 0 names a picture that isn't there, layer 1 has no size and layer 5 doesn't exist. The
    /// zero size matters most for the repeating calls, which have to finish although a tile covers
    /// no ground.
    /// </summary>
    [Fact]
    public void MissingPicturesDrawNothing()
    {
        var seb = Make(1, Picture(0, 0, 8, 8) with { TexId = 7 }, Picture(0, 0, 0, 0));
        Assert.Equal("", Drawn(() =>
        {
            seb.Draw(g_, 0, 0, 0, -1);
            seb.Draw(g_, 0, 0, 0, 5);
            seb.DrawRepeat(g_, 0, 0, 50, 50, 0);
            seb.DrawRepeatLayer(g_, 0, 0, 50, 50, 0, 1);
            seb.DrawRectLayer(g_, 0, 0, 50, 50, 0, 1, WrapModes.Repeat, WrapModes.Repeat);
            seb.Resource = null;
            seb.Draw(g_, 0, 0);
        }));
        // Moving on an animation of zero frames must not throw.
        Assert.Null(Record.Exception(new Seb(new SebWriter(0).ToByteArray()).Frame));
    }

    /// <summary>
    /// The alpha of the cell is multiplied by the ratio already set: 128 * 128 / 255 is about 64.
    /// The caller's mode must still be set afterwards, although the cell has a blend of its own.
    /// </summary>
    [Fact]
    public void MixesWithTheModeThatIsSet()
    {
        var seb = Make(1, Shape(Seb.TEXID_FRECT, 0, 0, 8, 8) with { Blend = 1, Color = unchecked((int)0x80FF0000) });
        g_.SetRenderMode(Graphics.OP_REPL, 128, 0);
        Drawn(() => seb.Draw(g_, 0, 0));
        Assert.Equal(64, LastColor.A);
        Assert.Equal((Graphics.OP_REPL, 128), (g_.GetRenderModeOperator(), g_.GetRenderModeSrcRatio()));
    }

    /// <summary>
    /// A height of -1 takes the picture's own 16, and the last tile is cut to 8 because 40 = 16 +
    /// 16 + 8. Clamp stretches the last column and row of the source, at 8 + 9 = 17, over the rest.
    /// Scale squeezes 10 rows into 5. Ratio reads the size as a percentage: 200 gives 20 pixels
    /// stretched from 10 columns, and 50 gives the upper 5 rows.
    /// </summary>
    [Fact]
    public void FillsARectangle()
    {
        var seb = Make(1, Picture(0, 0, 16, 16, 8, 8), Picture(0, 0, 10, 10, 8, 8));
        Assert.Equal(
            "0,0 16x16 of 8,8 16x16; 16,0 16x16 of 8,8 16x16; 32,0 8x16 of 8,8 8x16",
            Drawn(() => seb.DrawRepeat(g_, 0, 0, 40, -1, 0)));
        Assert.Equal(
            "0,0 10x10 of 8,8 10x10; 0,10 10x10 of 8,17 10x1; 10,0 20x10 of 17,8 1x10; 10,10 20x10 of 17,17 1x1",
            Drawn(() => seb.DrawRectLayer(g_, 0, 0, 30, 20, 0, 1, WrapModes.Clamp, WrapModes.Clamp)));
        Assert.Equal(
            "0,0 10x5 of 8,8 10x10; 10,0 10x5 of 8,8 10x10; 20,0 5x5 of 8,8 5x10",
            Drawn(() => seb.DrawRectLayer(g_, 0, 0, 25, 5, 0, 1, WrapModes.Repeat, WrapModes.Scale)));
        Assert.Equal("0,0 20x5 of 8,8 10x5", Drawn(() => seb.DrawRectLayer(g_, 0, 0, 200, 50, 0, 1, WrapModes.Ratio, WrapModes.Ratio)));
    }

    /// <summary>
    /// The ends keep 8 pixels each, so a width of 10 still draws 16 and leaves out the middle. At
    /// width 30 the middle fills 30 - 16 = 14 and is drawn first. A head at -8 lies outside the
    /// bar, so the middle takes the full 30 and the tail starts at 80.
    /// </summary>
    [Theory]
    [InlineData(0, 10, "50,50 8x4; 58,50 8x4")]
    [InlineData(0, 30, "58,50 14x4; 50,50 8x4; 72,50 8x4")]
    [InlineData(-8, 30, "50,50 30x4; 42,50 8x4; 80,50 8x4")]
    public void BarsKeepTheirEnds(int headX, int width, string expected)
    {
        var seb = Make(
            1, Shape(Seb.TEXID_FRECT, headX, 0, 8, 4), Shape(Seb.TEXID_FRECT, 0, 0, 2, 4), Shape(Seb.TEXID_FRECT, 0, 0, 8, 4));
        Assert.Equal(expected, Drawn(() => seb.DrawHorizontalLayer(g_, 50, 50, width, 0, 0)));
        // A pushed null matrix must leave the result as it was.
        g_.PushMatrix(null);
        Assert.Equal(expected, Drawn(() => seb.DrawHorizontalLayer(g_, 50, 50, width, 0, 0)));
        g_.PopMatrix();
    }

    [Fact]
    public void ABoxCoversItsWholeArea()
    {
        var cells = new SebCell[9];
        for (int i = 0; i < 9; i++)
            cells[i] = Shape(Seb.TEXID_FRECT, 0, 0, 4, 4);

        // Edges and centre carry the distance from the corner themselves.
        cells[3] = cells[3] with { Y = 4 };
        cells[4] = cells[4] with { X = 4, Y = 4 };
        cells[5] = cells[5] with { Y = 4 };
        var seb = Make(1, cells);
        Drawn(() => seb.DrawRectLayer(g_, 10, 20, 40, 30, 0, 0));
        var quads = DrawnQuad.Read(host_.Graphics, Height);
        Assert.Equal(9, quads.Count);
        // Bounds alone would miss a hole, so the quad areas must also add up to 40 * 30 = 1200.
        Assert.Equal(40 * 30, quads.Sum(q => q.Width * q.Height));
        Assert.Equal((10, 20, 50, 50), (quads.Min(q => q.X), quads.Min(q => q.Y), quads.Max(q => q.X + q.Width), quads.Max(q => q.Y + q.Height)));
    }

    /// <summary>
    /// A HIDERECT layer isn't in a group itself but starts a new one, placed at its middle and last
    /// row: 10 + 6 / 2 = 13 and 40 - 1 = 39. The second argument scales the depth: 2 * 5 = 10 for
    /// the first group and 2 * 40 = 80 for the next.
    /// </summary>
    [Fact]
    public void DepthMarksPartTheLayers()
    {
        var seb = Make(1, Picture(0, 0, 8, 8), Picture(4, 4, 8, 8), Shape(Seb.TEXID_HIDERECT, 10, 0, 6, 40), Picture(0, 0, 8, 8));
        var groups = seb.GetDepthInfo(0, 2, 5)!;
        Assert.Equal([(0, 2, 10, 0, 0), (3, 1, 80, 13, 39)], groups.Select(d => (d.start, d.length, d.depth, d.x, d.y)));
        Assert.Equal([0, 0, 13, 13], groups[0].GetBoundingRect(0, 0));
        // The same array is returned and its depths are rewritten, so the groups from the first
        // call now hold 3 * 7 = 21 and 3 * 40 = 120. Callers can't keep earlier results.
        Assert.Same(groups, seb.GetDepthInfo(0, 3, 7));
        Assert.Equal([21, 120], groups.Select(d => d.depth));
        Assert.Null(seb.GetDepthInfo(1, 1));
        Assert.True(seb.GetDepthInfo(0, 1, 0)![0].isDefaultDepth);
    }

    /// <summary>
    /// The third coordinate lifts the picture, so it is drawn at y 30 - 20 = 10, but depth is asked
    /// for on the ground: 30 for the first group and 30 + 39 = 69 for the second.
    /// </summary>
    [Fact]
    public void LayersAreSortedIntoTheScene()
    {
        var depths = new List<float>();
        Seb.DepthMethod = (x, y) =>
        {
            depths.Add(y);
            return y;
        };
        var seb = Make(1, Picture(0, 0, 8, 8), Shape(Seb.TEXID_HIDERECT, 0, 0, 2, 40), Picture(0, 0, 8, 8));
        Assert.Equal("10,10 8x8 of 0,0 8x8; 10,10 8x8 of 0,0 8x8", Drawn(() => seb.Render(g_, new PointF(10, 30, 20), 0)));
        Assert.Equal([30, 69], depths);
        Assert.Equal(69, g_.GetDepth());
    }

    /// <summary>
    /// Two draws and a Frame call within one application frame still advance by one step. Frame 4
    /// draws nothing, and this gap makes frame 5 start again at 0.
    /// </summary>
    [Fact]
    public void WhatIsDrawnMovesOnAndStartsAnewAfterAPause()
    {
        var seb = Make(10, Picture(0, 0, 8, 8));
        var shown = new List<int>();
        using var app = new DrawingApplication();
        Seb.AutoAnimation = true;
        for (int frame = 1; frame <= 6; frame++)
        {
            app.DrawAction = frame == 4 ? null : () =>
            {
                seb.Draw(g_, 0, 0);
                seb.Draw(g_, 9, 9);
                seb.Frame();
                shown.Add(seb.GetCurFrame());
            };
            app.Run();
        }
        Assert.Equal([0, 1, 2, 0, 1], shown);
    }

    /// <summary>
    /// RenderMethod runs after the frame is drawn and gets the area in drawing coordinates: 10 + 1,
    /// 10 + 2 and the size of the cell.
    /// </summary>
    [Fact]
    public void ContentsDrawAFrameAndAMethod()
    {
        RenderContents contents = Make(1, Picture(1, 2, 8, 8));
        contents.RenderMethod = (g, area) => g.FillRect(area.X, area.Y, area.Width, area.Height);
        Assert.Equal("11,12 8x8 of 0,0 8x8; 11,12 8x8", Drawn(() => contents.Draw(g_, 10, 10)));
    }

    /// <summary>
    /// The picture takes the colour set on the graphics, here blue, and the blend mode must read as
    /// none after the call.
    /// </summary>
    [Fact]
    public void APictureInATextTakesItsSizeAndColour()
    {
        var seb = Make(1, Picture(1, 2, 8, 8));
        var picture = new Pictograph("key", seb, 0, 1, 0, 0, 0, 50, true);
        g_.SetColor(Graphics.BLUE);
        Assert.Equal("12,14 8x8 of 0,0 8x8", Drawn(() => seb.DrawInline(g_, 10, 10, 0, 2, picture)));
        Assert.Equal(new Rgba32(0, 0, 255, 255), LastColor);
        Assert.Equal(Graphics.BLEND_NONE, g_.GetBlendMode());
    }

    [Fact]
    public void DrawingAllocatesNothing()
    {
        // The host's record of draws would itself allocate and spoil the measurement.
        host_.Graphics.IsRecording = false;
        var seb = Make(10, Picture(0, 0, 8, 6), Shape(Seb.TEXID_FRECT, 2, 10, 4, 4));
        void DrawAll()
        {
            for (int i = 0; i < 100; i++)
            {
                seb.Draw(g_, i, i, i, -1);
                seb.Render(g_, i, i, i % 10);
                seb.DrawAnchor(g_, i, i, i, Graphics.ANCHOR_CENTER);
            }
            g_.FlushImmediate();
        }
        // Warm-up rounds, so that buffers and caches filled on first use aren't counted. The
        // counter covers this thread alone, so tests running beside it don't disturb the result.
        for (int i = 0; i < 3; i++)
            DrawAll();
        long before = GC.GetAllocatedBytesForCurrentThread();
        DrawAll();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
