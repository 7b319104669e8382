namespace Town;

public sealed partial class SeasonSystem : JRunnable
{
    public const int SEASON_RES_TYPE_CHIP = 0;
    public const int SEASON_RES_TYPE_NATURE = 1;
    public const int SEASON_RES_TYPE_BUILD = 2;
    const int SEASON_RES_TYPE_END = 3;

    public const int THREAD_STATE_NONE = 0;
    public const int THREAD_STATE_EXE = 1;
    public const int THREAD_STATE_FINISH = 2;

    /// <summary>What loading may take of one frame while the player goes on playing, in milliseconds.</summary>
    const int FrameShare = 4;

    // By kind, then by season. The pictures of spring give the folder its number.
    static readonly int[][] resources_ =
    [
        [AppData.RSRES_CHIP, AppData.RSRES_CHIP_SUMMAR, AppData.RSRES_CHIP_FALL, AppData.RSRES_CHIP_WINTWER],
        [AppData.RSRES_NATURE, AppData.RSRES_NATURE_SUMMAR, AppData.RSRES_NATURE_FALL, AppData.RSRES_NATURE_WINTWER],
        [AppData.RSRES_BUILDING, AppData.RSRES_BUILDING_SUMMAR, AppData.RSRES_BUILDING_FALL, AppData.RSRES_BUILDING_WINTWER],
    ];

    /// <summary>Only one worker loads at a time, also when another town has been opened meanwhile.</summary>
    static readonly Lock LockObject_ = new();

    volatile JThread? th_;
    int seasonOfWorker_;

    public volatile int threadState;

    public bool IsLoading() => th_ is not null || threadState != THREAD_STATE_NONE;

    /// <summary>The number of the folder with the pictures of a season, or −1.</summary>
    public static int GetSeasonResource(int kind, int season) =>
        (uint)kind < SEASON_RES_TYPE_END && (uint)season < SEASON_END ? resources_[kind][season] : -1;

    /// <summary>Changes the pictures while a town is opened.</summary>
    /// <param name="sync">They are there on return. Then the caller's thread does the loading, so that the screen of a waiting player moves on.</param>
    public void ChangeResourceManagerExe(int season, bool sync)
    {
        currentSeasonResouce_ = season;
        if (sync)
            ChangeNow(season);
        else
            IApplication.GetCurrentApp()!.RunOnUiThread(() => ChangeNow(season), false);
    }

    void StartWorker(int season)
    {
        if (IsLoading())
            return;
        seasonOfWorker_ = season;
        threadState = THREAD_STATE_EXE;
        var worker = new JThread(this);
        th_ = worker;
        worker.Start();
    }

    public void Run()
    {
        try
        {
            lock (LockObject_)
            {
                int share = ResourceManager.YieldTime;
                ResourceManager.YieldTime = FrameShare;
                try
                {
                    ChangeNow(seasonOfWorker_);
                }
                finally
                {
                    ResourceManager.YieldTime = share;
                }
            }
        }
        finally
        {
            threadState = THREAD_STATE_FINISH;
            th_ = null;
        }
    }

    /// <summary>When anything fails, the town keeps the pictures that it has.</summary>
    void ChangeNow(int season)
    {
        var folders = new ResourceManager?[SEASON_RES_TYPE_END];
        try
        {
            for (int kind = 0; kind < folders.Length; kind++)
                folders[kind] = AppData.OpenFolder(GetSeasonResource(kind, season));
            if (IApplication.GetCurrentApp() is { } app)
                app.RunOnUiThread(() => Exchange(folders, season), true);
            else
                Exchange(folders, season);
        }
        catch (Exception error) when (error is not JThreadAbortException)
        {
            Log.Error($"The pictures of season {season} could not be loaded.", error);
            foreach (var folder in folders)
                folder?.Dispose();
            currentSeasonResouce_ = shownSeason_;
        }
    }

    /// <summary>Runs between two frames: none is drawn with a folder that is gone.</summary>
    static void Exchange(ResourceManager?[] folders, int season)
    {
        for (int kind = 0; kind < folders.Length; kind++)
        {
            int id = resources_[kind][SEASON_SPRING];
            var old = apdat_.GetResourceManager(id);
            apdat_.RemoveImageAnimation(id);
            apdat_.SetRecourceManager(id, folders[kind]);
            folders[kind] = null;
            old?.Dispose();
        }
        shownSeason_ = season;
        if (world.HasSystem(typeof(AnimationSystem)))
            world.GetSystem<AnimationSystem>().CheckResourceManagers();
        apdat_.ReloadImageAnimation();
        apdat_.frmGame_?.UpdateStaticRender(1);
    }
}
