namespace Town.Tests;

public sealed class TownLoadingTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    public void Dispose()
    {
        GameForm.offscreen_?.Dispose();
        GameForm.offscreen_ = null;
        GameForm.booted_ = false;
        FormManager.ResetForTests();
        fixture_.Dispose();
    }

    /// <summary>No picture is there either: that alone doesn't keep the player waiting.</summary>
    [Fact]
    public void ATownThatDoesNotLoadIsNeitherPlayedNorSaved()
    {
        byte[] damaged = [1, 2, 3];
        var game = fixture_.Game;
        Town.Data.townRankData = [new TownRankData()];
        fixture_.NewGame();
        game.SyncSaveGame();
        RecordStore.WriteRecord(AppData.RS_SYSTEM, AppData.RSSYS_SAVE1, damaged);
        GameForm.booted_ = false;

        var form = game.frmGame_ = new GameForm(GameForm.MODE_NORMAL, true);
        game.SetAutoSave();
        form.Init();
        var forms = FormManager.GetInstance();
        for (int frame = 0; frame < 500 && forms.GetCurrentForm() != game.frmTitle_; frame++)
            form.Update();

        Assert.Same(game.frmTitle_, forms.GetCurrentForm());
        Assert.False(game.IsSetAutoSave());
        Assert.Null(game.save_);
        Assert.Equal(damaged, RecordStore.ReadRecord(AppData.RS_SYSTEM, AppData.RSSYS_SAVE1));
    }

    [Fact]
    public void ATownAtRestIsSavedWhenThePlayerLeavesAndAStoryIsNotCutInTwo()
    {
        var game = fixture_.Game;
        Town.Data.townRankData = [new TownRankData()];
        Town.Data.mapChipData = RuleState.Rows([.. Enumerable.Range(0, 300).Select(_ => new MapChipData { sizeWidth = 1, sizeHeight = 1 })]);
        fixture_.Host.AddContent("map/map_100_00.map", "0,-1,-1,0,0,0"u8.ToArray());
        fixture_.NewGame();
        game.SyncSaveGame();
        GameForm.booted_ = false;
        var form = game.frmGame_ = new GameForm(GameForm.MODE_NORMAL, false);
        FormManager.GetInstance().Push(form);
        form.Init();
        for (int frame = 0; frame < 500 && !form.IsPlayed; frame++)
            form.Update();
        Assert.True(form.IsPlayed);

        // A window tells that there are no pictures.
        Assert.False(SavesOnLeaving(2));
        FormManager.ResetForTests();
        form.formMan_ = FormManager.GetInstance();
        form.formMan_.Push(form);
        Assert.True(SavesOnLeaving(3));

        bool SavesOnLeaving(int rank)
        {
            byte[] before = RecordStore.ReadRecord(AppData.RS_SYSTEM, AppData.RSSYS_SAVE1)!;
            game.SetSaveI(AppData.SAVEI_TOWN_RANK, rank);
            form.Suspend();
            return !before.AsSpan().SequenceEqual(RecordStore.ReadRecord(AppData.RS_SYSTEM, AppData.RSSYS_SAVE1));
        }
    }
}
