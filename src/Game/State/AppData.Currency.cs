namespace Town;

/// <summary>Money, study points, diamonds, points, tickets and high-speed time: changed here and nowhere else.</summary>
public sealed partial class AppData
{
    public const int CURRENCY_POINT = 0;
    public const int CURRENCY_MONEY = 1;
    public const int CURRENCY_COIN = 2; // diamonds

    public const string PointName = "ポイント";
    public const string MoneyName = "お金";

    public const int STUDY_POINT1 = 0; // food
    public const int STUDY_POINT2 = 1; // service
    public const int STUDY_POINT3 = 2; // recreation
    public const int STUDY_POINT4 = 3; // culture

    /// <summary>The limit of a study-point kind lies this many slots after its value.</summary>
    const int StudyPointKinds = 4;

    public static readonly string[] CURRENCY_NAMES = [PointName, MoneyName, "ダイヤ"];

    /// <summary>Sprite animations of the common resources.</summary>
    public static readonly int[] CURRENCY_ICONS = [50, 34, 55];

    public static readonly int[] STUDY_POINT_LIST =
        [SYSSAVEI_STUDY_POINT1, SYSSAVEI_STUDY_POINT2, SYSSAVEI_STUDY_POINT3, SYSSAVEI_STUDY_POINT4];

    public static readonly string[] STUDY_POINT_NAME = ["食品", "接客", "娯楽", "文化"];

    static readonly BalanceRecordPeriod[] BookedPeriods =
        [BalanceRecordPeriod.Daily, BalanceRecordPeriod.Monthly, BalanceRecordPeriod.Yearly];

    public long GetMoneyMax() => GetSysSaveL(SYSSAVEL_MONEY_MAX);
    public void SetMaxMoney(int value) => SetSysSaveL(SYSSAVEL_MONEY_MAX, value);

    public long AddMaxMoney(int add)
    {
        SetSysSaveL(SYSSAVEL_MONEY_MAX, GetMoneyMax() + add);
        return GetMoneyMax();
    }

    /// <summary>Adds up to the money limit; there is no lower one. The ledger gets the whole amount.</summary>
    public long AddMoney(int add, bool records)
    {
        long money = Math.Min(unchecked(GetMoney() + add), GetMoneyMax());
        SetSysSaveL(SYSSAVEL_MONEY, money);
        if (save_ != null && GetSaveI(SAVEI_ENDING) == 0 && money > GetMoneyHighScore())
        {
            SetSysSaveS(SYSSAVES_MONEY_HIGHSCORE_NAME, GetSaveS(SAVES_NAME));
            SetMoneyHighScore(money);
        }
        if (records)
            foreach (var period in BookedPeriods)
                BalanceRecordManager.GetInstance().AddIncome(period, BalanceRecordType.Construction, add);
        return money;
    }

    /// <summary>Upkeep may drive the money below zero.</summary>
    public long SubMoney(long sub, bool records)
    {
        long money = unchecked(GetMoney() - sub);
        SetSysSaveL(SYSSAVEL_MONEY, money);
        if (records)
            foreach (var period in BookedPeriods)
                BalanceRecordManager.GetInstance().AddExpense(period, BalanceRecordType.Construction, sub);
        return money;
    }

    public bool CheckMoney(long price) => price < 1 || GetMoney() >= price;

    /// <summary>Points can never be paid directly.</summary>
    public bool CheckPoint(long point) => false;

    public int GetStudyPoint(int kind) => GetSysSaveI(STUDY_POINT_LIST[kind]);
    public int GetStudyPointMax(int kind) => GetSysSaveI(STUDY_POINT_LIST[kind] + StudyPointKinds);

    public int AddStudyPoint(int add, int kind) => SetStudyPoint((long)GetStudyPoint(kind) + add, kind);
    public int SubStudyPoint(int sub, int kind) => SetStudyPoint((long)GetStudyPoint(kind) - sub, kind);

    int SetStudyPoint(long value, int kind)
    {
        int point = (int)Clamp(value, 0L, GetStudyPointMax(kind));
        SetSysSaveI(STUDY_POINT_LIST[kind], point);
        return point;
    }

