namespace Town;

/// <summary>Where an entity stands: 24 units to a cell along x and z, y is the height.</summary>
public sealed class PositionComponent : IComponent
{
    public float x, y, z;

    /// <summary>Added when drawing.</summary>
    public float drawOffsetX, drawOffsetY, drawOffsetZ;

    /// <summary>While it lives, its position is taken over in every step.</summary>
    public Entity? parent;

    internal override void Recycle()
    {
        parent = null;
        ComponentPool<PositionComponent>.Put(this);
    }

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteFloat(stream, x);
        StreamUtil.WriteFloat(stream, y);
        StreamUtil.WriteFloat(stream, z);
        StreamUtil.WriteFloat(stream, drawOffsetX);
        StreamUtil.WriteFloat(stream, drawOffsetY);
        StreamUtil.WriteFloat(stream, drawOffsetZ);
        EntityUtil.SerializeEntityRef(stream, parent);
    }

    public override void Deserialize(InputStream stream)
    {
        x = StreamUtil.ReadFloat(stream);
        y = StreamUtil.ReadFloat(stream);
        z = StreamUtil.ReadFloat(stream);
        drawOffsetX = StreamUtil.ReadFloat(stream);
        drawOffsetY = StreamUtil.ReadFloat(stream);
        drawOffsetZ = StreamUtil.ReadFloat(stream);
        parent = EntityUtil.DeserializeEntityRef(stream);
    }
}
