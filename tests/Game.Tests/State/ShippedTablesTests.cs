using ContentBuilder.Tables;

namespace Town.Tests;

/// <summary>The state rules on the tables that the game ships with.</summary>
public sealed class ShippedTablesTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    public ShippedTablesTests() => Load();

    AppData Game => fixture_.Game;

    public void Dispose() => fixture_.Dispose();

    static void Load()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Town.slnx")))
            folder = folder.Parent!;
        var archive = new JarWriter();
        foreach (var table in new TableSet(Path.Combine(folder.FullName, "content", "tables")).Tables)
            archive.Add(table.Name + ".txt", table.Build());
        int count = 0;
        Town.Data.instance.Load(archive.ToByteArray(), ref count);
    }

    [Fact]
    public void EveryScriptAsksForWhatIsThere() => Assert.Empty(ScriptChecker.Check());

    [Fact]
    public void TheProgressOfEveryTableComesBack()
    {
        fixture_.NewGame();
        foreach (var (table, _) in Game.GetDataList())
            foreach (var record in table)
                if (record is { id: var id } && id % 3 == 0)
                    record.Find(true);
        fixture_.RunMonths(3);
        Game.SyncSaveGame();
        byte[][] before = Progress();

        fixture_.Restart();
        Load();
        Assert.Equal(SaveRecovery.Result.Loaded, new SaveRecovery(Game).ContinueGame());

        Assert.Equal(22, before.Length);
        Assert.Equal(before, Progress());
    }

    byte[][] Progress()
    {
        var save = AppData.NewGameSave();
        Game.SerializeData(Game.GetDataList(), save, false);
        return [.. Game.GetDataList().Select(entry => save.bins![entry.Slot]!)];
    }
}
