using System.Globalization;

namespace VeltaLibrary;

/// <summary>
/// Sending requests, and the login. A request blocks its thread, which must not be the UI thread. Its error's code and text stay with
/// that thread: <see cref="Http.PopErrorText"/>.
/// </summary>
public abstract partial class VeltaBase
{
    const int LoginLines = 5;
    const int ArgumentsLine = 6;

    /// <summary>Connections that belong to one thread each.</summary>
    readonly List<ConnectObject> connects_ = [];

    readonly Lock connectsLock_ = new();

    /// <summary>Guards <see cref="loginThread_"/>; never held during a request.</summary>
    readonly object loginLock_ = new();

    Thread? loginThread_;

    /// <summary>The address for pushed messages that this run has told the server.</summary>
    string? gcmId_;

    string[] arguments_ = [];
    int[] argumentsInt_ = [];

    /// <summary>The reply to a GET, logged in first when need be.</summary>
    public static byte[]? Connect(string cgi) => Connect(cgi, null);

    /// <summary>With a body a POST.</summary>
    public static byte[]? Connect(string cgi, byte[]? send) => Connect(cgi, send, false, true) is { Length: > 0 } parts ? parts[0] : null;

    public static byte[][]? Connect(string cgi, bool split) => Connect(cgi, null, split, true);

    /// <param name="cgi">Script and query, see <see cref="MakeQuery(string, string)"/>; null only does what follows a request.</param>
    /// <param name="split">The reply is a row of parts with their lengths.</param>
    /// <exception cref="VeltaException">The server refused; the text is for the player.</exception>
    /// <exception cref="IOException">There was no usable answer, or the game is offline.</exception>
    public static byte[][]? Connect(string? cgi, byte[]? send, bool split, bool autoLogin)
    {
        var service = GetInstance();
        if (OfflineMode)
            throw new IOException("offline");
        if (autoLogin && cgi != null && !service.login_)
            service.ConnectLogin(false, false);
        byte[][]? reply = cgi == null ? null : service.HttpConnect(service.MakeUrl(cgi, send), send, true, split);
        if (autoLogin)
            service.Connected(cgi, send, split);
        return reply;
    }

    /// <summary>Sends to an address from <see cref="MakeUrl(string)"/>, without login.</summary>
    public byte[] HttpConnect(string url, byte[]? send, bool check) => HttpConnect(url, send, check, false)[0];

    public byte[][] HttpConnect(string url, byte[]? send, bool check, bool split)
    {
        // The developers' stand-in for an id is nobody's.
        if (!string.IsNullOrEmpty(Config.UID) && url.Contains(Config.UID, StringComparison.Ordinal))
            throw new InvalidOperationException("a request with the placeholder of an id");
        if (RegistConnectBatching(url, send, check, split) is { } answer)
            return answer;
        return FindConnection() is { } own ? own.Connect(url, send, check, split) : Http.Request(url, send, check, split);
    }

    /// <summary>Binds a connection to the calling thread until it is disposed.</summary>
    public ConnectObject ReadyConnection() => new(this);

    /// <summary>
    /// Tells the server who plays. The answer brings the identity of a new player, the time and the latest version. A thread that finds
    /// another one at it waits for that login.
    /// </summary>
    /// <param name="enforce">A failure is raised whatever the network level says.</param>
    /// <param name="retry">The player is asked to try again.</param>
    public virtual bool ConnectLogin(bool enforce, bool retry)
    {
        if (!BeginLogin())
            return true;
        try
        {
            return LogIn(enforce, retry);
        }
        finally
        {
            lock (loginLock_)
            {
                loginThread_ = null;
                Monitor.PulseAll(loginLock_);
            }
        }
    }

    /// <summary>The lines of the login's answer; null offline. Without a user id the server makes a new player.</summary>
    public string[]? CgiLogin(string? userid, string? c, string? pkg, string? r)
    {
        if (OfflineMode)
            return null;
        string path = "login.php" + MakeQuery("userid", userid) + MakeQuery("c", c) + MakeQuery("pkg", pkg) + MakeQuery("r", r);
        byte[]? body = null;
        OnPreConnection(ref path, ref body);
        byte[] reply = HttpConnect(MakeUrl(path, body), body, true);
        OnPostConnection(path, body, reply);
        return StringUtil.Split(StringUtil.DecodeUtf8(reply), "\n");
    }

    /// <summary>Once a run the server hears how to push messages to this device, if the device takes any.</summary>
    void RegisterForPush()
    {
        if (NotifyManager.GetInstance()?.IsPushEnable() != true || VeltaPlugin.GetGCMRegistrationId() is not { Length: > 0 } id || id == gcmId_)
            return;
        try
        {
            ConnectNotificationRegist(id);
            gcmId_ = id;
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("no messages are pushed", e);
        }
    }

    public void ConnectNotificationRegist(string gcmId)
    {
        if (!OfflineMode)
            HttpConnect(MakeUrl("notification.php" + MakeQuery("friendid", friendId_) + MakeQuery("mode", "regist") + MakeQuery("gcmid", gcmId)), null, true);
    }

