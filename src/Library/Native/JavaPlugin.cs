namespace VeltaLibrary;

/// <summary>What the base classes ask of the device: language, time zone, memory.</summary>
public static partial class JavaPlugin
{
    const string DefaultTimeZone = "Asia/Tokyo";

    static readonly Lazy<Dictionary<string, int>> utcOffsetTable_ = new(CreateUtcOffsetTable);

    static bool init_;

    public static bool IsInitialized => init_;

    /// <summary>There are no phone classes to bind on a desktop.</summary>
    public static void Init() => init_ = true;

    /// <summary>Language and country of the machine, such as "ja" and "JP".</summary>
    public static string[] GetDefaultLocale()
    {
        string locale = GameHost.IsRunning ? GameHost.Current.Machine.Locale : string.Empty;
        string[] parts = locale.Split('-', '_');
        if (parts[0].Length == 0)
            return ["ja", "JP"];

        // A script between the two ("zh-Hant-TW") is no country.
        string country = parts.Skip(1).LastOrDefault(part => part.Length is 2 or 3) ?? string.Empty;
        return [parts[0], country];
    }

    public static string GetDefaultTimeZone()
    {
        string zone = GameHost.IsRunning ? GameHost.Current.Machine.TimeZone : string.Empty;
        return zone.Length == 0 ? DefaultTimeZone : zone;
    }

    /// <summary>
    /// Milliseconds east of UTC without daylight saving time; 0 for a zone that nobody knows. Some systems have names of their own for their zones:
    /// the machine says how far its zone is from UTC.
    /// </summary>
    public static int GetUtcOffset(string timezone)
    {
        ArgumentNullException.ThrowIfNull(timezone);
        if (utcOffsetTable_.Value.TryGetValue(timezone, out int offset))
            return offset;
        return GameHost.IsRunning && GameHost.Current.Machine is { } machine && machine.TimeZone == timezone ? (int)machine.UtcOffset.TotalMilliseconds : 0;
    }

    /// <summary>Only a phone tells its memory: 0.</summary>
    public static long FreeMemory() => 0;

    /// <inheritdoc cref="FreeMemory"/>
    public static long TotalMemory() => 0;

    static Dictionary<string, int> CreateUtcOffsetTable()
    {
        var table = new Dictionary<string, int>();
        foreach ((int minutes, string ids) in zones_)
        {
            foreach (string id in ids.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
                table.Add(id, minutes * 60_000);
        }

        return table;
    }
}
