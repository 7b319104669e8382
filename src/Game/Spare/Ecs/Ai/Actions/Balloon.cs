namespace Town.Actions;

public sealed class Balloon(int balloonId = 18, int maxFrame = 20) : PersonAction("Balloon")
{
    public int BalloonId { get; set; } = balloonId;
    public int MaxFrame { get; set; } = maxFrame;

    public override BehaviorNodeStatus Execute(Entity entity)
    {
        World.world.CreateFukidashi(entity, 0, BalloonId, MaxFrame, 0, -1, -1);
        return BehaviorNodeStatus.Success;
    }
}
