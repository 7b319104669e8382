namespace Town;

/// <summary>
/// The first screen: loads or recovers the system save, then the master tables and the first sounds. The online service starts on a
/// worker; without it the game goes on offline.
/// </summary>
public partial class BootForm : MyFormBase, JRunnable
{
    public const int STATE_BOOT = 0;
    public const int STATE_LOAD = 1;
    public const int STATE_REGIST = 2;
    public const int STATE_ERROR = 3;
    public const int STATE_FINISH = 4;

    public const int RESLOAD_SEB_INDICATOR = 0;
    public const int RESLOAD_SEB_STR = 1;

    const string Pictures = "load.dat";
    const string FirstSounds = "snd_first.inf";
    const int ResourceFormat = 3;
    const int LoadSteps = 35;
    const int OldDevice = 17;
    const int ReducedResolution = 75;
    const int VersionWithNewMenu = 137;
    const int NewMenu = 13;
    const int FastFps = 120;
    const int KeyRepeatFrames = 10;
    const int DoublePressFrames = 4;
    const int NewsMillis = 10_000;

    volatile int state_;
    int frame_;
    int loop_;
    int loadMax_;
    int loadCnt_;
    volatile JThread? th_;

    /// <summary>What keeps the game from starting. Once set, no later step of the worker hides it.</summary>
    volatile Exception? e_;

    ResourceManager? resLoad_;
    bool firstBoot_;
    bool congestion_;
    int congestionCnt_;
    float realtime_;

    public BootForm() : base(AppData.FORMID_BOOT) => realtime_ = Now();

    TitleForm Title => (TitleForm)apdat_.frmTitle_!;

    static float Now() => JSystem.CurrentTimeMillis() % 100_000_000 / 1000f;

    internal int State => e_ != null ? STATE_ERROR : state_;
    internal bool IsWorking => th_ != null;

    public override bool Init()
    {
        base.Init();
        SetSoftLabel(0, 0, -1, -1);
        e_ = null;
        (frame_, loop_, loadMax_, loadCnt_) = (0, 0, 0, 0);
        (congestion_, congestionCnt_) = (false, 0);
        ChangeState(STATE_BOOT);
        try
        {
            firstBoot_ = new SaveRecovery(apdat_).LoadSystem() == SaveRecovery.Result.None;
        }
        catch (Exception e)
        {
            // Nothing can be written here: the player must know before playing a town that is never saved.
            Fail(e);
            return true;
        }
        StartService();
        SetDefaults();
        LoadPictures();
        th_ = new JThread(this);
        th_.Start();
        SetVolume(SoundBase.TYPE_BGM, apdat_.GetSysSaveI(AppData.SYSSAVEI_BGM_LEVEL));
        SetVolume(SoundBase.TYPE_SE, apdat_.GetSysSaveI(AppData.SYSSAVEI_SE_LEVEL));
        SoundPlayer.GetInstance().ReflectVolumeAndMute();
        Title.LoadingInit();
        app_?.SetOrientation(apdat_.GetSysSaveI(AppData.SYSSAVEI_SCREEN_ORIENTATION));
        if (apdat_.GetSysSaveI(AppData.SYSSAVEI_SCREEN) == 0)
            ShowFullScreen(true);
        try
        {
            Load();
            apdat_.SaveSystem();
        }
        catch (Exception e)
        {
            Fail(e);
        }
        foreach (int label in (int[])[AppData.SOFT_MODORU, AppData.SOFT_CLOSE, AppData.SOFT_SKIP])
        {
            canvas_.RegistBackSoftLabel(AppData.softLabels_[label]);
            canvas_.RegistBackSoftLabel(LT(AppData.softLabels_[label]));
        }
        return true;
    }

    void Fail(Exception e)
    {
        Log.Info(e);
        e_ ??= e;
    }

    void StartService()
    {
        // The one gate: without a server nothing is asked, sent or waited for.
        VeltaBase.SetOfflineMode(Config.HOST_SERVICE.Length == 0);
        try
        {
            VeltaService.GetInstance().Init(
                AppData.APPLI_VERSION, Config.HOST_SERVICE_DEV, Config.HOST_SERVICE, apdat_.sysSave_.bins![AppData.SYSSAVEB_VELTA_SERVICE], VeltaBase.NETLEVEL_HIGH);
        }
        catch (Exception e)
        {
            Log.Info("service not ready", e);
        }
    }

    void SetDefaults()
    {
        canvas_.SetKeyRepeatInterval(KeyRepeatFrames);
        canvas_.SetKeyDoubleInterval(DoublePressFrames);
        Graphics.SetOutlineQuality(1);
        Graphics.SetOutlineWidth(0.5f);
        int version = apdat_.GetSysSaveI(AppData.SYSSAVEI_VER);
        apdat_.InitImageAtlas(version < AppData.APPLI_VERSION);
        if (version <= VersionWithNewMenu)
            apdat_.SetMenuNewState(NewMenu, true);
        if (VeltaPlugin.GetSDK() <= OldDevice)
            app_?.SetResolutionScaleRatio(ReducedResolution);
        Config.ADMOB_ENABLE = MyConfig.ADMOB_ENABLE = false;
    }

