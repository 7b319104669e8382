namespace Town.Tests;

public sealed class EventTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    public EventTests() => fixture_.NewGame();

    AppData Game => fixture_.Game;

    public void Dispose() => fixture_.Dispose();

    [Fact]
    public void AScriptPaysWaitsOverASaveAndGoesOn()
    {
        Town.Data.eventData[7].execScript = [[8, 500], [46, 40], [36, 3, 2], [8, -100]];
        Game.ExecEvent(7);
        Assert.Equal(550, Game.GetMoney());
        for (int frame = 0; frame < 30; frame++)
            Game.UpdateDelayEvents();
        Game.SyncSaveGame();

        fixture_.Restart();
        new SaveRecovery(Game).ContinueGame();
        for (int frame = 0; frame < 9; frame++)
            Game.UpdateDelayEvents();
        Assert.Equal((550L, 0L), (Game.GetMoney(), Game.GetHaveItem(3)));
        Game.UpdateDelayEvents();

        Assert.Equal((450L, 2L), (Game.GetMoney(), Game.GetHaveItem(3)));
        Assert.True(Game.delayEvents_.IsEmpty());
        Assert.True(Town.Data.eventData[AppData.EVENT_GET_ITEM].isExecuted);
        Assert.True(Town.Data.eventData[AppData.EVENT_SAD_EVENT].isExecuted);
    }

    [Theory]
    [InlineData(new[] { 8, 50, 4 }, true)]
    [InlineData(new[] { 8, 50, 0 }, false)]
    [InlineData(new[] { 0, 1, 4 }, true)] // the first year
    [InlineData(new[] { 10, 3, 5, 1 }, true)]
    [InlineData(new[] { 6, 0 }, true)]
    [InlineData(new[] { 6, 4 }, true)] // the test's clock stands on a Wednesday
    [InlineData(new[] { 17, 0, 1 }, false)] // no buildings: nothing to count
    [InlineData(new[] { 41, 1, 3 }, true)]
    [InlineData(new[] { 61, 0, 2 }, false)]
    [InlineData(new[] { 14 }, false)]
    [InlineData(new[] { 87, 0, 1 }, false)]
    [InlineData(new[] { 11, 9999 }, false)]
    public void ConditionsMeasureTheGame(int[] term, bool expected) =>
        Assert.Equal(expected, Game.CheckTerm([term], true));

    [Fact]
    public void AMistakeInAScriptIsToldOnceAndSkipped()
    {
        Config.PRINT = true;
        Town.Data.eventData[7] = GameFixture.Event(7, [[36, 4000, 1, 1]], [[36, 4000, 1], [10, 9, 1], [36], [8, 7]]);

        for (int frame = 0; frame < 3; frame++)
            Assert.False(Game.CheckTerm(7, true));
        Game.ExecEvent(7);

        Assert.Equal(57, Game.GetMoney());
        Assert.Single(fixture_.Host.Machine.LogLines, line => line.Contains("event 7, line 0, code 36"));
        Assert.Contains(fixture_.Host.Machine.LogLines, line => line.Contains("event 7, line 2, code 36: argument 1 is missing"));
    }

    [Fact]
    public void AnOverrideOfOneElementReplacesNoCommand()
    {
        Town.Data.eventData[7].execScript = [[8, 500], [77, 3]];

        Game.ExecEvent(7, [77], "", null);
        Assert.Equal(550, Game.GetMoney());
        Game.ExecEvent(7, [8, 100], "", null);
        Assert.Equal(650, Game.GetMoney());
    }

    [Fact]
    public void AnEventThatRunsOnceRunsAgainOnlyAfterItsMarkWasTakenOff()
    {
        Town.Data.eventData[7] = GameFixture.Event(7, [[6, 0]], [[8, 10]], once: true);
        Assert.True(Game.CheckTerm(7, false));
        Game.ExecEvent(7);
        Game.ExecEvent(7);
        Assert.Equal((60L, 1, false), (Game.GetMoney(), Town.Data.eventData[7].execNum, Game.CheckTerm(7, true)));

        Game.ExecuteScript([[77, 7]], null, 0, "", null);
        Game.ExecEvent(7);
        Assert.Equal((70L, 2), (Game.GetMoney(), Town.Data.eventData[7].execNum));
    }

    [Fact]
    public void FullChecksThatRaiseEachOtherEndAndWorkAgainLater()
    {
        Town.Data.eventData[7] = GameFixture.Event(7, [[6, 0]], [[8, 1], [79]]);

        Game.ExecEvent(7);
        long first = Game.GetMoney();
        Game.ExecEvent(7);

        Assert.Equal(50 + 4, first);
        Assert.Equal(first + 4, Game.GetMoney());
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void AnEventRunsOnlyInItsTowns(int mode, bool runs)
    {
        Town.Data.eventData[7] = GameFixture.Event(7, script: [[8, 1]]);
        GameForm.gameMode_ = mode;

        Game.ExecEvent(7);

        Assert.Equal(runs, Town.Data.eventData[7].isExecuted);
    }

    [Theory]
    [InlineData(new[] { 8, -300 }, true, "お金 300万")]
    [InlineData(new[] { 9, -5 }, false, "ﾀﾞｲﾔ -5個")]
    [InlineData(new[] { 36, 3, 2 }, true, "ｱｲﾃﾑ「りんご」2個")]
    [InlineData(new[] { 65, 12345 }, true, "個人で街ﾎﾟｲﾝﾄを12,345")]
    [InlineData(new[] { 1, 2 }, true, "")]
    public void RewardsReadAsShortTexts(int[] command, bool abs, string text) => Assert.Equal(text, Game.GetScriptText(command, abs));
}
