using System.Text;
using BenchmarkDotNet.Attributes;
using ContentBuilder.Maps;
using ContentBuilder.Tables;
using Support;
using Town;
using VeltaLibrary;

namespace Bench;

/// <summary>The home town with all its systems, built up to 3,000 buildings and 500 people. All events tested once: under 1 ms.</summary>
[ShortRunJob]
[MemoryDiagnoser]
public class TownBenchmarks
{
    const int Size = 128;

    readonly TestHost host_ = new();
    AppData game_ = null!;

    [GlobalSetup]
    public void Setup()
    {
        Config.Create(typeof(MyConfig));
        Config.PRINT = false;
        game_ = AppData.GetInstance();
        new SaveRecovery(game_).LoadSystem();
        VeltaService.GetInstance().Init(AppData.APPLI_VERSION, "", "", null, VeltaBase.NETLEVEL_HIGH);
        string content = Path.Combine(Repository.Root, "content");
        var archive = new JarWriter();
        foreach (var table in new TableSet(Path.Combine(content, "tables")).Tables)
            archive.Add(table.Name + ".txt", table.Build());
        int count = 0;
        Data.instance.Load(archive.ToByteArray(), ref count);
        host_.AddContent("map/map_100_00.map", Encoding.UTF8.GetBytes(new MapPlan(Path.Combine(content, "maps", "map_100_00.txt")).Build()));
        game_.InitGameData();
        game_.NewGame(0, true);
        game_.frmGame_ = new GameForm(GameForm.MODE_NORMAL, false);

        World.ResetWorld();
        var world = World.world;
        world.AddSystems(Systems.CreateSystems());
        world.CreateMap(Size, Size, MapSystem.SIZE_W, MapSystem.SIZE_H, MapSystem.STEP_X, MapSystem.STEP_Y, null);
        world.Init(ref count);
        var kinds = Data.mapChipData.Where(chip => chip != null && chip.hasBuildingData()).Select(chip => chip.id).ToArray();
        for (int i = 0; i < 3000; i++)
            world.CreateBuilding(i % Size, i / Size, 0, 5, 1, -1, 5, 24, 24, false, kinds[i % kinds.Length], 0, false);
        for (int i = 0; i < 500; i++)
            world.CreateHuman(1 + (i % 50), i * 5, 0, i * 5, 0, true, false, 0);
    }

    [GlobalCleanup]
    public void Cleanup() => host_.Dispose();

    /// <summary>A full check, as at the end of a month.</summary>
    [Benchmark]
    public int TestAllEvents()
    {
        int due = 0;
        for (int id = 0; id < Data.eventData.Length; id++)
            if (game_.CheckTerm(id, true))
                due++;
        return due;
    }
}
