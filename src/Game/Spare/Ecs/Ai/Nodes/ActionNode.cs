namespace Town;

/// <summary>Something that an entity does. It may take many steps; until it is reset it is done once.</summary>
public abstract class ActionNode(string name = "Action") : BehaviorNode(name)
{
    public sealed override BehaviorNodeStatus Update(Entity entity)
        => SetStatus(entity, GetStatus(entity) == BehaviorNodeStatus.Ready && OnStart(entity) == BehaviorNodeStatus.Failure ? BehaviorNodeStatus.Failure : Execute(entity));

    /// <summary>Before the first step. A failure calls the action off.</summary>
    public virtual BehaviorNodeStatus OnStart(Entity entity) => BehaviorNodeStatus.Ready;

    public abstract BehaviorNodeStatus Execute(Entity entity);

    public sealed override int GetNodeType() => NodeTypes.Action;

    public sealed override bool CanHaveChildren() => false;
}
