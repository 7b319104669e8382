namespace Town;

/// <summary>
/// The diamonds, in batches: the first holds those earned in play, each other those of one product, which may expire and are spent first.
/// The wallet travels in the service's part of the game save.
/// </summary>
public class CoinManager
{
    const int Unlimited = -1;
    const int NoLog = -1;
    const long MillisPerDay = 86_400_000;

    protected static CoinManager? instance_;

    protected int COIN_INIT = 0;
    protected int COIN_MAX = 9999;
    protected int EXPIRE_DAYS = Unlimited;
    protected int LOG_MAX = Unlimited;

    List<CoinSet> conList_ = [];
    List<CoinPayment> paymentBuffer_ = [];
    List<CoinLogRecord> log_ = [];

    protected CoinManager() => NewGame(false);

    public static CoinManager? GetInstance() => instance_;

    public int GetCoinMax() => COIN_MAX;
    public int GetExpireDays() => EXPIRE_DAYS;
    public List<CoinSet> GetCoinList() => conList_;
    public List<CoinLogRecord> GetLog() => log_;

    /// <summary>What can be spent.</summary>
    public int GetCoin() => Sum(0);

    /// <summary>Those earned in play.</summary>
    public int GetFreeCoin() => conList_[0].Num;

    public int GetPayCoin() => Sum(1);

    int Sum(int first)
    {
        int sum = 0;
        for (int i = first; i < conList_.Count; i++)
            if (!conList_[i].Expiration)
                sum += conList_[i].Num;
        return sum;
    }

    public void NewGame(bool take)
    {
        conList_ = [new CoinSet(CoinSet.NoItem, COIN_INIT)];
        paymentBuffer_ = [];
        log_ = [];
    }

    public void AddCoin(int num, CoinProduct? item) => AddCoin(num, item, MyCoin.LOGTYPE_ETC, []);
    public void AddCoin(int num, int logType, int[]? logParams) => AddCoin(num, null, logType, logParams);

    /// <summary>Adds to a new batch for a product, else to those earned in play, up to the limit.</summary>
    public void AddCoin(int num, CoinProduct? item, int logType, int[]? logParams)
    {
        if (num == 0)
            return;
        if (num < 0)
        {
            UseCoin(-num, logType, logParams);
            return;
        }
        int before = GetCoin();
        if (item != null)
            conList_.Add(new CoinSet(item.Id, num)
            {
                OrderId = item.OrderId,
                RemainDays = EXPIRE_DAYS != Unlimited && item.Expires ? EXPIRE_DAYS : CoinSet.NeverExpires,
            });
        else
            conList_[0].Num += COIN_MAX == Unlimited ? num : Math.Clamp(num, 0, Math.Max(0, COIN_MAX - before));
        Record(logType, before, logParams);
    }

    /// <summary>Spends as far as the diamonds reach; the caller checks before.</summary>
    public void UseCoin(int num, int logType, int[]? logParams)
    {
        if (num == 0)
            return;
        if (num < 0)
        {
            AddCoin(-num, null, logType, logParams);
            return;
        }
        int before = GetCoin();
        while (num > 0 && ChooseBatch() is { Num: > 0 } batch)
        {
            int taken = Math.Min(num, batch.Num);
            batch.Num -= taken;
            num -= taken;
        }
        Record(logType, before, logParams);
    }

    /// <summary>The product batch with the fewest days left. One that never expires and comes first stays the choice.</summary>
    CoinSet ChooseBatch()
    {
        CoinSet? choice = null;
        for (int i = 1; i < conList_.Count; i++)
        {
            var batch = conList_[i];
            if (batch.Expiration || batch.Num <= 0)
                continue;
            if (choice == null || batch.RemainDays != CoinSet.NeverExpires && batch.RemainDays < choice.RemainDays)
                choice = batch;
        }
        return choice ?? conList_[0];
    }

    /// <summary>Counts the days of the product batches; diamonds past their last day count no more.</summary>
    public void UpdateExpiration()
    {
        if (EXPIRE_DAYS == Unlimited)
            return;
        long today = Midnight(ClockTime.GetTime());
        foreach (var batch in conList_)
        {
            if (batch.Expiration || batch.Num <= 0 || batch.RemainDays <= 0)
                continue;
            long left = EXPIRE_DAYS - (today - Midnight(batch.PurchaseTime)) / MillisPerDay;
            batch.RemainDays = Math.Clamp(left, 0, EXPIRE_DAYS);
            batch.Expiration = left < 1;
        }
    }

    static long Midnight(long millis)
    {
        var calendar = JCalendar.GetInstance();
        calendar.SetTimeInMillis(millis);
        foreach (int field in (int[])[JCalendar.HOUR_OF_DAY, JCalendar.MINUTE, JCalendar.SECOND, JCalendar.MILLISECOND])
            calendar.Set(field, 0);
        return calendar.GetTimeInMillis();
    }

    void Record(int type, int before, int[]? logParams)
    {
        if (type != NoLog)
            AddLog(type, before, GetCoin(), logParams);
    }

    public void AddLog(int type, int before, int after, int[]? logParams)
    {
        var record = new CoinLogRecord { Type = type, Before = before, After = after };
        if (logParams != null)
        {
            record.Params = Lib.ArrayCopy(logParams);
            record.Time = ClockTime.GetTime();
        }
        log_.Add(record);
        while (LOG_MAX != Unlimited && log_.Count > 0 && log_.Count >= LOG_MAX)
            log_.RemoveAt(0);
    }

    // The wallet belongs to the game save; its entry in the system save is empty.
    public void Init() { }
    public void Load(byte[]? data) { }
    public byte[] Write() => [];

    public byte[] WriteGame()
    {
        using var os = new ByteArrayOutputStream();
        StreamUtil.WriteInt(os, 0);
        WriteList(os, conList_);
        WriteList(os, paymentBuffer_);
        WriteList(os, log_);
        return os.ToByteArray();
    }

    /// <summary>A damaged wallet fails the load of the game, which then tries another copy.</summary>
    public void LoadGame(byte[]? data)
    {
        try
        {
            using var stream = new ByteArrayInputStream(data ?? []);
            StreamUtil.ReadInt(stream);
            var batches = ReadList<CoinSet>(stream);
            var payments = ReadList<CoinPayment>(stream);
            var log = ReadList<CoinLogRecord>(stream);
            if (batches.Count == 0)
                throw new InvalidDataException("a wallet without a batch");
            (conList_, paymentBuffer_, log_) = (batches, payments, log);
        }
        catch (Exception e) when (Config.DEBUG)
        {
            Log.Info(e);
            NewGame(false);
        }
        UpdateExpiration();
    }

    static void WriteList<T>(OutputStream os, List<T> list) where T : ISerializable
    {
        StreamUtil.WriteInt(os, list.Count);
        foreach (T entry in list)
            StreamUtil.WriteObject(os, entry);
    }

    static List<T> ReadList<T>(InputStream stream) where T : ISerializable, new() =>
        [.. SaveCount.ReadArrayOrNull(stream, StreamUtil.ReadInt(stream), 1, static s =>
        {
            var entry = new T();
            StreamUtil.ReadObject(s, entry);
            return entry;
        }) ?? []];
}
