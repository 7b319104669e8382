namespace Town;

public sealed partial class AppData
{
    /// <summary>While the map is edited buildings show as usual (0), translucent (1) or not at all (2).</summary>
    public int chipPlaceAlphaMode_;
}
