/*
 * Checks the state and the output of Graphics: transforms, clips, render modes, shapes and
 * colours, and next to it Canvas, Offscreen and the sharing of materials. Most tests draw and then
 * read the draws that the headless host has recorded. What is drawn outside a BeginGLRender
 * bracket reaches that record only with a flush, so those tests call FlushImmediate or open a
 * bracket first. Vertices have y from the bottom, while calls to Graphics have it from the top, so
 * expected values are turned over with Height.
 */
using System.Numerics;
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests.Drawing;

public sealed class GraphicsTests : IDisposable
{
    const int Height = 100;

    readonly TestHost host_ = new();
    readonly Graphics g_;

    public GraphicsTests()
    {
        host_.Window.Width = 200;
        host_.Window.Height = Height;
        g_ = new();
        g_.ResetRender();
    }

    public void Dispose() => host_.Dispose();

    static Image MakeImage(int alphaType)
    {
        var image = new Image(GameHost.Current.Graphics.CreateTexture(8, 8, HostPixelFormat.Argb32));
        image.SetAlphaType(alphaType);
        return image;
    }

    /// <summary>The area that the last draw covers, with y from the top.</summary>
    (float, float, float, float) DrawnArea(Action draw)
    {
        host_.Graphics.Draws.Clear();
        g_.BeginGLRender(false);
        draw();
        g_.EndGLRender(false);
        // Looks at the last draw only, so the action should end in a single batch. The largest y
        // is the upper edge; the result is left, top, right, bottom.
        var vertices = host_.Graphics.Draws[^1].Vertices;
        return (vertices.Min(v => v.Position.X), Height - vertices.Max(v => v.Position.Y),
            vertices.Max(v => v.Position.X), Height - vertices.Min(v => v.Position.Y));
    }

    [Fact]
    public void MapsThroughScaleOriginAndRenderArea()
    {
        g_.SetRenderRect(30, 40, 100, 50);
        g_.Scale(200);
        g_.SetOrigin(10, 5);
        // The origin is added before the scale of 200 percent and the render area after it: 30 +
        // (1 + 10) * 2 = 52 and 40 + (1 + 5) * 2 = 52. Counted from the bottom, y is 100 - 52 =
        // 48.
        Assert.Equal([52, 52], g_.GetTransPoint(1, 1, null));
        Assert.Equal([52, 48], g_.GetTransPointGL(1, 1, null));
    }

    [Fact]
    public void PushedTransformsActAboutWhatIsDrawn()
    {
        g_.PushMatrix(Matrix.ScaleTemporary(2, 2, 0, 0));
        // The scale's centre 0, 0 is the corner of the drawn shape and not of the screen: the
        // corner stays at 100, 50 and only the size doubles.
        Assert.Equal((100, 50, 120, 70), DrawnArea(() => g_.FillRect(100, 50, 10, 10)));
        g_.BeginLocalCoordination(20f, 10f);
        // Local coordinates give both shapes one common centre, so the distance from it is scaled
        // too: 20 + 2 * 2 = 24 and 10 + 2 * 2 = 14.
        Assert.Equal((24, 14, 44, 34), DrawnArea(() => g_.FillRect(2, 2, 10, 10)));
        g_.EndLocalCoordination();
        g_.PopMatrix();
        Assert.Equal((2, 2, 12, 12), DrawnArea(() => g_.FillRect(2, 2, 10, 10)));
    }

    [Fact]
    public void InsertedTransformsLeaveAgainWithoutATrace()
    {
        g_.PushMatrix(Matrix.RotateTemporary(30, 1, 2));
        g_.PushMatrix(Matrix.TranslateTemporary(5, 6));
        var before = g_.GetScreenMatrix(null);
        g_.InsertMatrix(0, Matrix.TranslateTemporary(100, 0));
        // At index 0 the shift lies outside the rotation, so x moves by the full 100; inside it
        // the rotation would turn part of the shift into y.
        Assert.Equal(before.mtx_[6] + 100, g_.GetScreenMatrix(null).mtx_[6], 3);
        g_.RemoveMatrix(0);
        Assert.Equal(before, g_.GetScreenMatrix(null));
    }

