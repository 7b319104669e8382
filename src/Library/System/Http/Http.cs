/*
 * Runs requests on the calling thread and remembers, for each thread, the connection of its last
 * one. Request gets the thread's entry from MakeHttp, busy and with a fresh HttpObject; afterwards
 * it marks the entry idle but leaves it in the list, so the error getters can still read what went
 * wrong. The Connect that returns blocks turns an exception into null, and the caller then asks
 * for the code or text on the same thread. The list is ordered by last use, newest first; lock_
 * guards it and the busy flags.
 */
namespace VeltaLibrary;

/// <summary>Requests of worker threads. Each thread finds the error of its own last request here.</summary>
public static class Http
{
    public const int HTTP_OK = 0;
    public const int HTTP_NOMYMENU = -1;
    public const int HTTP_NG = -98;
    public const int HTTP_PERMISSION = -99;

    const int MaxThreads = 20;

    sealed class HttpThread(Thread thread)
    {
        public readonly Thread thread_ = thread;
        public HttpObject http_ = NewConnection();
        public bool connect_;
    }

    static readonly Lock lock_ = new();
    static readonly List<HttpThread> httpThreads_ = [];

    /// <summary>Whether requests made here ask the player to try again.</summary>
    public static bool IsRetryEnable { get; set; }

    /// <summary>The reply's blocks, or null when the request failed.</summary>
    public static byte[][]? Connect(string url, byte[]? send, bool check, bool split)
    {
        try
        {
            return Request(url, send, check, split);
        }
        catch (Exception e)
        {
            Log.Info("no answer", e);
            return null;
        }
    }

    /// <summary>The reply's blocks. Raises what went wrong, and keeps it for the thread.</summary>
    internal static byte[][] Request(string url, byte[]? send, bool check, bool split)
    {
        var entry = MakeHttp();
        try
        {
            if (Config.DEBUG && JThread.IsUIThread)
                VeltaPlugin.ShowToast("UIスレッドで通信が行われました。\niOS版ではフリーズします。\n" + HttpObject.Mask(url), 0);
            return entry.http_.Connect(url, send, check, split);
        }
        finally
        {
            lock (lock_)
            {
                httpThreads_.Remove(entry);
                httpThreads_.Insert(0, entry);
                entry.connect_ = false;
            }
        }
    }

    /// <summary>The whole reply. Raises an error when the request failed.</summary>
    public static byte[] Connect(string url, byte[]? send, bool check) =>
        (Connect(url, send, check, false) ?? throw new IOException("the request failed: " + GetErrorCode()))[0];

    public static int GetErrorCode() => GetHttp()?.http_.GetErrorCode() ?? HTTP_OK;
    public static string GetErrorText() => GetHttp()?.http_.GetErrorText() ?? "";
    /// <summary>
    /// A null from the connection is passed on; the empty string means that the list has no entry.
    /// </summary>
    public static string? GetErrorText2() => GetHttp() is { } entry ? entry.http_.GetErrorText2() : "";
    public static string? GetErrorUrl() => GetHttp() is { } entry ? entry.http_.GetErrorUrl() : "";
    /// <summary>
    /// Popping resets the code: after a failure with -98, the first call returns -98 and the next
    /// 0.
    /// </summary>
    public static int PopErrorCode() => GetHttp()?.http_.PopErrorCode() ?? HTTP_OK;
    public static string PopErrorText() => GetHttp()?.http_.PopErrorText() ?? "";
    public static string? PopErrorUrl() => GetHttp() is { } entry ? entry.http_.PopErrorUrl() : "";

    /// <summary>Ends every running request.</summary>
    public static void Interrupt()
    {
        lock (lock_)
            foreach (var entry in httpThreads_)
                if (entry.connect_)
                    entry.http_.Interrupt();
    }

    public static string GetHttpsUrl(string url)
    {
        if (!Config.HTTPS)
            return url;
        foreach (string[] pair in Config.HTTP_TO_HTTPS)
            url = url.Replace(pair[0], pair[1], StringComparison.Ordinal);
        return url.Replace("http://", "https://", StringComparison.Ordinal);
    }

    internal static void Reset()
    {
        ServerRest.Reset();
        lock (lock_)
            httpThreads_.Clear();
    }

    static HttpObject NewConnection() => new(IsRetryEnable) { SparesSilentServers = true };

    static HttpThread MakeHttp()
    {
        lock (lock_)
        {
            var thread = Thread.CurrentThread;
            var entry = httpThreads_.Find(e => e.thread_ == thread) ?? new HttpThread(thread);
            httpThreads_.Remove(entry);
            httpThreads_.Insert(0, entry);
            // The last idle entry is the one longest unused, so its error is forgotten first. Busy
            // entries stay: with 20 other requests running, the list grows to 21.
            if (httpThreads_.Count > MaxThreads && httpThreads_.FindLastIndex(e => e != entry && !e.connect_) is var idle and >= 0)
                httpThreads_.RemoveAt(idle);
            // A new connection drops the errors of the thread's previous request and takes up the
            // current IsRetryEnable.
            entry.http_ = NewConnection();
            entry.connect_ = true;
            return entry;
        }
    }

    static HttpThread? GetHttp()
    {
        // A thread without an entry of its own gets the most recently used idle one, else the
        // newest busy one; null means an empty list.
        lock (lock_)
            return httpThreads_.Find(e => e.thread_ == Thread.CurrentThread)
                ?? httpThreads_.Find(e => !e.connect_)
                ?? httpThreads_.FirstOrDefault();
    }
}
