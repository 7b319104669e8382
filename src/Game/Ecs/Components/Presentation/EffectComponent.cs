namespace Town;

/// <summary>An effect or a number that pops up, with the gains that it brings to the town.</summary>
public sealed class EffectComponent : IComponent
{
    public const int TYPE_NORMAL = 0;
    public const int TYPE_DAMAGE_NUM = 1;
    public const int TYPE_TIME = 2;
    public const int TYPE_NUMBER = 3;
    public const int TYPE_YEN_NUMBER = 4;
    public const int TYPE_POINT_GET = 5;
    public const int TYPE_STATUS_UP = 6;
    public const int TYPE_JOB_POINT_UP = 7;
    public const int TYPE_FAVORABILITY = 8;
    public const int TYPE_EVO_POINT_UP = 9;
    public const int TYPE_WORKING = 10;
    public const int TYPE_TICKET_GAUGE = 11;
    public const int TYPE_STUDYING = 12;
    public const int TYPE_NET_TICKET = 13;

    public int type;
    public int value, value2;

    /// <summary>Drawn among the things on the map.</summary>
    public bool depth;

    public int frame, maxFrame;
    public int valueType;
    public int wait;

    /// <summary>Where the effect is drawn, if it has a position.</summary>
    public Entity? parent;

    public List<TownEffectPoint> townEffectPoint = null!;

    internal override void Recycle()
    {
        parent = null;
        if (IsShared)
            townEffectPoint = null!;
        else if (townEffectPoint != null)
        {
            foreach (var point in townEffectPoint)
                TownEffectPoint.GiveBack(point);
            townEffectPoint.Clear();
        }
        ComponentPool<EffectComponent>.Put(this);
    }

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteByte(stream, type);
        StreamUtil.WriteInt(stream, value);
        StreamUtil.WriteBoolean(stream, depth);
        StreamUtil.WriteShort(stream, frame);
        StreamUtil.WriteShort(stream, maxFrame);
        StreamUtil.WriteByte(stream, valueType);
        StreamUtil.WriteShort(stream, wait);
        StreamUtil.WriteInt(stream, value2);
        EntityUtil.SerializeEntityRef(stream, parent);
    }

    public override void Deserialize(InputStream stream)
    {
        type = StreamUtil.ReadByte(stream);
        value = StreamUtil.ReadInt(stream);
        depth = StreamUtil.ReadBoolean(stream);
        frame = StreamUtil.ReadShort(stream);
        maxFrame = StreamUtil.ReadShort(stream);
        valueType = StreamUtil.ReadByte(stream);
        wait = StreamUtil.ReadShort(stream);
        value2 = StreamUtil.ReadInt(stream);
        parent = EntityUtil.DeserializeEntityRef(stream);
    }

    public override void SerializeExtra(OutputStream stream)
    {
        StreamUtil.WriteShort(stream, townEffectPoint?.Count ?? 0);
        foreach (var point in townEffectPoint ?? [])
            point.Serialize(stream);
    }

    public override void DeserializeExtra(InputStream stream)
    {
        townEffectPoint = [];
        for (int count = StreamUtil.ReadShort(stream); count > 0; count--)
        {
            var point = new TownEffectPoint();
            point.Deserialize(stream);
            townEffectPoint.Add(point);
        }
    }
}
