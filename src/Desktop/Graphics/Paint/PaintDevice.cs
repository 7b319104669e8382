using System.Numerics;

namespace Desktop;

/// <summary>
/// Draws with the processor, into plain memory, where there is no graphics card. OpenGL does so there, too, but it compiles machine code for every shader,
/// takes 100 MB more, and keeps many threads awake for the smallest change.
/// </summary>
sealed unsafe partial class PaintDevice : GraphicsDevice
{
    readonly WindowMemory window_;

    /// <summary>The picture in the window's size; null while it has that by itself.</summary>
    Sheet? stretched_;

    public PaintDevice(WindowMemory window, int width, int height)
    {
        (window_, drawBlock_) = (window, DrawBlock);
        Start(width, height);
    }

    public override int MaxTextureSize => 16384;

    public override ITexture CreateTexture(int width, int height, HostPixelFormat format) => new PaintTexture(this, width, height, format);
    public override IRenderTarget CreateTarget(int width, int height, HostPixelFormat format) => new PaintTarget(this, width, height, format);
    protected override Texture CreateScreen(int width, int height) => new PaintTarget(this, width, height, HostPixelFormat.Rgb24);

    /// <summary>The sources are for cards; the state tells the same in a few words.</summary>
    public override IShader CreateShader(string name, string vertexSource, string fragmentSource, in RenderState state) => new PaintShader(CountShader(), name, state);

    protected override void ClearNow(Texture target, ClearBuffers buffers, Vector4 color) =>
        Clear((PaintTexture)target, target.Whole, buffers, color);

    static void Clear(PaintTexture target, in Area area, ClearBuffers buffers, Vector4 color) =>
        Painter.Clear(target.Sheet, area, buffers, target.IsSolid ? color with { W = 1 } : color);

    protected override void DrawNow(Texture target, Mesh mesh, in PictureLog.Step step)
    {
        var placed = step;
        placed.FindPlaces();
        Painter.Draw(MakeStroke((PaintTexture)target, placed, step.Shader!.Values), mesh.Vertices, mesh.Indices.Slice(step.FirstIndex, step.IndexCount), step.Limit);
    }

    Stroke MakeStroke(PaintTexture target, in PictureLog.Step step, ReadOnlySpan<Vector4> values)
    {
        var texture = (PaintTexture)step.Texture!;
        double depthScale = step.Projection.M33 / 2.0;
        var stroke = new Stroke
        {
            Target = target.Sheet,
            DepthAge = target.Sheet.DepthAge,
            KeepsAlpha = target.IsSolid,
            Texture = texture == White ? null : texture.Sheet,
            Filter = texture.Filter,
            Wrap = texture.Wrap,
            State = step.Shader!.State,
            ToPixels = step.ToPixels,
            DepthScale = step.Transform.M33 * depthScale,
            DepthShift = step.Transform.M43 * depthScale + (step.Projection.M43 + 1.0) / 2,
        };
        ((PaintShader)step.Shader).Apply(values, ref stroke);
        return stroke;
    }

    protected override void Read(Texture target, in Area area, Span<Rgba32> pixels)
    {
        var sheet = ((PaintTexture)target).Sheet;
        var known = area.Cut(target.Whole);
        for (int y = known.Bottom; y < known.Top; y++)
            new ReadOnlySpan<Rgba32>(sheet.Pixels + y * sheet.Width + known.Left, known.Right - known.Left)
                .CopyTo(pixels[((y - area.Bottom) * (area.Right - area.Left) + known.Left - area.Left)..]);
    }

    protected override void Copy(Texture from, Texture to) => Painter.Copy(((PaintTexture)from).Sheet, ((PaintTexture)to).Sheet);

    protected override void Present(int windowWidth, int windowHeight, Span<Area> news)
    {
        var screen = ((PaintTexture)Screen).Sheet;
        if (windowWidth == screen.Width && windowHeight == screen.Height)
        {
            stretched_?.Dispose();
            stretched_ = null;
            window_.Show(screen, news);
            return;
        }
        if (stretched_?.Width != windowWidth || stretched_.Height != windowHeight)
        {
            stretched_?.Dispose();
            stretched_ = new(windowWidth, windowHeight); // with another size, all is new
        }
        foreach (ref var area in news)
            Painter.Stretch(screen, stretched_, area = FindStretched(area));
        window_.Show(stretched_, news);
    }

    /// <summary>The pixels of the window in which an area of the screen plays a part.</summary>
    Area FindStretched(in Area area)
    {
        // Smooth pixels are a mixture of neighbours.
        float across = (float)stretched_!.Width / ScreenWidth, up = (float)stretched_.Height / ScreenHeight;
        return new Area(
            (int)((area.Left - 1) * across), (int)((area.Bottom - 1) * up),
            (int)MathF.Ceiling((area.Right + 1) * across), (int)MathF.Ceiling((area.Top + 1) * up)).Cut(stretched_.Whole);
    }

    public override void Dispose()
    {
        base.Dispose();
        helpers_.Dispose();
        stretched_?.Dispose();
    }
}
