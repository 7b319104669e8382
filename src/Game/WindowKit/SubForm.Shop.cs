namespace Town;

public partial class SubForm
{
    /// <summary>What a research may find, and what it costs.</summary>
    /// <param name="data">The offers of its group; the window pages through them.</param>
    public static SubForm MakeIndustrySelectDetail(IReadOnlyList<ShopData> data, int index) => new(TYPE_INDUSTRY_SELECT_DETAIL) { arg_ = data, page_ = index };

    /// <summary>Sells an offer that is delivered at once.</summary>
    public static SubForm MakeBuyIndustry(ShopData shop) => new(TYPE_BUY_INDUSTRY) { shopData_ = shop };

    /// <summary>Presents a new offer.</summary>
    public static SubForm MakeShopAnnounce(ShopData shop) => new(TYPE_SHOP_ANNOUNCE) { shopData_ = shop };

    /// <summary>What a research slot has found.</summary>
    public static SubForm MakeIndustryDiscover(int number) => new(TYPE_INDUSTRY_DISCOVER) { value1_ = number };

    /// <summary>The stock of items, for a use of them.</summary>
    /// <param name="mode">1 for a resident, 2 and 4 for a building, 3 for legendary things.</param>
    public static SubForm MakeItemList(int mode, Entity? entity) => new(TYPE_ITEM_LIST) { mode_ = mode, entity_ = entity, page_ = mode is 1 or 2 or 3 ? mode : 0 };
}
