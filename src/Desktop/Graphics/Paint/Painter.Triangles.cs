using System.Numerics;
using System.Runtime.CompilerServices;

namespace Desktop;

// Turned shapes, and such with several colours or depths, are reckoned pixel by pixel.
static unsafe partial class Painter
{
    /// <summary>Corners lie on a grid of so many steps in a pixel.</summary>
    const int Grid = 256, GridBits = 8;

    /// <summary>A corner, counted from the middle of the first pixel.</summary>
    readonly record struct GridPoint(long X, long Y)
    {
        // Nothing that far away is seen, and products still fit.
        const float Farthest = 1 << 20;

        public static GridPoint At(Vector2 place)
        {
            place = Vector2.Clamp(place - new Vector2(0.5f), new(-Farthest), new(Farthest)) * Grid;
            return new((long)MathF.Round(place.X), (long)MathF.Round(place.Y));
        }
    }

    /// <summary>The pixels whose middles lie between two corners. Of those on an edge the left and upper ones count.</summary>
    static Area Round(Vector2 low, Vector2 high)
    {
        GridPoint first = GridPoint.At(low), last = GridPoint.At(high);
        return new((int)(first.X + Grid - 1 >> GridBits), (int)(first.Y >> GridBits) + 1, (int)(last.X + Grid - 1 >> GridBits), (int)(last.Y >> GridBits) + 1);
    }

    [SkipLocalsInit]
    static void DrawTriangle(in Stroke stroke, in Blender blender, in MeshVertex a, in MeshVertex b, in MeshVertex c, in Area limit)
    {
        Vector2 placeA = GetPlace(stroke, a), placeB = GetPlace(stroke, b), placeC = GetPlace(stroke, c), u = placeB - placeA, v = placeC - placeA;
        float size = u.X * v.Y - u.Y * v.X;
        if (size < 0)
        {
            DrawTriangle(stroke, blender, a, c, b, limit);
            return;
        }
        if (size == 0)
            return;
        GridPoint cornerA = GridPoint.At(placeA), cornerB = GridPoint.At(placeB), cornerC = GridPoint.At(placeC);
        var area = Round(Vector2.Min(Vector2.Min(placeA, placeB), placeC), Vector2.Max(Vector2.Max(placeA, placeB), placeC)).Cut(limit);
        Vector4 colorA = ToVector(a.Color), colorB = ToVector(b.Color) - colorA, colorC = ToVector(c.Color) - colorA;
        double depthA = a.Position.Z * stroke.DepthScale + stroke.DepthShift;
        double depthB = (b.Position.Z - a.Position.Z) * stroke.DepthScale, depthC = (c.Position.Z - a.Position.Z) * stroke.DepthScale;
        uint* color = stackalloc uint[ITextureRows.Room];
        for (int y = area.Bottom; y < area.Top; y++)
        {
            int left = area.Left, right = area.Right;
            Cut(cornerA, cornerB, y, ref left, ref right);
            Cut(cornerB, cornerC, y, ref left, ref right);
            Cut(cornerC, cornerA, y, ref left, ref right);
            for (int x = left; x < right; x++)
            {
                var way = new Vector2(x + 0.5f, y + 0.5f) - placeA;
                float toB = (way.X * v.Y - way.Y * v.X) / size, toC = (way.Y * u.X - way.X * u.Y) / size;
                double depth = depthA + depthB * toB + depthC * toC;
                if (depth is < 0 or > 1)
                    continue;
                *color = Colors.Pack(GetColor(
                    stroke, a.TexCoord + (b.TexCoord - a.TexCoord) * toB + (c.TexCoord - a.TexCoord) * toC, colorA + colorB * toB + colorC * toC));
                blender.Lay(color, 0, new(x, y, x + 1, y + 1), ToNearness(depth));
            }
        }
    }

    /// <summary>Keeps the pixels of a row that lie to the left of an edge. Of two neighbours only one has those on it.</summary>
    static void Cut(GridPoint from, GridPoint to, int y, ref int left, ref int right)
    {
        long width = to.X - from.X, height = to.Y - from.Y;
        bool hasEdge = height < 0 || height == 0 && width < 0;
        // What this is above 0 for the middle of pixel x: room - x * height * Grid.
        long room = width * (y * Grid - from.Y) + height * from.X - (hasEdge ? 0 : 1), step = height * Grid;
        if (height > 0)
            right = (int)Math.Min(right, FloorDivide(room, step) + 1);
        else if (height < 0)
            left = (int)Math.Max(left, -FloorDivide(room, -step));
        else if (room < 0)
            right = left;
    }

    static long FloorDivide(long value, long by) => value >= 0 ? value / by : -((by - 1 - value) / by);

    static Vector4 GetColor(in Stroke stroke, Vector2 texCoord, Vector4 tint)
    {
        var rule = stroke.State.Pixels;
        var color = Vector4.One;
        if (rule.Texture && stroke.Texture is { } texture)
        {
            Vector2 reach = new(stroke.Reach.X, stroke.Reach.Y), across = new(reach.X, -reach.Y);
            color = !rule.Spreads
                ? Look(stroke, texture, texCoord)
                : (Look(stroke, texture, texCoord + reach) + Look(stroke, texture, texCoord - reach)
                    + Look(stroke, texture, texCoord + across) + Look(stroke, texture, texCoord - across)) / 4;
        }
        if (rule.Blend)
            color = Vector4.Lerp(color, stroke.BlendColor, stroke.BlendAlpha) with { W = color.W };
        return rule.Tint ? color * tint : color;
    }

    static Vector4 Look(in Stroke stroke, Sheet texture, Vector2 texCoord)
    {
        var place = texCoord * new Vector2(texture.Width, texture.Height);
        if (stroke.Filter == TextureFilter.Point)
            return Get(texture, (int)MathF.Floor(place.X), (int)MathF.Floor(place.Y), stroke.Wrap);
        place -= new Vector2(0.5f);
        int x = (int)MathF.Floor(place.X), y = (int)MathF.Floor(place.Y);
        return Vector4.Lerp(
            Vector4.Lerp(Get(texture, x, y, stroke.Wrap), Get(texture, x + 1, y, stroke.Wrap), place.X - x),
            Vector4.Lerp(Get(texture, x, y + 1, stroke.Wrap), Get(texture, x + 1, y + 1, stroke.Wrap), place.X - x), place.Y - y);
    }

    static Vector4 Get(Sheet texture, int x, int y, TextureWrap wrap) =>
        Colors.Unpack(texture.Pixels[TextureWay.Fit(y, texture.Height, wrap) * texture.Width + TextureWay.Fit(x, texture.Width, wrap)]);

    static Vector4 ToVector(Rgba32 color) => new Vector4(color.R, color.G, color.B, color.A) / byte.MaxValue;
}
