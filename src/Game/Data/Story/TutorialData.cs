namespace Town;

/// <summary>A step of the tutorial: shown while its start conditions hold, done once the end conditions hold as well.</summary>
public class TutorialData : BaseData
{
    public const int TARGET_TYPE_NONE = 0;
    public const int TARGET_TYPE_MENU = 1;
    public const int TARGET_TYPE_FEVER = 2;
    public const int TARGET_TYPE_FLOOR_BUTTON = 3;

    /// <summary>The condition that counts them.</summary>
    const int OpenedLands = 19;

    public bool end_;

    public string explain { get; set; } = "";
    public int[][] startTermScript { get; set; } = [];
    public int[][] endTermScript { get; set; } = [];
    public int targetType { get; set; }
    public int targetValue { get; set; }

    public bool isEnd => end_;

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        explain = row.GetString();
        startTermScript = row.GetIntDoubleArray() ?? [];
        endTermScript = row.GetIntDoubleArray() ?? [];
        targetType = row.GetInt();
        targetValue = row.GetInt();
    }

    public override void NewGame() => end_ = false;

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil.WriteBoolean(stream, end_);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        end_ = StreamUtil.ReadBoolean(stream);
    }

    public void Done() => end_ = true;

    /// <summary>The explanation with the target of the first end condition. Where land is wanted, the cheapest follows with its price.</summary>
    public string GetExplain()
    {
        if (endTermScript is not [{ Length: > 2 } first, ..])
            return explain;
        string values = first[^2].ToString();
        if (first[0] == OpenedLands && Data.groupAreaData.Where(static area => !area.isOpen && area.condItemId == ItemData.MONEY_ITEM_ID).MinBy(static area => area.condItemVal) is { } land)
            values += $"\t{land.name}\t{AppData.YEN(land.condItemVal)}";
        return StringUtil.Replace(Language.LT(explain), values);
    }
}
