namespace VeltaLibrary;

// The controller's buttons and sticks, read once a frame.
public partial class Canvas
{
    const float ButtonDepth = 0.5f;
    const int GuardFrames = 2;

    /// <summary>Sticks this near to their middle count as at rest.</summary>
    public const float JOYSTICK_AXIS_ASOBI = 0.5f;

    /// <summary>The host's button at each index up to <see cref="JOYSTICK_INDEX_Down"/>; the triggers have none.</summary>
    readonly PadButton?[] padButtons_ =
    [
        PadButton.South, PadButton.East, PadButton.West, PadButton.North, PadButton.LeftStick, PadButton.RightStick,
        PadButton.LeftShoulder, PadButton.RightShoulder, null, null, PadButton.Start, PadButton.Back,
        PadButton.Left, PadButton.Up, PadButton.Right, PadButton.Down,
    ];

    PadKind? padKind_;

    readonly int[] joystickPress = new int[JOYSTICK_INDEX_MAX];
    readonly bool[] joystickDown = new bool[JOYSTICK_INDEX_MAX];
    readonly bool[] joystickUp = new bool[JOYSTICK_INDEX_MAX];

    /// <summary>The left stick: x, y and how far it is from its middle.</summary>
    readonly float[] joystickPointer_ = new float[3];

    float joystickPointerAsobi_ = 0.1f;

    /// <summary>B confirms and A cancels.</summary>
    bool joystickKeyReverse_;

    /// <summary>The top form at the moment when each button went down.</summary>
    readonly FormBase?[] pressedForms_ = new FormBase?[JOYSTICK_INDEX_MAX];

    /// <summary>Buttons that click an area of the screen now, as bits: their usual keys rest meanwhile.</summary>
    int boundButtons_;

    bool inputGuardJoystick_;
    public int inputGuardJoystickAppFrame_;

    /// <summary>A button of a controller has been pressed in this run.</summary>
    bool hasJoystick_;

    /// <summary>While set, no question about the controller's buttons is answered.</summary>
    public bool InvalidJoystick { get; set; }

    /// <summary>What the host reports now.</summary>
    public bool GetJoystickButton(int index)
    {
        index %= JOYSTICK_INDEX_MAX;
        return index < padButtons_.Length && padButtons_[index] is { } button
            ? GameHost.Current.Input.GetControllerButton(button)
            : index is JOYSTICK_INDEX_ZL or JOYSTICK_INDEX_ZR && GetJoystickAxis(index) > ButtonDepth;
    }

    /// <summary>From −1 (left, up) to 1; 0 for what is no stick or trigger.</summary>
    public float GetJoystickAxis(int index)
    {
        var input = GameHost.Current.Input;
        return index switch
        {
            JOYSTICK_INDEX_ZL => input.GetControllerAxis(PadAxis.LeftTrigger),
            JOYSTICK_INDEX_ZR => input.GetControllerAxis(PadAxis.RightTrigger),
            JOYSTICK_INDEX_StickLLeft => input.GetControllerAxis(PadAxis.LeftX),
            JOYSTICK_INDEX_StickLUp => input.GetControllerAxis(PadAxis.LeftY),
            JOYSTICK_INDEX_StickRLeft => input.GetControllerAxis(PadAxis.RightX),
            JOYSTICK_INDEX_StickRUp => input.GetControllerAxis(PadAxis.RightY),
            _ => 0,
        };
    }

    /// <summary>Whether anything on the controller is in use.</summary>
    internal bool NoteController()
    {
        if (!GameHost.Current.Input.HasController)
            return false;
        if (GameHost.Current.Input.ControllerKind is var kind && kind != padKind_)
            ReadLabels(kind);
        bool isUsed = IsStickMoved(JOYSTICK_INDEX_StickLLeft) || IsStickMoved(JOYSTICK_INDEX_StickLUp)
            || IsStickMoved(JOYSTICK_INDEX_StickRLeft) || IsStickMoved(JOYSTICK_INDEX_StickRUp);
        for (int i = 0; i < padButtons_.Length && !isUsed; i++)
            isUsed = GetJoystickButton(i);
        if (isUsed)
            lastInputDeviceWork_ = InputDevices.Joystick;
        return isUsed;
    }

