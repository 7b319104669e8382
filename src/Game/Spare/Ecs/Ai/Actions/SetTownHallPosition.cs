namespace Town.Actions;

/// <summary>Leaves the place to go as whoever leads the person has set it.</summary>
public sealed class SetTownHallPosition() : PersonAction("Set Town Hall Position")
{
    public override BehaviorNodeStatus Execute(Entity entity) => BehaviorNodeStatus.Success;
}
