namespace VeltaLibrary;

// Once a frame the host's keys become the keys of the game.
public partial class Canvas
{
    const int WHEEL_SCROLL = 1;
    const int WHEEL_ZOOM = 2;
    const int Soft3Slot = 22;

    /// <summary>Each row is one key; any of its codes holds it, and the first is the one that is reported.</summary>
    static readonly HostKey[][] VALID_KEYS =
    [
        [HostKey.Keypad0, HostKey.Alpha0],
        [HostKey.Keypad1, HostKey.Alpha1],
        [HostKey.Keypad2, HostKey.Alpha2],
        [HostKey.Keypad3, HostKey.Alpha3],
        [HostKey.Keypad4, HostKey.Alpha4],
        [HostKey.Keypad5, HostKey.Alpha5],
        [HostKey.Keypad6, HostKey.Alpha6],
        [HostKey.Keypad7, HostKey.Alpha7],
        [HostKey.Keypad8, HostKey.Alpha8],
        [HostKey.Keypad9, HostKey.Alpha9],
        [HostKey.Asterisk],
        [HostKey.Hash],
        [HostKey.KeypadMultiply],
        [HostKey.KeypadDivide],
        [HostKey.UpArrow, HostKey.W],
        [HostKey.RightArrow, HostKey.D],
        [HostKey.DownArrow, HostKey.S],
        [HostKey.LeftArrow, HostKey.A],
        [HostKey.Escape],
        [HostKey.Home],
        [HostKey.Backspace],
        [HostKey.M],
        [HostKey.F11, HostKey.Z],
        [HostKey.F12, HostKey.C],
        [HostKey.LeftShift],
        [HostKey.RightShift],
        [HostKey.KeypadEnter, HostKey.Space, HostKey.Z, HostKey.Return],
    ];

    readonly bool[] onValidKeys_ = new bool[VALID_KEYS.Length];
    readonly List<Keypad> decideKeyStateKeypads_ = [];

    /// <summary>Keys that the keyboard cannot press.</summary>
    int disableKeyBits_;

    int pressKeyboardCount_;
    bool verticalWheelScrollLock_;
    FormBase? verticalWheelScrollDialog_;
    Action? latchKeys_;

    /// <summary>The soft keys that Backspace, Escape and M hold down, until those go up.</summary>
    readonly Dictionary<HostKey, int> heldSoftKeys_ = [];

    public void SetDisableKeyBits(int keyBits) => disableKeyBits_ = keyBits;

    /// <summary>Before the forms update: what is held now is what the whole frame sees.</summary>
    public void DecideKeyState()
    {
        if (IsJoystickEnable())
            UpdateJoystickState();
        lastInputDevice_ = lastInputDeviceWork_;
        UiThread.Run(latchKeys_ ??= LatchKeys);
        checkUpDownKeyCount_ = 0;
    }

