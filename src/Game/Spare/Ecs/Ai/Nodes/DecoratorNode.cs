/*
 * Gates one child behind IsMet and takes over the child's answer as its own status. Subclasses put
 * their own condition into IsMet or replace Update.
 */
namespace Town;

/// <summary>Does its only child on a condition, which is asked when it begins and not again.</summary>
public class DecoratorNode : CompositeNode
{
    public DecoratorNode(Func<Entity, bool>? func = null, BehaviorNode? child = null) : this("Decorator", func, child) { }

    protected DecoratorNode(string name, Func<Entity, bool>? func, BehaviorNode? child) : base(name, child == null ? null : [child]) => this.func = func;

    public Func<Entity, bool>? func { get; set; }

    public sealed override int capacity => 1;

    protected BehaviorNode? Child => children.Count > 0 ? children[0] : null;

    public override BehaviorNodeStatus Update(Entity entity)
    {
        var status = PreUpdate(entity);
        if (IsFinished(status))
            return status;
        // While Running the condition is skipped, so one that turns false midway does not stop the
        // child.
        if (status != BehaviorNodeStatus.Running && !IsMet(entity))
            return SetStatus(entity, BehaviorNodeStatus.Failure);
        return Child is { } child ? SetStatus(entity, child.Update(entity)) : BehaviorNodeStatus.Success;
    }

    /// <summary>
    /// Without a func the condition counts as not met, and the node fails.
    /// </summary>
    protected virtual bool IsMet(Entity entity) => func != null && func(entity);

    public sealed override int GetNodeType() => NodeTypes.Decorator;
}
