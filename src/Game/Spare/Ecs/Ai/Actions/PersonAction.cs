namespace Town.Actions;

/// <summary>What the actions of persons have in common.</summary>
public abstract class PersonAction(string name) : ActionNode(name)
{
    protected const string PositionToGo = "positionToGo", SelectionRect = "selectionRect", ElapsedTime = "elapsedTime";

    /// <summary>Shows a thing in the person's hands, if the person has such a layer. Persons share their lists of pictures.</summary>
    protected static void ShowItem(Entity entity, int frontSlot, int backSlot, int image)
    {
        if (entity.human is not { } human)
            return;
        human.frontImgIds = With(human.frontImgIds, frontSlot, image);
        human.backImgIds = With(human.backImgIds, backSlot, image);
    }

    static int[] With(int[] images, int slot, int image)
    {
        if (slot >= images.Length)
            return images;
        int[] own = [.. images];
        own[slot] = image;
        return own;
    }

    protected static void SetPositionToGo(Blackboard blackboard, Vector2D<int> cell)
        => blackboard.SetValue(PositionToGo, new Vector2D<int>(cell.x * World.world.map!.stepX, cell.y * World.world.map.stepZ));

    /// <summary>Counts the steps of an action; true in the last one.</summary>
    protected static bool IsTimeOver(Blackboard blackboard, int time)
    {
        int elapsed = blackboard.GetValue<int>(ElapsedTime) + 1;
        if (elapsed >= time)
            return true;
        blackboard.SetValue(ElapsedTime, elapsed);
        return false;
    }

    protected static BehaviorNodeStatus SuccessIf(bool done) => done ? BehaviorNodeStatus.Success : BehaviorNodeStatus.Failure;
}
