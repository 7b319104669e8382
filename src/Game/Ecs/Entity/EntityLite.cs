namespace Town;

/// <summary>The base of light entities, which can hold a fixed set of component types only.</summary>
public abstract class EntityLite : Entity
{
    protected EntityLite(long id, EntityManager entityManager) : base(id, entityManager) { }

    protected EntityLite(EntityManager entityManager) : base(0, entityManager) { }

    /// <summary>Stores a component, or nothing, under its type; false for a type that cannot be held.</summary>
    public abstract bool SetComponent(int componentType, IComponent? component);
}
