namespace Town;

/// <summary>A building site. It ends at a time, or when enough points have been gathered.</summary>
public sealed class ConstructionComponent : IComponent
{
    public const int CONSTRUCTION_BUILD_TYPE_TIME = 0;
    public const int CONSTRUCTION_BUILD_TYPE_POINT = 1;

    public int mapChipDataId;
    public int dir;
    public List<Vector2D<int>> range = null!;

    /// <summary>What stood there before.</summary>
    public List<int> oldMapChipDataIds = null!;

    public int buildType;
    public int prodctionFrame;

    /// <summary>Points gathered so far.</summary>
    public long passingValue;

    /// <summary>Seconds of the clock, or points.</summary>
    public long startValue, endValue;

    public int sebId, sebRes, sebFrame, sebLayer;
    public int overrideUnitWidth, overrideUnitHeight;
    public bool gradeUp;

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteShort(stream, mapChipDataId);
        StreamUtil.WriteByte(stream, dir);
        StreamUtil2.WriteList(stream, range);
        StreamUtil2.WriteIntList(stream, oldMapChipDataIds);
        StreamUtil.WriteByte(stream, buildType);
        StreamUtil.WriteInt(stream, prodctionFrame);
        StreamUtil.WriteLong(stream, passingValue);
        StreamUtil.WriteLong(stream, startValue);
        StreamUtil.WriteLong(stream, endValue);
        StreamUtil.WriteShort(stream, sebId);
        StreamUtil.WriteByte(stream, sebRes);
        StreamUtil.WriteShort(stream, sebFrame);
        StreamUtil.WriteByte(stream, sebLayer);
        StreamUtil.WriteByte(stream, overrideUnitWidth);
        StreamUtil.WriteByte(stream, overrideUnitHeight);
        StreamUtil.WriteBoolean(stream, gradeUp);
    }

    public override void Deserialize(InputStream stream)
    {
        mapChipDataId = StreamUtil.ReadShort(stream);
        dir = StreamUtil.ReadByte(stream);
        range = StreamUtil2.ReadList<Vector2D<int>>(stream)!;
        oldMapChipDataIds = StreamUtil2.ReadIntList(stream)!;
        buildType = StreamUtil.ReadByte(stream);
        prodctionFrame = StreamUtil.ReadInt(stream);
        passingValue = StreamUtil.ReadLong(stream);
        startValue = StreamUtil.ReadLong(stream);
        endValue = StreamUtil.ReadLong(stream);
        sebId = StreamUtil.ReadShort(stream);
        sebRes = StreamUtil.ReadByte(stream);
        sebFrame = StreamUtil.ReadShort(stream);
        sebLayer = StreamUtil.ReadByte(stream);
        overrideUnitWidth = StreamUtil.ReadByte(stream);
        overrideUnitHeight = StreamUtil.ReadByte(stream);
        gradeUp = StreamUtil.ReadBoolean(stream);
    }
}
