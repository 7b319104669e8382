namespace TownServer;

public sealed class ServerOptions
{
    /// <summary>0 takes any free one.</summary>
    public int Port { get; set; }

    /// <summary>Where the records are kept; null keeps them in memory.</summary>
    public string? DataFolder { get; set; }

    /// <summary>What the server's clock shows at its start; null for the machine's time.</summary>
    public DateTimeOffset? StartTime { get; set; }

    /// <summary>Without neighbours that the server plays itself.</summary>
    public bool Alone { get; set; }
}
