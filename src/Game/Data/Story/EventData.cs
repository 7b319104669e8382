/*
 * Keeps an event's conditions and actions as number scripts, together with a record of its runs.
 * Load fills the scripts, and the code that runs them lies outside this class. AddExeCount records
 * a run in both the counter and the executed flag; the flag can be cleared alone, so the two
 * answer different questions. Both are saved after the base data.
 */
namespace Town;

/// <summary>An event: when it may run and what it does.</summary>
public class EventData : BaseData
{
    /// <summary>
    /// The flags are powers of two, to be combined in flag_; the EVENT_TYPE numbers below are plain
    /// choices.
    /// </summary>
    public const int FLAG_IOS_UNSUPPORTED = 1;
    public const int FLAG_SHARE = 2;
    public const int FLAG_EVERY_CHECK = 4;
    public const int FLAG_MAIN_TOWN = 8;
    public const int FLAG_NET_TOWN_NORMAL = 16;
    public const int FLAG_NET_TOWN_EDO = 32;
    public const int FLAG_NET_TOWN_OFFICE = 64;
    public const int FLAG_NET_TOWN_SCHOOL = 128;
    public const int FLAG_NET_TOWN_FANTASY = 256;
    public const int FLAG_NET_TOWN_PRIMITIVE = 512;
    public const int FLAG_CHECK_AFTER_BUILD = 1024;
    public const int FLAG_CHECK_AFTER_HUMAN_MOVE = 2048;
    public const int FLAG_CHECK_AFTER_JOB_CHANGE = 4096;

    /// <summary>A joke, or news of the town: nobody needs it now, so it waits until the player has had the map for a while.</summary>
    public const int FLAG_REMARK = 8192;

    // What the player receives.
    public const int EVENT_TYPE_GET_MONEY = 0;
    public const int EVENT_TYPE_GET_COIN = 1;
    public const int EVENT_TYPE_GET_POINT = 2;
    public const int EVENT_TYPE_GET_TRAIN = 3;
    public const int EVENT_TYPE_GET_CHIP = 4;
    public const int EVENT_TYPE_GET_ITEM = 5;
    public const int EVENT_TYPE_GET_DREAM = 6;

    /// <summary>The message row that tells of each.</summary>
    public static readonly int[] GET_EVENT_MESSAGES = new int[7];

    public int execNum_;
    public bool isExecuted_;

    public bool onceLimit { get; set; }
    public int[][] termScript { get; set; } = [];
    public int[][] execScript { get; set; } = [];

    /// <summary>How often the event has run.</summary>
    public int execNum => execNum_;

    public bool isExecuted => isExecuted_;

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        // The table writes yes as 0, so a 0 in this column makes onceLimit true.
        onceLimit = row.GetBool();
        // A count of lines comes first, then each line with its own count: the columns 2, 2, 7, 8,
        // 1, 9 give [[7, 8], [9]]. A negative outer count becomes an empty script.
        termScript = row.GetIntDoubleArray() ?? [];
        execScript = row.GetIntDoubleArray() ?? [];
        flag_ = row.GetInt();
    }

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil.WriteInt(stream, execNum_);
        StreamUtil.WriteBoolean(stream, isExecuted_);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        execNum_ = StreamUtil.ReadInt(stream);
        isExecuted_ = StreamUtil.ReadBoolean(stream);
    }

    public void AddExeCount()
    {
        // Stops at the largest int, since one more would wrap to a negative count.
        if (execNum_ < int.MaxValue)
            execNum_++;
        isExecuted_ = true;
    }

    /// <summary>
    /// The counter stays, so an event can become unexecuted and still show how often it ran.
    /// </summary>
    public void ResetExecuteFlag() => isExecuted_ = false;

    public void InitData()
    {
        execNum_ = 0;
        isExecuted_ = false;
    }

    public void SubExeCount()
    {
        if (!Config.DEBUG)
            return;
        execNum_ = Math.Max(0, execNum_ - 1);
        // The flag falls only with the last run: from 2 to 1 it stays, from 1 to 0 it is cleared.
        if (execNum_ < 1)
            isExecuted_ = false;
    }
}
