namespace VeltaLibrary;

/// <summary>An instant.</summary>
public class JDate
{
    /// <summary>The start of 1970, from which all milliseconds count.</summary>
    public static readonly DateTime UNIX_TIME = DateTime.UnixEpoch;

    DateTime date_;

    public JDate() => SetTime(JSystem.CurrentTimeMillis());

    public JDate(long date) => SetTime(date);

    public JDate(DateTime date) => SetTime(date);

    /// <summary>Whole milliseconds since the start of 1970.</summary>
    public long GetTime() => (date_.Ticks - UNIX_TIME.Ticks) / TimeSpan.TicksPerMillisecond;

    public void SetTime(long time) => date_ = UNIX_TIME + TimeSpan.FromMilliseconds(time);

    /// <summary>A time that is not marked as UTC counts as the device's local time.</summary>
    public void SetTime(DateTime date) => date_ = date.ToUniversalTime();

    public JDate Clone() => new(date_);

    public DateTime GetDateTime() => date_;
}
