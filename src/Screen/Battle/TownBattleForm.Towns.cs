namespace Town;

// Who fights: the player's best buildings against a town made for the rank.
public sealed partial class TownBattleForm
{
    const int LastLevel = 98;
    const int AnyFacility = -1;

    public static BattleTown[] CreateTowns(int townRank) => [CreatePlayerTown(AppData.GetInstance().GetSaveS(AppData.SAVES_NAME) ?? ""), CreateRivalTown(townRank)];

    internal static BattleTown CreatePlayerTown(string name)
    {
        var game = AppData.GetInstance();
        var buildings = ExtractBattlableEntities(BuildingSystem.GetBuildingList())
            .Select(static entity => new Building(entity, BattleTown.TYPE_PLAYER))
            .OrderByDescending(Strength)
            .Take(BattleTown.MAX_BUILDINGS);
        return new(BattleTown.TYPE_PLAYER, name, Data.charaData[game.GetHeroImageCharaId()].GetImage(true), [.. buildings]);
    }

    static int Strength(Building building) =>
        Building.CalcAttack(building.BuyPrice, building.YearlyProfit) + Building.CalcMaxHp(building.LandPrice, building.YearlyProfit) * 30 / 100
        + Building.CalcDefense(building.TotalVisitors) + Building.CalcAttackSpeed(building.Popularity, building.YearlyProfit) * 20 / 100;

    /// <summary>The buildings that may fight: open ones where people spend money.</summary>
    public static List<Entity> ExtractBattlableEntities(IEnumerable<Entity> entities) =>
        [.. entities.Where(static entity => entity is { hasBuilding: true, hasConstruction: false, building.isUnUse: false } && entity.mapChip.data is var chip
            && !chip.Check(MapChipData.FLAG_EX_NET_TOWN_CHIP) && Building.IsBattlable(chip))];

    static BattleTown CreateRivalTown(int townRank)
    {
        var rank = TownRankData.GetTownData(townRank);
        var pool = Array.FindAll(Data.mapChipData, static chip => chip != null && Building.IsBattlable(chip));
        var chips = new List<MapChipData>();
        for (int i = 0; i < rank.enemiesNum; i++)
            if (ChooseRival(pool, rank, chips) is { } chip)
                chips.Add(chip);
        return new(BattleTown.TYPE_RIVAL, Language.LT("ライバルタウン <0>", NumberTexts.Of(townRank))!, rank.enemyImgId,
            [.. chips.Select(chip => CreateRivalBuilding(chip, rank))]);
    }

    static MapChipData? ChooseRival(MapChipData[] pool, TownRankData rank, List<MapChipData> chosen)
    {
        int buildingRank = Between(rank.enemyMinRank, rank.enemyMaxRank);
        var chip = ChooseMapChipData(pool, buildingRank, rank.enemyType);
        if (chip == null || chosen.Contains(chip))
            chip = ChooseMapChipData(pool, buildingRank, AnyFacility);
        if (chip != null && chosen.Contains(chip))
            chip = ChooseMapChipData(pool, buildingRank, AnyFacility);
        return chip;
    }

    public static MapChipData? ChooseMapChipData(MapChipData[] chips, int rank, int facilityType)
    {
        var candidates = Array.FindAll(chips, chip => (facilityType == AnyFacility || chip.facilityType == facilityType) && chip.getBuildingData()!.rank == rank);
        return candidates.Length == 0 ? null : candidates[Random.Rand(candidates.Length)];
    }

    static int Between(int min, int max) => min + Random.Rand(Math.Max(1, max - min + 1));

    static Building CreateRivalBuilding(MapChipData chip, TownRankData rank)
    {
        int level = Between(rank.enemyMinLevel, rank.enemyMaxLevel);
        var data = chip.getBuildingData()!;
        return new()
        {
            MapChipDataId = chip.id,
            Level = level,
            LandPrice = AtLevel(data.landPrice, data.landPriceMax) + AtLevel(rank.enemyMinExtraLandPrice, rank.enemyMaxExtraLandPrice),
            BuyPrice = AtLevel(data.buyPrice, data.buyPriceMax) + AtLevel(rank.enemyMinExtraBuyPrice, rank.enemyMaxExtraBuyPrice),
            Popularity = AtLevel(data.popValue, data.popValueMax),
            TotalVisitors = Between(rank.enemyMinTotalVisitors, rank.enemyMaxTotalVisitors),
            YearlyProfit = Between(rank.enemyMinYearlyProfit, rank.enemyMaxYearlyProfit),
            TownType = BattleTown.TYPE_RIVAL,
        };

        int AtLevel(int first, int last) => Graph.Easing(first, last, LastLevel, level - 1, 0);
    }

    public static int CalcBuildingPower(Building[] buildings) => buildings.Sum(static building => building.MaxHp + building.Attack + building.Defense + building.AttackSpeed);
}
