namespace Town.Actions;

/// <summary>Asks whether the person lives in a town. Whoever leads the person gives the part of the town as "selectionRect".</summary>
public sealed class SelectRectInTown() : PersonAction("Select Rect In Town")
{
    public override BehaviorNodeStatus Execute(Entity entity) => SuccessIf(entity.resident?.town != null);
}
