namespace Town;

/// <summary>The base of every component: plain data that an entity holds once for each type.</summary>
public abstract class IComponent
{
    /// <summary>Lies in its type's pool. Nothing is put there twice, so two entities never share it.</summary>
    internal bool IsPooled;

    /// <summary>Held by a clone too, which may outlast the first holder: it is never reused.</summary>
    internal bool IsShared;

    /// <summary>The entity is gone. What short-lived entities are made of serves the next one, without what it referred to.</summary>
    internal virtual void Recycle() { }

    /// <summary>Its values are still asked for when a building is gone, so only those of a passing entity serve again.</summary>
    internal virtual bool IsReadLater => false;

    public virtual void Serialize(OutputStream stream) { }
    public virtual void Deserialize(InputStream stream) { }
    public virtual void SerializeExtra(OutputStream stream) { }
    public virtual void DeserializeExtra(InputStream stream) { }
    public virtual void OnBeforeSerialize() { }

    /// <summary>Called when every entity and component of a load exists.</summary>
    public virtual void OnDeserialized() { }
}
