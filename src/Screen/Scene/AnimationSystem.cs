namespace Town;

/// <summary>Moves the pictures of the map on: the frame that all chips of a kind share, and the frames that entities keep for themselves.</summary>
public sealed class AnimationSystem : BaseSystem, IInitSystem, IUpdateSystem, IPausable
{
    readonly ResourceManager?[] resourceManagers_ = new ResourceManager?[AppData.RSRES_ALL_END];
    Subset subset_ = null!;

    public void Init(World world)
    {
        subset_ = world.GetSubSet(Filter.And(ComponentType.Seb, ComponentType.Animation).Nor(ComponentType.SyncAnimation));
        for (int id = 0; id < resourceManagers_.Length; id++)
            resourceManagers_[id] = apdat_.GetResourceManager(id);
    }

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Pause(bool pauseStatus) => paused = pauseStatus;

    /// <summary>Takes the folders that have come in place of others.</summary>
    public void CheckResourceManagers()
    {
        for (int id = 0; id < resourceManagers_.Length; id++)
            if (resourceManagers_[id] is not { seb.Length: > 0 })
                resourceManagers_[id] = apdat_.GetResourceManager(id);
    }

    public void Update(int frameCount)
    {
        if (!paused)
            AdvanceShared();
        foreach (var entity in subset_.entities)
        {
            try
            {
                if (entity.IsAlive() && (!paused || entity.hasModifyAnimation))
                    Advance(entity.seb, entity.animation);
            }
            catch (Exception error)
            {
                throw new InvalidOperationException(
                    $"{error.Message}\nsebId: {entity.seb?.id}resId: {entity.seb?.res}, resourceManagers.length: {resourceManagers_.Length}", error);
            }
        }
    }

    void AdvanceShared()
    {
        for (int id = 0; id < resourceManagers_.Length; id++)
        {
            if (resourceManagers_[id] is not { } folder)
                continue;
            var sprites = folder.seb;
            for (int i = 0; i < sprites.Length; i++)
                if (sprites[i] is { } sprite && sprite.GetMaxFrame() > 0)
                    sprite.Frame();
        }
    }

    void Advance(SebComponent seb, AnimationComponent animation)
    {
        if (animation.animeStop || (uint)seb.res >= (uint)resourceManagers_.Length || resourceManagers_[seb.res] is not { seb.Length: > 0 })
            return;
        int start = animation.startSebFrame;
        int end = animation.endSebFrame == -1 ? seb.GetMaxFrame() : animation.endSebFrame;
        int frames = end - start;
        seb.totalFrame++;
        if (frames == 0)
            return;
        if (animation.loopStop && seb.frame >= end - 1)
            seb.frame = end - 1;
        else if (animation.animeSpeed != 0)
            seb.frame = start + seb.totalFrame / animation.animeSpeed % frames;
    }
}
