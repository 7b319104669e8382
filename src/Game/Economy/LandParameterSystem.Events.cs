/*
 * Queues new values for buildings when chips are placed, torn down, replaced, equipped or levelled
 * up. Each handler set in AddEventHandlers, except the one for demolition, leads to
 * _OnPlaceMapChips, which drops repeated entities and lets Place work outwards from the chip to
 * the buildings it reaches and to its neighbours. Demolition goes through Leave, which notes the
 * buildings in reach in bereft_ for UpdateBereft to work through afterwards. During a pass,
 * passing_ and updated_ keep UpdateBuildingData from queuing the same thing twice.
 */
namespace Town;

/// <summary>What changes of the map set off.</summary>
public partial class LandParameterSystem
{
    /// <summary>
    /// The order of the numbers counts: Place leaves out the neighbours for every mode from
    /// ITEM_EQUIP_MODE upwards.
    /// </summary>
    public const int NORMAL_SET_MODE = 0;
    public const int CONSTRUCTION_MODE = 1;
    public const int ITEM_EQUIP_MODE = 2;
    public const int SHOP_LV_UP_MODE = 3;
    public const int NET_TOWN_UPDATE = 4;

    // A site that is all but finished counts as the building.
    const int SecondsOfSite = 2;

    readonly HashSet<long> passed_ = [];

    /// <summary>The first cells of buildings near which something has left since the last step.</summary>
    readonly HashSet<(int X, int Y)> bereft_ = [];

    void AddEventHandlers(World world)
    {
        world.AddEventHandler<List<Entity>>(EventType.PlaceMapChips, OnPlaceMapChips);
        world.AddEventHandler<List<Entity>>(EventType.DestructMapChips, OnDestructMapChips);
        world.AddEventHandler<List<Entity>>(EventType.ReplaceMapChips, OnReplaceMapChips);
        world.AddEventHandler<Entity>(EventType.BuildingEquip, OnBuildingEqiup);
        world.AddEventHandler<List<Entity>>(EventType.ShopLevelUp, OnShopLevelUp);
        world.AddEventHandler<List<Entity>>(EventType.BuildingBonus, OnBuildingBonus);
    }

    static void MarkTownChanged() => apdat_.eventCheckTownChange_ = true;

    void OnPlaceMapChips(List<Entity>? entities) => _OnPlaceMapChips(entities, NORMAL_SET_MODE);

    void OnDestructMapChips(List<Entity>? entities)
    {
        if (entities == null)
            return;
        MarkTownChanged();
        // Leave has to come first, as it needs the chip, its cell and its direction to find out
        // whom it reached.
        foreach (var entity in entities)
            Leave(entity);
        CombinationRemoveCheck(entities, NORMAL_SET_MODE, true);
    }

    /// <summary>Notes whom a building reaches, before it leaves its place: with the next step they lose what it gave them.</summary>
    public void Leave(Entity? source)
    {
        if (!isNormalCalc || source is not { hasMapChip: true, hasCell: true } || source.mapChip.data is not { IsRoad: false } data || !IsSource(data))
            return;
        var (x, y) = Anchor(source);
        var node = new FindNode(data.id, x, y, MapSystem.GetEntranceDir(source));
        // An effect area of 0, also used where there is no building data, finds nobody, so nothing
        // is noted.
        SearchAreaBuilding(node, data.getBuildingData()?.effectArea ?? 0);
        foreach (var found in node.nodes)
            if (found.data.category == MapChipData.CATEGORY_BUILDING)
                bereft_.Add((found.xi, found.yi));
    }

    void UpdateBereft()
    {
        // bereft_ is a set, so a building that loses several neighbours in one step is handled
        // once. Nothing may add to it during this loop, or the enumeration throws.
        foreach (var (x, y) in bereft_)
            UpdateBuildingData(SET_MODE_MINE_AREA, x, y, NORMAL_SET_MODE, true, false);
        bereft_.Clear();
    }

