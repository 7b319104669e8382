/*
 * Repeats its child across updates, with the count on the entity's blackboard. The end of a round
 * is noticed only in the update after it, which either finishes the loop or resets the child for
 * another round.
 */
namespace Town;

/// <summary>Does its child several times, or for ever. What came of the last time counts.</summary>
public sealed class LoopDecorator(int loopsNum, BehaviorNode? child = null) : DecoratorNode("Loop", null, child)
{
    public LoopDecorator(BehaviorNode? child = null) : this(1, child) { }

    public int loopsNum { get; set; } = loopsNum;
    public bool infinite { get; set; }

    public string loopsCountKey => key + "_loopsCount";

    public override BehaviorNodeStatus Update(Entity entity)
    {
        if (Child == null)
            return BehaviorNodeStatus.Success;
        var blackboard = entity.ai.blackboard;
        if (PreUpdate(entity) == BehaviorNodeStatus.Ready)
        {
            ResetLoopsCount(blackboard);
        }
        else if (Child.GetStatus(entity) is var last && IsFinished(last))
        {
            // With loopsNum 2 and a child that ends at once, update 1 does it, update 2 counts 1
            // and resets it, update 3 does it again, and update 4 counts 2 and answers.
            if (!infinite && IncreaseLoopsCount(blackboard))
                return SetStatus(entity, last);
            Child.Reset(entity);
            return SetStatus(entity, BehaviorNodeStatus.Running);
        }
        // The child's answer is not passed on here; the next update reads it from the child's
        // status.
        Child.Update(entity);
        return SetStatus(entity, BehaviorNodeStatus.Running);
    }

    public void ResetLoopsCount(Blackboard blackboard) => blackboard.SetValue(loopsCountKey, 0);

    /// <summary>Answers whether that was the last time.</summary>
    public bool IncreaseLoopsCount(Blackboard blackboard)
    {
        if (!blackboard.Contains(loopsCountKey))
            return false;
        int count = blackboard.GetValue<int>(loopsCountKey) + 1;
        blackboard.SetValue(loopsCountKey, count);
        return count >= loopsNum;
    }

    public override string GetPropertiesText() => infinite ? "Loop: ∞" : $"Loop: {loopsNum} loops";
}
