namespace Town;

public partial class NetTownSystem
{
    /// <summary>The event on the server's schedule, or none while the schedule is unknown.</summary>
    public static EventMapData? nowEvent { get; internal set; }

    static int netPoint_;

    /// <summary>Points earned in this stay and not sent yet.</summary>
    public static int GetNetPoint() => netPoint_;
    public static void AddNetPoint(int points) => netPoint_ += points;

    /// <summary>Whether a cell lies in the player's own area.</summary>
    public static bool IsSelfArea(int xi, int yi) => throw new NotImplementedException();
}
