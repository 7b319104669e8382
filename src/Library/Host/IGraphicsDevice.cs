namespace VeltaLibrary.Host;

/// <summary>The graphics card, reduced to what the drawing core needs. Used on the UI thread only.</summary>
public interface IGraphicsDevice
{
    int MaxTextureSize { get; }

    /// <summary>False where nothing is drawn: calls are accepted, pictures stay empty.</summary>
    bool CanDraw { get; }

    ITexture CreateTexture(int width, int height, HostPixelFormat format);
    IRenderTarget CreateTarget(int width, int height, HostPixelFormat format);
    IMesh CreateMesh();

    /// <summary>
    /// Compiles GLSL 330 sources. Throws <see cref="ShaderException"/> with the compiler's log.
    /// Vertex inputs: location 0 "vec3 position", 1 "vec2 texCoord", 2 "vec4 color". The device sets the uniforms
    /// "mat4 projection", "mat4 transform" (columns as GLSL has them) and "sampler2D mainTexture" at every draw.
    /// A device that runs no sources follows <see cref="RenderState.Pixels"/>, which must say the same.
    /// </summary>
    IShader CreateShader(string name, string vertexSource, string fragmentSource, in RenderState state);

    /// <summary>Draws into <paramref name="target"/> from now on, or into the window for null. Sets the viewport to its whole area.</summary>
    void SetTarget(IRenderTarget? target);

    void SetViewport(int x, int y, int width, int height);
    void SetProjection(in Matrix4x4 projection);

    /// <summary>The pixels of the target, counted from the lower left, to which shaders with <see cref="RenderState.Clip"/> are limited.</summary>
    void SetClip(int x, int y, int width, int height);

    /// <summary>Clears the named buffers of the active target, whatever was drawn or masked before: depths to the farthest, stencils to 0.</summary>
    void Clear(ClearBuffers buffers, Vector4 color);

    /// <summary>Draws a range of the mesh's triangles. A null texture counts as plain white.</summary>
    void Draw(IMesh mesh, int firstIndex, int indexCount, IShader shader, ITexture? texture, in Matrix4x4 transform);

    /// <summary>Reads pixels of the active target, bottom row first.</summary>
    void ReadPixels(int x, int y, int width, int height, Span<Rgba32> pixels);
}

[Flags]
public enum ClearBuffers
{
    None = 0,
    Color = 1,
    Depth = 2,
    Stencil = 4,
}

public enum HostPixelFormat
{
    Argb32,
    Rgb24,
    Argb4444,
    Rgb565,
}

public enum TextureFilter
{
    Point,
    Bilinear,
    Trilinear,
}

public enum TextureWrap
{
    Clamp,
    Repeat,
}

/// <summary>One pixel in memory order: red, green, blue, alpha; not premultiplied.</summary>
public readonly record struct Rgba32(byte R, byte G, byte B, byte A);

public interface ITexture : IDisposable
{
    int Width { get; }
    int Height { get; }
    HostPixelFormat Format { get; }
    TextureFilter Filter { get; set; }
    TextureWrap Wrap { get; set; }
    bool IsDisposed { get; }

    /// <summary>Writes a rectangle of pixels, bottom row first.</summary>
    void SetPixels(int x, int y, int width, int height, ReadOnlySpan<Rgba32> pixels);

    /// <summary>Reads the whole texture, bottom row first.</summary>
    void GetPixels(Span<Rgba32> pixels);
}

/// <summary>A texture that can be drawn into, with depth and stencil.</summary>
public interface IRenderTarget : ITexture;

/// <summary>One corner of a triangle as the card takes it.</summary>
public struct MeshVertex
{
    public Vector3 Position;
    public Vector2 TexCoord;
    public Rgba32 Color;
}

/// <summary>Triangles that are rewritten often. Buffers grow and are reused.</summary>
public interface IMesh : IDisposable
{
    void SetVertices(ReadOnlySpan<MeshVertex> vertices);
    void SetIndices(ReadOnlySpan<int> indices);
}

