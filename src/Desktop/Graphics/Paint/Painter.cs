using System.Numerics;

namespace Desktop;

/// <summary>
/// Draws triangles into sheets by the rules of a graphics card: a pixel belongs to the triangle that covers its middle.
/// Several threads may draw at once where their limits don't overlap.
/// </summary>
static unsafe class Painter
{
    /// <summary>Corners lie on a grid of so many steps in a pixel.</summary>
    const int Grid = 256;

    const int MostDepth = 0xFFFFFF;

    /// <param name="indices">Three for each triangle.</param>
    /// <param name="limit">Only these pixels of the target are drawn.</param>
    public static void Draw(in Stroke stroke, ReadOnlySpan<MeshVertex> vertices, ReadOnlySpan<int> indices, in Area limit)
    {
        var area = limit.Cut(stroke.Target.Whole);
        if (area.IsEmpty)
            return;
        for (int i = 0; i + 2 < indices.Length; i += 3)
            DrawTriangle(stroke, vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]], area);
    }

    public static void Clear(Sheet target, in Area area, ClearBuffers buffers, Vector4 color, float depth, int stencil)
    {
        var part = area.Cut(target.Whole);
        if (part.IsEmpty)
            return;
        int width = part.Right - part.Left;
        uint pixel = Pack(color), keep = 0, set = 0;
        if ((buffers & ClearBuffers.Depth) != 0)
            set |= ToDepth(depth) << 8;
        else
            keep |= 0xFFFFFF00;
        if ((buffers & ClearBuffers.Stencil) != 0)
            set |= (byte)stencil;
        else
            keep |= 0xFF;
        for (int y = part.Bottom; y < part.Top; y++)
        {
            int start = y * target.Width + part.Left;
            if ((buffers & ClearBuffers.Color) != 0)
                new Span<uint>(target.Pixels + start, width).Fill(pixel);
            if (keep == 0)
                new Span<uint>(target.Depths + start, width).Fill(set);
            else if (keep != uint.MaxValue)
                foreach (ref uint value in new Span<uint>(target.Depths + start, width))
                    value = (value & keep) | set;
        }
    }

    /// <summary>Copies the pixels; to another size smoothly.</summary>
    public static void Copy(Sheet from, Sheet to)
    {
        if (from.Width == to.Width && from.Height == to.Height)
        {
            new ReadOnlySpan<uint>(from.Pixels, from.Size).CopyTo(new(to.Pixels, to.Size));
            return;
        }
        Vector2 step = new Vector2(from.Width, from.Height) / new Vector2(to.Width, to.Height);
        for (int y = 0; y < to.Height; y++)
            for (int x = 0; x < to.Width; x++)
                to.Pixels[y * to.Width + x] = Pack(Mix(from, new Vector2(x + 0.5f, y + 0.5f) * step, TextureWrap.Clamp));
    }

    static void DrawTriangle(in Stroke stroke, in MeshVertex a, in MeshVertex b, in MeshVertex c, in Area limit)
    {
        Vector2 placeA = GetPlace(stroke, a), placeB = GetPlace(stroke, b), placeC = GetPlace(stroke, c);
        var (ax, ay) = Snap(placeA);
        var (bx, by) = Snap(placeB);
        var (cx, cy) = Snap(placeC);
        long size = (bx - ax) * (cy - ay) - (by - ay) * (cx - ax);
        if (size == 0)
            return;
        if (size < 0)
        {
            DrawTriangle(stroke, a, c, b, limit);
            return;
        }
        var area = new Area(
            (int)(Math.Min(Math.Min(ax, bx), cx) / Grid) - 1, (int)(Math.Min(Math.Min(ay, by), cy) / Grid) - 1,
            (int)(Math.Max(Math.Max(ax, bx), cx) / Grid) + 1, (int)(Math.Max(Math.Max(ay, by), cy) / Grid) + 1).Cut(limit);

        Vector2 u = placeB - placeA, v = placeC - placeA;
        float scale = 1 / (u.X * v.Y - u.Y * v.X);
        Vector4 color = ToVector(a.Color), colorB = ToVector(b.Color) - color, colorC = ToVector(c.Color) - color;
        double depth = a.Position.Z * stroke.DepthScale + stroke.DepthShift;
        double depthB = (b.Position.Z - a.Position.Z) * stroke.DepthScale, depthC = (c.Position.Z - a.Position.Z) * stroke.DepthScale;
        for (int y = area.Bottom; y < area.Top; y++)
            for (int x = area.Left; x < area.Right; x++)
            {
                if (!IsInside(ax, ay, bx, by, x, y) || !IsInside(bx, by, cx, cy, x, y) || !IsInside(cx, cy, ax, ay, x, y))
                    continue;
                var way = new Vector2(x + 0.5f, y + 0.5f) - placeA;
                float toB = (way.X * v.Y - way.Y * v.X) * scale, toC = (way.Y * u.X - way.X * u.Y) * scale;
                DrawPixel(
                    stroke, y * stroke.Target.Width + x, a.TexCoord + (b.TexCoord - a.TexCoord) * toB + (c.TexCoord - a.TexCoord) * toC,
                    color + colorB * toB + colorC * toC, depth + depthB * toB + depthC * toC);
            }
    }

    static void DrawPixel(in Stroke stroke, int place, Vector2 texCoord, Vector4 tint, double depth)
    {
        ref readonly var state = ref stroke.State;
        var color = GetColor(stroke, texCoord, tint);
        bool isDropped = state.Pixels.Test switch
        {
            AlphaTest.DropsClear => color.W < 0.01f,
            AlphaTest.KeepsSolid => color.W <= 0.99f,
            AlphaTest.DropsSolid => color.W > 0.99f,
            _ => false,
        };
        if (isDropped || depth is < 0 or > 1)
            return;
        if (state.Stencil || state.DepthWrite || state.DepthTest != CompareFunction.Always)
        {
            ref uint known = ref stroke.Target.Depths[place];
            uint next = ToDepth(depth);
            if (state.Stencil && !Compare(state.StencilTest, (byte)state.StencilReference, known & 0xFF) || !Compare(state.DepthTest, next, known >> 8))
                return;
            if (state.DepthWrite)
                known = (next << 8) | (known & 0xFF);
            if (state is { Stencil: true, StencilReplace: true })
                known = (known & 0xFFFFFF00) | (byte)state.StencilReference;
        }
        if (!state.ColorWrite)
            return;
        ref uint pixel = ref stroke.Target.Pixels[place];
        pixel = Pack(state.Blend ? Blend(state, color, Unpack(pixel)) : color) | (stroke.KeepsAlpha ? 0xFF000000 : 0);
    }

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
        return Vector4.Clamp(rule.Tint ? color * tint : color, Vector4.Zero, Vector4.One);
    }

    static Vector4 Look(in Stroke stroke, Sheet texture, Vector2 texCoord)
    {
        var place = texCoord * new Vector2(texture.Width, texture.Height);
        return stroke.Filter == TextureFilter.Point
            ? Get(texture, (int)MathF.Floor(place.X), (int)MathF.Floor(place.Y), stroke.Wrap)
            : Mix(texture, place, stroke.Wrap);
    }

    /// <summary>The colour at a place between the middles of pixels.</summary>
    static Vector4 Mix(Sheet texture, Vector2 place, TextureWrap wrap)
    {
        place -= new Vector2(0.5f);
        int x = (int)MathF.Floor(place.X), y = (int)MathF.Floor(place.Y);
        return Vector4.Lerp(
            Vector4.Lerp(Get(texture, x, y, wrap), Get(texture, x + 1, y, wrap), place.X - x),
            Vector4.Lerp(Get(texture, x, y + 1, wrap), Get(texture, x + 1, y + 1, wrap), place.X - x), place.Y - y);
    }

    static Vector4 Get(Sheet texture, int x, int y, TextureWrap wrap)
    {
        if (wrap == TextureWrap.Repeat)
            (x, y) = (x - (int)MathF.Floor((float)x / texture.Width) * texture.Width, y - (int)MathF.Floor((float)y / texture.Height) * texture.Height);
        return Unpack(texture.Pixels[Math.Clamp(y, 0, texture.Height - 1) * texture.Width + Math.Clamp(x, 0, texture.Width - 1)]);
    }

    static Vector4 Blend(in RenderState state, Vector4 source, Vector4 target)
    {
        Vector4 from = source * Get(state.SourceColor), to = target * Get(state.DestinationColor);
        (from.W, to.W) = (source.W * Get(state.SourceAlpha), target.W * Get(state.DestinationAlpha));
        return state.BlendOperation == BlendOperation.Add ? from + to : to - from;

        float Get(BlendFactor factor) => factor switch
        {
            BlendFactor.One => 1,
            BlendFactor.SourceAlpha => source.W,
            BlendFactor.OneMinusSourceAlpha => 1 - source.W,
            _ => 0,
        };
    }

    static Vector2 GetPlace(in Stroke stroke, in MeshVertex vertex) => Vector2.Transform(new(vertex.Position.X, vertex.Position.Y), stroke.ToPixels);

    /// <summary>Counted from the middle of the first pixel.</summary>
    static (long X, long Y) Snap(Vector2 place) => ((int)MathF.Round((place.X - 0.5f) * Grid), (int)MathF.Round((place.Y - 0.5f) * Grid));

    /// <summary>Whether a pixel's middle lies to the left of an edge. On the edge itself only one of two neighbours has it.</summary>
    static bool IsInside(long fromX, long fromY, long toX, long toY, int x, int y)
    {
        long side = (toX - fromX) * (y * Grid - fromY) - (toY - fromY) * (x * Grid - fromX);
        return side > 0 || side == 0 && (toY < fromY || toY == fromY && toX < fromX);
    }

    static bool Compare(CompareFunction function, uint value, uint known) => function switch
    {
        CompareFunction.LessEqual => value <= known,
        CompareFunction.NotEqual => value != known,
        CompareFunction.Equal => value == known,
        _ => true,
    };

    static uint ToDepth(double depth) => (uint)(Math.Clamp(depth, 0, 1) * MostDepth + 0.5);

    static Vector4 ToVector(Rgba32 color) => new Vector4(color.R, color.G, color.B, color.A) / byte.MaxValue;

    static Vector4 Unpack(uint pixel) => new Vector4((byte)pixel, (byte)(pixel >> 8), (byte)(pixel >> 16), pixel >> 24) / byte.MaxValue;

    static uint Pack(Vector4 color)
    {
        color = Vector4.Clamp(color, Vector4.Zero, Vector4.One) * byte.MaxValue + new Vector4(0.5f);
        return (uint)color.X | (uint)color.Y << 8 | (uint)color.Z << 16 | (uint)color.W << 24;
    }
}
