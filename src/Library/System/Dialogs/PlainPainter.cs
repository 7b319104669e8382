namespace VeltaLibrary;

/// <summary>
/// Draws plain areas and lines of text straight on the host's device, in pixels from the upper left corner:
/// for what must be seen before the drawing core is ready, or when it has failed.
/// </summary>
public sealed class PlainPainter : IDisposable
{
    const string VertexSource = """
        #version 330 core
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec2 texCoord;
        layout(location = 2) in vec4 color;
        uniform mat4 projection;
        uniform mat4 transform;
        out vec2 uv;
        out vec4 tint;
        void main()
        {
            uv = texCoord;
            tint = color;
            gl_Position = projection * transform * vec4(position, 1.0);
        }
        """;

    const string FragmentSource = """
        #version 330 core
        uniform sampler2D mainTexture;
        in vec2 uv;
        in vec4 tint;
        out vec4 result;
        void main()
        {
            result = texture(mainTexture, uv) * tint;
        }
        """;

    /// <summary>The tones of frames and what stands in them.</summary>
    internal static readonly Rgba32
        Edge = new(43, 29, 54, 255), Ink = new(58, 40, 70, 255), White = new(255, 255, 255, 255), Shade = new(20, 16, 40, 120),
        Paper = new(253, 238, 202, 255), Title = new(60, 148, 144, 255), TitleTop = new(100, 188, 168, 255),
        Button = new(96, 144, 220, 255), ButtonTop = new(140, 188, 242, 255), Chosen = new(240, 150, 60, 255), ChosenTop = new(255, 200, 104, 255);

    static readonly int[] quad_ = [0, 1, 2, 0, 2, 3];

    readonly IGraphicsDevice device_ = GameHost.Current.Graphics;
    readonly IHostFont font_;
    readonly IMesh mesh_;
    readonly IShader shader_;
    readonly Dictionary<(string, float, HostFontStyle), ITexture?> lines_ = [];
    readonly Dictionary<int, ITexture> corners_ = [];

    public PlainPainter(string language = "ja")
    {
        font_ = GameHost.Current.Fonts.GetDefault(language);
        mesh_ = device_.CreateMesh();
        mesh_.SetIndices(quad_);
        shader_ = device_.CreateShader("Plain", VertexSource, FragmentSource, new RenderState
        {
            DepthWrite = false,
            DepthTest = CompareFunction.Always,
            Blend = true,
            SourceColor = BlendFactor.SourceAlpha,
            DestinationColor = BlendFactor.OneMinusSourceAlpha,
            DestinationAlpha = BlendFactor.OneMinusSourceAlpha,
        });
        Begin();
    }

    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>Takes over the window's size; call it first in every frame.</summary>
    public void Begin()
    {
        Width = GameHost.Current.Window.Width;
        Height = GameHost.Current.Window.Height;
        device_.SetTarget(null);
        device_.SetProjection(Matrix4x4.CreateOrthographicOffCenter(0, Width, Height, 0, -1, 1));
    }

    public void Fill(float x, float y, float width, float height, Rgba32 color) => Fill(x, y, width, height, color, color);

    /// <summary>Fills an area with a run from one colour at its top to another at its bottom.</summary>
    public void Fill(float x, float y, float width, float height, Rgba32 top, Rgba32 bottom) =>
        Draw(null, new(x, y), new(x + width, y), new(x + width, y + height), new(x, y + height), top, bottom);

    /// <summary>An area with round corners and a dark line around it, as the windows of the game have it.</summary>
    /// <param name="edge">The width of the line.</param>
    /// <param name="light">Falls on the upper half. The colour of the area itself leaves it flat.</param>
    public void Frame(float x, float y, float width, float height, float edge, Rgba32 light, Rgba32 color)
    {
        edge = MathF.Max(1, MathF.Round(edge));
        int radius = (int)Math.Min(4 * edge, height / 3), inset = (int)MathF.Ceiling(edge * 0.8f);
        (x, y, width, height) = (MathF.Round(x), MathF.Round(y), MathF.Round(width), MathF.Round(height));
        FillRound(x - edge, y - edge, width + 2 * edge, height + 2 * edge, radius + (int)edge, Edge);
        FillRound(x, y, width, height, radius, color);
        if (light != color)
            FillRound(x + inset, y + inset, width - 2 * inset, MathF.Round(height * 0.42f), radius - inset, light);
    }

    void FillRound(float x, float y, float width, float height, int radius, Rgba32 color)
    {
        float right = x + width, bottom = y + height;
        Fill(x + radius, y, width - 2 * radius, height, color);
        Fill(x, y + radius, radius, height - 2 * radius, color);
        Fill(right - radius, y + radius, radius, height - 2 * radius, color);
        if (radius <= 0)
            return;
        var corner = GetCorner(radius);
        foreach (var (atX, atY, inX, inY) in (ReadOnlySpan<(float, float, int, int)>)[(x, y, radius, radius), (right, y, -radius, radius), (right, bottom, -radius, -radius), (x, bottom, radius, -radius)])
            Draw(corner, new(atX, atY), new(atX + inX, atY), new(atX + inX, atY + inY), new(atX, atY + inY), color, color);
    }

