namespace Town;

/// <summary>Where enemies come from and where they go.</summary>
public sealed partial class EventEnemySystem
{
    const int StrollRange = 9, PatrolRange = 6;
    const int TrapRange = 5, TrapRangeMore = 10;
    const int ShortCutRate = 40;
    const int LostMax = 3;
    const int BalloonFrames = 20;

    /// <summary>How far from its den an enemy looks for a road, square by square.</summary>
    static readonly int[] roadSearch_ = [6, 12, 18, 24, 30];

    /// <summary>Refilled by every search.</summary>
    static readonly List<HumanSystem.BuildingInfo> buildingPosList_ = [];

    static readonly List<(int X, int Y)> cells_ = [];

    /// <summary>An enemy that comes out of a cell, or null when there is no road around.</summary>
    /// <param name="onRoad">It stands on the road at once instead of walking there.</param>
    public static Entity? CreateEnemy(int charaId, int xi, int yi, bool onRoad)
    {
        var roads = MoveFirstGoRoad(xi, yi);
        if (roads.Count == 0)
            return null;
        var map = World.world.map!;
        var ent = World.world.CreateEventEnemy(charaId, xi * map.stepX, 0, yi * map.stepZ);
        var enemy = ent.eventEnemy;
        var road = roads[AppData.Random(roads.Count)];
        int x = road.cell.xi * map.stepX, z = road.cell.yi * map.stepZ;
        if (onRoad)
            (ent.position.x, ent.position.z) = (x, z);
        else
            enemy.AddCommandMove(x, z, 0, false);
        enemy.AddCommandState(STATE_WAIT);
        enemy.state = STATE_GO_FIRST;
        enemy.myHouse = new(xi, yi);
        return ent;
    }

    /// <summary>The roads in the smallest square around a cell that has any.</summary>
    public static List<Entity> MoveFirstGoRoad(int xi, int yi)
    {
        var roads = new List<Entity>();
        foreach (int half in roadSearch_)
        {
            for (int x = xi - half; x < xi + half; x++)
                for (int y = yi - half; y < yi + half; y++)
                    if ((half > roadSearch_[0] || x != xi || y != yi) && GetGround(x, y, MapChipData.TYPE_FLOOR) is { } road)
                        roads.Add(road);
            if (roads.Count > 0)
                break;
        }
        return roads;
    }

    static Entity? GetGround(int x, int y, int type) =>
        MapSystem.GetMapChip(x, y, false) is { hasMapChip: true } ground && ground.mapChip.GetData().type == type ? ground : null;

    /// <summary>An idle enemy looks for somewhere to go.</summary>
    void tryMove(Entity ent)
    {
        int type = ent.eventEnemy.GetChara().type;
        if (type is not (EventMapObstructData.TYPE_MOVE_STROLL or EventMapObstructData.TYPE_MOVE_BEAST_PATROL))
            return;
        bool patrols = type == EventMapObstructData.TYPE_MOVE_BEAST_PATROL;
        var targets = GetActiveTargetList(ent);
        (int X, int Y) goal;
        if (targets.Count > 0)
            goal = targets[AppData.Random(targets.Count)] is var target ? (target.Xi, target.Yi) : default;
        else if (!patrols || !FindOpenGround(ent, out goal))
            return;
        int x = goal.X * map_.stepX, z = goal.Y * map_.stepZ;
        bool straight = patrols || _MoveStart(Numeric.ToInt(ent.position.x), Numeric.ToInt(ent.position.z), x, z, 0, 0, 0, 0) == null;
        if (straight && !patrols && !Lib.Hits(ShortCutRate))
            return;
        HouseStart(ent, x, z, straight);
        ent.eventEnemy.actionCount_++;
    }

    static bool FindOpenGround(Entity ent, out (int X, int Y) cell)
    {
        foreach (var near in ShuffleCellsAround(ent, PatrolRange))
            if (GetGround(near.X, near.Y, MapChipData.TYPE_LAND) != null || GetGround(near.X, near.Y, MapChipData.TYPE_FLOOR) != null)
            {
                cell = near;
                return true;
            }
        cell = default;
        return false;
    }

