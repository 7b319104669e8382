namespace Town;

/// <summary>Marks an entity that is not drawn.</summary>
public sealed class InvisibleComponent : IComponent;
