namespace VeltaLibrary;

// Every key has an id and the bit of that number. Codes with a pad bit name a controller's buttons and sticks.
public partial class Canvas
{
    public const int KEYID_0 = 0;
    public const int KEYID_1 = 1;
    public const int KEYID_2 = 2;
    public const int KEYID_3 = 3;
    public const int KEYID_4 = 4;
    public const int KEYID_5 = 5;
    public const int KEYID_6 = 6;
    public const int KEYID_7 = 7;
    public const int KEYID_8 = 8;
    public const int KEYID_9 = 9;
    public const int KEYID_ASTERISK = 10;
    public const int KEYID_POUND = 11;
    public const int KEYID_GAMEPAD1 = 12;
    public const int KEYID_GAMEPAD2 = 13;
    public const int KEYID_LEFT = 16;
    public const int KEYID_UP = 17;
    public const int KEYID_RIGHT = 18;
    public const int KEYID_DOWN = 19;
    public const int KEYID_SELECT = 20;
    public const int KEYID_SOFT1 = 21;
    public const int KEYID_SOFT2 = 22;
    public const int KEYID_SOFT3 = 23;
    public const int KEYID_SOFT4 = 24;
    public const int KEYID_USER1 = 25;
    public const int KEYID_USER2 = 26;
    public const int KEYID_USER3 = 27;
    public const int KEYID_USER4 = 28;
    public const int KEYID_USER5 = 29;
    public const int KEYID_USER6 = 30;
    public const int KEYID_B_BACK = 31;

    public const int KEY_0 = 1 << KEYID_0;
    public const int KEY_1 = 1 << KEYID_1;
    public const int KEY_2 = 1 << KEYID_2;
    public const int KEY_3 = 1 << KEYID_3;
    public const int KEY_4 = 1 << KEYID_4;
    public const int KEY_5 = 1 << KEYID_5;
    public const int KEY_6 = 1 << KEYID_6;
    public const int KEY_7 = 1 << KEYID_7;
    public const int KEY_8 = 1 << KEYID_8;
    public const int KEY_9 = 1 << KEYID_9;
    public const int KEY_ASTERISK = 1 << KEYID_ASTERISK;
    public const int KEY_POUND = 1 << KEYID_POUND;
    public const int KEY_GAMEPAD1 = 1 << KEYID_GAMEPAD1;
    public const int KEY_GAMEPAD2 = 1 << KEYID_GAMEPAD2;
    public const int KEY_GAMEPAD = KEY_GAMEPAD1 | KEY_GAMEPAD2;
    public const int KEY_LEFT = 1 << KEYID_LEFT;
    public const int KEY_UP = 1 << KEYID_UP;
    public const int KEY_RIGHT = 1 << KEYID_RIGHT;
    public const int KEY_DOWN = 1 << KEYID_DOWN;
    public const int KEY_SELECT = 1 << KEYID_SELECT;
    public const int KEY_SOFT1 = 1 << KEYID_SOFT1;
    public const int KEY_SOFT2 = 1 << KEYID_SOFT2;
    public const int KEY_SOFT3 = 1 << KEYID_SOFT3;
    public const int KEY_SOFT4 = 1 << KEYID_SOFT4;
    public const int KEY_USER1 = 1 << KEYID_USER1;
    public const int KEY_USER2 = 1 << KEYID_USER2;
    public const int KEY_USER3 = 1 << KEYID_USER3;
    public const int KEY_USER4 = 1 << KEYID_USER4;
    public const int KEY_USER5 = 1 << KEYID_USER5;
    public const int KEY_USER6 = 1 << KEYID_USER6;
    public const int KEY_B_BACK = 1 << KEYID_B_BACK;

    /// <summary>Asks whether a back key went down. It is no key bit.</summary>
    public const int KEY_BACK = 0x8001;

