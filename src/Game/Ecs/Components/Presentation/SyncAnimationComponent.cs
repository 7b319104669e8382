namespace Town;

/// <summary>Marks an entity that shows the frame which its sprite animation keeps for all.</summary>
public sealed class SyncAnimationComponent : IComponent;
