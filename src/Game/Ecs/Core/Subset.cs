namespace Town;

/// <summary>The entities that match a filter, kept current. Walk a copy where entities are destroyed meanwhile.</summary>
public sealed class Subset(IFilter filter)
{
    readonly HashSet<Entity> entities_ = new(Entity.EqualityComparer.instance_);

    /// <summary>Raised at every component event of a matching entity, also when it was a member before.</summary>
    public event ComponentHandler? OnEntityAdded;

    public event ComponentHandler? OnEntityRemoved;

    /// <summary>Raised for every replaced component of any entity.</summary>
    public event ComponentChangeHandler? OnEntityComponentChanged;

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
        OnEntityAdded?.Invoke(entity, componentType, component);
        return true;
    }

    public void Remove(Entity entity, int componentType, IComponent component)
    {
        if (entities_.Remove(entity))
            OnEntityRemoved?.Invoke(entity, componentType, component);
    }

    public void ChangeComponent(Entity entity, int componentType, IComponent oldComponent, IComponent newComponent)
        => OnEntityComponentChanged?.Invoke(entity, componentType, oldComponent, newComponent);

    public override string ToString() => $"Subset : {filter}, {filter.GetHashCode()}";
}
