namespace Town;

// For developers, behind their switch: 1 deletes all saves, 6 starts the game in the developer mode.
public partial class TitleForm
{
    const int DLGID_DEBUG_DELETE = 999;
    const int DLGID_DEBUG_START = 1000;

    bool AskDeveloper()
    {
        if (!Config.DEBUG)
            return false;
        if (canvas_.CheckKeyPulse(Canvas.KEY_1))
            ShowDialog(LT("全てのセーブデータを削除します。<br>※一度アプリを終了します"), LT(YesNo), DLGID_DEBUG_DELETE);
        else if (canvas_.CheckKeyPulse(Canvas.KEY_6))
            ShowDialog(LT("開発モードでゲームを開始します。<br>よろしいですか。"), LT(YesNo), DLGID_DEBUG_START);
        else
            return false;
        return true;
    }

    void DeleteAll()
    {
        using (var store = RecordStore.OpenRecordStore(AppData.RS_SYSTEM))
            store.RemoveAllRecord();
        apdat_.ForgetSaves();
        formMan_.RemoveAllForms();
    }

    /// <summary>A town with a house for everybody, in which time runs fast and no event comes between. The saved town gives money and knowledge.</summary>
    void DebugModeSetting()
    {
        SetSoftLabel(0, 0, -1, -1);
        try
        {
            // The town of developers will be saved in its place.
            if (apdat_.SaveDataExists())
                SaveRecovery.SetTownAside();
            if (new SaveRecovery(apdat_).ContinueGame() == SaveRecovery.Result.None)
                apdat_.NewGame(0, true);
            apdat_.OnGameLoaded();
        }
        catch (Exception error)
        {
            Log.Info(error);
            Tell("ロードに問題がありますがデバッグモードで起動します。");
        }
        World.ResetWorld();
        apdat_.debugMode = true;
    }
}
