namespace Town.Tests;

/// <summary>Rules that take money, points and diamonds: whole or not at all, and in the right order. No window is open.</summary>
public sealed class PriceTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    public PriceTests()
    {
        fixture_.NewGame();
        Game.SetMaxMoney(1000);
        Game.SubMoney(Game.GetMoney(), false);
        for (int kind = 0; kind < 4; kind++)
            Game.SetStudyMaxPoint(99, kind);
    }

    AppData Game => fixture_.Game;

    int[] Points => [.. Enumerable.Range(0, 4).Select(Game.GetStudyPoint)];

    public void Dispose()
    {
        World.ResetWorld();
        fixture_.Dispose();
    }

    /// <summary>Diamonds have paid for what is missing by then. Debts stay as they are.</summary>
    [Theory]
    [InlineData(500, 100, 400)]
    [InlineData(30, 100, 0)]
    [InlineData(-20, 100, -20)]
    [InlineData(-20, 0, -20)]
    public void AnExamTakesTheMoneyThatThereIs(int held, int price, int left)
    {
        Game.AddMoney(held, false);
        var job = new JobData { jobChangeCost = price };
        Assert.Equal(held >= price, JobExam.CanPay(job));
        JobExam.Pay(job);
        Assert.Equal(left, Game.GetMoney());
    }

    [Fact]
    public void PointsOfSeveralKindsArePaidTogether()
    {
        foreach (int kind in (int[])[0, 2])
            Game.AddStudyPoint(10 - Game.GetStudyPoint(kind), kind);
        int[] before = Points;
        Assert.True(Game.CheckStudyPoints([10, 0, 7]));
        Assert.False(Game.CheckStudyPoints([10, 0, 11]));
        Game.SubStudyPoints([10, 0, 7]);
        Assert.Equal([0, before[1], 3, before[3]], Points);
    }

    [Fact]
    public void OneMoreResearchGetsDearerEachTime()
    {
        var offer = new ShopData();
        var prices = new List<int>();
        for (int bought = 0; bought < 8; bought++, offer.dailyBuyCount_++)
            prices.Add(ResearchLimit.GetPrice(offer));
        Assert.Equal([5, 5, 5, 5, 5, 5, 30, 55], prices);

        Game.AddCoin(54 - Game.GetCoin(), MyCoin.LOGTYPE_ETC, []);
        Assert.False(ResearchLimit.TryRaise(offer, 55));
        Assert.Equal(54, Game.GetCoin());
        Assert.True(ResearchLimit.TryRaise(offer, 30));
        Assert.Equal(24, Game.GetCoin());
    }

    [Fact]
    public void NewLooksAreFreeFirst()
    {
        Town.Data.heroChangeData = [new() { id_ = 0, weight = 1 }, new() { id_ = 1, weight = 1 }];
        var looks = Town.Data.heroChangeData.ToList();
        Game.AddCoin(Define.HERO_CHANGE_COST - Game.GetCoin(), MyCoin.LOGTYPE_ETC, []);
        Game.SetSaveI(AppData.SAVEI_FREE_HERO_CHANGE_SLOT, 1);

        var first = LooksLottery.Draw(looks)!;
        Assert.Equal((0, Define.HERO_CHANGE_COST), (LooksLottery.FreeOpenings, Game.GetCoin()));
        looks.Remove(first);
        var second = LooksLottery.Draw(looks)!;
        Assert.Equal((true, true, 0, false), (first.open_, second.open_, Game.GetCoin(), LooksLottery.CanPay));
    }

    /// <summary>Each mark counts once, however often it is asked.</summary>
    [Fact]
    public void PassedMarksOfANetTownAreRewardedOnce()
    {
        long before = Game.GetVeltaPoint();
        Game.lastGetBonusVeltaPoint_ = 0;
        try
        {
            foreach (var (points, gained) in ((int, int)[])[(999, 0), (2500, 2), (2999, 2), (3000, 3), (900_000, 200)])
            {
                GameNetwork.eventData = new() { point = points };
                NetTownBonus.RewardMilestones();
                NetTownBonus.RewardMilestones();
                Assert.Equal(gained, Game.GetVeltaPoint() - before);
            }
            Assert.False(NetTownBonus.HasMilestones);
        }
        finally
        {
            GameNetwork.eventData = null;
        }
    }
}
