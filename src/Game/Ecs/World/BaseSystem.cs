namespace Town;

/// <summary>
/// A rule of the running town. It is enabled from the start: <see cref="OnEnabled"/> runs while the object is still being made,
/// so an override may use only what stands here.
/// </summary>
public abstract partial class BaseSystem : ISystem
{
    static World? world_;

    protected readonly SystemManager systemManager_;
    bool enabled_;

    protected BaseSystem()
    {
        systemManager_ = World.world.systemManager;
        enabled = true;
    }

    protected static AppData apdat_ => AppData.GetInstance();
    protected static Canvas canvas_ => Canvas.GetInstance();
    protected static FormManager formMan_ => FormManager.GetInstance();
    protected static GameView view_ => GameView.GetInstance();

    public static World world => world_ ?? World.world;

    public static void SetWorld(World world) => world_ = world;

    public int id { get; internal set; }

    public bool enabled
    {
        get => enabled_;
        set
        {
            if (enabled_ == value)
                return;
            enabled_ = value;
            if (value)
                OnEnabled();
            else
                OnDisabled();
        }
    }

    public bool paused { get; set; }

    public virtual void OnEnabled() { }
    public virtual void OnDisabled() { }
    public virtual void Serialize(OutputStream stream) { }
    public virtual void Deserialize(InputStream stream) { }
    public virtual void SerializeExtra(OutputStream stream) { }
    public virtual void DeserializeExtra(InputStream stream) { }
    public virtual void OnBeforeSerialize() { }
    public virtual void OnSerialized() { }
    public virtual void OnBeforeDeserialize() { }
    public virtual void OnDeserialized() { }
}

/// <summary>While it is enabled, every pausable system is paused.</summary>
public abstract class BasePauseSystem : BaseSystem
{
    public override void OnEnabled() => systemManager_.PauseSystems(true);
    public override void OnDisabled() => systemManager_.PauseSystems(false);
}

/// <summary>Runs once in a number of steps.</summary>
public abstract class BaseIntervalSystem : BaseSystem, IUpdateSystem
{
    int frame_;

    protected abstract int interval { get; }

    public virtual bool NeedsUpdate(int frameCount)
    {
        frame_ = (frame_ + 1) % int.MaxValue;
        return enabled && frame_ % Math.Max(1, interval) == 0;
    }

    public abstract void Update(int frameCount);

    public override void Serialize(OutputStream stream) => StreamUtil.WriteInt(stream, frame_);
    public override void Deserialize(InputStream stream) => frame_ = StreamUtil.ReadInt(stream);
}