    public const int KEY_A = KEY_GAMEPAD1 | KEY_0;
    public const int KEY_B = KEY_GAMEPAD1 | KEY_1;
    public const int KEY_X = KEY_GAMEPAD1 | KEY_2;
    public const int KEY_Y = KEY_GAMEPAD1 | KEY_3;
    public const int KEY_L = KEY_GAMEPAD1 | KEY_4;
    public const int KEY_R = KEY_GAMEPAD1 | KEY_5;
    public const int KEY_ZL = KEY_GAMEPAD1 | KEY_6;
    public const int KEY_ZR = KEY_GAMEPAD1 | KEY_7;
    public const int KEY_PLUS = KEY_GAMEPAD1 | KEY_8;
    public const int KEY_MINUS = KEY_GAMEPAD1 | KEY_9;
    public const int KEY_LSTICK_LEFT = KEY_GAMEPAD2 | KEY_0;
    public const int KEY_LSTICK_RIGHT = KEY_GAMEPAD2 | KEY_1;
    public const int KEY_LSTICK_UP = KEY_GAMEPAD2 | KEY_2;
    public const int KEY_LSTICK_DOWN = KEY_GAMEPAD2 | KEY_3;
    public const int KEY_RSTICK_LEFT = KEY_GAMEPAD2 | KEY_4;
    public const int KEY_RSTICK_RIGHT = KEY_GAMEPAD2 | KEY_5;
    public const int KEY_RSTICK_UP = KEY_GAMEPAD2 | KEY_6;
    public const int KEY_RSTICK_DOWN = KEY_GAMEPAD2 | KEY_7;

    public const int JOYSTICK_INDEX_A = 0;
    public const int JOYSTICK_INDEX_B = 1;
    public const int JOYSTICK_INDEX_X = 2;
    public const int JOYSTICK_INDEX_Y = 3;
    public const int JOYSTICK_INDEX_L = 6;
    public const int JOYSTICK_INDEX_R = 7;
    public const int JOYSTICK_INDEX_ZL = 8;
    public const int JOYSTICK_INDEX_ZR = 9;
    public const int JOYSTICK_INDEX_Plus = 10;
    public const int JOYSTICK_INDEX_Minus = 11;
    public const int JOYSTICK_INDEX_Left = 12;
    public const int JOYSTICK_INDEX_Up = 13;
    public const int JOYSTICK_INDEX_Right = 14;
    public const int JOYSTICK_INDEX_Down = 15;
    public const int JOYSTICK_INDEX_StickLLeft = 16;
    public const int JOYSTICK_INDEX_StickLUp = 17;
    public const int JOYSTICK_INDEX_StickLRight = 18;
    public const int JOYSTICK_INDEX_StickLDown = 19;
    public const int JOYSTICK_INDEX_StickRLeft = 20;
    public const int JOYSTICK_INDEX_StickRUp = 21;
    public const int JOYSTICK_INDEX_StickRRight = 22;
    public const int JOYSTICK_INDEX_StickRDown = 23;
    public const int JOYSTICK_INDEX_MAX = 24;

    static readonly (int Key, int Index)[] KEY_TO_JOYSTICK =
    [
        (KEY_A, JOYSTICK_INDEX_A), (KEY_B, JOYSTICK_INDEX_B), (KEY_X, JOYSTICK_INDEX_X), (KEY_Y, JOYSTICK_INDEX_Y),
        (KEY_L, JOYSTICK_INDEX_L), (KEY_R, JOYSTICK_INDEX_R), (KEY_ZL, JOYSTICK_INDEX_ZL), (KEY_ZR, JOYSTICK_INDEX_ZR),
        (KEY_PLUS, JOYSTICK_INDEX_Plus), (KEY_MINUS, JOYSTICK_INDEX_Minus),
        (KEY_LEFT, JOYSTICK_INDEX_Left), (KEY_UP, JOYSTICK_INDEX_Up), (KEY_RIGHT, JOYSTICK_INDEX_Right), (KEY_DOWN, JOYSTICK_INDEX_Down),
        (KEY_LSTICK_LEFT, JOYSTICK_INDEX_StickLLeft), (KEY_LSTICK_UP, JOYSTICK_INDEX_StickLUp),
        (KEY_LSTICK_RIGHT, JOYSTICK_INDEX_StickLRight), (KEY_LSTICK_DOWN, JOYSTICK_INDEX_StickLDown),
        (KEY_RSTICK_LEFT, JOYSTICK_INDEX_StickRLeft), (KEY_RSTICK_UP, JOYSTICK_INDEX_StickRUp),
        (KEY_RSTICK_RIGHT, JOYSTICK_INDEX_StickRRight), (KEY_RSTICK_DOWN, JOYSTICK_INDEX_StickRDown),
    ];

    /// <summary>The controller's button that a pad code names; −1 for other keys.</summary>
    public static int GetJoystickIndex(int key)
    {
        if ((key & KEY_GAMEPAD) != 0)
            foreach (var (code, index) in KEY_TO_JOYSTICK)
                if ((code & ~key) == 0)
                    return index;
        return -1;
    }

    /// <summary>The pad code of a controller's button; 0 for what has none.</summary>
    public static int GetJoystickKey(int index) => Array.Find(KEY_TO_JOYSTICK, row => row.Index == index).Key;
}
