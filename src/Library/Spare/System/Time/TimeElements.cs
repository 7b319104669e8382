/*
 * Splits a number of milliseconds into elements and adds them up again. Every setter goes through
 * the total: the five elements are summed, then divided anew, which does the carrying. Setting
 * Minute to 90 at hour 1 gives 2 hours 30 minutes.
 */
namespace VeltaLibrary;

/// <summary>A duration in days, hours, minutes, seconds and milliseconds. Setting one element carries over into the others.</summary>
public struct TimeElements
{
    short days_;
    sbyte hour_;
    sbyte minute_;
    sbyte second_;
    short milisecond_;

    public TimeElements(long milis) => Set(milis);

    public int Days { readonly get => days_; set => Set(value, hour_, minute_, second_, milisecond_); }
    public int Hour { readonly get => hour_; set => Set(days_, value, minute_, second_, milisecond_); }
    public int Minute { readonly get => minute_; set => Set(days_, hour_, value, second_, milisecond_); }
    public int Second { readonly get => second_; set => Set(days_, hour_, minute_, value, milisecond_); }
    public int Milisecond { readonly get => milisecond_; set => Set(days_, hour_, minute_, second_, value); }

    public readonly long GetTime() => days_ * TimeUtil.DayMillis + hour_ * TimeUtil.HourMillis + minute_ * TimeUtil.MinuteMillis + second_ * TimeUtil.SecondMillis + milisecond_;

    public void Set(long milis)
    {
        // Each element is what the larger units leave over: 90061001 gives 1 day, 1 hour, 1
        // minute, 1 second and 1 millisecond. Division cuts towards zero, so -90000 becomes minute
        // -1 and second -30, which GetTime adds up to -90000 again. Days must fit into a short.
        days_ = (short)(milis / TimeUtil.DayMillis);
        hour_ = (sbyte)(milis / TimeUtil.HourMillis % 24);
        minute_ = (sbyte)(milis / TimeUtil.MinuteMillis % 60);
        second_ = (sbyte)(milis / TimeUtil.SecondMillis % 60);
        milisecond_ = (short)(milis % TimeUtil.SecondMillis);
    }

    public void Set(int days, int hour, int minute, int second, int milisecond) =>
        Set(days * TimeUtil.DayMillis + hour * TimeUtil.HourMillis + minute * TimeUtil.MinuteMillis + second * TimeUtil.SecondMillis + milisecond);
}
