namespace Town.Tests;

/// <summary>The battle against the boss of an event town.</summary>
public sealed class TownBattleWindowTests : IDisposable
{
    const int Camp = VisitTown.Park;

    readonly VisitTown town_ = new();
    readonly Keypad keys_ = new();
    readonly FormManagerBase? before_ = FormManagerBase.instance_;
    readonly EventMapObstructData boss_ = new() { playTown = 1, type = EventMapObstructData.TYPE_BOSS, power2 = 40, powerUpRate1 = 50, powerUpRate2 = 100 };

    public TownBattleWindowTests()
    {
        FormManager.ResetForTests();
        AppData.formMan_ = FormManager.GetInstance();
        Canvas.GetInstance().CurrentKeypad = keys_;
        GameForm.gameMode_ = GameForm.MODE_NET_TOWN;
        NetTownSystem.nowEvent = new EventMapData { playTown = 1 };
        Town.Data.eventMapObstructData = RuleState.Rows(boss_);
        Town.Data.eventMapSettingData = RuleState.Rows(new EventMapSettingData(), new EventMapSettingData());
        NetTownSystem.AddNetPoint(-NetTownSystem.GetNetPoint());
    }

    public void Dispose()
    {
        GameForm.gameMode_ = GameForm.MODE_NORMAL;
        GameForm.loadServerData_ = false;
        NetTownSystem.nowEvent = null;
        NetTownSystem.AddNetPoint(-NetTownSystem.GetNetPoint());
        Canvas.GetInstance().CurrentKeypad = null;
        FormManager.ResetForTests();
        FormManagerBase.instance_ = before_;
        town_.Dispose();
    }

    SubForm Fight(int strength, params int[] powers)
    {
        boss_.power1 = strength;
        var camp = town_.Build(Camp, 2, 2);
        foreach (int power in powers)
            camp.building.netTownPoint.Add([3, power, "", 0]);
        var window = SubForm.MakeNetTownBattle(null);
        FormManager.GetInstance().Push(window);
        window.Init();
        Assert.Empty(camp.building.netTownPoint);
        return window;
    }

    static void Update(SubForm window, int times)
    {
        for (; times > 0; times--)
            window.Update();
    }

    void Answer(SubForm window)
    {
        keys_.Press(Canvas.KEY_SELECT);
        keys_.DecideKeyState();
        window.Update();
        keys_.Release(Canvas.KEY_SELECT);
        keys_.DecideKeyState();
    }

    /// <summary>Three of a hundred each take 135 points from a boss that is too strong: at least 45 % of 300, of which a quarter is left.</summary>
    [Fact]
    public void ADefeatLeavesAQuarterOfThePoints()
    {
        var window = Fight(1_000_000, 100, 100, 100);
        Update(window, 1500);
        Assert.Equal(0, NetTownSystem.GetNetPoint());
        Answer(window);
        Assert.InRange(NetTownSystem.GetNetPoint(), 25, 45);
        Update(window, 12);
        Assert.True(WindowFixture.HasLeft(window));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void WhoeverStopsAfterAWinTakesAllPoints(int others)
    {
        town_.Game.netTownChainList_ = [.. Enumerable.Range(1, others)];
        var window = Fight(10, 100, 100, 100);
        Update(window, 400);
        Answer(window);
        Update(window, 2);
        ((SubForm)window.dialog_!).result_ = 1;
        Update(window, 800);
        Answer(window);
        Update(window, 2);
        ((SubForm)window.dialog_!).result_ = 0;
        Assert.Equal(0, NetTownSystem.GetNetPoint());
        Update(window, 12);

        // Some for the blows; 40 for the first boss, 80 for the second; a fifth more for each who plays too.
        Assert.InRange(NetTownSystem.GetNetPoint() * 100 / (100 + 20 * others), 121, 220);
        Assert.True(WindowFixture.HasLeft(window));
    }

    [Fact]
    public void NobodyThereMeansDefeat()
    {
        var window = Fight(100);
        Update(window, 20);
        Answer(window);
        Update(window, 12);
        Assert.True(WindowFixture.HasLeft(window));
        Assert.Equal(0, NetTownSystem.GetNetPoint());
    }
}
