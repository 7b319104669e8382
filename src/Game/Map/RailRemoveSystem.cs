/*
 * Keeps fences in step with what is built. Three chip events lead to PlaceMapChips, which takes
 * from the neighbours of a changed chip the fence on the side that faces it, then has
 * RemoveInvalidRails sweep the fences of the map. Init runs that sweep once too, after setting
 * map_, which both need.
 */
namespace Town;

/// <summary>Takes away fences that face what has been placed, and those left over.</summary>
public partial class RailRemoveSystem : BaseSystem, IInitSystem
{
    public static readonly int[] REMOVABLE_MAP_CHIP_TYPES =
    [
        MapChipData.TYPE_FLOOR, MapChipData.TYPE_ROAD_WAY, MapChipData.TYPE_BUILDING, MapChipData.TYPE_HOUSE, MapChipData.TYPE_OFFICE,
        MapChipData.TYPE_PLANT, MapChipData.TYPE_OBSTACLE,
    ];

    /// <summary>Kinds of chips on whose edge no fence of a neighbour may stand.</summary>
    static readonly int[] closedTypes_ =
    [
        MapChipData.TYPE_LAND, MapChipData.TYPE_BUILDING, MapChipData.TYPE_PLANT, MapChipData.TYPE_HOUSE, MapChipData.TYPE_OFFICE, MapChipData.TYPE_ROAD_WAY,
        MapChipData.TYPE_OBSTACLE, MapChipData.TYPE_INVITE, MapChipData.TYPE_TOURISM_PORTS, MapChipData.TYPE_RAILROAD,
    ];

    MapComponent map_ = null!;

    public void Init(World world)
    {
        map_ = world.map!;
        RemoveInvalidRails();
        world.AddEventHandler<List<Entity>>(EventType.PlaceMapChips, PlaceMapChips);
        world.AddEventHandler<List<Entity>>(EventType.ReplaceMapChips, PlaceMapChips);
        world.AddEventHandler<List<Entity>>(EventType.DestructMapChips, PlaceMapChips);
    }

    void PlaceMapChips(List<Entity> entities)
    {
        foreach (var entity in entities)
        {
            // Asks what stands on the cell now, which need not be the entity that the event names.
            if (entity is not { hasMapChip: true, hasCell: true } || MapSystem.GetMapChipBuild(map_, entity.cell.xi, entity.cell.yi) is not { } chip || !IsRemovable(chip))
                continue;
            // The footprint runs from offset 0 towards smaller numbers, so 1 and −size lie just
            // outside it. For a chip of 2 by 1, i takes 1, 0, −1, −2 and j takes 1, 0, −1.
            int w = -chip.mapChip.data.sizeWidth;
            int h = -chip.mapChip.data.sizeHeight;
            for (int i = 1; i >= w; i--)
                for (int j = 1; j >= h; j--)
                {
                    bool beside = i == 1 || i == w;
                    // Both true is a corner, both false a cell of the chip itself; neither touches
                    // an edge from outside. For 2 by 1, six cells are left.
                    if (beside == (j == 1 || j == h))
                        continue;
                    int side = i == 1 ? Direction.RIGHT : i == w ? Direction.LEFT : j == 1 ? Direction.DOWN : Direction.UP;
                    // A neighbour on the right loses its left fence, hence the inverted side.
                    if (MapSystem.GetMapChipBuild(map_, chip.cell.xi + i, chip.cell.yi + j) is { } neighbor && IsRemovable(neighbor))
                        RemoveRail(neighbor, Direction.Invert(side));
                }
        }
        RemoveInvalidRails();
    }

    static bool IsRemovable(Entity chip) => Array.IndexOf(REMOVABLE_MAP_CHIP_TYPES, chip.mapChip.data.type) >= 0;

    public static void RemoveRail(Entity entity, int side) => RailPlaceSystem.DestroyRail(entity, side);

    /// <summary>Deletes fences on cells that have been built over.</summary>
    public void RemoveInvalidRails()
    {
        // A fence that is a child of the chip's own cell stays, even where the chip's type is
        // closed.
        var rails = RailPlaceSystem.FindFences().FindAll(rail => MapSystem.GetMapChipBuild(map_, rail.cell.xi, rail.cell.yi) is { } chip && chip.IsAlive()
            && !chip.cell.children.Contains(rail) && Array.IndexOf(closedTypes_, chip.mapChip.data.type) >= 0);
        if (rails.Count == 0)
            return;
        world.DestroyEntities(rails, null);
        if (Config.DEBUG)
            Log.Println($"[RailRemoveSystem] 無効なガードレールを {rails.Count} 個 削除");
    }
}
