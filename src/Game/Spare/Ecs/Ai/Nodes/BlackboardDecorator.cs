namespace Town;

/// <summary>Does its child when something stands on the blackboard, or when it does not.</summary>
public sealed class BlackboardDecorator(string? subjectKey = null, BlackboardDecorator.Query query = BlackboardDecorator.Query.IsSet, BehaviorNode? child = null)
    : DecoratorNode("Blackboard", null, child)
{
    public enum Query
    {
        IsSet,
        IsNotSet,
    }

    public string? subjectKey { get; set; } = subjectKey;
    public Query KeyQuery { get; set; } = query;

    public override BehaviorNodeStatus Update(Entity entity) => Child == null ? BehaviorNodeStatus.Success : base.Update(entity);

    protected override bool IsMet(Entity entity) => Check(entity.ai.blackboard);

    /// <summary>What is false counts as not set.</summary>
    public bool Check(Blackboard blackboard) => (subjectKey != null && blackboard.GetValue(subjectKey) is not (null or false)) == (KeyQuery == Query.IsSet);

    public override string GetPropertiesText() => $"Blackboard: {subjectKey ?? "---"} is {(KeyQuery == Query.IsSet ? "Set" : "NotSet")}";
}
