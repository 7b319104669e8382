/*
 * Answers questions about the screen, the device, the launch and the developer settings. Much is
 * passed straight to VeltaPlugin; some answers are kept after the first call, and a few come from
 * values that other code sets here. Sizes come in two forms: GetWidth and GetHeight as the plugin
 * reports them, GetWidth2 and GetHeight2 converted with resolutionScaleRatio_, a percentage. The
 * frame count and the times are written by the update step and the GUI pass and only read here.
 */
namespace VeltaLibrary;

public abstract partial class IApplication
{
    static readonly int[] GetViewport_result = new int[2];
    /// <summary>
    /// -1 means not asked yet. The first answer is kept in a static, so later changes of the bar go
    /// unseen.
    /// </summary>
    static int getSystemBarHeightResult_ = -1;
    static int IsPaintModeEnable_result = -1;
    static bool readyAd_ = true;
    static Point mouseCursor_ = Point.Null;

    internal static bool screenLimit_;

    int viewportWidth_ = 240;
    int viewportHeight_ = 240;
    /// <summary>
    /// NaN stands for the automatic scale. A fixed 200 at a render resolution of 50 percent gives
    /// 100 from GetScaleRatio(false), while GetScaleRatio(true) ignores it.
    /// </summary>
    float fixedScaleRatio_ = float.NaN;
    string[]? launchArguments_;

    public int GetWidth() => VeltaPlugin.GetAppWidth();
    public int GetHeight() => VeltaPlugin.GetAppHeight();

    /// <summary>The width at full render resolution.</summary>
    public int GetWidth2() => ToFullResolution(GetWidth());

    /// <summary>The height at full render resolution.</summary>
    public int GetHeight2() => ToFullResolution(GetHeight());

    /// <summary>
    /// 540 at 50 percent gives 1080.01 before the conversion. The added 0.01 lifts a quotient that
    /// float rounding left just under a whole number.
    /// </summary>
    int ToFullResolution(int size) => Numeric.ToInt(size * 100f / resolutionScaleRatio_ + 0.01f);

    /// <summary>The scale of the logical screen in percent.</summary>
    public float GetScaleRatio(bool forceAuto) => forceAuto || float.IsNaN(fixedScaleRatio_)
        ? VeltaPlugin.GetScaleRatio(LogicalSize, LogicalSize)
        : fixedScaleRatio_ * resolutionScaleRatio_ / 100;

    /// <summary>Fixes the scale at full resolution; NaN returns to the automatic one.</summary>
    public void SetScaleRatio(float ratio) => fixedScaleRatio_ = ratio;

    /// <summary>The logical viewport in an array shared by all calls: read it at once.</summary>
    public int[] GetViewport()
    {
        GetViewport_result[0] = viewportWidth_;
        GetViewport_result[1] = viewportHeight_;
        return GetViewport_result;
    }

    public void SetViewport(int width, int height) => (viewportWidth_, viewportHeight_) = (width, height);

    public static void SetScreenLimit(bool limit)
    {
        screenLimit_ = limit;
        Canvas.GetInstance().AdjustSurfaceLayout();
    }

    public bool TouchOffset { get; set; }
    public bool IsIllegalHiddenStatusBar { get; set; }

    /// <summary>0 upright, 3 landscape: a window is as it is shaped, and nobody turns it.</summary>
    public int GetOrientation() => Config.APPLI_TYPE == Config.APPLITYPE_STEAM ? 1 : IsLandscape ? 3 : 0;

    public void SetOrientation(int code) { }
    public bool IsAutoOrientation() => true;
    public void ResetOrientation() { }
    public bool IsSide() => Config.NEXA_EDITOR || Config.APPLI_TYPE == Config.APPLITYPE_STEAM || IsLandscape;
    public bool GetRotateCheck() => false;
    public void SetRotateCheck(bool check) { }

    /// <summary>
    /// A square window is not landscape, so GetOrientation gives 0 for it outside APPLITYPE_STEAM.
    /// </summary>
    static bool IsLandscape => GameHost.Current.Window.Width > GameHost.Current.Window.Height;

    public bool IsTablet() => VeltaPlugin.IsTablet();

    public int GetSystemBarHeight() =>
        getSystemBarHeightResult_ == -1 ? getSystemBarHeightResult_ = VeltaPlugin.GetSystemBarHeight() : getSystemBarHeightResult_;

