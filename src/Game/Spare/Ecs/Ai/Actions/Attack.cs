namespace Town.Actions;

/// <summary>Strikes once at "attackTarget".</summary>
public sealed class Attack() : PersonAction("Attack")
{
    public override BehaviorNodeStatus OnStart(Entity entity)
    {
        entity.ChangeAnimation(AnimationSet.ANIMATION_BEHAVIOR_ATTACK);
        // The blow falls with the last frame, so the action moves the frames itself.
        entity.RemoveAnimation();
        ShowItem(entity, 1, 11, 0);
        return BehaviorNodeStatus.Ready;
    }

    public override BehaviorNodeStatus Execute(Entity entity)
    {
        var seb = entity.seb;
        if (++seb.frame < (SpritePart.FindSeb(AppData.GetInstance().GetResourceManager(seb.res), seb.id)?.GetMaxFrame() ?? 0))
            return BehaviorNodeStatus.Running;
        seb.frame = 0;
        if (entity.ai.blackboard.GetValue("attackTarget") is Entity { isDestroyed: false } target)
            World.world.Send(EventType.Damage, target, 1);
        entity.AddAnimation(1, 0, -1, loopStop: false, animeStop: false);
        return BehaviorNodeStatus.Success;
    }
}
