namespace Town;

/// <summary>The entities that match a filter, kept current. Walk a copy where entities are destroyed meanwhile.</summary>
public sealed class Subset(IFilter filter, int number, EntityManager manager)
{
    readonly HashSet<Entity> entities_ = new(Entity.EqualityComparer.instance_);
    ComponentHandler? onEntityAdded_;
    ComponentChangeHandler? onEntityComponentChanged_;

    /// <summary>The place in its manager's list.</summary>
    internal int Number => number;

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
        entities_.Add(entity);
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
        if (entities_.Remove(entity))
            OnEntityRemoved?.Invoke(entity, componentType, component);
    }

    public void ChangeComponent(Entity entity, int componentType, IComponent oldComponent, IComponent newComponent)
        => onEntityComponentChanged_?.Invoke(entity, componentType, oldComponent, newComponent);

    public override string ToString() => $"Subset : {filter}, {filter.GetHashCode()}";
}
