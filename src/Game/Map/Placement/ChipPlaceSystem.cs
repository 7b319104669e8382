namespace Town;

/// <summary>Puts things on the map. Every change of the map runs through <see cref="PlaceChip(int, int, int, MapChipData, List{Vector2D{int}}, bool, bool, bool, int, int, bool, int)"/>.</summary>
public partial class ChipPlaceSystem : BasePauseSystem, IInitSystem, IUpdateSystem, IDrawSystem, IDynamicDrawSystem
{
    public const int CONSUME_TYPE_NORMAL = 0;
    public const int CONSUME_TYPE_NONE = 1;

    /// <summary>Diamonds have been paid already.</summary>
    public const int CONSUME_TYPE_DAIA = 2;

    /// <summary>The first buildings of a new town.</summary>
    public const int CONSUME_TYPE_INIT = 3;

    public const int RANGE_SELECT_NUM_MAX = 100;

    /// <summary>The cell under the cursor and what its land adds to the price of a building.</summary>
    static int[] cacheLandPrice = new int[3];

    /// <summary>A range has been begun and waits for its end.</summary>
    static bool isRangeMode_;

    static readonly HashSet<(int, int)> siteCells_ = [];
    static World? siteWorld_;
    static bool sitesChanged_;

    MapComponent map_ = null!;
    MapChipData? mapChipData_;
    int dir_;

    /// <summary>Steps since the kind was chosen.</summary>
    int frame_;

    public void Init(World world)
    {
        map_ = world.map!;
        world.AddEventHandler<List<Entity>>(EventType.PlaceMapChips, OnPlaceMapChips);
        world.systemManager.OnSystemEnabled += static system =>
        {
            if (system is ChipPlaceSystem)
                apdat_.chipPlaceAlphaMode_ = 0;
        };
        world.systemManager.OnSystemDisabled += static _ => apdat_.chipPlaceAlphaMode_ = 0;
    }

    public override void OnEnabled()
    {
        base.OnEnabled();
        dir_ = Direction.DOWN;
        isRangeMode_ = isMouseRange_ = isClicked_ = false;
        mouse_.Reset();
        world.AddEventHandler<Vector2D<int>>(EventType.CameraTouchDown, OnCameraTouch);
        world.AddEventHandler<Vector2D<int>>(EventType.CameraTouchClick, OnCameraClick);
    }

    public override void OnDisabled()
    {
        base.OnDisabled();
        mapChipData_ = null;
        isRangeMode_ = false;
        world.RemoveEventHandler<Vector2D<int>>(EventType.CameraTouchDown, OnCameraTouch);
        world.RemoveEventHandler<Vector2D<int>>(EventType.CameraTouchClick, OnCameraClick);
    }

    /// <summary>Once a frame: what the player does doesn't run faster with the town.</summary>
    public bool NeedsUpdate(int frameCount) => frameCount == 0 && enabled && mapChipData_ != null;

    public bool NeedsDraw() => enabled && mapChipData_ != null;
    public bool NeedsDrawDynamic() => enabled && mapChipData_ != null;

    /// <summary>Selects what the player places.</summary>
    public void SetMapChipData(MapChipData mapChipData)
    {
        mapChipData_ = mapChipData;
        cacheLandPrice = new int[3];
        SetUp();
    }

    public MapChipData? GetMapChipData() => mapChipData_;

    /// <summary>Begins to place what was chosen.</summary>
    public void SetUp()
    {
        apdat_.chipPlaceAlphaMode_ = 0;
        combiNavi_ = GetCombiNaviList(mapChipData_);
        frame_ = 0;
        selection_.Clear();
        facedCell_ = (-1, -1);
    }

    public bool CheckPlace(int xi, int yi) => CheckPlace(xi, yi, dir_, mapChipData_, false, false);
    public bool CheckPlace(Vector2D<int> loc) => CheckPlace(loc.x, loc.y);
    public static bool CheckPlace(Vector2D<int> loc, int dir, MapChipData mapChipData) => CheckPlace(loc.x, loc.y, dir, mapChipData, false, false);

