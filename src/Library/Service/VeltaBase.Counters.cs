namespace VeltaLibrary;

/// <summary>Access counters and requests kept for later.</summary>
public abstract partial class VeltaBase
{
    public const int ACCESSCOUNT_COMMON = 0;
    public const int ACCESSCOUNT_USER = 1;

    /// <summary>The record holds no more names of one type; later ones are not counted.</summary>
    const int CounterMax = sbyte.MaxValue;

    protected List<AccessCount> accessCounter_ = [];
    protected List<AccessCount> userCounter_ = [];

    readonly Lock connectTaskLock_ = new();
    protected List<ConnectTask> connectTaskList_ = [];

    public void AccessCounter(int type, string name) => AccessCounter(type, name, 1, true);
    public void AccessCounter(int type, string name, long up) => AccessCounter(type, name, up, true);

    public void AccessCounter(int type, string name, long up, bool save)
    {
        var counters = type == ACCESSCOUNT_COMMON ? accessCounter_ : userCounter_;
        var counter = counters.Find(entry => entry.name_ == name);
        if (counter != null)
            counter.value_ += up;
        else if (counters.Count < CounterMax)
            counters.Add(new AccessCount(name, up));
        if (!save)
            return;
        try
        {
            Save();
        }
        catch (Exception e)
        {
            Log.Info(e);
        }
    }

    public virtual int GetAsyncConnectNum()
    {
        lock (connectTaskLock_)
            return connectTaskList_.Count;
    }

    /// <summary>Sends what was kept. There is no server to send to yet: it stays.</summary>
    public virtual void ExecuteAsyncConnects() { }
}
