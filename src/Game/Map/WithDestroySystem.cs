/*
 * Destroys each entity whose WithDestroy parent is no longer alive, checking all of them in every
 * update.
 */
namespace Town;

/// <summary>Removes what belongs to something that is gone.</summary>
public partial class WithDestroySystem : BaseSystem, IInitSystem, IUpdateSystem
{
    readonly List<Entity> removeList_ = [];
    Subset subset_ = null!;

    public void Init(World world) => subset_ = world.GetSubSet(Filter.And(ComponentType.WithDestroy));

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Update(int frameCount)
    {
        foreach (var entity in subset_.entities)
            if (!entity.WithDestroy.parent.IsAlive())
                removeList_.Add(entity);
        // Runs after the search so that subset_ does not change while it is walked. Whatever hangs
        // on an entity destroyed here is found in the next Update at the earliest.
        foreach (var entity in removeList_)
            entity.Destroy();
        removeList_.Clear();
    }
}
