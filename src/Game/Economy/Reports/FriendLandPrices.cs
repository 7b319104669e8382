namespace Town;

/// <summary>The ranking of land prices among friends, every fourth October.</summary>
public static class FriendLandPrices
{
    /// <summary>Keeps the place for the next time, gives the reward for it, and saves both.</summary>
    /// <param name="total">The prices of the player and all friends.</param>
    /// <returns>The row of the table that holds the reward.</returns>
    public static LandPriceRankingData Settle(int place, long total)
    {
        var game = AppData.GetInstance();
        var row = Array.Find(Data.landPriceRankingData, row => row.rank >= place) ?? Data.landPriceRankingData[^1];
        if (row.friendRewardId != -1)
            game.AddItem(row.friendRewardId, row.friendRewardValue);
        game.SetSaveI(AppData.SAVEI_FRIEND_LAND_PRICE_PREV_MONEY, (int)Math.Min(total, int.MaxValue));
        game.SetSaveI(AppData.SAVEI_FRIEND_LAND_PRICE_PREV_ORDER, place);
        SavedGame.Keep(game);
        return row;
    }
}
