namespace Town;

/// <summary>Shows trophies that can be received.</summary>
public partial class TrophyGetDrawSystem
{
    /// <summary>Tests the found trophies again and marks those whose conditions all hold.</summary>
    public static void CehckTrophyReceivable() { }
}
