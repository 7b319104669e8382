namespace Town;

/// <summary>A present for coming back.</summary>
public class LoginBonusData : BaseData
{
    public bool done_;

    public int appearDay { get; set; }
    public int waitTime { get; set; }
    public int[][] rewardScr { get; set; } = [];
    public string beforeComment { get; set; } = "";
    public string afterComment { get; set; } = "";

    public bool IsDone => done_;

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        appearDay = row.GetInt();
        waitTime = row.GetInt();
        rewardScr = row.GetIntDoubleArray() ?? [];
        beforeComment = row.GetString();
        afterComment = row.GetString();
    }

    public override void NewGame() => done_ = false;

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil.WriteBoolean(stream, done_);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        done_ = StreamUtil.ReadBoolean(stream);
    }

    public void Done() => done_ = true;

    /// <summary>The moment in seconds from which the bonus can be received.</summary>
    public long GetTargetTime(long start) => start + waitTime * 3600L;
}
