namespace VeltaLibrary;

/// <summary>The keys that a screen sees: what came in since the last frame, latched so that the whole frame sees the same.</summary>
public class Keypad
{
    public const int KEYBUFFER_SIZE = 60;

    readonly object? owner_;
    readonly int[] keyBuffer_ = new int[KEYBUFFER_SIZE];
    int keyBufIndex_;
    int keyStateWork_;
    int keyEventState_;
    int keyPulseInvalid_;
    int keyState_;
    int keyPulse_;
    bool keyBackWork_;
    bool keyBack_;
    bool physicalInputWork_;
    bool physicalInput_;

    public Keypad() { }
    public Keypad(FormBase form) => owner_ = form;
    public Keypad(UIComponent component) => owner_ = component;

    /// <summary>While set, a held key repeats in every frame.</summary>
    public static bool InvalidKeyRepeat { get; set; }

    /// <summary>The last key of the frame came from a keyboard or a controller, not from a touched button.</summary>
    public bool PhysicalInput => physicalInput_;

    /// <summary>Keys that are down from now on, and for one frame at least.</summary>
    /// <param name="pulse">False: their next press goes unnoticed.</param>
    public void Press(int key, bool pulse = true, bool isPhysical = false)
    {
        keyStateWork_ |= key;
        keyEventState_ |= key;
        keyPulseInvalid_ = pulse ? keyPulseInvalid_ & ~key : keyPulseInvalid_ | key;
        physicalInputWork_ = isPhysical;
    }

    public void Release(int key) => keyStateWork_ &= ~key;

    public void Release(int key, bool isPhysical)
    {
        keyStateWork_ &= ~key;
        physicalInputWork_ = isPhysical;
    }

    /// <summary>A key that is down for the next frame only.</summary>
    public void Click(int key, bool isPhysical)
    {
        keyEventState_ |= key;
        physicalInputWork_ = isPhysical;
    }

    /// <summary>A press that this very frame still sees.</summary>
    public void ClickNow(int key, bool isPhysical)
    {
        keyPulse_ |= key;
        physicalInput_ = isPhysical;
    }

    /// <summary>A key of the host went down.</summary>
    public void Hold(int key, bool isPhysical)
    {
        keyStateWork_ |= key;
        physicalInputWork_ = isPhysical;
    }

    public void PressBack() => keyBackWork_ = true;

    /// <summary>At the start of a frame. The soft keys count only in the frame in which they arrive.</summary>
    public void DecideKeyState()
    {
        keyBack_ = keyBackWork_;
        keyBackWork_ = false;
        int word = keyStateWork_ | keyEventState_;
        keyPulse_ = word & ~keyState_ & ~keyPulseInvalid_;
        keyState_ = word;
        keyStateWork_ &= ~(Canvas.KEY_SOFT1 | Canvas.KEY_SOFT2);
        keyBuffer_[keyBufIndex_] = word;
        keyBufIndex_ = (keyBufIndex_ + 1) % KEYBUFFER_SIZE;
        physicalInput_ = physicalInputWork_;
        physicalInputWork_ = false;
        keyPulseInvalid_ = keyEventState_ = 0;
    }

    public int GetKeyState() => keyState_;

    /// <summary>What is held now, before the next frame sees it.</summary>
    public int GetKeypadState() => keyStateWork_;

    public bool CheckKeyState(int key) => (keyState_ & key) != 0;

    /// <summary>True once for each press.</summary>
    public bool CheckKeyPulse(int key)
    {
        bool isPressed = GetKeyPulse(key);
        if (key != Canvas.KEY_BACK)
            keyPulse_ &= ~key;
        return isPressed;
    }

    /// <summary>Leaves the press for others to see; only the back key is taken.</summary>
    public bool GetKeyPulse(int key)
    {
        if (key != Canvas.KEY_BACK)
            return (keyPulse_ & key) != 0;
        bool isPressed = keyBack_;
        keyBack_ = false;
        return isPressed;
    }

    /// <summary>In the frame of the press, and again in every frame once the key alone has been held for the interval.</summary>
    public bool CheckKeyRepeat(int key, int interval)
    {
        if (InvalidKeyRepeat)
            return CheckKeyState(key);
        if ((Frame(1) & key) == 0)
            return false;
        if ((Frame(2) & key) == 0 || interval < 2)
            return true;
        for (int back = 3; back <= interval + 1; back++)
            if ((Frame(back) & key) == 0 || (Frame(back) & ~key) != 0)
                return false;
        return true;
    }

    /// <summary>In the frame of a press that follows another one of the same key within the interval.</summary>
    public bool CheckKeyDouble(int key, int interval)
    {
        if ((Frame(1) & key) == 0 || (Frame(2) & key) != 0)
            return false;
        for (int back = 3; back < interval + 3; back++)
            if (Frame(back) is var word and not 0)
                return (word & ~key) == 0;
        return false;
    }

    /// <summary>The rest of this frame sees these keys up.</summary>
    public void Drop(int keys)
    {
        keyPulse_ &= ~keys;
        keyState_ &= ~keys;
        keyBuffer_[(keyBufIndex_ + KEYBUFFER_SIZE - 1) % KEYBUFFER_SIZE] &= ~keys;
    }

    int Frame(int back) => keyBuffer_[(keyBufIndex_ + KEYBUFFER_SIZE - (back % KEYBUFFER_SIZE)) % KEYBUFFER_SIZE];

    public void ClearKeyBuffer()
    {
        Array.Clear(keyBuffer_);
        keyBufIndex_ = keyPulse_ = keyEventState_ = keyStateWork_ = keyState_ = 0;
    }

    public override string ToString() => $"[{owner_ ?? "default"}] {keyPulse_}";
}
