namespace Town.Tests;

/// <summary>Obstacles that one resident takes on, and those that need everybody.</summary>
public sealed class ObstacleRemovalTests : IDisposable
{
    const int Stone = 60, Boulder = 63, Meadow = 0;

    readonly HomeLand town_ = new();
    readonly Keypad keys_ = new();

    public ObstacleRemovalTests() => Canvas.GetInstance().CurrentKeypad = keys_;

    AppData Game => town_.Game;

    public void Dispose()
    {
        Canvas.GetInstance().CurrentKeypad = null;
        town_.Dispose();
    }

    void Press(SubForm window, int key)
    {
        keys_.Press(key);
        keys_.DecideKeyState();
        window.Update();
        keys_.Release(key);
        keys_.DecideKeyState();
    }

    static void Update(SubForm window, int times)
    {
        for (; times > 0; times--)
            window.Update();
    }

    static bool IsObstacle(int x, int y) => MapSystem.GetMapChipBuild(x, y) is { hasMapChip: true, mapChip.data.type: MapChipData.TYPE_OBSTACLE };

    static void SetPower(int power)
    {
        foreach (var person in HumanSystem.GetHumanList())
        {
            var chara = person.human.GetChara();
            chara.EnergyMax_ = chara.IQ_ = chara.Lean_ = chara.Charm_ = chara.Talent_ = power;
        }
    }

    SubForm? Find(int type) => town_.Windows.Forms.EnumerateForms().OfType<SubForm>().FirstOrDefault(form => form.type_ == type);

    [Theory]
    [InlineData(300, true)]
    [InlineData(1, false)]
    public void WhoeverTakesOnAnObstacleIsPaidFirstAndWinsByAbility(int power, bool wins)
    {
        SetPower(power);
        var home = HumanSystem.GetHumanList()[0].human.myHouse!;
        var (x, y) = FreeCell(home.x, home.y, 1);
        var stone = HomeLand.Place(Town.Data.mapChipData[Stone], x, y);
        var building = stone.mapChip.getBuildingData()!;
        int kind = building.GetDestructCostType(), cost = building.GetDestructCost(x, y);
        Game.AddStudyPoint(cost + 1 - Game.GetStudyPoint(kind), kind);

        var list = town_.Windows.Open(SubForm.MakeRemovalSelect(stone));
        Press(list, Canvas.KEY_SELECT);
        Assert.Equal(cost + 1, Game.GetStudyPoint(kind));
        ((SubForm)list.dialog_!).result_ = 1;
        list.Update();
        Assert.Equal(1, Game.GetStudyPoint(kind));

        var challenge = Find(SubForm.TYPE_REMOVAL)!;
        challenge.Init();
        Assert.Equal(!wins, IsObstacle(x, y));
        Assert.Equal(wins ? 1 : 0, AreaGroupSystem.GetDestructObstacleCount(Meadow));
        CanBeClosedOnlyAtItsEnd(challenge);
    }

    [Theory]
    [InlineData(100, true)]
    [InlineData(1, false)]
    public void AllTogetherRemoveABigObstacle(int power, bool win)
    {
        SetPower(power);
        var (x, y) = FreeCell(50, 50, 2);
        var boulder = HomeLand.Place(Town.Data.mapChipData[Boulder], x, y);
        var fight = town_.Windows.Open(SubForm.MakeBigRemoval(boulder));
        for (int cell = 0; cell < 4; cell++)
            Assert.Equal(!win, IsObstacle(x + cell % 2, y + cell / 2));
        Assert.Equal(win ? 1 : 0, AreaGroupSystem.GetDestructBigObstacleCount(Meadow));
        CanBeClosedOnlyAtItsEnd(fight);
    }

    [Fact]
    public void WhoLivesTooFarAwayIsNotAsked()
    {
        SetPower(300);
        foreach (var person in HumanSystem.GetHumanList())
            person.human.myHouse = new(0, 0);
        var (x, y) = FreeCell(55, 55, 1);
        var list = town_.Windows.Open(SubForm.MakeRemovalSelect(HomeLand.Place(Town.Data.mapChipData[Stone], x, y)));
        Press(list, Canvas.KEY_SELECT);
        Assert.Null(list.dialog_);
    }

    void CanBeClosedOnlyAtItsEnd(SubForm window)
    {
        Update(window, 20);
        Press(window, Canvas.KEY_SELECT);
        Update(window, 10);
        Assert.False(WindowFixture.HasLeft(window));
        Update(window, 1500);
        Press(window, Canvas.KEY_SELECT);
        Update(window, 10);
        Assert.True(WindowFixture.HasLeft(window));
    }

    /// <summary>The first land near a cell on which nothing stands.</summary>
    static (int X, int Y) FreeCell(int nearX, int nearY, int size)
    {
        for (int y = nearY + 1; y < nearY + 8; y++)
            for (int x = nearX - 4; x < nearX + 4; x++)
                if (CellUtil.GetRange(x, y, size, size, Direction.DOWN).All(cell => GroupAreaData.GetGroupNumber(cell.x, cell.y) == Meadow
                    && MapSystem.GetMapChipBuild(cell.x, cell.y) is { hasBuilding: false, mapChip.data: { IsRoad: false } }))
                    return (x, y);
        throw new InvalidOperationException("There is no room.");
    }
}
