namespace Town;

/// <summary>A pet.</summary>
public sealed class MonsterComponent : IComponent
{
    public const int STATE_FOLLOW = 0;
    public const int STATE_STAY_HOME = 1;

    public int dataId;
    public int state;

    /// <summary>The owner.</summary>
    public Entity? parent;

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteShort(stream, dataId);
        StreamUtil.WriteByte(stream, state);
        EntityUtil.SerializeEntityRef(stream, parent);
    }

    public override void Deserialize(InputStream stream)
    {
        dataId = StreamUtil.ReadShort(stream);
        state = StreamUtil.ReadByte(stream);
        parent = EntityUtil.DeserializeEntityRef(stream);
    }
}
