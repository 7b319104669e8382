/*
 * Writes one value under a key and succeeds in the same step, so that later nodes can test it.
 */
namespace Town;

public sealed class SetBlackboardValue(string subjectKey, object? value) : ActionNode("Set Blackboard Value")
{
    public string subjectKey { get; set; } = subjectKey;
    public object? value { get; set; } = value;

    public override BehaviorNodeStatus Execute(Entity entity)
    {
        entity.ai.blackboard.SetValue(subjectKey, value);
        return BehaviorNodeStatus.Success;
    }
}
