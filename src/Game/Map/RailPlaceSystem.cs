/*
 * Puts fences on those sides of roads where the neighbouring chip is not of a kind listed as open,
 * and offers static helpers to find, hide and remove fences. Placing, replacing and destroying
 * chips arrive as world events; each handler collects the roads concerned and ends in
 * OnPlaceMapChips, which works out the sides and calls PlaceRails. A fence is a wall entity kept
 * as a child of its road and recognised by its sprite alone. Init has to supply the map before the
 * first event comes in.
 */
namespace Town;

/// <summary>Fences roads towards open land.</summary>
public partial class RailPlaceSystem : BaseSystem, IInitSystem
{
    /// <summary>Kinds of chips to which a road stays open, without a fence.</summary>
    public static readonly int[] WALL_PLACE_MAP_CHIP_TYPES =
    [
        MapChipData.TYPE_FLOOR, MapChipData.TYPE_ROAD_WAY, MapChipData.TYPE_BUILDING, MapChipData.TYPE_HOUSE, MapChipData.TYPE_OFFICE,
        MapChipData.TYPE_TOURISM_PORTS, MapChipData.TYPE_PLANT, MapChipData.TYPE_OBSTACLE,
    ];

    MapComponent map_ = null!;
    /// <summary>
    /// Keeps a second enabling from adding the handlers again, which would run them twice per
    /// event.
    /// </summary>
    bool registered_;

    public void Init(World world) => map_ = world.map!;

    /// <summary>Its handlers come before those of all systems that register when the town starts.</summary>
    public override void OnEnabled()
    {
        base.OnEnabled();
        if (registered_)
            return;
        registered_ = true;
        world.AddEventHandler<List<Entity>>(EventType.PlaceMapChips, OnPlaceMapChips);
        world.AddEventHandler<List<Entity>>(EventType.DestructMapChips, OnDestructMapChips);
        world.AddEventHandler<List<Entity>>(EventType.ReplaceMapChips, OnPlaceMapChips);
        world.AddEventHandler<List<Vector2D<int>>>(EventType.DestructedMapChips, OnDestructedMapChips);
    }

    /// <summary>
    /// Adds missing fences to the roads in the list and skips all else. It does not take away
    /// fences that are no longer needed.
    /// </summary>
    void OnPlaceMapChips(List<Entity> entities)
    {
        foreach (var entity in entities)
        {
            if (entity?.mapChip is not { } chip || !chip.data.IsRoad)
                continue;
            // One bit per direction: fences towards directions 0 and 2 give 1 + 4 = 5. A side
            // without a neighbouring chip stays open.
            int sides = 0;
            foreach (int side in Direction.DIRECTIONS)
                if (GetNeighbor(entity, side) is { hasMapChip: true } neighbor && !CheckPlaceRail(neighbor))
                    sides |= 1 << side;
            // The fence shares the road's texture and uses the sprite after the road's own: a road
            // with sprite 5 gets fence 6, an id that CheckRailSeb knows.
            PlaceRails(entity, sides, entity.image.texId, entity.seb.id + 1);
        }
    }

    /// <summary>
    /// Looks at the neighbours while the chips can still be read from their entities. Neighbours
    /// that are not roads drop out in OnPlaceMapChips.
    /// </summary>
    void OnDestructMapChips(List<Entity> entities)
    {
        var around = new List<Entity>();
        foreach (var entity in entities)
            if (entity is { hasMapChip: true })
                foreach (int side in Direction.DIRECTIONS)
                    if (GetNeighbor(entity, side) is { hasMapChip: true } neighbor && CheckPlaceRail(neighbor))
                        around.Add(neighbor);
        if (around.Count > 0)
            OnPlaceMapChips(around);
    }

    /// <summary>Only now is the land open, along the whole side of a large building.</summary>
    void OnDestructedMapChips(List<Vector2D<int>> cells)
    {
        // A road may get in more than once; PlaceRail skips a side that is fenced already.
        var around = new List<Entity>();
        foreach (var cell in cells)
            foreach (int side in Direction.DIRECTIONS)
                if (MapSystem.GetNeighborMapChip(map_, cell.x, cell.y, side) is { hasMapChip: true } neighbor && neighbor.mapChip.data.IsRoad)
                    around.Add(neighbor);
        OnPlaceMapChips(around);
    }

