namespace VeltaLibrary;

/// <summary>
/// The link between this device and the player's account at the maker. The device makes itself a key; the player logs in on a web page that was
/// opened with it, and the account server then says which account that was. Pages get their values encrypted by that server, never in the clear.
/// </summary>
public static class VeltaAccount
{
    public const string PREF_KEY = "KEY";
    public const string PREF_USROBJID = "USR_OBJ_ID";

    /// <summary>What the account server encrypts: the product, the account or the friend id.</summary>
    public const string ENC_KEY_0 = "0", ENC_KEY_1 = "1", ENC_KEY_2 = "2", ENC_KEY_3 = "3", ENC_KEY_4 = "4";

    /// <summary>Told to the player: which value could not be encrypted, on the login page (01) or on another one (02).</summary>
    public const string ENC_PID_ERR_01 = "E101", ENC_PID_ERR_02 = "E102", ENC_USRID_ERR_01 = "E111", ENC_FRIID_ERR_01 = "E121", ENC_FRIID_ERR_02 = "E122";

    public const string EncryptScript = "getEncKeyOpenSSL.php";

    const int KeyLength = 12;
    const int PollMillis = 100;

    static volatile bool isOpen_;

    /// <summary>Where logging in makes sense: without a server the pages are not there.</summary>
    public static bool IsOffered => !VeltaBase.OfflineMode && (Config.DEBUG ? Config.HOST_ACCOUNT_DEV : Config.HOST_ACCOUNT).Length > 0;

    /// <summary>Made on first use, and kept.</summary>
    public static string Key
    {
        get
        {
            if (Read(PREF_KEY) is { Length: > 0 } key)
                return key;
            key = Guid.NewGuid().ToString("N")[..KeyLength];
            GameHost.Current.Settings.SetString(PREF_KEY, key);
            return key;
        }
    }

    /// <summary>The account; empty while no one has logged in.</summary>
    public static string UserObjectId => Read(PREF_USROBJID);

    public static bool IsLogined => UserObjectId.Length > 0;

    /// <summary>A page is open on which the player may log in: on return the server is asked who that was.</summary>
    public static bool IsOpendLoginPage => isOpen_;

    /// <summary>Forgets the account on this device.</summary>
    public static void ResetUsrObjId() => GameHost.Current.Settings.SetString(PREF_USROBJID, "");

    /// <summary>The player is back at the game.</summary>
    public static void Resume()
    {
        if (isOpen_)
            new JThread(UpdateUserObjectId).Start();
    }

    /// <summary>Asks which account has logged in. Without an answer the last one counts on.</summary>
    public static void UpdateUserObjectId()
    {
        try
        {
            if (Ask("getUsrObjId.php", Key) is { Length: > 0 } account)
                GameHost.Current.Settings.SetString(PREF_USROBJID, account);
        }
        finally
        {
            isOpen_ = false;
        }
    }

    /// <summary>Opens the login page and waits until the player is back.</summary>
    /// <returns>Whether the device is linked then.</returns>
    /// <exception cref="VeltaException">The page could not be opened; the text is for the player.</exception>
    public static bool OpenLoginPage()
    {
        if (JThread.IsUIThread)
            throw new InvalidOperationException("UIスレッドからは開けません");
        ShowLoginPage();
        while (isOpen_)
            JThread.Sleep(PollMillis);
        return IsLogined;
    }

    static void ShowLoginPage()
    {
        string product = Encrypt(ProductId, ENC_KEY_0, ENC_PID_ERR_01), friend = Encrypt(FriendId, ENC_KEY_4, ENC_FRIID_ERR_01);
        Open($"{Config.NUMB_SERVER}html/login.html?keyword1={product}&keyword2={Key}&keyword3={friend}", mayLogIn: true);
    }

    /// <summary>The player's own page, where the account can be changed.</summary>
    public static void OpenMyPage()
    {
        string account = Encrypt(UserObjectId, ENC_KEY_3, ENC_USRID_ERR_01), product = Encrypt(ProductId, ENC_KEY_0, ENC_PID_ERR_02),
            friend = Encrypt(FriendId, ENC_KEY_4, ENC_FRIID_ERR_02);
        Open($"{Config.VELTA_ACOUNT_SERVER}mypage.php?keyword={account}&keyword1={product}&keyword2={Key}&keyword3={friend}", mayLogIn: true);
    }

    public static void OpenFriendSearch()
    {
        string account = Encrypt(UserObjectId, ENC_KEY_3, ENC_USRID_ERR_01), product = Encrypt(ProductId, ENC_KEY_0, ENC_PID_ERR_02);
        Open($"{Config.VELTA_ACOUNT_SERVER}friend_find.php?keyword={account}&keyword1={product}&keyword2={Key}", mayLogIn: false);
    }

    /// <summary>Opens the own page for who is logged in, the login page for all others.</summary>
    public static void CheckOpenPage()
    {
        UpdateUserObjectId();
        if (IsLogined)
            OpenMyPage();
        else
            ShowLoginPage();
    }

    static string ProductId => Config.PID.ToString(System.Globalization.CultureInfo.InvariantCulture);
    static string FriendId => VeltaBase.GetInstance().GetFriendId();

    /// <summary>The keys stand in the settings without a prefix: they belong to the device, not to one game.</summary>
    static string Read(string key) => GameHost.Current.Settings.GetString(key) ?? "";

    static void Open(string page, bool mayLogIn)
    {
        isOpen_ |= mayLogIn;
        if (Canvas.OpenBrowser(page))
            return;
        isOpen_ = false;
        throw new VeltaException(Language.LT("通信に失敗しました"));
    }

    /// <summary>Ready for an address.</summary>
    static string Encrypt(string value, string selector, string errorCode) => URLEncoder.Encode(Demand(errorCode, EncryptScript, value, selector));

    /// <summary>The answer of a script of the account server.</summary>
    /// <exception cref="VeltaException">There is none; the text with the code is for the player.</exception>
    public static string Demand(string errorCode, string script, params string[] values) =>
        Ask(script, values) is { Length: > 0 } text ? text : throw new VeltaException(Language.LT("サーバーエラーが発生しました。") + $"\n({errorCode})");

    /// <summary>The answer of a script of the account server; empty when there is none.</summary>
    static string Ask(string script, params string[] values)
    {
        using var request = IApplication.MakeFormPost(Config.NUMB_SERVER + script, values);
        request.Run((int)(IApplication.TIMEOUT_SEC * 1000));
        return request.Error == null ? request.Text.Trim() : "";
    }
}