    [Fact]
    public void ANarrowPlaceSqueezesItsContent()
    {
        int x = 40, width = 50;
        g_.BeginStretchArea(ref x, ref width, 100);
        // Both variables are changed by reference: the caller now draws in a place from 0 to 100,
        // which is mapped onto the 50 pixels from 40.
        Assert.Equal((0, 100), (x, width));
        // 20 becomes 40 + 20 * 0.5 = 50 and the width 20 becomes 10. The height is not squeezed.
        Assert.Equal((50, 0, 60, 10), DrawnArea(() => g_.FillRect(x + 20, 0, 20, 10)));
        g_.EndStretchArea();
        Assert.Equal(-1, g_.localMatrixIndex_);
    }

    [Fact]
    public void EndStatePopsWhatCameAfterBeginState()
    {
        // Pushed before BeginState, so this origin has to survive both calls of EndState.
        g_.PushOrigin(1, 1, false);
        g_.BeginState();
        g_.PushOrigin(9, 9, true);
        g_.PushRenderMode(Graphics.OP_ADD, 100, 50);
        g_.PushBlendMode(Graphics.BLEND_LIGHT, 300, -5, 0, 255);
        // Each part of the colour is limited to 0 to 255: 300 becomes 255 and -5 becomes 0.
        Assert.Equal(unchecked((int)0xFFFF0000), g_.GetBlendColor());
        g_.PushMatrix(null);
        g_.PushClip(0, 0, 1, 1);
        g_.PushDepthOffset(3);
        g_.EndState();
        // A second EndState has no BeginState left to match and must change nothing.
        g_.EndState();
        Assert.Equal((1, Graphics.OP_REPL, Graphics.BLEND_NONE), (g_.GetOriginX(), g_.GetRenderModeOperator(), g_.GetBlendMode()));
        Assert.Equal([0, 0, 200, Height], g_.GetClip());
        // The depth offset is not among the things that EndState takes back.
        Assert.Equal(3, g_.GetDepthOffset());
        Assert.Throws<ArgumentException>(() => g_.SetBlendMode(4, 0));
    }

    [Theory]
    [InlineData(2.995f, 3)]
    [InlineData(2.98f, 2)]
    public void ClipEdgesAreCutToWholePixels(float x, int left)
    {
        g_.SetClip(x, 0, 10, 10);
        // These coordinates count from the corner of the clip, so the point 0 lies at minus its
        // left edge. Edges are cut downwards with a small tolerance: 2.995 still counts as 3, but
        // 2.98 becomes 2.
        Assert.Equal(-left, g_.GetTransPointGUI(0, 0, null)[0]);
        // The two areas do not meet, which gives a width of 0 and never a negative one. The last
        // argument pushes the clip, so PopClip brings the old width back.
        g_.ClipRect(50, 0, 5, 5, true);
        Assert.Equal(0, g_.GetClip()[2]);
        g_.PopClip();
        Assert.Equal(10, g_.GetClip()[2]);
    }

    /// <summary>Operator, source and destination ratio, alpha and colour ratio in percent.</summary>
    public static TheoryData<int, int, int, string> Modes => new()
    {
        { Graphics.OP_REPL, 128, 0, "-1/50/100" },
        { Graphics.OP_ADD, 128, 128, "1:128,127/100/50" },
        { Graphics.OP_ADD, 255, 1, "-1/100/100" },
        { Graphics.OP_ADD, 100, 50, "1:0,50/100/80 1:100,255/100/39" },
        { Graphics.OP_ADD, 0, 100, "1:0,100/100/60" },
        { Graphics.OP_SUB, 100, 255, "2:100,255/100/39" },
        { Graphics.OP_SUB, 0, 256, "" },
    };

    [Theory, MemberData(nameof(Modes))]
    public void ChoosesThePassesOfARenderMode(int op, int source, int destination, string expected)
    {
        // A mode that one blend cannot express takes two passes. Adding with 100 and 50 first dims
        // what is there (0, 50) and then adds the picture over it (100, 255). Ratios 128 and 128
        // become 128 and 127, which add up to 255 and need a single pass, and subtracting nothing
        // from the full picture needs none.
        g_.SetRenderMode(op, source, destination);
        string passes = string.Join(' ', g_.GetRenderPass().Select(p =>
        {
            p.Begin();
            // The pass has its colours ready between Begin and End, so they are read here.
            var c = p.resultColors_[0];
            p.End();
            string mode = p.RenderOperator < 0 ? "-1" : $"{p.RenderOperator}:{p.RenderSrcRatio},{p.RenderDstRatio}";
            // The cast cuts the fraction off: 1 - 50 / 255 is 0.803 and shows as 80.
            return $"{mode}/{(int)(c.X * 100)}/{(int)(c.W * 100)}";
        }));
        Assert.Equal(expected, passes);
        Assert.Equal(op, g_.GetRenderModeOperator());
    }