/// <summary>A compiled program with its render state and its named values.</summary>
public interface IShader : IDisposable
{
    string Name { get; }
    RenderState State { get; }
    void Set(string property, float value);
    void Set(string property, Vector4 value);
    void Set(string property, in Matrix4x4 value);
    void Set(string property, ITexture? value);
}

public sealed class ShaderException(string message) : Exception(message);

/// <summary>Fixed state that a shader draws with. Culling and lighting are always off.</summary>
public readonly record struct RenderState
{
    public RenderState() { }

    public bool DepthWrite { get; init; } = true;
    public CompareFunction DepthTest { get; init; } = CompareFunction.LessEqual;
    public bool ColorWrite { get; init; } = true;
    public bool Blend { get; init; }
    public BlendOperation BlendOperation { get; init; }
    public BlendFactor SourceColor { get; init; } = BlendFactor.One;
    public BlendFactor DestinationColor { get; init; }
    public BlendFactor SourceAlpha { get; init; } = BlendFactor.One;
    public BlendFactor DestinationAlpha { get; init; }

    /// <summary>What the shader's source does with each pixel, for devices that run no sources.</summary>
    public PixelRule Pixels { get; init; } = new(Texture: true);

    /// <summary>Draws only into the device's clip rectangle.</summary>
    public bool Clip { get; init; }

    public bool Stencil { get; init; }
    public CompareFunction StencilTest { get; init; } = CompareFunction.Always;
    public int StencilReference { get; init; }

    /// <summary>True: a drawn pixel sets the stencil to the reference; false: it stays.</summary>
    public bool StencilReplace { get; init; }

    // In so many words: devices compare states at every draw, and the usual comparison isn't precompiled.
    public bool Equals(RenderState other) =>
        DepthWrite == other.DepthWrite && DepthTest == other.DepthTest && ColorWrite == other.ColorWrite && Blend == other.Blend
        && BlendOperation == other.BlendOperation && SourceColor == other.SourceColor && DestinationColor == other.DestinationColor
        && SourceAlpha == other.SourceAlpha && DestinationAlpha == other.DestinationAlpha && Pixels.Equals(other.Pixels)
        && Clip == other.Clip && Stencil == other.Stencil && StencilTest == other.StencilTest && StencilReference == other.StencilReference && StencilReplace == other.StencilReplace;

    public override int GetHashCode() => (((int)SourceColor * 31 + (int)DestinationColor) * 31 + StencilReference) * 31 + Pixels.GetHashCode();
}

/// <summary>The colour that a shader gives to a pixel, step by step.</summary>
/// <param name="Texture">It begins with the texture's colour, else with white.</param>
/// <param name="Blend">Red, green and blue go towards "_BlendColor" by "_BlendAlpha".</param>
/// <param name="Tint">It is multiplied by the vertices' colour.</param>
/// <param name="Test">Pixels that are left out, by their alpha.</param>
/// <param name="Spreads">The texture's colour is the mean of four around the place, "reach" away in x and y.</param>
public readonly record struct PixelRule(bool Texture, bool Blend = false, bool Tint = true, AlphaTest Test = AlphaTest.None, bool Spreads = false)
{
    public bool Equals(PixelRule other) =>
        Texture == other.Texture && Blend == other.Blend && Tint == other.Tint && Test == other.Test && Spreads == other.Spreads;

    public override int GetHashCode() => (Texture ? 1 : 0) | (Blend ? 2 : 0) | (Tint ? 4 : 0) | (Spreads ? 8 : 0) | (int)Test << 4;
}

public enum AlphaTest
{
    None,

    /// <summary>Below 0.01 nothing is drawn.</summary>
    DropsClear,

    /// <summary>Only above 0.99 something is drawn.</summary>
    KeepsSolid,

    /// <summary>Above 0.99 nothing is drawn.</summary>
    DropsSolid,
}

public enum CompareFunction
{
    Always,
    LessEqual,
    NotEqual,
    Equal,
}

public enum BlendOperation
{
    Add,
    ReverseSubtract,
}

public enum BlendFactor
{
    Zero,
    One,
    SourceAlpha,
    OneMinusSourceAlpha,
}
