namespace Town;

/// <summary>A person. The person system gives meaning to the state, the flag bits and the commands.</summary>
public sealed class HumanComponent : IComponent
{
    public const int REST_NO_ACTIVE = 1;
    public const int REST_MONEY = 2;
    public const int REST_AREA = 4; // nothing lies within reach
    public const int REST_ALREADY = 8;
    public const int REST_NO_OFFICE = 16;

    /// <summary>Resource folders by sprite of walking with a load and by layer: 24 is the treasure carried, 10 the person.</summary>
    public static readonly int[][] CARRY_WALK_RES_IDS = [[24, 10, 10, 10, 10], [10, 10, 10, 10, 24], [10, 10, 10, 10, 24], [24, 10, 10, 10, 10]];

    /// <summary>The same for standing with a load.</summary>
    public static readonly int[][] CARRY_WAIT_RES_IDS = [[24, 10, 10, 10, 10], [10, 10, 10, 10, 24], [10, 10, 10, 10, 24], [24, 10, 10, 10, 10]];

    public Queue<int[]>? path;

    /// <summary>The commands to carry out, the next one first.</summary>
    public List<int[]> scripts = null!;

    public int dataId;
    public int state;
    public int flag;

    /// <summary>The <see cref="StandingChips.Stamp"/> at which the person was found in order at home; 0 when something has changed for it since.</summary>
    internal int RestsSince;

    public int targetType_, targetXi_, targetYi_, targetModelId_;

    /// <summary>Resource folders and images by layer, seen from the front and from the back.</summary>
    public int[] frontResIds = null!, frontImgIds = null!, backResIds = null!, backImgIds = null!;

    public Entity? auraEffect_;
    public int returnQueue;

    public Vector2D<int>? myHouse
    {
        get;
        set
        {
            field = value;
            Disturb();
        }
    }

    public int actionCount_;
    public Entity? relationHuman;
    public List<int> goneBuldingList = null!;

    /// <summary>Searches for a way that failed, one after another.</summary>
    public int noneRoute;

    public int notReach;
    public int animalDataId;
    public Entity? animalPet;
    public int vehicleId;
    public int reserveAnyVehicle, reserveRoadVehicle;
    public int haveTreasureId;

    /// <summary>The partner.</summary>
    public Entity? engagement;

    public int challengeContest_;

    /// <summary>Dream places visited and not told yet.</summary>
    public bool[] dreamFinishPlaceStack = null!;

    public int nowJobPoint;
    public Entity? vehicle;
    public List<HumanSystem.BuildingInfo>? rendezvousStack;
    public Entity? masterEffect_;
    public List<int> haveVehicle = null!;
    public HashSet<Entity> houseEffectList_ = null!;

    /// <summary>Why the person found nothing to do: REST_ bits.</summary>
    public int activeCause_;

    public HashSet<int> netTownGoingArea_ = null!;
    public HashSet<long> outAreaBuild_ = null!;
    public List<Entity>? activeTargetListCache_;

    Queue<HumanSystem.BuildingInfo>? goals_;

    public HumanComponent() => Clear();

    /// <summary>The goals that the person tries in turn. Most people have none at a time, and a queue may hold half the town: they share them.</summary>
    public Queue<HumanSystem.BuildingInfo> BuildingQueue => goals_ ??= HumanSystem.TakeQueue(this);

    /// <summary>Empties the queue and leaves it to the next person.</summary>
    internal void DropGoals()
    {
        if (goals_ == null)
            return;
        HumanSystem.GiveBack(this, goals_);
        goals_ = null;
    }

    public Dictionary<string, int> dearPoint_ => Chara.dearPoint_;
    public List<int> getTreasureList => Chara.getTreasureList_ ??= [];
    public bool dreamFinishJob => Chara.dreamFinishJob_;
    public bool[]? dreamFinishPlace => Chara.dreamFinishPlace_;

    CharaData Chara => Data.charaData[dataId];

    /// <summary>Something has changed for the person: the next step looks after it, also at home.</summary>
    internal void Disturb() => RestsSince = 0;

    internal void AddHouseEffect(Entity effect)
    {
        houseEffectList_.Add(effect);
        Disturb();
    }

    public void On(int bit) => flag |= bit;
    public void Off(int bit) => flag &= ~bit;
    public bool Check(int bit) => (flag & bit) != 0;

    /// <summary>Leaves nothing of the person whom a reused component held before.</summary>
    internal void Clear()
    {
        path = null;
        scripts = null!;
        dataId = state = flag = 0;
        targetType_ = targetXi_ = targetYi_ = targetModelId_ = 0;
        frontResIds = frontImgIds = backResIds = backImgIds = null!;
        auraEffect_ = relationHuman = animalPet = engagement = vehicle = masterEffect_ = null;
        returnQueue = actionCount_ = noneRoute = notReach = 0;
        myHouse = null;
        goneBuldingList = haveVehicle = null!;
        animalDataId = vehicleId = reserveAnyVehicle = reserveRoadVehicle = haveTreasureId = challengeContest_ = 0;
        dreamFinishPlaceStack = null!;
        nowJobPoint = activeCause_ = 0;
        rendezvousStack = null;
        activeTargetListCache_ = null;
        houseEffectList_ = [];
        netTownGoingArea_ = [];
        outAreaBuild_ = [];
        DropGoals();
    }

