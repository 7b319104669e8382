namespace Town;

/// <summary>Ends what was made for a while only: effects, pictures that play once, clouds.</summary>
public sealed class GarbageSystem : BaseSystem, IInitSystem, IUpdateSystem
{
    readonly List<Entity> destroyList_ = [];
    Subset subset_ = null!;

    public void Init(World world) => subset_ = world.GetSubSet(Filter.And(ComponentType.Garbage));

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Update(int frameCount)
    {
        // Effects that stand still must not run out meanwhile.
        bool effectsRun = !world.HasSystem(typeof(EffectSystem)) || world.GetSystem<EffectSystem>().enabled;
        foreach (var entity in subset_.entities)
            if ((effectsRun || !entity.hasEffect) && --entity.garbage.frame <= 0)
                destroyList_.Add(entity);
        foreach (var entity in destroyList_)
            entity.Destroy();
        destroyList_.Clear();
    }
}
