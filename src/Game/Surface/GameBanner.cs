namespace Town;

/// <summary>
/// A strip at the lower edge with pictures of the maker's own, until an advertisement has loaded in their place. It is there only in a build with
/// advertising.
/// </summary>
public sealed class GameBanner : SurfaceBase
{
    const string Archive = "banner.dat";
    const string SitePictures = "site_banner_0";
    const long ChangeMillis = 20_000, AdvertisementMillis = 10_000;
    const int None = -1, Friends = 0, WithoutAds = 1, FirstSite = 2;
    const int Touched = 0;

    static readonly string[] FILENAMES =
    [
        "friend_banner_00.png", "ad_off_banner_00.png", SitePictures + "0.png", SitePictures + "1.png", SitePictures + "2.png", SitePictures + "3.png", SitePictures + "4.png",
    ];

    readonly JRandom random = new();
    readonly long showBeginTime = JSystem.CurrentTimeMillis();
    Image? image;
    long currentBeginTime;

    /// <summary>The picture's place in the list; −1 for none.</summary>
    public int current { get; private set; } = None;

    public override bool IsGameSurface() => false;
    public override void RotateClear() { }

    /// <summary>An advertisement that has loaded takes the place.</summary>
    public bool Visible() => Canvas.GetInstance().GetAdMobView()?.IsLoad() != true;

    public override void Draw(Graphics g)
    {
        if (!Visible())
        {
            Unload();
            return;
        }
        long now = JSystem.CurrentTimeMillis();
        var advertisement = Canvas.GetInstance().GetAdMobView();
        if (advertisement?.IsStart() == false && now - showBeginTime >= AdvertisementMillis)
            advertisement.Start();
        if (advertisement?.IsStart() != true && (image == null || now - currentBeginTime > ChangeMillis))
            Load();
        g.FillRect(GetX(), GetY(), GetWidth(), GetHeight(), Graphics.BLACK);
        if (image != null)
            DrawPicture(g, image);
    }

    public override void OnTouchEvent(TouchEvent e)
    {
        if (e is { type: TouchEvent.TYPE_CLICK, component.value: >= FirstSite } && !string.IsNullOrEmpty(Config.URL_SITE))
            Canvas.OpenBrowser(Config.URL_SITE);
    }

    /// <summary>Another picture than the one that is there. The first is always the invitation of friends.</summary>
    public void Load()
    {
        try
        {
            using var archive = Storage.Read(Storage.MEDIA_RESOURCE, false, Archive) is { } data ? new JarInflater(data) : null;
            int[] candidates = archive == null ? [] : [.. Enumerable.Range(0, FILENAMES.Length).Where(i => IsCandidate(archive, i))];
            Unload();
            if (candidates.Length == 0)
                return;
            current = candidates[random.NextInt(candidates.Length)];
            image = Image.Load(archive!.GetData(FILENAMES[current])!, Image.Format.Default, Image.Filter.Default);
            currentBeginTime = JSystem.CurrentTimeMillis();
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("no banner", e);
            Unload();
        }
    }

    public void Unload()
    {
        image?.Dispose();
        image = null;
        current = None;
    }

    bool IsCandidate(JarInflater archive, int place) =>
        place != current && (place == Friends || current != None) && (place != WithoutAds || !IsBeforeGame()) && archive.Exist(FILENAMES[place]);

    static bool IsBeforeGame()
    {
        var forms = FormManagerBase.GetInstance();
        for (int i = (forms?.GetFormsNum() ?? 0) - 1; i >= 0; i--)
            if (forms!.GetForm(i)?.id_ is AppData.FORMID_BOOT or AppData.FORMID_TITLE)
                return true;
        return false;
    }

    void DrawPicture(Graphics g, Image picture)
    {
        int width = picture.GetWidth() * GetHeight() / picture.GetHeight(), x = (GetWidth() - width) / 2;
        bool isTouched = CheckTouch(Touched, current);
        if (!isTouched)
            g.PushRenderMode(Graphics.OP_ADD, 240, 15);
        g.DrawScaledImage(picture, GetX() + x, GetY(), width, GetHeight(), 0, 0, picture.GetWidth(), picture.GetHeight());
        if (!isTouched)
            g.PopRenderMode();
        AddTouchComponent(Touched, x, 0, width, GetHeight(), current, null);
    }
}
