using System.Numerics;

namespace Desktop;

// Finds the tiles that differ from what the target shows, and cuts the triangles to fit them.
sealed partial class PictureLog
{
    /// <summary>Four, and one more for each edge of an area.</summary>
    const int MostCorners = 8;

    bool[] changed_ = [];
    readonly List<Area> parts_ = [];
    int[] drawn_ = new int[8192];
    int drawnCount_;

    /// <summary>The parts of the target that have changed. They don't overlap.</summary>
    public List<Area> Areas { get; } = [];

    /// <summary>The triangles that remain.</summary>
    public ReadOnlySpan<int> Indices => drawn_.AsSpan(0, drawnCount_);

    /// <summary>Closes the picture and finds the parts that have changed.</summary>
    /// <returns>False when the target shows it all already.</returns>
    public bool FindChanges()
    {
        bool isKnown = Target!.KnownTiles != null, isNew = false;
        Target = null;
        var shown = grid_.Sums;
        if (changed_.Length < shown.Length)
            changed_ = new bool[shown.Length];
        for (int i = 0; i < shown.Length; i++)
        {
            ulong colors = tiles_[i].Colors;
            isNew |= changed_[i] = colors != 0 && (!isKnown || colors != shown[i]);
            if (colors != 0)
                shown[i] = colors;
            else if (!isKnown)
                shown[i] = Mix((ulong)Number, (ulong)i);
        }
        if (!isNew)
            return false;
        FindAreas();
        return true;
    }

    void FindAreas()
    {
        Areas.Clear();
        for (int row = 0; row < grid_.Rows; row++)
            AddAreas(changed_.AsSpan(row * grid_.Columns, grid_.Columns), 0, row, Areas);
    }

    /// <summary>Adds the tiles of a row that are wanted.</summary>
    /// <param name="first">The first area that others may join.</param>
    static void AddAreas(ReadOnlySpan<bool> wanted, int left, int row, List<Area> areas, int first = 0)
    {
        int begun = areas.Count;
        for (int i = 0; i < wanted.Length; i++)
        {
            int start = i;
            while (i < wanted.Length && wanted[i])
                i++;
            if (i > start)
                AddArea(new TileGrid.Range((ushort)(left + start), (ushort)row, (ushort)(left + i - 1), (ushort)row).Area, first, begun, areas);
        }
    }

    /// <summary>Areas with the same sides on top of one another become one.</summary>
    static void AddArea(in Area area, int first, int begun, List<Area> areas)
    {
        for (int i = begun - 1; i >= first; i--)
            if (areas[i].Top == area.Bottom && areas[i].Left == area.Left && areas[i].Right == area.Right)
            {
                areas[i] = areas[i].Join(area);
                return;
            }
        areas.Add(area);
    }

    /// <summary>Cuts the shapes at the edges of the areas in which they are needed: the price of drawing is pixels.</summary>
    public void CutShapes()
    {
        drawnCount_ = 0;
        foreach (ref var step in Steps)
        {
            int start = drawnCount_;
            for (int i = step.FirstShape; i < step.FirstShape + step.ShapeCount; i++)
            {
                ref readonly var shape = ref shapes_[i];
                var (changed, seen) = LookThrough(shape, i);
                if (seen == 0)
                    continue;
                var indices = indices_.AsSpan(shape.FirstIndex, shape.IndexCount);
                // What is not seen may be drawn all the same, where cutting would not spare much.
                if (changed == shape.Reach.Count && seen * 4 > changed * 3)
                    indices.CopyTo(Take(ref drawn_, ref drawnCount_, indices.Length));
                else
                    Cut(indices.Length == 6 ? [indices[0], indices[1], indices[2], indices[5]] : indices, FindParts(shape), step.ToPixels);
            }
            (step.FirstIndex, step.IndexCount) = (start, drawnCount_ - start);
        }
    }

    /// <summary>Keeps the tiles in use that have changed and in which nothing covers the shape.</summary>
    (int Changed, int Seen) LookThrough(in Shape shape, int number)
    {
        var uses = uses_.AsSpan(shape.FirstUse, shape.Reach.Count);
        int changed = 0, seen = 0, n = 0;
        for (int row = shape.Reach.Bottom; row <= shape.Reach.Top; row++)
            for (int i = row * grid_.Columns + shape.Reach.Left; i <= row * grid_.Columns + shape.Reach.Right; i++, n++)
            {
                uses[n] &= changed_[i] && tiles_[i].FirstSeen <= number;
                changed += changed_[i] ? 1 : 0;
                seen += uses[n] ? 1 : 0;
            }
        return (changed, seen);
    }

