namespace Town;

/// <summary>
/// Automatic saves. One that fails doesn't stop the game: the player is told, it is tried again every minute, and its success is told, too.
/// </summary>
public sealed partial class AppData
{
    public const int AUTO_SAVE_TYPE_SYNC = 0;
    public const int AUTO_SAVE_TYPE_ASYNC = 1;

    const int NoAutoSave = -1;
    const long RetryMillis = 60_000;
    const int SavedPopUpFrames = 100;

    /// <summary>Every automatic save is written at once on the UI thread.</summary>
    public int autoSaveType = AUTO_SAVE_TYPE_SYNC;

    int autoSave_ = NoAutoSave;

    /// <summary>When the last automatic save failed; null while they work.</summary>
    long? saveFailure_;

    /// <summary>Saves the game for an automatic request.</summary>
    public void AsyncSaveGame()
    {
        if (TownView.IsNetMode())
            return;
        try
        {
            SaveGame(autoSaveType == AUTO_SAVE_TYPE_ASYNC, true);
        }
        catch (Exception e) when (!partlyLoaded_ && e is not JThreadAbortException)
        {
            GameHost.Current.Machine.WriteLog($"The game was not saved: {e}");
            bool isTold = saveFailure_ != null;
            saveFailure_ = JSystem.CurrentTimeMillis();
            if (!isTold)
                Push(SubForm.MakeDialog("セーブできませんでした。<br>ディスクの空きを確かめてください。<br>1分ごとにもう一度試します。", "了解", 0, "メッセージ", 12, false));
            return;
        }
        if (saveFailure_ == null)
            return;
        saveFailure_ = null;
        PopUpSystem.AddPopup(Language.LT("セーブできました。もう大丈夫です。"), -1, EventCommands.COM_CHARA_ASSIST, SavedPopUpFrames, -1);
    }

    /// <summary>Asks for an automatic save; the play form writes it in the second frame from now.</summary>
    public void SetAutoSave()
    {
        autoSave_ = 2;
        Log.Println("オートセーブ予約");
    }

    /// <summary>Counts a frame; true when the save is due.</summary>
    public bool UpdateSetAutoSave() => autoSave_ >= 0 && autoSave_-- == 1;

    public void ClearAutoSave() => autoSave_ = NoAutoSave;

    public bool IsSetAutoSave()
    {
        // A clock that was set back doesn't put the next try off.
        if (autoSave_ < 0 && saveFailure_ is { } failure && Math.Abs(JSystem.CurrentTimeMillis() - failure) >= RetryMillis)
            SetAutoSave();
        return autoSave_ >= 0;
    }
}
