namespace Town;

/// <summary>An opponent in an event town.</summary>
public class EventMapObstructData : BaseData
{
    public const int TYPE_BOSS = 0;
    public const int TYPE_MOVE_FIXED = 1;
    public const int TYPE_MOVE_STROLL = 2;
    public const int TYPE_MOVE_CHANGE = 3;
    public const int TYPE_MOVE_BEAST_PATROL = 4;

    public int playTown { get; set; }
    public string name { get; set; } = "";
    public string res { get; set; } = "";
    public int objImg { get; set; }
    public int objSeb { get; set; }
    public int bgSeb { get; set; }
    public int type { get; set; }
    public int happenBuild { get; set; }
    public int happenCond { get; set; }
    public int happenCondMax { get; set; }
    public int happenInterval { get; set; }
    public int happenIntervalMax { get; set; }
    public int[][] clearReward { get; set; } = [];
    public int power1 { get; set; }
    public int power2 { get; set; }
    public int power3 { get; set; }
    public int powerUpRate1 { get; set; }
    public int powerUpRate2 { get; set; }

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        playTown = row.GetInt();
        name = row.GetString();
        res = row.GetString();
        objImg = row.GetInt();
        objSeb = row.GetInt();
        bgSeb = row.GetInt();
        type = row.GetInt();
        happenBuild = row.GetInt();
        happenCond = row.GetInt();
        happenCondMax = row.GetInt();
        happenInterval = row.GetInt();
        happenIntervalMax = row.GetInt();
        clearReward = row.GetIntDoubleArray() ?? [];
        power1 = row.GetInt();
        power2 = row.GetInt();
        power3 = row.GetInt();
        powerUpRate1 = row.GetInt();
        powerUpRate2 = row.GetInt();
    }
}
