namespace Town;

// Beginning or continuing a town, on a worker.
public partial class TitleForm : JRunnable
{
    public const int THSTATE_NONE = -1;
    public const int THSTATE_RUN = 0;
    public const int THSTATE_SUCCEED = 1;
    public const int THSTATE_FAILURE = 2;

    const int InterruptTries = 10;
    const int InterruptWait = 100;

    volatile JThread? thread_;

    /// <summary>Written last by the worker: the rest may be read after it.</summary>
    volatile int thState_ = THSTATE_NONE;

    SaveRecovery.Result started_;
    bool restoreTry_;
    bool isNewGame_;

    /// <summary>The player chose a new town because the saved one is lost.</summary>
    bool startsAnew_;

    void BeginStart()
    {
        ConnectForm.SetupConnectForm();
        ChangeState(STATE_START);
        ThreadStart();
    }

    void ThreadStart()
    {
        SetSoftLabel(0, 0, -1, -1);
        ThreadInterrupt();
        thState_ = THSTATE_RUN;
        thread_ = new JThread(this);
        thread_.Start();
    }

    void ThreadInterrupt()
    {
        thread_?.Interrupt();
        for (int i = 0; i < InterruptTries && thread_ != null; i++)
            JThread.Sleep(InterruptWait);
    }

    public void Run()
    {
        int result = THSTATE_FAILURE;
        try
        {
            StartAdvertisement.Show(apdat_);
            started_ = StartGame();
            result = THSTATE_SUCCEED;
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info(e);
        }
        finally
        {
            thread_ = null;
            thState_ = result;
        }
    }

    SaveRecovery.Result StartGame()
    {
        if (apdat_.reservedAllInit_)
            apdat_.AllInit();
        isNewGame_ = startsAnew_ || !apdat_.SaveDataExists();
        if (!isNewGame_)
            return new SaveRecovery(apdat_).ContinueGame();
        if (startsAnew_)
            SaveRecovery.SetTownAside();
        apdat_.NewGame(0, true);
        return SaveRecovery.Result.Loaded;
    }

    /// <returns>True while the worker runs.</returns>
    bool UpdateLoader()
    {
        switch (thState_)
        {
            case THSTATE_RUN:
                return true;
            case THSTATE_SUCCEED:
                thState_ = THSTATE_NONE;
                OnStarted(started_);
                break;
            case THSTATE_FAILURE:
                thState_ = THSTATE_NONE;
                apdat_.save_ = null;
                ChangeState(STATE_MENU);
                Tell(isNewGame_ ? "ゲーム開始に失敗しました" : "ロードに失敗しました");
                break;
        }
        return false;
    }

    void OnStarted(SaveRecovery.Result result)
    {
        switch (result)
        {
            case SaveRecovery.Result.None:
                ChangeState(STATE_MENU);
                Tell("セーブデータがありません");
                break;
            case SaveRecovery.Result.PreviousLeft when !restoreTry_:
                ChangeState(STATE_MENU);
                ShowDialog(LT("ロードに失敗しました\n１つ前のデータへ戻しますか？"), SubForm.ButtonHaiIIe, DLGID_SAVE_RESTORE);
                break;
            case SaveRecovery.Result.Lost or SaveRecovery.Result.PreviousLeft:
                ChangeState(STATE_MENU);
                Tell("ロードに失敗しました");
                // Without this way out the game could never be played again.
                ShowDialog(LT("ゲームを始めからプレイしますか？\nセーブデータは消されません"), SubForm.ButtonHaiIIe, DLGID_START_NEW_GAME);
                break;
            default:
                apdat_.OnGameLoaded();
                ChangeState(STATE_FADE_OUT);
                break;
        }
    }
}
