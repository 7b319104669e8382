namespace Town.Actions;

/// <summary>Nobody who acts by a tree has a home to go to: it fails.</summary>
public sealed class SetHomePosition() : PersonAction("Set Home Position")
{
    public override BehaviorNodeStatus Execute(Entity entity) => BehaviorNodeStatus.Failure;
}
