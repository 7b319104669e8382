/*
 * Keeps a person standing for WaitTime, with the elapsed time on the blackboard: OnStart sets it
 * to 0, and Execute has it checked in each step.
 */
namespace Town.Actions;

public sealed class Wait(int wait = 20, bool changeAnime = true) : PersonAction("Wait")
{
    public int WaitTime { get; set; } = wait;
    public bool ChangeAnime { get; set; } = changeAnime;

    public override BehaviorNodeStatus OnStart(Entity entity)
    {
        entity.ai.blackboard.SetValue(ElapsedTime, 0);
        if (ChangeAnime)
            entity.ChangeAnimation(AnimationSet.ANIMATION_BEHAVIOR_EQUIP_WAIT);
        // Clears the motion left from an earlier action; an entity without a speed just waits.
        if (entity.speed is { } speed)
            speed.vx = speed.vy = speed.vz = 0;
        return BehaviorNodeStatus.Ready;
    }

    public override BehaviorNodeStatus Execute(Entity entity)
    {
        var blackboard = entity.ai.blackboard;
        // A missing counter counts as time over, so the wait ends.
        return !blackboard.Contains(ElapsedTime) || IsTimeOver(blackboard, WaitTime) ? BehaviorNodeStatus.Success : BehaviorNodeStatus.Running;
    }

    public override string GetPropertiesText() => $"Wait: {WaitTime}f\nChangeAnime: {(ChangeAnime ? "Yes" : "No")}";
}