    [Fact]
    public void PicturesWithBothKindsOfPixelsAreDrawnInTwoParts()
    {
        var image = MakeImage(Image.ALPHATYPE_OPATRANS);
        g_.SetRenderMode(Graphics.OP_ADD, 100, 50);
        // Outside a bracket the image is not split, and both passes carry -1. Inside one, both
        // passes run for part 1 and then again for part 2, so the ratios 0 and 100 appear twice.
        Assert.Equal([-1, -1], g_.GetRenderPass(image).Select(p => p.opaqueTransOrder_));
        g_.BeginGLRender(false);
        Assert.Equal([1, 1, 2, 2], g_.GetRenderPass(image).Select(p => p.opaqueTransOrder_));
        Assert.Equal([0, 100, 0, 100], g_.GetRenderPass(image).Select(p => p.RenderSrcRatio));
        g_.EndGLRender(false);
    }

    [Fact]
    public void ImmediateDrawingKeepsTheOrderOfTheCalls()
    {
        g_.FillRect(0, 0, 1, 1, Graphics.RED);
        g_.FillRect(0, 0, 1, 1, Graphics.BLUE);
        // Opening the bracket sends out what was drawn before it, so the record can be read at
        // once. Each rectangle has four vertices, and the last two groups must be red and then
        // blue.
        g_.BeginGLRender(false);
        Assert.Equal([new(255, 0, 0, 255), new(0, 0, 255, 255)], host_.Graphics.Draws[^1].Vertices.Chunk(4).Select(v => v[0].Color).TakeLast(2));
        g_.EndGLRender(false);
    }

    [Fact]
    public void WhatWasDrawnKeepsItsClip()
    {
        g_.BeginGLRender(true);
        g_.SetClip(1, 2, 20, 30);
        for (int i = 0; i < 5; i++)
            g_.FillRect(i, i, 5, 5);
        g_.SetClip(2, 2, 20, 20);
        g_.FillRect(0, 0, 5, 5);
        g_.EndGLRender(false);
        // Five rectangles under one clip share a draw, and the new clip starts a second. Clips are
        // recorded from the bottom: 2 + 30 = 32 and 2 + 20 = 22 below the top.
        Assert.Equal([(1, g_.height_ - 32, 20, 30), (2, g_.height_ - 22, 20, 20)], host_.Graphics.Draws.Select(d => d.Clip));
    }

    [Fact]
    public void AFigureClipsInPlaceOfTheRectangle()
    {
        g_.SetClip(1, 2, 20, 30);
        g_.SetFigureClipBegin(true);
        g_.FillRect(0, 0, 5, 5);
        g_.SetFigureClipEnd();
        g_.FillRect(0, 0, 9, 9);
        g_.ClearFigureClip();
        g_.FillRect(0, 0, 9, 9);
        g_.FlushImmediate();
        // The figure itself and the shape inside it use the stencil without the rectangle; once
        // the figure is cleared, the rectangle of SetClip applies again.
        Assert.Equal([(true, false), (true, false), (false, true)], host_.Graphics.Draws.Select(d => (d.Shader.State.Stencil, d.Shader.State.Clip)));
    }

    [Fact]
    public void PlainPicturesAreCutAtTheClip()
    {
        using var texture = host_.Graphics.CreateTexture(8, 8, HostPixelFormat.Argb32);
        g_.SetClip(10, 20, 20, 20);
        g_.UpdateGUIGroup();
        // Relative to the clip at 10, 20 this point is -5, -10, so half of the 10 by 20 picture is
        // cut away in each direction.
        var place = g_.GetTransPointGUI(5, 10, null);
        g_.DrawGuiTexture(texture, place[0], place[1], 10, 20, new(0, 0, 1, 1), Vector4.One);
        // Starts at 20, just where the clip's width ends, so it leaves no draw and the record
        // holds a single one.
        g_.DrawGuiTexture(texture, 20, 0, 10, 20, new(0, 0, 1, 1), Vector4.One);
        g_.FlushImmediate();
        var drawn = Assert.Single(host_.Graphics.Draws);
        Assert.Equal([(10, 80), (15, 80), (15, 70), (10, 70)], drawn.Vertices.Select(v => ((int)v.Position.X, (int)v.Position.Y)));
        // The texture is cut along with the shape: what remains is its right half and its lower
        // half, not the whole picture squeezed.
        Assert.Equal([new(0.5f, 0.5f), new(1, 0.5f), new(1, 0), new(0.5f, 0)], drawn.Vertices.Select(v => v.TexCoord));
    }

