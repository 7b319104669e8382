namespace Town;

/// <summary>A visitor who is on the way to the town.</summary>
public sealed class TouristArrival(int charaId, int wait, int xi, int yi, int eventId, Vector2D<int>? place = null, GameNetwork.activeChara_t? resident = null)
{
    /// <summary>The event of home-town visitors.</summary>
    public const int NoEvent = -1;

    public int CharaId { get; } = charaId;

    /// <summary>Steps until the visitor appears.</summary>
    public int Wait { get; set; } = wait;

    /// <summary>The cell of the port.</summary>
    public int Xi { get; } = xi;

    public int Yi { get; } = yi;

    public int EventId { get; } = eventId;

    /// <summary>Where the visitor appears instead of at the port. Not saved.</summary>
    public Vector2D<int>? Place { get; } = place;

    /// <summary>What another player's resident is like. Not saved.</summary>
    public GameNetwork.activeChara_t? Resident { get; } = resident;
}
