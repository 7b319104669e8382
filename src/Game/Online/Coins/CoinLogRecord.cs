namespace Town;

/// <summary>One change of the diamonds.</summary>
public sealed class CoinLogRecord : ISerializable
{
    public int Type;
    public int Before;
    public int After;
    public long Time;
    public int[]? Params;

    public void Serialize(OutputStream stream)
    {
        StreamUtil.WriteInt(stream, Type);
        StreamUtil.WriteInt(stream, Before);
        StreamUtil.WriteInt(stream, After);
        StreamUtil.WriteLong(stream, Time);
        StreamUtil2.WriteIntArray(stream, Params, 4);
    }

    public void Deserialize(InputStream stream)
    {
        Type = StreamUtil.ReadInt(stream);
        Before = StreamUtil.ReadInt(stream);
        After = StreamUtil.ReadInt(stream);
        Time = StreamUtil.ReadLong(stream);
        Params = StreamUtil2.ReadIntArray(stream, 4);
    }
}