    static List<(int X, int Y)> ShuffleCellsAround(Entity ent, int half)
    {
        cells_.Clear();
        int xi = ent.cell.xi, yi = ent.cell.yi;
        for (int x = xi - half; x < xi + half; x++)
            for (int y = yi - half; y < yi + half; y++)
                if (x != xi || y != yi)
                    cells_.Add((x, y));
        return Lib.Shuffle(cells_);
    }

    /// <summary>The traps that a beast can smell, or the roads on which others stroll. The next search fills the same list.</summary>
    public static List<HumanSystem.BuildingInfo> GetActiveTargetList(Entity ent)
    {
        buildingPosList_.Clear();
        if (ent.eventEnemy.GetChara().type != EventMapObstructData.TYPE_MOVE_BEAST_PATROL)
        {
            foreach (var (x, y) in ShuffleCellsAround(ent, StrollRange))
                if (GetGround(x, y, MapChipData.TYPE_FLOOR) is { } road)
                    buildingPosList_.Add(new(road.cell.xi, road.cell.yi, road.mapChip.dataId));
            return buildingPosList_;
        }
        foreach (var building in BuildingSystem.GetBuildingList())
        {
            if (!IsTrap(building))
                continue;
            int range = TrapRange + Math.Clamp(GetAddedLandPrice(building) / Define.NET_TOWN_PRIMITIVE_TRAP_AREA_UPRATE, 0, TrapRangeMore);
            if (Math.Abs(building.mapChipRect.xi - ent.cell.xi) < range && Math.Abs(building.mapChipRect.yi - ent.cell.yi) < range)
                buildingPosList_.Add(new(building.cell.xi, building.cell.yi, building.mapChip.dataId));
        }
        return buildingPosList_;
    }

    /// <summary>Sets off towards a point of the map.</summary>
    /// <param name="force">Straight on, whatever lies in between.</param>
    public static void HouseStart(Entity ent, int toX, int toY, bool force)
    {
        var enemy = ent.eventEnemy;
        enemy.state = STATE_NORMAL;
        enemy.AddCommandFlagOff(FLAG_INVISIBLE, false);
        if (force)
            enemy.AddCommandMove(toX, toY, 2, false);
        else
            enemy.AddCommandMoveRoute(toX, toY, 2, false);
    }

    /// <summary>Plans a way and puts its steps in front of the enemy's commands.</summary>
    public static bool MoveStart(Entity ent, int toXi, int toYi, int rapid, int offset)
    {
        int x = Numeric.ToInt(ent.position.x);
        int z = Numeric.ToInt(ent.position.z);
        if (x == toXi && z == toYi)
            return true;
        var enemy = ent.eventEnemy;
        if (_MoveStart(x, z, toXi, toYi, 0, 0, 0, 0) is not { } way)
        {
            if (!enemy.Check(FLAG_INVISIBLE) && Random.Rand(5) == 0)
                Say(ent, FukidashiData.GetRandomFukidashiId(FukidashiData.FLAG_GET_LOST), BalloonFrames);
            if (++enemy.noneRoute > LostMax)
                ForceReturn(ent);
            return false;
        }
        enemy.noneRoute = 0;
        var map = World.world.map!;
        for (int i = way.Count - 1; i >= 0; i--)
        {
            var (stepX, stepY) = HumanSystem.KeepToCorner(way[i], map);
            enemy.AddCommandMove(stepX, stepY, rapid, true);
        }
        return true;
    }

    /// <summary>The points of a way that residents could walk, or null.</summary>
    public static Way? _MoveStart(int startX, int startY, int goalX, int goalY, int dir, int offset, int chipOfX, int chipOfY) =>
        HumanSystem._MoveStart(startX, startY, goalX, goalY, dir, offset, chipOfX, chipOfY);

    /// <summary>Puts an enemy back into its den at once.</summary>
    public static void ForceReturn(Entity ent)
    {
        ScrClear(ent);
        var enemy = ent.eventEnemy;
        enemy.flag = enemy.actionCount_ = enemy.noneRoute = 0;
        if (!enemy.HaveMyHome())
            return;
        var map = World.world.map!;
        var entrance = MapSystem.GetEntrancePos(MapSystem.GetMapChipBuild(enemy.myHouse!)!, false);
        (ent.position.x, ent.position.z) = (entrance.x * map.stepX, entrance.y * map.stepZ);
        enemy.On(FLAG_INVISIBLE);
    }
}
