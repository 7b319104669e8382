namespace Town;

/// <summary>Windows that take or sell diamonds.</summary>
public partial class SubForm
{
    public const int DAIA_DIALOG_TYPE_NORMAL = 0;

    /// <summary>Adds a heart of stamina.</summary>
    public const int DAIA_DIALOG_TYPE_YEAR_STAMINA = 1;

    public const int DAIA_DIALOG_TYPE_JOB_CHANGE = 2;

    /// <summary>Only asks: who opened the dialog takes the diamonds.</summary>
    public const int DAIA_DIALOG_TYPE_MOVEIN = 3;

    /// <summary>Tells that diamonds are short, and leads to where there are some.</summary>
    public const int DAIA_DIALOG_TYPE_NOT_ENOUGH = 4;

    /// <summary>Takes net tickets in place of diamonds.</summary>
    public const int DAIA_DIALOG_TYPE_TICKET = 5;

    /// <summary>Asks whether to pay in another currency for want of money.</summary>
    /// <param name="doWord">What is paid for: placing, buying …</param>
    public static string CreateRecoverText(string doWord, int cost, string typeName) =>
        Language.LT("費用が足りません。<br> <0><1>個で<2>しますか", $"{typeName}\t{cost}\t{doWord}")!;

    /// <summary>Offers to pay with diamonds, or ways to get them.</summary>
    /// <param name="cost">Diamonds that the window takes itself; then its answer is 1.</param>
    public static SubForm MakeDaiyaRecoverDialog(int type, string text, int cost, string buttons, int defaultSelect, string title, int value) =>
        new(TYPE_DAIA_DIALOG)
        {
            dialogType_ = type,
            title_ = title,
            text_ = text,
            selectButtons_ = StringUtil.Split(buttons, "\t"),
            select_ = defaultSelect,
            value1_ = cost,
            value2_ = value,
        };

    /// <summary>Tells that diamonds are short, and leads to where there are some.</summary>
    public static SubForm MakeDiamondShortage()
    {
        string ways = !WindowKinds.Exists(TYPE_INDUSTRY_SELECT) ? "了解" : WindowKinds.Exists(TYPE_TAPJOY) ? ButtonShopBonus : "ショップ";
        return MakeDaiyaRecoverDialog(DAIA_DIALOG_TYPE_NOT_ENOUGH, Language.LT("<0>が足りません", AppData.LT("ダイヤ"))!, 0, ways, 0, "メッセージ", 0);
    }

    /// <summary>The changes of the diamonds.</summary>
    public static SubForm MakeCoinHistory(int page) => new(TYPE_COIN_HISTORY) { page_ = page };

    /// <summary>Takes a cost and tells the caller; without the money it offers to take diamonds.</summary>
    public static SubForm CreatePayCost(int cost, int currency, PaidCostMethod paidCostMethod) =>
        new(TYPE_PAY_COST) { value1_ = cost, value2_ = currency, OnPaidCost = paidCostMethod };

    /// <summary>Offers diamonds for what partners ask (0), or for watching a video (1).</summary>
    public static SubForm MakeTapjoy(int contentType) => new(TYPE_TAPJOY) { value1_ = contentType };
}
