/*
 * Finds which buildings lie next to or within reach of each other, and queues what they give.
 * SearchNode walks from building to building by touch, SearchAreaBuilding scans a diamond of
 * cells, and both add to the nodes list of the FindNode they are given. UpdateBuildingData uses
 * them from the receiving side: it gathers possible sources, filters them with Reaches and queues
 * their values and those of the districts. Ports have a path of their own through UpdatePort and
 * UpdatePopDatas, while CalcLandPrice only adds up a price and queues nothing.
 */
namespace Town;

/// <summary>Which buildings reach which.</summary>
public partial class LandParameterSystem
{
    /// <summary>
    /// The CONNECT modes take sources that touch the target, corners included; the AREA modes take
    /// those whose own area reaches it. The MINE modes skip roads as targets. The values fill the
    /// two lowest bits of the key in updated_, so a fifth mode would collide with the construction
    /// bit.
    /// </summary>
    public const int SET_MODE_MINE_CONNECT = 0;
    public const int SET_MODE_AROUND_CONNECT = 1;
    public const int SET_MODE_MINE_AREA = 2;
    public const int SET_MODE_AROUND_AREA = 3;

    /// <summary>
    /// Only decides which ports are refreshed after a change; how far a port gathers popularity
    /// comes from its building data.
    /// </summary>
    const int PortRange = 10;

    /// <summary>
    /// Shared by all searches and cleared at the start of each, so one area search must not start
    /// another before it has ended. The results stay valid, as they are in the node's list.
    /// </summary>
    static readonly HashSet<long> areaKeys_ = [];

    /// <summary>The buildings that the running pass has gone through already: a second time would queue the same again.</summary>
    readonly HashSet<(int Mode, int X, int Y)> updated_ = [];
    bool passing_;

    /// <summary>Finds what reaches a building and queues it.</summary>
    /// <param name="nonCheckChip">Sources that do not count, packed with their kind and cell.</param>
    public void UpdateBuildingData(int setMode, int targetXi, int targetYi, int mode, bool priceEffect, bool combiEffect, long[]? nonCheckChip = null)
    {
        // The flags are packed into one number: SET_MODE_MINE_AREA in construction with a price
        // effect gives 2 + 4 + 8 = 14. Modes other than construction share a key because they make
        // no difference here. Calls with excluded sources are not filtered.
        if (passing_ && nonCheckChip == null
            && !updated_.Add((setMode | (mode == CONSTRUCTION_MODE ? 4 : 0) | (priceEffect ? 8 : 0) | (combiEffect ? 16 : 0), targetXi, targetYi)))
            return;
        if (MapSystem.GetMapChipBuild(targetXi, targetYi) is not { hasMapChip: true } target)
            return;
        var construction = target.hasConstruction ? target.construction : null;
        // In construction mode a site is valued as what it will become, otherwise as the chip on
        // the ground.
        var data = mode == CONSTRUCTION_MODE && construction != null ? construction.GetData() : target.mapChip.data;
        if (!HasValues(data))
            return;
        if (data.type == MapChipData.TYPE_OBSTACLE)
        {
            if (!TownView.IsNetMode() || NetTownSystem.nowEvent?.eventSetting != EventMapData.PLAY_TOWN_FANTASY)
                return;
            priceEffect = true;
        }
        if (setMode is SET_MODE_MINE_CONNECT or SET_MODE_MINE_AREA && data.IsRoad)
            return;

        int dir = construction?.dir ?? MapSystem.GetEntranceDir(target);
        var node = new FindNode(data.id, targetXi, targetYi, dir);
        bool area = setMode is SET_MODE_MINE_AREA or SET_MODE_AROUND_AREA;
        // Searches as far as the widest area of any chip, since the sources are not known yet;
        // Reaches then applies each source's own area.
        if (area)
            SearchAreaBuilding(node, MapChipData.GetMaxEffectArea());
        else
            SearchNode(node, 1, true, 0, 0, null);

        bool found = false;
        int width = data.GetSizeW(dir), height = data.GetSizeH(dir);
        foreach (var source in node.nodes)
        {
            // The packed order is kind, then cell. SearchNode packs cell first, so keys made for
            // one do not fit the other.
            if (!IsSource(source.data) || nonCheckChip != null && Array.IndexOf(nonCheckChip, AppData.PackXYZ(source.id, source.xi, source.yi)) >= 0
                || area && !Reaches(source, targetXi, targetYi, width, height))
                continue;
            AddUpdatePram(source.id, targetXi, targetYi, CreateTag2(source.id, source.xi, source.yi), priceEffect);
            found = true;
        }

        var keys = GetSelfCombinationKey(targetXi, targetYi);
        // Without any source or district, the default entry is queued instead, under the target's
        // own tag.
        if (keys.Count == 0 && !found)
            AddDefaultPram(data.id, targetXi, targetYi, CreateTag2(data.id, targetXi, targetYi), priceEffect);
        for (int i = keys.Count - 1; i >= 0; i--)
            AddUpdatePramCombi(combination_[keys[i]].dataId, targetXi, targetYi, keys[i], priceEffect, combiEffect && data.type == MapChipData.TYPE_BUILDING);
    }

