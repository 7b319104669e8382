namespace Town;

/// <summary>A kind of object on the map. All placed chips of a kind share its level, experience and stock.</summary>
public partial class MapChipData : BaseData
{
    public const int TYPE_GROUND = 0;
    public const int TYPE_WATER = 1;
    public const int TYPE_PLANT = 2;
    public const int TYPE_ORE = 3;
    public const int TYPE_LAND = 4;
    public const int TYPE_ENTRANCE = 5;
    public const int TYPE_FLOOR = 6;
    public const int TYPE_FURNITURE = 7;
    public const int TYPE_MATERIAL = 8;
    public const int TYPE_BRIDGE = 9;
    public const int TYPE_GRASS = 10;
    public const int TYPE_SAND = 11;
    public const int TYPE_ROCK = 12;
    public const int TYPE_SNOW = 13;
    public const int TYPE_VOLCANO = 14;
    public const int TYPE_SWAMP = 15;
    public const int TYPE_LAND_BORDER = 16;
    public const int TYPE_BUILDING = 17;
    public const int TYPE_FARM = 18;
    public const int TYPE_WAREHOUSE = 19;
    public const int TYPE_ROAD = 20;
    public const int TYPE_DOOR = 21;
    public const int TYPE_BARRIER = 22;
    public const int TYPE_RESERVOIR = 23;
    public const int TYPE_DANGEON = 24;
    public const int TYPE_FLAG = 25;
    public const int TYPE_VAULT = 26;
    public const int TYPE_PASTURE = 27;
    public const int TYPE_BARRIER_ENTRANCE = 28;
    public const int TYPE_TOWN_HALL = 29;
    public const int TYPE_CONSTRUCTION = 30;
    public const int TYPE_HIDE = 31;
    public const int TYPE_ROAD_WAY = 32;
    public const int TYPE_HOUSE = 33;
    public const int TYPE_OFFICE = 34;
    public const int TYPE_OBSTACLE = 35;
    public const int TYPE_INVITE = 36;
    public const int TYPE_TOURISM_PORTS = 37;
    public const int TYPE_DESTRUCT = 38;
    public const int TYPE_REPLACE = 39;
    public const int TYPE_RAILROAD = 40;

    public const int CATEGORY_ENVIRONMENT = 0;
    public const int CATEGORY_LIVING = 1;
    public const int CATEGORY_BUILDING = 2;
    public const int CATEGORY_ETC = 3;
    public const int CATEGORY_END = 4;

    public const int LISTGROUP_ENVIRONMENT = 0;
    public const int LISTGROUP_BUILDING_S = 1;
    public const int LISTGROUP_BUILDING_L = 2;
    public const int LISTGROUP_ETC = 3;
    public const int LISTGROUP_END = 4;

    public const int FACILITY_TYPE_RESTAURANT = 0;
    public const int FACILITY_TYPE_RECREATION = 1;
    public const int FACILITY_TYPE_VEHICLE = 2;
    public const int FACILITY_TYPE_SHOP = 3;
    public const int FACILITY_TYPE_TOURISM = 4;
    public const int FACILITY_TYPE_LANDSCAPE = 5;
    public const int FACILITY_TYPE_HOUSE = 6;
    public const int FACILITY_TYPE_OFFICE = 7;
    public const int FACILITY_TYPE_PUBLIC = 8;
    public const int FACILITY_TYPE_OTHER = 9;

    public const int ROTATION_NONE = 0;
    public const int ROTATION_2_WAY = 1;
    public const int ROTATION_4_WAY = 2;
    public const int ROTATION_ENTRANCE = 3;

    public const int CONSTRUCTION_TYPE_BUILD = 0;
    public const int CONSTRUCTION_TYPE_TREE = 1;
    public const int CONSTRUCTION_TYPE_POINT_PEOPLE = 2;
    public const int CONSTRUCTION_TYPE_POINT_NATURE = 3;
    public const int CONSTRUCTION_TYPE_POINT_SHOP = 4;

    public const int LAYER_BOTTOM = 0;
    public const int LAYER_MIDDLE = 1;
    public const int LAYER_TOP = 2;

