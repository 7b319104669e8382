/*
 * Draws a random cell within Radius of a centre read from the blackboard and hands it on as the
 * place to go.
 */
namespace Town.Actions;

/// <summary>Chooses a cell near "centerLocation" to go to.</summary>
public sealed class SelectRandomPositionRadius(int radius = 1) : PersonAction("Select Random Position Radius")
{
    public int Radius { get; set; } = radius;

    public override BehaviorNodeStatus Execute(Entity entity)
    {
        var (blackboard, map) = (entity.ai.blackboard, World.world.map!);
        // A missing centre, no cell found or a cell without a map chip fails before any place is
        // set.
        if (blackboard.GetValue("centerLocation") is not Vector2D<int> center
            || MapSystem.GetRandomLocationInRadius(map, center.x, center.y, Radius) is not { } cell || MapSystem.GetMapChipBuild(map, cell.x, cell.y) == null)
            return BehaviorNodeStatus.Failure;
        SetPositionToGo(blackboard, cell);
        return BehaviorNodeStatus.Success;
    }
}
