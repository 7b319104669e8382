namespace Town;

/// <summary>A festival or campaign; every run makes the next one dearer.</summary>
public class TownEventData : BaseData
{
    public const int TOWN_EV_EFF_MOVE_AREA_UP = 0;
    public const int TOWN_EV_EFF_MONEY_UP = 1;
    public const int TOWN_EV_EFF_PARK_UP = 2;
    public const int TOWN_EV_EFF_STATUDY_GET_UP = 3;
    public const int TOWN_EV_EFF_STATUS_UP = 4;
    public const int TOWN_EV_EFF_OFFICE_UP = 5;
    public const int TOWN_EV_EFF_SHOP_MORE = 6;
    public const int TOWN_EV_EFF_MOVE_SPD_UP = 7;
    public const int TOWN_EV_EFF_FACE_CHANGE = 8;
    public const int TOWN_EV_EFF_SCHOOL_UP = 9;
    public const int TOWN_EV_EFF_TOURISM = 10;
    public const int TOWN_EV_EFF_STATUS_GET_UP = 11;
    public const int TOWN_EV_EFF_END = 12;

    public const int FLAG_FIRST_OPEN = 1;

    /// <summary>The run from which the costs no longer rise.</summary>
    public const int EXE_CALC_MAX = 1000;

    public int exeNum_;

    public string name { get; set; } = "";
    public int effectType1 { get; set; }
    public int effectValue1 { get; set; }
    public int effectValue1RandMax { get; set; }
    public int effectType2 { get; set; }
    public int effectValue2 { get; set; }
    public int effectValue2RandMax { get; set; }
    public int effectType3 { get; set; }
    public int effectValue3 { get; set; }
    public int effectValue3RandMax { get; set; }
    public int icon { get; set; }
    public int period { get; set; }
    public int costMoney { get; set; }
    public int costMoneyMax { get; set; }
    public int[] costPoint { get; set; } = [];
    public int[] costPointMax { get; set; } = [];
    public string text { get; set; } = "";
    public string explain { get; set; } = "";

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        name = row.GetString();
        effectType1 = row.GetInt();
        effectValue1 = row.GetInt();
        effectValue1RandMax = row.GetInt();
        effectType2 = row.GetInt();
        effectValue2 = row.GetInt();
        effectValue2RandMax = row.GetInt();
        effectType3 = row.GetInt();
        effectValue3 = row.GetInt();
        effectValue3RandMax = row.GetInt();
        icon = row.GetInt();
        period = row.GetInt();
        costMoney = row.GetInt();
        costMoneyMax = row.GetInt();
        costPoint = row.GetIntArray() ?? [];
        costPointMax = row.GetIntArray() ?? [];
        flag_ = row.GetInt();
        text = row.GetString();
        explain = row.GetString();
    }

    public override void NewGame()
    {
        exeNum_ = 0;
        state_ = flag_ & FLAG_FIRST_OPEN;
    }

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil.WriteInt(stream, exeNum_);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        exeNum_ = StreamUtil.ReadInt(stream);
    }

    public void ChangeState(int state) => state_ = state;

    public int GetCostMoney() => Graph.Easing(costMoney, costMoneyMax, EXE_CALC_MAX, exeNum_, 0);

    public int[] GetCostPoint()
    {
        var cost = new int[costPoint.Length];
        for (int kind = 0; kind < cost.Length; kind++)
            cost[kind] = Graph.Easing(costPoint[kind], costPointMax[kind], EXE_CALC_MAX, exeNum_, 0);
        return cost;
    }

    /// <summary>Diamonds that start the project when money or points are short. They follow the costs of the first run.</summary>
    public static int CalcSubstituteAmount(int dataId)
    {
        var project = Data.townEventData[dataId];
        int diamonds = 0;
        if (apdat_.GetMoney() < project.GetCostMoney())
            diamonds += LevelScale.Substitute(Define.TOWN_PROJ_MONEY_SUBSTITUTE_RATE, project.costMoney);

        int[] cost = project.GetCostPoint();
        for (int kind = 0; kind < AppData.STUDY_POINT_LIST.Length; kind++)
            if (apdat_.GetStudyPoint(kind) < cost[kind])
                diamonds += LevelScale.Substitute(Define.TOWN_PROJ_POINT_SUBSTITUTE_RATE, project.costPoint[kind]);
        return Math.Max(0, diamonds);
    }
}
