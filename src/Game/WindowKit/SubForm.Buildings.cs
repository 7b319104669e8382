namespace Town;

/// <summary>Windows about what stands on the map. Whoever makes one shows it.</summary>
public partial class SubForm
{
    /// <summary>The state of the building that covers a cell.</summary>
    public static SubForm MakeBuildStatus(int xi, int yi) => new(TYPE_BUILDING_STATUS) { value1_ = xi, value2_ = yi };

    /// <summary>Who shall remove an obstacle.</summary>
    public static SubForm MakeRemovalSelect(Entity obstacle) => new(TYPE_REMOVAL_SELECT) { entity_ = obstacle };

    /// <summary>All residents take on a big obstacle.</summary>
    public static SubForm MakeBigRemoval(Entity obstacle) => new(TYPE_BIG_REMOVAL) { entity_ = obstacle };
}
