namespace Town.Actions;

/// <summary>Nobody who acts by a tree has a home with furniture: it fails.</summary>
public sealed class SetFurniturePosition(int dataId = -1) : PersonAction("Set Furniture Position")
{
    public int DataId { get; set; } = dataId;

    public override BehaviorNodeStatus Execute(Entity entity) => BehaviorNodeStatus.Failure;
}
