/*
 * Adds one energy in each step and keeps running until the rate reaches 100.
 */
namespace Town.Actions;

/// <summary>Rests until all energy is back.</summary>
public sealed class Sleep() : PersonAction("Sleep")
{
    public override BehaviorNodeStatus OnStart(Entity entity)
    {
        entity.ChangeAnimation(AnimationSet.ANIMATION_BEHAVIOR_WAIT);
        return BehaviorNodeStatus.Ready;
    }

    public override BehaviorNodeStatus Execute(Entity entity)
    {
        var energy = entity.parameter[Param.Energy];
        // Added before the test, so the step that fills the energy already answers Success.
        energy.Add(1);
        return energy.rate >= 100 ? BehaviorNodeStatus.Success : BehaviorNodeStatus.Running;
    }
}
