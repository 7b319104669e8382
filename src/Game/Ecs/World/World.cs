namespace Town;

/// <summary>The town on screen: its entities, the systems that run it and the events between them.</summary>
public sealed partial class World
{
    static World? world_;

    readonly EntityManager entityManager_;
    readonly SystemManager systemManager_ = new();
    readonly EventManager eventManager_ = new();
    MapComponent? map_;

    public World(EntityManager entityManager) => entityManager_ = entityManager;

    public static World world => world_ ?? MakeCurrent();

    public EntityManager entityManager => entityManager_;
    public SystemManager systemManager => systemManager_;
    public EventManager eventManager => eventManager_;

    /// <summary>Whether a saved town has been read whole.</summary>
    public bool isLoaded { get; private set; }

    /// <summary>What the screen shows; filled anew in every frame.</summary>
    public List<Entity> visibleEntities { get; } = [];

    public int lastDrawCounts { get; private set; }

    static World MakeCurrent()
    {
        world_ = new World(new MyEntityManager(ComponentType.Counts));
        BaseSystem.SetWorld(world_);
        return world_;
    }

    /// <summary>Drops the town and begins with an empty world.</summary>
    public static void ResetWorld()
    {
        RemoveEntityManager();
        MakeCurrent();
    }

    /// <summary>Destroys all entities. Systems and event handlers stay.</summary>
    public static void RemoveEntityManager() => world_?.entityManager_.DestroyAllEntities();

    public Entity GetEntity(long id) => entityManager_.GetEntity(id);
    public Entity? GetEntitySafety(long id) => entityManager_.GetEntitySafety(id);
    public void DestroyEntity(Entity entity) => entityManager_.DestroyEntity(entity);
    public void DestroyEntities(IEnumerable<Entity> entities, Entity? exclude) => entityManager_.DestroyEntities(entities, exclude);
    public Subset GetSubSet(IFilter filter) => entityManager_.GetSubSet(filter);
    public Entity CreateEntity(int type, bool isDraft) => entityManager_.CreateEntity(type, isDraft);

    public MapComponent? map => map_ ??= GetSubSet(Filter.And(ComponentType.Map)).entity?.map;

    public World AddSystem(BaseSystem system)
    {
        systemManager_.Add(system);
        return this;
    }

    public World AddSystems(BaseSystem[] systems)
    {
        systemManager_.AddSystems(systems);
        return this;
    }

    public bool HasSystem(Type type) => systemManager_.HasSystem(type);
    public T GetSystem<T>() where T : BaseSystem => systemManager_.GetSystem<T>();
    public void EnableSystem<T>() where T : BaseSystem => systemManager_.EnableSystem(typeof(T));
    public void DisableSystem<T>() where T : BaseSystem => systemManager_.DisableSystem(typeof(T));

    public void Init(ref int loadCnt)
    {
        if (systemManager_.Count == 0)
            Log.Println("[VeltaEntity] World.Init: システムがありません。システムを追加する場合は、World.Init を呼び出す前に追加してください。");
        systemManager_.Init(this, ref loadCnt);
    }

    public void Update(int frameCount)
    {
        if (frameCount == 0)
            entityManager_.ReleaseGone();
        systemManager_.Update(frameCount);
    }

    public void StartAsyncUpdate() => systemManager_.StartAsyncUpdate();
    public void StopAsyncUpdate() => systemManager_.StopAsyncUpdate();

    public void LateUpdate()
    {
        systemManager_.LateUpdate();
        lastDrawCounts = visibleEntities.Count;
    }

    public void Draw(Graphics g) => systemManager_.Draw(g);
    public void DynamicDraw(Graphics g) => systemManager_.DynamicDraw(g);

    public void AddEventHandler<T>(EventType eventType, EventHandler<T> handler) => eventManager_.AddEventHandler((int)eventType, handler);
    public void AddEventHandler<T1, T2>(EventType eventType, EventHandler<T1, T2> handler) => eventManager_.AddEventHandler((int)eventType, handler);
    public void RemoveEventHandler<T>(EventType eventType, EventHandler<T> handler) => eventManager_.RemoveEventHandler((int)eventType, handler);
    public void RemoveEventHandler<T1, T2>(EventType eventType, EventHandler<T1, T2> handler) => eventManager_.RemoveEventHandler((int)eventType, handler);
    public void Send<T>(EventType eventType, T e) => eventManager_.Send((int)eventType, e);
    public void Send<T1, T2>(EventType eventType, T1 e1, T2 e2) => eventManager_.Send((int)eventType, e1, e2);

    public void Serialize(OutputStream stream)
    {
        entityManager_.Serialize(stream);
        systemManager_.Serialize(stream);
    }

    /// <summary>Reads a saved home town. What fails is logged, and <see cref="isLoaded"/> stays false: the caller must not go on with this world.</summary>
    public void Deserialize(InputStream stream)
    {
        try
        {
            entityManager_.Deserialize(stream);
            systemManager_.Deserialize(stream);
            isLoaded = true;
        }
        catch (Exception error)
        {
            Log.Error(error);
        }
    }
}
