namespace Town;

public partial class MapSystem
{
    /// <summary>The building that stands on a cell, or none.</summary>
    public static Entity? GetMapChipBuild(int xi, int yi) => throw new NotImplementedException();
}
