/*
 * Keeps a date and time in small fields together with the weekday that belongs to them. Each
 * setter passes its new value and the other stored fields to Set, which writes them into a
 * JCalendar and reads them back through Take. That round trip does the carrying and refreshes the
 * weekday, so fields should not be assigned around it. A default value has month and day 0 and is
 * no date until it is set.
 */
namespace VeltaLibrary;

/// <summary>A local date and time. Values out of range carry over into the next larger field.</summary>
public struct Calendar
{
    short year_;
    sbyte month_;
    sbyte day_;
    sbyte hour_;
    sbyte minute_;
    sbyte second_;
    short milisecond_;
    sbyte deyOfWeek_;

    public Calendar(JCalendar cal) => Take(cal);

    public Calendar(int year, int month, int day, int hour, int minute, int second, int milisecond) =>
        Set(year, month, day, hour, minute, second, milisecond);

    /// <summary>
    /// Each setter normalizes at once, so the order of assignments matters. On 31 January 2023,
    /// setting Month to 2 gives 3 March; use Set to change several fields together.
    /// </summary>
    public int Year { readonly get => year_; set => Set(value, month_, day_, hour_, minute_, second_, milisecond_); }

    /// <summary>1 to 12.</summary>
    public int Month { readonly get => month_; set => Set(year_, value, day_, hour_, minute_, second_, milisecond_); }
    public int Day { readonly get => day_; set => Set(year_, month_, value, hour_, minute_, second_, milisecond_); }
    public int Hour { readonly get => hour_; set => Set(year_, month_, day_, value, minute_, second_, milisecond_); }
    public int Minute { readonly get => minute_; set => Set(year_, month_, day_, hour_, value, second_, milisecond_); }
    public int Second { readonly get => second_; set => Set(year_, month_, day_, hour_, minute_, value, milisecond_); }
    public int Milisecond { readonly get => milisecond_; set => Set(year_, month_, day_, hour_, minute_, second_, value); }

    /// <summary>0 for Sunday to 6. Setting it moves forward to that weekday, 6 days at most.</summary>
    public int DeyOfWeek
    {
        readonly get => deyOfWeek_;
        // Expects 0 to 6. From Friday (5) to Monday (1) it adds (1 - 5 + 7) % 7 = 3 days; without
        // the 7 it would go back 4. The same weekday adds none.
        set => Set(year_, month_, day_ + (value - deyOfWeek_ + 7) % 7, hour_, minute_, second_, milisecond_);
    }

    public void Set(int year, int month, int day, int hour, int minute, int second, int milisecond)
    {
        var cal = JCalendar.GetInstance();
        SetFields(cal, year, month, day, hour, minute, second, milisecond);
        Take(cal);
    }

    public readonly long GetTime() => TimeUtil.GetCalendarTime(year_, month_, day_, hour_, minute_, second_, milisecond_);

    internal static void SetFields(JCalendar cal, int year, int month, int day, int hour, int minute, int second, int milisecond)
    {
        cal.Set(JCalendar.YEAR, year);
        // JCalendar counts months from 0, so December goes in as 11; Take adds the 1 again.
        cal.Set(JCalendar.MONTH, month - 1);
        cal.Set(JCalendar.DATE, day);
        cal.Set(JCalendar.HOUR_OF_DAY, hour);
        cal.Set(JCalendar.MINUTE, minute);
        cal.Set(JCalendar.SECOND, second);
        cal.Set(JCalendar.MILLISECOND, milisecond);
    }

    void Take(JCalendar cal)
    {
        // The year must fit into a short, at most 32767.
        year_ = (short)cal.Get(JCalendar.YEAR);
        month_ = (sbyte)(cal.Get(JCalendar.MONTH) + 1);
        day_ = (sbyte)cal.Get(JCalendar.DATE);
        // JCalendar numbers the weekdays from 1 for Sunday, so Saturday's 7 becomes 6.
        deyOfWeek_ = (sbyte)(cal.Get(JCalendar.DAY_OF_WEEK) - 1);
        hour_ = (sbyte)cal.Get(JCalendar.HOUR_OF_DAY);
        minute_ = (sbyte)cal.Get(JCalendar.MINUTE);
        second_ = (sbyte)cal.Get(JCalendar.SECOND);
        milisecond_ = (short)cal.Get(JCalendar.MILLISECOND);
    }
}
