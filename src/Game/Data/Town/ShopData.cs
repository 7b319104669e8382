namespace Town;

/// <summary>An entry of the shop or a piece of research; it grows dearer with every purchase.</summary>
public class ShopData : BaseData
{
    public const int GROUP_REAL_MONEY = 0;
    public const int GROUP_DISCOVER = 1;
    public const int GROUP_BUY_FACILITY = 2;
    public const int GROUP_BUY_ITEM = 3;
    public const int GROUP_VELTA_POINT = 4;
    public const int GROUP_OHTER = 5;
    public const int GROUP_BUY_VELTA_POINT = 6;
    public const int GROUP_END_NUM = 7;

    public const int EFFECT_TYPE_INDUSTRY = 0;
    public const int EFFECT_TYPE_FACILITY = 1;
    public const int EFFECT_TYPE_BUY_ITEM = 2;
    public const int EFFECT_TYPE_BUY_DIA = 3;
    public const int EFFECT_TYPE_VELTA_CLUB = 4;
    public const int EFFECT_TYPE_TAP_JOY = 5;
    public const int EFFECT_TYPE_REVIEW = 6;
    public const int EFFECT_TYPE_BONUS_DIA = 7;
    public const int EFFECT_TYPE_BUY_VELTA_POINT = 8;
    public const int EFFECT_TYPE_BUY_NET_TICKET = 9;

    public const int SALE_TYPE_DISCOUNT = 1;
    public const int SALE_TYPE_INCREASE = 2;

    public const int COST_TYPE_DIA = 0;
    public const int COST_TYPE_FOOD = 1;
    public const int COST_TYPE_SERVICE = 2;
    public const int COST_TYPE_RECREATION = 3;
    public const int COST_TYPE_CULTURE = 4;
    public const int COST_TYPE_MONEY = 5;
    public const int COST_TYPE_VELTA_POINT = 6;

    public const int FLAG_ONCE = 1;
    public const int FLAG_FIRST_OPEN = 2;
    public const int FLAG_ANNOUNCE = 4;
    public const int FLAG_ANDROID = 8;
    public const int FLAG_IOS = 16;
    public const int FLAG_NET_TWON_ENABLE = 32;

    public const int BUY_MAX = 100;

    internal const int DailyMax = 5;

    public int buyCount_;
    public int dailyBuyCount_;
    public int dailyBuyCountMax_;

    /// <summary>The day of the month of the last purchase, -1 for never.</summary>
    public int lastBuyDay_;

    public string name { get; set; } = "";
    public int townRank { get; set; }
    public int group { get; set; }
    public int effectType { get; set; }
    public int effectValue { get; set; }
    public int effectItemId { get; set; }
    public int condBuyShopItem { get; set; }
    public string effectTag { get; set; } = "";
    public int dispRank { get; set; }
    public int[][] weekTeam { get; set; } = [];
    public int[][] saleDay { get; set; } = [];
    public int saleEffect { get; set; }
    public int salevalue { get; set; }
    public int eventOpen { get; set; }
    public int costType { get; set; }
    public int costValue { get; set; }
    public int costValueMax { get; set; }
    public int costTime { get; set; }
    public int additionalTimePerBuy { get; set; }
    public int angelApperRate { get; set; }
    public int miniAngelApperRate { get; set; }
    public int devilApperRate { get; set; }
    public int facility1 { get; set; }
    public int facility2 { get; set; }
    public int facility3 { get; set; }
    public int facility4 { get; set; }
    public int facility5 { get; set; }
    public int secret { get; set; }
    public string text { get; set; } = "";

    /// <summary>The facilities that research can discover, the secret one last.</summary>
    public int[] facilityList => [facility1, facility2, facility3, facility4, facility5, secret];

    public bool IsFirstBuy => buyCount_ == 0;

    /// <summary>Seconds of the next research.</summary>
    public int CostTimeSec => costTime + Math.Min(buyCount_, BUY_MAX) * additionalTimePerBuy;

