namespace Town.Tests;

/// <summary>Earned points flow into the rank of the town.</summary>
public sealed class TownRankTests : IDisposable
{
    const int Need = 430;

    readonly TownGround ground_ = new("..", "..");
    readonly StatusRenderSystem bar_ = new();

    public TownRankTests()
    {
        World.world.AddSystem(bar_);
        int count = 0;
        World.world.Init(ref count);
        Town.Data.townRankData = RuleState.Rows(Rank(1, Need), Rank(2, 880), Rank(4, 1200));
        Game.SetSaveI(AppData.SAVEI_TOWN_RANK, 1);
        Game.SetSaveI(AppData.SAVEI_TOWN_RANK_POINT, 0);
        Game.SetSaveI(AppData.SAVEI_RANK_UP_CHALLENGE_OPEN_FLAG, 0);
    }

    static AppData Game => AppData.GetInstance();

    static TownRankData Rank(int level, int need) => new() { level = level, needExp = need };

    public void Dispose() => ground_.Dispose();

    int Points => Game.GetSaveI(AppData.SAVEI_TOWN_RANK_POINT);

    [Fact]
    public void PointsArriveAnEighthAtATime()
    {
        TownRank.AddTownPoint(100, TownRank.ADD_TOWN_PT_MOVIN);
        int[] seen = new int[3];
        for (int i = 0; i < seen.Length; i++)
        {
            TownRank.UpdateTownPoint();
            seen[i] = Points;
        }
        Assert.Equal([12, 23, 32], seen);
        while (Points < 100)
            TownRank.UpdateTownPoint();
        Assert.False(TownRank.UpdateTownPoint());
        Assert.Equal(100, Points);
    }

    [Fact]
    public void ARankWaitsForItsRival()
    {
        TownRank.AddTownPoint(Need * 3, TownRank.ADD_TOWN_PT_MOVIN);
        for (int i = 0; i < 100; i++)
            Assert.False(TownRank.UpdateTownPoint());
        Assert.Equal((1, Need - 1), (Game.GetSaveI(AppData.SAVEI_TOWN_RANK), Points));

        Town.Data.townRankData[0].ChangeState(TownRankData.STATE_CLEAR);
        TownRank.AddTownPoint(1, TownRank.ADD_TOWN_PT_MOVIN);
        Assert.True(TownRank.UpdateTownPoint());
        Assert.Equal((2, Need), (Game.GetSaveI(AppData.SAVEI_TOWN_RANK), Points));
        Assert.Equal(4, TownRank.GetNextRankLevel());
    }

    [Theory]
    [InlineData(0, 0, 430, 0)]
    [InlineData(429, 0, 430, 100)]
    [InlineData(654, 430, 880, 50)]
    [InlineData(2000, 430, 880, 100)]
    public void TheGaugeShowsTheWayFromRankToRank(int points, int before, int need, int percent) =>
        Assert.Equal(percent, StatusRenderSystem.RankRate(points, before, need));
}