    void OnReplaceMapChips(List<Entity>? entities)
    {
        if (entities == null)
            return;
        var moved = new List<Entity>(entities.Count);
        // What stands on the cell now is taken instead of the entity handed in. The result goes
        // into a new list, so the caller's list keeps its entries when the pass removes repeats.
        foreach (var entity in entities)
            if (entity is { hasCell: true } && MapSystem.GetMapChipBuild(entity.cell.xi, entity.cell.yi) is { hasMapChip: true } chip
                && chip.mapChip.data.type != MapChipData.TYPE_LAND)
                moved.Add(chip);
        MarkTownChanged();
        _OnPlaceMapChips(moved, NORMAL_SET_MODE);
    }

    void OnBuildingEqiup(Entity? entity)
    {
        if (entity != null)
            PassAndUpdate([entity], ITEM_EQUIP_MODE);
    }

    void OnShopLevelUp(List<Entity>? entities) => PassAndUpdate(entities, SHOP_LV_UP_MODE);

    void OnBuildingBonus(List<Entity>? entities) => PassAndUpdate(entities, ITEM_EQUIP_MODE);

    void PassAndUpdate(List<Entity>? entities, int mode)
    {
        if (entities == null)
            return;
        MarkTownChanged();
        _OnPlaceMapChips(entities, mode);
        // Runs at once instead of waiting for the next regular step, so the queued changes are
        // worked off before this call returns.
        Update(0);
    }

    public void CheckPlaceMapChips(List<Entity> entities) => _OnPlaceMapChips(entities, NORMAL_SET_MODE);

    public void ExeReplaceMapChips(List<Entity> entities) => OnReplaceMapChips(entities);

    public static void OnCheckChip(Entity entity) => OnCheckChip([entity]);

    /// <summary>Looks at some chips again without showing what changes.</summary>
    public static void OnCheckChip(List<Entity> entities)
    {
        if (Current is not { } system)
            return;
        // Effects stay off until PassAndUpdate has returned, because its Update(0) is part of what
        // must stay unshown.
        DisableEffect();
        system.PassAndUpdate(entities, NET_TOWN_UPDATE);
        EnableEffect();
    }

    void _OnPlaceMapChips(List<Entity>? entities, int mode)
    {
        if (entities == null || isDisableCalc)
            return;
        passed_.Clear();
        // This shortens the caller's own list. Two cells of one building can bring the same entity
        // twice, and only the first is kept.
        entities.RemoveAll(entity => entity != null && !passed_.Add(entity.id));
        MarkTownChanged();
        updated_.Clear();
        passing_ = true;
        try
        {
            if (!isBattleNetCalc)
                CombinationRemoveCheck(entities, mode, false);
            // Place can switch mode to CONSTRUCTION_MODE through the ref, and the entities after
            // it then see that mode too. Once a site has been taken as far as its neighbours, the
            // pass ends.
            foreach (var entity in entities)
                if (entity is { hasMapChip: true, hasCell: true } && Place(entity, ref mode) && mode == CONSTRUCTION_MODE)
                    break;
        }
        finally
        {
            // Reset even after an exception; otherwise later calls from outside a pass would be
            // swallowed as repeats by updated_.
            passing_ = false;
        }
        if (isNormalCalc)
            UpdateTourismPorts(entities);
    }