    void LatchKeys()
    {
        var input = GameHost.Current.Input;
        var app = IApplication.GetCurrentApp();
        Keypad.InvalidKeyRepeat = isReplayInput_ = false;
        if (verticalWheelScrollLock_ && verticalWheelScrollDialog_ != TopForm || KInput.anyKey || KInput.anyJoystick)
            (verticalWheelScrollLock_, verticalWheelScrollDialog_) = (false, null);
        if (CountFingers() == 0 && !input.GetMouseButton(0))
            invalidTouch_ = false;

        decideKeyStateKeypads_.Clear();
        decideKeyStateKeypads_.Add(GetFocusKeypad());
        int wheelMode = GetMouseWheelMode();
        bool isOverlayOpen = app?.IsGUIOpen == true;
        if (isOverlayOpen && input.GetKey(HostKey.Escape) && !IApplication.ImeComposition)
        {
            app!.CancelGUI_Dialog();
            inputGuardAnyKey_ = true;
        }

        bool isChord = input.GetKey(HostKey.LeftShift) && input.GetKey(HostKey.LeftControl)
            || input.GetKey(HostKey.RightShift) && input.GetKey(HostKey.RightControl);
        bool hasController = IsJoystickEnable();
        for (int slot = 0; slot < VALID_KEYS.Length; slot++)
        {
            bool isHeld = IsSlotHeld(input, VALID_KEYS[slot], isOverlayOpen, wheelMode, isChord);
            if (isHeld)
                pressKeyboardCount_++;
            else if (hasController)
                isHeld = IsHeldByController(VALID_KEYS[slot][0]);
            if (isHeld == onValidKeys_[slot])
                continue;
            onValidKeys_[slot] = isHeld;
            var code = VALID_KEYS[slot][0];
            BeginPhysicalInput();
            if (isHeld)
                OnKeyDown(code, new KeyEvent(KeyEvent.ACTION_DOWN, code), decideKeyStateKeypads_);
            else
                OnKeyUp(code, new KeyEvent(KeyEvent.ACTION_UP, code), decideKeyStateKeypads_);
            EndPhysicalInput();
        }

        ZoomByKeys(input, wheelMode, isOverlayOpen);
        if (hasController)
            ReportController();
        TakeCapture();
        if (!AndroidSide.IsPresent)
            TouchByMouse(input, wheelMode, isOverlayOpen);
        CurrentKeypad.DecideKeyState();
        if (KInput.anyKeyboard || KInput.anyJoystick || CountFingers() > 0)
            app?.SetMouseCursor(Point.Null);
    }

    bool IsSlotHeld(IInputDevice input, HostKey[] codes, bool isOverlayOpen, int wheelMode, bool isChord)
    {
        foreach (var code in codes)
        {
            // An open text field has the letters to itself.
            if (isOverlayOpen && code is not (HostKey.UpArrow or HostKey.DownArrow or HostKey.RightArrow or HostKey.LeftArrow or HostKey.Return))
                continue;
            if (input.GetKey(code))
            {
                KInput.anyKeyboard = true;
                lastInputDeviceWork_ = InputDevices.Keyboard;
                if (code == HostKey.LeftShift && input.GetKey(HostKey.LeftControl) || code == HostKey.RightShift && input.GetKey(HostKey.RightControl))
                    continue;
                return true;
            }
            if (wheelMode != WHEEL_ZOOM && KInput.wheel_ != 0 && IsWheelKey(code, isChord))
                return true;
        }
        return false;
    }

    /// <summary>Whether the wheel turns as if this arrow were held.</summary>
    bool IsWheelKey(HostKey code, bool isChord)
    {
        float wheel = KInput.wheel_;
        int orientation = surfaceManager_?.GetSurfaceList() is { Count: > 0 } surfaces ? surfaces[0].GetMouseWheelOrientation() : 0;
        bool isVertical = orientation == 1 || orientation == 0 && checkUpDownKeyCount_ > 0 && !isChord && !verticalWheelScrollLock_;
        if (isVertical)
        {
            if (!(code == HostKey.DownArrow && wheel < 0 || code == HostKey.UpArrow && wheel > 0))
                return false;
        }
        else
        {
            if (!(code == HostKey.RightArrow && wheel < 0 || code == HostKey.LeftArrow && wheel > 0))
                return false;
            if (!isChord)
                (verticalWheelScrollLock_, verticalWheelScrollDialog_) = (true, TopForm);
        }
        return Keypad.InvalidKeyRepeat = true;
    }

    public void BeginPhysicalInput() => beginPhysicalInput_ = true;
    public void EndPhysicalInput() => beginPhysicalInput_ = false;

    /// <summary>One key of the host went down.</summary>
    /// <param name="keypads">Who is told; null for the canvas's own keypad.</param>
    /// <returns>False when the key is refused.</returns>
    public bool OnKeyDown(HostKey keyCode, KeyEvent evt, List<Keypad>? keypads)
    {
        if (IsRefused(keyCode))
            return false;
        surfaceManager_?.OnKeyDown((int)keyCode, evt);
        if (GetEnabledKey(keyCode) is var id and >= 0)
        {
            if (keypads == null)
                keypad_.Hold(1 << id, beginPhysicalInput_);
            else
                foreach (var keypad in keypads)
                    keypad.Hold(1 << id, beginPhysicalInput_);
            surfaceManager_?.OnKeyDown(id);
        }
        if (keyCode is HostKey.Backspace or HostKey.Escape or HostKey.M)
            PressSoftKeyFor(keyCode);
        return true;
    }

