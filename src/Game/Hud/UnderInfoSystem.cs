namespace Town;

/// <summary>The panel below the town that tells about what was touched.</summary>
public partial class UnderInfoSystem
{
    public const int TYPE_BUILDING = 2;

    /// <summary>The building that the panel shows.</summary>
    public static Entity? currentBuilding_;

    /// <summary>Selects a map chip.</summary>
    public static void SetInfometion(Entity target, int type) { }
}
