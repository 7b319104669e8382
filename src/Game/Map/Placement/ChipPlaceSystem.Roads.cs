namespace Town;

/// <summary>Joins roads: the picture of each piece shows which of its neighbours it meets.</summary>
public partial class ChipPlaceSystem
{
    const int Vertical = 5;
    const int Horizontal = 10;

    /// <summary>The picture by the sides on which the road goes on.</summary>
    static readonly int[] roadFrames_ = [7, 14, 13, 2, 12, 0, 4, 9, 15, 5, 1, 11, 3, 10, 8, 6];

    /// <summary>The corners and crossings of a wide road.</summary>
    static readonly int[] roadWayJunctions_ = [2, 3, 4, 5, 6, 8, 9, 10, 11];

    static void OnPlaceMapChips(List<Entity> entities) => CheckRoad(entities);

    /// <summary>Joins the roads at and around new chips.</summary>
    public static void CheckRoad(List<Entity> entities)
    {
        foreach (var entity in entities)
        {
            if (entity?.mapChip is not { } chip || entity.cell is not { } cell)
                continue;
            var data = chip.data;
            if (data.type != MapChipData.TYPE_LAND && !data.IsRoad && data.category != MapChipData.CATEGORY_BUILDING || !Join(cell.xi, cell.yi))
                continue;

            int dir = MapSystem.GetEntranceDir(entity);
            int w = -2 * data.GetSizeW(dir);
            int h = -2 * data.GetSizeH(dir);
            for (int i = 1; i >= w; i--)
                for (int j = 1; j >= h; j--)
                    if (!((i == 1 || i == w) && (j == 1 || j == h)))
                        Join(cell.xi + i, cell.yi + j);
        }
        if (apdat_.frmGame_ is { } form)
            form.updateStaticRenderCount_ = 1;
    }

    static bool Join(int xi, int yi)
    {
        if (MapSystem.GetMapChipBuild(xi, yi) is not { } chip)
            return false;
        if (chip.mapChip is { } road && road.data.IsRoad)
            ChangePlaceDir(chip, getConnectDir(xi, yi));
        return true;
    }

    /// <summary>The sides on which a neighbour of the same type lies, a bit for each.</summary>
    public static int getConnectDir(int xi, int yi)
    {
        if (MapSystem.GetMapChipBuild(xi, yi) is not { } chip || chip.mapChip is not { } mapChip)
            return 0;
        var data = mapChip.data;
        int dir = MapSystem.GetEntranceDir(chip);
        int w = data.GetSizeW(dir);
        int h = data.GetSizeH(dir);
        int sides = 0;
        foreach (int side in Direction.DIRECTIONS)
        {
            // The chip stands on its last cell.
            var offset = Direction.OFFSETS[side];
            var neighbor = MapSystem.GetMapChipBuild(chip.cell.xi + Math.Min(1, offset.x * w), chip.cell.yi + Math.Min(1, offset.y * h));
            if (neighbor is { hasCell: true } && neighbor.mapChip is { } other && other.data.type == data.type)
                sides |= 1 << side;
        }
        return sides;
    }

    public static bool bitCheck(int dir, int v) => (dir >> v & 1) != 0;

    /// <summary>Shows a piece of road as it is joined. Other chips stay as they are.</summary>
    public static void ChangePlaceDir(Entity mapChip, int dir)
    {
        if (!mapChip.mapChip.data.IsRoad)
            return;
        int frame = roadFrames_[dir];
        if (dir is Vertical or Horizontal && IsNextToRoadWay(mapChip, roadWayJunctions_))
            frame = dir == Vertical ? 17 : 16;
        mapChip.seb.frame = frame;
    }

    /// <summary>Whether a wide road of one of the shapes lies two cells away.</summary>
    public static bool IsNextToRoadWay(Entity chip, int[] roadWayFrames)
    {
        int xi = chip.mapChipRect?.xi ?? chip.cell.xi;
        int yi = chip.mapChipRect?.yi ?? chip.cell.yi;
        foreach (var offset in Direction.OFFSETS)
            if (MapSystem.GetMapChip(xi + 2 * offset.x, yi + 2 * offset.y) is { } other && other.mapChip is { } road && road.data.IsRoadWay
                && Array.IndexOf(roadWayFrames, other.seb.frame) >= 0)
                return true;
        return false;
    }
}
