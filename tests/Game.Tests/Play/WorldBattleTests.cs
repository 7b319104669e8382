namespace Town.Tests;

/// <summary>The rules of battles between mayors, and a battle without a screen.</summary>
public sealed class WorldBattleTests : IDisposable
{
    const int Shop = 22;

    readonly VisitTown town_ = new();

    public WorldBattleTests()
    {
        Town.Data.pvPTownBattleData = RuleState.Rows(
            new PvPTownBattleData { levelUpBorder = 100, plusPointBase = 10, minusPointBase = 20, bonusItem = [[9, 1]] },
            new PvPTownBattleData { levelUpBorder = 200, plusPointBase = 10, minusPointBase = 20, bonusItem = [[9, 2]] });
        Town.Data.townRankData = RuleState.Rows(new TownRankData { level = 1 });
        Town.Data.itemData = [];
        foreach (var chip in Town.Data.mapChipData)
            chip?.facilityType = MapChipData.FACILITY_TYPE_SHOP;
        Game.SetSaveI(AppData.SAVEI_TOWN_RANK, 1);
        Game.SetSaveI(AppData.SAVEI_PVP_TOWN_BATTLE_LAST_BONUS_RECEIVED, 1);
        Game.pvpTownBattleList_ = [new(7, "ベニ", 3, 1, AppData.PVP_STATE_YET, [Strong(1)])];
    }

    AppData Game => town_.Game;

    public void Dispose() => town_.Dispose();

    static Building Strong(int price) => new() { MapChipDataId = Shop, Level = 1, LandPrice = price, BuyPrice = price, TownType = BattleTown.TYPE_RIVAL };

    [Theory]
    [InlineData(1000, 500, 100)]
    [InlineData(1000, 1000, 100)]
    [InlineData(1000, 3000, 1500)]
    [InlineData(1000, 9000, 1500)]
    [InlineData(0, 9000, 100)]
    public void A_stronger_opponent_is_worth_more(int own, int other, int rate) => Assert.Equal(rate, WorldBattle.PvPBattleRate(own, other));

    [Theory]
    [InlineData(30, 0, 124, 0)]
    [InlineData(31, 1, 125, 1)]
    [InlineData(75, 3, 374, 2)]
    [InlineData(99, 3, 500, 3)]
    public void Time_and_strength_that_are_left_bring_points(int seconds, int forTime, int percent, int forStrength) =>
        Assert.Equal((forTime, forStrength), (WorldBattle.PvPRestTimeBonus(seconds), WorldBattle.PvPRestHpBonus(percent)));

    [Theory]
    [InlineData(AppData.PVP_STATE_WIN, 5, 100, 5)]
    [InlineData(AppData.PVP_STATE_WIN, 5, 1500, 30)]
    [InlineData(AppData.PVP_STATE_LOSE, 0, 900, -10)]
    [InlineData(AppData.PVP_STATE_LOSE, 19, 900, -11)]
    [InlineData(AppData.PVP_STATE_LOSE, 250, 900, -30)]
    [InlineData(3, 250, 900, 0)]
    public void The_rating_follows_the_odds_of_a_win_and_the_stage_of_a_loss(int state, int stage, int rate, int change) =>
        Assert.Equal(change, WorldBattle.CalcChangePlayerRate(state, stage, rate));

    [Fact]
    public void A_battle_is_lost_until_it_is_won_and_a_win_counts_once()
    {
        Game.SetSaveI(AppData.SAVEI_PVP_TOWN_BATTLE_EXP, 15);
        WorldBattle.Begin(0, 250);
        Assert.Equal((0, 0, 1, AppData.PVP_STATE_LOSE), Standing());
        Assert.Equal((-99L, AppData.PVP_STATE_LOSE, -10), Entry());

        for (int i = 0; i < 2; i++)
            WorldBattle.Win(250, 40, 300);
        Assert.Equal((15 + 28, 1, 0, AppData.PVP_STATE_WIN), Standing());
        Assert.Equal((-1L, AppData.PVP_STATE_WIN, 7), Entry());

        WorldBattle.Begin(0, 250);
        Game.pvpTownBattleBeforeExp_ = 90;
        WorldBattle.Win(250, 40, 300);
        Assert.Equal(100, WorldBattle.Points);

        (int, int, int, int) Standing() => (WorldBattle.Points, Game.GetSaveI(AppData.SAVEI_PVP_ATK_WIN_COUNT), Game.GetSaveI(AppData.SAVEI_PVP_ATK_LOSE_COUNT), Game.pvpTownBattleList_[0].state);
        (long, int, int) Entry() => Game.pvpTownBattleHistory_[^1] is var entry ? (entry.seqId, entry.state, entry.changeRate) : default;
    }

