namespace Town.Tests;

/// <summary>A small town without systems: a world whose ground a test draws in text, and what it puts on it.</summary>
sealed class TownGround : IDisposable
{
    public const int Grass = 0, Water = 1, Shop = 2, Road = 3, Smoke = 4, Smoke2 = 5, Pavement = 6;

    readonly RuleState state_ = new();

    public TownGround(params string[] rows)
    {
        var chips = new MapChipData[160];
        chips[Grass] = new() { movementCost = 5 };
        chips[Water] = new() { type = MapChipData.TYPE_WATER, flag_ = MapChipData.FLAG_NO_TRAFFIC };
        chips[Shop] = new() { type = MapChipData.TYPE_BUILDING, category = MapChipData.CATEGORY_BUILDING, movementCost = 9 };
        chips[Road] = new() { type = MapChipData.TYPE_ROAD_WAY, category = MapChipData.CATEGORY_ETC, sizeWidth = 2, sizeHeight = 2 };
        chips[Smoke] = new() { type = MapChipData.TYPE_HIDE, randomChip = 7050, sizeWidth = 1, sizeHeight = 1, img = 40 };
        chips[Smoke2] = new() { type = MapChipData.TYPE_HIDE, randomChip = 7050, sizeWidth = 3, sizeHeight = 2, img = 41 };
        chips[Pavement] = new() { type = MapChipData.TYPE_FLOOR };
        chips[159] = new() { img = 99 };
        Town.Data.mapChipData = RuleState.Rows(chips);

        World.ResetWorld();
        int height = rows.Length;
        int width = height > 0 ? rows[0].Length : 0;
        World.world.CreateMap(width, height, 48, 23, 24, 24, null);
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                SetGround(x, y, rows[y][x] == '~' ? Water : Grass);
    }

    public RuleState State => state_;

    public MapComponent Map => World.world.map!;

    public Entity SetGround(int x, int y, int chip) => Map.mapChips[y][x] = World.world.CreateMapChip(x, y, 0, 9, 0, 0, 0, 0, 24, 24, false, chip, 0);

    /// <summary>Puts generated ground on the map, as the map system does.</summary>
    public Map Lay(Map map)
    {
        for (int y = 0; y < map.chips.Length; y++)
            for (int x = 0; x < map.chips[y].Length; x++)
                if (map.chips[y][x].Length > 4)
                    SetGround(x, y, map.chips[y][x][4]);
        return map;
    }

    /// <summary>Puts a chip on its cells. A building turns its entrance to <paramref name="dir"/>; a road shows the shape <paramref name="frame"/>.</summary>
    public Entity Place(int chip, int x, int y, int width, int height, int dir = Direction.DOWN, int frame = 0)
    {
        var entity = World.world.CreateEntity(0, false)
            .AddCell(x + width - 1, y + height - 1, null, null)
            .AddSeb(19, 0, frame, MapSystem.GetDirSebLayer(dir))
            .AddMapChip(chip)
            .AddMapChipRect(x, y, width, height);
        // The game links a building to each of its cells.
        for (int i = x; i < x + width; i++)
            for (int j = y; j < y + height; j++)
                CellSystem.AddChild(Map.mapChips[j][i], entity);
        return entity;
    }

    public MapChipNodeGraph Graph(int type) => new(type, Map.width, Map.height, World.world, type);

    public void Dispose()
    {
        World.ResetWorld();
        state_.Dispose();
    }
}
