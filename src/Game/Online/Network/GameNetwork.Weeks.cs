namespace Town;

// The weeks in which towns are ranked.
public partial class GameNetwork
{
    const long FirstWeek = 1_473_001_200; // 5 September 2016, 00:00 in Japan
    const int SecondsPerWeek = 7 * 24 * 3600;

    public static int GetWeekNumber() => (int)((AppData.GetInstance().GetTime() - FirstWeek) / SecondsPerWeek);

    /// <summary>When a week begins.</summary>
    public static long GetWeekDateTimeStamp(int weeknum) => FirstWeek + (long)weeknum * SecondsPerWeek;

    /// <summary>The last week for which the player has sent a score; 0 without a connection to the server.</summary>
    public static int GetLatestRankingWeekNum() => IsLoggedIn ? AppData.GetInstance().GetSaveI(AppData.SAVEI_WEEK_RANKING_NUMBER) : 0;
}
