namespace Town;

/// <summary>What the town's shop has to offer at this moment.</summary>
public static class ShopOffers
{
    /// <summary>The offers of each group, those of the highest rank first.</summary>
    public static List<ShopData>[] List()
    {
        var groups = new List<ShopData>[ShopData.GROUP_END_NUM];
        for (int i = 0; i < groups.Length; i++)
            groups[i] = [];
        foreach (var offer in Data.shopData)
        {
            if (offer == null || (uint)offer.group >= (uint)groups.Length || offer.Check(ShopData.FLAG_IOS) || offer.effectType == ShopData.EFFECT_TYPE_VELTA_CLUB)
                continue;
            offer.CheckReset();
            if (AppData.GetInstance().debugShopAllOpen || IsOpen(offer))
                groups[offer.group].Add(offer);
        }
        // Equal ones keep the order of their ids.
        for (int i = 0; i < groups.Length; i++)
            groups[i] = [.. groups[i].OrderByDescending(static offer => offer.dispRank)];
        return groups;
    }

    static bool IsOpen(ShopData offer)
    {
        var game = AppData.GetInstance();
        return game.GetSaveI(AppData.SAVEI_TOWN_RANK) >= offer.townRank
            && WindowKinds.Exists(WindowOf(offer))
            && (!offer.Check(ShopData.FLAG_ONCE) || offer.IsFirstBuy)
            && (!TownView.IsNetMode() || offer.Check(ShopData.FLAG_NET_TWON_ENABLE))
            && (SpritePart.At(Data.shopData, offer.condBuyShopItem) is not { } before || !before.IsFirstBuy)
            && (offer.effectType != ShopData.EFFECT_TYPE_BUY_NET_TICKET || game.IsMenuOpen(AppData.NetTownMenu) && !VeltaBase.OfflineMode)
            && (offer.effectType != ShopData.EFFECT_TYPE_REVIEW || game.IsFirstExecEvent(AppData.EVENT_REVIEW))
            && (offer.weekTeam.Length == 0 || game.CheckTerm(offer.weekTeam, false))
            && (offer.eventOpen == -1 || NetTownSystem.nowEvent?.eventSetting == offer.eventOpen);
    }

    /// <summary>The kind of window in which an offer is taken; −1 for an offer that leads nowhere.</summary>
    public static int WindowOf(ShopData offer) => offer.effectType switch
    {
        ShopData.EFFECT_TYPE_INDUSTRY => SubForm.TYPE_INDUSTRY_SELECT_DETAIL,
        ShopData.EFFECT_TYPE_FACILITY or ShopData.EFFECT_TYPE_BUY_ITEM or ShopData.EFFECT_TYPE_BUY_VELTA_POINT or ShopData.EFFECT_TYPE_BUY_NET_TICKET => SubForm.TYPE_BUY_INDUSTRY,
        ShopData.EFFECT_TYPE_TAP_JOY => SubForm.TYPE_TAPJOY,
        ShopData.EFFECT_TYPE_REVIEW => SubForm.TYPE_APPLI_STORE,
        ShopData.EFFECT_TYPE_BONUS_DIA => SubForm.TYPE_SCREEN_SHOT,
        _ => -1,
    };
}
