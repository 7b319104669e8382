using BenchmarkDotNet.Attributes;
using ContentBuilder.Tables;
using Support;
using Town;
using VeltaLibrary;

namespace Bench;

/// <summary>The saves of a game on the shipped tables, still without a town, and one test of all its events.</summary>
[ShortRunJob]
[MemoryDiagnoser]
public class StateBenchmarks
{
    readonly TestHost host_ = new();
    AppData game_ = null!;

    [GlobalSetup]
    public void Setup()
    {
        Config.Create(typeof(MyConfig));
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
    }

    [GlobalCleanup]
    public void Cleanup() => host_.Dispose();

    [Benchmark]
    public void SaveSystem() => game_.SaveSystem();

    [Benchmark]
    public void SaveGame() => game_.SyncSaveGame();

    [Benchmark]
    public int TestAllEvents()
    {
        int due = 0;
        for (int id = 0; id < Data.eventData.Length; id++)
            if (game_.CheckTerm(id, true))
                due++;
        return due;
    }

    /// <summary>A frame's sprites come in row by row, so nearly in order.</summary>
    [Benchmark]
    public void SortSprites()
    {
        game_.ClearZSortObjects();
        for (int i = 0; i < 5000; i++)
            game_.InsertZSortObject(-1, 0, i * 30 + i * 7919 % 2000, 0, 0, 0, 0, 0, 255, -1);
        game_.Zsort();
    }
}
