namespace Town;

/// <summary>How the windows of the rankings are opened.</summary>
public static class RankingWindows
{
    extension(SubForm)
    {
        /// <summary>Shows a bonus that the player has already.</summary>
        /// <param name="order">The place, from 0 on.</param>
        public static SubForm MakeWeekRankingBonus(int order, int bonus) => new(SubForm.TYPE_WEEK_RANKING_BONUS) { value1_ = order, value2_ = bonus };

        /// <param name="list">As the server tells it: player, total of his friends, place, and the kind of his dearest building.</param>
        public static SubForm MakeFriendLandPriceRankingList(List<object[]> list) => new(SubForm.TYPE_FRIEND_LAND_PRICE_RANKING_LIST) { arg_ = list };
    }
}
