namespace VeltaLibrary;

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

    public static InputDevices lastInputDevice_;

    public const int JOYSTICK_BUTTON_OFF = 0;
    public const int JOYSTICK_BUTTON_SWITCH = 1;
    public const int JOYSTICK_BUTTON_PS4 = 2;
    public const int JOYSTICK_BUTTON_XBOX = 3;
    public const int JOYSTICK_BUTTON_MAX = 4;

    /// <summary>Whose glyphs stand for the controller's buttons.</summary>
    int joystickButtonType_ = JOYSTICK_BUTTON_SWITCH;

    public int GetJoystickButtonType() => joystickButtonType_;
    public void ChangeJoystickButtonType() => joystickButtonType_ = (joystickButtonType_ + 1) % JOYSTICK_BUTTON_MAX;
}
