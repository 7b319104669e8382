namespace VeltaLibrary;

// What the screens ask about keys, and the keys that touched buttons press.
public partial class Canvas
{
    const long LongestGuard = 10000;

    readonly Keypad keypad_ = new();
    Keypad? currentKeypad_;
    int defaultKeyRepeatInterval_ = 10;
    int defaultKeyDoubleInterval_ = 4;
    readonly bool keyStateSelectToAButton_ = Config.USE_FORMEDITOR || Config.FRAMEWORK;

    /// <summary>Questions about up and down since the last latch: a screen that asks them gets the wheel as these keys.</summary>
    int checkUpDownKeyCount_;

    /// <summary>Keys and buttons are being fed in, not touched areas.</summary>
    bool beginPhysicalInput_;

    long inputGuardTime_;
    bool inputGuardAnyKey_;
    readonly List<FormBase> inputGuardForms_ = [];

    /// <summary>The canvas's own unless a component that takes all keys has set another; null sets it back.</summary>
    [AllowNull]
    public Keypad CurrentKeypad
    {
        get => currentKeypad_ ?? keypad_;
        set => currentKeypad_ = value;
    }

    /// <summary>The keypad that new keys go to: that of the uppermost component which takes all keys, or the canvas's own.</summary>
    public Keypad GetFocusKeypad()
    {
        const int aboveForms = 1000;
        var (focus, best) = (keypad_, int.MinValue);
        var forms = FormManagerBase.GetInstance();
        for (int i = 0; i < (forms?.GetFormsNum() ?? 0); i++)
        {
            if (forms!.GetForm(i) is not { } form)
                continue;
            foreach (var component in form.Components)
            {
                bool floats = component.DisplayMode == UIComponent.DisplayModes.Float;
                int priority = component.Layer + (floats ? aboveForms : 0);
                if (component is { Visible: true, Enable: true, Keypad: { } keypad } && (floats || form == forms.GetTopForm()) && priority >= best)
                    (focus, best) = (keypad, priority);
            }
        }
        return focus;
    }

    public int GetKeyState() => CurrentKeypad.GetKeyState();
    public int GetKeypadState() => CurrentKeypad.GetKeypadState();
    public bool CheckPhysicalKey() => CurrentKeypad.PhysicalInput;

    /// <summary>Whether the key is held.</summary>
    public bool CheckKeyState(int key)
    {
        if (CheckInputGuard())
            return false;
        if (GetTriggerKey(key) is var trigger and not 0)
            return CurrentKeypad.CheckKeyState(trigger) || CurrentKeypad.CheckKeyState(key);
        if (GetJoystickIndex(key) is var button and >= 0)
            return GetJoystickPress(button);
        return CurrentKeypad.CheckKeyState(key) || key == KEY_SELECT && keyStateSelectToAButton_ && CheckKeyState(KEY_A);
    }

    /// <summary>Whether the key was pressed in this frame. The second who asks is told no.</summary>
    public bool CheckKeyPulse(int key)
    {
        CountUpDown(key);
        if (CheckInputGuard())
            return false;
        if (GetTriggerKey(key) is var trigger and not 0)
            return CurrentKeypad.CheckKeyPulse(trigger) || CurrentKeypad.CheckKeyPulse(key);
        return GetJoystickIndex(key) is var button and >= 0 ? GetJoystickUp(button) : CurrentKeypad.CheckKeyPulse(key);
    }

    /// <summary>Like <see cref="CheckKeyPulse(int)"/>, but others may still ask.</summary>
    public bool GetKeyPulse(int key)
    {
        CountUpDown(key);
        return !CheckInputGuard() && CurrentKeypad.GetKeyPulse(key);
    }

    public bool CheckKeyRepeat(int key) => CheckKeyRepeat(key, defaultKeyRepeatInterval_);

    /// <summary>Whether the key was pressed in this frame, or has been held for so many frames that it repeats.</summary>
    public bool CheckKeyRepeat(int key, int interval)
    {
        CountUpDown(key);
        if (CheckInputGuard())
            return false;
        if (GetTriggerKey(key) is var trigger and not 0)
            return CurrentKeypad.CheckKeyRepeat(trigger, interval) || CurrentKeypad.CheckKeyRepeat(key, interval);
        return GetJoystickIndex(key) is var button and >= 0 ? GetJoystickDown(button) : CurrentKeypad.CheckKeyRepeat(key, interval);
    }

    public bool CheckKeyDouble(int key) => CheckKeyDouble(key, defaultKeyDoubleInterval_);

    /// <summary>Whether the key was pressed a second time within so many frames.</summary>
    public bool CheckKeyDouble(int key, int interval)
    {
        CountUpDown(key);
        return !CheckInputGuard() && CurrentKeypad.CheckKeyDouble(key, interval);
    }

