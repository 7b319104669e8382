namespace VeltaLibrary.Host;

/// <summary>The state of keys, mouse, fingers and controllers, fixed for the length of a frame.</summary>
public interface IInputDevice
{
    bool AnyKey { get; }
    bool GetKey(HostKey key);
    bool GetKeyDown(HostKey key);
    bool GetKeyUp(HostKey key);

    /// <summary>Pixels from the window's lower left corner.</summary>
    Vector2 MousePosition { get; }

    /// <summary>0 left, 1 right, 2 middle.</summary>
    bool GetMouseButton(int button);
    bool GetMouseButtonDown(int button);
    bool GetMouseButtonUp(int button);

    /// <summary>Notches turned in this frame; positive is away from the player.</summary>
    float Wheel { get; }

    /// <summary>Fingers on the screen, in the order in which they came. The mouse with its left button down is a finger.</summary>
    ReadOnlySpan<HostTouch> Touches { get; }

    /// <summary>Text typed in this frame, after the input method has composed it.</summary>
    string TypedText { get; }

    /// <summary>Text that the input method is still composing; empty when none.</summary>
    string Composition { get; }

    /// <summary>Opens or closes text input; the area is where the input method may show its candidates.</summary>
    void SetTextInput(bool enabled, int x = 0, int y = 0, int width = 0, int height = 0);

    string Clipboard { get; set; }

    bool HasController { get; }
    PadKind ControllerKind { get; }
    bool GetControllerButton(PadButton button);
    float GetControllerAxis(PadAxis axis);

    /// <summary>A controller leads the mouse and its left button; the next frame sees it.</summary>
    void SteerMouse(Vector2 position, bool isPressed);
}

public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    Canceled,
}

/// <param name="FingerId">Stays the same from down to up; the mouse is finger 0.</param>
/// <param name="Position">Pixels from the window's lower left corner.</param>
/// <param name="Delta">Movement since the frame before.</param>
/// <param name="DeltaTime">Seconds since the finger's last change.</param>
public readonly record struct HostTouch(int FingerId, Vector2 Position, Vector2 Delta, float DeltaTime, TouchPhase Phase);
