namespace Town;

/// <summary>Where an entity faces: 0 up, 1 right, 2 down, 3 left.</summary>
public sealed class DirectionComponent : IComponent
{
    public int dir;

    internal override bool IsReadLater => true;

    internal override void Recycle() => ComponentPool<DirectionComponent>.Put(this);

    public override void Serialize(OutputStream stream) => StreamUtil.WriteByte(stream, dir);

    public override void Deserialize(InputStream stream) => dir = StreamUtil.ReadByte(stream);
}
