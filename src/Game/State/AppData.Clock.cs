namespace Town;

/// <summary>
/// The town clock. A town month is one day of 24 hours and 86,400 game seconds; the net town has a clock of its own. The play form advances it,
/// 18 game seconds in every logic step.
/// </summary>
public sealed partial class AppData
{
    public const int TIME_ZONE_EARLY_MORNING = 0;
    public const int TIME_ZONE_MORNING = 1;
    public const int TIME_ZONE_DAYTIME = 2;
    public const int TIME_ZONE_EVENING = 3;
    public const int TIME_ZONE_NIGHT = 4;
    public const int TIME_ZONE_MIDNIGHT = 5;

    public const int HOUR_EARLY_MORNING = 1;
    public const int HOUR_MORNING = 4;
    public const int HOUR_DAYTIME = 10;
    public const int HOUR_EVENING = 16;
    public const int HOUR_NIGHT = 19;
    public const int HOUR_MIDNIGHT = 23;

    const int SecondsPerHour = 3600;
    const int StepSeconds = 18;
    const int FramesPerSecond = 20;

    int TimeSlot => TownView.IsNetMode() ? SAVEI_NET_TOWN_TIME : SAVEI_TIME;
    int MonthSlot => TownView.IsNetMode() ? SAVEI_NET_TOWN_MONTH : SAVEI_MONTH;

    public int GetGameTime() => GetSaveI(TimeSlot);
    public void AddGameTime(int add) => SetSaveI(TimeSlot, unchecked(GetGameTime() + add));

    public int GetHour() => GetGameTime() / SecondsPerHour;
    public int GetMinute() => GetGameTime() / 60 - GetHour() * 60;
    public int GetSecond() => GetGameTime() % 60;
    public int GetMonth() => GetSaveI(MonthSlot);
    public void SetMonth(int month) => SetSaveI(MonthSlot, month);

    /// <summary>Years since the town was founded; a net town has none.</summary>
    public int GetYear() => TownView.IsNetMode() ? 0 : GetSysSaveI(SYSSAVEI_YEAR);
    public void AddYear(int n) => SetSysSaveI(SYSSAVEI_YEAR, unchecked(GetSysSaveI(SYSSAVEI_YEAR) + n));
    public void SubYear(int n) => SetSysSaveI(SYSSAVEI_YEAR, (int)Math.Max(0, (long)GetSysSaveI(SYSSAVEI_YEAR) - n));

    public int GetTimeZone() => GetHour() switch
    {
        >= HOUR_MIDNIGHT or < HOUR_EARLY_MORNING => TIME_ZONE_MIDNIGHT,
        < HOUR_MORNING => TIME_ZONE_EARLY_MORNING,
        < HOUR_DAYTIME => TIME_ZONE_MORNING,
        < HOUR_EVENING => TIME_ZONE_DAYTIME,
        < HOUR_NIGHT => TIME_ZONE_EVENING,
        _ => TIME_ZONE_NIGHT,
    };

    public bool IsNight() => GetTimeZone() is TIME_ZONE_NIGHT or TIME_ZONE_MIDNIGHT;

    /// <summary>Street and building lights are on.</summary>
    public bool IsLighting() => GetTimeZone() is TIME_ZONE_EVENING or TIME_ZONE_NIGHT or TIME_ZONE_MIDNIGHT;

    public int GetAddTimeRate() => debugMode ? 500 : 100;

    /// <summary>Game seconds that one logic step adds.</summary>
    public int GetAddTime() => GetAddTimeRate() * StepSeconds / 100 is var add and >= 2 ? add : 1;

    public long GetPlayTimeFrame() => GetSysSaveL(SYSSAVEL_PLAY_TIME_FRAME);
    public long GetPlayTimeSecond() => GetPlayTimeFrame() / FramesPerSecond;
    public long GetPlayTime() => GetSysSaveL(SYSSAVEL_PLAY_TIME_MILLIS) + GetTimeMillis() - GetSysSaveL(SYSSAVEL_BEGIN_TIME_MILLIS);
    public long GetAdElapsedTimeMillis() => GetPlayTime() - GetSysSaveL(SYSSAVEL_AD_START_PLAY_TIME_MILLIS);
}
