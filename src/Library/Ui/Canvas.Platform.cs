namespace VeltaLibrary;

// What the canvas asks of the machine outside the window.
public partial class Canvas
{
    const string StoreLink = "market://details?";
    const long ShortBuzz = 100;

    /// <summary>The frame in which the browser was opened last; −1 for never.</summary>
    public static int lastOpenBrowserFrame_ = -1;

    /// <summary>Opens a web page in the player's browser. Anything but a web page is refused.</summary>
    public static bool OpenBrowser(string url)
    {
        try
        {
            bool isOpened = false;
            UiThread.Run(() => isOpened = OpenPage(url));
            return isOpened;
        }
        catch (Exception e)
        {
            if (Config.PRINT)
                Log.Info("ブラウザの起動に失敗しました。" + WithoutQuery(url) + e.Message);
            return false;
        }
    }

    static bool OpenPage(string url)
    {
        string page = GetPage(url);
        if (!Uri.TryCreate(page, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
            return false;
        FormManagerBase.ProcessEvent(AppEventType.Browser, url);
        lastOpenBrowserFrame_ = IApplication.TotalFrames;
        // The query may carry the player's id and keys.
        Log.Info("[OpenURL] " + WithoutQuery(page));
        return GameHost.Current.Machine.OpenUrl(page);
    }

    /// <summary>Tells the page the player's language; turns a store link into the store's web page.</summary>
    internal static string GetPage(string url)
    {
        // A build for that store leads its own players there, not to the maker's site.
        if (Config.JUMP_TO_PLAY_STORE && url == Config.URL_SITE)
            url = StoreLink + "id=" + VeltaPlugin.GetPackageName();
        if (url.StartsWith(StoreLink, StringComparison.Ordinal))
        {
            string package = url[StoreLink.Length..].Split('&').FirstOrDefault(p => p.StartsWith("id=", StringComparison.Ordinal))?[3..] ?? "";
            return Config.PAGE_STORE_DETAILS.Length == 0 || package.Length == 0 || !package.All(c => char.IsAsciiLetterOrDigit(c) || c is '.' or '_')
                ? "" : $"{Config.PAGE_STORE_DETAILS}?id={package}&referrer=utm_source%3Dappli%26utm_medium%3Dhouse_ad%26utm_campaign%3Dgm{Config.PID}";
        }
        string language = (url.Contains('?') ? "&" : "?") + "_lh=" + Language.GetLanguageCode();
        int fragment = url.LastIndexOf('#');
        return fragment < 0 ? url + language : url.Insert(fragment, language);
    }

    static string WithoutQuery(string url) => url.Split('?', '#')[0];

    /// <summary>Opens the page on which players judge the game. False without one.</summary>
    public static bool JumpReview() => Config.HOST_APP_PORTAL.Length > 0
        && OpenBrowser($"{Config.HOST_APP_PORTAL}?gid={Config.PID}&lh={(Language.Japanese() ? "ja" : "en")}&action=write-review");

    public static void Vibrator(bool flag)
    {
        if (flag)
            Vibrator(ShortBuzz);
    }

    public static void Vibrator(long ms) => Vibrator([0, ms]);

    /// <param name="pattern">Milliseconds off and on, in turn.</param>
    public static void Vibrator(long[] pattern) => VeltaPlugin.Vibrator(pattern);

    // A desktop has neither a store of its own nor a light to keep on.
    public static bool JumpStore(long id) => false;
    public static bool JumpStore(string id) => false;
    public static void VersionUp(string url) { }
    public static void BackLight(bool on) { }
    public bool IsTimeSkip() => false;

    /// <summary>Asks for a text and waits for it; the old one comes back when the player gives up.</summary>
    public string ImeOnBlock(string text, int displayMode, int inputMode) => VeltaPlugin.ImeOnBlock(text);
}
