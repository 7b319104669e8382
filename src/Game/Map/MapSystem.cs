namespace Town;

/// <summary>The grid of the town: what stands on a cell. Cells outside the map hold nothing.</summary>
public partial class MapSystem
{
    // The chips that stand for their cell in place of the ground.
    const ulong BuildingTypes = 1ul << MapChipData.TYPE_BUILDING | 1ul << MapChipData.TYPE_PLANT | 1ul << MapChipData.TYPE_HOUSE
        | 1ul << MapChipData.TYPE_OFFICE | 1ul << MapChipData.TYPE_ROAD_WAY | 1ul << MapChipData.TYPE_OBSTACLE | 1ul << MapChipData.TYPE_INVITE
        | 1ul << MapChipData.TYPE_TOURISM_PORTS | 1ul << MapChipData.TYPE_RAILROAD;

    /// <summary>The ground of a cell, or with <paramref name="getBuild"/> what stands on it.</summary>
    public static Entity? GetMapChip(MapComponent map, int xi, int yi, bool getBuild)
    {
        if (getBuild)
            return GetMapChipBuild(map, xi, yi);
        return (uint)xi < (uint)map.width && (uint)yi < (uint)map.height ? map.mapChips[yi][xi] : null;
    }

    public static Entity? GetMapChip(int xi, int yi, bool getBuilding) => GetMapChip(World.world.map!, xi, yi, getBuilding);
    public static Entity? GetMapChip(Vector2D<int> location, bool getBuilding) => GetMapChip(location.x, location.y, getBuilding);
    public static Entity? GetMapChip(int xi, int yi) => GetMapChipBuild(xi, yi);

    /// <summary>The building, road or plant that stands on a cell, else its ground.</summary>
    public static Entity? GetMapChipBuild(MapComponent map, int xi, int yi)
    {
        var ground = GetMapChip(map, xi, yi, false);
        if (ground?.cell is not { } cell)
            return null;
        if (cell.children is { } children)
            for (int i = 0; i < children.Count; i++)
                if (children[i] is var child && child.IsAlive() && child.mapChip is { } chip && IsBuildingType(Data.mapChipData[chip.dataId].type))
                    return child;
        return ground;
    }

    public static Entity? GetMapChipBuild(int xi, int yi) => GetMapChipBuild(World.world.map!, xi, yi);
    public static Entity? GetMapChipBuild(Vector2D<int> location) => GetMapChipBuild(location.x, location.y);

    /// <summary>Turns the ground of a cell into another kind; what stood on it is gone. False outside the map.</summary>
    public static bool ChangeMapChip(MapComponent map, int xi, int yi, int dataId)
    {
        if (GetMapChip(map, xi, yi, false) is not { } ground)
            return false;
        var data = Data.mapChipData[dataId];
        ground.mapChip.dataId = dataId;
        ground.image.texId = data.img;
        var seb = ground.seb;
        seb.id = data.seb;
        seb.res = AppData.GetInstance().GetResourceManagerID(data.res);
        seb.frame = 0;
        if (ground.hasSyncAnimation)
            ground.RemoveSyncAnimation();
        if (data.Check(MapChipData.FLAG_SYNC_ANIMATION))
            ground.AddSyncAnimation();
        CellSystem.DestroyChildren(ground);
        return true;
    }

    /// <summary>The side on which a building has its entrance, or −1.</summary>
    public static int GetEntranceDir(Entity entity)
    {
        if (entity.seb is not { } seb || entity.mapChip is not { } chip || Data.mapChipData[chip.dataId].category != MapChipData.CATEGORY_BUILDING)
            return -1;
        return GetDirSebLayer(seb.layer);
    }

    /// <summary>The sprite layer that shows a building facing a direction, and the other way round.</summary>
    public static int GetDirSebLayer(int dir) => dir switch
    {
        Direction.UP => 2,
        Direction.RIGHT => 1,
        Direction.DOWN => 0,
        Direction.LEFT => 3,
        _ => -1,
    };

    static bool IsBuildingType(int type) => (uint)type < 64 && (BuildingTypes >> type & 1) != 0;
}