    [Fact]
    public void ClearShapesHideNothing()
    {
        g_.BeginGLRender(false);
        g_.FillRect(0, 0, 50, 50, 0x00FF0000);
        g_.EndGLRender(false);
        // A colour with alpha 0 is dropped before it reaches the host, so not even an empty draw
        // is recorded.
        Assert.Empty(host_.Graphics.Draws);
    }

    [Fact]
    public void OnePassPaintsTheScreenAtATime()
    {
        var canvas = Canvas.GetInstance();
        var g = canvas.BeginPaint();
        Assert.Same(g, canvas.GetGraphicsInstance());
        // While one paint is open, another gets null; EndPaint makes the same Graphics available
        // again.
        Assert.Null(canvas.BeginPaint());
        g!.BeginGLRender(true);
        g.FillRect(0, 0, 5, 5);
        // The bracket is still open here. EndPaint sends out its content and closes it, so the
        // next paint starts in GUI mode.
        canvas.EndPaint();
        Assert.NotEmpty(host_.Graphics.Draws);
        Assert.Null(canvas.GetGraphicsInstance());
        Assert.Same(g, canvas.BeginPaint());
        Assert.True(g.IsRenderGUIMode());
        canvas.EndPaint();
    }

    [Theory]
    [InlineData(300, 200, 2, 1024, 512, 512)]
    [InlineData(1500, 900, 2, 2048, 1024, 0)]
    [InlineData(5, 5, 1, 32, 32, 0)]
    public void TargetsTakePowersOfTwoAndADensityThatFits(int width, int height, int density, int expectedWidth, int expectedHeight, int standardWidth)
    {
        // Sizes are multiplied by the density and raised to a power of two: 300 * 2 = 600 gives
        // 1024, with 1024 / 2 = 512 as standard width. 1500 * 2 would need 4096, more than this
        // limit, so the density falls to 1 and the width to 2048. The smallest side is 32.
        host_.Graphics.MaxTextureSize = 2048;
        Offscreen.RESOLUTION_MAX = -1;
        using var target = Offscreen.CreateOffscreen(
            null, null,
            (out int w, out int h, out Image.Format format, out Image.Filter filter) =>
                (w, h, format, filter) = (width, height, Image.Format.Default, Image.Filter.Default),
            0, density);
        Assert.Equal((expectedWidth, expectedHeight, standardWidth), (target.Width, target.Height, target.Image.standardWidth_));
        Offscreen.RESOLUTION_MAX = -1;
    }

    [Fact]
    public void AFailureInAFillBracketDoesNotReachTheNextFrame()
    {
        g_.BeginFill();
        // The fill bracket is left open as after an exception; Init has to clear it, or the next
        // BeginFill would start inside an old one.
        g_.EndGLRender(true);
        g_.Init((Image?)null);
        Assert.False(g_.beginFill_);
        g_.BeginFill();
        Assert.True(g_.beginFill_);
        g_.EndFill();
        Assert.False(g_.beginFill_ || g_.IsGLRender());
    }

    [Fact]
    public void WeldsToTheFirstCornerNearby()
    {
        g_.AddGravityPoint(10, 10, 1, 1);
        g_.AddGravityPoint(11.5f, 10, 2, 2);
        // Both points are in reach, as it is measured for x and y separately. The second is
        // nearer, but the first one added wins.
        Assert.Equal(1, g_.GetGravityPoint(10.9f, 10.9f)!.Value.To.X);
        // 1.2 away from the first point is out of reach, so the second answers.
        Assert.Equal(2, g_.GetGravityPoint(11.2f, 10)!.Value.To.X);
        Assert.Null(g_.GetGravityPoint(8.9f, 10));
    }

    [Fact]
    public void ColoursGoThereAndBack()
    {
        Assert.Equal(unchecked((int)0xFFFF0080), Graphics.GetColorOfRGB(300, -5, 128));
        // Fractions are cut and not rounded: 0.5 * 255 = 127.5 becomes 7F. The loop below shows
        // that whole values still come back unchanged.
        Assert.Equal(unchecked((int)0xFFFF7F00), Graphics.ColorToArgb(new(1, 0.5f, 0, 1)));
        for (int i = 0; i < 256; i++)
            Assert.Equal((i << 24) | i, Graphics.ColorToArgb(Graphics.ArgbToColor((i << 24) | i)));
    }

