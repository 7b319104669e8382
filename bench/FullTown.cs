using System.Text;
using ContentBuilder.Maps;
using ContentBuilder.Tables;
using Support;
using Town;
using VeltaLibrary;

namespace Bench;

/// <summary>The town as large as it can grow, with every system: streets, 3,000 buildings of all kinds and 1,000 people.</summary>
sealed class FullTown
{
    const int Size = 128, Road = 6;
    const int Buildings = 3000, People = 1000;

    readonly TestHost host_ = new();

    public FullTown()
    {
        Config.Create(typeof(MyConfig));
        Config.PRINT = false;
        Game = AppData.GetInstance();
        new SaveRecovery(Game).LoadSystem();
        VeltaService.GetInstance().Init(AppData.APPLI_VERSION, "", "", null, VeltaBase.NETLEVEL_HIGH);
        string content = Path.Combine(Repository.Root, "content");
        var archive = new JarWriter();
        foreach (var table in new TableSet(Path.Combine(content, "tables")).Tables)
            archive.Add(table.Name + ".txt", table.Build());
        int count = 0;
        Data.instance.Load(archive.ToByteArray(), ref count);
        Game.InitGameData();
        Game.NewGame(0, true);
        // All the land is won.
        host_.AddContent("map/map_100_00.map", Encoding.UTF8.GetBytes(string.Join('\n',
            Enumerable.Range(0, Size).Select(x => string.Join('\t', Enumerable.Range(0, Size).Select(y => $"0,-1,-1,{x},{y},0"))))));

        FormManager.GetInstance().SetTargetFps(20);
        World.ResetWorld();
        Game.frmGame_ = new GameForm(GameForm.MODE_NORMAL, false) { view_ = GameView.GetInstance() };
        Game.frmGame_.view_.SetSize(1280, 800);
        World.world.AddSystems(Systems.CreateSystems());
        World.world.CreateMap(Size, Size, MapSystem.SIZE_W, MapSystem.SIZE_H, MapSystem.STEP_X, MapSystem.STEP_Y, null);
        World.world.Init(ref count);
        foreach (var person in HumanSystem.GetHumanList().ToArray())
            person.Destroy();
        Build();
        MoveIn();
    }

    public AppData Game { get; }

    public int BuildingCount { get; private set; }

    static void Place(MapChipData chip, int x, int y, int dir)
    {
        var (width, height) = dir is Direction.LEFT or Direction.RIGHT ? (chip.sizeHeight, chip.sizeWidth) : (chip.sizeWidth, chip.sizeHeight);
        ChipPlaceSystem.PlaceChip(x, y, dir, chip, CellUtil.GetRange(x, y, width, height, dir), false, false, false, -1, -1, false, ChipPlaceSystem.CONSUME_TYPE_INIT);
    }

    /// <summary>A street, two rows of buildings with their doors to it, and so on.</summary>
    void Build()
    {
        for (int y = 1; y < Size - 4; y += 5)
            for (int x = 0; x < Size; x++)
                Place(Data.mapChipData[Road], x, y, Direction.DOWN);
        for (int x = 2; x < Size; x += 25)
            for (int y = 0; y < Size; y++)
                if (y % 5 != 1)
                    Place(Data.mapChipData[Road], x, y, Direction.DOWN);

        var houses = Kinds(MapChipData.TYPE_HOUSE);
        var others = Kinds(MapChipData.TYPE_BUILDING).Concat(Kinds(MapChipData.TYPE_OFFICE)).ToArray();
        for (int y = 2; y < Size - 5; y += 5)
            for (int x = 0; x < Size && BuildingCount < Buildings; x++)
            {
                if ((x - 2) % 25 == 0)
                    continue;
                Place(Next(houses, others), x, y, Direction.UP);
                Place(Next(houses, others), x, y + 2, Direction.DOWN);
                BuildingCount += 2;
            }
    }

    MapChipData Next(MapChipData[] houses, MapChipData[] others) =>
        BuildingCount / 2 % 3 == 0 ? houses[BuildingCount / 6 % houses.Length] : others[BuildingCount / 2 % others.Length];

    static MapChipData[] Kinds(int type) =>
        [.. Data.mapChipData.Where(chip => chip != null && chip.type == type && chip.hasBuildingData() && chip.sizeWidth == 1 && chip.sizeHeight == 1)];

    void MoveIn()
    {
        var homes = BuildingSystem.GetBuildingList().Where(building => building.mapChip.GetData().type == MapChipData.TYPE_HOUSE).ToArray();
        for (int i = 0; i < People; i++)
        {
            var home = homes[i % homes.Length];
            HumanSystem.CreateHuman(1 + i % (Data.charaData.Length - 1), home.cell.xi, home.cell.yi, true);
        }
    }

    /// <summary>A step of the town, with its clock.</summary>
    public void Step()
    {
        Tick();
        World.world.Update(0);
    }

    public void Tick()
    {
        host_.Clock.UtcMilliseconds += 50;
        Game.AddGameTime(Game.GetAddTime());
        if (Game.GetGameTime() >= 86_400)
        {
            Game.AddGameTime(-86_400);
            Game.SetMonth((Game.GetMonth() + 1) % 12);
        }
        Game.ClearZSortObjects();
    }
}
