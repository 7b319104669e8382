namespace Town;

/// <summary>Finds entrances and random cells.</summary>
public partial class MapSystem
{
    /// <summary>
    /// The cell through which a building is entered: the middle of its front, or with <paramref name="random"/> any part of it. When no road
    /// lies there, the first cell of the front that has one.
    /// </summary>
    public static (int x, int y) GetEntrancePos(Entity building, bool random)
    {
        var data = building.mapChip.data;
        if (data is { sizeWidth: 1, sizeHeight: 1 } || building.mapChipRect is not { } rect)
            return (building.cell.xi, building.cell.yi);

        int dir = GetEntranceDir(building);
        int w = data.GetSizeW(dir);
        int h = data.GetSizeH(dir);
        int x = rect.xi;
        int y = rect.yi;
        if (dir == Direction.RIGHT)
            x += w - 1;
        else if (dir == Direction.DOWN)
            y += h - 1;

        bool along = dir is Direction.UP or Direction.DOWN;
        if (dir == -1)
            return (x, y);
        if (along)
            x += random ? AppData.Random(w) : w / 2;
        else
            y += random ? AppData.Random(h) : h / 2;

        if (PathFindingSystem.GetNodeGraph() is not { } graph || LeadsToRoad(graph, x, y))
            return (x, y);
        int half = (along ? w : h) / 2;
        for (int k = -half; k < half; k++)
            if (LeadsToRoad(graph, along ? x + k : x, along ? y : y + k))
                return along ? (x + k, y) : (x, y + k);
        return (x, y);
    }

    static bool LeadsToRoad(NodeGraph graph, int xi, int yi)
    {
        var neighbors = graph.GetNeighbors(xi, yi);
        for (int i = 0; i < neighbors.Count; i++)
            if (GetMapChipBuild(neighbors[i].xi_, neighbors[i].yi_) is { } chip && chip.IsAlive() && chip.mapChip.data.IsRoad)
                return true;
        return false;
    }

    /// <summary>Any cell of a part of the map, free or not.</summary>
    public static Vector2D<int> GetRandomLocation(MapComponent map, int xi, int yi, int width, int height) =>
        new(Math.Clamp(xi + AppData.Random(width), 0, map.width - 1), Math.Clamp(yi + AppData.Random(height), 0, map.height - 1));

    public static Vector2D<int> GetRandomLocation(MapComponent map, Rect rect) => GetRandomLocation(map, rect.x, rect.y, rect.width, rect.height);

    public static Vector2D<int> GetRandomLocation(MapComponent map, int xi, int yi, int radius) =>
        GetRandomLocation(map, xi - radius, yi - radius, 2 * radius, 2 * radius);

    /// <summary>A cell within some steps, but none of the last row or column.</summary>
    public static Vector2D<int>? GetRandomLocationInRadius(MapComponent map, int xi, int yi, int radius)
    {
        var cells = CellUtil.GetRange(xi, yi, radius);
        cells.RemoveAll(pair => pair[0].x < 0 || pair[0].y < 0 || pair[0].x >= map.width - 1 || pair[0].y >= map.height - 1);
        return cells.Count > 0 ? cells[AppData.Random(cells.Count)][0] : null;
    }
}
