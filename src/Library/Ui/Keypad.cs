namespace VeltaLibrary;

/// <summary>The keys that a screen sees: what came in since the last frame, latched so that the whole frame sees the same.</summary>
public class Keypad
{
    const int BufferLength = 60;

    readonly int[] keyBuffer_ = new int[BufferLength];
    int keyBufIndex_;
    int keyStateWork_;
    int keyEventState_;
    int keyState_;
    int keyPulse_;

    /// <summary>While set, a held key repeats in every frame.</summary>
    public static bool InvalidKeyRepeat { get; set; }

    /// <summary>Keys that are down from now on.</summary>
    public void Press(int key)
    {
        keyStateWork_ |= key;
        keyEventState_ |= key;
    }

    public void Release(int key) => keyStateWork_ &= ~key;

    /// <summary>At the start of a frame. The soft keys count only in the frame in which they arrive.</summary>
    public void DecideKeyState()
    {
        int word = keyStateWork_ | keyEventState_;
        keyPulse_ = word & ~keyState_;
        keyState_ = word;
        keyStateWork_ &= ~(Canvas.KEY_SOFT1 | Canvas.KEY_SOFT2);
        keyBuffer_[keyBufIndex_] = word;
        keyBufIndex_ = (keyBufIndex_ + 1) % BufferLength;
        keyEventState_ = 0;
    }

    public int GetKeyState() => keyState_;
    public bool CheckKeyState(int key) => (keyState_ & key) != 0;

    /// <summary>True once for each press.</summary>
    public bool CheckKeyPulse(int key)
    {
        bool pressed = (keyPulse_ & key) != 0;
        keyPulse_ &= ~key;
        return pressed;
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

    int Frame(int back) => keyBuffer_[Numeric.Mod(keyBufIndex_ - back % BufferLength + BufferLength, BufferLength)];

    public void ClearKeyBuffer()
    {
        Array.Clear(keyBuffer_);
        keyBufIndex_ = keyPulse_ = keyEventState_ = keyStateWork_ = keyState_ = 0;
    }
}
