namespace Town;

/// <summary>
/// What the player has gained and spent in the neighbour town of an event while the server hasn't confirmed it. It rides in the system save together
/// with the tickets: a program that is cut off, or a server that is silent, costs neither.
/// </summary>
/// <param name="EventId">The event in which the rest was counted.</param>
/// <param name="Sent">The last transmission without an answer: it may have arrived.</param>
public sealed record NetTownGains(int EventId, int Points = 0, int Tickets = 0, NetTownGains.Transmission? Sent = null)
{
    const int NoEvent = -1;

    /// <param name="Points">What was new in it.</param>
    /// <param name="TotalPoints">What the server has for the player once it has arrived.</param>
    public sealed record Transmission(int Points, int Tickets, int TotalPoints, int TotalTickets);

    public static readonly NetTownGains None = new(NoEvent);

    /// <summary>The server's record of the player: what it holds already is not counted again.</summary>
    public NetTownGains Compare(int eventId, int totalPoints, int totalTickets) =>
        Sent is { } sent && eventId == EventId && totalPoints >= sent.TotalPoints && totalTickets >= sent.TotalTickets ? Confirm() : this;

    /// <summary>Only what was sent: the player may have gained more since.</summary>
    public NetTownGains Confirm() => Sent is { } sent ? new(EventId, Points - sent.Points, Tickets - sent.Tickets) : this;

    public void Write(OutputStream os)
    {
        var sent = Sent ?? new(0, 0, 0, 0);
        foreach (int value in (ReadOnlySpan<int>)[EventId, Points, Tickets, sent.Points, sent.Tickets, sent.TotalPoints, sent.TotalTickets])
            StreamUtil.WriteInt(os, value);
    }

    public static NetTownGains Read(InputStream stream)
    {
        var gains = new NetTownGains(StreamUtil.ReadInt(stream), StreamUtil.ReadInt(stream), StreamUtil.ReadInt(stream));
        var sent = new Transmission(StreamUtil.ReadInt(stream), StreamUtil.ReadInt(stream), StreamUtil.ReadInt(stream), StreamUtil.ReadInt(stream));
        return sent.TotalPoints > 0 ? gains with { Sent = sent } : gains; // without points nothing is sent
    }
}
