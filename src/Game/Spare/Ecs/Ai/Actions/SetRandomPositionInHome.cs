namespace Town.Actions;

/// <summary>Nobody who acts by a tree has a home to walk about in: it fails.</summary>
public sealed class SetRandomPositionInHome() : PersonAction("Set Random Position In Home")
{
    public override BehaviorNodeStatus Execute(Entity entity) => BehaviorNodeStatus.Failure;
}
