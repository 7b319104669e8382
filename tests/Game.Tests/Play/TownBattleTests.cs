namespace Town.Tests;

/// <summary>The town against the rival of its rank, without a screen.</summary>
public sealed class TownBattleTests : IDisposable
{
    const int Shop = 22;

    readonly VisitTown town_ = new();

    public TownBattleTests()
    {
        Town.Data.townRankData = RuleState.Rows(new TownRankData
        {
            level = 1,
            needExp = 430,
            enemiesNum = 2,
            enemyType = -1,
            enemyMinLevel = 1,
            enemyMaxLevel = 1,
            enemyMinExtraLandPrice = 10,
            retryCount = 1,
            addMaxMovein = 2,
            addMaxMoney = 300,
            addParam = [5, 5, 5, 5],
            bonusPay = 5,
        }, new TownRankData { level = 2, needExp = 880 });
        Town.Data.itemData = [];
        foreach (var chip in Town.Data.mapChipData)
            chip?.facilityType = MapChipData.FACILITY_TYPE_SHOP;
        town_.Game.SetSaveI(AppData.SAVEI_TOWN_RANK, 1);
    }

    public void Dispose() => town_.Dispose();

    static Building Strong(int price) => new() { MapChipDataId = Shop, LandPrice = price, BuyPrice = price, TownType = BattleTown.TYPE_PLAYER };

    [Theory]
    [InlineData(0, 0, 0, 0, 1, 1, 0, 100)]
    [InlineData(500, 40, 150, 2000, 500, 40, 30, 200)]
    [InlineData(200_000, 90_000, 50, 500, 99_999, 50_000, 15, 150)]
    public void TheEconomyOfABuildingIsItsStrength(int land, int buy, int popularity, int visitors, int hp, int attack, int defense, int speed)
    {
        var building = new Building { LandPrice = land, BuyPrice = buy, Popularity = popularity, TotalVisitors = visitors };
        Assert.Equal((hp, attack, defense, speed), (building.MaxHp, building.Attack, building.Defense, building.AttackSpeed));
    }

    [Fact]
    public void TheProfitOfTheYearCountsByMonths()
    {
        town_.Game.SetMonth(11);
        var building = new Building { LandPrice = 100, BuyPrice = 10, YearlyProfit = 1200 };
        Assert.Equal((140, 50, 120), (building.MaxHp, building.Attack, building.AttackSpeed));
    }

    [Fact]
    public void TheBestFiveOpenBuildingsFight()
    {
        for (int i = 0; i < 7; i++)
        {
            var shop = town_.Build(Shop, i, 2);
            shop.parameter[Param.LandPrices].Set(100 * i);
            if (i == 6)
                shop.building.facilityState = BuildingComponent.STATE_REPAIRING;
        }
        town_.Build(VisitTown.House, 0, 4);
        Assert.Equal([500, 400, 300, 200, 100], TownBattleForm.CreateTowns(1)[0].Buildings.Select(building => building.LandPrice));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(15)]
    [InlineData(26)]
    [InlineData(28)]
    [InlineData(30)]
    public void TheStageThatCanBeChallengedIsInView(int rank)
    {
        const int area = 218, stage = 60;
        Town.Data.townRankData = [.. Enumerable.Range(1, 30).Select(static level => new TownRankData { level = level })];
        Assert.InRange((30 - rank) * stage + StageSelectForm.MakeList(rank, area).GetScroll(), 0, area - stage);
    }

    [Fact]
    public void BeforeTheNextChallengeThePlayerHearsOfRepairs()
    {
        var shops = new[] { town_.Build(Shop, 0, 2), town_.Build(Shop, 1, 2), town_.Build(Shop, 2, 2) };
        Assert.Null(StageSelectForm.AskAboutRepairs());
        for (int i = 0; i < 2; i++)
            (shops[i].building.facilityState, shops[i].building.repairFinishTimeSeconds) = (BuildingComponent.STATE_REPAIRING, town_.Game.GetTime() + 60 * (i + 1));
        Assert.Equal($"お店が2軒、修理中です。<br>あと{AppData.FormatDateTime2(120, true)}で、全部そろいます。<br>それでも挑戦しますか", StageSelectForm.AskAboutRepairs()!.text_);
    }

