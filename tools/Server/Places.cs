namespace TownServer;

/// <summary>
/// Places in the whole country. Beside the players there are a hundred thousand imaginary towns, fewer and fewer the higher the score:
/// so one town alone can climb through all places, too.
/// </summary>
static class Places
{
    public const int WeekScale = 3000, EventScale = 2000, LandScale = 5000;

    const double Towns = 100_000;

    /// <param name="ahead">How many players have more.</param>
    public static long Of(long score, long ahead, int scale) => 1 + ahead + (long)(Towns * Math.Exp(-Math.Max(score, 0) / (double)scale));
}
