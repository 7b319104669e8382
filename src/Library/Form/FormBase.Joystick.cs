namespace VeltaLibrary;

// Which key a controller's button stands for while the form is on top.
public partial class FormBase
{
    public const int JOYIDX_A = 0;
    public const int JOYIDX_B = 1;
    public const int JOYIDX_X = 2;
    public const int JOYIDX_Y = 3;
    public const int JOYIDX_END = 4;

    const int AutoCancelFrames = 5;

    public static readonly HostKey[] joystickKeycodeBase_ = [HostKey.KeypadEnter, HostKey.Backspace, HostKey.M, HostKey.KeypadEnter];

    readonly HostKey[] joystickKeycode_ = [.. joystickKeycodeBase_];
    readonly int[] joystickCancelFrame_ = new int[JOYIDX_END];
    readonly bool[] joystickAssigned_ = new bool[JOYIDX_END];

    public HostKey JoystickAKeycode { get => GetJoystickKeycode(JOYIDX_A); set => AssignJoystick(JOYIDX_A, value); }
    public HostKey JoystickBKeycode { get => GetJoystickKeycode(JOYIDX_B); set => AssignJoystick(JOYIDX_B, value); }
    public HostKey JoystickXKeycode { get => GetJoystickKeycode(JOYIDX_X); set => AssignJoystick(JOYIDX_X, value); }
    public HostKey JoystickYKeycode { get => GetJoystickKeycode(JOYIDX_Y); set => AssignJoystick(JOYIDX_Y, value); }

    void AssignJoystick(int index, HostKey key)
    {
        joystickKeycode_[index] = key;
        joystickAssigned_[index] = true;
    }

    /// <summary>No key while a drawn button hint has the button to itself.</summary>
    public HostKey GetJoystickKeycode(int index) =>
        Joystick.AutoDisplayAssign && !joystickAssigned_[index] && joystickCancelFrame_[index] != 0
            && IApplication.TotalFrames - joystickCancelFrame_[index] < AutoCancelFrames
            ? 0 : joystickKeycode_[index];

    public void SetAutoCancelJoystick(int button)
    {
        if (Joystick.AutoDisplayAssign && button is >= 0 and < JOYIDX_END && !joystickAssigned_[button])
            joystickCancelFrame_[button] = IApplication.TotalFrames;
    }
}
