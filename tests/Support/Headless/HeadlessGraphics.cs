/*
 * Stands in for a graphics card by keeping state and pixels in plain memory. SetTarget chooses
 * where Clear and ReadPixels work, with null for the screen, while Draw changes no pixels and only
 * adds a DrawCall to the list. Textures and targets hold real pixels, so what SetPixels or Clear
 * wrote can be read back. Meshes reuse their arrays, and for that reason Draw copies what they
 * hold.
 */
using System.Numerics;
using VeltaLibrary.Host;

namespace Support;

/// <summary>One call of <see cref="HeadlessGraphics.Draw"/>, with what the mesh held at that time.</summary>
public sealed record DrawCall(
    IRenderTarget? Target, IShader Shader, ITexture? Texture, Matrix4x4 Transform, MeshVertex[] Vertices, int[] Indices)
{
    /// <summary>The device's clip rectangle; it counts for shaders that ask for it.</summary>
    public (int X, int Y, int Width, int Height) Clip { get; init; }
}

/// <summary>Textures live in memory with their pixels; what is drawn is written down instead.</summary>
public sealed class HeadlessGraphics : IGraphicsDevice
{
    /// <summary>
    /// Null while the screen is the target.
    /// </summary>
    HeadlessTarget? target_;
    HeadlessTexture screen_ = new(1, 1, HostPixelFormat.Argb32);

    public int MaxTextureSize { get; set; } = 8192;
    public bool CanDraw => false;

    /// <summary>Off for tests that draw thousands of frames.</summary>
    public bool IsRecording { get; set; } = true;

    public List<DrawCall> Draws { get; } = [];
    public List<HeadlessShader> Shaders { get; } = [];
    public Matrix4x4 Projection { get; private set; } = Matrix4x4.Identity;
    public (int X, int Y, int Width, int Height) Viewport { get; private set; }
    public (int X, int Y, int Width, int Height) Clip { get; private set; }

    /// <summary>
    /// The new screen starts with zeroed pixels. Viewport keeps its old size until the next
    /// SetTarget.
    /// </summary>
    public void ResizeScreen(int width, int height) => screen_ = new(width, height, HostPixelFormat.Argb32);

    public ITexture CreateTexture(int width, int height, HostPixelFormat format) => new HeadlessTexture(width, height, format);
    public IRenderTarget CreateTarget(int width, int height, HostPixelFormat format) => new HeadlessTarget(width, height, format);
    public IMesh CreateMesh() => new HeadlessMesh();

    public IShader CreateShader(string name, string vertexSource, string fragmentSource, in RenderState state)
    {
        var shader = new HeadlessShader(name, vertexSource, fragmentSource, state);
        Shaders.Add(shader);
        return shader;
    }

    public void SetTarget(IRenderTarget? target)
    {
        // Only targets made by this device fit; any other kind fails in the cast.
        target_ = (HeadlessTarget?)target;
        var area = target_ ?? screen_;
        // A change of target resets the viewport to the whole area, so SetViewport has to come
        // after it. Clip stays as it was.
        Viewport = (0, 0, area.Width, area.Height);
    }

    public void SetViewport(int x, int y, int width, int height) => Viewport = (x, y, width, height);
    public void SetClip(int x, int y, int width, int height) => Clip = (x, y, width, height);
    public void SetProjection(in Matrix4x4 projection) => Projection = projection;

    public void Clear(ClearBuffers buffers, Vector4 color)
    {
        // There is no depth or stencil store, so a call without the colour flag has nothing to do.
        if ((buffers & ClearBuffers.Color) == 0)
            return;
        static byte ToByte(float value) => (byte)MathF.Round(Math.Clamp(value, 0, 1) * 255);
        // Fills the whole target, whatever Viewport and Clip say. Channels outside 0 to 1 are
        // clamped first: 1.5 becomes 255 and -1 becomes 0.
        Array.Fill((target_ ?? screen_).Pixels, new(ToByte(color.X), ToByte(color.Y), ToByte(color.Z), ToByte(color.W)));
    }

