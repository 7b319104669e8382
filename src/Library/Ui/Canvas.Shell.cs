namespace VeltaLibrary;

public partial class Canvas
{
    public const int KEY_0 = 1;
    public const int JOYSTICK_INDEX_L = 6;
    public const int JOYSTICK_INDEX_ZL = 8;
    public const int JOYSTICK_INDEX_ZR = 9;

    /// <summary>Keys of the host that stand for the shoulder buttons; 0 when none does.</summary>
    public int assignedKeyCodeZL_;
    public int assignedKeyCodeZR_;

    public bool joystickSkip_;
    public int inputGuardJoystickAppFrame_;
    public int lastOpenBrowserFrame_ = -1;
    public bool touchCancel_;

    /// <summary>Lays the surfaces out anew when the screen has changed.</summary>
    public void AdjustSurfaceLayout() { }

    public static void SetDisplayCurrent(Canvas canvas, IApplication app) { }
    public virtual void Update() { }
    public virtual void OnInputUpdate() { }
    public void KeyClick(int key) { }
    public void KeyDown(int key, bool pulse) { }
    public void KeyUp(int key) { }
    public void ClearKeyBuffer() { }
    public void SetInputGuardJoystick() { }
    public bool GetJoystickButton(int button) => false;
    public int GetJoystickKeyOK() => 0;
    public int GetJoystickKeyCancel() => 1;
    public string GetSoftLabelL() => "";
    public string GetSoftLabelR() => "";

    /// <summary>The third (2) and fourth (3) soft key; null while it has no label.</summary>
    public string? GetSoftLabel(int key) => null;
    public bool IsFullscreen() => false;

    SurfaceManagerBase? surfaceManager_;

    public void SetSurfaceManager(SurfaceManagerBase manager) => surfaceManager_ = manager;
    public SurfaceManagerBase? GetSurfaceManager() => surfaceManager_;
}
