using System.Diagnostics;
using System.Text;

namespace VeltaLibrary;

/// <summary>Durations as texts, and the app's clock as dates.</summary>
public static class TimeUtil
{
    internal const long SecondMillis = 1000;
    internal const long MinuteMillis = 60 * SecondMillis;
    internal const long HourMillis = 60 * MinuteMillis;
    internal const long DayMillis = 24 * HourMillis;

    static readonly string[] UnitTexts = ["<0>日", "<0>時間", "<0>分", "<0>秒"];

    static JTimeZone? timezone_;
    static Stopwatch? stopwatch_;

    public static JTimeZone TimeZone
    {
        get => timezone_ ??= JTimeZone.GetDefault();
        set => timezone_ = value;
    }

    /// <summary>Shifts the game's present time, in milliseconds.</summary>
    public static long TimeOffset { get; set; }

    /// <summary>The game's present time in milliseconds since the start of 1970, UTC.</summary>
    public static long GetTimeMillis() => ClockTime.GetTime() + TimeOffset;

    /// <summary>Milliseconds since the first call.</summary>
    public static float GetTimeMillisF()
    {
        stopwatch_ ??= Stopwatch.StartNew();
        return stopwatch_.ElapsedTicks * 1000f / Stopwatch.Frequency;
    }

    public static string GetTimeText(long time) => GetTimeText(time, false);

    /// <summary>A duration in its two largest units, or as a digital clock.</summary>
    public static string GetTimeText(long time, bool digital)
    {
        var t = Split(time);
        if (digital)
            return $"{(t.Day > 0 ? t.Day + "d " : "")}{t.Hour:D2}:{t.Minute:D2}:{t.Second:D2}";
        if (t.Day > 0)
            return Language.LT("<0>日", t.Day) + Rest("と<0>時間", t.Hour);
        if (t.Hour > 0)
            return Language.LT("<0>時間", t.Hour) + Rest("と<0>分", t.Minute);
        if (t.Minute > 0)
            return Language.LT("<0>分", t.Minute) + Rest("と<0>秒", t.Second);
        return Language.LT("<0>秒", t.Second);

        static string Rest(string text, long value) => value > 0 ? Language.LT(text, value) : "";
    }

    /// <summary>A duration as the shortest digital clock that holds it; the flags keep hours and minutes in.</summary>
    public static string GetTimeDigital(long time, bool hour, bool minute)
    {
        var t = Split(time);
        if (t.Day > 0)
            return $"{t.Day}d {t.Hour:D2}:{t.Minute:D2}:{t.Second:D2}";
        if (t.Hour > 0 || hour)
            return $"{t.Hour}:{t.Minute:D2}:{t.Second:D2}";
        if (t.Minute > 0 || minute)
            return $"{t.Minute}:{t.Second:D2}";
        return $"{t.Second:D2}";
    }

    /// <summary>
    /// A duration in at most <paramref name="unitMax"/> units, the last one rounded up.
    /// <paramref name="fig"/>: units behind the first are all written, filled to two places with <paramref name="fill"/>.
    /// </summary>
    public static string GetTimeTextUnit(long time, bool useDay, int unitMax, bool fig, char fill)
    {
        Span<long> sizes = [useDay ? DayMillis / SecondMillis : 0, HourMillis / SecondMillis, MinuteMillis / SecondMillis, 1];
        Span<long> values = [0, 0, 0, 0];
        long seconds = Math.Max(time, 0) / SecondMillis;
        Divide(seconds, sizes, values);
        RoundUp(seconds, sizes, values, unitMax);

        var text = new StringBuilder();
        int written = 0;
        for (int i = 0; i < values.Length; i++)
        {
            bool padded = fig && written > 0;
            if (!padded && values[i] == 0 && (written > 0 || i < values.Length - 1))
                continue;
            if (text.Length > 0 && !Language.Japanese())
                text.Append(' ');
            text.Append(padded
                ? Language.LT(UnitTexts[i], values[i].ToString().PadLeft(2, fill))
                : Language.LT(UnitTexts[i], values[i]));
            if (++written >= unitMax)
                break;
        }
        return text.ToString();
    }

    public static TimeElements GetTimeElements(long time) => new(Math.Max(time, 0));

    public static Calendar GetCalendar() => GetCalendar(GetTimeMillis());

    public static Calendar GetCalendar(long time)
    {
        var cal = JCalendar.GetInstance(TimeZone);
        cal.SetTimeInMillis(Math.Max(time, 0));
        return new Calendar(cal);
    }

    /// <summary>The instant of a local date and time; the month counts from 1.</summary>
    public static long GetCalendarTime(int year, int month, int day, int hour, int minute, int second, int ms)
    {
        var cal = JCalendar.GetInstance(TimeZone);
        cal.SetTimeInMillis(GetTimeMillis());
        Calendar.SetFields(cal, year, month, day, hour, minute, second, ms);
        return cal.GetTimeInMillis();
    }

    static (long Day, long Hour, long Minute, long Second) Split(long time)
    {
        time = Math.Max(time, 0);
        return (time / DayMillis, time / HourMillis % 24, time / MinuteMillis % 60, time / SecondMillis % 60);
    }

    static void Divide(long seconds, ReadOnlySpan<long> sizes, Span<long> values)
    {
        for (int i = 0; i < sizes.Length; i++)
        {
            values[i] = sizes[i] == 0 ? 0 : seconds / sizes[i];
            if (sizes[i] != 0)
                seconds %= sizes[i];
        }
    }

    /// <summary>Rounds up to the last unit that is shown. Nothing stays below it, and the carry goes all the way up.</summary>
    static void RoundUp(long seconds, ReadOnlySpan<long> sizes, Span<long> values, int unitMax)
    {
        int first = 0;
        while (first < values.Length && values[first] == 0)
            first++;
        int last = first + unitMax - 1;
        if (unitMax <= 0 || last >= values.Length || seconds % sizes[last] == 0)
            return;
        Divide((seconds / sizes[last] + 1) * sizes[last], sizes, values);
    }
}
