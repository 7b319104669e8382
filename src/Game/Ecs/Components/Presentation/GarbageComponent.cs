namespace Town;

/// <summary>Counts the steps until an entity goes.</summary>
public sealed class GarbageComponent : IComponent
{
    public int frame;

    internal override void Recycle() => ComponentPool<GarbageComponent>.Put(this);

    public override void Serialize(OutputStream stream) => StreamUtil.WriteInt(stream, frame);

    public override void Deserialize(InputStream stream) => frame = StreamUtil.ReadInt(stream);
}
