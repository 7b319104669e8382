using System.Numerics;

namespace Desktop;

// Finds the tiles that differ from what the target shows, and the triangles that are drawn on them.
sealed partial class PictureLog
{
    /// <summary>Four, and one more for each edge of an area.</summary>
    const int MostCorners = 8;

    readonly ShapeMatcher matcher_ = new();
    readonly List<Area> parts_ = [];

    /// <summary>Those of the closed picture.</summary>
    ShapeList shown_ = new();

    /// <summary>By tiles.</summary>
    bool[] changed_ = [];

    /// <summary>The parts of the target that have changed. They don't overlap.</summary>
    public List<Area> Areas { get; } = [];

    /// <summary>Closes the picture and finds the parts that have changed.</summary>
    /// <returns>False when the target shows it all already.</returns>
    public bool FindChanges()
    {
        var target = Target!;
        Target = null;
        var sums = grid_.Sums;
        if (changed_.Length < sums.Length)
            changed_ = new bool[sums.Length];
        changed_.AsSpan(0, sums.Length).Clear();
        if (target.KnownTiles == null)
        {
            // Others have drawn on it.
            target.Shapes.Clear();
            sums.Fill(Mix((ulong)Number, 0));
        }
        shapes_.SortByDepth();
        Compare(target.Shapes, target.Whole);
        (target.Shapes, shapes_) = (shapes_, target.Shapes);
        shown_ = target.Shapes;
        FindAreas();
        foreach (var area in Areas)
            grid_.Fill(area, Mix((ulong)Number, 1));
        return Areas.Count > 0;
    }

    /// <summary>Finds the tiles on which something has come, gone or changed, and is seen.</summary>
    void Compare(ShapeList old, in Area whole)
    {
        var partners = matcher_.Match(old, shapes_);
        int next = 0;
        for (int i = 0; i < partners.Length; i++)
        {
            ref readonly var shape = ref shapes_.Shapes[i];
            if (partners[i] < 0)
            {
                Mark(shape.Reach);
                continue;
            }
            // Partners come in the same order: so far, all changes lie below this shape.
            for (; next < partners[i]; next++)
                Mark(old.Shapes[next].Reach);
            ref readonly var partner = ref old.Shapes[next++];
            if (shape.FirstContent >= 0)
                MarkContents(shape, shapes_.GetContents(shape), old.GetContents(partner));
            else if (shape.Cover >= 0 && partner.Cover >= 0)
                Hide(shape, whole);
        }
        for (; next < old.Count; next++)
            Mark(old.Shapes[next].Reach);
    }

    /// <summary>Forgets the changes that nobody sees below a shape.</summary>
    void Hide(in ShapeList.Shape shape, in Area whole)
    {
        ref readonly var step = ref steps_[shape.Cover];
        var corners = indices_.AsSpan(shape.FirstIndex, shape.IndexCount);
        var places = new Corners(vertices_[corners[0]], vertices_[corners[1]], vertices_[corners[2]], vertices_[corners[5]], step.ToPixels);
        var inside = places.Inside.Cut(step.Limit);
        var source = new Source(places, step.Texture!);
        for (int row = shape.Reach.Bottom; row <= shape.Reach.Top; row++)
            for (int column = shape.Reach.Left; column <= shape.Reach.Right; column++)
            {
                ref bool changed = ref changed_[row * grid_.Columns + column];
                if (!changed)
                    continue;
                var tile = TileGrid.FindTile(column, row).Cut(whole);
                var (low, high) = source.Find(tile);
                changed = tile.Cut(inside) != tile || !step.Texture!.Hides(low, high);
            }
    }

    void Mark(in TileGrid.Range reach)
    {
        for (int row = reach.Bottom; row <= reach.Top; row++)
            changed_.AsSpan(row * grid_.Columns + reach.Left, reach.Right - reach.Left + 1).Fill(true);
    }

    void MarkContents(in ShapeList.Shape shape, ReadOnlySpan<ulong> now, ReadOnlySpan<ulong> old)
    {
        int n = 0;
        for (int row = shape.Reach.Bottom; row <= shape.Reach.Top; row++)
            for (int column = shape.Reach.Left; column <= shape.Reach.Right; column++, n++)
                changed_[row * grid_.Columns + column] |= now[n] != old[n];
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

    /// <summary>The changed areas below a shape.</summary>
    void FindParts(in TileGrid.Range reach)
    {
        parts_.Clear();
        for (int row = reach.Bottom; row <= reach.Top; row++)
            AddAreas(changed_.AsSpan(row * grid_.Columns + reach.Left, reach.Right - reach.Left + 1), reach.Left, row, parts_);
    }

    /// <summary>Leaves of each step what it draws on the changed areas, for devices that want its triangles at once.</summary>
    public void CutSteps()
    {
        foreach (ref var step in Steps)
        {
            if (step.Shader == null)
                continue;
            int start = indexCount_;
            foreach (ref readonly var shape in shown_.Shapes.Slice(step.FirstShape, step.ShapeCount))
            {
                FindParts(shape.Reach);
                var indices = indices_.AsSpan(shape.FirstIndex, shape.IndexCount);
                if (parts_.Count == 1 && parts_[0] == shape.Reach.Area)
                    indices.CopyTo(Take(ref indices_, ref indexCount_, indices.Length));
                else
                    Cut(indices.Length == 6 ? [indices[0], indices[1], indices[2], indices[5]] : indices, step.ToPixels);
            }
            (step.FirstIndex, step.IndexCount) = (start, indexCount_ - start);
        }
    }

    /// <summary>Cuts a shape at the edges of its parts.</summary>
    void Cut(ReadOnlySpan<int> corners, in Matrix3x2 toPixels)
    {
        Span<Corner> shape = stackalloc Corner[MostCorners], part = stackalloc Corner[MostCorners], next = stackalloc Corner[MostCorners];
        for (int i = 0; i < corners.Length; i++)
            shape[i] = new(vertices_[corners[i]], toPixels);
        foreach (var area in parts_)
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
                var triangle = Take(ref indices_, ref indexCount_, 3);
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
        int first = indexCount_;
        foreach (var area in Areas)
        {
            int head = vertexCount_;
            var corners = Take(ref vertices_, ref vertexCount_, 4);
            corners[0].Position = new(area.Left, area.Bottom, 0);
            corners[1].Position = new(area.Right, area.Bottom, 0);
            corners[2].Position = new(area.Right, area.Top, 0);
            corners[3].Position = new(area.Left, area.Top, 0);
            ReadOnlySpan<int> quad = [head, head + 1, head + 2, head, head + 2, head + 3];
            quad.CopyTo(Take(ref indices_, ref indexCount_, quad.Length));
        }
        return first;
    }
}
