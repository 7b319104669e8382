namespace Town;

// Exchanges with the game server while the town on screen is a net town.
public sealed partial class GameForm
{
    /// <summary>How a net town is entered: as its owner, found among those that seek players, or to help a friend.</summary>
    public const int TRANS_NET_SELF = 1;
    public const int TRANS_NET_RECRUIT = 2;
    public const int TRANS_NET_HELPER = 3;

    /// <summary>The next exchange is the first one in this town.</summary>
    public static bool startEventConnect_;

    public static long lastLoadMapData_;

    /// <summary>How the net town is being entered; 0 when nothing is pending.</summary>
    public static int transNetTown_;

    public static int netTownBootErrorMapId_;
    public static int netTownBootErrorEventId_;
    public static string netTownBootErrorMemberFriendIds_ = "";

    public bool netTownBootError_;

    void ConnectionStart()
    {
        loadServerData_ = false;
        threadState = THREAD_STATE_CONNECT;
        ConnectForm.SetupConnectForm();
        StartWorker();
    }

    /// <summary>Without a game server no net town can be entered.</summary>
    static void RunConnection() => throw new InvalidOperationException("There is no game server for net towns.");

    /// <returns>True when the net town can't be entered: the player was told and goes home.</returns>
    bool TellNetTownError()
    {
        if (!IsNetMode() || !netTownBootError_)
            return false;
        netTownBootError_ = false;
        Push(LT("となり街へのアクセスに失敗しました。<br>時間をおいてやり直してください。"));
        apdat_.SwitchToMainGame();
        return true;
    }
}
