namespace Town.Tests;

/// <summary>A meadow of 20 × 20 cells before a camera, with pictures of one colour: 0 is a cell, 1 a lot of two by two cells, 2 has three frames.</summary>
sealed class Stage : IDisposable
{
    const int Size = 20;

    readonly TownGround ground_ = new(Enumerable.Repeat(new string('.', Size), Size).ToArray());
    readonly CellCullingSystem culling_ = new();
    readonly RenderSystem render_ = new();

    public Stage()
    {
        var folder = Sketch.MakeFolder(Sketch.MakeImage(96, 96),
            (0, [new() { Frame = 0, TexId = 0, W = 48, H = 23 }]),
            (1, [new() { Frame = 0, TexId = 0, W = 96, H = 60, X = -24, Y = -36 }]),
            (2, [new() { Frame = 0, TexId = 0, W = 20, H = 20 }, new() { Frame = 2, TexId = 0, W = 20, H = 20 }]));
        foreach (int res in new[] { AppData.RSRES_CHIP, AppData.RSRES_BUILDING, AppData.RSRES_CHARA })
            Game.SetRecourceManager(res, folder);
        Town.Data.mapChipData[11] = new() { id_ = 11 };
        Town.Data.mapChipData[17] = new() { id_ = 17 };
        Town.Data.buildingData = RuleState.Rows(new BuildingData { productionType = -1 });
        Game.frmGame_ = Form = new(0, false) { view_ = GameView.GetInstance() };
        Form.view_.SetSize(960, 480);
        Look(-480, 0);
        Game.SetSysSaveI(AppData.SYSSAVEI_DRAW_LEVEL, 1);
    }

    public AppData Game => ground_.State.Game;
    public GameForm Form { get; }
    public World World => World.world;
    public CellCullingSystem Culling => culling_;

    public void Look(int x, int y) => (Form.camX_, Form.camY_) = (x, y);

    /// <summary>Begins with what stands there now.</summary>
    public void Start()
    {
        culling_.Init(World);
        render_.Init(World);
    }

    public List<Entity> See()
    {
        culling_.LateUpdate();
        return World.visibleEntities;
    }

    /// <summary>The pictures of one entity only, in the order of drawing: those that stand still, then the others.</summary>
    public int[][] Draw(Entity entity)
    {
        World.visibleEntities.Clear();
        World.visibleEntities.Add(entity);
        Game.ClearZSortObjects();
        render_.LateUpdate();
        return [.. Game.GetZSortObjects(AppData.ZSOP_TYPE_STATIC), .. Game.GetZSortObjects(AppData.ZSOP_TYPE_DYNAMIC)];
    }

    public Entity Building(int x, int y, int width, int height, int type = MapChipData.TYPE_BUILDING)
    {
        Town.Data.mapChipData[TownGround.Shop].type = type;
        var building = World.CreateBuilding(x + width - 1, y + height - 1, 0, AppData.RSRES_BUILDING, 1, 0, -1, 24, 24, false, TownGround.Shop, Direction.UP, false)
            .AddMapChipRect(x, y, width, height);
        for (int i = x; i < x + width; i++)
            for (int j = y; j < y + height; j++)
                CellSystem.AddChild(ground_.Map.mapChips[j][i], building);
        return building;
    }

    public Entity Ground(int x, int y) => ground_.Map.mapChips[y][x]!;

    public Entity Walker(float x, float z) => World.CreateEntity(0, false)
        .AddPosition(x, 0, z, null).AddSeb(AppData.RSRES_CHARA, 2, 0, -1).AddCell((int)x / 24, (int)z / 24, null, null).AddDepth(0, 0).AddSpeed(0, 0, 0, null);

    public void Dispose() => ground_.Dispose();
}
