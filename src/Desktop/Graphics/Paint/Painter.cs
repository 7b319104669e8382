using System.Numerics;

namespace Desktop;

/// <summary>
/// Draws triangles into sheets by the rules of a graphics card: a pixel belongs to the triangle that covers its middle.
/// Several threads may draw at once where their limits don't overlap.
/// </summary>
static unsafe partial class Painter
{
    /// <summary>A texture from corner to corner.</summary>
    static readonly MeshVertex[] whole_ =
    [
        new(), new() { Position = new(1, 0, 0), TexCoord = new(1, 0) }, new() { Position = new(1, 1, 0), TexCoord = new(1, 1) }, new() { Position = new(0, 1, 0), TexCoord = new(0, 1) },
    ];

    /// <param name="indices">Three for each triangle.</param>
    /// <param name="limit">Only these pixels of the target are drawn.</param>
    public static void Draw(in Stroke stroke, ReadOnlySpan<MeshVertex> vertices, ReadOnlySpan<int> indices, in Area limit)
    {
        var area = limit.Cut(stroke.Target.Whole);
        if (area.IsEmpty)
            return;
        var blender = new Blender(stroke);
        for (int i = 0; i + 2 < indices.Length; i += 3)
        {
            ref readonly var a = ref vertices[indices[i]];
            ref readonly var b = ref vertices[indices[i + 1]];
            ref readonly var c = ref vertices[indices[i + 2]];
            if (i + 5 < indices.Length && indices[i + 3] == indices[i] && indices[i + 4] == indices[i + 2]
                && DrawRectangle(stroke, blender, a, b, c, vertices[indices[i + 5]], area))
                i += 3;
            else
                DrawTriangle(stroke, blender, a, b, c, area);
        }
    }

    public static void Clear(Sheet target, in Area area, ClearBuffers buffers, Vector4 color)
    {
        var part = area.Cut(target.Whole);
        if (part.IsEmpty)
            return;
        if ((buffers & ClearBuffers.Depth) != 0 && part == target.Whole)
            target.ClearDepths();
        else if ((buffers & ClearBuffers.Depth) != 0)
            Fill(target.Depths, 0);
        if ((buffers & ClearBuffers.Stencil) != 0 && target.HasStencils)
            Fill(target.Stencils, 0);
        if ((buffers & ClearBuffers.Color) != 0)
            Fill(target.Pixels, Colors.Pack(color));

        void Fill(uint* values, uint value)
        {
            for (int y = part.Bottom; y < part.Top; y++)
                new Span<uint>(values + y * target.Width + part.Left, part.Right - part.Left).Fill(value);
        }
    }

    /// <summary>Copies the pixels; to another size smoothly.</summary>
    public static void Copy(Sheet from, Sheet to)
    {
        if (from.Width == to.Width && from.Height == to.Height)
            new ReadOnlySpan<uint>(from.Pixels, from.Size).CopyTo(new(to.Pixels, to.Size));
        else
            Stretch(from, to, to.Whole);
    }

    /// <summary>Copies to another size, smoothly.</summary>
    /// <param name="limit">Only these pixels of the target are drawn.</param>
    public static void Stretch(Sheet from, Sheet to, in Area limit)
    {
        var stroke = new Stroke
        {
            Target = to,
            Texture = from,
            Filter = TextureFilter.Bilinear,
            State = new() { DepthTest = CompareFunction.Always, DepthWrite = false, Pixels = new(Texture: true, Tint: false) },
            ToPixels = Matrix3x2.CreateScale(to.Width, to.Height),
        };
        Draw(stroke, whole_, [0, 1, 2, 0, 2, 3], limit);
    }

    /// <summary>From a depth between 0 and 1.</summary>
    static uint ToNearness(double depth) => (uint)((1 - depth) * Sheet.Nearest + 0.5);

    static Vector2 GetPlace(in Stroke stroke, in MeshVertex vertex) => Vector2.Transform(new(vertex.Position.X, vertex.Position.Y), stroke.ToPixels);
}
