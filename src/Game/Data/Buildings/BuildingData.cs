namespace Town;

/// <summary>The economy of a building kind: values by level, area effects, equipment slots and finds.</summary>
public partial class BuildingData : BaseData
{
    public const int TARGET_GENDER_MALE = 0;
    public const int TARGET_GENDER_FEMALE = 1;
    public const int TARGET_GENDER_ALL = 2;
    public const int TARGET_AGE_CHILDREN = 0;
    public const int TARGET_AGE_ADULT = 1;
    public const int TARGET_AGE_ELDERLY = 2;
    public const int TARGET_AGE_ALL = 3;

    public const int POINT_STUDY_FOOD = 0;
    public const int POINT_STUDY_SERVICE = 1;
    public const int POINT_STUDY_RECREATION = 2;
    public const int POINT_STUDY_CULTURE = 3;

    public const int TREASURE_TYPE_IQ = 0;
    public const int TREASURE_TYPE_LEAN = 1;
    public const int TREASURE_TYPE_CHARM = 2;
    public const int TREASURE_TYPE_TALENT = 3;
    public const int TREASURE_TYPE_MONEY = 4;
    public const int TREASURE_TYPE_MARRIAGE = 5;
    public const int TREASURE_TYPE_HOUSE_PRICE = 6;

    public const int DISCOVER_TYPE_VEHICLE = 0;
    public const int DISCOVER_TYPE_ANIMAL = 1;
    public const int DISCOVER_TYPE_SHOPPING = 2;
    public const int DISCOVER_TYPE_NET_TICKET = 3;
    public const int DISCOVER_TYPE_VAL_BIG_BUY = 0;

    public const int EFFECT_TYPE_NONE = 0;
    public const int EFFECT_TYPE_LAND = 1;
    public const int EFFECT_TYPE_LIVE = 2;
    public const int EFFECT_TYPE_BUY = 3;
    public const int EFFECT_TYPE_POP = 4;

    public const int ACTION_TYPE_NONE = 0;
    public const int ACTION_TYPE_NORMAL = 1;
    public const int ACTION_TYPE_CHAT = 2;

    public const int PRODUCTION_TYPE_IN_DOOR = 0;
    public const int PRODUCTION_TYPE_OUT_DOOR = 1;

    public const int SKILL_TYPE_NONE = 0;
    public const int SKILL_TYPE_RECOVERY = 1;
    public const int SKILL_TYPE_RECOVERY_ALL = 2;
    public const int SKILL_TYPE_ATTACK_UP = 3;
    public const int SKILL_TYPE_SPEED_UP = 4;
    public const int SKILL_TYPE_ATTACK_ALL = 5;
    public const int SKILL_TYPE_STOP = 6;

    public const int FLAG_EVOLUTION_POINT = 0x1;
    public const int FLAG_JOB_POINT = 0x2;
    public const int FLAG_BIG_DESTRUCT = 0x4;

    public static readonly string[] SKILL_USE_TEXTS = ["", "回復\n<0>%", "全体回復\n<0>%", "攻撃力\nUP", "ｽﾋﾟｰﾄﾞ\nUP", "全体攻撃", "一時停止"];

    /// <summary>The colour of each skill as ARGB.</summary>
    public static readonly int[] SKILL_COLORS =
    [
        Rgb(0, 0, 0), Rgb(234, 223, 216), Rgb(230, 175, 234), Rgb(242, 245, 36), Rgb(175, 239, 245), Rgb(255, 164, 91), Rgb(168, 229, 234),
    ];

    const int EquipmentSlots = 4;

    public bool newOpen_;
    public bool[]? equipSlotOpen_;

    /// <summary>Above 0 the kind is locked at its level.</summary>
    public int levelLock_;

    public int rank { get; set; }
    public int buyPrice { get; set; }
    public int buyPriceMax { get; set; }
    public int buildTerm { get; set; }
    public int buildTermMax { get; set; }
    public int buildCost { get; set; }
    public int buildCostMax { get; set; }
    public int expenses { get; set; }
    public int expensesMax { get; set; }
    public int landPrice { get; set; }
    public int landPriceMax { get; set; }
    public int popValue { get; set; }
    public int popValueMax { get; set; }
    public int useTime { get; set; }
    public int useTimeMax { get; set; }
    public int goodLive { get; set; }
    public int partTimePrice { get; set; }
    public int levelupVisit { get; set; }
    public int targetGender { get; set; }
    public int targetAge { get; set; }
    public int itemSlotTerm { get; set; }
    public int addPointRate { get; set; }
    public int[] addPointStudy { get; set; } = [];
    public int addParamRate { get; set; }
    public int[] addPointParam { get; set; } = [];
    public int treasureId { get; set; }
    public int treasureCondType { get; set; }
    public int treasureCondValue { get; set; }
    public int discoverType { get; set; }
    public int discoverId { get; set; }
    public int discoverId2 { get; set; }
    public int visitMax { get; set; }
    public int visitMaxRand { get; set; }
    public int effectArea { get; set; }
    public int effectType1 { get; set; }
    public int effectValue1 { get; set; }
    public int effectType2 { get; set; }
    public int effectValue2 { get; set; }
    public int[] comment { get; set; } = [];
    public int actionType { get; set; }
    public int productionType { get; set; }
    public int skillType { get; set; }
    public int skillPointType { get; set; }
    public int skillUsePoint { get; set; }

    public bool isBigDestruct => Check(FLAG_BIG_DESTRUCT);