    [Fact]
    public void ARankIsWonAndItsRewardStays()
    {
        long money = town_.Game.GetMoneyMax();
        int room = town_.Game.GetSaveI(AppData.SAVEI_TOWN_CAPACITY), diamonds = town_.Game.GetCoin();
        town_.Game.SetSaveI(AppData.SAVEI_TOWN_RANK_POINT, 430);
        TownRank.RankUp();
        Assert.Equal(1, town_.Game.GetSaveI(AppData.SAVEI_TOWN_RANK));
        Town.Data.townRankData[0].ChangeState(TownRankData.STATE_CLEAR);
        TownRank.RankUp();
        Assert.Equal((2, money + 300, room + 2, diamonds + 5),
            (town_.Game.GetSaveI(AppData.SAVEI_TOWN_RANK), town_.Game.GetMoneyMax(), town_.Game.GetSaveI(AppData.SAVEI_TOWN_CAPACITY), town_.Game.GetCoin()));
    }

    /// <summary>From the first shot until the town has risen; the game is put aside before the result is read, and nothing counts twice.</summary>
    [Fact]
    public void ABattleIsWonAndTheTownRises()
    {
        Town.Data.itemData = RuleState.Rows(new ItemData { flag_ = ItemData.FLAG_LOTTERISH_IN_TOWN_BATTLE });
        BuildShops(land: 5000, price: 900);
        var battle = Fight();
        Assert.Equal(TownBattleForm.RESULT_VICTORY, battle.Result);
        int items = 0;
        for (int time = 0; time < 2; time++)
        {
            battle.Settle(ends: time == 1);
            items = time == 0 ? Town.Data.itemData[0].stock_ : items;
        }
        Assert.Equal(items, Town.Data.itemData[0].stock_);
        Assert.Equal((1, 430), (town_.Game.GetSaveI(AppData.SAVEI_TOWN_RANK), town_.Game.GetSaveI(AppData.SAVEI_TOWN_RANK_POINT)));
        TownRank.RankUp();
        Assert.Equal(2, town_.Game.GetSaveI(AppData.SAVEI_TOWN_RANK));
    }

    [Fact]
    public void ABattleIsLostAndTheShopsThatFellAreRepaired()
    {
        Town.Data.townRankData[0].enemyMinExtraLandPrice = Town.Data.townRankData[0].enemyMaxExtraLandPrice = 9000;
        Town.Data.townRankData[0].enemyMinExtraBuyPrice = Town.Data.townRankData[0].enemyMaxExtraBuyPrice = 900;
        var shops = BuildShops(land: 1, price: 1);
        var battle = Fight();
        Assert.Equal(TownBattleForm.RESULT_DEFEAT, battle.Result);
        battle.Settle(ends: true);
        battle.Settle(ends: true);
        Assert.Equal(1, town_.Game.GetSaveI(AppData.SAVEI_TOWN_BATTLE_DEFEATED_COUNT));
        Assert.All(shops, shop => Assert.Equal(BuildingComponent.STATE_REPAIRING, shop.building.facilityState));
        Assert.False(Town.Data.townRankData[0].isClear);
    }

    [Fact]
    public void WhoLeavesInTheMiddleOfABattleGetsItsPriceBackOnce()
    {
        BuildShops(land: 10, price: 1);
        var battle = new TownBattleForm(1) { Price = 3 };
        battle.Init();
        long points = town_.Game.GetVeltaPoint();
        battle.Settle(ends: false);
        Assert.Equal(points, town_.Game.GetVeltaPoint());
        battle.Settle(ends: true);
        battle.Settle(ends: true);
        Assert.Equal(points + 3, town_.Game.GetVeltaPoint());
    }

    List<Entity> BuildShops(int land, int price)
    {
        var shops = new List<Entity>();
        for (int i = 0; i < BattleTown.MAX_BUILDINGS; i++)
        {
            shops.Add(town_.Build(Shop, i, 2));
            shops[i].parameter[Param.LandPrices].Set(land);
            shops[i].parameter[Param.BuyPrice].Set(price);
        }
        return shops;
    }

    static TownBattleForm Fight()
    {
        var battle = new TownBattleForm(1);
        battle.Init();
        for (int step = 0; battle.State != TownBattleForm.STATE_RESULT; step++)
        {
            Assert.True(step < 3000, "The battle never ends.");
            battle.Step();
        }
        return battle;
    }

    [Fact]
    public void DamageIsNeverLostToDefenseAlone()
    {
        for (int i = 0; i < 50; i++)
            Assert.InRange(TownBattleForm.CalcDamage(100, 30), 75, 80);
        Assert.True(TownBattleForm.IsHit(1));
        Assert.Equal(1000 + 1000 + 0 + 100, TownBattleForm.CalcBuildingPower([Strong(1000)]));
    }
}
