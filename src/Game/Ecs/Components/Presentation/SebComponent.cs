namespace Town;

/// <summary>The sprite animation that an entity shows.</summary>
public sealed class SebComponent : IComponent
{
    public int res;
    public int id;
    public int frame;
    public int totalFrame;

    /// <summary>-1 for as many frames as the animation has.</summary>
    public int maxFrame;

    /// <summary>The layers to draw; a single -1 stands for all.</summary>
    public int[] layers = null!;

    public int layer
    {
        get => layers[0];
        set => layers = SharedList.Of(value);
    }

    internal override void Recycle() => ComponentPool<SebComponent>.Put(this);

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteByte(stream, res);
        StreamUtil.WriteShort(stream, id);
        StreamUtil.WriteShort(stream, frame);
        StreamUtil.WriteInt(stream, totalFrame);
        StreamUtil.WriteShort(stream, maxFrame);
        StreamUtil2.WriteIntArray(stream, layers, 1);
    }

    public override void Deserialize(InputStream stream)
    {
        res = StreamUtil.ReadByte(stream);
        id = StreamUtil.ReadShort(stream);
        frame = StreamUtil.ReadShort(stream);
        totalFrame = StreamUtil.ReadInt(stream);
        maxFrame = StreamUtil.ReadShort(stream);
        layers = SharedList.Of(StreamUtil2.ReadIntArray(stream, 1)!);
    }
}
