namespace Town;

/// <summary>Marks an entity that must be worked out again.</summary>
public sealed class DirtyComponent : IComponent;