    /// <summary>A, B, X and Y are where the controller has these letters, or the signs in their place; the lower button confirms unless A is elsewhere.</summary>
    void ReadLabels(PadKind kind)
    {
        padKind_ = kind;
        (padButtons_[JOYSTICK_INDEX_A], padButtons_[JOYSTICK_INDEX_B], padButtons_[JOYSTICK_INDEX_X], padButtons_[JOYSTICK_INDEX_Y]) =
            kind is PadKind.PlayStation or PadKind.Switch
                ? (PadButton.East, PadButton.South, PadButton.North, PadButton.West)
                : (PadButton.South, PadButton.East, PadButton.West, PadButton.North);
        // Nameless controllers are built, and labelled, like the most common ones.
        joystickButtonType_ = kind switch { PadKind.Switch => JOYSTICK_BUTTON_SWITCH, PadKind.PlayStation => JOYSTICK_BUTTON_PS4, _ => JOYSTICK_BUTTON_XBOX };
        joystickKeyReverse_ = kind == PadKind.PlayStation;
    }

    /// <summary>No stick rests exactly in its middle.</summary>
    bool IsStickMoved(int index) => Math.Abs(GetJoystickAxis(index)) >= joystickPointerAsobi_;

    /// <summary>A held button goes down in its first frame, and once it has been held for the repeat interval in every frame.</summary>
    void UpdateJoystickState()
    {
        Array.Clear(joystickDown);
        Array.Clear(joystickUp);
        for (int i = 0; i < JOYSTICK_INDEX_MAX; i++)
        {
            int held = joystickPress[i];
            if (!GetJoystickButton(i))
            {
                joystickUp[i] = held > 0;
                joystickPress[i] = 0;
                if (held > 0)
                    FadeHints(i);
                else
                    pressedForms_[i] = null;
                continue;
            }
            joystickDown[i] = held == 0 || held >= defaultKeyRepeatInterval_;
            joystickPress[i]++;
            hasJoystick_ = true;
            if (held == 0)
                pressedForms_[i] = TopForm;
        }
        if (joystickUp[JOYSTICK_INDEX_Minus] && Config.DEBUG)
            RaiseJoystickButtonDraw();
        float x = GetJoystickAxis(JOYSTICK_INDEX_StickLLeft), y = GetJoystickAxis(JOYSTICK_INDEX_StickLUp);
        (joystickPointer_[0], joystickPointer_[1], joystickPointer_[2]) = (x, y, MathF.Sqrt(x * x + y * y));
    }

    bool IsJoystickSilent => InvalidJoystick || !IsJoystickEnable() || CheckInputGuard() || CheckJoystickGuard();

    public bool GetJoystickPress(int index) => !IsJoystickSilent && joystickPress[index % JOYSTICK_INDEX_MAX] > 0;
    public bool GetJoystickDown(int index) => !IsJoystickSilent && joystickDown[index % JOYSTICK_INDEX_MAX];
    public bool GetJoystickUp(int index) => !IsJoystickSilent && joystickUp[index % JOYSTICK_INDEX_MAX];
    public bool GetJoystickHoldDown(int index, int frame) => !IsJoystickSilent && joystickPress[index % JOYSTICK_INDEX_MAX] >= frame;
    public int GetJoystickPressCount(int index) => IsJoystickEnable() ? joystickPress[index % JOYSTICK_INDEX_MAX] : 0;

    /// <param name="asobi">Small movements count as none.</param>
    public float GetJoystickAnalog(int index, bool asobi)
    {
        float value = IsJoystickEnable() ? GetJoystickAxis(index % JOYSTICK_INDEX_MAX) : 0;
        return asobi && Math.Abs(value) < JOYSTICK_AXIS_ASOBI ? 0 : value;
    }

    public bool GetJoystickAnalogPress(int index, bool asobi) => !IsJoystickSilent && GetJoystickAnalog(index, asobi) != 0;

    /// <summary>Null while the stick rests.</summary>
    public float[]? GetJoystickPointer(bool enableAsobi) => enableAsobi && joystickPointer_[2] < joystickPointerAsobi_ ? null : joystickPointer_;

    public void SetJoystickAsobi(float value) => joystickPointerAsobi_ = value;
    public void SetJoystickKeyReverse(bool reverse) => joystickKeyReverse_ = reverse;
    public int GetJoystickKeyOK() => joystickKeyReverse_ ? JOYSTICK_INDEX_B : JOYSTICK_INDEX_A;
    public int GetJoystickKeyCancel() => joystickKeyReverse_ ? JOYSTICK_INDEX_A : JOYSTICK_INDEX_B;

