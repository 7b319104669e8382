namespace Town.Actions;

/// <summary>Works on a cell with material for a while; then bare ground is left there.</summary>
public sealed class Gather() : PersonAction("Gather")
{
    internal const string MaterialLocation = "materialLocation";

    const string GatheringTime = "gatheringTime";
    const int Duration = 60, Effort = 50, Tool = 4;

    /// <summary>The first kinds of the table are ground.</summary>
    const int GroundKinds = 3;

    public override BehaviorNodeStatus OnStart(Entity entity)
    {
        entity.ChangeAnimation(AnimationSet.ANIMATION_BEHAVIOR_ATTACK);
        return BehaviorNodeStatus.Ready;
    }

    public override BehaviorNodeStatus Execute(Entity entity)
    {
        var blackboard = entity.ai.blackboard;
        if (!blackboard.Contains(GatheringTime))
        {
            blackboard.SetValue(GatheringTime, Duration);
            ShowItem(entity, 1, 11, Tool);
        }
        int left = blackboard.GetValue<int>(GatheringTime);
        if (left > 0)
        {
            blackboard.SetValue(GatheringTime, left - 1);
            return BehaviorNodeStatus.Running;
        }

        entity.parameter[Param.Energy].Sub(Effort);
        if (blackboard.GetValue(MaterialLocation) is Vector2D<int> cell)
        {
            if (MapSystem.GetMapChipBuild(cell.x, cell.y) is { } chip && chip.cell.HasChildren())
                CellSystem.DestroyChildren(chip);
            ChipPlaceSystem.PlaceChip(cell.x, cell.y, 0, Data.mapChipData[Random.Rand(GroundKinds)], [cell], constructStart: false, constructEnd: false, animation: false,
                -1, -1, gradeUp: false, ChipPlaceSystem.CONSUME_TYPE_NONE);
        }
        blackboard.Remove(GatheringTime);
        blackboard.Remove(MaterialLocation);
        return BehaviorNodeStatus.Success;
    }
}
