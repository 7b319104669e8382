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
}
