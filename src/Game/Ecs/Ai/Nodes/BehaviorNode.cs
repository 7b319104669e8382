using System.Globalization;

namespace Town;

/// <summary>A part of a behaviour tree. All entities share it: how far one of them has come stands on its blackboard, under the node's key.</summary>
public abstract class BehaviorNode(string name)
{
    // Every node is written down in every step: no new object for that.
    static readonly object[] statuses_ = [BehaviorNodeStatus.Ready, BehaviorNodeStatus.Running, BehaviorNodeStatus.Success, BehaviorNodeStatus.Failure];

    static int createdNodesNum_;

    public static int createdNodesNum => createdNodesNum_;

    public string name { get; set; } = name;
    public string comment { get; set; } = "";
    public string key { get; set; } = createdNodesNum_++.ToString(CultureInfo.InvariantCulture);

    protected internal BehaviorNodeStatus GetStatus(Entity entity)
        => entity.ai.blackboard.GetValue(key) is BehaviorNodeStatus status ? status : BehaviorNodeStatus.Ready;

    protected internal BehaviorNodeStatus SetStatus(Entity entity, BehaviorNodeStatus status)
    {
        entity.ai.blackboard.SetValue(key, statuses_[(int)status]);
        return status;
    }

    public virtual void Reset(Entity entity) => SetStatus(entity, BehaviorNodeStatus.Ready);

    /// <summary>Makes sure that the entity has a status here, and answers it.</summary>
    public virtual BehaviorNodeStatus PreUpdate(Entity entity)
        => entity.ai.blackboard.Contains(key) ? GetStatus(entity) : SetStatus(entity, BehaviorNodeStatus.Ready);

    public abstract BehaviorNodeStatus Update(Entity entity);

    /// <summary>One of <see cref="NodeTypes"/>.</summary>
    public abstract int GetNodeType();

    public abstract bool CanHaveChildren();

    /// <summary>What a tool shows beside the name.</summary>
    public virtual string GetPropertiesText() => "";
}
