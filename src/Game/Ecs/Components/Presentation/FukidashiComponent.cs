namespace Town;

/// <summary>A speech balloon.</summary>
public sealed class FukidashiComponent : IComponent
{
    public const int TYPE_HUMAN = 0;
    public const int TYPE_MAPCHIP = 1;
    public const int FUKIDASHI_BACK_WIDTH = 72;
    public const int FUKIDASHI_BACK_HEIGHT = 21;
    public const int TYPE_ICON_TREASURE = 0;

    /// <summary>By type.</summary>
    public static readonly int[][] DEFUALT_OFFSET = [[0, -32], [-28, -20]];

    public int imageId;
    public string? text;
    public int type;

    /// <summary>Negative while the balloon waits.</summary>
    public int frame;

    public int frameMax;
    public int offX, offY;
    public int textColor;
    public int textOffX, textOffY;
    public int iconType, iconValue;

    /// <summary>Who speaks.</summary>
    public Entity? parent;

    internal override void Recycle()
    {
        parent = null;
        text = null;
        ComponentPool<FukidashiComponent>.Put(this);
    }

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteShort(stream, imageId);
        StreamUtil.WriteString(stream, text);
        StreamUtil.WriteByte(stream, type);
        StreamUtil.WriteShort(stream, frame);
        StreamUtil.WriteShort(stream, frameMax);
        StreamUtil.WriteShort(stream, offX);
        StreamUtil.WriteShort(stream, offY);
        StreamUtil.WriteInt(stream, textColor);
        StreamUtil.WriteShort(stream, textOffX);
        StreamUtil.WriteShort(stream, textOffY);
        StreamUtil.WriteByte(stream, iconType);
        StreamUtil.WriteShort(stream, iconValue);
        EntityUtil.SerializeEntityRef(stream, parent);
    }

    public override void Deserialize(InputStream stream)
    {
        imageId = StreamUtil.ReadShort(stream);
        text = StreamUtil.ReadString(stream);
        type = StreamUtil.ReadByte(stream);
        frame = StreamUtil.ReadShort(stream);
        frameMax = StreamUtil.ReadShort(stream);
        offX = StreamUtil.ReadShort(stream);
        offY = StreamUtil.ReadShort(stream);
        textColor = StreamUtil.ReadInt(stream);
        textOffX = StreamUtil.ReadShort(stream);
        textOffY = StreamUtil.ReadShort(stream);
        iconType = StreamUtil.ReadByte(stream);
        iconValue = StreamUtil.ReadShort(stream);
        parent = EntityUtil.DeserializeEntityRef(stream);
    }
}
