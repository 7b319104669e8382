namespace TownServer;

/// <summary>The time that the players' clocks follow. It runs like the machine's, from a start of its own.</summary>
public sealed class Clock(DateTimeOffset? start)
{
    public const int Minute = 60;
    public const int Hour = 60 * Minute;
    public const int Day = 24 * Hour;
    public const int Week = 7 * Day;

    /// <summary>Monday, 5 September 2016, 0:00 in Japan: from here the game counts its weeks.</summary>
    static readonly long FirstWeek = GameNetwork.GetWeekDateTimeStamp(0);

    TimeSpan ahead_ = (start ?? DateTimeOffset.UtcNow) - DateTimeOffset.UtcNow;

    /// <summary>When the server was started for the first time.</summary>
    public long Began { get; internal set; }

    public long Millis => (DateTimeOffset.UtcNow + ahead_).ToUnixTimeMilliseconds();
    public long Now => Millis / 1000;
    public int ThisWeek => WeekOf(Now);

    public static int WeekOf(long time) => (int)((time - FirstWeek) / Week);
    public static long StartOf(int week) => FirstWeek + (long)week * Week;

    public void Advance(TimeSpan time) => ahead_ += time;
}
