namespace Town;

/// <summary>Lists of cells for placing, removing and asking about an area. They belong to the caller.</summary>
public static class CellUtil
{
    /// <summary>The cells of a rectangle, row by row. A building that faces left or right lies on its side.</summary>
    public static List<Vector2D<int>> GetRange(int xi, int yi, int width, int height, int dir)
    {
        if (dir is Direction.RIGHT or Direction.LEFT)
            (width, height) = (height, width);

        var cells = new List<Vector2D<int>>(Math.Max(0, width) * Math.Max(0, height));
        for (int dy = 0; dy < height; dy++)
            for (int dx = 0; dx < width; dx++)
                cells.Add(new(xi + dx, yi + dy));
        return cells;
    }

    /// <summary>The cells on the border of a rectangle.</summary>
    public static IEnumerable<Vector2D<int>> GetRect(int xi, int yi, int width, int height, bool excludeCorner)
    {
        for (int dy = 0; dy < height; dy++)
            for (int dx = 0; dx < width; dx++)
            {
                bool side = dx == 0 || dx == width - 1;
                bool end = dy == 0 || dy == height - 1;
                if ((side || end) && !(excludeCorner && side && end))
                    yield return new(xi + dx, yi + dy);
            }
    }

    /// <summary>
    /// The cells nearer than <paramref name="range"/> steps, the next ones at least: pairs of the cell and its distance from the middle.
    /// They stand in the order in which a walk in the four directions comes upon them.
    /// </summary>
    public static List<Vector2D<int>[]> GetRange(int xi, int yi, int range)
    {
        var cells = new List<Vector2D<int>[]>();
        Visit4Cells(cells, xi, yi, xi, yi, range - 1);
        return cells;
    }

    public static void Visit4Cells(List<Vector2D<int>[]> cells, int sx, int sy, int xi, int yi, int range)
    {
        var walk = new Walk(cells, sx, sy);
        walk.Visit(xi, yi, range);
    }

    public static int MeasureManhattanDistance(int xi1, int yi1, int xi2, int yi2) => Math.Abs(xi1 - xi2) + Math.Abs(yi1 - yi2);

    /// <summary>A walk that skips the cells from which it has already gone as far: nothing new can lie there, so the order stays the same.</summary>
    readonly struct Walk
    {
        readonly List<Vector2D<int>[]> cells_;
        readonly int sx_, sy_;
        readonly HashSet<(int, int)> known_;
        readonly Dictionary<(int, int), int> finished_ = [];

        public Walk(List<Vector2D<int>[]> cells, int sx, int sy)
        {
            (cells_, sx_, sy_) = (cells, sx, sy);
            known_ = new(cells.Count);
            foreach (var pair in cells)
                known_.Add((pair[0].x, pair[0].y));
        }

        public void Visit(int xi, int yi, int range)
        {
            foreach (var offset in Direction.OFFSETS)
            {
                int x = xi + offset.x;
                int y = yi + offset.y;
                if (known_.Add((x, y)))
                    cells_.Add([new(x, y), new(x - sx_, y - sy_)]);
                if (range - 1 >= 1 && finished_.GetValueOrDefault((x, y)) < range - 1)
                    Visit(x, y, range - 1);
            }
            finished_[(xi, yi)] = Math.Max(range, finished_.GetValueOrDefault((xi, yi)));
        }
    }
}