    /// <summary>Whether the area around a source, measured in steps along the cells, holds a cell of the rectangle.</summary>
    static bool Reaches(in FindNode source, int x, int y, int width, int height)
    {
        var data = source.data;
        int area = data.IsRoad ? 1 : data.getBuildingData()?.effectArea ?? 0;
        int sourceWidth = data.GetSizeW(source.dir), sourceHeight = data.GetSizeH(source.dir);
        // Distance from edge to edge, 0 where the ranges overlap. A source on columns 3 and 4 and
        // a target starting at column 6 give 6 - 4 = 2; direct neighbours give 1.
        int dx = Math.Max(0, Math.Max(x - (source.xi + sourceWidth - 1), source.xi - (x + width - 1)));
        int dy = Math.Max(0, Math.Max(y - (source.yi + sourceHeight - 1), source.yi - (y + height - 1)));
        // Both directions are added up, so a building touching only at a corner is 1 + 1 = 2 steps
        // away and out of reach for a road.
        if (dx + dy > 0)
            return dx + dy <= area;
        // The two overlap: the cells that stick out of the source lie next to it.
        return area > 0 && (x < source.xi || y < source.yi || x + width > source.xi + sourceWidth || y + height > source.yi + sourceHeight);
    }

    /// <summary>Finds the buildings that touch a footprint, and from each of them on until <paramref name="limit"/> steps.</summary>
    /// <param name="corner">Buildings that touch it at a corner count too.</param>
    public static void SearchNode(in FindNode findNode, int limit, bool corner, int mode, int count, HashSet<long>? exsits_)
    {
        if (count >= limit)
            return;
        var data = findNode.data;
        int x = findNode.xi, y = findNode.yi, width = data.GetSizeW(findNode.dir), height = data.GetSizeH(findNode.dir);
        // Each side becomes one cell longer at both ends. A 2x1 footprint is looked at in 6 cells
        // without corners and in 14 with them, where each corner cell comes up twice; Look drops
        // the repeats.
        int more = corner ? 1 : 0;
        long start = AppData.PackXYZ(x, y, findNode.id);
        for (int i = -more; i < width + more; i++)
            Look(findNode, x + i, y - 1, start, limit, corner, mode, count, exsits_);
        for (int i = -more; i < height + more; i++)
            Look(findNode, x + width, y + i, start, limit, corner, mode, count, exsits_);
        for (int i = -more; i < width + more; i++)
            Look(findNode, x + i, y + height, start, limit, corner, mode, count, exsits_);
        for (int i = -more; i < height + more; i++)
            Look(findNode, x - 1, y + i, start, limit, corner, mode, count, exsits_);
    }

    static void Look(in FindNode from, int x, int y, long start, int limit, bool corner, int mode, int count, HashSet<long>? exsits)
    {
        if (MapSystem.GetMapChipBuild(x, y) is not { hasMapChip: true, hasMapChipRect: true } touched)
            return;
        var rect = touched.mapChipRect;
        // Goes to the first cell of the footprint, so that a building is recognised as the same
        // one whichever of its cells was touched.
        if (MapSystem.GetMapChipBuild(rect.xi, rect.yi) is not { hasMapChip: true, hasMapChipRect: true } chip)
            return;
        int id = chip.hasConstruction ? chip.construction.mapChipDataId : chip.mapChip.dataId;
        var (xi, yi) = Anchor(chip);
        long key = AppData.PackXYZ(xi, yi, id);
        // Directly around the start only the start itself is barred; further out, everything this
        // branch has passed is.
        if (count == 0 || exsits == null ? key == start : exsits.Contains(key))
            return;
        foreach (var other in from.nodes)
            if (other.id == id && other.xi == xi && other.yi == yi)
                return;

        // The direction is set to 0, so a deeper search measures this building unturned. LookFar,
        // in contrast, stores the real direction.
        var found = new FindNode(id, xi, yi, 0);
        from.nodes.Add(found);
        if (count + 1 >= limit)
        {
            exsits?.Add(key);
            return;
        }
        // Every building next to the start begins with a list of its own, so that two of them can find the same one.
        var passed = count == 0 || exsits == null ? [start] : exsits;
        // With limit 2 and a start A touching B and C, which touch each other, A lists B and C, B
        // lists C, and C lists B.
        passed.Add(key);
        SearchNode(found, limit, corner, mode, count + 1, passed);
    }