    public const int FLAG_PLACABLE = 0x1;
    public const int FLAG_LAND_ONLY = 0x2;
    public const int FLAG_WATER_ONLY = 0x4;
    public const int FLAG_FLOOR_ONLY = 0x8;
    public const int FLAG_OVERRIDABLE = 0x10;
    public const int FLAG_STRAIGHT_SELECT = 0x20;
    public const int FLAG_RANGE_SELECT = 0x40;
    public const int FLAG_SOIL_ONLY = 0x80;
    public const int FLAG_SYNC_ANIMATION = 0x100;
    public const int FLAG_AMBIENT_NO_EFFECT = 0x200;
    public const int FLAG_NO_CONSTRUCTION = 0x400;
    public const int FLAG_INIT_FLOOR = 0x800;
    public const int FLAG_NO_TRAFFIC = 0x1000;
    public const int FLAG_NO_BULING = 0x2000;
    public const int FLAG_AUTO_INVITE = 0x4000;
    public const int FLAG_HAVE_NO_LIMIT = 0x8000;
    public const int FLAG_DETAIL_INFO = 0x10000;
    public const int FLAG_ESCALATE_PRICE = 0x20000;
    public const int FLAG_FIRST_OPEN = 0x40000;
    public const int FLAG_EXSIT_NIGHT = 0x80000;
    public const int FLAG_NOT_DESTRUCT = 0x100000;
    public const int FLAG_NET_TOWN_DISABLE = 0x200000;
    public const int FLAG_GOLD_PASS = 0x400000;
    public const int FLAG_EX_NET_TOWN_CHIP = 0x800000;

    public const int ID_SUBWAY = 160;
    public const int CHIP_MAX_LEVEL = 99;

    public static readonly string[] FACILITY_TEXT = ["飲食", "娯楽", "乗物", "ｼｮｯﾌﾟ", "観光", "景観", "住居", "会社", "公共", "他"];

    /// <summary>The archive that holds the pictures of each type.</summary>
    public static readonly int[] RESOURCES = MakeResources();

    const int StockMax = 999_999_999;

    public int level_;
    public int exp_;
    public int stock_;

    public int type { get; set; }
    public int category { get; set; }
    public int listGroup { get; set; }
    public int facilityType { get; set; }
    public int orderNum { get; set; }
    public string name { get; set; } = "";
    public string res { get; set; } = "";
    public int img { get; set; }
    public int seb { get; set; }
    public int dataId { get; set; }
    public int netExDataId { get; set; }
    public int frame { get; set; }
    public int height { get; set; }
    public int movementCost { get; set; }
    public int moveSpeed { get; set; }
    public int useStamina { get; set; }
    public int defaultHave { get; set; }
    public int rotation { get; set; }
    public int revImage { get; set; }
    public int randomChip { get; set; }
    public int constructionType { get; set; }
    public int setCost { get; set; }
    public int layer { get; set; }
    public int sizeWidth { get; set; }
    public int sizeHeight { get; set; }
    public int unitWidth { get; set; }
    public int unitHeight { get; set; }
    public string text { get; set; } = "";

    public bool IsRoad => type is TYPE_ROAD_WAY or TYPE_FLOOR;
    public bool IsRoadWay => type == TYPE_ROAD_WAY;

    /// <summary>The numbers of the lit picture of a building. Nobody changes them, so all of a kind share them.</summary>
    internal ParamSet NightParameters => field ??= Param.CreateBuildingParamSet(id);