    /// <inheritdoc cref="OnKeyDown"/>
    public bool OnKeyUp(HostKey keyCode, KeyEvent evt, List<Keypad>? keypads)
    {
        if (IsRefused(keyCode))
            return false;
        if (GetEnabledKey(keyCode) is var id and >= 0)
        {
            if (keypads == null)
                keypad_.Release(1 << id);
            else
                foreach (var keypad in keypads)
                    keypad.Release(1 << id);
            surfaceManager_?.OnKeyUp(id);
        }
        if (heldSoftKeys_.Remove(keyCode, out int softKey) && !onValidKeys_[softKey == KEY_SOFT3 ? Soft3Slot : Soft3Slot + 1])
            KeyUp(softKey);
        return true;
    }

    /// <summary>Phones without a keyboard report other buttons as these keys.</summary>
    bool IsRefused(HostKey keyCode) =>
        AndroidSide.IsPresent && pressKeyboardCount_ == 0 && keyCode is (HostKey.F11 or HostKey.F12 or HostKey.Q or HostKey.E);

    int GetEnabledKey(HostKey keyCode) => GetKeyID(keyCode) is var id and >= 0 && (disableKeyBits_ & 1 << id) == 0 ? id : -1;

    /// <summary>The key that a key of the host stands for; −1 for none. The digits above the letters come as those of the keypad.</summary>
    public int GetKeyID(HostKey keyCode) => keyCode switch
    {
        >= HostKey.Keypad0 and <= HostKey.Keypad9 => keyCode - HostKey.Keypad0,
        HostKey.Backspace => Config.USE_FORMEDITOR ? -1 : KEYID_B_BACK,
        HostKey.Return or HostKey.Space or HostKey.KeypadEnter => KEYID_SELECT,
        HostKey.Hash or HostKey.KeypadDivide => KEYID_POUND,
        HostKey.Asterisk or HostKey.KeypadMultiply => KEYID_ASTERISK,
        HostKey.C or HostKey.F12 => KEYID_SOFT4,
        HostKey.Z or HostKey.F11 => KEYID_SOFT3,
        HostKey.UpArrow => KEYID_UP,
        HostKey.DownArrow => KEYID_DOWN,
        HostKey.RightArrow => KEYID_RIGHT,
        HostKey.LeftArrow => KEYID_LEFT,
        HostKey.RightShift => KEYID_SOFT2,
        HostKey.LeftShift => KEYID_SOFT1,
        _ => -1,
    };

    /// <summary>1 when the wheel scrolls, 2 when it zooms.</summary>
    public int GetMouseWheelMode()
    {
        if (surfaceManager_?.GetSurfaceList() is { Count: > 0 } surfaces && surfaces[0].GetMouseWheelMode() is var mode and (WHEEL_SCROLL or WHEEL_ZOOM))
            return mode;
        return FormManagerBase.GetInstance() is { } forms && forms.GetFormsNum() == 1 && Offscreen.HasLayoutOf(forms.GetForm(0)) ? WHEEL_ZOOM : WHEEL_SCROLL;
    }

    /// <summary>Forgets all keys and touches, so that what opened a screen does not act on it.</summary>
    public void ClearKeyBuffer() => UiThread.Run(ClearInput);

    void ClearInput()
    {
        CurrentKeypad.ClearKeyBuffer();
        if (surfaceManager_?.GetSurfaceList() is { } surfaces)
            foreach (var surface in surfaces)
            {
                surface.ClearTouchEvent();
                surface.touch_ = false;
            }
        invalidTouch_ = true;
        CancelTouches();
    }
}
