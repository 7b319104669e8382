namespace Town;

/// <summary>A small gauge over an entity.</summary>
public sealed class GaugeComponent : IComponent
{
    public const int TYPE_SATISFACTIOM = 0;
    public const int TYPE_TIME = 1;
    public const int TYPE_INVEST = 2;
    public const int TYPE_HAPPENIG_CHARA_TIME = 3;
    public const int DISP_TIME_BUFF = 15;

    /// <summary>By type.</summary>
    public static readonly int[][] DEFUALT_OFFSET = [[-21, 0], [-50, -50], [-50, -50], [-23, 20]];

    public int gaugeType;
    public int fromPt, toPt;
    public int maxPt;
    public int frame, frameMax;
    public int offX, offY;
    public Entity? parent;

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteByte(stream, gaugeType);
        StreamUtil.WriteInt(stream, fromPt);
        StreamUtil.WriteInt(stream, toPt);
        StreamUtil.WriteInt(stream, maxPt);
        StreamUtil.WriteShort(stream, frame);
        StreamUtil.WriteShort(stream, frameMax);
        StreamUtil.WriteShort(stream, offX);
        StreamUtil.WriteShort(stream, offY);
        EntityUtil.SerializeEntityRef(stream, parent);
    }

    public override void Deserialize(InputStream stream)
    {
        gaugeType = StreamUtil.ReadByte(stream);
        fromPt = StreamUtil.ReadInt(stream);
        toPt = StreamUtil.ReadInt(stream);
        maxPt = StreamUtil.ReadInt(stream);
        frame = StreamUtil.ReadShort(stream);
        frameMax = StreamUtil.ReadShort(stream);
        offX = StreamUtil.ReadShort(stream);
        offY = StreamUtil.ReadShort(stream);
        parent = EntityUtil.DeserializeEntityRef(stream);
    }
}
