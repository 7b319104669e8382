namespace Town;

/// <summary>A gain that an effect brings to the town when it has shown for a while.</summary>
public sealed partial class TownEffectPoint : ISerializable
{
    public const int POINT_TYPE_BUY_MONEY = 0;
    public const int POINT_TYPE_SALARY_MONEY = 1;
    public const int POINT_TYPE_PART_TIME_MONEY = 2;
    public const int POINT_TYPE_STATUDY_POINT = 3;
    public const int POINT_TYPE_STATUS_POINT = 4;
    public const int POINT_TYPE_JOB_POINT = 5;
    public const int POINT_TYPE_FAVORABILITY = 6;
    public const int POINT_TYPE_NET_POINT = 7;
    public const int POINT_TYPE_EVOLUTION = 8;
    public const int POINT_TYPE_TICKET = 9;

    // A town may be loaded on another thread.
    static readonly Lock lock_ = new();
    static readonly Stack<TownEffectPoint> spare_ = [];

    public int type_;
    public int subType_;
    public int value_;
    public Entity? humanEnt_;
    public Entity? buildingEnt_;
    public bool destroyed_;

    public TownEffectPoint() { }

    public TownEffectPoint(int type, int value, Entity? human, Entity? building) : this(type, -1, value, human, building) { }

    public TownEffectPoint(int type, int subType, int value, Entity? human, Entity? building) => Set(type, subType, value, human, building);

    void Set(int type, int subType, int value, Entity? human, Entity? building)
    {
        type_ = type;
        subType_ = subType;
        value_ = value;
        humanEnt_ = human;
        buildingEnt_ = building;
    }

    /// <summary>One that has served before, where there is one: every visit needs some.</summary>
    internal static TownEffectPoint Take(int type, int subType, int value, Entity? human, Entity? building)
    {
        TownEffectPoint? point;
        lock (lock_)
            if (!spare_.TryPop(out point))
                return new(type, subType, value, human, building);
        point.Set(type, subType, value, human, building);
        point.destroyed_ = false;
        return point;
    }

    /// <summary>Its effect is gone.</summary>
    internal static void GiveBack(TownEffectPoint point)
    {
        point.humanEnt_ = point.buildingEnt_ = null;
        lock (lock_)
            spare_.Push(point);
    }

    public bool IsDestroyed => destroyed_;

    /// <summary>Whether those concerned are still there.</summary>
    public bool IsEnable => type_ switch
    {
        POINT_TYPE_BUY_MONEY or POINT_TYPE_FAVORABILITY => humanEnt_.IsAlive() && buildingEnt_.IsAlive(),
        POINT_TYPE_SALARY_MONEY or POINT_TYPE_PART_TIME_MONEY or POINT_TYPE_EVOLUTION => humanEnt_.IsAlive(),
        POINT_TYPE_STATUDY_POINT => subType_ != -1 && buildingEnt_.IsAlive(),
        POINT_TYPE_STATUS_POINT => subType_ != -1 && humanEnt_.IsAlive(),
        POINT_TYPE_JOB_POINT => value_ != 0 && humanEnt_.IsAlive(),
        POINT_TYPE_NET_POINT => true,
        POINT_TYPE_TICKET => buildingEnt_.IsAlive(),
        _ => false,
    };

    public void Serialize(OutputStream stream)
    {
        StreamUtil.WriteShort(stream, type_);
        StreamUtil.WriteShort(stream, subType_);
        StreamUtil.WriteInt(stream, value_);
        StreamUtil.WriteBoolean(stream, destroyed_);
        EntityUtil.SerializeEntityRef(stream, humanEnt_);
        EntityUtil.SerializeEntityRef(stream, buildingEnt_);
    }

    public void Deserialize(InputStream stream)
    {
        type_ = StreamUtil.ReadShort(stream);
        subType_ = StreamUtil.ReadShort(stream);
        value_ = StreamUtil.ReadInt(stream);
        destroyed_ = StreamUtil.ReadBoolean(stream);
        humanEnt_ = EntityUtil.DeserializeEntityRef(stream);
        buildingEnt_ = EntityUtil.DeserializeEntityRef(stream);
    }
}
