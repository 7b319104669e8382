namespace Town;

/// <summary>The member of a net town who owns a tile.</summary>
public sealed class OwnerPlayerComponent : IComponent
{
    public string friendId = null!;
    public string name = null!;
    public int areaNum;

    public override void SerializeExtra(OutputStream stream)
    {
        StreamUtil.WriteString(stream, friendId);
        StreamUtil.WriteString(stream, name);
        StreamUtil.WriteByte(stream, areaNum);
    }

    public override void DeserializeExtra(InputStream stream)
    {
        friendId = StreamUtil.ReadString(stream)!;
        name = StreamUtil.ReadString(stream)!;
        areaNum = StreamUtil.ReadByte(stream);
    }
}
