using System.Globalization;

namespace Town;

/// <summary>Town time: a month is a day of 24 hours, an hour has 3,600 units, a frame takes 18.</summary>
public static partial class Lib
{
    const int TimePerFrame = 18;

    static int frame_;

    /// <summary>Counts frames, from 0 again after 2,147,483,646.</summary>
    public static void Frame() => frame_ = (frame_ + 1) % int.MaxValue;

    public static int ConvertYearToHour(int year) => unchecked(year * 288);
    public static int ConvertMonthToHour(int month) => unchecked(month * 24);
    public static int ConvertMonthToTime(int month) => unchecked(month * 86_400);
    public static int ConvertHourToTime(int hour) => unchecked(hour * 3_600);
    public static int ConvertHourToMillis(int hour) => unchecked(hour * 3_600_000);
    public static int ConvertMinuteToTime(int minute) => unchecked(minute * 60);
    public static int ConvertTimeToHour(int time) => time / 3_600;
    public static int ConvertTimeToMinute(int time) => time / 60;
    public static int ConvertFrameToTime(int frame) => unchecked(frame * TimePerFrame);

    /// <summary>The local date of a time in milliseconds since 1970, whole seconds only.</summary>
    public static string FormatDateString(long timeVal, string format) =>
        ToLocalTime(timeVal / 1000).ToString(format, CultureInfo.InvariantCulture);

    /// <summary>Seconds since 1970 as the date and time where the player is.</summary>
    public static DateTime ToLocalTime(long seconds) =>
        TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch.AddSeconds(seconds), JTimeZone.GetDefault().GetTimeZoneInfo());

    /// <summary>Seconds since 1970 of a date text; one without a zone is local time.</summary>
    public static long ConvDateStringToTime(string dateStr)
    {
        var date = DateTime.Parse(dateStr, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal);
        if (date.Kind != DateTimeKind.Utc)
            date = TimeZoneInfo.ConvertTimeToUtc(date, JTimeZone.GetDefault().GetTimeZoneInfo());
        return (date.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;
    }
}
