namespace Town;

/// <summary>The play screen: a town that is shown and runs.</summary>
public sealed partial class GameForm : MyFormBase, JRunnable
{
    public const int MODE_NORMAL = 0;
    public const int MODE_NET_TOWN = 1;

    public const int THREAD_STATE_NONE = 0;
    public const int THREAD_STATE_LOAD_EXE = 1;
    public const int THREAD_STATE_CONNECT = 2;
    public const int THREAD_STATE_FINISH = 3;

    /// <summary>How a net town is entered: as its owner, found among those that seek players, or to help a friend.</summary>
    public const int TRANS_NET_SELF = 1;
    public const int TRANS_NET_RECRUIT = 2;
    public const int TRANS_NET_HELPER = 3;

    public const int BIRD_MAX_COUNT = 6;

    /// <summary><see cref="MODE_NORMAL"/> or <see cref="MODE_NET_TOWN"/>.</summary>
    public static int gameMode_;

    /// <summary>An exchange with the server is asked for.</summary>
    public static bool loadServerData_;

    /// <summary>The next exchange is the first one in this town.</summary>
    public static bool startEventConnect_;

    public static long lastLoadMapData_;

    /// <summary>How the net town is being entered; 0 when nothing is pending.</summary>
    public static int transNetTown_;

    /// <summary>Shown once in each run of the application.</summary>
    public static bool displayNews_;
    public static bool displayRanking_;

    /// <summary>The pictures of the town were loaded in this run.</summary>
    public static bool booted_;

    public static int netTownBootErrorMapId_;
    public static int netTownBootErrorEventId_;
    public static string netTownBootErrorMemberFriendIds_ = "";

    public World? world_;

    /// <summary>The bird of each place in the sky; null where there is none.</summary>
    public Entity?[] birds_ = new Entity?[BIRD_MAX_COUNT];

    /// <summary>The figure that brings the login bonus.</summary>
    public Entity? loginBonus_;

    public bool switchToNetGame_;
    public bool switchToMainGame_;
    public bool netTownBootError_;

    /// <summary>What was being done, for error reports.</summary>
    internal int errFunc_;
    internal int errLine_;

    readonly bool changeWorld_;

    /// <param name="changeWorld">The town is loaded anew.</param>
    public GameForm(int mode, bool changeWorld) : base(AppData.FORMID_GAME)
    {
        gameMode_ = mode;
        changeWorld_ = changeWorld;
    }

    public static bool IsNetMode() => gameMode_ == MODE_NET_TOWN;
    public static bool IsMainMode() => !IsNetMode();

    /// <summary>Prepares the next exchange with the server; true in a net town.</summary>
    public static bool StartConnect() => IsNetMode();

    public override string ToString() => $"GameForm: {state_}, {errFunc_}, {errLine_}";

    public override bool Init()
    {
        base.Init();
        SetSoftLabel(0, AppData.SOFT_MODORU, -1, -1);
        return true;
    }

    public override bool Update()
    {
        base.Update();
        if (apdat_.IsPushSoftLabel(AppData.SOFT_MODORU) || canvas_.CheckKeyPulse(Canvas.KEY_SELECT))
            formMan_.ChangeCurrentForm(apdat_.frmTitle_!, false);
        return true;
    }
}