    public void AddStudyMaxPoint(int add, int kind) => SetStudyMaxPoint(unchecked(GetStudyPointMax(kind) + add), kind);
    public void SetStudyMaxPoint(int value, int kind) => SetSysSaveI(STUDY_POINT_LIST[kind] + StudyPointKinds, value);
    public bool CheckStudyPoint(int toVal, int kind) => GetStudyPoint(kind) >= toVal;

    /// <returns>False when there are too few: none are taken.</returns>
    public bool PayStudyPoint(int cost, int kind)
    {
        if (!CheckStudyPoint(cost, kind))
            return false;
        SubStudyPoint(cost, kind);
        return true;
    }

    /// <summary>Whether the player has an amount of each kind, from the first kind on.</summary>
    public bool CheckStudyPoints(ReadOnlySpan<int> amounts)
    {
        for (int kind = 0; kind < amounts.Length; kind++)
            if (!CheckStudyPoint(amounts[kind], kind))
                return false;
        return true;
    }

    public void SubStudyPoints(ReadOnlySpan<int> amounts)
    {
        for (int kind = 0; kind < amounts.Length; kind++)
            if (amounts[kind] > 0)
                SubStudyPoint(amounts[kind], kind);
    }

    /// <summary>From a window that was paid to the one who gives the goods it is a matter of frames; a closing window takes the most of them.</summary>
    const int PurchaseFrames = 10;

    int purchaseFrames_;

    /// <summary>Something has been paid for and is about to come: nobody leaves in between.</summary>
    public bool IsPurchasing => purchaseFrames_ > 0;

    /// <summary>Called by a window that has taken a payment and leaves the goods to whoever opened it.</summary>
    public void ExpectGoods() => purchaseFrames_ = PurchaseFrames;

    /// <summary>A frame has passed.</summary>
    internal void CountPurchase() => purchaseFrames_ = Math.Max(purchaseFrames_ - 1, 0);

    public int GetCoin() => MyCoin.GetInstance().GetCoin();

    public int AddCoin(int add, int logType, int[]? logParams)
    {
        MyCoin.GetInstance().AddCoin(add, logType, logParams);
        RedrawUnderWindows();
        return GetCoin();
    }

    public int SubCoin(int sub, int logType, int[]? logParams)
    {
        MyCoin.GetInstance().UseCoin(sub, logType, logParams);
        RedrawUnderWindows();
        SetAutoSave();
        return GetCoin();
    }

    /// <summary>The count of diamonds shows under an open window too.</summary>
    void RedrawUnderWindows()
    {
        if (formMan_ != null && !IsTopFormGame())
            formMan_.DrawAllForms();
    }

    public bool CheckCoin(int coin) => coin < 1 || GetCoin() >= coin;

    public long GetVeltaPoint() => GetSysSaveL(SYSSAVEL_VELTA_POINT);
    public long AddVeltaPoint(int add) => SetVeltaPoint(GetVeltaPoint() + add);
    public long SubVeltaPoint(int sub) => SetVeltaPoint(GetVeltaPoint() - sub);
    public bool CheckVeltaPoint(int point) => GetVeltaPoint() >= point;

    long SetVeltaPoint(long value)
    {
        SetSysSaveL(SYSSAVEL_VELTA_POINT, Math.Max(0, value));
        return GetVeltaPoint();
    }

    public int GetNetTicket() => GetSysSaveI(SYSSAVEI_NET_TICKET);
    public int GetNetTicketMax() => GetSysSaveI(SYSSAVEI_NET_TICKET_MAX);
    public int AddNetTicket(int add) => SetNetTicket((long)GetNetTicket() + add);
    public int SubNetTicket(int sub) => SetNetTicket((long)GetNetTicket() - sub);

    /// <summary>For tickets from other players, who have paid for them: they count beyond the limit, too.</summary>
    public int ReceiveNetTicket(int tickets)
    {
        SetSysSaveI(SYSSAVEI_NET_TICKET, (int)Math.Min((long)GetNetTicket() + tickets, int.MaxValue));
        return GetNetTicket();
    }

