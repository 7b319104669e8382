namespace Town.Tests;

/// <summary>The wheel that a visitor brings.</summary>
public sealed class VisitorWheelTests : IDisposable
{
    const int LongEnough = 400;

    readonly WindowFixture fixture_ = new();
    readonly Keypad keys_ = new();

    public VisitorWheelTests() => Canvas.GetInstance().CurrentKeypad = keys_;

    public void Dispose()
    {
        Canvas.GetInstance().CurrentKeypad = null;
        fixture_.Dispose();
    }

    [Fact]
    public void The_player_stops_it_and_gets_one_gift_of_that_visitor()
    {
        Town.Data.happeningSlotData = RuleState.Rows(
            new HappeningSlotData { name = "9", type = HappeningSlotData.TYPE_ANGEL, rate = 3, execScript = [[9, 9]] },
            new HappeningSlotData { name = "4", type = HappeningSlotData.TYPE_DEVIL, rate = 2, execScript = [[9, 4]] });
        int before = fixture_.Game.GetCoin();
        var window = fixture_.Open(SubForm.MakeHappeningSlot(HappeningSlotData.TYPE_DEVIL));
        Run(window);
        Assert.Equal(before, fixture_.Game.GetCoin());

        keys_.Press(Canvas.KEY_SELECT);
        keys_.DecideKeyState();
        window.Update();
        keys_.Release(Canvas.KEY_SELECT);
        keys_.DecideKeyState();
        Run(window);
        Assert.True(WindowFixture.HasLeft(window));
        Assert.Equal(before + 4, fixture_.Game.GetCoin());
    }

    [Fact]
    public void A_visitor_without_gifts_brings_no_wheel()
    {
        Town.Data.happeningSlotData = [];
        Assert.True(WindowFixture.HasLeft(fixture_.Open(SubForm.MakeHappeningSlot(HappeningSlotData.TYPE_ANGEL))));
    }

    static void Run(SubForm window)
    {
        for (int i = 0; i < LongEnough && !WindowFixture.HasLeft(window); i++)
            window.Update();
    }
}
