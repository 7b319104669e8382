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
}
