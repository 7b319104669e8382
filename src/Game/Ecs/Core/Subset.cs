namespace Town;

/// <summary>The entities that match a filter, kept current. Walk a copy where entities are destroyed meanwhile.</summary>
public sealed class Subset(IFilter filter, int number, EntityManager manager)
{
    static long stamps_;

    readonly HashSet<Entity> entities_ = new(Entity.EqualityComparer.instance_);
    ComponentHandler? onEntityAdded_;
    ComponentChangeHandler? onEntityComponentChanged_;

    /// <summary>The place in its manager's list.</summary>
    internal int Number => number;

    /// <summary>Another number as soon as the members are others, and never that of another subset: what was counted or copied holds until then.</summary>
    internal long Stamp { get; private set; } = Interlocked.Increment(ref stamps_);

    /// <summary>Raised at every component event of a matching entity, also when it was a member before.</summary>
    public event ComponentHandler? OnEntityAdded
    {
        add
        {
            onEntityAdded_ += value;
            manager.HearAdditions(this);
        }
        remove => onEntityAdded_ -= value;
    }

    public event ComponentHandler? OnEntityRemoved;

    /// <summary>Raised for every replaced component of any entity.</summary>
    public event ComponentChangeHandler? OnEntityComponentChanged
    {
        add
        {
            onEntityComponentChanged_ += value;
            manager.HearChanges(this);
        }
        remove => onEntityComponentChanged_ -= value;
    }

    /// <summary>Every component that comes or goes asks several subsets: entities know those of the first 64 that hold them.</summary>
    ulong Bit => number < 64 ? 1ul << number : 0;

    bool IsMember(Entity entity) => number < 64 ? (entity.SubsetMask & Bit) != 0 : entities_.Contains(entity);

    public int count => entities_.Count;
    public HashSet<Entity> entities => entities_;

    /// <summary>The first member, where there can be just one.</summary>
    public Entity? entity
    {
        get
        {
            foreach (var first in entities_)
                return first;
            return null;
        }
    }

    public bool Add(Entity entity)
    {
        if (!filter.Matches(entity))
            return false;
        if (!IsMember(entity))
        {
            entity.SubsetMask |= Bit;
            entities_.Add(entity);
            Stamp = Interlocked.Increment(ref stamps_);
        }
        return true;
    }

    public bool Add(Entity entity, int componentType, IComponent component)
    {
        if (!Add(entity))
            return false;
        onEntityAdded_?.Invoke(entity, componentType, component);
        return true;
    }

    public void Remove(Entity entity, int componentType, IComponent component)
    {
        if (!IsMember(entity))
            return;
        entity.SubsetMask &= ~Bit;
        Stamp = Interlocked.Increment(ref stamps_);
        if (entities_.Remove(entity))
            OnEntityRemoved?.Invoke(entity, componentType, component);
    }

    public void ChangeComponent(Entity entity, int componentType, IComponent oldComponent, IComponent newComponent)
        => onEntityComponentChanged_?.Invoke(entity, componentType, oldComponent, newComponent);

    public override string ToString() => $"Subset : {filter}, {filter.GetHashCode()}";
}
