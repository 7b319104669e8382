namespace Town;

/// <summary>Which season a month has, and whose pictures the town wears.</summary>
public abstract class SeasonCalendar : BaseSystem
{
    public const int SEASON_SPRING = 0;
    public const int SEASON_SUMMER = 1;
    public const int SEASON_AUTUMN = 2;
    public const int SEASON_WINTER = 3;
    public const int SEASON_END = 4;

    /// <summary>The season whose pictures are on screen or on their way there.</summary>
    protected static int currentSeasonResouce_;

    protected static int shownSeason_;

    /// <summary>The season of a month, counted from 0. A town is founded in spring, whatever the month; it stays spring in a net town.</summary>
    public static int GetSeasonNum(int year, int month)
    {
        if (TownView.IsNetMode())
            return SEASON_SPRING;
        return month switch
        {
            >= 5 and <= 7 => SEASON_SUMMER,
            >= 8 and <= 10 => SEASON_AUTUMN,
            >= 11 => SEASON_WINTER,
            _ => year != 0 && month < 2 ? SEASON_WINTER : SEASON_SPRING,
        };
    }

    internal static void ResetForTests() => currentSeasonResouce_ = shownSeason_ = SEASON_SPRING;
}
