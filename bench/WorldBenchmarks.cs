using BenchmarkDotNet.Attributes;
using ContentBuilder.Tables;
using Support;
using Town;
using VeltaLibrary;

namespace Bench;

/// <summary>
/// A town of 128 × 128 tiles with 3,000 buildings and 500 people. To reach: a step of 57 systems without work in 0.1 ms, the town packed in
/// 50 ms and read in 150 ms, nothing allocated by queries and component changes.
/// </summary>
[ShortRunJob]
[MemoryDiagnoser]
public class WorldBenchmarks
{
    const int Size = 128;

    readonly TestHost host_ = new();
    Entity person_ = null!;
    byte[] saved_ = null!;

    sealed class Idle : BaseSystem, IUpdateSystem
    {
        public bool NeedsUpdate(int frameCount) => enabled;
        public void Update(int frameCount) { }
    }

    [GlobalSetup]
    public void Setup()
    {
        Config.Create(typeof(MyConfig));
        Config.PRINT = false;
        var game = AppData.GetInstance();
        new SaveRecovery(game).LoadSystem();
        VeltaService.GetInstance().Init(AppData.APPLI_VERSION, "", "", null, VeltaBase.NETLEVEL_HIGH);
        var archive = new JarWriter();
        foreach (var table in new TableSet(Path.Combine(Repository.Root, "content", "tables")).Tables)
            archive.Add(table.Name + ".txt", table.Build());
        int count = 0;
        Data.instance.Load(archive.ToByteArray(), ref count);
        game.InitGameData();
        game.NewGame(0, true);
        int land = Array.FindIndex(Data.mapChipData, chip => chip?.type == MapChipData.TYPE_LAND);
        int house = Array.FindIndex(Data.mapChipData, chip => chip?.type == MapChipData.TYPE_HOUSE && chip.hasBuildingData());

        World.ResetWorld();
        var world = World.world;
        // The systems of a town ask for about forty subsets.
        for (int type = 0; type < ComponentType.Counts; type++)
            world.GetSubSet(Filter.And(type, ComponentType.Position));
        var map = world.CreateMap(Size, Size, 48, 23, 24, 24, null).map;
        for (int i = 0; i < Size * Size; i++)
            map.mapChips[i / Size][i % Size] = world.CreateMapChip(i % Size, i / Size, 0, 4, 1, 0, 0, 7, 24, 24, false, land, 0);
        for (int i = 0; i < 3000; i++)
            world.CreateBuilding(i % Size, i / Size, 0, 5, 1, -1, 5, 24, 24, false, house, 0, false);
        for (int i = 0; i < 500; i++)
            person_ = world.CreateHuman(1, i * 5, 0, i * 5, 0, true, false, 0);
        world.entityManager.UpdateSerializationEntities();
        saved_ = Pack();
        for (int i = 0; i < 57; i++)
            world.AddSystem(new Idle());
    }

    [GlobalCleanup]
    public void Cleanup() => host_.Dispose();

    [Benchmark]
    public void Step() => World.world.Update(0);

    [Benchmark]
    public void AddAndRemoveComponent() => person_.AddGarbage(5).RemoveGarbage();

    [Benchmark]
    public int WalkSubset()
    {
        int sum = 0;
        foreach (var person in World.world.GetSubSet(buildings_).entities)
            sum += person.cell.xi;
        return sum;
    }

    readonly IFilter buildings_ = Filter.And(ComponentType.Building, ComponentType.Position);

    [Benchmark]
    public byte[] Pack()
    {
        using var os = new ByteArrayOutputStream();
        World.world.entityManager.UpdateSerializationEntities();
        World.world.entityManager.Serialize(os);
        return os.ToByteArray();
    }

    /// <summary>Runs in a process of its own, so it may replace the town.</summary>
    [Benchmark]
    public int Read()
    {
        World.ResetWorld();
        using var stream = new ByteArrayInputStream(saved_);
        World.world.entityManager.Deserialize(stream);
        return World.world.entityManager.entitiesCount;
    }
}