    /// <summary>What a gift code holds, a line each.</summary>
    public string[] ConnectGift(string pw) =>
        OfflineMode ? [] : StringUtil.Split(StringUtil.DecodeUtf8(Connect("gift.php" + MakeQuery("pw", pw))), "\n", true);

    /// <summary>What follows a request: the device's address, counters and waiting requests go out. Their failures are no failure of the request.</summary>
    protected virtual void Connected(string? cgi, byte[]? send, bool split)
    {
        RegisterForPush();
        try
        {
            ConnectAccessCounter();
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("counters wait: " + e.Message);
        }
        ExecuteAsyncConnects();
    }

    /// <summary>Before and after the login: a game may change the request and read the whole answer.</summary>
    protected virtual void OnPreConnection(ref string url, ref byte[]? send) { }
    protected virtual void OnPostConnection(string url, byte[]? send, byte[] recv) { }

    /// <summary>The server knows the player under another friend id than before: what it was told must be told again.</summary>
    protected virtual void OnNewIdentity() { }

    internal void Register(ConnectObject connection)
    {
        lock (connectsLock_)
            connects_.Add(connection);
    }

    internal void Unregister(ConnectObject connection)
    {
        lock (connectsLock_)
            connects_.Remove(connection);
    }

    ConnectObject? FindConnection()
    {
        lock (connectsLock_)
            return connects_.Find(static connection => connection.thread_ == Thread.CurrentThread);
    }

    /// <summary>Waits for the login of another thread. False when that one did it.</summary>
    bool BeginLogin()
    {
        lock (loginLock_)
        {
            while (loginThread_ != null && loginThread_ != Thread.CurrentThread)
            {
                Monitor.Wait(loginLock_);
                if (loginThread_ == null && login_)
                    return false;
            }
            loginThread_ = Thread.CurrentThread;
            return true;
        }
    }

    bool LogIn(bool enforce, bool retry)
    {
        var process = processNow_ < processList_.Count && processList_[processNow_].Name == LoginProcess ? processList_[processNow_] : null;
        var identity = (userId_, friendId_, accountType_);
        if (!OfflineMode)
        {
            string[] lines;
            try
            {
                lines = AskLogin(retry);
            }
            catch (Exception e) when (e is not JThreadAbortException
                && !enforce && networkLevel_ < NETLEVEL_HIGH && (networkLevel_ != NETLEVEL_MIDDLE || CheckNetwork()))
            {
                Log.Info("no login: " + e.Message);
                return false;
            }
            SetSystemStartProgress(25);
            if (process != null)
                process.TaskIndex = 1;
            ReadLogin(lines);
        }
        if (accountType_ == AccountUnset)
            accountType_ = Config.DEBUG ? AccountDevelopment : AccountPublic;
        if (friendId_ != identity.friendId_)
            OnNewIdentity();
        // A player whom the server knows has nothing new to store, and the start is quicker.
        if ((userId_, friendId_, accountType_) != identity)
            Save();
        login_ = true;
        if (!OfflineMode)
            Connected(null, null, false);
        SetSystemStartProgress(50);
        if (process != null)
            process.TaskIndex = 2;
        return true;
    }

    string[] AskLogin(bool retry)
    {
        bool isRetryEnable = Http.IsRetryEnable;
        Http.IsRetryEnable |= retry;
        try
        {
            return CgiLogin(userId_, JLocale.GetDefault().GetCountry(), VeltaPlugin.GetPackageName(), "0")!;
        }
        finally
        {
            Http.IsRetryEnable = isRetryEnable;
        }
    }

    /// <summary>All is read before anything is taken over: half an answer changes nothing.</summary>
    void ReadLogin(string[] lines)
    {
        if (lines.Length < LoginLines)
            throw new InvalidDataException($"the login's answer has {lines.Length} lines");
        int latest = int.Parse(lines[0], CultureInfo.InvariantCulture);
        long time = long.Parse(lines[1], CultureInfo.InvariantCulture);
        int package = int.Parse(lines[4], CultureInfo.InvariantCulture);
        if (!int.TryParse(lines[2], CultureInfo.InvariantCulture, out _) || !int.TryParse(lines[3], CultureInfo.InvariantCulture, out _))
            throw new InvalidDataException("the login's answer holds no ids");

        (latestVersion_, userId_, friendId_, pkgId_) = (latest, lines[2], lines[3], package);
        ClockTime.SetTime(time, ClockStep);
        if (lines.Length <= ArgumentsLine)
            return;
        arguments_ = lines[ArgumentsLine].Split(',');
        argumentsInt_ = Array.ConvertAll(arguments_, ReadArgument);
    }

    static int ReadArgument(string text)
    {
        if (int.TryParse(text, CultureInfo.InvariantCulture, out int value))
            return value;
        return text.StartsWith("0x", StringComparison.Ordinal) && int.TryParse(text[2..], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out value) ? value : 0;
    }
}