    /// <summary>How many visitors a building can queue.</summary>
    public int maxQueue_ => 5;

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        type = row.GetInt();
        category = row.GetInt();
        listGroup = row.GetInt();
        facilityType = row.GetInt();
        orderNum = row.GetInt();
        name = row.GetString();
        res = row.GetString();
        img = row.GetInt();
        seb = row.GetInt();
        dataId = row.GetInt();
        netExDataId = row.GetInt();
        frame = row.GetInt();
        height = row.GetInt();
        movementCost = row.GetInt();
        moveSpeed = row.GetInt();
        useStamina = row.GetInt();
        defaultHave = row.GetInt();
        rotation = row.GetInt();
        revImage = row.GetInt();
        randomChip = row.GetInt();
        constructionType = row.GetInt();
        setCost = row.GetInt();
        layer = row.GetInt();
        sizeWidth = row.GetInt();
        sizeHeight = row.GetInt();
        unitWidth = row.GetInt();
        unitHeight = row.GetInt();
        flag_ = row.GetInt();
        text = row.GetString();
    }

    public override void NewGame()
    {
        if (Check(FLAG_PLACABLE) && Check(FLAG_EX_NET_TOWN_CHIP) || Check(FLAG_FIRST_OPEN) || defaultHave >= 1)
            Find(false);
        stock_ = defaultHave;
        level_ = 1;
        exp_ = 0;
    }

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil.WriteInt(stream, level_);
        StreamUtil.WriteInt(stream, exp_);
        StreamUtil.WriteInt(stream, stock_);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        level_ = StreamUtil.ReadInt(stream);
        exp_ = StreamUtil.ReadInt(stream);
        stock_ = StreamUtil.ReadInt(stream);
    }

    public void AddExp(int add) => exp_ += add;

    public void LevelUp()
    {
        level_++;
        exp_ = 0;
        if (IsIndustry() && Array.IndexOf(Define.SHOP_LOCK_LEVEL_LIST, level_) >= 0)
            getBuildingData()!.levelLock_ = 1;
    }

    /// <summary>Puts pieces into the stock; those that come back from a demolition leave the level lock alone.</summary>
    public void AddStock(int num, bool destructBack)
    {
        stock_ = (int)Math.Clamp((long)stock_ + num, 0, StockMax);
        if (!destructBack && getBuildingData() is { } building)
            building.levelLock_ = Math.Max(0, building.levelLock_ - num);
        if (isUnfound)
            Find(true);
    }

    public void SubStock(int num) => stock_ = (int)Math.Clamp((long)stock_ - num, 0, StockMax);

    public int GetStock() => stock_;

    public bool IsIndustry() => type is TYPE_OFFICE or TYPE_BUILDING && getBuildingData() is { actionType: not 0 };

    public bool IsBuildObject() => category == CATEGORY_BUILDING && type != TYPE_OBSTACLE;

    public BuildingData? getBuildingData() => (uint)dataId < (uint)Data.buildingData.Length ? Data.buildingData[dataId] : null;

    public bool hasBuildingData() => getBuildingData() != null;

    public EventMapBuildingData? getEventMapBuilData() =>
        (uint)netExDataId < (uint)Data.eventMapBuildingData.Length ? Data.eventMapBuildingData[netExDataId] : null;

    public bool hasEventMapBuilData() => getEventMapBuilData() != null;

    /// <summary>The number of directions in which the kind can stand.</summary>
    public int GetMaxDir() => rotation switch
    {
        ROTATION_2_WAY => 2,
        ROTATION_4_WAY or ROTATION_ENTRANCE => 4,
        _ => 1,
    };

    public int GetSizeW(int dir) => dir is 0 or 2 ? sizeWidth : sizeHeight;

    public int GetSizeH(int dir) => dir is 0 or 2 ? sizeHeight : sizeWidth;

    public bool ExsitNightImage() => Check(FLAG_EXSIT_NIGHT);

    public int CheckLockShopLevel() => getBuildingData()?.levelLock_ ?? 0;

    public bool IsLockShopLevel() => CheckLockShopLevel() > 0;

    public int UnLockShopLevel()
    {
        if (getBuildingData() is { } building)
            building.levelLock_ = 0;
        return 0;
    }

    /// <summary>Diamonds that open a locked level.</summary>
    public int CalcShopLevelUnlockCost() => level_ * (getBuildingData()!.rank + 1) * 50;

    public int GetResource() => Check(FLAG_EX_NET_TOWN_CHIP) ? apdat_.GetResourceManagerID(res) : RESOURCES[type];

    public bool IsEnableSamBuilding(int samNum) => type is not (TYPE_OFFICE or TYPE_BUILDING) || samNum < BuildingData.GetMaxSamBuilding();

    static int[] MakeResources()
    {
        var resources = new int[TYPE_RAILROAD + 1];
        Array.Fill(resources, AppData.RSRES_CHIP);
        foreach (int nature in (int[])[TYPE_PLANT, TYPE_DANGEON])
            resources[nature] = AppData.RSRES_NATURE;
        foreach (int building in (int[])[TYPE_BUILDING, TYPE_FLAG, TYPE_TOWN_HALL, TYPE_HOUSE, TYPE_OFFICE, TYPE_OBSTACLE, TYPE_INVITE, TYPE_TOURISM_PORTS, TYPE_RAILROAD])
            resources[building] = AppData.RSRES_BUILDING;
        return resources;
    }
}
