namespace VeltaLibrary;

// What the screens ask about keys.
public partial class Canvas
{
    public const int KEY_LEFT = 0x10000;
    public const int KEY_UP = 0x20000;
    public const int KEY_RIGHT = 0x40000;
    public const int KEY_DOWN = 0x80000;
    public const int KEY_SOFT1 = 0x200000;
    public const int KEY_SOFT2 = 0x400000;
    public const int KEY_SOFT3 = 0x800000;
    public const int KEY_SOFT4 = 0x1000000;

    const int DefaultRepeatInterval = 10;

    readonly Keypad keypad_ = new();
    Keypad? currentKeypad_;

    /// <summary>The canvas's own unless a form has set another; null sets it back.</summary>
    [AllowNull]
    public Keypad CurrentKeypad
    {
        get => currentKeypad_ ?? keypad_;
        set => currentKeypad_ = value;
    }

    public bool CheckKeyState(int key) => CurrentKeypad.CheckKeyState(key);
    public bool CheckKeyPulse(int key) => CurrentKeypad.CheckKeyPulse(key);
    public bool CheckKeyRepeat(int key) => CurrentKeypad.CheckKeyRepeat(key, DefaultRepeatInterval);
}
