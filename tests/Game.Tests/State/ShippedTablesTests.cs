namespace Town.Tests;

/// <summary>The state rules on the tables that the game ships with.</summary>
public sealed class ShippedTablesTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    public ShippedTablesTests() => ShippedContent.LoadTables();

    AppData Game => fixture_.Game;

    public void Dispose() => fixture_.Dispose();

    [Fact]
    public void ASecondNewGameInOneRunBeginsLikeTheFirst()
    {
        byte[] archive = ShippedContent.Tables();
        Encrypter.Encode(archive, MyConfig.GetSaveKey());
        fixture_.Host.AddContent("xls.dat", archive);
        int count = 0;
        Game.LoadXls(ref count);
        Assert.Equal(45, count);
        fixture_.NewGame();
        byte[][] first = Progress();

        foreach (var (table, _) in Game.GetDataList())
            foreach (var record in table)
                record?.Find(true);
        Town.Data.eventData[0].AddExeCount();
        Assert.NotEqual(first, Progress());
        fixture_.NewGame();

        Assert.Equal(first, Progress());
    }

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
        ShippedContent.LoadTables();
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
