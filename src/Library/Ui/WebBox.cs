namespace VeltaLibrary;

/// <summary>Which page stands over the game; without a flag the page opens in the player's browser.</summary>
[Flags]
public enum WebBoxFlags
{
    None = 0,
    Old = 1,
    Zevo = 2,
}

/// <summary>
/// Shows a web page. Where the machine can put one over the game, it stands in a rectangle of a surface and tells how it fares; else the player's
/// browser shows it, and the box has done its work.
/// </summary>
public sealed class WebBox : IDisposable
{
    const string JumpCommand = "jump";

    public enum LoadingStates
    {
        None,
        Loading,
        Success,
        Failure,
    }

    static readonly List<WebBox> webList_ = [];

    readonly Action? onClosed_;
    readonly IWebView? view_;

    /// <param name="callback">The player has closed the page.</param>
    public WebBox(Action? callback, WebBoxFlags flag)
    {
        onClosed_ = callback;
        view_ = flag == WebBoxFlags.None ? null : DeviceServices.NewWebView?.Invoke();
        Fullscreen = flag == WebBoxFlags.None;
        if (view_ == null)
            return;
        view_.Loaded += OnLoaded;
        view_.Failed += OnError;
        view_.MessageReceived += OnJS;
        view_.Closed += OnWebViewClose;
        if (Canvas.GetInstance().GetSurfaceManager()?.GetSurfaceList() is [var surface, ..])
            SetViewRect(surface, 0, 0, surface.GetGameWidth(), surface.GetGameHeight());
    }

    /// <summary>The page over the game that the back key leads back; null when there is none.</summary>
    internal static WebBox? Top => webList_.FindLast(static box => box.Fullscreen);

    public Rect DisplayRect { get; private set; }
    public SurfaceBase? DisplaySurface { get; private set; }
    public string Url { get; private set; } = "";
    public LoadingStates LoadingState { get; private set; }
    public bool IsDispose { get; private set; }

    /// <summary>The page has the screen to itself, and gets the back key.</summary>
    public bool Fullscreen { get; set; }

    /// <summary>Nothing is seen of it before it has loaded.</summary>
    public bool InvisibleLoading { get; set; }

    /// <summary>The caller shows how it loads.</summary>
    public bool ShowProgress { get; set; }

    public Action<string>? OnLoadSuccess { get; set; }
    public Action<string>? OnLoadFailure { get; set; }
    public Action<string>? OnMessage { get; set; }

    /// <summary>A page in the browser counts as seen.</summary>
    public bool Visible => view_?.IsVisible ?? true;

    public void SetVisible(bool visible)
    {
        if (view_ != null)
            view_.IsVisible = visible;
    }

    public void SetViewRect(SurfaceBase? surface, int x, int y, int width, int height) => SetViewRect(null, surface, x, y, width, height);

    /// <param name="g">Its origin is added; null for none.</param>
    /// <param name="surface">Whose units these are; null for pixels of the screen.</param>
    public void SetViewRect(Graphics? g, SurfaceBase? surface, int x, int y, int width, int height)
    {
        if (g != null)
            (x, y) = (x + g.GetOriginX(), y + g.GetOriginY());
        if (surface != null)
        {
            int ToPixels(int value) => (int)(value * surface.GetScaleRatio() / 100 + 0.01f);
            (x, y, width, height) = (ToPixels(x) + surface.GetX(), ToPixels(y) + surface.GetY(), ToPixels(width), ToPixels(height));
        }
        DisplaySurface = surface;
        DisplayRect = new(x, y, width, height);
        view_?.SetBounds(DisplayRect);
    }

    /// <returns>False when there is nothing that could show it.</returns>
    public bool LoadUrl(string url)
    {
        Url = Secure(url);
        if (view_ == null)
        {
            bool isOpened = Canvas.OpenBrowser(Url);
            LoadingState = isOpened ? LoadingStates.Success : LoadingStates.Failure;
            return isOpened;
        }
        LoadingState = LoadingStates.Loading;
        view_.Load(Url);
        view_.IsVisible = !InvisibleLoading && !ShowProgress;
        if (!webList_.Contains(this))
            webList_.Add(this);
        return true;
    }

    /// <summary>To the page before, or out.</summary>
    public void Back()
    {
        if (!IsDispose && view_?.GoBack() != true)
            Dispose();
    }

    public void Dispose()
    {
        if (IsDispose)
            return;
        IsDispose = true;
        webList_.Remove(this);
        view_?.Dispose();
    }

    /// <summary>Pages travel enciphered, but for those that never leave this machine.</summary>
    internal static string Secure(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && address.IsLoopback ? url : url.Replace("http://", "https://", StringComparison.Ordinal);

    void OnWebViewClose()
    {
        onClosed_?.Invoke();
        Dispose();
    }

    void OnJS(string message)
    {
        if (message.Split('@', 2) is [var command, var address] && command.Equals(JumpCommand, StringComparison.OrdinalIgnoreCase))
            Canvas.OpenBrowser(address);
        else
            OnMessage?.Invoke(message);
    }

    // One answer for each page: what comes later is about something else.
    void OnError(string url)
    {
        if (LoadingState != LoadingStates.Loading)
            return;
        LoadingState = LoadingStates.Failure;
        OnLoadFailure?.Invoke(url);
    }

    void OnLoaded(string url)
    {
        if (LoadingState != LoadingStates.Loading)
            return;
        LoadingState = LoadingStates.Success;
        OnLoadSuccess?.Invoke(url);
        SetVisible(true);
    }
}
