namespace Town;

/// <summary>Marks an entity that is on screen.</summary>
public sealed class VisibleComponent : IComponent;
