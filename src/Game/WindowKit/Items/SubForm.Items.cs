namespace Town;

/// <summary>Windows about the player's items.</summary>
public partial class SubForm
{
    /// <summary>Asks how many of an item shall be used; the answer is its result, −1 for none.</summary>
    public static SubForm CreateItemUseNumSelect(ItemData item) => new(TYPE_ITEM_USE_NUM_SELECT) { item_ = item };
}
