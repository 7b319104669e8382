namespace Town.Actions;

/// <summary>Walks to a place on the blackboard, point by point.</summary>
public sealed class MoveTo(string positionKey = "positionToGo") : PersonAction("Move To")
{
    const string Path = "path", MoveAnimation = "moveAnimation";

    public string PositionKey { get; set; } = positionKey;

    public override BehaviorNodeStatus OnStart(Entity entity)
    {
        var blackboard = entity.ai.blackboard;
        entity.ChangeAnimation(blackboard.Contains(MoveAnimation) ? blackboard.GetValue<int>(MoveAnimation) : AnimationSet.ANIMATION_BEHAVIOR_EQUIP_WALK);
        return BehaviorNodeStatus.Ready;
    }

    public override BehaviorNodeStatus Execute(Entity entity)
    {
        var blackboard = entity.ai.blackboard;
        if (blackboard.GetValue(PositionKey) is not Vector2D<int> goal)
            return BehaviorNodeStatus.Failure;
        if (blackboard.GetValue<Queue<int[]>?>(Path) is not { } points)
        {
            if (FindWay(entity, goal) is not { } way)
                return BehaviorNodeStatus.Failure;
            blackboard.SetValue(Path, points = way);
        }
        if (points.Count == 0)
            return BehaviorNodeStatus.Success;

        int[] next = points.Peek();
        if (!MoveSystem.Move(entity, next[0], next[1], -1))
            return BehaviorNodeStatus.Running;
        points.Dequeue();
        if (points.Count > 0)
            return BehaviorNodeStatus.Running;
        foreach (string key in (ReadOnlySpan<string>)[PositionKey, Path, MoveAnimation])
            blackboard.Remove(key);
        entity.speed.vx = entity.speed.vz = 0;
        return BehaviorNodeStatus.Success;
    }

    static Queue<int[]>? FindWay(Entity entity, Vector2D<int> goal)
    {
        if (HumanSystem._MoveStart((int)entity.position.x, (int)entity.position.z, goal.x, goal.y, 0, 0, 0, 0) is not { } way)
            return null;
        var points = new Queue<int[]>(way.Count);
        for (int i = 0; i < way.Count; i++)
            points.Enqueue([way[i].x, way[i].y]);
        return points;
    }

    public override string GetPropertiesText() => "MoveTo: " + PositionKey;
}
