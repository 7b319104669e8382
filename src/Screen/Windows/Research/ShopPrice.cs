namespace Town;

/// <summary>What an offer costs now. The digits are red while the player can't pay it.</summary>
sealed class ShopPrice
{
    const int CanPaySeb = 2, CannotPaySeb = 3, DigitScale = 25, Spacing = -2;
    const int VeltaPointFrame = 4, DiamondIcon = 175;

    readonly ShopData offer_;
    readonly int cost_;

    public ShopPrice(ShopData offer)
    {
        offer_ = offer;
        cost_ = offer.GetSaleCost();
        Text = offer.costType == ShopData.COST_TYPE_MONEY ? AppData.YEN(cost_) : NumberTexts.Of(cost_);
    }

    public string Text { get; }
    public bool CanPay => ShopPurchase.CanPay(offer_, cost_);

    public void DrawDigits(Graphics g, int x, int y, int anchor) => DrawNumber(g, Text, x, y, anchor, CanPay);

    public static void DrawNumber(Graphics g, string text, int x, int y, int anchor, bool canPay = true) =>
        AppData.GetInstance().resNum_?.DrawNum(g, text, x, y, canPay ? CanPaySeb : CannotPaySeb, anchor, Spacing, DigitScale);

    /// <summary>The sign of what is paid; money needs none.</summary>
    /// <param name="bottom">Its lower edge.</param>
    public void DrawIcon(Graphics g, int x, int bottom)
    {
        (int seb, int frame) = offer_.costType switch
        {
            ShopData.COST_TYPE_DIA => (DiamondIcon, 0),
            ShopData.COST_TYPE_VELTA_POINT => (PointIcon, VeltaPointFrame),
            >= ShopData.COST_TYPE_FOOD and <= ShopData.COST_TYPE_CULTURE => (PointIcon, offer_.costType - 1),
            _ => (-1, 0),
        };
        if (seb != -1)
            AppData.GetInstance().DrawSebAnchor(g, x, bottom, AppData.RSRES_COM, seb, frame, Graphics.ANCHOR_LEFT | Graphics.ANCHOR_BOTTOM, -1);
    }
}
