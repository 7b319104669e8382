namespace Town;

/// <summary>The colour of the light at each time of the town's day. It draws nothing: the chips of the map take it over.</summary>
public sealed class LightingSystem : BaseSystem, IInitSystem, IDrawSystem
{
    public const int TIME_ZONE_COLOR_MAP = 0;
    public const int TIME_ZONE_COLOR_BG = 1;
    public const int TIME_ZONE_COLOR_END = 2;

    const int Morning = 0, Day = 1, Evening = 2, Night = 3;
    const int Hour = 3600;

    /// <summary>Morning, day, evening and night, for the map and for what lies behind it. What stands on the map is a little lighter: <see cref="MapChipColorSystem"/>.</summary>
    public static readonly int[][][] TIME_ZONE_COLORS =
    [
        [[255, 240, 230], [255, 255, 255], [245, 220, 180], [22, 37, 60]],
        [[140, 235, 255], [140, 220, 255], [240, 170, 110], [22, 22, 42]],
    ];

    readonly int[] colors_ = new int[TIME_ZONE_COLOR_END];

    /// <summary>The packed colours of the last drawn frame.</summary>
    public int[] timeZoneColors_ { get; private set; } = new int[TIME_ZONE_COLOR_END];

    /// <summary>The first picture of the town is made before the first light is drawn: without colours it would be black.</summary>
    public void Init(World world) => timeZoneColors_ = GetTimeZoneColors();

    public bool NeedsDraw() => enabled;

    public void Draw(Graphics g) => timeZoneColors_ = GetTimeZoneColors();

    /// <summary>The packed colours of this moment. The next call overwrites them.</summary>
    public int[] GetTimeZoneColors()
    {
        int time = apdat_.GetGameTime();
        var (from, to, length, frame) = apdat_.GetTimeZone() switch
        {
            AppData.TIME_ZONE_EARLY_MORNING => (Morning, Day, Hour, time - AppData.HOUR_EARLY_MORNING * Hour),
            AppData.TIME_ZONE_EVENING => (Day, Evening, Hour, time - AppData.HOUR_EVENING * Hour),
            AppData.TIME_ZONE_NIGHT => (Evening, Night, Hour, time - AppData.HOUR_NIGHT * Hour),
            AppData.TIME_ZONE_MIDNIGHT => (Night, Morning, 2 * Hour, time < AppData.HOUR_EARLY_MORNING * Hour ? time + Hour : time - AppData.HOUR_MIDNIGHT * Hour),
            _ => (Day, Day, Hour, 0),
        };
        for (int row = 0; row < TIME_ZONE_COLOR_END; row++)
        {
            int[] start = TIME_ZONE_COLORS[row][from], end = TIME_ZONE_COLORS[row][to];
            colors_[row] = Graphics.GetColorOfRGB(Graph.Easing(start[0], end[0], length, frame, 0), Graph.Easing(start[1], end[1], length, frame, 0),
                Graph.Easing(start[2], end[2], length, frame, 0));
        }
        return colors_;
    }

    /// <summary>Whether this is an hour in which the light changes.</summary>
    public static bool IsColorChanging() =>
        apdat_.GetHour() is AppData.HOUR_EARLY_MORNING or AppData.HOUR_EVENING or AppData.HOUR_NIGHT or AppData.HOUR_MIDNIGHT;

    public static int GetTimeZoneMapColor(int timeZone)
    {
        int[] color = GetTimeZoneMapColors(timeZone);
        return Graphics.GetColorOfRGB(color[0], color[1], color[2]);
    }

    /// <summary>The light of the map while a time zone lasts: red, green and blue.</summary>
    public static int[] GetTimeZoneMapColors(int timeZone) => TIME_ZONE_COLORS[TIME_ZONE_COLOR_MAP][timeZone switch
    {
        AppData.TIME_ZONE_EARLY_MORNING => Morning,
        AppData.TIME_ZONE_EVENING => Evening,
        AppData.TIME_ZONE_NIGHT or AppData.TIME_ZONE_MIDNIGHT => Night,
        _ => Day,
    }];
}
