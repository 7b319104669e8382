/*
 * Takes a rectangle from the blackboard, draws one random cell in it and hands that cell on as the
 * place to go.
 */
namespace Town.Actions;

/// <summary>Chooses a free cell of "selectionRect" to go to.</summary>
public sealed class SelectRandomPositionInRect() : PersonAction("Select Random Position In Rect")
{
    public override BehaviorNodeStatus Execute(Entity entity)
    {
        var (blackboard, map) = (entity.ai.blackboard, World.world.map!);
        if (blackboard.GetValue(SelectionRect) is not Rect { width: >= 1, height: >= 1 } rect)
            return BehaviorNodeStatus.Failure;
        var cell = MapSystem.GetRandomLocation(map, rect);
        // Removed before the cell is checked, so a draw that fails uses the rectangle up too.
        blackboard.Remove(SelectionRect);
        if (MapSystem.GetMapChipBuild(map, cell.x, cell.y) is not { } chip || chip.cell.HasChildren())
            return BehaviorNodeStatus.Failure;
        SetPositionToGo(blackboard, cell);
        return BehaviorNodeStatus.Success;
    }
}
