namespace Town;

/// <summary>A tint, each part from 0 to 255.</summary>
public sealed class ColorComponent : IComponent
{
    public int r, g, b, a;

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteShort(stream, r);
        StreamUtil.WriteShort(stream, g);
        StreamUtil.WriteShort(stream, b);
        StreamUtil.WriteShort(stream, a);
    }

    public override void Deserialize(InputStream stream)
    {
        r = StreamUtil.ReadShort(stream);
        g = StreamUtil.ReadShort(stream);
        b = StreamUtil.ReadShort(stream);
        a = StreamUtil.ReadShort(stream);
    }
}
