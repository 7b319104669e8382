namespace Town;

/// <summary>An offer can be researched a few times a day. Once more costs diamonds, and each time more of them.</summary>
public static class ResearchLimit
{
    public const int FreeADay = ShopData.DailyMax;
    const int FirstPrice = 5, Rise = 25;

    public static int GetPrice(ShopData offer) => Math.Max(offer.GetDailyCount() - FreeADay, 0) * Rise + FirstPrice;

    /// <returns>False when the player is short of diamonds: none are taken.</returns>
    public static bool TryRaise(ShopData offer, int price)
    {
        if (!AppData.GetInstance().PayCost(price, AppData.CURRENCY_COIN))
            return false;
        offer.AddDailyCountMax(1);
        return true;
    }
}
