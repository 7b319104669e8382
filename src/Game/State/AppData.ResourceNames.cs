namespace Town;

/// <summary>Resource folders by their names.</summary>
public sealed partial class AppData
{
    /// <summary>The number of the first folder with that name, or −1.</summary>
    public int GetResourceManagerID(string? name) => Array.IndexOf(RSFILENAMESS[RS_RESOURCE], name);
}
