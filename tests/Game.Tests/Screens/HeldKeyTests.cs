namespace Town.Tests;

/// <summary>Keys of the title that mean something else after five seconds.</summary>
public sealed class HeldKeyTests : IDisposable
{
    readonly FormManagerBase? before_ = FormManagerBase.instance_;
    readonly GameFixture game_ = new();
    readonly bool offline_ = VeltaBase.OfflineMode;

    public HeldKeyTests()
    {
        VeltaBase.SetOfflineMode(false);
        Config.HOST_SUPPORT = "https://support.test/";
        FormManager.ResetForTests();
        AppData.formMan_ = FormManager.GetInstance();
        FormManager.GetInstance().Push(game_.Game.frmTitle_!);
        Canvas.GetInstance().SetSoftLabel(Canvas.SOFT_KEY_2, AppData.softLabels_[AppData.SOFT_SYURYOU]);
    }

    public void Dispose()
    {
        VeltaBase.SetOfflineMode(offline_);
        FormManager.ResetForTests();
        FormManagerBase.instance_ = before_;
        game_.Dispose();
    }

    void Hold(int id, int millis)
    {
        var pad = GamePad.GetInstance();
        var key = new TouchComponent { id = id };
        pad.OnTouchEvent(new(TouchEvent.TYPE_DOWN, key));
        game_.Host.Clock.UtcMilliseconds += millis;
        pad.OnTouchEvent(new(TouchEvent.TYPE_ON, key));
        pad.OnTouchEvent(new(TouchEvent.TYPE_LOST, key));
    }

    [Fact]
    public void The_web_key_leads_to_the_support()
    {
        Hold(GamePad.ID_WEB, 5000);
        Assert.Same(game_.Game.frmTitle_, FormManager.GetInstance().GetTopForm());
        Hold(GamePad.ID_WEB, 5001);
        Assert.IsType<SpForm>(FormManager.GetInstance().GetTopForm());
    }

    [Fact]
    public void The_exit_key_has_the_code_of_a_move_shown_everywhere()
    {
        var move = MyMigration.GetInstance();
        Hold(GamePad.ID_SOFT2, 5001);
        Assert.True(move.IsForced && !move.IsCodeShown);
        move.Begin("CODE");
        Assert.True(move.IsCodeShown);
    }
}
