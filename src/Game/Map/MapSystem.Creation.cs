namespace Town;

/// <summary>Lays the ground of a town.</summary>
public partial class MapSystem
{
    const int WaterEdgeSprite = 2;
    const int CliffSprite = 3;
    const int Sea = 31;
    const int River = 32;

    /// <summary>The picture of a cliff by type of ground.</summary>
    public static readonly int[] SIDE_IMGS = [37, 37, 37, 37, 37, 79, 78, 80, 37, 80, 37, 78, 79, 37, 37];

    /// <summary>The ways to the neighbours of a cell: the four sides, then the four corners between them.</summary>
    public static readonly Vector2D<int>[] DIRECT = [new(0, -1), new(1, 0), new(0, 1), new(-1, 0), new(1, -1), new(1, 1), new(-1, 1), new(-1, -1)];

    /// <summary>The shore by the sides on which land lies.</summary>
    public static readonly int[] WATER_EDGE_SIDE_LAYERS = [19, 11, 12, 8, 13, 5, 9, 3, 14, 7, 6, 2, 10, 1, 4, 0];

    public static readonly int[] WATER_EDGE_CORNER_LAYERS = [16, 17, 18, 15];

    MapComponent map_ = null!;

    public int width => map_.width;
    public int height => map_.height;

    public void Init(World world)
    {
        map_ = world.map!;
        Generate(() => world.isLoaded, CreateMap);
        if (!world.HasSystem(typeof(BuildingSystem)))
            return;
        var buildings = world.GetSystem<BuildingSystem>();
        buildings.InitActiveBuildingCache();
        buildings.UpdateActiveBuildingCache();
    }

    /// <summary>Throws the town away and lays out a new one, without cliffs and shores.</summary>
    public void ResetMap(World world)
    {
        World.RemoveEntityManager();
        map_ = world.map ?? world.CreateMap(128, 128, SIZE_W, SIZE_H, STEP_X, STEP_Y, null).map;
        Generate(() => false, generator => CreateGround(generator.Generate(width, height, false), false));
    }

    static void Generate(Func<bool> loaded, Action<BaseMapGenerator> createMap)
    {
        var generator = new CellularAutomatonMapGenerator();
        createMap(generator);
        generator.GenerateGroup();
        generator.GenerateBuild(loaded());
    }

    public void CreateMap(BaseMapGenerator generator) => CreateGround(generator.Generate(width, height, world.isLoaded), true);

    void CreateGround(Map layout, bool edges)
    {
        for (int yi = 0; yi < layout.chips.Length; yi++)
            for (int xi = 0; xi < layout.chips[yi].Length; xi++)
            {
                int[] chip = layout.chips[yi][xi];
                if (chip.Length <= 4)
                    continue;
                int level = layout.heights[yi][xi];
                int res = Data.mapChipData[chip[4]].GetResource();
                var ground = world.CreateMapChip(xi, yi, level >= 1 ? level * 20 - 10 : 0, res, chip[2], 0, 0, chip[1], map_.stepX, map_.stepZ, chip[3] == 0, chip[4], 0);
                if (edges)
                {
                    AddCliff(layout, xi, yi, ground, res);
                    if (chip[0] == TYPE_WATER && chip[1] is Sea or River)
                        AddShore(map_, ground, res, GetWaterEdgeIndex(layout, xi, yi));
                }
                SetMapChip(map_, xi, yi, ground);
            }
    }

    /// <summary>The side of raised ground. It carries the ground, so it stays when the ground changes.</summary>
    void AddCliff(Map layout, int xi, int yi, Entity ground, int res)
    {
        int[][] heights = layout.heights;
        int level = heights[yi][xi];
        int type = layout.chips[yi][xi][0];
        if (level <= 0 || xi >= width - 1 || yi >= height - 1 || heights[yi][xi + 1] >= level && heights[yi + 1][xi] >= level || (uint)type >= (uint)SIDE_IMGS.Length)
            return;
        var side = world.CreateMapChip(xi, yi, 0, res, CliffSprite, 0, level - 1, SIDE_IMGS[type], map_.stepX, map_.stepZ, false, ground.mapChip.dataId, 0);
        CellSystem.AddChild(side, ground);
    }

    static int GetWaterEdgeIndex(Map layout, int xi, int yi)
    {
        int index = 0;
        for (int i = 0; i < DIRECT.Length; i++)
        {
            int x = xi + DIRECT[i].x;
            int y = yi + DIRECT[i].y;
            if ((uint)y < (uint)layout.chips.Length && (uint)x < (uint)layout.chips[y].Length && layout.chips[y][x][0] != TYPE_WATER)
                index = AddEdge(index, i);
        }
        return index;
    }

    /// <summary>Notes land on a side or corner. A corner counts only when there is water on both sides of it.</summary>
    internal static int AddEdge(int index, int i) => i >= 4 && (index >> i - 4 & 1 | index >> (i + 1) % 4 & 1) != 0 ? index : index | 1 << i;

    /// <summary>Draws the shore of a water cell: one piece for all sides, one for each corner.</summary>
    internal static void AddShore(MapComponent map, Entity water, int res, int index)
    {
        if ((index & 15) != 0)
            Add(WATER_EDGE_SIDE_LAYERS[index & 15]);
        for (int i = 0; i < WATER_EDGE_CORNER_LAYERS.Length; i++)
            if ((index >> 4 + i & 1) != 0)
                Add(WATER_EDGE_CORNER_LAYERS[i]);

        void Add(int layer) => CellSystem.AddChild(water, World.world.CreateMapChip(water.cell.xi, water.cell.yi, 0, res, WaterEdgeSprite, layer, 0, -1,
            map.stepX, map.stepZ, true, water.mapChip.dataId, 1));
    }
}
