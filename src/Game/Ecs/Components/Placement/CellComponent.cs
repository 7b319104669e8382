namespace Town;

/// <summary>The cell of the map on which an entity stands, and what stands on the entity.</summary>
public sealed class CellComponent : IComponent
{
    public int xi, yi;

    /// <summary>The entity on which this one was put.</summary>
    public Entity? parent;

    /// <summary>What was put on this entity, the topmost last.</summary>
    public List<Entity> children = null!;

    /// <summary>The entry in the screen's index. A loaded cell has none yet.</summary>
    public IBspObject? bspObject;

    internal override void Recycle()
    {
        parent = null;
        // Most never had any: the next one takes the list.
        if (children is { Count: > 0 } || IsShared)
            children = null!;
        bspObject = null;
        ComponentPool<CellComponent>.Put(this);
    }

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteShort(stream, xi);
        StreamUtil.WriteShort(stream, yi);
        EntityUtil.SerializeEntityRef(stream, parent);
        EntityUtil.SerializeEntityList(stream, children!);
    }

    public override void Deserialize(InputStream stream)
    {
        xi = StreamUtil.ReadShort(stream);
        yi = StreamUtil.ReadShort(stream);
        parent = EntityUtil.DeserializeEntityRef(stream);
        children = EntityUtil.DeserializeEntityList(stream)!;
        // Children that were not saved themselves are gone.
        children?.RemoveAll(static child => child == null);
    }
}
