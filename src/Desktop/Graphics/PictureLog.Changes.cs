using System.Numerics;

namespace Desktop;

// Finds the tiles that differ from what the target shows, and cuts the triangles to fit them.
sealed partial class PictureLog
{
    /// <summary>Four, and one more for each edge of an area.</summary>
    const int MostCorners = 8;

    bool[] changed_ = [];
    int[] drawn_ = new int[8192];
    int drawnCount_;

    /// <summary>The parts of the target that have changed. They don't overlap.</summary>
    public List<Area> Areas { get; } = [];

    /// <summary>The triangles that remain.</summary>
    public ReadOnlySpan<int> Indices => drawn_.AsSpan(0, drawnCount_);

    /// <summary>Closes the picture. What remains of its steps draws the parts that have changed.</summary>
    /// <returns>False when the target shows it all already.</returns>
    public bool FindChanges()
    {
        bool isKnown = Target!.KnownTiles != null;
        Target = null;
        bool isNew = false;
        var shown = tiles_.Sums;
        if (changed_.Length < shown.Length)
            changed_ = new bool[shown.Length];
        for (int i = 0; i < shown.Length; i++)
        {
            ulong sum = sums_[i];
            isNew |= changed_[i] = sum != 0 && (!isKnown || sum != shown[i]);
            if (sum != 0)
                shown[i] = sum;
            else if (!isKnown)
                shown[i] = Mix((ulong)Number, (ulong)i);
        }
        Areas.Clear();
        if (!isNew)
            return false;
        FindAreas();
        CutTriangles();
        return true;
    }

    void FindAreas()
    {
        for (int row = 0; row < tiles_.Rows; row++)
        {
            int begun = Areas.Count;
            for (int column = 0; column < tiles_.Columns; column++)
            {
                int start = column;
                while (column < tiles_.Columns && changed_[row * tiles_.Columns + column])
                    column++;
                if (column > start)
                    AddArea(FindArea(start, row, column, row + 1), begun);
            }
        }
    }

    /// <summary>Areas with the same sides on top of one another become one.</summary>
    void AddArea(in Area area, int begun)
    {
        for (int i = begun - 1; i >= 0; i--)
            if (Areas[i].Top == area.Bottom && Areas[i].Left == area.Left && Areas[i].Right == area.Right)
            {
                Areas[i] = Areas[i].Join(area);
                return;
            }
        Areas.Add(area);
    }

    /// <summary>Cuts the triangles at the edges of the changed areas: the price of drawing is pixels.</summary>
    void CutTriangles()
    {
        drawnCount_ = 0;
        foreach (ref var step in Steps)
        {
            int start = drawnCount_, end = step.FirstIndex + step.IndexCount;
            for (int i = step.FirstIndex; i < end; i += 3)
            {
                var triangle = indices_.AsSpan(i, 3);
                var reach = reaches_[i / 3];
                bool isQuad = i + 3 < end && reaches_[i / 3 + 1] == reach && IsQuad(indices_.AsSpan(i, 6));
                int changed = CountChanged(reach);
                if (changed == (reach.Right - reach.Left + 1) * (reach.Top - reach.Bottom + 1))
                    indices_.AsSpan(i, isQuad ? 6 : 3).CopyTo(Take(ref drawn_, ref drawnCount_, isQuad ? 6 : 3));
                else if (changed > 0)
                    Cut(isQuad ? [triangle[0], triangle[1], triangle[2], indices_[i + 5]] : triangle, reach, step.ToPixels);
                if (isQuad)
                    i += 3;
            }
            (step.FirstIndex, step.IndexCount) = (start, drawnCount_ - start);
        }
    }

    int CountChanged(in Reach reach)
    {
        int count = 0;
        for (int row = reach.Bottom; row <= reach.Top; row++)
            count += changed_.AsSpan(row * tiles_.Columns + reach.Left, reach.Right - reach.Left + 1).Count(true);
        return count;
    }

    /// <summary>Two triangles are one parallelogram of one colour: cut as a whole, they have no seam.</summary>
    bool IsQuad(ReadOnlySpan<int> corners)
    {
        const float Slack = 1e-3f;
        if (corners[3] != corners[0] || corners[4] != corners[2])
            return false;
        ref readonly var a = ref vertices_[corners[0]];
        ref readonly var b = ref vertices_[corners[1]];
        ref readonly var c = ref vertices_[corners[2]];
        ref readonly var d = ref vertices_[corners[5]];
        return a.Color == b.Color && b.Color == c.Color && c.Color == d.Color
            && Vector3.DistanceSquared(a.Position + c.Position, b.Position + d.Position) < Slack
            && Vector2.DistanceSquared(a.TexCoord + c.TexCoord, b.TexCoord + d.TexCoord) < Slack * Slack * Slack;
    }

    void Cut(ReadOnlySpan<int> corners, in Reach reach, in Matrix3x2 toPixels)
    {
        var whole = FindArea(reach.Left, reach.Bottom, reach.Right + 1, reach.Top + 1);
        Span<Corner> shape = stackalloc Corner[MostCorners], part = stackalloc Corner[MostCorners], next = stackalloc Corner[MostCorners];
        for (int i = 0; i < corners.Length; i++)
            shape[i] = new(vertices_[corners[i]], toPixels);
        foreach (var area in Areas)
        {
            if (area.Cut(whole).IsEmpty)
                continue;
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