    /// <summary>The loading display; without its pictures the start goes on all the same.</summary>
    void LoadPictures()
    {
        try
        {
            resLoad_?.Dispose();
            resLoad_ = null;
            if (Storage.Read(Storage.MEDIA_RESOURCE, false, Pictures) is not { } data)
                return;
            var pictures = new ResourceManager();
            pictures.Load(data, ResourceFormat);
            resLoad_ = pictures;
        }
        catch (Exception e)
        {
            Log.Info("no loading display", e);
        }
    }

    void ChangeState(int state)
    {
        state_ = state;
        frame_ = 0;
    }

    void Load()
    {
        loadMax_ = LoadSteps;
        loadCnt_ = 0;
        LoadSounds();
        loadCnt_++;
        apdat_.LoadXls(ref loadCnt_);
        loadCnt_++;
    }

    /// <summary>The title's music and the click. A game without sound can still be played.</summary>
    void LoadSounds()
    {
        try
        {
            apdat_.resSound_?.Dispose();
            var sounds = new ResourceManager(null, null, FirstSounds, null, null, null, null);
            apdat_.resSound_ = sounds;
            sounds.Load("sound", ResourceFormat);
            if (SoundAt(sounds, AppData.RESSOUND_SND_BGM_TITLE) is { } music)
            {
                music.SetSoundType(SoundBase.TYPE_BGM);
                music.SetLoop(SoundBase.LOOP_INFINITY);
            }
            SoundAt(sounds, AppData.RESSOUND_SND_SE_CLICK_LOW)?.SetSoundType(SoundBase.TYPE_SE);
            apdat_.PlayBgm(AppData.RESSOUND_SND_BGM_TITLE);
        }
        catch (Exception e)
        {
            Log.Info("no sound", e);
        }
    }

    static SoundBase? SoundAt(ResourceManager sounds, int number) => number < sounds.sound.Length ? sounds.sound[number] : null;

    /// <summary>The worker: everything that may have to wait for a server.</summary>
    public void Run()
    {
        try
        {
            WindowKinds.Prepare();
            if (apdat_.GetSysSaveI(AppData.SYSSAVEI_VER) < AppData.APPLI_VERSION)
            {
                apdat_.SetSysSaveI(AppData.SYSSAVEI_VER, AppData.APPLI_VERSION);
                apdat_.SaveSystem();
            }
            if (firstBoot_)
                ChangeState(STATE_REGIST);
            ChangeState(STATE_LOAD);
            GoOnline();
            ChangeState(STATE_FINISH);
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Fail(e);
        }
        finally
        {
            th_ = null;
        }
    }

    static void GoOnline()
    {
        Try("no news", GetNews);
        Try("offline", VeltaService.GetInstance().Start);
        Try("nothing to recommend", Recommend);
    }

    /// <summary>The player waits for the title: last week's news are better than late ones.</summary>
    static void GetNews()
    {
        using var connection = VeltaService.GetInstance().ReadyConnection();
        connection.TimeoutMillis = NewsMillis;
        NewsForm.GetInstance().GetNewsData();
    }

    /// <summary>One of the maker's other games, when there are any.</summary>
    static void Recommend()
    {
        var lineup = MyLineup.GetInstance();
        lineup.Start();
        if (lineup.CheckShowableLineup())
            VeltaService.WaitFor(new LineupForm());
    }

    /// <summary>The game starts without it, too.</summary>
    static void Try(string failure, Action step)
    {
        try
        {
            step();
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info(failure, e);
        }
    }

    public override bool Update()
    {
        base.Update();
        if (e_ != null)
            GiveUp(e_);
        if (state_ == STATE_FINISH)
        {
            formMan_.ChangeCurrentForm(apdat_.frmTitle_!, false);
            return true;
        }
        frame_ = (frame_ + 1) % int.MaxValue;
        formMan_.tagFps_ = FastFps;
        MoveScenery(Now());
        return true;
    }

    void GiveUp(Exception e)
    {
        try
        {
            if (apdat_.sysSave_ != null)
                apdat_.AddErrorLog("e:" + e + "\n");
        }
        catch (Exception unwritten)
        {
            Log.Info(unwritten);
        }
        throw new InvalidOperationException(LT("ｴﾗｰｺｰﾄﾞ:loadCnt_=<0>", loadCnt_), e);
    }

    public override bool Finish()
    {
        base.Finish();
        resLoad_?.Dispose();
        resLoad_ = null;
        return true;
    }
}
