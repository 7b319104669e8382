namespace Town;

/// <summary>The grid of the town: what stands on a cell. Cells outside the map hold nothing.</summary>
public partial class MapSystem : BaseSystem, IInitSystem
{
    public const int STEP_X = 24;
    public const int STEP_Y = 24;
    public const int SIZE_W = 48;
    public const int SIZE_H = 23;

    public const int TYPE_GROUND = 0;
    public const int TYPE_WATER = 1;
    public const int TYPE_GRASS = 2;
    public const int TYPE_ROAD = 3;
    public const int TYPE_SAND = 4;
    public const int TYPE_ROCK = 5;
    public const int TYPE_VOLCANO = 6;
    public const int TYPE_SNOW = 7;
    public const int TYPE_SWAMP = 8;
    public const int TYPE_SNOW_SOIL = 9;
    public const int TYPE_DESERT_SOIL = 10;
    public const int TYPE_VOLCANO_SOIL = 11;
    public const int TYPE_ROCKY_SOIL = 12;
    public const int TYPE_SWAMP_SOIL = 13;
    public const int TYPE_GRASSLAND_SOIL = 14;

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
    public static Entity? GetMapChipBuild(MapComponent map, int xi, int yi) => GetStanding(map, xi, yi).Chip;

    /// <summary>The same with its kind.</summary>
    internal static StandingChip GetStanding(MapComponent map, int xi, int yi)
    {
        if ((uint)xi >= (uint)map.width || (uint)yi >= (uint)map.height)
            return StandingChip.None;
        int number = yi * map.width + xi;
        if (!map.standing.TryGet(number, out var chip))
            map.standing.Keep(number, chip = FindStanding(map.mapChips[yi][xi]));
        return chip;
    }

    static StandingChip FindStanding(Entity? ground)
    {
        if (ground?.cell is not { } cell)
            return StandingChip.None;
        if (cell.children is { } children)
            for (int i = 0; i < children.Count; i++)
                if (children[i] is var child && child.IsAlive() && child.mapChip is { } chip && chip.GetData().type is var type && IsBuildingType(type))
                    return new(child, chip.dataId, type, false);
        return ground.mapChip is { } kind ? new(ground, kind.dataId, kind.GetData().type, true) : new(ground, -1, -1, true);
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
        StandingChips.Forget();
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

    /// <summary>The first chip of a type that stands on a cell.</summary>
    public static Entity? GetMapChipTypeOf(int xi, int yi, int type)
    {
        var map = World.world.map!;
        if (GetStanding(map, xi, yi) is { IsGround: false } top && top.Type == type)
            return top.Chip;
        return GetMapChip(map, xi, yi, false)?.cell is { children: not null } cell ? cell.SearchChildHasMapChipTypeOf(type) : null;
    }

    public static Entity? GetNeighborMapChip(MapComponent map, int xi, int yi, int dir) =>
        GetMapChipBuild(map, xi + Direction.OFFSETS[dir].x, yi + Direction.OFFSETS[dir].y);

    public static bool CheckLocationInRange(MapComponent map, int xi, int yi, int width, int height) =>
        xi >= 0 && yi >= 0 && xi + width - 1 < map.width && yi + height - 1 < map.height;

    public static void SetMapChip(MapComponent map, int xi, int yi, Entity chip)
    {
        if (!CheckLocationInRange(map, xi, yi, 1, 1))
            return;
        map.mapChips[yi][xi] = chip;
        StandingChips.Forget();
    }

    /// <summary>How high something lies that is put on a chip.</summary>
    public static int GetHeight(Entity? entity)
    {
        if (entity?.mapChip is not { } chip)
            return 0;
        int height = chip.data.height + Numeric.ToInt(entity.position?.y ?? 0);
        if (entity.cell?.children is { } children)
            for (int i = 0; i < children.Count; i++)
                if (children[i].IsAlive() && children[i].mapChip is { } child)
                    height += child.data.height;
        return height;
    }

    public static void DestroyChildren(Entity? ground) => CellSystem.DestroyChildren(ground);
    public static void DestroyChildren(MapComponent map, int xi, int yi) => DestroyChildren(GetMapChipBuild(map, xi, yi));

    /// <summary>Clears cells without destroying what stood on them.</summary>
    public static void RemoveChildren(IEnumerable<Vector2D<int>> cells)
    {
        foreach (var cell in cells)
            if (GetMapChip(cell, false) is { } ground && ground.IsAlive())
                while (ground.cell?.children is { Count: > 0 } children)
                {
                    var child = children[0];
                    if (!CellSystem.RemoveChild(ground, child))
                        children.Remove(child);
                }
    }

    public static bool IsTerritory(Vector2D<int> location) => GetMapChipBuild(location) is { hasTerritory: true };

    public static bool HasMaterial(Vector2D<int> location) => false;

    /// <summary>The image that shows a kind from its front or its back.</summary>
    public static int GetDirImgId(int dataId, int dir)
    {
        var data = Data.mapChipData[dataId];
        bool back = dir is Direction.UP or Direction.LEFT && data.rotation == MapChipData.ROTATION_4_WAY && data.revImage != NoImage;
        return back ? data.revImage : data.img;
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

    const int NoImage = 999;

    static bool IsBuildingType(int type) => (uint)type < 64 && (BuildingTypes >> type & 1) != 0;
}
