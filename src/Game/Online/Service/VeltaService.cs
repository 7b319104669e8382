namespace Town;

/// <summary>The game's service: puts the records of its managers into the service's record and into its part of the game save.</summary>
public sealed class VeltaService : VeltaBase
{
    // Each bit says that an optional blob is in the record: the blob's writer turns it on.
    public const int FLAG_INSTALL_BONUS_SYSTEM_SAVE_DATA = 1;
    public const int FLAG_MIGRATION_SYSTEM_SAVE_DATA = 2;
    public const int FLAG_INSTALL_BONUS_GAME_SAVE_DATA = 1 << 21;

    public const string APPLI_UPDATE_TEXT = "最新ﾊﾞｰｼﾞｮﾝが存在します。<br>ｱﾌﾟﾘをｱｯﾌﾟﾃﾞｰﾄしてください。";

    const int PollMillis = 10;

    readonly MyFriend friend_ = MyFriend.GetInstance();
    readonly MyLineup lineup_ = MyLineup.GetInstance();
    readonly MyInstall install_ = MyInstall.GetInstance();
    readonly MyCoin coin_ = MyCoin.GetInstance();
    readonly MyMigration migration_ = MyMigration.GetInstance();
    readonly MyNotify notify_ = MyNotify.GetInstance();

    VeltaService() { }

    public static new VeltaService GetInstance()
    {
        if (instance_ is VeltaService service)
            return service;
        service = new VeltaService();
        instance_ = service;
        return service;
    }

    /// <summary>Forgets the service and its managers. For tests.</summary>
    internal static void Forget()
    {
        instance_ = null;
        MyFriend.Reset();
        MyLineup.Reset();
        MyInstall.Reset();
        MyCoin.Reset();
        MyMigration.Reset();
        MyNotify.Reset();
        MyTapjoy.Reset();
    }

    protected override void OnInit()
    {
        friend_.Init();
        lineup_.Init();
        install_.Init();
        coin_.Init();
        migration_.Init();
    }

    /// <summary>Before the title: a newer version is announced, and a player without a name chooses one.</summary>
    protected override void OnStart()
    {
        AnalyticsSender.RetrySendInstallReferrer();
        NotifyManager.RegistFcmToken();
        if (login_)
            MigrationForm.ReportReceived();
        MigrationForm.CountMove();
        if (appliVersion_ < GetLatestVersion())
        {
            WaitFor(SubForm.MakeDialog(VeltaText.LT("ｱﾌﾟﾘのﾊﾞｰｼﾞｮﾝｱｯﾌﾟを行います"), "了解", 0, "メッセージ", 12, false));
            if (VersionUpShutDown())
                return;
        }
        if (!OfflineMode && login_ && CheckUserId() && !friend_.CheckRegistFriend())
            WaitFor(new FriendForm(FriendForm.TYPE_NAME_AND_KIYAKU));
    }

    /// <summary>Asks whether there is a newer version. Raises what goes wrong.</summary>
    /// <param name="forceEnd">Goes there at once.</param>
    public bool CheckVersionUp(bool forceEnd)
    {
        ConnectVersion();
        bool isOld = appliVersion_ < GetLatestVersion();
        if (isOld && forceEnd)
            VersionUpShutDown();
        return isOld;
    }

    /// <summary>Opens the page with the newer version and ends the game. False when there is no such page: the player plays on.</summary>
    public static bool VersionUpShutDown()
    {
        if (Config.PAGE_DESKTOP_STORE.Length == 0)
            return false;
        Canvas.OpenBrowser(Config.PAGE_DESKTOP_STORE);
        FormManager.GetInstance().RemoveAllForms();
        return true;
    }

    /// <summary>A server that starts anew has never heard the player's name.</summary>
    protected override void OnNewIdentity()
    {
        if (friend_.CheckRegistFriend())
            ConnectAsync(FriendData.RegistPath(friend_.GetFriendName(), -1), null, -1, -1);
    }

    /// <summary>On a worker: shows a screen until the player has closed it.</summary>
    internal static void WaitFor(MyFormBase form)
    {
        FormManager.GetInstance().Push(form);
        while (form.CheckUsable())
            JThread.Sleep(PollMillis);
    }

    protected override void OnLoad(InputStream stream)
    {
        if (Check(FLAG_MIGRATION_SYSTEM_SAVE_DATA))
            migration_.Load(ReadBlob(stream));
        ReadBlob(stream);
        friend_.Load(ReadBlob(stream));
        lineup_.Load(ReadBlob(stream));
        if (Check(FLAG_INSTALL_BONUS_SYSTEM_SAVE_DATA))
            install_.Load(ReadBlob(stream));
        // Older records end here.
        if (stream.Available() > 0)
            coin_.Load(ReadBlob(stream));
    }

    protected override void OnWrite(OutputStream os)
    {
        StreamUtil.Write(os, migration_.Write(), true);
        StreamUtil.Write(os, [], true);
        StreamUtil.Write(os, friend_.Write(), true);
        StreamUtil.Write(os, lineup_.Write(), true);
        StreamUtil.Write(os, install_.Write(), true);
        StreamUtil.Write(os, coin_.Write(), true);
    }

    protected override void OnNewGame(bool take)
    {
        friend_.NewGame(take);
        install_.NewGame(take);
        coin_.NewGame(take);
        AskForEarnings();
    }

    protected override void OnLoadGame(InputStream stream)
    {
        ReadBlob(stream);
        byte[] friend = ReadBlob(stream);
        byte[] install = ReadBlob(stream);
        byte[] coin = ReadBlob(stream);
        friend_.LoadGame(friend);
        if (Check(FLAG_INSTALL_BONUS_GAME_SAVE_DATA))
            install_.LoadGame(install);
        coin_.LoadGame(coin);
        AskForEarnings();
    }

    protected override void OnWriteGame(OutputStream os)
    {
        byte[] friend = friend_.WriteGame();
        byte[] install = install_.WriteGame();
        byte[] coin = coin_.WriteGame();
        StreamUtil.Write(os, [], true);
        StreamUtil.Write(os, friend, true);
        StreamUtil.Write(os, install, true);
        StreamUtil.Write(os, coin, true);
    }

    /// <summary>The player may have taken an offer while the game was closed.</summary>
    static void AskForEarnings()
    {
        if (DeviceServices.Offers != null)
            MyTapjoy.GetInstance().CallBalance();
    }

    public override void Save() => AppData.GetInstance().SaveSystem();
    public override void SaveAll() => Save();

    static byte[] ReadBlob(InputStream stream) => StreamUtil.Read(stream, true) ?? [];
}
