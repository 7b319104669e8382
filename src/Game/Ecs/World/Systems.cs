namespace Town;

/// <summary>The systems of a town, in the order in which they run and are saved.</summary>
public static partial class Systems
{
    public static BaseSystem[] CreateSystems() => [];
}
