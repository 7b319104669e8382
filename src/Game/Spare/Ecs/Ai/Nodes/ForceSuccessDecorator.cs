namespace Town;

/// <summary>Does its child and calls whatever comes of it a success.</summary>
public sealed class ForceSuccessDecorator(BehaviorNode? child = null) : DecoratorNode("Force Success", null, child)
{
    public override BehaviorNodeStatus Update(Entity entity)
    {
        if (Child == null || IsFinished(PreUpdate(entity)))
            return BehaviorNodeStatus.Success;
        var status = Child.Update(entity);
        if (status == BehaviorNodeStatus.Failure)
            status = Child.SetStatus(entity, BehaviorNodeStatus.Success);
        return SetStatus(entity, status);
    }
}
