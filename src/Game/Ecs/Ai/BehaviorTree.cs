namespace Town;

/// <summary>How an entity decides what to do. One tree serves all entities that act by it: what changes is on their blackboards.</summary>
public class BehaviorTree(string name, BehaviorNode? rootNode)
{
    public string name { get; set; } = name;
    public BehaviorNode? rootNode { get; set; } = rootNode;

    /// <summary>One step of an entity. A tree that has come to its end begins anew in the next one.</summary>
    public BehaviorNodeStatus Update(Entity entity)
    {
        if (rootNode == null)
            return BehaviorNodeStatus.Success;
        var status = rootNode.Update(entity);
        if (status is BehaviorNodeStatus.Success or BehaviorNodeStatus.Failure)
            rootNode.Reset(entity);
        return status;
    }
}
