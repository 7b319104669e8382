namespace VeltaLibrary;

/// <summary>The screen: its size and painting, keys, touches, soft-key labels and the browser.</summary>
public partial class Canvas
{
    static Canvas? instance_;

    SurfaceManagerBase? surfaceManager_;

    Canvas()
    {
        foreach (string label in (string[])["戻る", "Back", "中止", "Cancel", "ｷｬﾝｾﾙ"])
            RegistBackSoftLabel(label);
        foreach (string label in (string[])["メニュー", "ﾒﾆｭｰ", "Menu"])
            RegistMenuSoftLabel(label);
    }

    public static Canvas GetInstance() => instance_ ??= new();
    public static Canvas? GetInstance(bool make) => make ? GetInstance() : instance_;

    internal static void ResetForTests()
    {
        instance_ = null;
        lastInputDevice_ = InputDevices.Unknown;
        lastOpenBrowserFrame_ = -1;
        Joystick.ResetForTests();
        Keypad.InvalidKeyRepeat = KInput.anyKey = KInput.anyKeyboard = KInput.anyJoystick = false;
        KInput.wheel_ = 0;
    }

    public void SetSurfaceManager(SurfaceManagerBase? manager) => surfaceManager_ = manager;
    public SurfaceManagerBase? GetSurfaceManager() => surfaceManager_;

    /// <summary>Lays the surfaces out anew when the screen has changed.</summary>
    public void AdjustSurfaceLayout() => surfaceManager_?.DoAdjustSurfaceLayout();

    // The window is always current, and the host shows each frame by itself.
    public static void SetDisplayCurrent(Canvas canvas, IApplication app) { }
    public void Update() { }
    public void SetLinearFilterEnable(bool on) { }
}
