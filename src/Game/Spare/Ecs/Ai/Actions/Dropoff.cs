namespace Town.Actions;

/// <summary>Puts down what stands under a key of the blackboard.</summary>
public sealed class Dropoff(string? subjectKey = null) : PersonAction("Drop Off")
{
    public string? SubjectKey { get; set; } = subjectKey;

    public override BehaviorNodeStatus Execute(Entity entity)
    {
        if (Pickup.Find(entity, SubjectKey) is not { } thing)
            return BehaviorNodeStatus.Failure;
        thing.position.parent = null;
        thing.RemoveInvisible();
        entity.ChangeAnimation(AnimationSet.ANIMATION_BEHAVIOR_EQUIP_WAIT);
        ShowItem(entity, 13, 1, Random.Choose(50, 1, -2));
        World.world.Send(EventType.Dropoff, thing);
        return BehaviorNodeStatus.Success;
    }
}