    [Fact]
    public void LinesAndFramesCoverTheirPixels()
    {
        // DrawLine and DrawRect include their end point, so 0 to 9 covers ten pixels, while
        // DrawRect2 takes the size itself.
        Assert.Equal((0, 5, 10, 6), DrawnArea(() => g_.DrawLine(0, 5, 9, 5, 1)));
        Assert.Equal((0, 0, 10, 10), DrawnArea(() => g_.DrawRect(0, 0, 9, 9)));
        Assert.Equal((0, 0, 10, 10), DrawnArea(() => g_.DrawRect2(0, 0, 10, 10)));
    }

    [Fact]
    public void ASectorsPointsLieOnWholeSteps()
    {
        DrawnArea(() => g_.FillArc(0, 0, 20, 20, 10, 30));
        // The first vertex is left out; the others are turned into angles around the centre of the
        // box, 10 from the left and 10 from the top.
        var angles = host_.Graphics.Draws[^1].Vertices.Skip(1)
            .Select(v => (int)MathF.Round(MathF.Atan2(v.Position.Y - (Height - 10), v.Position.X - 10) * 180 / MathF.PI));
        // The start 10 and the end 10 + 30 = 40 are exact; the points between them lie on
        // multiples of 8.
        Assert.Equal([10, 24, 32, 40], angles);
    }

    /// <summary>
    /// Unc and Mask come before the kind of shader and the opacity after it. In the masked case the
    /// clip bit leaves no mark in the name.
    /// </summary>
    [Theory]
    [InlineData(ShaderBuilder.NAMEBIT_TEXTURE | ShaderBuilder.NAMEBIT_TRANSPARENT, "Velta/Texture-Trans")]
    [InlineData(ShaderBuilder.NAMEBIT_UNTICOLOR | ShaderBuilder.NAMEBIT_TEXTURE | ShaderBuilder.NAMEBIT_OPAQUE, "Velta/Unc/Texture-Opaque")]
    [InlineData(ShaderBuilder.NAMEBIT_TEXTURE | ShaderBuilder.NAMEBIT_SETCLIP | ShaderBuilder.NAMEBIT_MASKMODE, "Velta/Mask/Texture")]
    [InlineData(ShaderBuilder.NAMEBIT_CLEAR_COLOR | ShaderBuilder.NAMEBIT_CLEAR_STENCIL, "Velta/Clear/ColorStencil")]
    public void NamesShadersByTheirOptions(int bits, string name) => Assert.Equal(name, ShaderBuilder.GetName(bits));

    [Fact]
    public void MaterialsAreSharedByEqualStatesOnly()
    {
        var manager = MaterialManager.GetInstance();
        var image = MakeImage(Image.ALPHATYPE_ALPHATEST);
        // The arguments stay the same, so only the state of g_ can lead to another material.
        Material Get() => manager.GetMaterial(g_, image, 1, false, -1, false, false, false);
        g_.BeginGLRender(false);
        var plain = Get();
        Assert.True(plain.UntiColor);
        g_.SetBlendMode(Graphics.BLEND_COLOR, Graphics.RED);
        var red = Get();
        g_.SetBlendMode(Graphics.BLEND_COLOR, Graphics.BLUE);
        var blue = Get();
        Assert.NotSame(red, blue);
        // A blend colour belongs to the material, not to the shader, so two colours need two
        // materials but one shader.
        Assert.Same(red.GetShader(), blue.GetShader());
        g_.SetBlendMode(Graphics.BLEND_NONE, 0);
        Assert.Same(plain, Get());
        g_.SetRenderQueue(-3);
        // The queue is part of the key and is added to the material's own queue, so it too
        // separates materials.
        Assert.EndsWith(",q-3", Get().key_);
        Assert.Equal(plain.RenderQueue - 3, Get().RenderQueue);
        var other = MakeImage(Image.ALPHATYPE_OPAQUE);
        Assert.Same(manager.GetMaterial(plain, other), manager.GetMaterial(plain, other));
        g_.EndGLRender(false);

        // Repeated clean-ups drop the two coloured materials, but the plain one stays as long as
        // its image lives. Once that is disposed, a single call removes it.
        for (int i = 0; i < 60; i++)
            manager.RemoveInvalidMaterials();
        Assert.True(red.IsDisposed && blue.IsDisposed);
        Assert.False(plain.IsDisposed);
        image.Dispose();
        manager.RemoveInvalidMaterials();
        Assert.True(plain.IsDisposed);
    }
}
