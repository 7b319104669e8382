namespace Town.Tests;

/// <summary>What the town tells the player: messages, hints and trophies.</summary>
public sealed class TownNewsTests : IDisposable
{
    readonly VisitTown town_ = new();

    public void Dispose() => town_.Dispose();

    static void Run(IUpdateSystem system, int steps)
    {
        for (int i = 0; i < steps; i++)
            system.Update(0);
    }

    static string? Shown => PopUpSystem.stackDataList_.FirstOrDefault()?.Text;

    [Fact]
    public void MessagesAreShownOneAfterAnother()
    {
        var messages = new PopUpSystem();
        PopUpSystem.AddPopup("first", -1, 28, 80, -1);
        PopUpSystem.AddPopup("second", -1, 28, 80, -1);
        Run(messages, 79);
        Assert.Equal("first", Shown);
        PopUpSystem.InsertPopup("urgent", -1, -1, 5, -1);
        Run(messages, 5);
        Assert.Equal("first", Shown);
        Run(messages, 1);
        Assert.Equal("second", Shown);

        PopUpSystem.InsertPopup("stays", -1, -1, -1, -1);
        Run(messages, 500);
        Assert.Equal("stays", Shown);
        PopUpSystem.RemovePopup();
        Assert.Equal("second", Shown);
        messages.Init(World.world);
        Assert.False(PopUpSystem.ExsitPopup());
    }

    [Fact]
    public void HintsStayUntilTheirEndOrUntilTheyAreClosed()
    {
        Town.Data.tutorialData = RuleState.Rows(Hint(1, 2), Hint(1, 3), Hint(4, 5));
        Town.Data.eventData[1].isExecuted_ = Town.Data.eventData[2].isExecuted_ = true;
        var hints = new TutorialSystem();
        World.world.AddSystem(hints);
        hints.Init(World.world);
        Run(hints, 4);
        Assert.False(TutorialSystem.IsDisplayTutorial());
        Run(hints, 1);
        Assert.True(TutorialSystem.IsDisplayTutorial());
        Assert.Equal([true, false, false], Town.Data.tutorialData.Select(hint => hint.isEnd));

        hints.OnButtonTouch(Click(GameView.VALUE_TUTORIAL_COMPLETE_BUTTON | 1));
        Run(hints, 5);
        Assert.False(TutorialSystem.IsDisplayTutorial());

        static TutorialData Hint(int start, int end) => new() { startTermScript = [[11, start]], endTermScript = [[11, end]] };
    }

    static TouchEvent Click(int value) => new() { type = TouchEvent.TYPE_CLICK, component = new TouchComponent { id = GameView.ID_BUTTON, value = value } };

    [Fact]
    public void TrophiesAreAnnouncedUntilTheyAreReceived()
    {
        Town.Data.trophyData = RuleState.Rows(Trophy(), Trophy(11, 1), Trophy(), Trophy(11, 2));
        Town.Data.trophyData[2].state_ = BaseData.STATE_UNFOUND;
        Town.Data.eventData[1].isExecuted_ = true;
        var banners = new TrophyGetDrawSystem();
        banners.Init(World.world);
        Run(banners, 100);
        Assert.Equal([0, 1], banners.Announced);
        Assert.Equal([true, true, false, false], Town.Data.trophyData.Select(trophy => trophy.IsReceivable));

        Run(banners, 50);
        Town.Data.trophyData[0].ChangeComplete();
        Run(banners, 100);
        Assert.Equal([1], banners.Announced);
        Run(banners, 1);
        Assert.Empty(banners.Announced);

        static TrophyData Trophy(params int[] condition) => new() { state_ = BaseData.STATE_FOUND, clearCond = condition.Length == 0 ? [] : [condition] };
    }
}
