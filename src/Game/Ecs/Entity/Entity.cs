namespace Town;

public delegate void ComponentHandler(Entity entity, int componentType, IComponent component);
public delegate void ComponentChangeHandler(Entity entity, int componentType, IComponent oldComponent, IComponent newComponent);

/// <summary>An object of the town: a number and at most one component of each type.</summary>
public abstract partial class Entity
{
    public const int FLAG_NOT_SERIALIZE = 1;
    public const long DraftId = -1;

    protected readonly EntityManager entityManager_;
    long id_;
    bool isDestroyed_;
    int flag_;

    /// <summary>Shared by all entities that nobody but their manager listens to, which is nearly all of them.</summary>
    ComponentListeners listeners_ = ComponentListeners.None;

    protected Entity(long id, EntityManager entityManager)
    {
        id_ = id;
        entityManager_ = entityManager;
    }

    public event ComponentHandler? OnComponentAdded
    {
        add => listeners_ = listeners_ with { Added = listeners_.Added + value };
        remove => listeners_ = listeners_ with { Added = listeners_.Added - value };
    }

    public event ComponentHandler? OnComponentRemoved
    {
        add => listeners_ = listeners_ with { Removed = listeners_.Removed + value };
        remove => listeners_ = listeners_ with { Removed = listeners_.Removed - value };
    }

    public event ComponentChangeHandler? OnComponentChanged
    {
        add => listeners_ = listeners_ with { Changed = listeners_.Changed + value };
        remove => listeners_ = listeners_ with { Changed = listeners_.Changed - value };
    }

    public long id => id_;
    public bool isDraft => id_ == DraftId;
    public bool isDestroyed => isDestroyed_;

    /// <summary>The save that was chosen last does not hold this entity.</summary>
    internal bool IsLeftOut { get; set; }

    /// <summary>Nobody knows the entity when it is gone, so the next one may take its place. Effects and balloons come by the thousand.</summary>
    internal bool IsPassing { get; private set; }

    /// <summary>May be what stands on a cell. What only shows, as the lights of a building do, is not.</summary>
    internal bool IsChip => hasMapChip && !IsPassing;

    /// <summary>A bit for each component type held: filters test it instead of asking for every type.</summary>
    public ulong ComponentMask { get; protected set; }

    /// <summary>The subsets of the manager that hold the entity.</summary>
    internal ulong SubsetMask { get; set; }

    public abstract int type { get; }
    public abstract Entity Add(int componentType, IComponent? component);
    public abstract Entity RemoveAll();
    public abstract Entity Remove(int componentType);
    public abstract Entity Change(int componentType, IComponent newComponent);
    public abstract IComponent? GetComponent(int componentType);
    public abstract void CopyComponents(Entity clone, Entity entity);
    public abstract void SerializeComponents(OutputStream stream);
    public abstract void DeserializeComponents(InputStream stream);

    public bool Contains(int componentType) => (ComponentMask >> componentType & 1) != 0;

    public bool ContainsAll(int[] componentTypes)
    {
        foreach (var componentType in componentTypes)
            if (!Contains(componentType))
                return false;
        return true;
    }

    public bool ContainsAny(int[] componentTypes)
    {
        foreach (var componentType in componentTypes)
            if (Contains(componentType))
                return true;
        return false;
    }

    public virtual void Serialize(OutputStream stream)
    {
        StreamUtil.WriteLong(stream, id_);
        StreamUtil.WriteBoolean(stream, isDestroyed_);
        StreamUtil.WriteInt(stream, flag_);
    }

    public virtual void Deserialize(InputStream stream)
    {
        id_ = StreamUtil.ReadLong(stream);
        isDestroyed_ = StreamUtil.ReadBoolean(stream);
        flag_ = StreamUtil.ReadInt(stream);
    }

    public virtual void OnBeforeSerialize() { }
    public virtual void OnDeserializedComponents() { }

    public void Destroy()
    {
        if (isDestroyed_)
            return;
        bool wasChip = IsChip;
        entityManager_.DestroyEntity(this);
        isDestroyed_ = true;
        if (wasChip)
            StandingChips.Forget();
    }

    public void DisposeEvents() => listeners_ = ComponentListeners.None;

    /// <summary>Only the manager hears of it.</summary>
    internal void TellManager(ComponentListeners manager) => listeners_ = manager;

    public Entity Reuse(long id)
    {
        id_ = id;
        isDestroyed_ = false;
        return this;
    }

    /// <summary>For what only shows and which its maker forgets at once.</summary>
    internal Entity MakePassing()
    {
        IsPassing = true;
        return this;
    }

    internal void EndPassing() => IsPassing = false;

    internal Entity BeginAgain(long id)
    {
        flag_ = 0;
        IsLeftOut = false;
        return Reuse(id);
    }

    /// <summary>A new entity that holds the very components of this one.</summary>
    public Entity Clone(bool isDraft)
    {
        var clone = entityManager_.CreateEntity(type, isDraft);
        for (var i = 0; i < ComponentType.Counts; i++)
            if (GetComponent(i) is { } component)
                component.IsShared = true;
        CopyComponents(this, clone);
        return clone;
    }

    /// <summary>What a destroyed entity leaves for the next one.</summary>
    internal virtual void ReleaseSlots() { }

    protected void OnAddComponent(int componentType, IComponent component)
    {
        ForgetChip(componentType);
        listeners_.Added?.Invoke(this, componentType, component);
    }

    protected void OnRemoveComponent(int componentType, IComponent component)
    {
        ForgetChip(componentType);
        listeners_.Removed?.Invoke(this, componentType, component);
    }

    protected void OnChangeComponent(int componentType, IComponent old, IComponent component)
    {
        ForgetChip(componentType);
        listeners_.Changed?.Invoke(this, componentType, old, component);
    }

    /// <summary>Something else may stand on a cell now.</summary>
    void ForgetChip(int componentType)
    {
        if (!IsPassing && (componentType == ComponentType.MapChip || componentType == ComponentType.Cell && (hasMapChip || type == MyEntityType.MapChip)))
            StandingChips.Forget();
    }

    public bool Check(int bit) => (flag_ & bit) != 0;
    public void On(int bit) => flag_ |= bit;
    public void Off(int bit) => flag_ &= ~bit;

    /// <summary>Sets of entities tell them apart by object; the number only spreads them.</summary>
    public sealed class EqualityComparer : IEqualityComparer<Entity>
    {
        public static readonly EqualityComparer instance_ = new();

        public bool Equals(Entity? a, Entity? b) => ReferenceEquals(a, b);
        public int GetHashCode(Entity entity) => entity.id_.GetHashCode();
    }
}
