namespace Town;

/// <summary>One rank of the town: what fills it, what leaving it brings, and the rival that must be beaten first.</summary>
public class TownRankData : BaseData
{
    /// <summary>The rival of this rank is beaten.</summary>
    public const int STATE_CLEAR = 2;

    public int level { get; set; }
    public int needExp { get; set; }
    public int needTrophy { get; set; }
    public int addMaxMovein { get; set; }
    public int addMaxMoney { get; set; }
    public int addMaxNetTicket { get; set; }
    public int[] addParam { get; set; } = [];
    public int bonusPay { get; set; }
    public string rankBonusText { get; set; } = "";
    public int challengeCostMoney { get; set; }
    public int enemiesNum { get; set; }
    public int enemyType { get; set; }
    public int enemyMinRank { get; set; }
    public int enemyMaxRank { get; set; }
    public int enemyMinLevel { get; set; }
    public int enemyMaxLevel { get; set; }
    public int enemyMinYearlyProfit { get; set; }
    public int enemyMaxYearlyProfit { get; set; }
    public int enemyMinTotalVisitors { get; set; }
    public int enemyMaxTotalVisitors { get; set; }
    public int enemyMinExtraLandPrice { get; set; }
    public int enemyMaxExtraLandPrice { get; set; }
    public int enemyMinExtraBuyPrice { get; set; }
    public int enemyMaxExtraBuyPrice { get; set; }
    public int supportCostType { get; set; }
    public int supportCostValue { get; set; }
    public int retryCount { get; set; }
    public string res { get; set; } = "";
    public int enemyImgId { get; set; }
    public int addMaxMoveinBorder { get; set; }
    public int addMaxMoneyBorder { get; set; }
    public int addMaxNetTicketBorder { get; set; }
    public int[] addParamBorder { get; set; } = [];

    public bool isClear => state_ == STATE_CLEAR;

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        level = row.GetInt();
        needExp = row.GetInt();
        needTrophy = row.GetInt();
        addMaxMovein = row.GetInt();
        addMaxMoney = row.GetInt();
        addMaxNetTicket = row.GetInt();
        addParam = row.GetIntArray() ?? [];
        bonusPay = row.GetInt();
        rankBonusText = row.GetString();
        challengeCostMoney = row.GetInt();
        enemiesNum = row.GetInt();
        enemyType = row.GetInt();
        enemyMinRank = row.GetInt();
        enemyMaxRank = row.GetInt();
        enemyMinLevel = row.GetInt();
        enemyMaxLevel = row.GetInt();
        enemyMinYearlyProfit = row.GetInt();
        enemyMaxYearlyProfit = row.GetInt();
        enemyMinTotalVisitors = row.GetInt();
        enemyMaxTotalVisitors = row.GetInt();
        enemyMinExtraLandPrice = row.GetInt();
        enemyMaxExtraLandPrice = row.GetInt();
        enemyMinExtraBuyPrice = row.GetInt();
        enemyMaxExtraBuyPrice = row.GetInt();
        supportCostType = row.GetInt();
        supportCostValue = row.GetInt();
        retryCount = row.GetInt();
        res = row.GetString();
        enemyImgId = row.GetInt();
        addMaxMoveinBorder = row.GetInt();
        addMaxMoneyBorder = row.GetInt();
        addMaxNetTicketBorder = row.GetInt();
        addParamBorder = row.GetIntArray() ?? [];
    }

    public static TownRankData GetTownData(int townRank) => Data.townRankData[townRank - 1];

    public void ChangeState(int state) => state_ = state;

    /// <summary>By how much leaving this rank raises the limits of money and of the four study points.</summary>
    public int[] GetLimitGains() => [addMaxMoney, .. addParam];

    /// <summary>Gives the town what leaving this rank brings.</summary>
    public void Reward()
    {
        apdat_.SetSaveI(AppData.SAVEI_TOWN_CAPACITY, apdat_.GetSaveI(AppData.SAVEI_TOWN_CAPACITY) + Math.Max(0, addMaxMovein));
        if (bonusPay > 0)
            apdat_.AddCoin(bonusPay, MyCoin.LOGTYPE_GAME, []);
        if (addMaxNetTicket > 0)
            apdat_.AddNetMaxTicket(addMaxNetTicket);
        apdat_.AddMaxMoney(addMaxMoney);
        for (int kind = 0; kind < addParam.Length; kind++)
            apdat_.AddStudyMaxPoint(addParam[kind], kind);
    }

    public static int GetMaxTownRak() => Math.Clamp(
        Define.TOWN_RANK_MAX_BASE + SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_TOEN_RANK), 0, Data.townRankData.Length);
}