    /// <summary>Whether a whole selection can be placed.</summary>
    public bool CheckPlace(List<Vector2D<int>> range)
    {
        if (mapChipData_ is not { } chip)
            return false;
        int units = chip.unitWidth * chip.unitHeight;
        if (range.Count < units * chip.sizeWidth * chip.sizeHeight || units != 0 && range.Count % units != 0)
            return false;
        foreach (var cell in range)
            if (!CheckPlace(cell))
                return false;
        return true;
    }

    /// <summary>Whether a kind may stand on a cell. What has been built takes its own place, whatever is there.</summary>
    public static bool CheckPlace(int xi, int yi, int dir, MapChipData? mapChipData, bool constructionEnd, bool replace)
    {
        var map = World.world.map!;
        if (!MapSystem.CheckLocationInRange(map, xi, yi, 1, 1))
            return false;
        if (Config.DEBUG && mapChipData is { type: MapChipData.TYPE_LAND })
            return true;
        if (mapChipData == null)
            return false;
        if (constructionEnd)
            return true;
        if (TownView.IsNetMode() && !NetTownSystem.IsSelfArea(xi, yi))
            return false;
        if (MapSystem.GetMapChipBuild(map, xi, yi)?.mapChip is not { } placed || IsBuildingSite(xi, yi))
            return false;

        var there = placed.data;
        bool fixedChip = !(there.Check(MapChipData.FLAG_OVERRIDABLE) && mapChipData.Check(MapChipData.FLAG_OVERRIDABLE));
        if (!replace && (fixedChip && there.id == mapChipData.id || there.Check(MapChipData.FLAG_NO_BULING)))
            return false;
        // Roads replace roads, but a wide one is not cut by a narrow one.
        bool sameKind = there.type == mapChipData.type || mapChipData.IsRoadWay && there.IsRoad;
        if (mapChipData.Check(MapChipData.FLAG_LAND_ONLY) && there.type != MapChipData.TYPE_LAND && (fixedChip || !sameKind))
            return false;
        if (mapChipData.Check(MapChipData.FLAG_WATER_ONLY) != (there.type == MapChipData.TYPE_WATER))
            return false;
        if (mapChipData.Check(MapChipData.FLAG_FLOOR_ONLY) && there.type != MapChipData.TYPE_FLOOR)
            return false;
        if (there.layer == MapChipData.LAYER_TOP)
            return false;
        return mapChipData.type switch
        {
            MapChipData.TYPE_BARRIER_ENTRANCE => there.type == MapChipData.TYPE_BARRIER && IsBarrierOrNone(map, xi, yi, dir + 1) && IsBarrierOrNone(map, xi, yi, dir + 3),
            MapChipData.TYPE_ENTRANCE => there.type == MapChipData.TYPE_LAND_BORDER,
            _ => true,
        };
    }

    static bool IsBarrierOrNone(MapComponent map, int xi, int yi, int dir) =>
        MapSystem.GetNeighborMapChip(map, xi, yi, dir % Direction.END)?.mapChip is not { } chip || chip.data.type == MapChipData.TYPE_BARRIER;

    /// <summary>The cells of all sites are listed once, since every visible cell asks while the player places something.</summary>
    static bool IsBuildingSite(int xi, int yi)
    {
        var world = World.world;
        if (siteWorld_ != world)
        {
            siteWorld_ = world;
            sitesChanged_ = true;
            var sites = world.GetSubSet(Filter.And(ComponentType.Construction));
            sites.OnEntityAdded += static (_, _, _) => sitesChanged_ = true;
            sites.OnEntityRemoved += static (_, _, _) => sitesChanged_ = true;
        }
        if (sitesChanged_)
        {
            sitesChanged_ = false;
            siteCells_.Clear();
            foreach (var site in world.GetSubSet(Filter.And(ComponentType.Construction)).entities)
                foreach (var cell in site.construction.range)
                    siteCells_.Add((cell.x, cell.y));
        }
        return siteCells_.Contains((xi, yi));
    }

