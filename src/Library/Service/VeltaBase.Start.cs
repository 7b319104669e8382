namespace VeltaLibrary;

/// <summary>Set-up of the service and its start-up processes.</summary>
public abstract partial class VeltaBase
{
    const string LoginProcess = "login";
    const string AppListProcess = "applist";
    const string OwnProcess = "start";
    const string EndProcess = "end";
    const int NetworkPause = 500;

    /// <summary>Progress of the system's start and of the game's, each from 0 to 100.</summary>
    readonly int[] prgStart_ = new int[2];

    List<StartProcess> processList_ = [];
    int processNow_;
    bool processProgressOn_;

    public void AddStartProcess(string name) => AddStartProcess(name, 1, 1);
    public void AddStartProcess(string name, int taskCount) => AddStartProcess(name, taskCount, taskCount);
    public void AddStartProcess(string name, int taskCount, int weight) => processList_.Add(new StartProcess(name, taskCount, weight));

    public void SetSystemStartProgress(int progress) => prgStart_[0] = Math.Max(prgStart_[0], Math.Min(progress, 100));
    public void SetOnStartProgress(int progress) => prgStart_[1] = Math.Max(prgStart_[1], Math.Min(progress, 100));

    /// <summary>One-time set-up with the stored record, or null for none.</summary>
    public void Init(int ver, string devHost, string pubHost, byte[]? data, int networkLevel)
    {
        if (init_)
            return;
        bool reset = PlayerPrefs.GetInt(PREF_RESET, 0) == 1;
        pubHost_ = publicHost_ = pubHost;
        developHost_ = devHost;
        Finish();
        appliVersion_ = ver;
        networkLevel_ = networkLevel;
        accountType_ = AccountUnset;
        accessCounter_ = [];
        userCounter_ = [];
        prgStart_[0] = 0;

        processNow_ = 0;
        processProgressOn_ = false;
        processList_ = [];
        AddStartProcess(LoginProcess, 2);
        AddStartProcess(AppListProcess);
        AddStartProcess(OwnProcess);
        int own = processList_.Count;
        OnInit();
        processProgressOn_ = processList_.Count != own;
        AddStartProcess(EndProcess);

        LoadAppList();
        Load(reset ? null : data);
        bool isDevelopment = accountType_ == AccountDevelopment || accountType_ != AccountPublic && Config.DEBUG;
        if (!OfflineMode && isDevelopment != Config.DEBUG && !TellOtherServer(ref isDevelopment))
        {
            IApplication.GetCurrentApp()?.Terminate();
            init_ = true;
            return;
        }
        host_ = NormalHost(isDevelopment ? devHost : pubHost);

        // They are saved with the rest, below.
        if (startCount_ == 0)
            AccessCounter(ACCESSCOUNT_COMMON, "first_boot", 1, save: false);
        AccessCounter(ACCESSCOUNT_COMMON, "boot", 1, save: false);
        if (startCount_ != int.MaxValue)
            startCount_++;
        init_ = true;
        Save();
        if (reset)
        {
            PlayerPrefs.DeleteKey(PREF_RESET);
            PlayerPrefs.Save();
        }
    }

    /// <summary>Runs the start-up processes that are left. One that fails is the first of the next try.</summary>
    public void Start()
    {
        if (!init_)
            throw new InvalidOperationException("VeltaServiceが初期化されていません");
        if (start_)
            return;
        Array.Clear(prgStart_);
        if (Config.DEBUG)
            WarnOfHost();
        bool isReachable = OfflineMode || networkLevel_ == NETLEVEL_LOW || WaitForNetwork();
        for (; processNow_ < processList_.Count; processNow_++)
        {
            switch (processList_[processNow_].Name)
            {
                case LoginProcess:
                    if (isReachable)
                        TryLogin();
                    SetSystemStartProgress(50);
                    break;
                case AppListProcess:
                    if (login_)
                        UpdateAppList();
                    SetSystemStartProgress(100);
                    break;
                case OwnProcess:
                    OnStart();
                    break;
                case EndProcess:
                    prgStart_[1] = 100;
                    start_ = true;
                    AnalyticsTracker.DispatchPageView();
                    break;
                case var name:
                    OnStart(name);
                    break;
            }
        }
    }

    /// <summary>The first login. Without it the game starts all the same: a later request logs in.</summary>
    void TryLogin()
    {
        try
        {
            ConnectLogin(false, retry: networkLevel_ == NETLEVEL_HIGH || networkLevel_ == NETLEVEL_MIDDLE && !CheckNetwork());
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("no login: " + e.Message);
        }
    }

    /// <summary>Asks the player to mend the connection. False when that is not to be.</summary>
    bool WaitForNetwork()
    {
        bool japanese = Language.Japanese();
        for (bool isFirst = true; !CheckNetwork(); isFirst = false)
        {
            if (!isFirst)
                JThread.Sleep(NetworkPause);
            var dialog = new Dialog(Config.GUI_DIALOG ? Dialog.DIALOG_ERROR : Dialog.DIALOG_YESNO, japanese ? "接続確認" : "Connection");
            dialog.SetText(japanese
                ? "ネットワークが検出されませんでした。\n電波が無いか、通信が許可されていない可能性があります。"
                : "Network was not detected. \nOr radio waves do not, there is a possibility that the communication is not permitted.");
            if (!Config.GUI_DIALOG)
                dialog.SetButtons((japanese ? "再接続,中止" : "Retry,Cancel").Split(','));
            if (dialog.ShowSelection() != Dialog.BUTTON_YES || Config.GUI_DIALOG)
                return false;
        }
        return true;
    }

    public int GetStartProgress()
    {
        if (!processProgressOn_)
            return (prgStart_[0] + prgStart_[1]) / 2;
        int all = 0, done = 0;
        for (int i = 0; i < processList_.Count; i++)
        {
            var process = processList_[i];
            all += process.Weight;
            if (i < processNow_)
                done += process.Weight;
            else if (i == processNow_)
                done += Numeric.Div(process.Weight * process.TaskIndex, process.TaskCount);
        }
        return Numeric.Div(done * 100, all);
    }

    /// <summary>Makes the next set-up ignore the stored record.</summary>
    public void Reset()
    {
        PlayerPrefs.SetInt(PREF_RESET, 1);
        PlayerPrefs.Save();
    }

    public void Restart() => Restart("");

    /// <summary>Starts anew as another player, or as a new one.</summary>
    public void Restart(string userId)
    {
        bool wasInit = init_;
        ExecuteAsyncConnects();
        Reset();
        if (!wasInit)
            return;
        init_ = start_ = login_ = false;
        (userId_, friendId_, netUserId_, flag_) = (userId, "", "", 0);
        UiThread.Run(() => Init(appliVersion_, developHost_ ?? "", publicHost_ ?? "", null, networkLevel_));
        Start();
        Save();
    }

    /// <summary>Lets the next <see cref="Init"/> run in full: its record may be another player's.</summary>
    public void Reboot() => init_ = start_ = login_ = false;

    static string NormalHost(string host)
    {
        if (host.Length == 0)
            return "";
        string address = host.StartsWith("http", StringComparison.Ordinal) ? host : "http://" + host;
        return Http.GetHttpsUrl(address.EndsWith('/') ? address : address + "/");
    }
}