    public int GetBattery() => VeltaPlugin.GetBatteryInfo()[1];
    public bool IsBatteryCharging() => VeltaPlugin.GetBatteryInfo()[0] == 2;
    public string GetPackageName() => VeltaPlugin.GetPackageName();
    public string? GetSourceURL() => Config.URL_PACKAGE;

    /// <summary>
    /// Both platform keys give platform_ once it is set; until then, and for other keys, the system
    /// property is used.
    /// </summary>
    public static string? GetProperty(string key) =>
        key is "Platform" or "microedition.platform" && platform_ != null ? platform_ : JSystem.GetProperty(key);

    /// <summary>Empty until the look-up has ended that the start began.</summary>
    public string GetAdvertisingId() => advertisingId_;

    /// <summary>
    /// Split once and then shared: callers get the same array, so writing to it changes it for the
    /// others.
    /// </summary>
    public string[] GetLaunchArguments() => launchArguments_ ??= SplitArguments(VeltaPlugin.GetLaunchArguments());

    /// <summary>
    /// Splits at ASCII and ideographic spaces outside quotes. A quote also ends the word before it,
    /// so ab"c d" gives ab and c d. Null gives an empty array.
    /// </summary>
    internal static string[] SplitArguments(string? text)
    {
        var found = new List<string>();
        string current = "";
        bool isQuoted = false;
        void End()
        {
            if (!string.IsNullOrWhiteSpace(current))
            {
                found.Add(current);
                current = "";
            }
        }
        foreach (char c in text ?? "")
        {
            if (c is ' ' or '\u3000' && !isQuoted)
                End();
            else if (c != '"')
                current += c;
            else if (isQuoted)
            {
                // Added without the blank test in End, so a quoted "" survives as an empty
                // argument.
                found.Add(current);
                current = "";
                isQuoted = false;
            }
            else
            {
                End();
                isQuoted = true;
            }
        }
        // Takes the last word, or the text after a quote that was never closed as one argument.
        End();
        return [.. found];
    }

    public static void SetReadyAd(bool ready) => readyAd_ = ready;
    public static bool GetReadyAd() => readyAd_;

    /// <summary>The mouse on the desktop store build; empty while another device is in use.</summary>
    public Point GetMouseCursor() =>
        Config.APPLI_TYPE == Config.APPLITYPE_STEAM && Canvas.lastInputDevice_ == Canvas.InputDevices.Mouse ? mouseCursor_ : Point.Null;

    public void SetMouseCursor(Point cursor) => mouseCursor_ = cursor;

    /// <summary>The folder for saves and records.</summary>
    public string GetDataPath() => dataPath_ ?? GameHost.Current.Machine.DataFolder;

    public byte[] LoadBytes(string path) => File.ReadAllBytes(path);
    public Handler GetHandler() => handler_;
    /// <summary>
    /// CommonControl.DoEvent looks the control up at each call, so the next event already goes to
    /// the new one.
    /// </summary>
    public void SetCommonControl(CommonControl control) => commonControl_ = control;
    public CommonControl GetCommonControl() => commonControl_;

    /// <summary>Update steps run so far.</summary>
    public int GetTotalFrames() => totalFrames_;

    /// <inheritdoc cref="GetTotalFrames"/>
    public static int TotalFrames => instance_?.totalFrames_ ?? 0;

    /// <summary>Milliseconds from the start of the drawing to its end.</summary>
    public long GetRenderTime() => renderTime_;

    /// <summary>Milliseconds of the last update step.</summary>
    public long GetUpdateTime() => updateTime_;

    /// <summary>
    /// rendering_ is also true while a pointer event runs the queued UI methods, and false again
    /// during DrawGUI.
    /// </summary>
    public bool IsRendering() => rendering_ || Offscreen.rendering_;

    public static bool IsPaintModeEnable()
    {
        if (!Config.NEXA_EDITOR)
            return false;
        // Read from the preferences once and kept, so a setting changed later is not seen by this
        // run. IsMetaKeyEnable and IsTimeSkipEnable read theirs at each call in the editor.
        if (IsPaintModeEnable_result == -1)
            IsPaintModeEnable_result = PlayerPrefs.GetString("DEVCMD_PAINTMODE", "off") == "on" ? 1 : 0;
        return IsPaintModeEnable_result == 1;
    }

    public static bool IsMetaKeyEnable() => !Config.NEXA_EDITOR || PlayerPrefs.GetString("DEVCMD_METAKEY", "on") == "on";
    public static bool IsTimeSkipEnable() => Config.NEXA_EDITOR && PlayerPrefs.GetString("DEVCMD_TIMESKIP", "on") == "on";
}
