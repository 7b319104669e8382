namespace Town;

/// <summary>The place of an entity in the order of drawing.</summary>
public sealed class DepthComponent : IComponent
{
    /// <summary>Worked out anew for every frame.</summary>
    public int depth;

    public int extra;

    internal override void Recycle() => ComponentPool<DepthComponent>.Put(this);

    public override void Serialize(OutputStream stream) => StreamUtil.WriteInt(stream, extra);

    public override void Deserialize(InputStream stream) => extra = StreamUtil.ReadInt(stream);
}
