namespace VeltaLibrary;

public static partial class VeltaPlugin
{
    const string BezellessModel = "CPH1851";

    static int appWidth_ = -1;
    static int appHeight_ = -1;

    static float scaleRatio_;
    static (int Width, int Height, int AppWidth, int AppHeight) scaleRatioRequest_;
    static int scaleRatioFrame_ = -1;

    // Also while a text is entered: no keyboard covers a part of the window.
    public static int GetWidth() => GameHost.Current.Window.Width;
    public static int GetHeight() => GameHost.Current.Window.Height;

    public static int GetAppWidth() => appWidth_ == -1 ? appWidth_ = GameHost.Current.Window.Width : appWidth_;
    public static int GetAppHeight() => appHeight_ == -1 ? appHeight_ = GameHost.Current.Window.Height : appHeight_;

    /// <summary>Called every frame. A window can take any size at any time, so the kept size follows it, not only a turned screen.</summary>
    public static void UpdateAppSize()
    {
        if (appWidth_ != -1)
            appWidth_ = GameHost.Current.Window.Width;
        if (appHeight_ != -1)
            appHeight_ = GameHost.Current.Window.Height;
    }

    public static void ResetAppSize()
    {
        ResetResolution();
        GetAppWidth();
        GetAppHeight();
    }

    public static void ResetResolution() => appWidth_ = appHeight_ = -1;

    /// <summary>The percentage at which a design of this size fits into the screen.</summary>
    public static float GetScaleRatio(int width, int height)
    {
        int frame = IApplication.TotalFrames;
        var request = (width, height, GetAppWidth(), GetAppHeight());
        if (request == scaleRatioRequest_ && frame == scaleRatioFrame_)
            return scaleRatio_;
        // A minimised window has no area: the last good scale holds.
        if (scaleRatio_ > 0 && (request.Item3 <= 0 || request.Item4 <= 0))
            return scaleRatio_;
        (scaleRatioFrame_, scaleRatioRequest_) = (frame, request);
        return scaleRatio_ = Math.Min(request.Item3 * 100f / width, request.Item4 * 100f / height);
    }

    /// <summary>The part of a desktop screen that the game uses: at most 2.5 times as wide as high and at least 4:3.</summary>
    public static Size GetSteamScreenSize()
    {
        int width = GameHost.Current.Window.Width, height = GameHost.Current.Window.Height;
        int widest = height * 250 / 100;
        if (IApplication.screenLimit_ && width > widest)
            return new(widest, height);
        return new(width, width < height * 100 / 75 ? width * 75 / 100 : height);
    }

    public static int GetSystemBarHeight() => 0;
    public static bool IsMultiTouchEnable() => true;
    public static int GetStatusBarHeight() => 0;
    public static int GetStatusBarPosition() => 0;

    public static void Fullscreen(bool enable)
    {
        if (!Config.FULLSCREEN)
            UiThread.Run(() => GameHost.Current.Window.IsFullscreen = enable);
    }

    public static bool IsFullscreen() => GameHost.Current.Window.IsFullscreen;

    public static bool IsBezelless() => GameHost.Current.Machine.Model == BezellessModel;

    /// <summary>Pixels of each edge that a camera notch or a gesture bar takes, or null.</summary>
    public static int[]? GetSafeArea() =>
        !IsBezelless() ? null
        : GetWidth() < GetHeight() ? [0, 44, 0, 34]
        : [44, 0, 44, 21];

    public static int GetSensorHousing() =>
        (int)(!IsBezelless() ? Alignment.None : GetWidth() < GetHeight() ? Alignment.Top : Alignment.Right);
}
