/*
 * Reads and moves the calendar fields of an instant as a clock in one time zone shows them. A
 * calendar holds just a JDate with the UTC instant and a JTimeZone with a fixed offset; fields are
 * worked out from the two on demand. Set measures how far a field is from the wanted value, shifts
 * the local time by that much and writes it back as UTC; Add and the longer Set overloads go
 * through it. GetString fills a text pattern from the same local time.
 */
using System.Globalization;
using System.Text;

namespace VeltaLibrary;

/// <summary>An instant seen in a time zone, with numbered fields that can be read and moved.</summary>
public class JCalendar
{
    public const int YEAR = 1;
    public const int MONTH = 2;
    public const int DATE = 5;
    /// <summary>
    /// The same number as DATE, so the switches below name DATE alone; a second arm for this one
    /// would not compile.
    /// </summary>
    public const int DAY_OF_MONTH = 5;
    public const int DAY_OF_YEAR = 6;
    public const int DAY_OF_WEEK = 7;
    public const int AM_PM = 9;
    public const int HOUR = 10;
    public const int HOUR_OF_DAY = 11;
    public const int MINUTE = 12;
    public const int SECOND = 13;
    public const int MILLISECOND = 14;

    /// <summary>
    /// One more than .NET's DayOfWeek, which starts at 0; Get adds the difference.
    /// </summary>
    public const int SUNDAY = 1;
    public const int MONDAY = 2;
    public const int TUESDAY = 3;
    public const int WEDNESDAY = 4;
    public const int THURSDAY = 5;
    public const int FRIDAY = 6;
    public const int SATURDAY = 7;

    /// <summary>
    /// Months count from 0, one less than DateTime.Month: December is 11, and Set(MONTH, 12) runs
    /// on into January of the next year.
    /// </summary>
    public const int JANUARY = 0;
    public const int FEBRUARY = 1;
    public const int MARCH = 2;
    public const int APRIL = 3;
    public const int MAY = 4;
    public const int JUNE = 5;
    public const int JULY = 6;
    public const int AUGUST = 7;
    public const int SEPTEMBER = 8;
    public const int OCTOBER = 9;
    public const int NOVEMBER = 10;
    public const int DECEMBER = 11;

    public const int AM = 0;
    public const int PM = 1;

    /// <summary>
    /// Indexed by .NET's DayOfWeek from 0, not by SUNDAY to SATURDAY, which start at 1.
    /// </summary>
    static readonly string[] dayNames_ = ["Sun.", "Mon.", "Tue.", "Wed.", "Thu.", "Fri.", "Sat."];
    static readonly string[] japaneseDayNames_ = ["日", "月", "火", "水", "木", "金", "土"];

    JDate date_ = new();
    JTimeZone timezone_;

    public JCalendar()
        : this(JTimeZone.GetDefault())
    {
    }

    public JCalendar(JTimeZone zone) => timezone_ = zone;

    /// <summary>
    /// Wall-clock time for reading fields. Adding the offset leaves the Kind at UTC, so Set must
    /// subtract the offset again before it stores anything.
    /// </summary>
    DateTime Local => date_.GetDateTime() + Offset;

    TimeSpan Offset => TimeSpan.FromMilliseconds(timezone_.UtcOffset);

    public static JCalendar GetInstance() => new();

    public static JCalendar GetInstance(JTimeZone zone) => new(zone);

    /// <summary>A copy.</summary>
    public JDate GetTime() => date_.Clone();

    /// <summary>Takes the date object itself: it moves with the calendar.</summary>
    public void SetTime(JDate date) => date_ = date;

    public long GetTimeInMillis() => date_.GetTime();

    public void SetTimeInMillis(long millis) => date_.SetTime(millis);

    /// <summary>A copy.</summary>
    public JTimeZone GetTimeZone() => timezone_.Clone();

    /// <summary>
    /// The instant stays and the fields change: midnight at UTC reads as hour 9 in a zone of
    /// 32400000 milliseconds.
    /// </summary>
    public void SetTimeZone(JTimeZone value) => timezone_ = value;

    /// <summary>
    /// False for null or another type. Compares ticks, which are finer than the milliseconds that
    /// Equals compares.
    /// </summary>
    public bool After(object? when) => when is JCalendar other && date_.GetDateTime() > other.date_.GetDateTime();

    public bool Before(object? when) => when is JCalendar other && date_.GetDateTime() < other.date_.GetDateTime();

    /// <summary>The same instant in milliseconds, whatever the zones.</summary>
    public override bool Equals(object? obj) => obj is JCalendar other && GetTimeInMillis() == other.GetTimeInMillis();

    /// <summary>
    /// Follows the instant, so a calendar must not be moved while it is a key in a hash table.
    /// </summary>
    public override int GetHashCode() => GetTimeInMillis().GetHashCode();

    public int Get(int field) => Get(Local, field);

