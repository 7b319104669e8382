/*
 * Shop prices, sales, daily limits, carry limits and special-item bonuses are checked, mostly on
 * single records built in the test. ShopData works from its own counters, with CheckReset
 * comparing the stored day of the last purchase with today. Bonuses instead come from
 * Town.Data.itemData through SpecialItemSystem, which keeps its results, so a test that changes
 * the items must reset them.
 */
namespace Town.Tests;

public sealed class ShopAndItemDataTests : IDisposable
{
    readonly RuleState state_ = new();

    public void Dispose() => state_.Dispose();

    [Theory]
    [InlineData(0, 100)]
    [InlineData(50, 200)]
    [InlineData(100, 300)]
    [InlineData(9999, 300)]
    public void PricesRiseWithThePurchases(int bought, int price) =>
        Assert.Equal(price, new ShopData { costValue = 100, costValueMax = 300, buyCount_ = bought }.GetSaleCost());

    [Fact]
    public void TimeRisesForAHundredPurchases() =>
        Assert.Equal(6600, new ShopData { costTime = 600, additionalTimePerBuy = 60, buyCount_ = 150 }.CostTimeSec);

    [Fact]
    public void ASaleChangesThePriceOrTheGift()
    {
        // Every day of the week.
        int[][] always = [[6, 0]];
        var shop = new ShopData { costValue = 200, costValueMax = 200, effectValue = 9, saleDay = always, salevalue = 50, saleEffect = ShopData.SALE_TYPE_DISCOUNT };
        // A discount touches only the price: 50 percent of 200 is 100, and the gift stays 9.
        Assert.Equal((100, 9), (shop.GetSaleCost(), shop.GetSaleValue()));
        shop.saleEffect = ShopData.SALE_TYPE_INCREASE;
        shop.salevalue = 150;
        // An increase touches only the gift: 9 * 150 / 100 is cut to 13.
        Assert.Equal((200, 13), (shop.GetSaleCost(), shop.GetSaleValue()));
        // Without sale days the sale values are ignored, even though they are still set.
        shop.saleDay = [];
        Assert.Equal((200, 9), (shop.GetSaleCost(), shop.GetSaleValue()));
    }

    [Theory]
    [InlineData(ShopData.COST_TYPE_MONEY, 250, 15)]
    [InlineData(ShopData.COST_TYPE_SERVICE, 2, 1)]
    [InlineData(ShopData.COST_TYPE_DIA, 250, 0)]
    public void DiamondsReplaceThePrice(int type, int price, int diamonds) =>
        Assert.Equal(diamonds, new ShopData { costType = type, costValue = price, costValueMax = price }.GetSubstituteAmount());

    [Fact]
    public void DailyPurchasesStartAnewOnAnotherDay()
    {
        var shop = new ShopData { group = ShopData.GROUP_DISCOVER, effectType = ShopData.EFFECT_TYPE_TAP_JOY };
        shop.NewGame();
        Assert.Equal((true, false, -1), (shop.isFound, shop.isNew, shop.lastBuyDay_));

        // Five purchases use up the daily limit; the extra one granted below lifts it to 6, and
        // CheckReset changes nothing on the same day.
        for (int i = 0; i < 5; i++)
            shop.BuyExe();
        Assert.True(shop.IsDailyMax);
        shop.AddDailyCountMax(1);
        shop.CheckReset();
        Assert.Equal((false, 5, 6), (shop.IsDailyMax, shop.GetDailyCount(), shop.GetDailyCountMax()));

        // Picks a stored day that differs from the present one, whatever that is.
        shop.lastBuyDay_ = shop.lastBuyDay_ == 1 ? 2 : 1;
        byte[] saved = TableText.Save(shop);
        // Big-endian order: new mark and state in one byte each, total purchases in four, then
        // daily count, daily limit and last day in two each.
        Assert.Equal("0001" + "00000005" + "0005" + "0006" + shop.lastBuyDay_.ToString("X4"), Convert.ToHexString(saved));
        shop.CheckReset();
        // A new day clears the daily count and the granted extra, but keeps the total that drives
        // the price.
        Assert.Equal((0, 5, 5), (shop.GetDailyCount(), shop.GetDailyCountMax(), shop.buyCount_));
    }

    [Theory]
    [InlineData(ItemData.CATEGORY_ITEM, 7, 5, 9, false)]
    [InlineData(ItemData.CATEGORY_ITEM, 7, 2, 9, true)]
    [InlineData(ItemData.CATEGORY_ITEM, 1, -3, 0, true)]
    [InlineData(ItemData.CATEGORY_LEGEND, 9, 40, 49, true)]
    [InlineData(ItemData.CATEGORY_LEGEND, 9, int.MaxValue, 9_999_999, false)]
    public void ItemsHaveACarryLimit(int category, int stock, int add, int after, bool fits)
    {
        var item = new ItemData { category = category, stock_ = stock };
        Assert.Equal(fits, item.AddStock(add));
        Assert.Equal((after, true), (item.GetStock(), item.isNew));
    }

    [Fact]
    public void StudyPointsAreItemsToo()
    {
        // Indexes 0 to 3 map to items 2 to 5; values on either side give -1.
        Assert.Equal([-1, 2, 3, 4, 5, -1], Enumerable.Range(-1, 6).Select(ItemData.GetStudyPointId));
        var culture = new ItemData { category = ItemData.CATEGORY_CULTURE, text = "<0>から<1>", effectValue = 3, effectValueMax = 5 };
        Assert.Equal((true, 3, "ﾎﾟｲﾝﾄ", "3から5"), (culture.IsStudyPoint(), culture.GetStudyPointNum(), culture.GetUnitName(), culture.GetItemText()));
    }

    [Fact]
    public void ABonusIsKeptUntilItsStockChanges()
    {
        Town.Data.itemData = RuleState.Rows(
            new ItemData { effectType = 48, effectValue = 10, stock_ = 3 }, new ItemData { effectType = 48, effectValue = 99, stock_ = 9 });
        SpecialItemSystem.ResetEffects();
        // The first matching row counts, 10 * 3 = 30; the second row with the same effectType is
        // not added.
        Assert.Equal(30, SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_REPAIR_TIME));
        Town.Data.itemData[0].stock_ = 1;
        // Writing stock_ directly leaves the kept 30 in place until the list for type 48 is reset.
        Assert.Equal(30, SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_REPAIR_TIME));
        SpecialItemSystem.ResetEffectList(48);
        Assert.Equal(10, SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_REPAIR_TIME));
        Assert.Equal((0, 0), (SpecialItemSystem.GetSpEffect(30), SpecialItemSystem.GetSpEffectPrice(-1)));
    }
}
