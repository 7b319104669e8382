namespace Town;

/// <summary>Throws building material to the sites.</summary>
public partial class MoveEffectObjectSystem : BaseSystem, IInitSystem, IUpdateSystem, IPausable
{
    const int LandingSprite = 190;

    readonly List<Entity> removeList_ = [];
    Subset subset_ = null!;
    MapComponent map_ = null!;

    public void Init(World world)
    {
        map_ = world.map!;
        subset_ = world.GetSubSet(Filter.And(ComponentType.MoveEffectObject, ComponentType.Position, ComponentType.Speed));
    }

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    public void Update(int frameCount)
    {
        foreach (var entity in subset_.entities)
            if (Fly(entity.moveEffectObject, entity.position))
                removeList_.Add(entity);
        foreach (var entity in removeList_)
        {
            if (entity.moveEffectObject.effectType == MoveEffectObjectComponent.EFFECT_TYPE_CONSTRUCTION)
                Deliver(entity.moveEffectObject, entity.position);
            entity.Destroy();
        }
        removeList_.Clear();
    }

    /// <summary>A step of the flight; true when it has ended.</summary>
    bool Fly(MoveEffectObjectComponent flight, PositionComponent position)
    {
        int frame = flight.nowFrame++;
        bool landed = false;
        int height = -AppData.GravityMoving(0, 0, 0, frame, ref landed, -9.8f, 9.8f);
        position.x = Graph.Easing(flight.startPosXi * map_.stepX, flight.endPosXi * map_.stepX, flight.endFrame, frame, 0);
        position.y = height;
        position.z = Graph.Easing(flight.startPosYi * map_.stepZ, flight.endPosYi * map_.stepZ, flight.endFrame, frame, 0);
        if (flight.shadow.IsAlive())
            flight.shadow.position.SetOffset(8, 0, 16 + height);
        return landed || flight.nowFrame >= flight.endFrame;
    }

    void Deliver(MoveEffectObjectComponent flight, PositionComponent position)
    {
        int frames = SpritePart.FindSeb(apdat_.GetResourceManager(AppData.RSRES_COM), LandingSprite)?.GetMaxFrame() ?? 0;
        world.CreateSebImage2(position.x, position.z, flight.endPosXi, flight.endPosYi, AppData.RSRES_COM, LandingSprite, 0, -1, -1, 0, Math.Max(1, frames - 2), true)
            .AddAnimation(1, 0, -1, true, false);
        if (MapSystem.GetMapChip(map_, flight.endPosXi, flight.endPosYi, false)?.construction is { } site)
            site.passingValue++;
    }
}
