namespace Town.Actions;

/// <summary>Takes up what stands under a key of the blackboard.</summary>
public sealed class Pickup(string? subjectKey = null) : PersonAction("Pick Up")
{
    public string? SubjectKey { get; set; } = subjectKey;

    internal static Entity? Find(Entity entity, string? key) => key == null ? null : entity.ai.blackboard.GetValue(key) as Entity;

    public override BehaviorNodeStatus OnStart(Entity entity)
    {
        if (entity.hasHuman && Find(entity, SubjectKey) == null)
            return BehaviorNodeStatus.Failure;
        entity.ChangeAnimation(AnimationSet.ANIMATION_BEHAVIOR_LIFT);
        return BehaviorNodeStatus.Ready;
    }

    public override BehaviorNodeStatus Execute(Entity entity) => SuccessIf(Find(entity, SubjectKey)?.AddInvisible() != null);
}