    [Fact]
    public void Defences_bring_points_by_all_that_there_ever_were()
    {
        Game.SetSaveI(AppData.SAVEI_PVP_DEF_LOSE_COUNT, 25);
        Assert.Equal(0, WorldBattle.AddDefences(0, 0));
        Assert.Equal(2, WorldBattle.AddDefences(1, 2));
        Assert.Equal((2, 1, 27), (WorldBattle.Points, Game.GetSaveI(AppData.SAVEI_PVP_DEF_WIN_COUNT), Game.GetSaveI(AppData.SAVEI_PVP_DEF_LOSE_COUNT)));
    }

    [Fact]
    public void Every_stage_rewards_once_also_the_last()
    {
        long diamonds = Game.GetCoin();
        for (int i = 0; i < 3; i++)
        {
            Game.SetSaveI(AppData.SAVEI_PVP_TOWN_BATTLE_EXP, 200);
            if (WorldBattle.Clears(WorldBattle.Points))
                WorldBattle.ClearStage();
        }
        Assert.Equal((diamonds + 3, 1, 200), (Game.GetCoin(), WorldBattle.Stage, WorldBattle.Points));
    }

    [Fact]
    public void A_battle_that_the_player_leaves_stays_lost_and_one_that_is_won_stays_won()
    {
        for (int i = 0; i < BattleTown.MAX_BUILDINGS; i++)
        {
            var shop = town_.Build(Shop, i, 2);
            shop.parameter[Param.LandPrices].Set(5000);
            shop.parameter[Param.BuyPrice].Set(900);
        }
        WorldBattle.Begin(0, 100);
        var battle = TownBattleForm.PvPTownBattle([Strong(1)], "ベニ", 3, 1);
        battle.Init();
        battle.Settle(ends: true);
        Assert.Equal(1, Game.GetSaveI(AppData.SAVEI_PVP_ATK_LOSE_COUNT));

        for (int step = 0; battle.State != TownBattleForm.STATE_RESULT; step++)
        {
            Assert.True(step < 3000, "The battle never ends.");
            battle.Step();
        }
        battle.Settle(ends: true);
        Assert.Equal((1, 0, 10 + 3 + 3), (Game.GetSaveI(AppData.SAVEI_PVP_ATK_WIN_COUNT), Game.GetSaveI(AppData.SAVEI_PVP_ATK_LOSE_COUNT), WorldBattle.Points));
    }

    /// <summary>Nobody can hurt the other: the clock runs out, every blow grows, and what is left decides.</summary>
    [Fact]
    public void When_the_time_is_over_the_stronger_town_has_won()
    {
        var shop = town_.Build(Shop, 0, 2);
        shop.parameter[Param.LandPrices].Set(99_999);
        var weaker = new Building { MapChipDataId = Shop, LandPrice = 90_000, TownType = BattleTown.TYPE_RIVAL };
        var battle = TownBattleForm.PvPTownBattle([weaker], "ベニ", 3, 1);
        battle.Init();
        var boosts = new List<int>();
        for (int step = 0; battle.State != TownBattleForm.STATE_RESULT; step++)
        {
            Assert.True(step < 3000, "The battle never ends.");
            if (battle.State == TownBattleForm.STATE_BATTLE && boosts.LastOrDefault() != battle.GetRestTimeBoost())
                boosts.Add(battle.GetRestTimeBoost());
            battle.Step();
        }
        Assert.Equal([1, 2, 3, 5, 10], boosts);
        Assert.Equal(TownBattleForm.RESULT_VICTORY, battle.Result);
    }

    [Fact]
    public void What_another_game_sends_is_cut_to_what_can_fight()
    {
        var received = Enumerable.Range(0, 7).Select(static _ => Strong(int.MaxValue)).Prepend(new Building { MapChipDataId = 30_000 }).Prepend(new Building { MapChipDataId = -1 }).ToArray();
        var admitted = Building.Admit(received);
        Assert.Equal(5, admitted.Length);
        Assert.All(admitted, static building => Assert.Equal((Shop, 999_999), (building.MapChipDataId, building.LandPrice)));
        Assert.Empty(Building.Admit(null));
    }
}
