/*
 * Names the parameters by id and builds the starting sets for people, buildings and treasures.
 * Each factory looks up its data, then adds ids with a starting value and bounds to a ParamSet
 * builder. The order of the Add calls becomes the order of the set and of its saved form, and sets
 * with the same ids in the same order share one ParamLayout.
 */
namespace Town;

/// <summary>The numbers that people, buildings and treasures carry. The ids are written into saves.</summary>
public static class Param
{
    /// <summary>
    /// An id is also the index into Names, so a new one needs its name at the same place there.
    /// Renumbering would make old saves put their values under other parameters.
    /// </summary>
    public const int PocketMoney = 0;
    public const int Rank = 1;
    public const int Energy = 2;
    public const int ActArea = 3;
    public const int Level = 4;
    public const int Animal = 5;
    public const int Vehicle = 6;
    public const int LandPrices = 7;
    public const int GoodLive = 8;
    public const int CombiNum = 9;
    public const int BuyPrice = 10;
    public const int Job = 11;
    public const int IQ = 12;
    public const int Lean = 13;
    public const int Charm = 14;
    public const int Talent = 15;
    public const int MoveSpeed = 16;
    public const int VehicleKeep = 17;
    public const int Aura = 18;
    public const int ShoppingSpree = 19;
    public const int OfficeBonus = 20;
    public const int EnergyMax = 21;
    public const int VisitYear = 22;
    public const int MonthlyProfit = 23;
    public const int YearlyProfit = 24;
    public const int VisitTotal = 25;
    public const int DiscoverCount = 26;
    public const int Prime = 27;
    public const int Popularity = 28;
    public const int ExplosiveShopping = 29;
    public const int DataId = 30;

    /// <summary>
    /// Parameter.name reads this by id, so the order must match the constants: entry 0 belongs to
    /// PocketMoney, entry 30 to DataId.
    /// </summary>
    public static readonly string[] Names =
    [
        "所持", "ランク", "元気", "行動範囲", "レベル", "ペット", "乗り物", "地価", "住み心地", "専門街数", "商品価格", "職業", "IQ", "勤勉", "魅力", "才能",
        "移動速度", "乗物保持数", "オーラ", "大人買い", "ボーナス", "体力", "利用回数", "月利益", "年利益", "総合訪問回数", "施設ボーナスカウント", "等級", "人気",
        "爆買い", "ID",
    ];

    /// <summary>
    /// Bounds that hold nothing back. Parameter.rate takes a maximum of Max as unbounded and
    /// answers 0 for it.
    /// </summary>
    const int Min = int.MinValue;
    const int Max = int.MaxValue;

    public static ParamSet CreateHumanParamSet(int charaId, bool isResident)
    {
        var chara = Data.charaData[charaId];
        // The upper bounds come from the character's rank, so two characters of different rank can
        // have different room to grow.
        int[] limits = CharaRankData.GetCharaRankData(chara.charaRank_).parameter;
        // Only a student with an evolution starts in another job; other students keep their first
        // one.
        bool growsOutOfSchool = chara.evolution_ != -1 && Data.jobData[chara.firstJob].IsStudent;
        // Energy and EnergyMax start from the same stamina, but Energy is bounded by the
        // character's own figure and EnergyMax by that of the rank.
        return ParamSet.Builder()
            .Add(Rank, chara.charaRank_, 0, 99)
            .Add(Job, growsOutOfSchool ? JobData.ID_FREETER : chara.firstJob, Min, Max)
            .Add(Energy, Stat(CharaData.PARAM_KEY_STAMINA), 0, chara.param[CharaData.PARAM_KEY_STAMINA])
            .Add(EnergyMax, Stat(CharaData.PARAM_KEY_STAMINA), 0, limits[CharaData.PARAM_KEY_STAMINA])
            .Add(IQ, Stat(CharaData.PARAM_KEY_IQ), 0, limits[CharaData.PARAM_KEY_IQ])
            .Add(Lean, Stat(CharaData.PARAM_KEY_LEAN), 0, limits[CharaData.PARAM_KEY_LEAN])
            .Add(Charm, Stat(CharaData.PARAM_KEY_CHARM), 0, limits[CharaData.PARAM_KEY_CHARM])
            .Add(Talent, Stat(CharaData.PARAM_KEY_TALENT), 0, limits[CharaData.PARAM_KEY_TALENT])
            .Add(ActArea, Stat(CharaData.PARAM_KEY_MOVE_AREA), 0, limits[CharaData.PARAM_KEY_MOVE_AREA])
            .Add(MoveSpeed, Stat(CharaData.PARAM_KEY_MOVE_SPD), 0, limits[CharaData.PARAM_KEY_MOVE_SPD])
            .Add(PocketMoney, chara.param[CharaData.PARAM_KEY_SAVING_MONEY], 0, limits[CharaData.PARAM_KEY_SAVING_MONEY])
            .Add(VehicleKeep, Stat(CharaData.PARAM_KEY_VEHICLE_KEEP), 0, CharaData.HAVE_VEHICLE_MAX)
            .Add(Aura, 0, 0, 400)
            .Add(ShoppingSpree, 0, Min, Max)
            .Add(OfficeBonus, 0, Min, Max)
            .Build();

        // Residents get their numbers through GetCharaParameter, others straight from the
        // character's table. PocketMoney bypasses this and comes from the table for both.
        int Stat(int key) => isResident ? chara.GetCharaParameter(key) : chara.param[key];
    }

    public static ParamSet CreateBuildingParamSet(int MapChipDataId)
    {
        // The chip must be that of a building: without building data the next line fails on null.
        var building = Data.mapChipData[MapChipDataId].getBuildingData()!;
        // Drawn once for each set, so two buildings of a kind may differ. With visitMax 10 and a
        // draw of 3 this is 14, and DiscoverCount starts full at 14 of 14.
        int visits = building.visitMax + AppData.Random(building.visitMaxRand) + 1;
        // Animal, Vehicle and ExplosiveShopping start at −1 and so need a lower bound below 0;
        // with 0 the first change would be clamped to it.
        return ParamSet.Builder()
            .Add(Level, 1, 0, 99)
            .Add(Animal, -1, Min, Max)
            .Add(Vehicle, -1, Min, Max)
            .Add(ExplosiveShopping, -1, Min, Max)
            .Add(LandPrices, building.landPrice, 0, Max)
            .Add(GoodLive, building.goodLive, 0, Max)
            .Add(Popularity, building.popValue, 0, Max)
            .Add(CombiNum, 0, 0, Max)
            .Add(BuyPrice, 0, Min, Max)
            .Add(ShoppingSpree, 0, 0, Max)
            .Add(OfficeBonus, 0, Min, Max)
            .Add(VisitYear, 0, 0, Max)
            .Add(MonthlyProfit, 0, Min, Max)
            .Add(YearlyProfit, 0, Min, Max)
            .Add(VisitTotal, 0, 0, Max)
            .Add(DiscoverCount, visits, 0, visits)
            .Add(Prime, 0, 0, Max)
            .Build();
    }

    public static ParamSet CreateTresureParamSet(int dataId) => ParamSet.Builder().Add(DataId, dataId, Min, Max).Build();
}
