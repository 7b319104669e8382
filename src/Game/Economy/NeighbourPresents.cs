namespace Town;

/// <summary>Neighbours bring presents when a shop has risen to a level.</summary>
public sealed class NeighbourPresents(int level)
{
    readonly ItemData[] choice_ = Array.FindAll(Data.itemData, item => item != null && (item.lotFlag & ItemData.FLAG_LOT_LEVEL_UP) != 0 && item.itemRank <= level);

    /// <summary>Draws what one neighbour brings. It is the player's at once.</summary>
    /// <returns>Null when there is nothing for this level.</returns>
    public ItemData? Receive()
    {
        if (choice_.Length == 0)
            return null;
        var present = choice_[Lib.Random(choice_.Length)];
        AppData.GetInstance().AddItem(present.id, 1);
        return present;
    }
}
