namespace Town.Tests;

public sealed class TownClockTests : IDisposable
{
    readonly GameFixture fixture_ = new();
    readonly GameForm form_;

    public TownClockTests()
    {
        fixture_.NewGame();
        Game.SetSysSaveL(AppData.SYSSAVEL_MONEY_MAX, 99_999);
        form_ = new(GameForm.MODE_NORMAL, false)
        {
            apdat_ = Game,
            canvas_ = Canvas.GetInstance(),
            formMan_ = FormManager.GetInstance(),
            view_ = GameView.GetInstance(),
            pad_ = GamePad.GetInstance(),
        };
        Game.frmGame_ = form_;
        PopUpSystem.stackDataList_.Clear();
    }

    AppData Game => fixture_.Game;

    public void Dispose()
    {
        PopUpSystem.stackDataList_.Clear();
        fixture_.Dispose();
    }

    [Theory]
    [InlineData(0, 3, 1, 3)]
    [InlineData(2, 3, 3, 3)]
    [InlineData(11, 3, 0, 4)]
    public void MonthsAndYearsFollowEachOther(int month, int year, int nextMonth, int nextYear)
    {
        Game.SetMonth(month);
        Game.SetSysSaveI(AppData.SYSSAVEI_YEAR, year);
        Game.SetSysSaveI(AppData.SYSSAVEI_YEAR_STAMINA_CHECK, 0);
        Game.SetSaveI(AppData.SAVEI_TIME, 86_399 - 18);
        form_.ProgressTime(18, 0);
        Assert.Equal((month, year, 86_399), (Game.GetMonth(), Game.GetYear(), Game.GetGameTime()));

        Game.ClearAutoSave();
        form_.ProgressTime(18, 1);
        Assert.Equal((nextMonth, nextYear, 17), (Game.GetMonth(), Game.GetYear(), Game.GetGameTime()));
        Assert.True(Game.IsSetAutoSave());
        Assert.Equal(nextYear - year, Game.GetSysSaveI(AppData.SYSSAVEI_YEAR_STAMINA_CHECK));
        Assert.Equal(1, Game.GetPlayTimeFrame());
        Assert.Equal(2, PopUpSystem.stackDataList_.Count);
    }

    [Fact]
    public void A_visit_ends_once_when_its_time_is_over()
    {
        Game.SetSaveI(AppData.SAVEI_HAPPENING_CHARA, HappeningSlotData.TYPE_DEVIL);
        Game.SetSaveI(AppData.SAVEI_HAPPENING_CHARA_TIME, 20);
        form_.ProgressTime(18, 0);
        Assert.Equal((HappeningSlotData.TYPE_DEVIL, 2), (Game.GetSaveI(AppData.SAVEI_HAPPENING_CHARA), Game.GetSaveI(AppData.SAVEI_HAPPENING_CHARA_TIME)));
        form_.ProgressTime(18, 0);
        form_.ProgressTime(18, 0);
        Assert.Equal((-1, 0), (Game.GetSaveI(AppData.SAVEI_HAPPENING_CHARA), Game.GetSaveI(AppData.SAVEI_HAPPENING_CHARA_TIME)));
    }

    [Fact]
    public void AnEventWaitsOnlyOnce()
    {
        form_.AddStackEvent(5);
        form_.AddStackEvent(5, 3, 4);
        form_.AddStackEvent(6, 3, 4);
        Assert.Equal([[5], [6, 3, 4]], form_.stackEvents_);
    }

    [Theory]
    [InlineData(20, 1, 1, 0)]
    [InlineData(17, 17, 18, 0)]
    [InlineData(13, 13, 16, 0)]
    [InlineData(11, 1, 2, 1)]
    public void SlowMachinesGetMoreStepsAFrame(int framesASecond, int frames, int steps, int isSlow)
    {
        var boost = new FpsBoost();
        long now = 1_000_000;
        // Five full seconds; the last frame closes the fifth.
        for (int second = 0; second < 6; second++, now += 1001)
            for (int frame = 0; frame < framesASecond; frame++)
                boost.CheckFpsBoost(now + frame);
        Assert.Equal((frames, steps), (boost.FrameSkipList.Length, boost.FrameSkipList.ToArray().Sum()));
        Assert.Equal(isSlow == 1 || framesASecond < 15, boost.frameSkip_);
        int total = 0;
        for (int frame = 0; frame < frames; frame++)
            total += boost.GetFpsSkipNum();
        Assert.Equal(steps, total);
    }
}