    public bool IsDailyMax => group == GROUP_DISCOVER && dailyBuyCount_ >= dailyBuyCountMax_;

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        name = row.GetString();
        townRank = row.GetInt();
        group = row.GetInt();
        effectType = row.GetInt();
        effectValue = row.GetInt();
        effectItemId = row.GetInt();
        condBuyShopItem = row.GetInt();
        effectTag = row.GetString();
        dispRank = row.GetInt();
        weekTeam = row.GetIntDoubleArray() ?? [];
        saleDay = row.GetIntDoubleArray() ?? [];
        saleEffect = row.GetInt();
        salevalue = row.GetInt();
        eventOpen = row.GetInt();
        costType = row.GetInt();
        costValue = row.GetInt();
        costValueMax = row.GetInt();
        costTime = row.GetInt();
        additionalTimePerBuy = row.GetInt();
        angelApperRate = row.GetInt();
        miniAngelApperRate = row.GetInt();
        devilApperRate = row.GetInt();
        facility1 = row.GetInt();
        facility2 = row.GetInt();
        facility3 = row.GetInt();
        facility4 = row.GetInt();
        facility5 = row.GetInt();
        secret = row.GetInt();
        text = row.GetString();
        flag_ = row.GetInt();
    }

    public override void NewGame()
    {
        Find(effectType is >= EFFECT_TYPE_INDUSTRY and <= EFFECT_TYPE_BUY_DIA);
        buyCount_ = 0;
        dailyBuyCount_ = 0;
        dailyBuyCountMax_ = DailyMax;
        lastBuyDay_ = -1;
    }

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil.WriteInt(stream, buyCount_);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        buyCount_ = StreamUtil.ReadInt(stream);
    }

    public override void SerializeExtra(OutputStream stream)
    {
        StreamUtil.WriteShort(stream, dailyBuyCount_);
        StreamUtil.WriteShort(stream, dailyBuyCountMax_);
        StreamUtil.WriteShort(stream, lastBuyDay_);
    }

    public override void DeserializeExtra(InputStream stream)
    {
        if (!SaveHasLaterFields)
            return;
        dailyBuyCount_ = StreamUtil.ReadShort(stream);
        dailyBuyCountMax_ = StreamUtil.ReadShort(stream);
        lastBuyDay_ = StreamUtil.ReadShort(stream);
    }

    /// <summary>The price of the next purchase.</summary>
    public int GetSaleCost()
    {
        int cost = Graph.Easing(costValue, costValueMax, BUY_MAX, buyCount_, 0);
        if (apdat_.IsEnabledGoldPass())
            cost = Math.Max(0, cost - (int)((long)cost * Define.GOLD_PASS_CUT_PRICE / 100));
        return IsSale(SALE_TYPE_DISCOUNT) ? (int)((long)cost * salevalue / 100) : cost;
    }

    /// <summary>The effect that a purchase has today.</summary>
    public int GetSaleValue() => IsSale(SALE_TYPE_INCREASE) ? effectValue * salevalue / 100 : effectValue;

    bool IsSale(int effect) => saleEffect == effect && saleDay.Length > 0 && apdat_.CheckTerm(saleDay, false);

    /// <summary>Diamonds that replace the whole price.</summary>
    public int GetSubstituteAmount() => costType switch
    {
        COST_TYPE_DIA or COST_TYPE_VELTA_POINT => 0,
        COST_TYPE_MONEY => Math.Max(0, LevelScale.Substitute(Define.SHOP_MONEY_SUBSTITUTE_RATE, GetSaleCost())),
        _ => Math.Max(0, LevelScale.Substitute(Define.SHOP_POINT_SUBSTITUTE_RATE, GetSaleCost())),
    };

    public void BuyExe()
    {
        buyCount_++;
        dailyBuyCount_++;
        lastBuyDay_ = apdat_.GetRealDay();
    }

    public void ResetBoughtCount()
    {
        if (Config.DEBUG)
            buyCount_ = 0;
    }

    /// <summary>Another day of the month starts the daily counts anew.</summary>
    public void CheckReset()
    {
        if (lastBuyDay_ != apdat_.GetRealDay())
            ResetDailyBuyData();
    }

    public void ResetDailyBuyData()
    {
        dailyBuyCount_ = 0;
        dailyBuyCountMax_ = DailyMax;
        lastBuyDay_ = apdat_.GetRealDay();
    }

    public int GetDailyCount() => dailyBuyCount_;

    public int GetDailyCountMax() => dailyBuyCountMax_;

    public void AddDailyCountMax(int add) => dailyBuyCountMax_ += add;

    /// <summary>The tag of diamonds holds a text for each edition.</summary>
    public string GetEffectTag()
    {
        if (effectTag.Length == 0 || effectType != EFFECT_TYPE_BUY_DIA)
            return effectTag;
        string[] editions = StringUtil.Split(effectTag, ",");
        return editions.Length >= 2 && IsEnglishEdition() ? editions[1] : editions[0];
    }

    static bool IsEnglishEdition() =>
        IApplication.GetCurrentApp()?.GetPackageName() is { } package
        && (package.EndsWith("EN", StringComparison.Ordinal) || package.EndsWith("en", StringComparison.Ordinal));
}
