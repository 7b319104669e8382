namespace VeltaLibrary;

// What the player plays with, and which keys and glyphs stand for a controller's buttons.
public partial class Canvas
{
    /// <summary>What the player used last.</summary>
    public enum InputDevices
    {
        Unknown,
        Touch,
        Keyboard,
        Mouse,
        Joystick,
    }

    public const int JOYSTICK_BUTTON_OFF = 0;
    public const int JOYSTICK_BUTTON_SWITCH = 1;
    public const int JOYSTICK_BUTTON_PS4 = 2;
    public const int JOYSTICK_BUTTON_XBOX = 3;
    public const int JOYSTICK_BUTTON_MAX = 4;

    public static InputDevices lastInputDevice_;

    /// <summary>Collected while polling; the next frame takes it over.</summary>
    InputDevices lastInputDeviceWork_;

    /// <summary>Whose glyphs stand for the controller's buttons.</summary>
    int joystickButtonType_ = JOYSTICK_BUTTON_SWITCH;

    /// <summary>Keys of the host that the triggers stand for; 0 when none does.</summary>
    public int assignedKeyCodeZL_ = (int)HostKey.Keypad0;
    public int assignedKeyCodeZR_ = (int)HostKey.Keypad4;

    public bool joystickSkip_;

    public int GetJoystickButtonType() => joystickButtonType_;
    public void ChangeJoystickButtonType() => joystickButtonType_ = (joystickButtonType_ + 1) % JOYSTICK_BUTTON_MAX;

    /// <summary>Whoever plugs a controller in wants to play with it.</summary>
    public bool IsJoystickEnable() => Config.JOYSTICK_ENABLE || GameHost.Current.Input.HasController;

    public int GetJoystick2Keycode(int index) => index switch { JOYSTICK_INDEX_ZR => assignedKeyCodeZR_, JOYSTICK_INDEX_ZL => assignedKeyCodeZL_, _ => 0 };
    public void SetJoystickKeyCode(int zl, int zr) => (assignedKeyCodeZL_, assignedKeyCodeZR_) = (zl, zr);

    public InputDevices GetCurrentInputDevice() => lastInputDevice_;
    public void SetCurrentInputDevice(InputDevices device) => lastInputDeviceWork_ = device;
    public bool IsPointingDevice() => lastInputDevice_ is InputDevices.Touch or InputDevices.Mouse || IsScreenCursor();
    public bool HasKeyboard() => pressKeyboardCount_ > 0;
}