    /// <summary>The upper left quarter of a disc.</summary>
    ITexture GetCorner(int radius)
    {
        if (corners_.TryGetValue(radius, out var known))
            return known;
        var pixels = new Rgba32[radius * radius];
        for (int y = 0; y < radius; y++) // from below
            for (int x = 0; x < radius; x++)
            {
                float distance = Vector2.Distance(new(x + 0.5f, y + 0.5f), new(radius, 0));
                pixels[y * radius + x] = White with { A = (byte)(255 * Math.Clamp(radius + 0.5f - distance, 0, 1)) };
            }
        var texture = device_.CreateTexture(radius, radius, HostPixelFormat.Argb32);
        texture.SetPixels(0, 0, radius, radius, pixels);
        return corners_[radius] = texture;
    }

    /// <summary>Fills a four-sided area.</summary>
    public void FillShape(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Rgba32 color) => Draw(null, a, b, c, d, color, color);

    public float Measure(string text, float size, HostFontStyle style = HostFontStyle.Normal) => font_.Measure(text, size, style);

    public float GetLineHeight(float size) => font_.GetLineHeight(size, HostFontStyle.Normal);

    /// <summary>Writes one line with its upper left corner at the point.</summary>
    public void Line(string text, float x, float y, float size, Rgba32 color, HostFontStyle style = HostFontStyle.Normal)
    {
        if (!lines_.TryGetValue((text, size, style), out var texture))
            lines_[(text, size, style)] = texture = Render(text, size, style);
        if (texture == null)
            return;
        (x, y) = (MathF.Round(x), MathF.Round(y));
        float right = x + texture.Width, bottom = y + texture.Height;
        Draw(texture, new(x, y), new(right, y), new(right, bottom), new(x, bottom), color, color);
    }

    /// <summary>Writes one line in white with a dark line around its letters, as titles have it.</summary>
    public void Heading(string text, float x, float y, float size)
    {
        float line = MathF.Max(1, MathF.Round(size / 11));
        for (int i = 0; i < 9; i++)
            Line(text, x + line * (i % 3 - 1), y + line * (i / 3 - 1), size, Edge, HostFontStyle.Bold);
        Line(text, x, y, size, White, HostFontStyle.Bold);
    }

    /// <summary>Writes a text with line breaks, broken where it is too wide.</summary>
    public void Text(string text, float x, float y, float size, Rgba32 color, float width)
    {
        foreach (string line in Wrap(text, size, width))
        {
            if (y > Height)
                return;
            Line(line, x, y, size, color);
            y += GetLineHeight(size);
        }
    }

    /// <summary>Cuts a text into lines no wider than the width, after blanks where there are some. A full stop may hang over the edge.</summary>
    public List<string> Wrap(string text, float size, float width)
    {
        var lines = new List<string>();
        foreach (string paragraph in text.Replace("\r", "").Split('\n'))
        {
            string rest = paragraph;
            while (rest.Length > 0 && Measure(rest, size) > width)
            {
                int fit = FindFit(rest, size, width);
                int blank = rest.LastIndexOf(' ', fit - 1);
                int cut = blank > fit / 2 ? blank + 1 : fit;
                if (cut < rest.Length && TextLayout.Hangs(rest[cut]))
                    cut++;
                lines.Add(rest[..cut].TrimEnd());
                rest = rest[cut..];
            }
            if (rest.Length > 0 || paragraph.Length == 0)
                lines.Add(rest);
        }
        return lines;
    }

    int FindFit(string text, float size, float width)
    {
        int least = 1, most = text.Length;
        while (least < most)
        {
            int middle = (least + most + 1) / 2;
            if (font_.Measure(text.AsSpan(0, middle), size, HostFontStyle.Normal) <= width)
                least = middle;
            else
                most = middle - 1;
        }
        return least < text.Length && char.IsLowSurrogate(text[least]) ? least + 1 : least;
    }

    ITexture? Render(string text, float size, HostFontStyle style)
    {
        if (font_.Render(text, size, style) is not { } image)
            return null;
        var texture = device_.CreateTexture(image.Width, image.Height, HostPixelFormat.Argb32);
        texture.SetPixels(0, 0, image.Width, image.Height, image.Pixels);
        return texture;
    }

    void Draw(ITexture? texture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Rgba32 top, Rgba32 bottom)
    {
        mesh_.SetVertices([
            new() { Position = new(a, 0), TexCoord = new(0, 1), Color = top },
            new() { Position = new(b, 0), TexCoord = new(1, 1), Color = top },
            new() { Position = new(c, 0), TexCoord = new(1, 0), Color = bottom },
            new() { Position = new(d, 0), TexCoord = new(0, 0), Color = bottom },
        ]);
        device_.Draw(mesh_, 0, quad_.Length, shader_, texture, Matrix4x4.Identity);
    }

    public void Dispose()
    {
        foreach (var texture in lines_.Values)
            texture?.Dispose();
        foreach (var texture in corners_.Values)
            texture.Dispose();
        mesh_.Dispose();
        shader_.Dispose();
    }
}
