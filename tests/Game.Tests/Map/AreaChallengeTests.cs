namespace Town.Tests;

/// <summary>Areas of the shipped map: one is won, another one lost.</summary>
public sealed class AreaChallengeTests : IDisposable
{
    const int Hill = 3;
    readonly HomeLand town_ = new();
    readonly AreaGroupSystem areas_ = World.world.GetSystem<AreaGroupSystem>();

    AppData Game => town_.Game;
    static GroupAreaData Area => Town.Data.groupAreaData[Hill];

    public void Dispose() => town_.Dispose();

    /// <summary>Buys the area, then waits until its smoke is gone and the banner has been seen.</summary>
    void Open()
    {
        Area.Find(true);
        AreaGroupSystem.SelectGroupArea(Hill, true);
        areas_.OpenProduction();
        Run();
        Assert.True(Area.isChallenge);
    }

    void Run()
    {
        for (int steps = 0; steps == 0 || areas_.state != AreaGroupSystem.STATE_NORMAL; steps++)
        {
            Assert.True(steps < 500, "The town stands still for good.");
            areas_.Update(0);
        }
    }

    static bool IsCovered(int x, int y) => MapSystem.GetMapChip(x, y, false) is { hasInvisible: true, hasAreaGroup: true };

    [Fact]
    public void WhoEarnsEnoughInTimeKeepsTheAreaAndItsReward()
    {
        Open();
        Assert.False(IsCovered(30, 50));
        var resident = HumanSystem.CreateHuman(5, 30, 50, true)!;
        int diamonds = Game.GetCoin();
        AreaGroupSystem.CheckAndAddPoint(50, 50, Area.challengeTermType, 1000);
        AreaGroupSystem.CheckAndAddPoint(30, 50, GroupAreaData.CHALLENGE_TYPE_TERM_NET_TICKET, 1000);
        Assert.Equal(0, Area.chGetPoint_);
        AreaGroupSystem.CheckAndAddPoint(30, 50, Area.challengeTermType, Area.challengeTermValue - 1);
        Assert.True(Area.isChallenge);
        AreaGroupSystem.CheckAndAddPoint(30, 50, Area.challengeTermType, 5);
        Assert.Contains(resident.human.GetChara(), areas_.Guests);
        Run();
        Assert.True(Area.isComplate);
        Assert.Equal(diamonds + Area.bonusItemVal, Game.GetCoin());
    }

    [Fact]
    public void WhoLeavesWhileTheSmokeLiftsFindsTheLandOpen()
    {
        Area.Find(true);
        AreaGroupSystem.SelectGroupArea(Hill, true);
        areas_.OpenProduction();
        areas_.Update(0);
        areas_.Settle(ends: true);
        Assert.True(Area.isChallenge);
        Assert.False(IsCovered(30, 50));
    }

    [Fact]
    public void WhoFailsLosesWhatWasBuiltThereAndNothingElse()
    {
        Open();
        var house = Town.Data.mapChipData.First(chip => chip is { type: MapChipData.TYPE_HOUSE, sizeWidth: 1, sizeHeight: 1 });
        HomeLand.Place(house, 30, 50);
        HomeLand.Place(house, 41, 41);
        var resident = HumanSystem.CreateHuman(5, 30, 50, true)!;
        AreaGroupSystem.SelectGroupArea(Hill, true);
        areas_.DestructProduction();
        Run();
        Assert.False(Area.isOpen);
        Assert.True(IsCovered(24, 40) && IsCovered(39, 59) && IsCovered(30, 50));
        Assert.False(MapSystem.GetMapChipBuild(30, 50)!.hasBuilding);
        Assert.True(MapSystem.GetMapChipBuild(41, 41)!.hasBuilding);
        Assert.Null(resident.human.myHouse);
    }

    [Fact]
    public void DevelopersOpenAllLandAtOnce()
    {
        areas_.debugAllOpen();
        Assert.All(Town.Data.groupAreaData, static area => Assert.True(area.isComplate));
        Assert.Empty(World.world.GetSubSet(Filter.And(ComponentType.AreaGroup)).entities);
        Assert.False(IsCovered(30, 50));
    }

    [Fact]
    public void ANewLandIsReachedOnceARoadCrossesItsBorder()
    {
        Open();
        var road = Town.Data.mapChipData.First(chip => chip is { IsRoad: true, sizeWidth: 1, sizeHeight: 1 });
        Assert.False(areas_.IsReachedByRoad(Hill));
        HomeLand.Place(road, 39, 45);
        Assert.False(areas_.IsReachedByRoad(Hill));
        HomeLand.Place(road, 40, 45);
        Assert.True(areas_.IsReachedByRoad(Hill));
    }

    [Fact]
    public void ResidentsGoFirstToTheLandThatIsFoughtFor()
    {
        Open();
        HomeLand.Place(Town.Data.mapChipData.First(chip => chip is { type: MapChipData.TYPE_HOUSE, sizeWidth: 1, sizeHeight: 1 }), 37, 45);
        var shops = Town.Data.mapChipData.Where(chip => chip is { type: MapChipData.TYPE_BUILDING, sizeWidth: 1, sizeHeight: 1 }
            && chip.getBuildingData() is { actionType: BuildingData.ACTION_TYPE_NORMAL }).Take(3).ToArray();
        for (int i = 0; i < shops.Length; i++)
            HomeLand.Place(shops[i], 39 + i, 45);
        var resident = HumanSystem.CreateHuman(5, 37, 45, true)!;
        resident.parameter[Param.PocketMoney].SetMaxValue(10_000, false);
        resident.parameter[Param.PocketMoney].Set(10_000);
        var goals = new HashSet<int>();
        for (int i = 0; i < 50; i++)
        {
            resident.human.BuildingQueue.Clear();
            World.world.GetSystem<HumanSystem>().UpdateBuildingQueue(resident);
            // On the other days the residents go to work.
            if (resident.human.BuildingQueue.Peek() is { Yi: 45 } goal)
                goals.Add(goal.Xi);
        }
        Assert.Equal([39], goals);
    }

    [Theory]
    [InlineData(10, 3, 5, 3, 0)]
    [InlineData(9, 3, 5, 3, 0)]
    [InlineData(0, 8, 23, 8, 0)]
    public void TheDeadlineLiesSoManyMonthsAhead(int month, int limit, int hour, int months, int hours)
    {
        Game.SetMonth(month);
        Game.AddGameTime(hour * 3600 - Game.GetGameTime());
        Area.challengeLimit = limit;
        AreaGroupSystem.StartChallenge(Hill);
        Assert.Equal((months, hours), AreaGroupSystem.RestChallengeTime(Area));
        AreaGroupSystem.RetryChallenge(Hill);
        Assert.Equal((months + 1, hours), AreaGroupSystem.RestChallengeTime(Area));
    }
}