    /// <summary>What lies beyond a side of a chip, which stands on its last cell.</summary>
    Entity? GetNeighbor(Entity entity, int side)
    {
        int dir = MapSystem.GetEntranceDir(entity);
        var data = entity.mapChip.data;
        var offset = Direction.OFFSETS[side];
        // Counted from the last cell, the next chip is 1 further in the positive direction but a
        // full width or height back in the negative one. For a width of 3, offset 1 gives min(1,
        // 3) = 1 and offset −1 gives −3. Just one cell per side is looked at.
        return MapSystem.GetMapChipBuild(map_, entity.cell.xi + Math.Min(1, offset.x * data.GetSizeW(dir)), entity.cell.yi + Math.Min(1, offset.y * data.GetSizeH(dir)));
    }

    public void PlaceRails(Entity entity, int sides, int texId, int sebId)
    {
        foreach (int side in Direction.DIRECTIONS)
            if ((sides >> side & 1) != 0)
                PlaceRail(entity, side, texId, sebId);
    }

    /// <summary>
    /// Does nothing if the side has a living fence, so repeated calls do not stack them.
    /// </summary>
    public void PlaceRail(Entity entity, int side, int texId, int sebId)
    {
        if (CheckChildHasRail(entity, side))
            return;
        var data = entity.mapChip.data;
        var rail = world.CreateWall(entity.cell.xi, entity.cell.yi, data.height, apdat_.GetResourceManagerID(data.res), sebId, texId, map_.stepX, map_.stepZ, side);
        CellSystem.AddChild(entity, rail);
        // The fence is hidden rather than left out, so GetRail still finds it.
        if (apdat_.IsPriorityPerformance())
            rail.AddInvisible();
    }

    public static Entity? GetRail(Entity entity, int side)
    {
        // Dead children can still be in the list and must not pass for a fence.
        foreach (var child in entity.cell.children)
            if (child.IsAlive() && child.direction is { } direction && direction.dir == side && child.seb is { } seb && CheckRailSeb(seb))
                return child;
        return null;
    }

    public static bool CheckChildHasRail(Entity entity, int side) => GetRail(entity, side) != null;

    public static void DestroyRail(Entity entity, int side)
    {
        // Searches again after each removal instead of destroying children while walking their
        // list. The loop ends because a destroyed fence no longer counts as a living child.
        while (GetRail(entity, side) is { } rail)
            CellSystem.DestroyChild(entity, rail);
    }

    public static void DestroyRail(Entity entity)
    {
        foreach (int side in Direction.DIRECTIONS)
            DestroyRail(entity, side);
    }

    /// <summary>
    /// True for the kinds next to which OnPlaceMapChips leaves a road without a fence, contrary to
    /// what the name suggests.
    /// </summary>
    public static bool CheckPlaceRail(Entity entity) => Array.IndexOf(WALL_PLACE_MAP_CHIP_TYPES, entity.mapChip.data.type) >= 0;

    /// <summary>
    /// Stricter than CheckRailSeb: the entity needs a direction and a chip, and its sprite has to
    /// come from that chip's own resource.
    /// </summary>
    public static bool CheckRail(Entity entity) => entity is { hasDirection: true, hasMapChip: true } && entity.seb is { } seb && CheckRailSeb(seb)
        && seb.res == apdat_.GetResourceManagerID(entity.mapChip.data.res);

    /// <summary>Whether a sprite shows a fence.</summary>
    public static bool CheckRailSeb(SebComponent seb) => seb.res switch
    {
        AppData.RSRES_CHIP or AppData.RSRES_CHIP_NIGHT or AppData.RSRES_CHIP_SUMMAR or AppData.RSRES_CHIP_FALL or AppData.RSRES_CHIP_WINTWER => seb.id is 6 or 8,
        >= AppData.RSRES_EV_MAP_EDO and <= AppData.RSRES_EV_MAP_PRIMITIVE => seb.id == 9,
        _ => false,
    };

    public static void HideFences()
    {
        foreach (var fence in FindFences())
            fence.AddInvisible();
    }

    /// <summary>
    /// Shows all fences, including those that PlaceRail hid for the sake of performance.
    /// </summary>
    public static void VisualizeFences()
    {
        foreach (var fence in FindFences())
            fence.RemoveInvisible();
    }

    /// <summary>
    /// Returns a new list, so callers can add or remove components while walking it. The filter
    /// makes sure that each entity has the sprite that is checked here.
    /// </summary>
    internal static List<Entity> FindFences() =>
        [.. World.world.GetSubSet(Filter.And(ComponentType.Seb, ComponentType.Direction, ComponentType.Cell, ComponentType.Image, ComponentType.Depth))
            .entities.Where(entity => CheckRailSeb(entity.seb))];
}
