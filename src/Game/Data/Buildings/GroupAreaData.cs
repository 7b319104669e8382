namespace Town;

/// <summary>A region of the home map that the player opens, perhaps by a timed challenge.</summary>
public class GroupAreaData : BaseData
{
    public const int TYPE_COND_NONE = 0;
    public const int TYPE_COND_RANK = 1;

    public const int CHALLENGE_TYPE_TERM_MONEY = 0;
    public const int CHALLENGE_TYPE_TERM_FOOD_PT = 1;
    public const int CHALLENGE_TYPE_TERM_SERVICE_PT = 2;
    public const int CHALLENGE_TYPE_TERM_RECREATION_PT = 3;
    public const int CHALLENGE_TYPE_TERM_CULTURE_PT = 4;
    public const int CHALLENGE_TYPE_TERM_NET_TICKET = 5;

    public const int OPEN_STATE_CLOSE = 1;
    public const int OPEN_STATE_CHALLENGE = 2;
    public const int OPEN_STATE_GET_AREA = 3;

    public const int RETRY_COUNT_MAX = 5;

    public const int FLAG_FIRST_OPEN = 0x1;
    public const int FLAG_FIRST_FIND = 0x2;

    static GroupAreaData[]? groupIdTable_;
    static int[] groupIdToIdList = [];

    public int chLimitYear_;
    public int chLimitMonth_;
    public int chLimitHour_;
    public int chGetPoint_;
    public int retryCount_;
    public int openState_;

    public int mapID { get; set; }
    public int groupId { get; set; }
    public string name { get; set; } = "";
    public int condType { get; set; }
    public int condVal { get; set; }
    public int[][] termScript { get; set; } = [];
    public int condItemId { get; set; }
    public int condItemVal { get; set; }
    public int bonusItemId { get; set; }
    public int bonusItemVal { get; set; }
    public int bigDestructCost { get; set; }
    public int bigDestructSuccess { get; set; }
    public int destructCost { get; set; }
    public int destructSuccess { get; set; }
    public int[] openArea { get; set; } = [];
    public int challengeLimit { get; set; }
    public int challengeTermType { get; set; }
    public int challengeTermValue { get; set; }

    public bool isOpen => openState_ != OPEN_STATE_CLOSE;
    public bool isChallenge => openState_ == OPEN_STATE_CHALLENGE;
    public bool isComplate => openState_ == OPEN_STATE_GET_AREA;

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        mapID = row.GetInt();
        groupId = row.GetInt();
        name = row.GetString();
        condType = row.GetInt();
        condVal = row.GetInt();
        termScript = row.GetIntDoubleArray() ?? [];
        condItemId = row.GetInt();
        condItemVal = row.GetInt();
        bonusItemId = row.GetInt();
        bonusItemVal = row.GetInt();
        bigDestructCost = row.GetInt();
        bigDestructSuccess = row.GetInt();
        destructCost = row.GetInt();
        destructSuccess = row.GetInt();
        openArea = row.GetIntArray() ?? [];
        challengeLimit = row.GetInt();
        challengeTermType = row.GetInt();
        challengeTermValue = row.GetInt();
        flag_ = row.GetInt();
    }

    public override void NewGame()
    {
        state_ = Check(FLAG_FIRST_FIND) ? STATE_FOUND : STATE_UNFOUND;
        openState_ = Check(FLAG_FIRST_OPEN) ? OPEN_STATE_GET_AREA : OPEN_STATE_CLOSE;
        chLimitYear_ = chLimitMonth_ = chLimitHour_ = chGetPoint_ = 0;
    }

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil.WriteInt(stream, chLimitYear_);
        StreamUtil.WriteInt(stream, chLimitMonth_);
        StreamUtil.WriteInt(stream, chLimitHour_);
        StreamUtil.WriteInt(stream, chGetPoint_);
        StreamUtil.WriteInt(stream, retryCount_);
        StreamUtil.WriteInt(stream, openState_);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        chLimitYear_ = StreamUtil.ReadInt(stream);
        chLimitMonth_ = StreamUtil.ReadInt(stream);
        chLimitHour_ = StreamUtil.ReadInt(stream);
        chGetPoint_ = StreamUtil.ReadInt(stream);
        retryCount_ = StreamUtil.ReadInt(stream);
        openState_ = StreamUtil.ReadInt(stream);
    }

    /// <summary>Shows this area and those that it leads to.</summary>
    public void OpenUpdate()
    {
        Find(true);
        foreach (var area in Neighbours())
            area.Find(true);
    }

    /// <summary>Closes this area again, and with it those behind it that the player has not won.</summary>
    public void CloseUpdate()
    {
        openState_ = OPEN_STATE_CLOSE;
        foreach (var area in Neighbours())
        {
            if (area.isFound && area.openState_ == OPEN_STATE_CLOSE)
                area.state_ = STATE_UNFOUND;
            if (area.openState_ != OPEN_STATE_GET_AREA)
                area.openState_ = OPEN_STATE_CLOSE;
        }
    }

    public static GroupAreaData? GetDataForGroupId(int groupId)
    {
        var table = Data.groupAreaData;
        if (groupIdTable_ != table)
        {
            groupIdTable_ = table;
            groupIdToIdList = new int[table.Length];
            Array.Fill(groupIdToIdList, -1);
        }
        if ((uint)groupId >= (uint)groupIdToIdList.Length)
            return null;

        ref int known = ref groupIdToIdList[groupId];
        if (known < 0)
            known = Search(groupId);
        return known < 0 ? null : table[known];
    }

    static int Search(int groupId) => Array.FindIndex(Data.groupAreaData, area => area != null && area.groupId == groupId);

    /// <summary>The group of a map cell, below 0 outside every group.</summary>
    public static int GetGroupNumber(int x, int y) => CellularAutomatonMapGenerator.GetChipSetData(x, y).group;

    /// <summary>Diamonds that replace the money for opening the area.</summary>
    public int GetSubstituteAmount() => condItemId >= 0 && Data.itemData[condItemId].category == ItemData.CATEGORY_MONEY
        ? Math.Max(0, LevelScale.Substitute(Define.AREA_OPEN_SUBSTITUTE_RATE, condItemVal))
        : 0;

    public void AddChallengePoint(int add) => chGetPoint_ = (int)Math.Max(0, Math.Min((long)chGetPoint_ + add, challengeTermValue));

    public int RestChallengePoint() => challengeTermValue - chGetPoint_;

    public int GetChallengeTermItemId() => challengeTermType is >= CHALLENGE_TYPE_TERM_FOOD_PT and <= CHALLENGE_TYPE_TERM_NET_TICKET
        ? challengeTermType + 1
        : ItemData.MONEY_ITEM_ID;

    public static int GetChallengeTermType(int itemId) => itemId is >= ItemData.FOOD_POINT_ITEM_ID and <= ItemData.NET_TICKET_ITEM_ID
        ? itemId - 1
        : CHALLENGE_TYPE_TERM_MONEY;

    IEnumerable<GroupAreaData> Neighbours()
    {
        foreach (int id in openArea)
            if ((uint)id < (uint)Data.groupAreaData.Length && Data.groupAreaData[id] is { } area)
                yield return area;
    }
}
