namespace Town.Tests;

/// <summary>What the shop offers, how it is paid, and what a research brings.</summary>
public sealed class ShopTests : IDisposable
{
    const int Bakery = LandTown.Bakery, Florist = LandTown.Florist;

    readonly LandTown town_ = new();

    public ShopTests()
    {
        Game.SetSaveI(AppData.SAVEI_HAPPENING_CHARA, -1);
        town_.State.TownRank = 5;
        town_.State.MoneyMax = 1000;
    }

    AppData Game => town_.State.Game;

    public void Dispose()
    {
        IndustyStackSystem.SetEmpty(0);
        town_.Dispose();
    }

    static ShopData Offer(int rank = 0, int effect = ShopData.EFFECT_TYPE_INDUSTRY) =>
        new() { group = ShopData.GROUP_DISCOVER, effectType = effect, dispRank = rank, townRank = 5, condBuyShopItem = -1, eventOpen = -1 };

    [Fact]
    public void Each_group_shows_what_the_town_may_buy_now_the_best_first()
    {
        ShopData plain = Offer(1), best = Offer(4), other = Offer(1), tooEarly = Offer(5), unpaid = Offer(6), last = Offer(2), nowhere = Offer(3, ShopData.EFFECT_TYPE_BUY_DIA);
        tooEarly.townRank = 6;
        unpaid.condBuyShopItem = 0;
        last.flag_ = ShopData.FLAG_ONCE;
        Town.Data.shopData = RuleState.Rows(plain, best, other, tooEarly, unpaid, last, nowhere);
        Assert.Equal([best, last, plain, other], ShopOffers.List()[ShopData.GROUP_DISCOVER]);

        plain.BuyExe();
        last.BuyExe();
        Assert.Equal([unpaid, best, plain, other], ShopOffers.List()[ShopData.GROUP_DISCOVER]);
    }

    [Theory]
    [InlineData(ShopData.COST_TYPE_MONEY, 30, 0, null)]
    [InlineData(ShopData.COST_TYPE_MONEY, 29, 29, SubForm.TYPE_DAIA_DIALOG)]
    [InlineData(ShopData.COST_TYPE_CULTURE, 31, 1, null)]
    [InlineData(ShopData.COST_TYPE_CULTURE, 3, 3, SubForm.TYPE_DAIA_DIALOG)]
    [InlineData(ShopData.COST_TYPE_DIA, 40, 10, null)]
    [InlineData(ShopData.COST_TYPE_DIA, 1, 1, SubForm.TYPE_DAIA_DIALOG)]
    public void A_price_is_taken_whole_or_not_at_all(int currency, int held, int left, int? answer)
    {
        var offer = Offer();
        (offer.costType, offer.costValue, offer.costValueMax) = (currency, 30, 30);
        Game.SetStudyMaxPoint(99, 3);
        if (currency == ShopData.COST_TYPE_MONEY)
            town_.State.Money = held;
        else if (currency == ShopData.COST_TYPE_DIA)
            Game.AddCoin(held, MyCoin.LOGTYPE_ETC, []);
        else
            Game.AddStudyPoint(held - Game.GetStudyPoint(3), 3);
        Assert.Equal(answer, ShopPurchase.Pay(offer)?.type_);
        Assert.Equal(left, currency switch
        {
            ShopData.COST_TYPE_MONEY => Game.GetMoney(),
            ShopData.COST_TYPE_DIA => Game.GetCoin(),
            _ => Game.GetStudyPoint(3),
        });
    }

    [Fact]
    public void A_research_gives_its_finds_once_and_only_when_it_is_done()
    {
        Town.Data.shopData = RuleState.Rows(Offer());
        var bakery = Town.Data.mapChipData[Bakery];
        bakery.state_ = BaseData.STATE_UNFOUND;
        int stock = bakery.GetStock();
        IndustyStackSystem.AddIndustyStack(0, [Game.GetTime() + 60, 0, Bakery, -1, Bakery, -1]);
        Assert.Null(ResearchResult.Take(0));

        town_.State.Host.Clock.UtcMilliseconds += 60_000;
        var result = ResearchResult.Take(0)!;
        Assert.Equal([(true, stock + 1), (false, stock + 2)], result.Finds.Select(static find => (find.IsNew, find.Stock)));
        Assert.True(bakery.isFound);
        Assert.Equal(-1, result.Visitor);
        Assert.Null(ResearchResult.Take(0));
        Assert.Equal(stock + 2, bakery.GetStock());
    }
}
