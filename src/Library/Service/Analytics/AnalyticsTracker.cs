using System.Globalization;

namespace VeltaLibrary;

/// <summary>
/// Hits that a collector has still to get, from earlier runs too. Each is a whole address; a worker sends them one after the other. Without a
/// collector in the settings it does nothing.
/// </summary>
public static partial class AnalyticsTracker
{
    public const string ANALYTICS_KEY = "_AnalyticsTracker";

    const string FormatMark = "1";

    static readonly Lock lock_ = new();
    static readonly List<AnalyticsData> analyticsBuffer_ = [];
    static JThread? thread_;
    static bool isSetup_;

    sealed record AnalyticsData(string Url, long Date)
    {
        /// <summary>Failed attempts so far.</summary>
        public int Retry { get; set; }
    }

    /// <summary>Once a run.</summary>
    public static void Setup()
    {
        if (isSetup_ || !AnalyticsSender.HasCollector)
            return;
        isSetup_ = true;
        string stored = PlayerPrefs.GetString(ANALYTICS_KEY);
        if (stored.Length == 0)
            Save();
        else if (Restore(stored[FormatMark.Length..]))
            DispatchPageView();
    }

    /// <summary>Sends what waits, unless that is being done.</summary>
    public static void DispatchPageView()
    {
        lock (lock_)
        {
            if (!isSetup_ || analyticsBuffer_.Count == 0 || thread_ is not null)
                return;
            thread_ = new JThread(Send);
        }
        thread_.Start();
    }

    public static void Save()
    {
        if (!isSetup_)
            return;
        string text;
        lock (lock_)
            text = FormatMark + string.Join('\n', analyticsBuffer_.Select(static hit => string.Create(CultureInfo.InvariantCulture, $"{hit.Url}\t{hit.Retry}\t{hit.Date}")));
        UiThread.Run(() => PlayerPrefs.SetString(ANALYTICS_KEY, text));
    }

    internal static bool IsSending
    {
        get
        {
            lock (lock_)
                return thread_ is not null;
        }
    }

    internal static void ResetForTests()
    {
        lock (lock_)
            analyticsBuffer_.Clear();
        isSetup_ = false;
    }

    /// <returns>False when a line is damaged; those before it count.</returns>
    static bool Restore(string text)
    {
        foreach (string line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            if (line.Split('\t') is not [var url, var retry, var date]
                || !int.TryParse(retry, CultureInfo.InvariantCulture, out int attempts) || !long.TryParse(date, CultureInfo.InvariantCulture, out long time))
            {
                return false;
            }
            lock (lock_)
                analyticsBuffer_.Add(new(url, time) { Retry = attempts });
        }
        return true;
    }

    static void Send()
    {
        while (Next() is { } hit)
        {
            bool isSent = true;
            try
            {
                // Settings can be edited: nothing goes to another address than the collector's.
                if (hit.Url.StartsWith(Config.ANALYTICS_COLLECTOR, StringComparison.Ordinal))
                    new HttpObject(false).Connect(hit.Url, null, false);
            }
            catch (Exception e) when (e is not JThreadAbortException)
            {
                Log.Info("a page view waits", e);
                isSent = false;
            }
            lock (lock_)
            {
                if (isSent)
                    analyticsBuffer_.Remove(hit);
                else
                    hit.Retry++;
            }
            Save();
            if (!isSent)
                break;
        }
        lock (lock_)
            thread_ = null;
    }

    static AnalyticsData? Next()
    {
        lock (lock_)
            return analyticsBuffer_.FirstOrDefault();
    }
}