    /// <summary>The price of placing one piece.</summary>
    public static int GetSetCost(MapChipData chip, bool calcLandPrice)
    {
        int count = 0;
        if (chip.Check(MapChipData.FLAG_ESCALATE_PRICE))
            count = BuildingSystem.GetBuildNum(chip.id) + (chip.type == MapChipData.TYPE_INVITE ? HumanSystem.CountResidents() : 0);
        long price = MapChipData.GetSetCost(chip.id, chip.level_, count);
        if (chip.IsRoadWay && !chip.Check(MapChipData.FLAG_ESCALATE_PRICE))
            price *= chip.sizeWidth * chip.sizeHeight;

        if (chip.type is not (MapChipData.TYPE_DESTRUCT or MapChipData.TYPE_REPLACE))
        {
            price = Math.Max(price - price * SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_BUILDING_COST) / 100, 1);
            if (apdat_.IsEnabledGoldPass())
                price = Math.Max(price - price * 30 / 100, 1);
        }
        if (calcLandPrice && chip.hasBuildingData())
            price += cacheLandPrice[2];
        return (int)Math.Clamp(price, 0, Math.Min(int.MaxValue, Math.Max(0, apdat_.GetMoneyMax())));
    }

    /// <summary>Diamonds that replace a price.</summary>
    public static int CalcRestCost(int price) => Math.Max(LevelScale.Substitute(Define.CHIP_PLACE_SUBSTITUTE_RATE, price), 0);

    /// <summary>How many whole pieces of a road lie in a range.</summary>
    public static int GetRoadWayValidQty(MapChipData chip, List<Vector2D<int>> range)
    {
        int w = chip.sizeWidth;
        int h = chip.sizeHeight;
        var cells = range.Select(cell => (cell.x, cell.y)).ToHashSet();
        return range.Count(cell => cell.x % w == w - 1 && cell.y % h == h - 1 && IsWhole(cell));

        bool IsWhole(Vector2D<int> last)
        {
            for (int x = last.x - w + 1; x <= last.x; x++)
                for (int y = last.y - h + 1; y <= last.y; y++)
                    if (!cells.Contains((x, y)))
                        return false;
            return true;
        }
    }

    /// <summary>The last cell of what begins at a cell: objects stand there.</summary>
    public static int[] GetMapBottomRight(MapChipData chip, int xi, int yi, int dir)
    {
        if (chip.sizeWidth <= 0 && chip.sizeHeight <= 0)
            return [xi, yi];
        return [xi + chip.GetSizeW(dir) - 1, yi + chip.GetSizeH(dir) - 1];
    }

    /// <summary>The cells around a building that it affects, seen from its first cell.</summary>
    public static List<Vector2D<int>> GetRhombusArea(MapChipData chip, int dir, int effArea)
    {
        int w = chip.GetSizeW(dir);
        int h = chip.GetSizeH(dir);
        if (effArea == -1)
            effArea = chip.getBuildingData()?.effectArea ?? 0;
        var cells = new List<Vector2D<int>>();
        for (int y = -effArea; y < h + effArea; y++)
            for (int x = -effArea; x < w + effArea; x++)
            {
                int distance = Math.Abs(x - Math.Clamp(x, 0, Math.Max(w - 1, 0))) + Math.Abs(y - Math.Clamp(y, 0, Math.Max(h - 1, 0)));
                if (distance > 0 && distance <= effArea)
                    cells.Add(new(x, y));
            }
        return cells;
    }

    /// <summary>Puts a kind on the cells of a range that can take it. Nothing changes when they are too few.</summary>
    /// <param name="range">The cells; the first one is (xi, yi).</param>
    /// <param name="constructStart">The player begins something new: it is paid, and a site comes first where the kind needs one.</param>
    /// <param name="constructEnd">Something finished takes its place, whatever stands there.</param>
    /// <param name="overrideUnitWidth">How many pieces lie side by side; −1 for the usual number.</param>
    public static bool PlaceChip(int xi, int yi, int dir, MapChipData mapChipData, List<Vector2D<int>> range, bool constructStart, bool constructEnd,
        bool animation, int overrideUnitWidth, int overrideUnitHeight, bool gradeUp, int consumeCostType)
    {
        if (consumeCostType == CONSUME_TYPE_NORMAL && TownView.IsNetMode())
            consumeCostType = CONSUME_TYPE_NONE;
        return new ChipPlacement(xi, yi, dir, mapChipData, constructStart, constructEnd, animation, overrideUnitWidth, overrideUnitHeight, gradeUp, consumeCostType)
            .Run(range);
    }
}
