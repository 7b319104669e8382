/*
 * Holds the systems of a world and drives them phase by phase. Add puts a system in the main list
 * and in a further list for each interface it implements, so Update or Draw walks just those that
 * take part. Before each call the phase asks the system's own Needs method; the manager itself
 * does not look at enabled. Update also closes the step for the systems that run on threads.
 * Serialize and Deserialize walk the main list in the same order and put no marks between the
 * parts, so both sides must agree on the systems.
 */
namespace Town;

public delegate void SystemEventHandler(BaseSystem system);

/// <summary>Runs the systems of a world in the order in which they were registered; that order is part of every save.</summary>
public sealed partial class SystemManager
{
    readonly List<BaseSystem> systems_ = [];
    readonly List<IInitSystem> initSystems_ = [];
    readonly List<IUpdateSystem> updateSystems_ = [];
    readonly List<ILateUpdateSystem> lateUpdateSystems_ = [];
    readonly List<IDrawSystem> drawSystems_ = [];
    readonly List<IDynamicDrawSystem> dynamicDrawSystems_ = [];
    readonly List<IPausable> pausableSystems_ = [];
    readonly Dictionary<Type, BaseSystem> systemDictionary_ = [];

    public event SystemEventHandler? OnSystemEnabled;
    public event SystemEventHandler? OnSystemDisabled;

    public int Count => systems_.Count;

    public IReadOnlyList<BaseSystem> All => systems_;

    /// <summary>For those who measure how long each takes.</summary>
    public IReadOnlyList<IUpdateSystem> UpdateSystems => updateSystems_;

    public void Add(BaseSystem system)
    {
        ArgumentNullException.ThrowIfNull(system);
        // The id is the index in the list, so the first system gets 0 and GetSystem(int) finds it
        // again by that id.
        system.id = systems_.Count;
        systems_.Add(system);
        // The first of a class keeps the entry. A second one still gets an id and joins the lists
        // below, but a lookup by type does not find it.
        if (!systemDictionary_.TryAdd(system.GetType(), system))
            Log.Println($"{system.GetType().Name} already exists in the dictionary.");
        AddTo(initSystems_, system);
        AddTo(updateSystems_, system);
        AddTo(lateUpdateSystems_, system);
        AddTo(asyncUpdateSystems_, system);
        AddTo(drawSystems_, system);
        AddTo(dynamicDrawSystems_, system);
        AddTo(pausableSystems_, system);
    }

    static void AddTo<T>(List<T> list, BaseSystem system)
    {
        if (system is T typed)
            list.Add(typed);
    }

    public void AddSystems(BaseSystem[] systems)
    {
        foreach (var system in systems)
            Add(system);
    }

    void AddHomeSystems() => AddSystems(ScreenFactory.Current!.CreateSystems());

    public void Init(World world, ref int loadCnt)
    {
        for (var i = 0; i < initSystems_.Count; i++)
        {
            initSystems_[i].Init(world);
            loadCnt++;
        }
    }

    /// <summary>
    /// NeedsUpdate must be asked just once a step: BaseIntervalSystem counts its steps in there,
    /// even while disabled. With an interval of 3 it runs on the third call, then on the sixth.
    /// </summary>
    public void Update(int frameCount)
    {
        // By index: a system that is added during a step runs in it.
        for (var i = 0; i < updateSystems_.Count; i++)
            if (updateSystems_[i].NeedsUpdate(frameCount))
                updateSystems_[i].Update(frameCount);
        AdvanceAsyncUpdate();
    }

    public void LateUpdate()
    {
        for (var i = 0; i < lateUpdateSystems_.Count; i++)
            if (lateUpdateSystems_[i].NeedsLateUpdate())
                lateUpdateSystems_[i].LateUpdate();
    }

    public void Draw(Graphics g)
    {
        for (var i = 0; i < drawSystems_.Count; i++)
            if (drawSystems_[i].NeedsDraw())
                drawSystems_[i].Draw(g);
    }

    public void DynamicDraw(Graphics g)
    {
        for (var i = 0; i < dynamicDrawSystems_.Count; i++)
            if (dynamicDrawSystems_[i].NeedsDrawDynamic())
                dynamicDrawSystems_[i].DrawDynamic(g);
    }

    /// <summary>
    /// The key is the exact class, so asking for a base class finds nothing. A missing type throws;
    /// ask HasSystem first.
    /// </summary>
    public BaseSystem GetSystem(Type type) => systemDictionary_[type];

    public T GetSystem<T>() where T : BaseSystem => (T)systemDictionary_[typeof(T)];

    /// <summary>
    /// As uint, -1 becomes 4294967295, so one comparison turns away negative and too large indices
    /// alike.
    /// </summary>
    public BaseSystem? GetSystem(int index) => (uint)index < (uint)systems_.Count ? systems_[index] : null;

    public bool HasSystem(Type type) => systemDictionary_.ContainsKey(type);

    /// <summary>
    /// The event is raised even if the system was enabled already, when the setter does nothing and
    /// OnEnabled does not run.
    /// </summary>
    public void EnableSystem(params Type[] types)
    {
        foreach (var type in types)
        {
            var system = GetSystem(type);
            system.enabled = true;
            OnSystemEnabled?.Invoke(system);
        }
    }

    public void DisableSystem(params Type[] types)
    {
        foreach (var type in types)
        {
            var system = GetSystem(type);
            system.enabled = false;
            OnSystemDisabled?.Invoke(system);
        }
    }

    public void PauseSystems(bool pauseStatus)
    {
        for (var i = 0; i < pausableSystems_.Count; i++)
            pausableSystems_[i].Pause(pauseStatus);
    }

    public int IndexOf(ISystem system) => system is BaseSystem known ? systems_.IndexOf(known) : -1;

    /// <summary>
    /// The system must be registered: IndexOf gives -1 for others, and the list throws on that.
    /// </summary>
    public string GetSystemName(ISystem system) => systems_[IndexOf(system)].GetType().Name;

    public void Serialize(OutputStream stream)
    {
        // Whoever loads the save reads the part of every system: a world that never ran must write them, too.
        if (systems_.Count == 0)
            AddHomeSystems();
        foreach (var system in systems_)
        {
            system.OnBeforeSerialize();
            system.Serialize(stream);
            system.SerializeExtra(stream);
            system.OnSerialized();
        }
    }

    /// <summary>
    /// Call this on a manager without systems, since the home systems are added whatever is there.
    /// </summary>
    public void Deserialize(InputStream stream)
    {
        AddHomeSystems();
        foreach (var system in systems_)
            system.OnBeforeDeserialize();
        foreach (var system in systems_)
        {
            system.Deserialize(stream);
            system.DeserializeExtra(stream);
        }
        // Runs after every system has read its part, so OnDeserialized may look at the restored
        // state of others.
        foreach (var system in systems_)
            system.OnDeserialized();
    }
}
