namespace Town.Tests;

public sealed class YearReportTests : IDisposable
{
    readonly VisitTown town_ = new();

    public YearReportTests() => town_.State.MoneyMax = long.MaxValue;

    public void Dispose() => town_.Dispose();

    [Fact]
    public void Each_home_with_an_owner_pays_a_fifth_of_its_land_price_once()
    {
        var homes = new[] { 2, 4, 6 }.Select(x => town_.Build(VisitTown.House, x, 2)).ToArray();
        int[] prices = [104, 55, 900];
        for (int i = 0; i < homes.Length; i++)
            homes[i].parameter[Param.LandPrices].Set(prices[i]);
        town_.Resident(4, 2, 2);
        town_.Resident(5, 4, 2);
        town_.Resident(6, 4, 2); // lives with the owner
        var rent = RentStatement.Write();
        Assert.Equal([20, 11], rent.Payments.Select(static payment => payment.Rent));

        long money = town_.Game.GetMoney();
        rent.Collect();
        Assert.Equal(money + 31, town_.Game.GetMoney());
    }

    [Fact]
    public void The_scene_counts_the_rent_to_its_last_coin()
    {
        for (int i = 0; i < 3; i++)
        {
            town_.Build(VisitTown.House, 2 + i, 2).parameter[Param.LandPrices].Set(77 + 100 * i);
            town_.Resident(4 + i, 2 + i, 2);
        }
        var rent = RentStatement.Write();
        var queue = new RentQueue(rent);
        for (int i = 0; i < 400; i++)
            queue.Step();
        Assert.Equal((true, rent.Total, 0), (queue.IsOver, queue.Total, queue.Rent));
    }

    [Theory]
    [InlineData(1000, 0, true, 137)]
    [InlineData(1000, 550, false, 0)]
    [InlineData(1000, 549, true, 137)]
    [InlineData(-20_000, 0, false, 0)]
    [InlineData(9_000_000_000_000, 0, true, 26_843_670)]
    public void Only_a_better_year_pays_a_quarter_of_its_points(long money, int best, bool isBest, int bonus)
    {
        // Besides the money, the first stage of the battle brings 500 points.
        town_.State.TownRank = 0;
        town_.State.Money = money;
        town_.Game.SetSaveI(AppData.SAVEI_WEEK_RANKING_SCORE, best);
        var report = YearReport.Write();
        report.Book();
        Assert.Equal((isBest, bonus, money + bonus), (report.IsBest, report.Bonus, town_.Game.GetMoney()));
        Assert.Equal(isBest ? report.Total : best, town_.Game.GetSaveI(AppData.SAVEI_WEEK_RANKING_SCORE));
    }

    [Theory]
    [InlineData(500, 1, 1, 7)]
    [InlineData(499, 1, 4, 3)]
    [InlineData(100, 1, 4, 3)]
    [InlineData(99, 99_999, 99_999, 0)]
    public void A_land_price_finds_its_class_and_is_rewarded_at_once(int price, int firstPlace, int lastPlace, int reward)
    {
        Town.Data.itemData = RuleState.Rows(new ItemData { category = ItemData.CATEGORY_ITEM });
        Town.Data.landPriceRankingData = RuleState.Rows(
            new LandPriceRankingData { rank = 1, border = 500, rewardValue = 7 },
            new LandPriceRankingData { rank = 5, border = 100, rewardValue = 3 },
            new LandPriceRankingData { rank = LandPriceResult.Unranked, rewardId = -1 });
        Town.Data.mapChipData[VisitTown.Shop].flag_ = MapChipData.FLAG_PLACABLE;
        town_.Build(VisitTown.House, 2, 2).parameter[Param.LandPrices].Set(9999);
        town_.Build(VisitTown.Shop, 4, 2).parameter[Param.LandPrices].Set(price - 1);
        var top = town_.Build(VisitTown.Shop, 6, 2);
        top.parameter[Param.LandPrices].Set(price);
        Assert.Same(top, SubForm.GetTopLandPriceBuild());

        var result = LandPriceResult.Enter(top);
        Assert.InRange(result.Place, firstPlace, lastPlace);
        Assert.Equal((price, result.Place, reward),
            (town_.Game.GetSaveI(AppData.SAVEI_RANKING_PREV_MONEY), town_.Game.GetSaveI(AppData.SAVEI_RANKING_PREV_ORDER), Town.Data.itemData[0].stock_));
    }
}