    /// <summary>Finds the buildings within some steps of a footprint, row by row.</summary>
    public static void SearchAreaBuilding(in FindNode findNode, int area)
    {
        var data = findNode.data;
        int width = data.GetSizeW(findNode.dir), height = data.GetSizeH(findNode.dir);
        areaKeys_.Clear();
        for (int y = -area; y < height + area; y++)
        {
            // Rows outside the footprint lose one cell of reach per step. Around a 1x1 chip with
            // area 2, the rows look at 1, 3, 4, 3 and 1 cells, 12 in all.
            int reach = area - Math.Max(0, Math.Max(-y, y - height + 1));
            bool inside = y >= 0 && y < height;
            for (int x = -reach; x < width + reach; x++)
            {
                // Jumps over the footprint itself, so a building is not found as its own source.
                // With no reach left, x is then past the end of the row, hence the second check.
                if (inside && x == 0)
                    x = width;
                if (x < width + reach)
                    LookFar(findNode, findNode.xi + x, findNode.yi + y);
            }
        }
    }

    static void LookFar(in FindNode from, int x, int y)
    {
        var chip = MapSystem.GetMapChipBuild(x, y);
        if (chip is { hasMapChipRect: true })
        {
            var rect = chip.mapChipRect;
            // A site on the first cell goes before the building found there, and it is listed with
            // the kind and direction of what is being built.
            var ground = MapSystem.GetMapChip(rect.xi, rect.yi, false);
            chip = ground is { hasConstruction: true } ? ground : MapSystem.GetMapChipBuild(rect.xi, rect.yi);
        }
        if (chip is not { hasMapChip: true })
            return;
        var construction = chip.hasConstruction ? chip.construction : null;
        int id = construction?.mapChipDataId ?? chip.mapChip.dataId;
        if (!HasValues(Data.mapChipData[id]))
            return;
        var (xi, yi) = Anchor(chip);
        if (areaKeys_.Add(AppData.PackXYZ(id, xi, yi)))
            from.nodes.Add(new(id, xi, yi, construction?.dir ?? (chip.hasDirection ? chip.direction.dir : 0)));
    }

    /// <summary>The buildings that would touch a chip: cell and kind of each.</summary>
    public static List<int[]> GetAroundBuilding(int xi, int yi, MapChipData mapChip)
    {
        // The chip need not stand there yet: only its size, unturned, is used to look around the
        // place.
        var node = new FindNode(mapChip.id, xi, yi, 0);
        SearchNode(node, 1, true, 0, 0, null);
        return node.nodes.ConvertAll(static found => new[] { found.xi, found.yi, found.id });
    }

    /// <summary>Queues what a building gives to the popularity of a port.</summary>
    public void AddUpdatePop(int targetXi, int targetYi, string fromTag, bool effect)
    {
        if (MapSystem.GetMapChipBuild(targetXi, targetYi) is not { hasMapChip: true } building)
            return;
        string tag = TagOf(building);
        // The entry is queued under fromTag, the tag of the port that receives it, while tag names
        // the building that gives. A port gives nothing to itself, and a value of 0 is not queued.
        if (tag != fromTag && GetUpdateParamValue(building, Popularity, building.mapChip.data.GetPopValue(), true) is not 0 and var given)
            Queue(fromTag, new(Popularity, given, tag + "_4", effect));
    }

    static string TagOf(Entity building)
    {
        var (x, y) = Anchor(building);
        return CreateTag2(building.mapChip.dataId, x, y);
    }

