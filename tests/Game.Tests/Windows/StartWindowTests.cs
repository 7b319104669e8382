namespace Town.Tests;

/// <summary>The first windows of a new mayor, and the notices.</summary>
public sealed class StartWindowTests : IDisposable
{
    readonly WindowFixture fixture_ = new();
    readonly Keypad keys_ = new();

    public StartWindowTests() => Canvas.GetInstance().CurrentKeypad = keys_;

    public void Dispose()
    {
        Canvas.GetInstance().CurrentKeypad = null;
        fixture_.Dispose();
    }

    void Step(SubForm window, int count)
    {
        for (int i = 0; i < count; i++)
        {
            keys_.DecideKeyState();
            window.Update();
        }
    }

    [Fact]
    public void Points_go_no_further_than_the_ability_and_the_supply_allow()
    {
        var points = new HeroPoints([50, 32, 90, 32, 32], [52, 90, 90, 90, 90]);
        for (int i = 0; i < 5; i++)
            points.Add(0);
        points.Add(2);
        points.TakeBack(3);
        Assert.Equal((52, 90, 32, 8), (points.GetValue(0), points.GetValue(2), points.GetValue(3), points.Left));
        for (int i = 0; i < 20; i++)
            points.Add(1);
        Assert.Equal((40, 0), (points.GetValue(1), points.Left));
        points.TakeBack(0);
        Assert.Equal((51, 1), (points.GetValue(0), points.Left));
    }

    [Theory]
    [InlineData(90, 0)]
    [InlineData(51, 5)]
    public void Chance_spends_all_that_the_abilities_can_take(int cap, int left)
    {
        var points = new HeroPoints([50, 50, 50, 50, 50], [cap, cap, cap, cap, cap]);
        for (int i = 0; i < 20; i++)
        {
            points.Roll();
            Assert.Equal(left, points.Left);
            Assert.Equal(HeroPoints.Given - left, points.Spent.Sum());
            Assert.All(points.Spent, spent => Assert.InRange(spent, 0, cap - 50));
        }
    }

    [Fact]
    public void A_town_without_anybody_to_choose_from_still_gets_its_hero()
    {
        Town.Data.charaData = RuleState.Rows(new CharaData(), new CharaData { param = [1, 1, 1, 1, 1], baseFamilyName = "A", baseFirstName = "B" });
        Town.Data.charaRankData = RuleState.Rows(new CharaRankData { parameter = [9, 9, 9, 9, 9] });
        var window = fixture_.Open(new SubForm(SubForm.TYPE_HERO_SETTING));
        Step(window, 8);
        Assert.False(WindowFixture.HasLeft(window));
        Assert.Equal(["A", "B"], fixture_.Game.tmpNameStr_);
    }

    [Fact]
    public void A_notice_is_closed_by_a_fresh_press_after_its_text_is_there()
    {
        var notice = fixture_.Open(SubForm.MakeEvent(SubForm.EVENT_HAPPY, "A & B", "<0>!", false, "50", null, false));
        Assert.Equal(("A & B", "50!"), (notice.eventTitle_, notice.eventText_));
        Step(notice, 6);
        keys_.Press(Canvas.KEY_SELECT);
        Step(notice, 30);
        Assert.Equal(-1, notice.finishFrame_);
        keys_.Release(Canvas.KEY_SELECT);
        Step(notice, 1);
        keys_.Press(Canvas.KEY_SELECT);
        Step(notice, 1);
        Assert.NotEqual(-1, notice.finishFrame_);
    }

    [Fact]
    public void A_notice_without_anything_to_show_closes_at_once()
    {
        var notice = fixture_.Open(SubForm.MakeEvent(SubForm.EVENT_NON, "", "", false, "", null, false));
        Assert.NotEqual(-1, notice.finishFrame_);
    }
}