    /// <summary>Queues what a chip changes around it; true when it has come to its neighbours too.</summary>
    bool Place(Entity entity, ref int mode)
    {
        var (x, y) = Anchor(entity);
        var own = entity.mapChip.data;
        var data = own;
        // With 2 or more left, the site is judged by the data of what is being built and the mode
        // changes. With 1 left, the chip's own data and the given mode stay in force.
        if (entity.hasConstruction && entity.construction.GetRestTime() >= SecondsOfSite)
        {
            data = entity.construction.GetData();
            mode = CONSTRUCTION_MODE;
        }
        int dir = mode == CONSTRUCTION_MODE && entity.hasConstruction ? entity.construction.dir : MapSystem.GetEntranceDir(entity);
        bool district = mode == NORMAL_SET_MODE && data.type == MapChipData.TYPE_BUILDING;

        if (own.type != MapChipData.TYPE_LAND)
        {
            if (mode == NORMAL_SET_MODE && !isBattleNetCalc && entity.hasMapChipRect)
                UpdateCombinations(entity, x, y);
            // In this calculation only the districts matter, so neither areas nor neighbours are
            // looked at.
            if (isExpertCalc)
                return false;
            if (IsSource(data))
            {
                var source = new FindNode(data.id, x, y, dir);
                // A road reaches one step; another source reaches as far as its effect area, or
                // nowhere without building data.
                SearchAreaBuilding(source, data.IsRoad ? 1 : data.getBuildingData()?.effectArea ?? 0);
                UpdateBuildingData(SET_MODE_MINE_AREA, x, y, mode, mode is ITEM_EQUIP_MODE or SHOP_LV_UP_MODE, district);
                foreach (var found in source.nodes)
                    UpdateAround(found, mode, data);
            }
            else if (mode is NORMAL_SET_MODE or ITEM_EQUIP_MODE or SHOP_LV_UP_MODE)
                // A shop that gives nothing to others has its price all the same, and a home enjoys what stood there before it.
                UpdateBuildingData(SET_MODE_MINE_AREA, x, y, mode, mode != NORMAL_SET_MODE, district);
        }

        // isExpertCalc is asked again because bare land skips the block above. Only
        // NORMAL_SET_MODE and CONSTRUCTION_MODE get past this line.
        if (isExpertCalc || mode >= ITEM_EQUIP_MODE || !isNormalCalc && (own.type == MapChipData.TYPE_LAND || own.IsRoad))
            return false;
        var centre = new FindNode(data.id, x, y, dir);
        // One step without corners: only buildings sharing an edge with the chip count as
        // neighbours here.
        SearchNode(centre, 1, false, 0, 0, null);
        foreach (var neighbour in centre.nodes)
        {
            if (neighbour.data.getBuildingData() is not { } building || neighbour.xi == x && neighbour.yi == y)
                continue;
            // Fills the neighbour's own list, still empty after a search with limit 1, with the
            // buildings the neighbour reaches. They are recalculated below, except for the chip
            // that set this off.
            SearchAreaBuilding(neighbour, building.effectArea);
            bool shows = IsPriceShown(neighbour.data) && (mode != NORMAL_SET_MODE || data.Check(MapChipData.FLAG_NO_CONSTRUCTION));
            UpdateBuildingData(SET_MODE_MINE_AREA, neighbour.xi, neighbour.yi, mode, shows, district);
            foreach (var found in neighbour.nodes)
                if (found.xi != x || found.yi != y)
                    UpdateAround(found, mode, data);
        }
        return true;
    }

    static bool IsPriceShown(MapChipData data) => data.type is not (MapChipData.TYPE_PLANT or MapChipData.TYPE_OBSTACLE);

    void UpdateAround(in FindNode found, int mode, MapChipData placed)
    {
        if (found.data.category != MapChipData.CATEGORY_BUILDING)
            return;
        // An ordinary placement outside net mode shows prices around it only if the placed chip
        // has FLAG_NO_CONSTRUCTION.
        bool shows = IsPriceShown(found.data)
            && (TownView.IsNetMode() || mode != NORMAL_SET_MODE || placed.Check(MapChipData.FLAG_NO_CONSTRUCTION));
        UpdateBuildingData(SET_MODE_AROUND_AREA, found.xi, found.yi, mode, shows, false);
    }

    /// <summary>Finds new districts around a chip and lets all buildings in and next to them be built anew.</summary>
    void UpdateCombinations(Entity entity, int x, int y)
    {
        int happened = CheckCombinationHappen(entity);
        // Relies on new districts standing at the end of combination_: with 5 entries and 2 new
        // ones, indexes 3 and 4 are visited.
        for (int i = combination_.Count - happened; i < combination_.Count; i++)
            foreach (int[] member in combination_.GetAt(i).Value.buildings)
            {
                var node = new FindNode(member[COMBI_DATA_KEY_ID], member[COMBI_DATA_KEY_X], member[COMBI_DATA_KEY_Y], 0);
                SearchNode(node, 1, true, 0, 0, null);
                // The same call comes up for each member, but updated_ lets only the first through
                // during a pass.
                UpdateBuildingData(SET_MODE_MINE_CONNECT, x, y, NORMAL_SET_MODE, false, true);
                foreach (var found in node.nodes)
                    UpdateBuildingData(SET_MODE_AROUND_CONNECT, found.xi, found.yi, NORMAL_SET_MODE, false, true);
            }
    }
}
