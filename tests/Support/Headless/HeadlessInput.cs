/*
 * Holds the state of keys, mouse, touches and controller as a test sets it, for the game to read.
 * Press, Release and the mouse and touch methods change what is held and also note the change for
 * the current frame. NextFrame clears those notes and keeps what is still held, so a test calls it
 * after the game has seen a frame.
 */
using System.Numerics;
using VeltaLibrary.Host;

namespace Support;

/// <summary>Input that a test sets; <see cref="NextFrame"/> turns what is new into what is held.</summary>
public sealed class HeadlessInput : IInputDevice
{
    readonly HashSet<int> keys_ = [];
    /// <summary>
    /// What went down since the last NextFrame; a key pressed and released within one frame is in
    /// both this set and keysUp_, but not in keys_.
    /// </summary>
    readonly HashSet<int> keysDown_ = [];
    readonly HashSet<int> keysUp_ = [];
    readonly bool[] buttons_ = new bool[3];
    readonly bool[] buttonsDown_ = new bool[3];
    readonly bool[] buttonsUp_ = new bool[3];
    readonly List<HostTouch> touches_ = [];

    /// <summary>
    /// Counts held keys and mouse buttons, not the controller.
    /// </summary>
    public bool AnyKey => keys_.Count > 0 || buttons_.Contains(true);
    public Vector2 MousePosition { get; set; }
    public float Wheel { get; set; }
    /// <summary>
    /// A view into the list itself: use it before the next Touch or NextFrame, which may change or
    /// move what it shows.
    /// </summary>
    public ReadOnlySpan<HostTouch> Touches => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(touches_);
    public string TypedText { get; set; } = "";
    public string Composition { get; set; } = "";
    public bool IsTextInput { get; private set; }
    public string Clipboard { get; set; } = "";
    public bool HasController { get; set; }
    public PadKind ControllerKind { get; set; }
    public HashSet<PadButton> ControllerButtons { get; } = [];
    public Dictionary<PadAxis, float> ControllerAxes { get; } = [];

    public bool GetKey(HostKey key) => keys_.Contains((int)key);
    public bool GetKeyDown(HostKey key) => keysDown_.Contains((int)key);
    public bool GetKeyUp(HostKey key) => keysUp_.Contains((int)key);
    public bool GetMouseButton(int button) => buttons_[button];
    public bool GetMouseButtonDown(int button) => buttonsDown_[button];
    public bool GetMouseButtonUp(int button) => buttonsUp_[button];
    public bool GetControllerButton(PadButton button) => ControllerButtons.Contains(button);
    public float GetControllerAxis(PadAxis axis) => ControllerAxes.GetValueOrDefault(axis);
    public void SetTextInput(bool enabled, int x = 0, int y = 0, int width = 0, int height = 0) => IsTextInput = enabled;

    public void Press(HostKey key)
    {
        // A key that is already held gives no second "down", just as Release ignores a key that
        // isn't held.
        if (keys_.Add((int)key))
            keysDown_.Add((int)key);
    }

    public void Release(HostKey key)
    {
        if (keys_.Remove((int)key))
            keysUp_.Add((int)key);
    }

    public void SteerMouse(Vector2 position, bool isPressed)
    {
        MousePosition = position;
        // Only a change of state presses or releases, so this can be called in each frame with the
        // button held. PressMouse itself reports a new press on every call.
        if (isPressed && !buttons_[0])
            PressMouse(0);
        else if (!isPressed && buttons_[0])
            ReleaseMouse(0);
    }

    public void PressMouse(int button) => buttons_[button] = buttonsDown_[button] = true;

    public void ReleaseMouse(int button)
    {
        buttons_[button] = false;
        buttonsUp_[button] = true;
    }

    /// <summary>Puts a finger down, moves it or lifts it, in pixels from the lower left corner.</summary>
    public void Touch(int finger, float x, float y, TouchPhase phase)
    {
        // A finger is known by its id until NextFrame removes it after its end; -1 means a new
        // one.
        int known = touches_.FindIndex(t => t.FingerId == finger);
        var position = new Vector2(x, y);
        // The movement is measured from the last known position: from (100, 50) to (110, 50) it is
        // (10, 0), and zero for a new finger. Two moves in one frame leave only the second.
        var touch = new HostTouch(finger, position, known < 0 ? default : position - touches_[known].Position, 1 / 60f, phase);
        if (known < 0)
            touches_.Add(touch);
        else
            touches_[known] = touch;
    }

    public void NextFrame()
    {
        keysDown_.Clear();
        keysUp_.Clear();
        Array.Clear(buttonsDown_);
        Array.Clear(buttonsUp_);
        Wheel = 0;
        TypedText = "";
        // Lifted fingers stay for the frame in which they end. They must go before the loop below,
        // which would turn them into resting ones that never leave.
        touches_.RemoveAll(t => t.Phase is TouchPhase.Ended or TouchPhase.Canceled);
        for (int i = 0; i < touches_.Count; i++)
            touches_[i] = touches_[i] with { Delta = default, Phase = TouchPhase.Stationary };
    }
}