    public void Draw(IMesh mesh, int firstIndex, int indexCount, IShader shader, ITexture? texture, in Matrix4x4 transform)
    {
        if (!IsRecording)
            return;
        var data = (HeadlessMesh)mesh;
        // The copies keep this call true when the mesh is filled again. All vertices are taken but
        // only the drawn range of indices, so the indices still fit the vertex array. The shader
        // is held by reference: its Values show the latest settings, not those of this call.
        Draws.Add(new(target_ as IRenderTarget, shader, texture, transform, [.. data.Vertices], [.. data.Indices.Slice(firstIndex, indexCount)]) { Clip = Clip });
    }

    public void ReadPixels(int x, int y, int width, int height, Span<Rgba32> pixels)
    {
        var source = target_ ?? screen_;
        // Rows lie in memory with the bottom one first, so y counts from below. The result is
        // packed with no gap between rows.
        for (int row = 0; row < height; row++)
            source.Pixels.AsSpan((y + row) * source.Width + x, width).CopyTo(pixels[(row * width)..]);
    }
}

/// <summary>
/// Keeps four bytes a pixel whatever Format says; the format is only remembered.
/// </summary>
public class HeadlessTexture(int width, int height, HostPixelFormat format) : ITexture
{
    public int Width => width;
    public int Height => height;
    public HostPixelFormat Format => format;
    public TextureFilter Filter { get; set; }
    public TextureWrap Wrap { get; set; }
    public bool IsDisposed { get; private set; }

    /// <summary>Bottom row first.</summary>
    public Rgba32[] Pixels { get; } = new Rgba32[width * height];

    public void SetPixels(int x, int y, int areaWidth, int areaHeight, ReadOnlySpan<Rgba32> pixels)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        // The source is packed, the target is not: in a texture 4 wide, an area of 2 by 2 at (1,
        // 1) goes to indices 5 and 9.
        for (int row = 0; row < areaHeight; row++)
            pixels.Slice(row * areaWidth, areaWidth).CopyTo(Pixels.AsSpan((y + row) * width + x));
    }

    public void GetPixels(Span<Rgba32> pixels)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        // Copies the whole texture, so the span needs room for width * height pixels or CopyTo
        // throws.
        Pixels.CopyTo(pixels);
    }

    public void Dispose() => IsDisposed = true;
}

public sealed class HeadlessTarget(int width, int height, HostPixelFormat format) : HeadlessTexture(width, height, format), IRenderTarget;

public sealed class HeadlessMesh : IMesh
{
    // The room is kept, so that a steady frame can be tested for garbage.
    MeshVertex[] vertices_ = [];
    /// <summary>
    /// Only the first indexCount_ entries are valid; what lies behind them is left from a larger
    /// filling.
    /// </summary>
    int[] indices_ = [];
    int vertexCount_;
    int indexCount_;

    public ReadOnlySpan<MeshVertex> Vertices => vertices_.AsSpan(0, vertexCount_);
    public ReadOnlySpan<int> Indices => indices_.AsSpan(0, indexCount_);
    public bool IsDisposed { get; private set; }

    public void SetVertices(ReadOnlySpan<MeshVertex> vertices) => vertexCount_ = Copy(vertices, ref vertices_);
    public void SetIndices(ReadOnlySpan<int> indices) => indexCount_ = Copy(indices, ref indices_);
    public void Dispose() => IsDisposed = true;

    static int Copy<T>(ReadOnlySpan<T> from, ref T[] to)
    {
        // The array grows but never shrinks: after 6 items and then 4 it is still 6 long, and the
        // returned count of 4 limits what the mesh shows. A span taken before may see the new
        // contents.
        if (to.Length < from.Length)
            to = new T[from.Length];
        from.CopyTo(to);
        return from.Length;
    }
}

public sealed class HeadlessShader(string name, string vertexSource, string fragmentSource, RenderState state) : IShader
{
    public string Name => name;
    public string VertexSource => vertexSource;
    public string FragmentSource => fragmentSource;
    public RenderState State => state;
    public bool IsDisposed { get; private set; }
    /// <summary>
    /// The last value for each property, boxed; it stays set from one draw to the next.
    /// </summary>
    public Dictionary<string, object?> Values { get; } = [];

    public void Set(string property, float value) => Values[property] = value;
    public void Set(string property, Vector4 value) => Values[property] = value;
    public void Set(string property, in Matrix4x4 value) => Values[property] = value;
    public void Set(string property, ITexture? value) => Values[property] = value;
    public void Dispose() => IsDisposed = true;
}
