/*
 * Describes a notice and remembers when its reward was last taken. Load fills the fixed columns;
 * only rewardDate_ is added to the save. A caller asks IsReceiveRewardToDay before paying and
 * calls Receive afterwards, since Receive itself checks nothing and pays nothing.
 */
namespace Town;

/// <summary>A notice on the bulletin board; opening its link may pay a reward once a day.</summary>
public class NoticeBoardData : BaseData
{
    public const int TYPE_NORMAL = 0;
    public const int TYPE_LINE_UP = 1;

    public const int FLAG_IOS_UNSUPPORTED = 1;

    /// <summary>The second in which the reward was last received.</summary>
    public long rewardDate_;

    public int type { get; set; }
    public int order { get; set; }
    public int[][] condScript { get; set; } = [];
    public int openEvent { get; set; }
    public string title { get; set; } = "";
    public string text { get; set; } = "";
    public string res { get; set; } = "";
    public int img { get; set; }
    public string tarnsUrl { get; set; } = "";
    public int reward { get; set; }

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        type = row.GetInt();
        order = row.GetInt();
        condScript = row.GetIntDoubleArray() ?? [];
        openEvent = row.GetInt();
        title = row.GetString();
        text = row.GetString();
        res = row.GetString();
        img = row.GetInt();
        tarnsUrl = row.GetString();
        reward = row.GetInt();
        flag_ = row.GetInt();
    }

    /// <summary>
    /// 0 stands for a reward not yet received.
    /// </summary>
    public override void NewGame() => rewardDate_ = 0;

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil.WriteLong(stream, rewardDate_);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        rewardDate_ = StreamUtil.ReadLong(stream);
    }

    public void Receive() => rewardDate_ = apdat_.GetTime();

    /// <summary>
    /// Compares calendar days, not a span of 24 hours: a reward taken at 23:59 no longer counts as
    /// today's one minute later.
    /// </summary>
    public bool IsReceiveRewardToDay() => Day(rewardDate_) == Day(apdat_.GetTime());

    /// <summary>
    /// Times are kept in seconds and multiplied for a formatter that takes milliseconds. The
    /// pattern leaves out the hour, so times within one day give equal texts.
    /// </summary>
    static string Day(long seconds) => Lib.FormatDateString(seconds * 1000, "yyyy-MM-dd");
}
