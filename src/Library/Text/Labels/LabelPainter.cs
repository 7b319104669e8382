/*
 * Collects text as quads in one vertex array and draws each run that shares an atlas page with one
 * call. Add gets the line from LabelAtlas, cuts it to the clip and appends four vertices; a line
 * on another page first sends off what is waiting. The last run stays in the array until Flush is
 * called, so drawing has to end with it. The state is static and has no lock, which ties the
 * callers to one thread.
 */
namespace VeltaLibrary;

/// <summary>
/// Draws lines of text in window pixels, x right and y down from the upper left corner.
/// Labels of one font page go to the card together; the order in which they were added stays.
/// </summary>
public static class LabelPainter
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
        void main() { gl_Position = projection * transform * vec4(position, 1.0); uv = texCoord; tint = color; }
        """;

    /// <summary>
    /// Only the texture's alpha counts, as the letters' shape; the colour comes from the vertices,
    /// so labels of different colours can share one picture.
    /// </summary>
    const string FragmentSource = """
        #version 330 core
        in vec2 uv;
        in vec4 tint;
        uniform sampler2D mainTexture;
        out vec4 result;
        void main() { result = vec4(tint.rgb, tint.a * texture(mainTexture, uv).a); }
        """;

    static IGraphicsDevice? device_;
    static LabelAtlas? atlas_;
    static IShader? shader_;
    static IMesh? mesh_;
    static MeshVertex[] vertices_ = new MeshVertex[4 * 256];
    static int[] indices_ = [];
    static int count_;
    static LabelAtlas.Page? page_;

    /// <summary>Adds a line. A clip of (left, top, right, bottom) cuts it.</summary>
    public static void Add(IHostFont? font, string text, int size, HostFontStyle style, Vector4 color, float x, float y, Vector4? clip)
    {
        if (font == null || size <= 0 || text.Length == 0 || color.W <= 0 || !GameHost.Current.Graphics.CanDraw)
            return;
        Prepare(GameHost.Current.Graphics);
        var line = atlas_!.Get(font, text, size, style, IApplication.TotalFrames);
        // The atlas gives no page when the font renders no picture or the picture exceeds the
        // device's largest texture.
        if (line.Page == null)
            return;
        if (page_ != line.Page)
        {
            // Flush draws with the texture of page_, so it must run before page_ changes.
            Flush();
            page_ = line.Page;
        }
        // Whole pixels keep small characters sharp.
        var left = MathF.Round(x) + line.OffsetX;
        var top = MathF.Round(y) + line.OffsetY;
        var box = new Vector4(left, top, left + line.Width, top + line.Height);
        // Box (10, 10, 50, 22) and clip (0, 0, 30, 20) give (10, 10, 30, 20): the larger left and
        // top, the smaller right and bottom. Without an overlap a side is no longer positive and
        // the quad is left out.
        var cut = clip is { } limit ? Vector4.Max(box, limit) with { Z = Math.Min(box.Z, limit.Z), W = Math.Min(box.W, limit.W) } : box;
        if (cut.X < cut.Z && cut.Y < cut.W)
            AddQuad(line, box, cut, ToRgba(color));
    }

    /// <summary>
    /// Corners go clockwise from the upper left, the order on which MakeIndices relies.
    /// </summary>
    static void AddQuad(in LabelAtlas.Line line, Vector4 box, Vector4 cut, Rgba32 color)
    {
        if (count_ + 4 > vertices_.Length)
            Array.Resize(ref vertices_, vertices_.Length * 2);
        var scale = 1f / line.Page!.Texture.Width;
        var u0 = (line.X + cut.X - box.X) * scale;
        var u1 = (line.X + cut.Z - box.X) * scale;
        var v0 = (line.Y + box.W - cut.Y) * scale;
        var v1 = (line.Y + box.W - cut.W) * scale;
        vertices_[count_++] = new MeshVertex { Position = new(cut.X, cut.Y, 0), TexCoord = new(u0, v0), Color = color };
        vertices_[count_++] = new MeshVertex { Position = new(cut.Z, cut.Y, 0), TexCoord = new(u1, v0), Color = color };
        vertices_[count_++] = new MeshVertex { Position = new(cut.Z, cut.W, 0), TexCoord = new(u1, v1), Color = color };
        vertices_[count_++] = new MeshVertex { Position = new(cut.X, cut.W, 0), TexCoord = new(u0, v1), Color = color };
    }

    static Rgba32 ToRgba(Vector4 color)
    {
        // Adding 0.5 makes the byte casts round: 0.5 becomes 128, and 1 gives 255.5, cut to 255.
        var scaled = Vector4.Clamp(color, Vector4.Zero, Vector4.One) * 255f + new Vector4(0.5f);
        return new Rgba32((byte)scaled.X, (byte)scaled.Y, (byte)scaled.Z, (byte)scaled.W);
    }

    static void Prepare(IGraphicsDevice device)
    {
        if (device_ == device)
            return;
        atlas_?.Dispose();
        device_ = device;
        atlas_ = new LabelAtlas(device);
        mesh_ = device.CreateMesh();
        // With the depth test always passing, later labels cover earlier ones. Alpha has its own
        // factors, so half-transparent text on an opaque target leaves it opaque: 0.5 + 1 * 0.5 =
        // 1.
        shader_ = device.CreateShader("Velta/Label", VertexSource, FragmentSource, new RenderState
        {
            DepthWrite = false,
            DepthTest = CompareFunction.Always,
            Blend = true,
            SourceColor = BlendFactor.SourceAlpha,
            DestinationColor = BlendFactor.OneMinusSourceAlpha,
            SourceAlpha = BlendFactor.One,
            DestinationAlpha = BlendFactor.OneMinusSourceAlpha,
        });
        // Waiting quads belong to the disposed atlas, so they are dropped.
        page_ = null;
        count_ = 0;
    }

    /// <summary>Draws what has been added. Leaves the projection set to window pixels.</summary>
    public static void Flush()
    {
        if (count_ == 0 || page_ == null)
            return;
        var quads = count_ / 4;
        // Built for the whole vertex array, so new indices are needed only after that array has
        // grown.
        if (indices_.Length < quads * 6)
            MakeIndices(vertices_.Length / 4);
        var window = GameHost.Current.Window;
        device_!.SetProjection(Matrix4x4.CreateOrthographicOffCenter(0, window.Width, window.Height, 0, -1, 1));
        mesh_!.SetVertices(vertices_.AsSpan(0, count_));
        mesh_.SetIndices(indices_.AsSpan(0, quads * 6));
        device_.Draw(mesh_, 0, quads * 6, shader_!, page_.Texture, Matrix4x4.Identity);
        count_ = 0;
    }

    /// <summary>
    /// Two triangles for each quad of four vertices: index 7 is 7 / 6 * 4 + corners[1] = 5, the
    /// second corner of the second quad.
    /// </summary>
    static void MakeIndices(int quads)
    {
        indices_ = new int[quads * 6];
        ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
        for (var i = 0; i < indices_.Length; i++)
            indices_[i] = i / 6 * 4 + corners[i % 6];
    }
}