    public bool CheckKeyState(Keys key) => CheckKeyState((int)key);
    public bool CheckKeyPulse(Keys key) => CheckKeyPulse((int)key);
    public bool GetKeyPulse(Keys key) => GetKeyPulse((int)key);
    public bool CheckKeyRepeat(Keys key) => CheckKeyRepeat((int)key);
    public bool CheckKeyRepeat(Keys key, int interval) => CheckKeyRepeat((int)key, interval);
    public bool CheckKeyDouble(Keys key) => CheckKeyDouble((int)key);
    public bool CheckKeyDouble(Keys key, int interval) => CheckKeyDouble((int)key, interval);

    /// <summary>The notches by which the wheel was turned, up is more than 0. Whoever takes them scrolls: this frame sees no arrow keys for them.</summary>
    public float TakeWheel()
    {
        CountUpDown(KEY_DOWN);
        if (KInput.wheel_ == 0 || CheckInputGuard())
            return 0;
        CurrentKeypad.Drop(KEY_UP | KEY_DOWN | KEY_LEFT | KEY_RIGHT);
        return KInput.TakeWheelNotches();
    }

    void CountUpDown(int key)
    {
        if (key is KEY_UP or KEY_DOWN)
            checkUpDownKeyCount_++;
    }

    /// <summary>The soft key that answers for a trigger; 0 for other keys.</summary>
    static int GetTriggerKey(int key) => key switch { KEY_ZL => KEY_SOFT3, KEY_ZR => KEY_SOFT4, _ => 0 };

    /// <param name="pulse">False: the key is held without having been pressed.</param>
    public void KeyDown(int key, bool pulse)
    {
        if (key == -1)
            return;
        GetFocusKeypad().Press(key, pulse, beginPhysicalInput_);
        surfaceManager_?.OnKeyDown(key);
    }

    public void KeyUp(int key)
    {
        if (key == -1)
            return;
        GetFocusKeypad().Release(key, beginPhysicalInput_);
        surfaceManager_?.OnKeyUp(key);
    }

    /// <summary>The next frame sees the key pressed.</summary>
    public void KeyClick(int key)
    {
        if (key == -1)
            return;
        GetFocusKeypad().Click(key, beginPhysicalInput_);
        surfaceManager_?.OnKeyDown(key);
        surfaceManager_?.OnKeyUp(key);
    }

    /// <summary>Presses a key at once: whatever still runs in this frame sees it.</summary>
    public void KeyClickImmediate(int key)
    {
        if (key == -1)
            return;
        GetFocusKeypad().ClickNow(key, beginPhysicalInput_);
        surfaceManager_?.OnKeyDown(key);
        surfaceManager_?.OnKeyUp(key);
    }

    public void KeyDown(Keys key, bool pulse) => KeyDown((int)key, pulse);
    public void KeyUp(Keys key) => KeyUp((int)key);
    public void KeyClick(Keys key) => KeyClick((int)key);
    public void KeyClickImmediate(Keys key) => KeyClickImmediate((int)key);

    /// <summary>No question about keys is answered for so many milliseconds.</summary>
    public void SetInputGuard(long ms) => inputGuardTime_ = JSystem.CurrentTimeMillis() + ms;

    /// <summary>No question about keys is answered while this form is on top.</summary>
    public void SetInputGuard(FormBase form, bool guard)
    {
        if (!guard)
            inputGuardForms_.Remove(form);
        else if (!inputGuardForms_.Contains(form))
            inputGuardForms_.Add(form);
    }

    /// <summary>No question about keys is answered until all are up.</summary>
    public void SetInputGuardKey() => inputGuardAnyKey_ = true;

    public bool CheckInputGuard()
    {
        if (inputGuardAnyKey_ && KInput.anyKey)
            return true;
        inputGuardAnyKey_ = false;
        if (inputGuardTime_ != 0)
        {
            // An end far ahead means that the clock was set back.
            long rest = inputGuardTime_ - JSystem.CurrentTimeMillis();
            if (rest is > 0 and <= LongestGuard)
                return true;
            inputGuardTime_ = 0;
        }
        for (int i = inputGuardForms_.Count - 1; i >= 0; i--)
            if (inputGuardForms_[i].formProcMode_ == FormManagerBase.MODE_FINISH)
                inputGuardForms_.RemoveAt(i);
        return inputGuardForms_.Count > 0 && TopForm is { } top && inputGuardForms_.Contains(top);
    }

    static FormBase? TopForm => FormManagerBase.GetInstance()?.GetTopForm();

    public void SetKeyRepeatInterval(int frame) => defaultKeyRepeatInterval_ = frame;
    public int GetKeyRepeatInterval() => defaultKeyRepeatInterval_;
    public void SetKeyDoubleInterval(int frame) => defaultKeyDoubleInterval_ = frame;
    public int GetKeyDoubleInterval() => defaultKeyDoubleInterval_;
}
