namespace Town;

/// <summary>The way that an entity goes in a step.</summary>
public sealed class SpeedComponent : IComponent
{
    public float vx, vy, vz;

    /// <summary>While it lives, its speed counts instead of this one.</summary>
    public Entity? parent;

    internal override void Recycle()
    {
        parent = null;
        ComponentPool<SpeedComponent>.Put(this);
    }

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteFloat(stream, vx);
        StreamUtil.WriteFloat(stream, vy);
        StreamUtil.WriteFloat(stream, vz);
        EntityUtil.SerializeEntityRef(stream, parent);
    }

    public override void Deserialize(InputStream stream)
    {
        vx = StreamUtil.ReadFloat(stream);
        vy = StreamUtil.ReadFloat(stream);
        vz = StreamUtil.ReadFloat(stream);
        parent = EntityUtil.DeserializeEntityRef(stream);
    }
}
