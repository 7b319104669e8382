namespace Town;

/// <summary>Speech balloons and labels over the map. A balloon goes where its owner goes, and with it.</summary>
public partial class FukidashiSystem : BaseSystem, IInitSystem, IUpdateSystem, IDynamicDrawSystem, IPausable
{
    readonly List<Entity> removeList_ = [];
    readonly Dictionary<Entity, Entity> balloonOf_ = new(Entity.EqualityComparer.instance_);
    bool indexIsOld_ = true;
    Subset subset_ = null!;

    public void Init(World world)
    {
        subset_ = world.GetSubSet(Filter.And(ComponentType.Fukidashi, ComponentType.Position));
        subset_.OnEntityAdded += OnBalloonsChanged;
        subset_.OnEntityRemoved += OnBalloonsChanged;
    }

    void OnBalloonsChanged(Entity balloon, int componentType, IComponent component) => indexIsOld_ = true;

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Pause(bool pauseStatus) => paused = pauseStatus;

    public void Update(int frameCount)
    {
        foreach (var balloon in subset_.entities)
            if (!Advance(balloon))
                removeList_.Add(balloon);
        foreach (var balloon in removeList_)
            balloon.Destroy();
        removeList_.Clear();
    }

    /// <summary>A step of a balloon; false when it is to go.</summary>
    bool Advance(Entity balloon)
    {
        if (!balloon.IsAlive() || paused && !balloon.hasModifyAnimation)
            return true;
        var speech = balloon.fukidashi;
        if (speech.parent.IsNullOrDestroyed())
            return false;
        speech.frame++;
        if (speech.frame < 0 != balloon.hasInvisible)
        {
            if (speech.frame < 0)
                balloon.AddInvisible();
            else
                balloon.RemoveInvisible();
        }
        updateDispInfo(balloon);
        return speech.frameMax == -1 || speech.frame <= speech.frameMax;
    }

    /// <summary>The balloon of somebody in the town on screen; the first one when there are several.</summary>
    public static Entity? SearchFukidashi(Entity parent) =>
        world.HasSystem(typeof(FukidashiSystem)) ? world.GetSystem<FukidashiSystem>().Find(parent) : null;

    /// <summary>Everybody who sets out asks whether he is speaking, so the balloons are listed by their owners.</summary>
    Entity? Find(Entity parent)
    {
        if (subset_ == null)
            return null;
        if (indexIsOld_)
        {
            indexIsOld_ = false;
            balloonOf_.Clear();
            foreach (var balloon in subset_.entities)
                if (balloon.IsAlive() && balloon.fukidashi.parent is { } owner)
                    balloonOf_.TryAdd(owner, balloon);
        }
        return balloonOf_.GetValueOrDefault(parent);
    }

    /// <summary>Moves a balloon to where its owner is.</summary>
    public static void updateDispInfo(Entity balloon)
    {
        var speech = balloon.fukidashi;
        var owner = speech.parent!;
        balloon.position.x = Numeric.ToInt(owner.position.x);
        balloon.position.z = Numeric.ToInt(owner.position.z);
        balloon.position.SetOffset(speech.offX, 0, speech.offY);
        if (!balloon.hasCell)
            return;
        balloon.cell.xi = owner.cell.xi;
        balloon.cell.yi = owner.cell.yi;
    }
}