    int SetNetTicket(long value)
    {
        SetSysSaveI(SYSSAVEI_NET_TICKET, (int)Clamp(value, 0L, Math.Max(GetNetTicketMax(), GetNetTicket())));
        return GetNetTicket();
    }

    public int AddNetMaxTicket(int add)
    {
        SetSysSaveI(SYSSAVEI_NET_TICKET_MAX, unchecked(GetNetTicketMax() + add));
        return GetNetTicketMax();
    }

    /// <summary>High-speed time in frames, 20 a second.</summary>
    public int GetHiSpeedTime() => GetSysSaveI(SYSSAVEI_HI_SPEED_TIME);
    public void SetHiSpeedTime(int value) => SetSysSaveI(SYSSAVEI_HI_SPEED_TIME, value);
    public void AddHiSpeedTime(int add) => SetHiSpeedTime((int)Math.Clamp((long)GetHiSpeedTime() + add, 0, int.MaxValue));
    public bool IsHighspeedModeOpen() => GetHiSpeedTime() > 0;
    public bool IsHighspeedModePlaying() => GetSysSaveI(SYSSAVEI_HI_SPEED_MODE_PLAYING) == 0;

    public int GetDegreePoint() => GetSysSaveI(SYSSAVEI_DEGREE_POINT);
    public void SetDegreePoint(int point) => SetSysSaveI(SYSSAVEI_DEGREE_POINT, Math.Min(point, GetMaxDegreePoint()));
    public void AddDegreePoint(int point) => SetDegreePoint(unchecked(GetDegreePoint() + point));
    public int GetMaxDegreePoint() => Data.degreeData[DegreeData.MaxRank]!.nextExp;
    public int GetDegreeRank() => DegreeData.GetRank(GetDegreePoint());

    public bool CheckCost(int cost, int currency) => currency switch
    {
        CURRENCY_COIN => CheckCoin(cost),
        CURRENCY_MONEY => CheckMoney(cost),
        _ => false,
    };

    public bool PayCost(int cost, int currency)
    {
        if (!CheckCost(cost, currency))
            return false;
        if (currency == CURRENCY_COIN)
            SubCoin(cost, MyCoin.LOGTYPE_GAME, []);
        else
            SubMoney(cost, false);
        return true;
    }

    /// <summary>Asks the player in a window, which offers diamonds for what is missing.</summary>
    public void PayCost(int cost, int currency, PaidCostMethod paidCost) => Push(SubForm.CreatePayCost(cost, currency, paidCost));

    public void ExecNotEnoughEvent(int currency) { }

    public int GetMoneyProxyCoin(int money) => Math.Max(1, money / 10);
    public int GetPointProxyCoin(int point) => point;

    /// <summary>Diamonds to finish a building site or a repair at once.</summary>
    public static int CalcCostForTime(int seconds) => CoinsFor(seconds / 60, Define.CONSTRUCTION_CALC_RATE);

    public static int CalcCostForLevelUpTime(int seconds) => CoinsFor(seconds / 60, Define.LEVELUP_CALC_RATE);

    public static int CalcCostForPoint(int point) => CoinsFor(point, Define.CONSTRUCTION_CALC_POINT_RATE);

    static int CoinsFor(int amount, int[] rate) => (int)Math.Clamp((long)rate[1] * (amount / rate[0] + 1), 0, 1000);

    /// <summary>Only the low 32 bits of the price take part.</summary>
    public static int GetBuildCoinPrice(long money) => Math.Max(1, unchecked((int)money) / 10);

    public int GetCoinPrice() => unchecked(GetSysSaveI(SYSSAVEI_BOUGHT_COIN_NUM) / 5 + GetYear() * 20 + 60);
    public int GetCoinPrice(int count) => unchecked(count * GetCoinPrice() * 100) / 100;
    public int GetHighspeedModeRentalPrice() => Config.APPLI_TYPE == Config.APPLITYPE_IPHONE ? 30 : 20;
}
