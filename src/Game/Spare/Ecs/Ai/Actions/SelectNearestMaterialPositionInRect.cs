namespace Town.Actions;

/// <summary>Chooses a cell of "selectionRect" where there is something to gather.</summary>
public sealed class SelectNearestMaterialPositionInRect() : PersonAction("Select Nearest Material Position In Rect")
{
    public override BehaviorNodeStatus Execute(Entity entity)
    {
        var blackboard = entity.ai.blackboard;
        if (blackboard.GetValue(SelectionRect) is not Rect rect || entity.resident?.town == null)
            return BehaviorNodeStatus.Failure;
        var cells = CellUtil.GetRange(rect.x, rect.y, rect.width, rect.height, Direction.DOWN).FindAll(cell => MapSystem.IsTerritory(cell) && MapSystem.HasMaterial(cell));
        blackboard.Remove(SelectionRect);
        if (cells.Count == 0)
            return BehaviorNodeStatus.Failure;
        var cell = cells[Random.Rand(cells.Count)];
        blackboard.SetValue(Gather.MaterialLocation, cell);
        SetPositionToGo(blackboard, cell);
        return BehaviorNodeStatus.Success;
    }
}
