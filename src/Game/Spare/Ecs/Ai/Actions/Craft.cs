namespace Town.Actions;

/// <summary>Makes the piece of furniture whose kind is "dataId". It waits unseen as "furniture" until it is put down.</summary>
public sealed class Craft() : PersonAction("Craft")
{
    const string CraftTime = "craftTime", DataId = "dataId";
    const int Duration = 60, Tool = 2;

    public override BehaviorNodeStatus OnStart(Entity entity)
    {
        var blackboard = entity.ai.blackboard;
        if (SpritePart.At(Data.mapChipData, blackboard.GetIntOrDefault(DataId, -1)) == null)
            return BehaviorNodeStatus.Failure;
        blackboard.SetValue(CraftTime, Duration);
        blackboard.SetValue(ElapsedTime, 0);
        entity.ChangeAnimation(AnimationSet.ANIMATION_BEHAVIOR_ATTACK);
        ShowItem(entity, 1, 11, Tool);
        return BehaviorNodeStatus.Ready;
    }

    public override BehaviorNodeStatus Execute(Entity entity)
    {
        var blackboard = entity.ai.blackboard;
        if (!blackboard.Contains(ElapsedTime) || !blackboard.Contains(CraftTime))
            return BehaviorNodeStatus.Success;
        if (!IsTimeOver(blackboard, blackboard.GetValue<int>(CraftTime)))
            return BehaviorNodeStatus.Running;
        if (SpritePart.At(Data.mapChipData, blackboard.GetIntOrDefault(DataId, -1)) is not { } data)
            return BehaviorNodeStatus.Failure;
        var map = World.world.map!;
        blackboard.SetValue("furniture", World.world.CreateFurniture(entity.cell.xi, entity.cell.yi, 0, AppData.GetInstance().GetResourceManagerID(data.res), data.seb, data.img,
            map.stepX, map.stepZ, animation: false, data.id, Direction.DOWN).AddInvisible());
        blackboard.Remove(DataId);
        entity.ChangeAnimation(AnimationSet.ANIMATION_BEHAVIOR_WAIT);
        return BehaviorNodeStatus.Success;
    }
}
