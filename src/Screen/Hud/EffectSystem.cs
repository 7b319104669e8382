namespace Town;

/// <summary>Amounts, plates and marks that pop up over the map. <see cref="TownEffectPoint.Book"/> pays what they bring.</summary>
public partial class EffectSystem : BaseSystem, IInitSystem, IUpdateSystem, IDynamicDrawSystem, IPausable
{
    const int FramesPerPoint = 8;
    const int RestAfterPoints = 16;

    readonly List<Entity> walked_ = [];
    Subset subset_ = null!;

    /// <summary>Effects among the things on the map are drawn with them.</summary>
    public void Init(World world) => subset_ = world.GetSubSet(Filter.And(ComponentType.Effect).Nor(ComponentType.Depth));

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    public void Update(int frameCount)
    {
        if (subset_.count == 0)
            return;
        // Gains can make new effects, so a copy is walked.
        walked_.Clear();
        foreach (var entity in subset_.entities)
            walked_.Add(entity);
        foreach (var entity in walked_)
        {
            if (!entity.IsAlive())
                continue;
            var effect = entity.effect;
            if (effect.wait > 0)
            {
                effect.wait--;
                continue;
            }
            if (effect.townEffectPoint is { Count: > 0 } && !TownEffectPoint.Book(entity, effect))
                return;
            Advance(entity, effect);
        }
    }

    static void Advance(Entity entity, EffectComponent effect)
    {
        if (effect.type == EffectComponent.TYPE_TIME)
            return;
        effect.frame++;
        int end = effect.type == EffectComponent.TYPE_POINT_GET ? effect.value * FramesPerPoint + RestAfterPoints : effect.maxFrame;
        if (effect.frame >= end && !entity.hasGarbage)
            entity.AddGarbage(0);
    }
}