    /// <summary>The controller's buttons count again once all are up.</summary>
    public void SetInputGuardJoystick() => inputGuardJoystick_ = true;

    public bool CheckJoystickGuard()
    {
        if (inputGuardJoystick_)
        {
            if (KInput.anyJoystick)
                return true;
            inputGuardJoystick_ = false;
            inputGuardJoystickAppFrame_ = IApplication.TotalFrames;
        }
        return IApplication.TotalFrames - inputGuardJoystickAppFrame_ < GuardFrames;
    }

    /// <summary>The screen tells after each drawing which buttons click its areas.</summary>
    public void BindJoystickButtons(int bits) => boundButtons_ = bits;

    /// <summary>Whether the button was let go, and has a key of its own now.</summary>
    bool IsKeyReleased(int index) => (boundButtons_ & 1 << index) == 0 && GetJoystickUp(index);

    /// <summary>Whether the button was let go on the form on which it was pressed: it clicks the area that is bound to it.</summary>
    internal bool IsClicked(int index) => GetJoystickUp(index) && pressedForms_[index % JOYSTICK_INDEX_MAX] == TopForm;

    /// <summary>
    /// Whether the controller holds a key of the keyboard. Directions are held as long as the player holds them;
    /// the other buttons act when they are let go, for one frame.
    /// </summary>
    bool IsHeldByController(HostKey key)
    {
        var top = TopForm;
        switch (key)
        {
            case HostKey.Backspace:
                return IsReleasedFor(top, HostKey.Backspace);
            case HostKey.M:
                return IsKeyReleased(JOYSTICK_INDEX_X) && top?.JoystickXKeycode == HostKey.M && pressedForms_[JOYSTICK_INDEX_X] == top;
            case HostKey.F11:
                return IsKeyReleased(JOYSTICK_INDEX_ZL);
            case HostKey.F12:
                return IsKeyReleased(JOYSTICK_INDEX_ZR);
            case HostKey.LeftShift:
                return IsKeyReleased(JOYSTICK_INDEX_L);
            case HostKey.RightShift:
                return IsKeyReleased(JOYSTICK_INDEX_R);
        }
        // The pointer has the rest to itself.
        if (!IsJoystick())
            return false;
        return key switch
        {
            HostKey.KeypadEnter => IsReleasedFor(top, HostKey.KeypadEnter)
                || IsKeyReleased(JOYSTICK_INDEX_Y) && top?.JoystickYKeycode == HostKey.KeypadEnter && pressedForms_[JOYSTICK_INDEX_Y] == top,
            HostKey.UpArrow => GetJoystickPress(JOYSTICK_INDEX_Up),
            HostKey.DownArrow => GetJoystickPress(JOYSTICK_INDEX_Down),
            HostKey.RightArrow => GetJoystickPress(JOYSTICK_INDEX_Right),
            HostKey.LeftArrow => GetJoystickPress(JOYSTICK_INDEX_Left),
            _ => false,
        };
    }

    /// <summary>A or B was let go, and stands for this key on the top form.</summary>
    bool IsReleasedFor(FormBase? top, HostKey key)
    {
        bool isDecision = key == HostKey.KeypadEnter;
        return isDecision != joystickKeyReverse_
            ? GetJoystickUp(JOYSTICK_INDEX_A) && top?.JoystickAKeycode == HostKey.KeypadEnter
            : GetJoystickUp(JOYSTICK_INDEX_B) && top?.JoystickBKeycode == HostKey.Backspace;
    }

    /// <summary>The triggers also press the keys that are assigned to them.</summary>
    void ReportController()
    {
        BeginPhysicalInput();
        ReportTrigger(JOYSTICK_INDEX_ZL);
        ReportTrigger(JOYSTICK_INDEX_ZR);
        EndPhysicalInput();
    }

    void ReportTrigger(int index)
    {
        var key = (HostKey)GetJoystick2Keycode(index);
        if (key == 0 || (boundButtons_ & 1 << index) != 0)
            return;
        if (GetJoystickDown(index))
            OnKeyDown(key, new KeyEvent(KeyEvent.ACTION_DOWN, key), decideKeyStateKeypads_);
        else if (joystickUp[index])
            OnKeyUp(key, new KeyEvent(KeyEvent.ACTION_UP, key), decideKeyStateKeypads_);
    }
}
