namespace Town;

/// <summary>The cells that a tile or building covers.</summary>
public sealed class MapChipRectComponent : IComponent
{
    public int xi, yi;
    public int width, height;

    internal override bool IsReadLater => true;

    internal override void Recycle() => ComponentPool<MapChipRectComponent>.Put(this);

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteShort(stream, xi);
        StreamUtil.WriteShort(stream, yi);
        StreamUtil.WriteShort(stream, width);
        StreamUtil.WriteShort(stream, height);
    }

    public override void Deserialize(InputStream stream)
    {
        xi = StreamUtil.ReadShort(stream);
        yi = StreamUtil.ReadShort(stream);
        width = StreamUtil.ReadShort(stream);
        height = StreamUtil.ReadShort(stream);
    }
}
