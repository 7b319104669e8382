namespace Town;

/// <summary>Windows that take or sell diamonds.</summary>
public partial class SubForm
{
    public const int DAIA_DIALOG_TYPE_NOT_ENOUGH = 4;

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
}
