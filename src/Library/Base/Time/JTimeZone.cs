namespace VeltaLibrary;

/// <summary>A time zone with a fixed offset: daylight saving time is never applied.</summary>
public class JTimeZone
{
    readonly string id_;
    readonly long utcOffset_;
    TimeZoneInfo? timezone_;

    public JTimeZone(string id)
    {
        ArgumentException.ThrowIfNullOrEmpty(id);
        id_ = id;
        utcOffset_ = JavaPlugin.GetUtcOffset(id);
    }

    /// <summary>Milliseconds, positive to the east.</summary>
    public long UtcOffset => utcOffset_;

    /// <summary>The device's zone.</summary>
    public static JTimeZone GetDefault() => new(JavaPlugin.GetDefaultTimeZone());

    /// <summary>Null when there is no such thing as this zone. An unknown name gives a zone at UTC.</summary>
    public static JTimeZone? GetTimeZone(string? ID) => string.IsNullOrEmpty(ID) ? null : new JTimeZone(ID);

    public string GetID() => id_;

    // Made on demand: a clock text needs only the offset.
    public TimeZoneInfo GetTimeZoneInfo() =>
        timezone_ ??= TimeZoneInfo.CreateCustomTimeZone(id_, TimeSpan.FromMilliseconds(utcOffset_), id_, id_);

    public JTimeZone Clone() => new(id_);

    public override string ToString() => id_;
}