    /// <summary>Moves the instant so that the field reads <paramref name="value"/>; values beyond the field's range run on into the next day, month or year.</summary>
    public void Set(int field, int value)
    {
        DateTime local = Local;
        // The cast to long keeps the difference from overflowing. An unknown field throws here in
        // Get, so the last arm below is reached by MILLISECOND alone. Setting DAY_OF_WEEK from
        // Wednesday (4) to SUNDAY (1) gives -3, which is the Sunday before.
        long step = (long)value - Get(local, field);
        DateTime moved = field switch
        {
            YEAR => local.AddYears(ToStep(step)),
            MONTH => local.AddMonths(ToStep(step)),
            DATE or DAY_OF_YEAR or DAY_OF_WEEK => local.AddDays(step),
            AM_PM => local.AddHours(12 * step),
            HOUR or HOUR_OF_DAY => local.AddHours(step),
            MINUTE => local.AddMinutes(step),
            SECOND => local.AddSeconds(step),
            _ => local.AddMilliseconds(step),
        };

        // Back to UTC, then to whole milliseconds since 1970; the division drops any finer ticks.
        date_.SetTime(((moved - Offset).Ticks - JDate.UNIX_TIME.Ticks) / TimeSpan.TicksPerMillisecond);
    }

    /// <summary>
    /// Set subtracts the current reading again, so the step is the value itself. Adding a month to
    /// January 31 gives the last day of February, since AddMonths shortens the day.
    /// </summary>
    public void Add(int field, int value) => Set(field, Get(field) + value);

    /// <summary>Sets the fields one after the other, so that a day the old month lacks runs on. What is not named stays.</summary>
    public void Set(int year, int month, int date)
    {
        // The day must come last, to be counted from the new month. From January 31, 2021,
        // Set(2021, FEBRUARY, 30) first reaches February 28, then moves 2 days on to March 2.
        Set(YEAR, year);
        Set(MONTH, month);
        Set(DATE, date);
    }

    public void Set(int year, int month, int date, int hourOfDay, int minute)
    {
        Set(year, month, date);
        Set(HOUR_OF_DAY, hourOfDay);
        Set(MINUTE, minute);
    }

    public void Set(int year, int month, int date, int hourOfDay, int minute, int second)
    {
        Set(year, month, date, hourOfDay, minute);
        Set(SECOND, second);
    }

    /// <summary>To the start of year 1.</summary>
    public void Clear() => date_.SetTime(DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc));

    /// <summary>
    /// Fills in tokens such as [YYYY], [MM], [DD], [HH], [mm], [ss] (padded) and [M], [D], [H], [m], [s] (not padded).
    /// </summary>
    public string GetString(string format)
    {
        DateTime local = Local;
        // Runs from 0 to 11, so noon and midnight both read 0.
        int hour12 = local.Hour % 12;
        int day = (int)local.DayOfWeek;
        var text = new StringBuilder(format);
        // The closing bracket belongs to each token, so [M] does not match inside [MM], and case
        // tells months from minutes.
        Put(text, "[YYYY]", local.Year, 4);
        Put(text, "[YY]", local.Year % 100, 2);
        Put(text, "[MM]", local.Month, 2);
        Put(text, "[M]", local.Month, 1);
        Put(text, "[DD]", local.Day, 2);
        Put(text, "[D]", local.Day, 1);
        Put(text, "[HH]", local.Hour, 2);
        Put(text, "[H]", local.Hour, 1);
        Put(text, "[hh]", hour12, 2);
        Put(text, "[h]", hour12, 1);
        text.Replace("[ap]", local.Hour < 12 ? "AM" : "PM");
        Put(text, "[mm]", local.Minute, 2);
        Put(text, "[m]", local.Minute, 1);
        Put(text, "[ss]", local.Second, 2);
        Put(text, "[s]", local.Second, 1);
        Put(text, "[ms]", local.Millisecond, 3);
        text.Replace("[w]", dayNames_[day]);
        text.Replace("[wj]", japaneseDayNames_[day]);
        text.Replace("[we]", dayNames_[day]);
        text.Replace("[tz]", timezone_.GetID());
        text.Replace("[tzs]", timezone_.GetID());
        text.Replace("[tzd]", timezone_.GetID());
        text.Replace("[date]", GetTimeInMillis().ToString(CultureInfo.InvariantCulture));
        return text.ToString();
    }

    /// <summary>
    /// Pads with zeros but does not cut: 7 in 2 digits gives 07, and 12 in 1 digit gives 12.
    /// </summary>
    static void Put(StringBuilder text, string token, int value, int digits) =>
        text.Replace(token, value.ToString("D" + digits, CultureInfo.InvariantCulture));

    static int Get(DateTime local, int field) => field switch
    {
        YEAR => local.Year,
        MONTH => local.Month - 1,
        DATE => local.Day,
        DAY_OF_YEAR => local.DayOfYear,
        DAY_OF_WEEK => (int)local.DayOfWeek + 1,
        AM_PM => local.Hour / 12,
        HOUR => local.Hour % 12,
        HOUR_OF_DAY => local.Hour,
        MINUTE => local.Minute,
        SECOND => local.Second,
        MILLISECOND => local.Millisecond,
        _ => throw new NotSupportedException($"The calendar has no field {field}."),
    };

    /// <summary>
    /// AddYears and AddMonths take an int; a plain cast of a larger step would wrap round and could
    /// change its sign.
    /// </summary>
    static int ToStep(long step) => (int)Math.Clamp(step, int.MinValue, int.MaxValue);
}
