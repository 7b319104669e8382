namespace VeltaLibrary;

/// <summary>
/// The root of the online service: the player's identity on the server, the access counters, the requests kept for later, and the start-up
/// processes whose progress the boot screen shows. It keeps itself in the system save and a small part in each game save.
/// </summary>
public abstract partial class VeltaBase
{
    public const int NETLEVEL_LOW = 0;
    public const int NETLEVEL_MIDDLE = 1;
    public const int NETLEVEL_HIGH = 2;

    public const string PREF_RESET = "_vs_reset";

    const int AccountUnset = -1;
    const int AccountDevelopment = 0;
    const int AccountPublic = 1;

    /// <summary>Bits 0 to 15 of the flag word outlive a new game; the others belong to the current one.</summary>
    const int SystemFlags = 0xFFFF;

    static VeltaBase? dummy_;

    /// <summary>The service in use, set by the game's own class.</summary>
    protected static VeltaBase? instance_;

    public int reserveSave;
    public bool reserveSaveEnable = true;
    public string host_ = "";
    public string? pubHost_;
    public int appliVersion_;
    public int latestVersion_;
    public string userId_ = "";
    public string friendId_ = "";
    public int pkgId_ = -1;
    public int networkLevel_;
    public bool login_;
    public int startCount_;
    public bool init_;
    public bool start_;
    public int accountType_ = AccountUnset;
    public string netUserId_ = "";
    public string? publicHost_;
    public string? developHost_;

    protected int flag_;
    bool isPlaying_;

    /// <summary>Offline, nothing is sent: requests fail at once, and so does all that would wait for one. The login completes at once.</summary>
    public static bool OfflineMode { get; private set; }

    public static bool IsUpdateAppList { get; set; } = true;
    public static bool IsUpdateLineup { get; set; } = true;

    /// <summary>The registered service, or one that does nothing until the game registers its own.</summary>
    public static VeltaBase GetInstance() => instance_ ?? (dummy_ ??= new VeltaDummy());

    public static void SetOfflineMode(bool offline)
    {
        OfflineMode = offline;
        IsUpdateAppList = IsUpdateLineup = !offline;
    }

    /// <summary>Whether a server can be within reach: a network is there, or the server is on this machine.</summary>
    public bool CheckNetwork() =>
        Uri.TryCreate(host_, UriKind.Absolute, out var server) && server.IsLoopback || System.Net.NetworkInformation.NetworkInterface.GetIsNetworkAvailable();

    /// <summary>The server has not answered lately: an empty answer means nothing.</summary>
    public bool IsServerSilent => ServerRest.IsResting(Http.GetHttpsUrl(host_));

    public bool IsInit() => init_;
    public bool IsStart() => start_;
    public bool IsLogin() => login_;
    public bool IsGamePlaying() => isPlaying_;

    public string GetUserId() => userId_;
    public string GetNetUserId() => netUserId_;
    public string GetFriendId() => friendId_;
    public int GetUserIdInt() => userId_ == null ? -1 : int.Parse(userId_, System.Globalization.CultureInfo.InvariantCulture);
    public int GetFriendIdInt() => friendId_ == null ? -1 : int.Parse(friendId_, System.Globalization.CultureInfo.InvariantCulture);
    public int GetNetUserIdInt() => CheckNetUserId() ? int.Parse(netUserId_, System.Globalization.CultureInfo.InvariantCulture) : -1;
    public bool CheckUserId() => !string.IsNullOrEmpty(userId_);
    public bool CheckFriendId() => !string.IsNullOrEmpty(friendId_);
    public bool CheckNetUserId() => !string.IsNullOrEmpty(netUserId_);
    public void SetNetUserId(string id) => netUserId_ = id;
    public int GetPackageId() => pkgId_;
    public int GetStartCount() => startCount_;
    public int GetAppliVersion() => appliVersion_;
    public int GetLatestVersion() => latestVersion_ != 0 ? latestVersion_ : appliVersion_;

    public bool Check(int bit) => (flag_ & bit) != 0;
    public void On(int bit) => flag_ |= bit;
    public void Off(int bit) => flag_ &= ~bit;

    /// <summary>Asks for a save: of everything, or of the system save only. A request is never lowered.</summary>
    public void SetReserveSave(bool all) => reserveSave = Math.Max(reserveSave, all ? 2 : 1);

    public void SetReserveSaveEnable(bool enable) => reserveSaveEnable = enable;

    /// <summary>Notifications are for the time in which the player is elsewhere.</summary>
    public void SetGameState(bool playing)
    {
        if (playing == isPlaying_)
            return;
        if (!playing)
            NotifyManager.GetInstance()?.DoNotify();
        isPlaying_ = playing;
        if (playing)
            NotifyManager.GetInstance()?.DoCancel();
    }

    // Hooks of the game's own class.
    protected virtual void OnInit() { }
    protected virtual void OnStart() { }
    protected virtual void OnStart(string processName) { }
    protected virtual void OnLoad(InputStream stream) { }
    protected virtual void OnWrite(OutputStream os) { }
    protected virtual void OnNewGame(bool take) { }
    protected virtual void OnLoadGame(InputStream stream) { }
    protected virtual void OnWriteGame(OutputStream os) { }

    public virtual void Finish() => start_ = false;

    /// <summary>Runs in every frame.</summary>
    public virtual void Update() => UpdateBackupReserve();

    /// <summary>Stores the system save, which asks for <see cref="Write"/>.</summary>
    public abstract void Save();

    public abstract void SaveAll();

    public virtual bool HandleActivityResult(int requestCode, int resultCode, object? data) => false;
    public virtual void OnSaveGameBegin() { }
    public virtual void OnSaveGameEnd() { }

}
