namespace Town;

/// <summary>Up to three kinds that raise the values around them when they stand near each other.</summary>
public class CombinationData : BaseData
{
    public const int EFFECTS_KEY_TYPE = 0;
    public const int EFFECTS_KEY_VAL = 1;

    public const int FLAG_INIT_FIND = 0x1;
    public const int FLAG_INIT_HIDDEN = 0x2;

    public bool firstOccur_;

    public int orderNum { get; set; }
    public string name { get; set; } = "";
    public int target1 { get; set; }
    public int target2 { get; set; }
    public int target3 { get; set; }
    public int effectType1 { get; set; }
    public int effectValue1 { get; set; }
    public int effectType2 { get; set; }
    public int effectValue2 { get; set; }

    /// <summary>The combination has not stood in the town yet.</summary>
    public bool IsFirstOccur => firstOccur_;

    /// <summary>The two effects, each a pair of type and strength.</summary>
    public int[][] effects => [[effectType1, effectValue1], [effectType2, effectValue2]];

    public int[] targetIds => [target1, target2, target3];

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        orderNum = row.GetInt();
        name = row.GetString();
        target1 = row.GetInt();
        target2 = row.GetInt();
        target3 = row.GetInt();
        effectType1 = row.GetInt();
        effectValue1 = row.GetInt();
        effectType2 = row.GetInt();
        effectValue2 = row.GetInt();
        flag_ = row.GetInt();
    }

    public override void NewGame()
    {
        if (Check(FLAG_INIT_FIND))
            Find(false);
        firstOccur_ = true;
    }

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil.WriteBoolean(stream, firstOccur_);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        firstOccur_ = StreamUtil.ReadBoolean(stream);
    }

    public void DoneFirstOccur() => firstOccur_ = false;

    public static string GetEffectText(int[] effect, bool coloured)
    {
        if (effect[EFFECTS_KEY_TYPE] == -1)
            return "";
        string label = GetEffectName(effect);
        if (AppData.IsLanguageEnglish())
            label += effect[EFFECTS_KEY_TYPE] == 3 ? ": " : " ";
        return coloured ? $"{label}<co=2020f0>{effect[EFFECTS_KEY_VAL]}%</co>" : $"{label}{effect[EFFECTS_KEY_VAL]}%";
    }

    static string GetEffectName(int[] effect) => AppData.LT(effect[EFFECTS_KEY_TYPE] switch { 1 => "地価", 2 => "住み心地", 3 => "商品価格", _ => "" });

    /// <summary>All that the corner gives, line by line.</summary>
    public string GetGains() => string.Join("<br>", effects.Where(static effect => GetEffectName(effect).Length > 0).Select(static effect => $"{GetEffectName(effect)} +{effect[EFFECTS_KEY_VAL]}%"));
}
