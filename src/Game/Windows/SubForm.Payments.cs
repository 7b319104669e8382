namespace Town;

/// <summary>Windows that take or sell diamonds.</summary>
public partial class SubForm
{
    public const int DAIA_DIALOG_TYPE_NORMAL = 0;
    public const int DAIA_DIALOG_TYPE_NOT_ENOUGH = 4;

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

    public static SubForm CreatePayCost(int cost, int currency, PaidCostMethod paidCostMethod) =>
        new(TYPE_PAY_COST) { value1_ = cost, value2_ = currency, OnPaidCost = paidCostMethod };

    /// <summary>Offers diamonds for what partners ask (0), or for watching a video (1).</summary>
    public static SubForm MakeTapjoy(int contentType) => new(TYPE_TAPJOY) { value1_ = contentType };
}
