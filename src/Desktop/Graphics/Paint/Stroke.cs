using System.Numerics;

namespace Desktop;

/// <summary>What triangles are drawn with, and where.</summary>
struct Stroke
{
    public Sheet Target;

    /// <summary>The target's <see cref="Sheet.DepthAge"/> when the stroke came.</summary>
    public uint DepthAge;

    /// <summary>The target's alpha is 1 everywhere and stays so.</summary>
    public bool KeepsAlpha;

    /// <summary>Null for plain white.</summary>
    public Sheet? Texture;
    public TextureFilter Filter;
    public TextureWrap Wrap;

    public RenderState State;

    // For the rules of pixels that ask for them.
    public Vector4 BlendColor;
    public float BlendAlpha;
    public Vector4 Reach;

    /// <summary>From the places of vertices to the target's pixels, counted from the lower left.</summary>
    public Matrix3x2 ToPixels;

    /// <summary>From the z of vertices to depths between 0 and 1. What lies outside is not drawn. Double, since depths are large numbers.</summary>
    public double DepthScale, DepthShift;
}
