namespace Town;

public partial class NetTownSystem
{
    /// <summary>The event on the server's schedule, or none while the schedule is unknown.</summary>
    public static EventMapData? nowEvent { get; internal set; }
}