    List<Area> FindParts(in Shape shape)
    {
        parts_.Clear();
        int width = shape.Reach.Right - shape.Reach.Left + 1;
        for (int row = shape.Reach.Bottom; row <= shape.Reach.Top; row++)
            AddAreas(uses_.AsSpan(shape.FirstUse + (row - shape.Reach.Bottom) * width, width), shape.Reach.Left, row, parts_);
        return parts_;
    }

    void Cut(ReadOnlySpan<int> corners, List<Area> parts, in Matrix3x2 toPixels)
    {
        Span<Corner> shape = stackalloc Corner[MostCorners], part = stackalloc Corner[MostCorners], next = stackalloc Corner[MostCorners];
        for (int i = 0; i < corners.Length; i++)
            shape[i] = new(vertices_[corners[i]], toPixels);
        foreach (var area in parts)
        {
            int count = CutAt(shape[..corners.Length], part, Vector2.UnitX, area.Left);
            count = CutAt(part[..count], next, -Vector2.UnitX, -area.Right);
            count = CutAt(next[..count], part, Vector2.UnitY, area.Bottom);
            count = CutAt(part[..count], next, -Vector2.UnitY, -area.Top);
            if (count < 3)
                continue;
            int head = vertexCount_;
            var vertices = Take(ref vertices_, ref vertexCount_, count);
            for (int i = 0; i < count; i++)
                vertices[i] = next[i].Vertex;
            for (int i = 2; i < count; i++)
            {
                var triangle = Take(ref drawn_, ref drawnCount_, 3);
                (triangle[0], triangle[1], triangle[2]) = (head, head + i - 1, head + i);
            }
        }
    }

    /// <summary>A corner of what is cut, with its place in pixels.</summary>
    readonly record struct Corner(MeshVertex Vertex, Vector2 Place)
    {
        public Corner(in MeshVertex vertex, in Matrix3x2 toPixels)
            : this(vertex, Vector2.Transform(new(vertex.Position.X, vertex.Position.Y), toPixels))
        {
        }

        public static Corner Between(in Corner a, in Corner b, float way)
        {
            // Not by Lerp: what is equal at both ends has to stay so, depths above all.
            MeshVertex from = a.Vertex, to = b.Vertex;
            Vector4 color = ToVector(from.Color), difference = ToVector(to.Color) - color;
            color += difference * way + new Vector4(0.5f);
            return new(
                new()
                {
                    Position = from.Position + (to.Position - from.Position) * way,
                    TexCoord = from.TexCoord + (to.TexCoord - from.TexCoord) * way,
                    Color = new((byte)color.X, (byte)color.Y, (byte)color.Z, (byte)color.W),
                },
                a.Place + (b.Place - a.Place) * way);

            static Vector4 ToVector(Rgba32 color) => new(color.R, color.G, color.B, color.A);
        }
    }

    /// <summary>Keeps the side of an edge on which places grow along the direction.</summary>
    static int CutAt(ReadOnlySpan<Corner> shape, Span<Corner> kept, Vector2 direction, float edge)
    {
        int count = 0;
        for (int i = 0; i < shape.Length; i++)
        {
            ref readonly var from = ref shape[i];
            ref readonly var to = ref shape[i + 1 == shape.Length ? 0 : i + 1];
            float start = Vector2.Dot(from.Place, direction) - edge, end = Vector2.Dot(to.Place, direction) - edge;
            if (start >= 0)
                kept[count++] = from;
            // The same edge of two triangles is cut at the same place, whichever way they go round.
            if (start < 0 && end > 0)
                kept[count++] = Corner.Between(from, to, -start / (end - start));
            else if (start > 0 && end < 0)
                kept[count++] = Corner.Between(to, from, -end / (start - end));
        }
        return count;
    }

    /// <summary>Adds triangles that cover the changed areas.</summary>
    /// <returns>The first index.</returns>
    public int AddCover()
    {
        int first = drawnCount_;
        foreach (var area in Areas)
        {
            int head = vertexCount_;
            var corners = Take(ref vertices_, ref vertexCount_, 4);
            corners[0].Position = new(area.Left, area.Bottom, 0);
            corners[1].Position = new(area.Right, area.Bottom, 0);
            corners[2].Position = new(area.Right, area.Top, 0);
            corners[3].Position = new(area.Left, area.Top, 0);
            ReadOnlySpan<int> quad = [head, head + 1, head + 2, head, head + 2, head + 3];
            quad.CopyTo(Take(ref drawn_, ref drawnCount_, quad.Length));
        }
        return first;
    }
}
