/*
 * Decides, from the chips and buildings that stand on the map, which steps between neighbouring
 * cells are open. The base class asks CanConnectNode whether a cell may be left at all, then asks
 * it about each neighbour inside the grid, and keeps the answers in lists. Those lists don't
 * follow the map by themselves: after a change, UpdateNodeCost has to be called with
 * updateConnection set.
 */
namespace Town;

/// <summary>
/// The ways over the map of a town. Buildings are entered and left through the side of their entrance only, and vehicles keep to their lane.
/// </summary>
public sealed partial class MapChipNodeGraph : NodeGraph
{
    public const int TYPE_HUMAN = 0;
    public const int TYPE_VEHICLE = 1;

    const int RoadWaySize = 2;

    readonly World world_;
    readonly int type_;

    public MapChipNodeGraph(int id, int width, int height, World world, int type) : base(id, width, height)
    {
        // Init connects the cells through CanConnectNode, which reads both fields, so they must be
        // set before it runs.
        world_ = world;
        type_ = type;
        Init();
    }

    public override void UpdateNodeCost(int xi, int yi, bool updateConnection)
    {
        // This also keeps GetNode within its arrays, as GetMapChipEntity answers null outside the
        // grid.
        if (GetMapChipEntity(xi, yi)?.mapChip is not { } chip)
            return;
        var node = GetNode(xi, yi);
        node.cost_ = GetMapChipCost(chip.dataId);
        // Steps into this cell are kept in its neighbours' lists, so theirs are renewed too.
        if (updateConnection)
            UpdateNeighborsConnection(node);
    }

    public Entity? GetMapChipEntity(int xi, int yi) => Contains(xi, yi) ? MapSystem.GetMapChipBuild(world_.map!, xi, yi) : null;

    public static int GetMapChipCost(int mapChipDataId) => Data.mapChipData[mapChipDataId].movementCost;

    protected override bool CanConnectNode(Node node, int dir)
    {
        var entity = GetMapChipEntity(node.xi_, node.yi_);
        if (entity?.mapChip is not { } chip)
            return false;
        var data = Data.mapChipData[chip.dataId];
        if (data.Check(MapChipData.FLAG_NO_TRAFFIC))
            return false;

        bool isBuilding = data.category == MapChipData.CATEGORY_BUILDING;
        if (dir == -1)
            return !isBuilding || IsEntrance(entity, node, MapSystem.GetEntranceDir(entity));

        // The node is the target of the step, so the cell it comes from lies one step back.
        var back = Direction.OFFSETS[Direction.Invert(dir)];
        int fromX = node.xi_ + back.x;
        int fromY = node.yi_ + back.y;
        var from = GetMapChipEntity(fromX, fromY);
        // A building is left only in the direction of its entrance; −1 sets no limit.
        if (from != null && MapSystem.GetEntranceDir(from) is var exit && exit != -1 && exit != dir)
            return false;
        if (!isBuilding)
            return !data.IsRoadWay || from == null || CanLeaveRoadWay(from, fromX, fromY, dir);

        int entrance = MapSystem.GetEntranceDir(entity);
        // The entrance must face whoever comes: a step UP needs an entrance DOWN.
        return entrance == Direction.Invert(dir) && IsEntrance(entity, node, entrance);
    }

    /// <summary>Whether the cell lies on the side of the building that has the entrance.</summary>
    static bool IsEntrance(Entity building, Node node, int entrance)
    {
        if (building.mapChipRect is not { } rect)
            return true;
        // A building 3 wide from column 4 with its entrance RIGHT is entered at column 6, as |4 −
        // 6| = 2. Without a known direction no cell qualifies.
        return entrance switch
        {
            Direction.UP => node.yi_ == rect.yi,
            Direction.RIGHT => Math.Abs(rect.xi - node.xi_) == rect.width - 1,
            Direction.DOWN => Math.Abs(rect.yi - node.yi_) == rect.height - 1,
            Direction.LEFT => node.xi_ == rect.xi,
            _ => false,
        };
    }

    /// <summary>Lanes hold between pieces of road only, and only for those of the usual size and shapes.</summary>
    bool CanLeaveRoadWay(Entity road, int xi, int yi, int dir)
    {
        if (road.mapChip is not { } chip || !Data.mapChipData[chip.dataId].IsRoadWay || road.mapChipRect is not { } rect || road.seb is not { } seb)
            return true;
        int x = xi - rect.xi;
        int y = yi - rect.yi;
        // Each frame takes two rows of the table and each direction two columns: x 1, y 0,
        // direction 2 and frame 3 give 5 plus six table widths. The index is used only after the
        // range checks below.
        int i = x + 2 * dir + ROAD_WAY_CONNECTION_WITDH * (y + RoadWaySize * seb.frame);
        int[] connections = ROAD_WAY_CONNECTIONS[type_];
        return (uint)x >= RoadWaySize || (uint)y >= RoadWaySize || (uint)i >= (uint)connections.Length || connections[i] != 0;
    }
}
