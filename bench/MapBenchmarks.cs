using BenchmarkDotNet.Attributes;
using ContentBuilder.Tables;
using Support;
using Town;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Bench;

/// <summary>
/// What a frame of a full town costs before it is drawn, at the widest zoom in a window of 1280 × 800: 3,000 buildings, 500 people.
/// To reach: 4 ms while the view moves, when everything is listed and coloured anew, and nothing allocated.
/// </summary>
[ShortRunJob]
[MemoryDiagnoser]
public class MapBenchmarks
{
    const int Size = 128;

    readonly TestHost host_ = new();
    MapChipColorSystem colors_ = null!;
    AppData game_ = null!;
    CellCullingSystem culling_ = null!;
    RenderSystem render_ = null!;

    [GlobalSetup]
    public void Setup()
    {
        Config.Create(typeof(MyConfig));
        Config.PRINT = false;
        game_ = AppData.GetInstance();
        new SaveRecovery(game_).LoadSystem();
        VeltaService.GetInstance().Init(AppData.APPLI_VERSION, "", "", null, VeltaBase.NETLEVEL_HIGH);
        var archive = new JarWriter();
        foreach (var table in new TableSet(Path.Combine(Repository.Root, "content", "tables")).Tables)
            archive.Add(table.Name + ".txt", table.Build());
        int count = 0;
        Data.instance.Load(archive.ToByteArray(), ref count);
        game_.InitGameData();
        game_.NewGame(0, true);
        game_.SetSysSaveI(AppData.SYSSAVEI_DRAW_LEVEL, 1);
        game_.AddGameTime(20 * 3600 - game_.GetGameTime());

        var ground = MakeSprite(48, 23, 0, 0);
        var building = MakeSprite(96, 90, -24, -67);
        var person = MakeSprite(18, 28, 0, -10);
        SetPictures(AppData.RSRES_CHIP, ground);
        SetPictures(AppData.RSRES_BUILDING, building);
        SetPictures(AppData.RSRES_CHARA, person);

        World.ResetWorld();
        var world = World.world;
        var map = world.CreateMap(Size, Size, 48, 23, 24, 24, null).map;
        for (int i = 0; i < Size * Size; i++)
            map.mapChips[i / Size][i % Size] = world.CreateMapChip(i % Size, i / Size, 0, AppData.RSRES_CHIP, 0, 0, 0, 1, 24, 24, false, 0, 0);
        int house = Array.FindIndex(Data.mapChipData, chip => chip?.type == MapChipData.TYPE_HOUSE && chip.hasBuildingData());
        for (int i = 0; i < 3000; i++)
        {
            int x = i % 60 * 2, y = i / 60 * 2 + 10;
            var chip = world.CreateBuilding(x + 1, y + 1, 0, AppData.RSRES_BUILDING, 0, 0, 5, 24, 24, false, house, 0, false).AddMapChipRect(x, y, 2, 2);
            for (int cell = 0; cell < 4; cell++)
                CellSystem.AddChild(map.mapChips[y + cell / 2][x + cell % 2], chip);
        }
        for (int i = 0; i < 500; i++)
            world.CreateHuman(1, i * 6, 0, i * 6, 0, true, false, 0);

        var form = new GameForm(0, false) { view_ = GameView.GetInstance() };
        game_.frmGame_ = form;
        form.view_.SetSize(1280, 800);
        form.scale_ = 50;
        (form.camX_, form.camY_) = (-form.GetGameWidth() / 2, 1536 - form.GetGameHeight() / 2);
        world.AddSystem(new LightingSystem());
        world.AddSystem(culling_ = new());
        world.AddSystem(colors_ = new());
        world.AddSystem(render_ = new());
        world.Init(ref count);
        world.Draw(null!);
        Frame();
    }

    static Seb MakeSprite(int width, int height, int x, int y)
    {
        var writer = new SebWriter(1);
        writer.Add(0, new() { Frame = 0, TexId = 0, W = width, H = height, X = x, Y = y });
        return new(writer.ToByteArray());
    }

    void SetPictures(int res, Seb sprite)
    {
        var sprites = new Seb[400];
        Array.Fill(sprites, sprite);
        game_.SetRecourceManager(res, new() { seb = sprites });
    }

    [GlobalCleanup]
    public void Cleanup() => host_.Dispose();

    [Benchmark]
    public int FrameWhileTheViewMoves()
    {
        colors_.ForceUpdate(1);
        return Frame();
    }

    [Benchmark]
    public int Frame()
    {
        World.world.LateUpdate();
        game_.ClearZSortObjects();
        return World.world.lastDrawCounts;
    }

    [Benchmark]
    public int Culling()
    {
        culling_.LateUpdate();
        return World.world.visibleEntities.Count;
    }

    [Benchmark]
    public void Listing()
    {
        render_.LateUpdate();
        game_.ClearZSortObjects();
    }
}
