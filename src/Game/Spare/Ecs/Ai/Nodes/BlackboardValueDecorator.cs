/*
 * Gates a child by comparing one blackboard entry with a set value; Compare gives the condition
 * that the base class asks before the child begins.
 */
namespace Town;

/// <summary>Does its child when a certain value stands on the blackboard, or another one. Without any value it fails.</summary>
public sealed class BlackboardValueDecorator(
    string? subjectKey = null, BlackboardValueDecorator.Query query = BlackboardValueDecorator.Query.IsEqual, object? value = null, BehaviorNode? child = null)
    : DecoratorNode("Blackboard Value", null, child)
{
    public enum Query
    {
        IsEqual,
        IsNotEqual,
    }

    public string? BlackboardKey { get; set; } = subjectKey;
    public object? value { get; set; } = value;
    public Query KeyQuery { get; set; } = query;

    public override BehaviorNodeStatus Update(Entity entity) => Child == null ? BehaviorNodeStatus.Success : base.Update(entity);

    protected override bool IsMet(Entity entity) => Compare(entity.ai.blackboard);

    /// <summary>
    /// A missing key fails both queries, so IsNotEqual needs an entry that differs. Equals looks at
    /// the type too: an int 1 is not equal to a long 1.
    /// </summary>
    public bool Compare(Blackboard blackboard)
        => BlackboardKey != null && blackboard.Contains(BlackboardKey) && Equals(blackboard.GetValue(BlackboardKey), value) == (KeyQuery == Query.IsEqual);
}