    /// <summary>The two area effects, each a pair of type and strength.</summary>
    public int[][] effects => [[effectType1, effectValue1], [effectType2, effectValue2]];

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        rank = row.GetInt();
        buyPrice = row.GetInt();
        buyPriceMax = row.GetInt();
        buildTerm = row.GetInt();
        buildTermMax = row.GetInt();
        buildCost = row.GetInt();
        buildCostMax = row.GetInt();
        expenses = row.GetInt();
        expensesMax = row.GetInt();
        landPrice = row.GetInt();
        landPriceMax = row.GetInt();
        popValue = row.GetInt();
        popValueMax = row.GetInt();
        useTime = row.GetInt();
        useTimeMax = row.GetInt();
        goodLive = row.GetInt();
        partTimePrice = row.GetInt();
        levelupVisit = row.GetInt();
        targetGender = row.GetInt();
        targetAge = row.GetInt();
        itemSlotTerm = row.GetInt();
        addPointRate = row.GetInt();
        addPointStudy = row.GetIntArray() ?? [];
        addParamRate = row.GetInt();
        addPointParam = row.GetIntArray() ?? [];
        treasureId = row.GetInt();
        treasureCondType = row.GetInt();
        treasureCondValue = row.GetInt();
        discoverType = row.GetInt();
        discoverId = row.GetInt();
        discoverId2 = row.GetInt();
        visitMax = row.GetInt();
        visitMaxRand = row.GetInt();
        effectArea = row.GetInt();
        effectType1 = row.GetInt();
        effectValue1 = row.GetInt();
        effectType2 = row.GetInt();
        effectValue2 = row.GetInt();
        comment = row.GetIntArray() ?? [];
        actionType = row.GetInt();
        productionType = row.GetInt();
        skillType = row.GetInt();
        skillPointType = row.GetInt();
        skillUsePoint = row.GetInt();
        flag_ = row.GetInt();
    }

    public override void NewGame()
    {
        newOpen_ = false;
        equipSlotOpen_ = new bool[EquipmentSlots];
        equipSlotOpen_[0] = true;
        levelLock_ = 0;
    }

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil.WriteBoolean(stream, newOpen_);
        StreamUtil.WriteArray(stream, equipSlotOpen_, 4);
        StreamUtil.WriteInt(stream, levelLock_);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        newOpen_ = StreamUtil.ReadBoolean(stream);
        equipSlotOpen_ = StreamUtil.ReadArray<bool[]>(stream, 4);
        levelLock_ = StreamUtil.ReadInt(stream);
    }

    public bool EnableEffect() => effectType1 != 0 || effectType2 != 0;

    /// <summary>Seconds of the construction.</summary>
    public int GetBuildTerm(int level) => LevelScale.Building(buildTerm, buildTermMax, level);

    /// <summary>Visits until the next level; 0 for a building that never rises.</summary>
    public int GetNextExp(int level) =>
        level == 0 || levelupVisit == 0 ? 0 : Data.levelUpTableData[level - 1].buildingLevel * levelupVisit / 100;

    public int GetNextSlotNumber() => equipSlotOpen_ == null ? -1 : Array.IndexOf(equipSlotOpen_, false);

    public bool OpenSlot()
    {
        int slot = GetNextSlotNumber();
        if (slot < 0)
            return false;
        equipSlotOpen_![slot] = true;
        return true;
    }

    public int GetSlotOpenCostValue(int num) =>
        num < 0 || levelupVisit == 0 ? 0 : Data.levelUpTableData[num].itemSlotLevel * itemSlotTerm / 100;

    /// <summary>The kind of study point that pays the slot.</summary>
    public int GetSlotOpenCostType(int num) => (num + id_) % AppData.STUDY_POINT_LIST.Length;

    public int CalcSubstituteOpenCost(int num) => LevelScale.Substitute(Define.SLOT_OPEN_POINT_SUBSTITUTE_RATE, GetSlotOpenCostValue(num));

    public int GetTreasureId() => treasureId == -1 || Data.treasureData[treasureId].Check(TreasureData.FLAG_DISABLED) ? -1 : treasureId;

    public static string GetTreasureCondText(int type, int value) => type switch
    {
        TREASURE_TYPE_IQ => "<co=2020f0>IQ</co> " + value,
        TREASURE_TYPE_LEAN => Language.LT("<co=2020f0>勤勉</co> <0>", value),
        TREASURE_TYPE_CHARM => Language.LT("<co=2020f0>魅力</co> <0>", value),
        TREASURE_TYPE_TALENT => Language.LT("<co=2020f0>才能</co> <0>", value),
        TREASURE_TYPE_MONEY => Language.LT("<co=2020f0>貯金</co> <0>", value),
        TREASURE_TYPE_MARRIAGE => Language.LT("<co=2020f0>既婚</co>"),
        TREASURE_TYPE_HOUSE_PRICE => Language.LT("<co=2020f0>地価</co> <0>", value),
        _ => "",
    } ?? "";

    public int TuorismPortArea() => 4;

    /// <summary>How many buildings of one industry kind may stand.</summary>
    public static int GetMaxSamBuilding() =>
        TownView.IsNetMode() ? 999 : Math.Max(1, SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_SAME_BUILDING) + Define.SAM_BUILDING_MAX_BASE);

    static int Rgb(int r, int g, int b) => unchecked((int)0xFF000000) | r << 16 | g << 8 | b;
}
