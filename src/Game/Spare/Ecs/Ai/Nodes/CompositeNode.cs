namespace Town;

public abstract class CompositeNode(string name, IEnumerable<BehaviorNode>? children) : BehaviorNode(name)
{
    readonly List<BehaviorNode> children_ = [.. children ?? []];

    public IReadOnlyList<BehaviorNode> children => children_;

    /// <summary>The most children that it takes.</summary>
    public virtual int capacity => int.MaxValue;

    public bool AddChild(BehaviorNode node)
    {
        if (children_.Count >= capacity || children_.Contains(node))
            return false;
        children_.Add(node);
        return true;
    }

    public bool RemoveChild(BehaviorNode node) => children_.Remove(node);

    public void RemoveAllChildren() => children_.Clear();

    public override bool CanHaveChildren() => true;

    public override void Reset(Entity entity)
    {
        base.Reset(entity);
        for (int i = 0; i < children_.Count; i++)
            children_[i].Reset(entity);
    }

    public override BehaviorNodeStatus PreUpdate(Entity entity)
    {
        // Whoever has a status here has one all the way down.
        if (entity.ai.blackboard.Contains(key))
            return GetStatus(entity);
        for (int i = 0; i < children_.Count; i++)
            children_[i].PreUpdate(entity);
        return base.PreUpdate(entity);
    }

    /// <summary>Goes through the children until one answers other than <paramref name="next"/>. In the next step it goes on with that one.</summary>
    protected BehaviorNodeStatus UpdateChildren(Entity entity, BehaviorNodeStatus next)
    {
        var status = PreUpdate(entity);
        if (IsFinished(status))
            return status;
        for (int i = 0; i < children_.Count; i++)
            if (children_[i].GetStatus(entity) != next && children_[i].Update(entity) is var answer && answer != next)
                return SetStatus(entity, answer);
        return SetStatus(entity, next);
    }

    protected static bool IsFinished(BehaviorNodeStatus status) => status is BehaviorNodeStatus.Success or BehaviorNodeStatus.Failure;
}
