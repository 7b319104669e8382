namespace Town;

/// <summary>Which cells of a map hang together by ways of any direction. Between two regions there is no way at all.</summary>
public sealed class PathRegions
{
    readonly int width_;

    /// <summary>For each cell another one of its region; the region's first cell points at itself.</summary>
    readonly int[] parents_;

    public PathRegions(NodeGraph graph)
    {
        width_ = graph.width;
        parents_ = new int[graph.width * graph.height];
        for (int i = 0; i < parents_.Length; i++)
            parents_[i] = i;
        for (int y = 0; y < graph.height; y++)
            for (int x = 0; x < graph.width; x++)
                foreach (var neighbor in graph.GetNeighbors(x, y))
                    parents_[FirstOf(neighbor.yi_ * width_ + neighbor.xi_)] = FirstOf(y * width_ + x);
    }

    public bool MayJoin(int x1, int y1, int x2, int y2) => FirstOf(y1 * width_ + x1) == FirstOf(y2 * width_ + x2);

    int FirstOf(int cell)
    {
        while (parents_[cell] != cell)
            cell = parents_[cell] = parents_[parents_[cell]];
        return cell;
    }
}
