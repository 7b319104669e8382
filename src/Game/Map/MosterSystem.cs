namespace Town;

/// <summary>Hides pets while their owner is out of sight.</summary>
public partial class MosterSystem : BaseSystem, IInitSystem, IUpdateSystem
{
    const int OwnerInvisible = 8;
    const int OwnerRides = 7;

    readonly List<Entity> pets_ = [];
    Subset subset_ = null!;

    public void Init(World world) => subset_ = world.GetSubSet(
        Filter.And(ComponentType.Monster, ComponentType.Position, ComponentType.Speed).Nor(ComponentType.MapChip, ComponentType.AI));

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Update(int frameCount)
    {
        pets_.AddRange(subset_.entities);
        foreach (var pet in pets_)
        {
            if (pet.monster.parent is not { } owner || !owner.IsAlive())
                pet.Destroy();
            else if (owner.human is { } human && (human.Check(OwnerInvisible) || human.state == OwnerRides) || owner.seb is { layer: not 0 }
                || pet.monster.state == MonsterComponent.STATE_STAY_HOME)
                pet.AddInvisible();
            else
                pet.RemoveInvisible();
        }
        pets_.Clear();
    }
}
