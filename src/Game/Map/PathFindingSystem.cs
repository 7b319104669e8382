namespace Town;

/// <summary>The ways of the town on screen, for walkers and for vehicles. Found ways are kept until the map changes.</summary>
public partial class PathFindingSystem : BaseSystem, IInitSystem, IUpdateSystem
{
    /// <summary>A large town in which nothing is built for years knows no more ways than this.</summary>
    const int MostPaths = 1 << 13;

    static MapChipNodeGraph? graph_;
    static MapChipNodeGraph? vehicleGraph_;
    static readonly Dictionary<(int id, int startX, int startY, int goalX, int goalY), Node[]?> pathCacheTable_ = [];
    static readonly Dictionary<int, PathRegions> regions_ = [];

    public static MapChipNodeGraph? GetNodeGraph() => graph_;
    public static MapChipNodeGraph? GetVehicleNodeGraph() => vehicleGraph_;

    public static void ClearPathCache()
    {
        ForgetPaths();
        regions_.Clear();
    }

    static void ForgetPaths()
    {
        foreach (var path in pathCacheTable_.Values)
            if (path != null)
                Astar.GiveBack(path);
        pathCacheTable_.Clear();
    }

    /// <summary>
    /// The nodes from the start to the goal, both included, or null when there is no way. The array is shared: only read it, and only until
    /// the next search.
    /// </summary>
    public static Node[]? FindPath(NodeGraph graph, int startXi, int startYi, int goalXi, int goalYi)
    {
        if (!Contains(graph, startXi, startYi) || !Contains(graph, goalXi, goalYi))
            return null;
        var key = (graph.id, startXi, startYi, goalXi, goalYi);
        // A search without a result is the longest one: most are known before they begin, and the others are remembered too.
        if (!pathCacheTable_.TryGetValue(key, out var path))
        {
            if (pathCacheTable_.Count >= MostPaths)
                ForgetPaths();
            pathCacheTable_[key] = path = RegionsOf(graph).MayJoin(startXi, startYi, goalXi, goalYi)
                ? Astar.FindPath(graph, startXi, startYi, goalXi, goalYi, false)
                : null;
        }
        return path;
    }

    static PathRegions RegionsOf(NodeGraph graph)
    {
        if (!regions_.TryGetValue(graph.id, out var regions))
            regions_[graph.id] = regions = new(graph);
        return regions;
    }

    static bool Contains(NodeGraph graph, int xi, int yi) => (uint)xi < (uint)graph.width && (uint)yi < (uint)graph.height;

    public void Init(World world)
    {
        var map = world.map!;
        graph_ = new(0, map.width, map.height, world, MapChipNodeGraph.TYPE_HUMAN);
        vehicleGraph_ = new(1, map.width, map.height, world, MapChipNodeGraph.TYPE_VEHICLE);
        ClearPathCache();
        world.AddEventHandler<List<Entity>>(EventType.PlaceMapChips, OnPlaceMapChips);
        world.AddEventHandler<List<Entity>>(EventType.DestructMapChips, OnDestructMapChips);
        world.AddEventHandler<List<Entity>>(EventType.ReplaceMapChips, OnReplaceMapChips);
        world.AddEventHandler<List<Vector2D<int>>>(EventType.DestructedMapChips, OnDestructedMapChips);
    }

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Update(int frameCount) { }

    void OnPlaceMapChips(List<Entity> entities)
    {
        foreach (var entity in entities)
        {
            if (!entity.IsAlive() || entity.cell is not { } cell)
                continue;
            bool roadWay = entity.mapChip is { } chip && chip.data.IsRoadWay;
            int first = roadWay ? -2 : 0;
            int last = roadWay ? 2 : 1;
            for (int dy = first; dy <= last; dy++)
                for (int dx = first; dx <= last; dx++)
                {
                    graph_!.UpdateNodeCost(cell.xi + dx, cell.yi + dy, true);
                    vehicleGraph_!.UpdateNodeCost(cell.xi + dx, cell.yi + dy, true);
                }
        }
        ClearPathCache();
    }

    void OnDestructMapChips(List<Entity> entities)
    {
        foreach (var entity in entities)
            Disconnect(entity);
        OnPlaceMapChips(entities);
    }

    void OnDestructedMapChips(List<Vector2D<int>> cells)
    {
        var chips = new List<Entity>(cells.Count);
        foreach (var cell in cells)
            if (MapSystem.GetMapChipBuild(cell) is { hasCell: true } chip && chip.IsAlive())
            {
                Disconnect(chip);
                chips.Add(chip);
            }
        OnPlaceMapChips(chips);
    }

    void OnReplaceMapChips(List<Entity> entities) => ClearPathCache();

    static void Disconnect(Entity entity)
    {
        if (entity.cell is not { } cell)
            return;
        graph_!.GetNeighbors(cell.xi, cell.yi).Clear();
        vehicleGraph_!.GetNeighbors(cell.xi, cell.yi).Clear();
    }
}
