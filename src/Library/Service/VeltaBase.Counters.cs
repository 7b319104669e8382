/*
 * Adds up counts by name in two lists, and Connected later has each list's totals sent as one
 * comma-separated value. The lock guards changes to the lists but is not held during a request, so
 * counting can go on meanwhile.
 */
namespace VeltaLibrary;

/// <summary>Access counters: how often something happened since the server was last told.</summary>
public abstract partial class VeltaBase
{
    public const int ACCESSCOUNT_COMMON = 0;
    public const int ACCESSCOUNT_USER = 1;

    /// <summary>The record holds no more names of one type; later ones are not counted.</summary>
    const int CounterMax = sbyte.MaxValue;

    readonly Lock counterLock_ = new();
    protected List<AccessCount> accessCounter_ = [];
    protected List<AccessCount> userCounter_ = [];

    public void AccessCounter(int type, string name) => AccessCounter(type, name, 1, true);
    public void AccessCounter(int type, string name, long up) => AccessCounter(type, name, up, true);

    public void AccessCounter(int type, string name, long up, bool save)
    {
        lock (counterLock_)
            Count(type == ACCESSCOUNT_COMMON ? accessCounter_ : userCounter_, name, up);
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

    /// <summary>Tells the server. What it did not take is counted on.</summary>
    public virtual void ConnectAccessCounter()
    {
        if (!login_ || OfflineMode)
            return;
        // If this throws, the user counters are not sent and stay in their list.
        SendCounters(ref accessCounter_, values => "counter.php" + MakeQuery("values", values) + MakeQuery("pkg", VeltaPlugin.GetPackageName()));
        SendCounters(ref userCounter_, static values => "user_counter.php" + MakeQuery("values", values));
    }

    void SendCounters(ref List<AccessCount> counters, Func<string, string> makePath)
    {
        List<AccessCount> sent;
        lock (counterLock_)
        {
            if (counters.Count == 0)
                return;
            // The ref parameter swaps the field itself, so new counts land in the fresh list and
            // the old one can be joined without the lock.
            sent = counters;
            counters = [];
        }
        try
        {
            // Connect would run Connected and so enter ConnectAccessCounter again.
            HttpConnect(MakeUrl(makePath(string.Join(',', sent))), null, true);
        }
        catch
        {
            lock (counterLock_)
            {
                // Three unsent and one counted meanwhile make four; the unsent names keep their
                // places when the list is full.
                foreach (var counter in counters)
                    Count(sent, counter.name_, counter.value_);
                counters = sent;
            }
            throw;
        }
        Save();
    }

    /// <summary>
    /// Callers hold counterLock_. At 127 names a known one still grows.
    /// </summary>
    static void Count(List<AccessCount> counters, string? name, long up)
    {
        if (counters.Find(entry => entry.name_ == name) is { } counter)
            counter.value_ += up;
        else if (counters.Count < CounterMax)
            counters.Add(new AccessCount(name, up));
    }
}
