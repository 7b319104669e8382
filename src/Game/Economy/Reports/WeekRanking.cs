namespace Town;

/// <summary>The best year of a week among friends, and what its place is worth.</summary>
public static class WeekRanking
{
    const int BonusItem = 7;

    /// <param name="players">Friends who have scored, and the player.</param>
    /// <param name="order">The place, from 0 on.</param>
    public static int CalcWeekBounus(int players, int order) => players < Define.WEEK_RANKING_LOW_LIMIT
        ? 0
        : Math.Clamp((Math.Min(players, Define.WEEK_RANKING_REWARD_BASE_NUM) - order) * Define.WEEK_RANKING_REWARD_VALUE, 0,
            Define.WEEK_RANKING_REWARD_BASE_NUM * Define.WEEK_RANKING_REWARD_VALUE);

    /// <summary>Pays the week's bonus. The next week starts from nothing.</summary>
    public static void Settle(int bonus)
    {
        var game = AppData.GetInstance();
        if (bonus > 0)
            game.AddItem(BonusItem, bonus);
        game.SetSaveI(AppData.SAVEI_WEEK_RANKING_SCORE, 0);
        game.SetSaveI(AppData.SAVEI_ALL_WEEK_RANKING, -1);
    }

    /// <summary>The player leaves before the week is settled: it is asked about again at the next start.</summary>
    public static void PutOff(int week)
    {
        var game = AppData.GetInstance();
        game.SetSaveI(AppData.SAVEI_WEEK_RANKING_NUMBER, week);
        game.SetSaveI(AppData.SAVEI_WEEK_RANKING_REWARD, week - 1);
    }

    public static string BonusName => AppData.LT(Data.itemData[BonusItem].name);
}
