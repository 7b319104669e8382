using Town.Actions;

namespace Town;

/// <summary>Leads everybody who acts by a behaviour tree. A world without such people does without it.</summary>
public sealed class AISystem : BaseSystem, IInitSystem, IUpdateSystem, IPausable
{
    Subset subset_ = null!;

    public void Init(World world)
    {
        subset_ = world.GetSubSet(Filter.And(ComponentType.AI));
        BehaviorTrees.CreateBehaviorTrees();
    }

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Update(int frameCount)
    {
        foreach (var entity in subset_.entities)
            entity.ai.behaviorTree.Update(entity);
    }

    public void Pause(bool pauseStatus) => enabled = !pauseStatus;
}