    /// <summary>Queues the popularity that a port gains from the buildings around it.</summary>
    public void UpdatePopDatas(int targetXi, int targetYi, int length, bool Effect)
    {
        if (MapSystem.GetMapChipBuild(targetXi, targetYi) is not { hasMapChip: true, hasMapChipRect: true } port)
            return;
        var rect = port.mapChipRect;
        string tag = TagOf(port);
        // A port without a road gets its own popularity value as a negative entry, and its
        // surroundings are not looked at.
        if (port.mapChip.data.type == MapChipData.TYPE_TOURISM_PORTS && !CheckConnectedRoad(port))
        {
            Queue(tag, new(Popularity, -port.mapChip.data.GetPopValue(), tag + "_4", false));
            return;
        }

        var met = new HashSet<Entity>();
        // Here the area is a full rectangle with its corners, not a diamond: a 2x2 port with
        // length 3 looks at 8x8 cells. met makes a building count once, however many cells it
        // covers.
        for (int y = rect.yi - length; y < rect.yi + rect.height + length; y++)
            for (int x = rect.xi - length; x < rect.xi + rect.width + length; x++)
            {
                if (MapSystem.GetMapChipBuild(x, y) is not { hasMapChip: true, hasBuilding: true } building || !met.Add(building))
                    continue;
                AddUpdatePop(x, y, tag, Effect);
                // The first cell right of a building is passed over.
                x = Math.Max(x, Anchor(building).x + (building.hasMapChipRect ? building.mapChipRect.width : 1));
            }
    }

    /// <summary>Refreshes the popularity of the ports near some chips.</summary>
    public void UpdateTourismPorts(List<Entity> entities)
    {
        foreach (var port in BuildingSystem.GetBuildingList())
            if (IsPort(port) && IsNear(Anchor(port), entities))
                UpdatePort(port);
    }

    static bool IsNear((int X, int Y) port, List<Entity> entities)
    {
        // Both directions are checked separately, so a chip 10 columns and 10 rows away is still
        // near, and one 11 columns away is not.
        foreach (var entity in entities)
            if (entity.IsAlive() && entity.hasCell && Math.Abs(entity.cell.xi - port.X) <= PortRange && Math.Abs(entity.cell.yi - port.Y) <= PortRange)
                return true;
        return false;
    }

    public void UpdateTourismPortsAll()
    {
        foreach (var port in BuildingSystem.GetBuildingList())
            if (IsPort(port))
                UpdatePort(port);
    }

    /// <summary>
    /// A port that still has a construction is left out.
    /// </summary>
    static bool IsPort(Entity building) =>
        building is { hasMapChip: true, hasCell: true, hasConstruction: false } && building.mapChip.data.type == MapChipData.TYPE_TOURISM_PORTS;

    void UpdatePort(Entity port) => UpdatePopDatas(Anchor(port).x, port.cell.yi, port.mapChip.data.getBuildingData()?.TuorismPortArea() ?? 0, false);

    /// <summary>The land price that a chip would gain at a place.</summary>
    public static int CalcLandPrice(int xi, int yi, MapChipData mapChip, int dir)
    {
        int sum = 0;
        var node = new FindNode(mapChip.id, xi, yi, dir);
        SearchAreaBuilding(node, MapChipData.GetMaxEffectArea());
        foreach (var source in node.nodes)
        {
            var data = source.data;
            if (!IsSource(data) || !Reaches(source, xi, yi, mapChip.sizeWidth, mapChip.sizeHeight))
                continue;
            var effects = EffectsOf(data);
            sum += Worth(effects.Type1, effects.Value1) + Worth(effects.Type2, effects.Value2);

            // A road's value is an amount, another source's a percentage of that source's own land
            // price: a value of 20 adds 20 for a road, but 100 for a building priced 500. The
            // division drops fractions.
            int Worth(int type, int value) => type != LandPrice ? 0 : data.IsRoad ? value : data.GetLandPrice() * value / 100;
        }

        // Districts already on this cell add a percentage of the price of the chip itself, not of
        // a source. Without a current system this part is left out.
        if (Current is { } system)
            foreach (string key in GetSelfCombinationKey(xi, yi))
                if (RecordOf(system.combination_[key].dataId) is { } record)
                    foreach (int[] effect in record.effects)
                        if (effect[CombinationData.EFFECTS_KEY_TYPE] == LandPrice)
                            sum += mapChip.GetLandPrice() * effect[CombinationData.EFFECTS_KEY_VAL] / 100;
        return sum;
    }
}