    public override void Serialize(OutputStream stream)
    {
        StreamUtil2.WriteList(stream, scripts!);
        StreamUtil.WriteShort(stream, dataId);
        StreamUtil.WriteByte(stream, state);
        StreamUtil.WriteInt(stream, flag);
        StreamUtil.WriteByte(stream, targetType_);
        StreamUtil.WriteShort(stream, targetXi_);
        StreamUtil.WriteShort(stream, targetYi_);
        StreamUtil.WriteShort(stream, targetModelId_);
        StreamUtil2.WriteIntArrayAsByteArray(stream, frontResIds, 1);
        StreamUtil2.WriteIntArrayAsShortArray(stream, frontImgIds, 1);
        StreamUtil2.WriteIntArrayAsByteArray(stream, backResIds, 1);
        StreamUtil2.WriteIntArrayAsShortArray(stream, backImgIds, 1);
        EntityUtil.SerializeEntityRef(stream, auraEffect_);
        StreamUtil.WriteByte(stream, returnQueue);
        StreamUtil.WriteShort(stream, actionCount_);
        EntityUtil.SerializeEntityRef(stream, relationHuman);
        StreamUtil.WriteShort(stream, noneRoute);
        StreamUtil.WriteShort(stream, notReach);
        StreamUtil.WriteShort(stream, animalDataId);
        EntityUtil.SerializeEntityRef(stream, animalPet);
        StreamUtil.WriteShort(stream, vehicleId);
        StreamUtil.WriteShort(stream, reserveAnyVehicle);
        StreamUtil.WriteShort(stream, reserveRoadVehicle);
        StreamUtil.WriteShort(stream, haveTreasureId);
        EntityUtil.SerializeEntityRef(stream, engagement);
        StreamUtil.WriteShort(stream, challengeContest_);
        StreamUtil.WriteArray(stream, dreamFinishPlaceStack, 4);
        StreamUtil.WriteInt(stream, nowJobPoint);
        EntityUtil.SerializeEntityRef(stream, vehicle);
        StreamUtil2.WriteIntList(stream, haveVehicle);
    }

    public override void Deserialize(InputStream stream)
    {
        scripts = StreamUtil2.ReadIntArrayList(stream)!;
        dataId = StreamUtil.ReadShort(stream);
        state = StreamUtil.ReadByte(stream);
        flag = StreamUtil.ReadInt(stream);
        targetType_ = StreamUtil.ReadByte(stream);
        targetXi_ = StreamUtil.ReadShort(stream);
        targetYi_ = StreamUtil.ReadShort(stream);
        targetModelId_ = StreamUtil.ReadShort(stream);
        frontResIds = StreamUtil2.ReadIntArrayFromByteArray(stream, 1)!;
        frontImgIds = StreamUtil2.ReadIntArrayFromShortArray(stream, 1)!;
        backResIds = StreamUtil2.ReadIntArrayFromByteArray(stream, 1)!;
        backImgIds = StreamUtil2.ReadIntArrayFromShortArray(stream, 1)!;
        auraEffect_ = EntityUtil.DeserializeEntityRef(stream);
        returnQueue = StreamUtil.ReadByte(stream);
        actionCount_ = StreamUtil.ReadShort(stream);
        relationHuman = EntityUtil.DeserializeEntityRef(stream);
        noneRoute = StreamUtil.ReadShort(stream);
        notReach = StreamUtil.ReadShort(stream);
        animalDataId = StreamUtil.ReadShort(stream);
        animalPet = EntityUtil.DeserializeEntityRef(stream);
        vehicleId = StreamUtil.ReadShort(stream);
        reserveAnyVehicle = StreamUtil.ReadShort(stream);
        reserveRoadVehicle = StreamUtil.ReadShort(stream);
        haveTreasureId = StreamUtil.ReadShort(stream);
        engagement = EntityUtil.DeserializeEntityRef(stream);
        challengeContest_ = StreamUtil.ReadShort(stream);
        dreamFinishPlaceStack = StreamUtil.ReadArray<bool[]>(stream, 4)!;
        nowJobPoint = StreamUtil.ReadInt(stream);
        vehicle = EntityUtil.DeserializeEntityRef(stream);
        haveVehicle = StreamUtil2.ReadIntList(stream)!;
    }

    public override void SerializeExtra(OutputStream stream)
    {
        StreamUtil.WriteByte(stream, myHouse != null ? 1 : 0);
        myHouse?.Serialize(stream);
        StreamUtil.WriteInt(stream, goneBuldingList?.Count ?? 0);
        foreach (var building in goneBuldingList ?? [])
            StreamUtil.WriteInt(stream, building);
    }

    public override void DeserializeExtra(InputStream stream)
    {
        myHouse = null;
        if (StreamUtil.ReadByte(stream) == 1)
        {
            myHouse = new Vector2D<int>();
            myHouse.Deserialize(stream);
        }
        goneBuldingList = [.. SaveCount.ReadArray(stream, StreamUtil.ReadInt(stream), 4, StreamUtil.ReadInt)];
    }
}
