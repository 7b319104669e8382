namespace Town;

/// <summary>A trophy: it appears, can be received once its conditions have held, and pays its reward.</summary>
public class TrophyData : BaseData
{
    public const int FLAG_FIRST_OPEN = 1;

    /// <summary>The place of a town that is not ranked.</summary>
    public const int RANKING_OUT_AREA = 99999;

    /// <summary>The kinds of condition that name a character.</summary>
    const int CharaLives = 13, CharaGrown = 86;

    public bool complate_;
    public bool receivable_;

    public string subject { get; set; } = "";
    public int[][] findCond { get; set; } = [];
    public int[][] clearCond { get; set; } = [];
    public int[][] clearReward { get; set; } = [];
    public int icon { get; set; }

    public bool IsComplete => complate_;
    public bool IsReceivable => receivable_;

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        subject = row.GetString();
        findCond = row.GetIntDoubleArray() ?? [];
        clearCond = row.GetIntDoubleArray() ?? [];
        clearReward = row.GetIntDoubleArray() ?? [];
        icon = row.GetInt();
        flag_ = row.GetInt();
    }

    public override void NewGame()
    {
        complate_ = false;
        receivable_ = false;
        state_ = flag_ & FLAG_FIRST_OPEN;
    }

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil.WriteBoolean(stream, complate_);
        StreamUtil.WriteBoolean(stream, receivable_);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        complate_ = StreamUtil.ReadBoolean(stream);
        receivable_ = StreamUtil.ReadBoolean(stream);
    }

    public void ChangeReceivable() => receivable_ = true;

    public void ChangeComplete() => complate_ = true;

    /// <summary>The title names the number or the character that the first condition asks for.</summary>
    public string GetTrophyTitle() => clearCond is [var first, ..] ? first switch
    {
        { Length: > 2 } => Language.LT(subject, first[^2].ToString()),
        [CharaLives or CharaGrown, var chara] => Language.LT(subject, Data.charaData[chara].GetDefaultName()),
        _ => subject,
    } : subject;

    public static void CheckFindTrophy()
    {
        foreach (var trophy in Data.trophyData)
            if (trophy is { isUnfound: true } && apdat_.CheckTerm(trophy.findCond, true))
                trophy.Find(true);
    }
}
