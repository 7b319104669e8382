namespace Town;

/// <summary>Who hears of an entity's components.</summary>
sealed record ComponentListeners(ComponentHandler? Added, ComponentHandler? Removed, ComponentChangeHandler? Changed)
{
    public static readonly ComponentListeners None = new(null, null, null);
}
