namespace Town;

/// <summary>A person's place in the queue of a building.</summary>
public sealed class QueueComponent : IComponent
{
    public int targetType_, targetXi_, targetYi_, targetModelId_;
    public int queueModelId_;
    public int queueType_;
    public int queueXi_, queueYi_;
    public int queueDirection_;
    public int queueIndex_;
    public bool queueing_;
    public int queueWiatFrame_;

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteByte(stream, targetType_);
        StreamUtil.WriteShort(stream, targetXi_);
        StreamUtil.WriteShort(stream, targetYi_);
        StreamUtil.WriteShort(stream, targetModelId_);
        StreamUtil.WriteShort(stream, queueModelId_);
        StreamUtil.WriteByte(stream, queueType_);
        StreamUtil.WriteShort(stream, queueXi_);
        StreamUtil.WriteShort(stream, queueYi_);
        StreamUtil.WriteByte(stream, queueDirection_);
        StreamUtil.WriteShort(stream, queueIndex_);
        StreamUtil.WriteBoolean(stream, queueing_);
        StreamUtil.WriteShort(stream, queueWiatFrame_);
    }

    public override void Deserialize(InputStream stream)
    {
        targetType_ = StreamUtil.ReadByte(stream);
        targetXi_ = StreamUtil.ReadShort(stream);
        targetYi_ = StreamUtil.ReadShort(stream);
        targetModelId_ = StreamUtil.ReadShort(stream);
        queueModelId_ = StreamUtil.ReadShort(stream);
        queueType_ = StreamUtil.ReadByte(stream);
        queueXi_ = StreamUtil.ReadShort(stream);
        queueYi_ = StreamUtil.ReadShort(stream);
        queueDirection_ = StreamUtil.ReadByte(stream);
        queueIndex_ = StreamUtil.ReadShort(stream);
        queueing_ = StreamUtil.ReadBoolean(stream);
        queueWiatFrame_ = StreamUtil.ReadShort(stream);
    }
}
