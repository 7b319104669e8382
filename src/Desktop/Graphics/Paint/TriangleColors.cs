/*
 * Gives the texture colour, tint and depth at any place in one triangle, for drawing pixel by
 * pixel. The constructor turns the three corners into a value at the first corner and a change per
 * pixel right and upwards, and picks which size of the texture to read. After that nothing is kept
 * between calls: GetDepth and Get each work from the way alone. Get passes the texture place down
 * to Look, which mixes sizes or spreads, then to Mix, which filters, and then to the private Get,
 * which fetches one pixel.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>The colours and depths of a triangle. Places are counted from its first corner.</summary>
readonly unsafe ref struct TriangleColors
{
    /// <summary>
    /// Held by reference, so the stroke must outlive this and stay unchanged: the steps below are
    /// reckoned from it only once.
    /// </summary>
    readonly ref readonly Stroke stroke_;
    readonly Sheet? texture_;

    /// <summary>How much of the next smaller copy is mixed in.</summary>
    readonly float smaller_;

    /// <summary>At the first corner, and what a pixel to the right and one upwards add.</summary>
    readonly Vector2 texCoord_, texCoordAcross_, texCoordUp_;
    readonly Vector4 tint_, tintAcross_, tintUp_;
    readonly double depth_, depthAcross_, depthUp_;

    /// <param name="shareB">How much of the second corner a pixel to the right and one upwards bring.</param>
    /// <param name="shareC">The same for the third one.</param>
    public TriangleColors(in Stroke stroke, in MeshVertex a, in MeshVertex b, in MeshVertex c, Vector2 shareB, Vector2 shareC)
    {
        stroke_ = ref stroke;
        // Only differences from the first corner are needed, since the three shares add up to 1.
        Vector2 texCoordB = b.TexCoord - a.TexCoord, texCoordC = c.TexCoord - a.TexCoord;
        (texCoord_, texCoordAcross_, texCoordUp_) = (a.TexCoord, texCoordB * shareB.X + texCoordC * shareC.X, texCoordB * shareB.Y + texCoordC * shareC.Y);
        tint_ = ToVector(a.Color);
        Vector4 tintB = ToVector(b.Color) - tint_, tintC = ToVector(c.Color) - tint_;
        (tintAcross_, tintUp_) = (tintB * shareB.X + tintC * shareC.X, tintB * shareB.Y + tintC * shareC.Y);
        // DepthShift cancels out in differences. Equal z at all corners gives steps of exactly 0,
        // which IsFlat relies on.
        double depthB = (b.Position.Z - a.Position.Z) * stroke.DepthScale, depthC = (c.Position.Z - a.Position.Z) * stroke.DepthScale;
        (depth_, depthAcross_, depthUp_) = (a.Position.Z * stroke.DepthScale + stroke.DepthShift, depthB * shareB.X + depthC * shareC.X, depthB * shareB.Y + depthC * shareC.Y);

        texture_ = stroke.State.Pixels.Texture ? stroke.Texture : null;
        if (texture_ == null || stroke.Filter != TextureFilter.Trilinear)
            return;
        var size = new Vector2(texture_.Width, texture_.Height);
        // Texture pixels passed per target pixel, the larger of both directions. With 3 of them,
        // FindSmaller goes one copy down (log2 is 1.58) and, if there is another below, returns
        // weight 149, so smaller_ is about 0.58.
        var step = Vector2.Max(Vector2.Abs(texCoordAcross_), Vector2.Abs(texCoordUp_)) * size;
        texture_ = texture_.FindSmaller(Math.Max(step.X, step.Y), out uint weight);
        smaller_ = weight / 256f;
    }

    /// <summary>All of it has the same colour.</summary>
    public bool IsPlain => texture_ == null && tintAcross_ == Vector4.Zero && tintUp_ == Vector4.Zero;

    /// <summary>All of it has the same depth.</summary>
    public bool IsFlat => depthAcross_ == 0 && depthUp_ == 0;

    public double GetDepth(Vector2 way) => depth_ + way.X * depthAcross_ + way.Y * depthUp_;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Vector4 Get(Vector2 way)
    {
        var rule = stroke_.State.Pixels;
        var color = texture_ == null ? Vector4.One : Look(texture_, texCoord_ + way.X * texCoordAcross_ + way.Y * texCoordUp_);
        // Blending comes before the tint and leaves the texture's alpha, as in Tint.
        if (rule.Blend)
            color = Vector4.Lerp(color, stroke_.BlendColor, stroke_.BlendAlpha) with { W = color.W };
        return rule.Tint ? color * (tint_ + way.X * tintAcross_ + way.Y * tintUp_) : color;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    Vector4 Look(Sheet texture, Vector2 texCoord)
    {
        // A weight other than 0 means that Half exists, as FindSmaller gives 0 without one.
        // Spreading leaves the weight out.
        if (!stroke_.State.Pixels.Spreads)
            return smaller_ == 0 ? Mix(texture, texCoord) : Vector4.Lerp(Mix(texture, texCoord), Mix(texture.Half!, texCoord), smaller_);
        Vector2 reach = new(stroke_.Reach.X, stroke_.Reach.Y), across = new(reach.X, -reach.Y);
        return (Mix(texture, texCoord + reach) + Mix(texture, texCoord - reach) + Mix(texture, texCoord + across) + Mix(texture, texCoord - across)) / 4;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    Vector4 Mix(Sheet texture, Vector2 texCoord)
    {
        var place = texCoord * new Vector2(texture.Width, texture.Height);
        if (stroke_.Filter == TextureFilter.Point)
            return Get(texture, (int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
        // Pixels have their middles at halves: place 2 becomes 1.5, so pixels 1 and 2 count
        // equally.
        place -= new Vector2(0.5f);
        int x = (int)MathF.Floor(place.X), y = (int)MathF.Floor(place.Y);
        return Vector4.Lerp(
            Vector4.Lerp(Get(texture, x, y), Get(texture, x + 1, y), place.X - x),
            Vector4.Lerp(Get(texture, x, y + 1), Get(texture, x + 1, y + 1), place.X - x), place.Y - y);
    }

    /// <summary>
    /// Neighbours may lie outside, such as x = -1; Fit brings them back before memory is read.
    /// </summary>
    Vector4 Get(Sheet texture, int x, int y) =>
        Colors.Unpack(texture.Pixels[TextureWay.Fit(y, texture.Height, stroke_.Wrap) * texture.Width + TextureWay.Fit(x, texture.Width, stroke_.Wrap)]);

    static Vector4 ToVector(Rgba32 color) => new Vector4(color.R, color.G, color.B, color.A) / byte.MaxValue;
}
