namespace Town;

/// <summary>A behaviour tree and what it remembers of the entity.</summary>
public sealed class AIComponent : IComponent
{
    public BehaviorTree behaviorTree = null!;
    public Blackboard blackboard = null!;
}
