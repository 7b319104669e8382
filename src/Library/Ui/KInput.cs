namespace VeltaLibrary;

/// <summary>What the host's devices report in this frame.</summary>
public static class KInput
{
    /// <summary>A notch of the wheel. Pinches and key presses are measured in it.</summary>
    const float WheelStep = 0.1f;

    internal static float wheel_;

    /// <summary>A key or button is held.</summary>
    public static bool anyKey { get; set; }

    public static bool anyKeyboard { get; set; }
    public static bool anyJoystick { get; set; }

    /// <summary>Once a frame, before the forms run.</summary>
    public static void Update()
    {
        var input = GameHost.Current.Input;
        anyKey = input.AnyKey;
        anyKeyboard = false;
        wheel_ = input.Wheel * WheelStep;
        var canvas = Canvas.GetInstance();
        anyJoystick = canvas.NoteController();
        canvas.NoteTouch();
        canvas.MoveScreenCursor();
    }

    public static float GetMouseWheel() => wheel_;

    /// <summary>Nobody else sees the turn in this frame.</summary>
    internal static float TakeWheelNotches()
    {
        float notches = wheel_ / WheelStep;
        wheel_ = 0;
        return notches;
    }

    public static bool GetKey(HostKey key) => GameHost.Current.Input.GetKey(key);
    public static bool GetKeyDown(HostKey key) => GameHost.Current.Input.GetKeyDown(key);
    public static bool GetKeyUp(HostKey key) => GameHost.Current.Input.GetKeyUp(key);
}
