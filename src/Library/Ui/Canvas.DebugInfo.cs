using System.Globalization;

namespace VeltaLibrary;

// What developers see over a screen: the state of the devices, and the forms that lie on each other.
public partial class Canvas
{
    const int InfoSize = 36, InfoStep = 38, InfoTop = 112, InfoMargin = 8;
    const int FormSize = 12;

    static readonly int infoGround_ = Graphics.GetColorOfRGB(0, 0, 0, 128);

    /// <summary>The lines about a controller. Sticks tell their axis, all others whether they are held.</summary>
    static readonly (string Name, int Index)[] controllerLines_ =
    [
        ("L-Stick-LR", JOYSTICK_INDEX_StickLLeft), ("L-Stick-UD", JOYSTICK_INDEX_StickLUp), ("R-Stick-LR", JOYSTICK_INDEX_StickRLeft),
        ("R-Stick-UD", JOYSTICK_INDEX_StickRUp), ("Button A", JOYSTICK_INDEX_A), ("Button B", JOYSTICK_INDEX_B), ("Button X", JOYSTICK_INDEX_X),
        ("Button Y", JOYSTICK_INDEX_Y), ("Button L", JOYSTICK_INDEX_L), ("Button R", JOYSTICK_INDEX_R), ("Button ZL", JOYSTICK_INDEX_ZL),
        ("Button ZR", JOYSTICK_INDEX_ZR), ("Button +", JOYSTICK_INDEX_Plus), ("Button -", JOYSTICK_INDEX_Minus), ("D-Pad Left", JOYSTICK_INDEX_Left),
        ("D-Pad Up", JOYSTICK_INDEX_Up), ("D-Pad Right", JOYSTICK_INDEX_Right), ("D-Pad Down", JOYSTICK_INDEX_Down),
    ];

    /// <summary>A line of text on a strip of its own.</summary>
    public static void DrawStringBG(Graphics g, string text, int x, int y, int fontSize, int textColor, int bgColor, int anchor)
    {
        int width = g.StringWidth(text);
        g.FillRect((anchor & Graphics.ANCHOR_RIGHT) != 0 ? x - width : x, y + 1, width, fontSize, bgColor);
        g.SetColor(textColor);
        g.DrawString(text, x, y, anchor);
    }

    /// <summary>The screen's size, what is typed and what the controller does.</summary>
    /// <param name="dx">The right end of the lines; −1 for the edge of the screen.</param>
    /// <param name="dy">−1 for the usual place.</param>
    public void DrawDebugInfo(Graphics g, int dx, int dy)
    {
        if (!Config.DEBUG)
            return;
        int x = dx == -1 ? GetWidth() - InfoMargin : dx, y = dy == -1 ? InfoTop : dy;
        g.PushFont(InfoSize);
        try
        {
            Draw($"Screen({GetScreenWidth()},{GetScreenHeight()})");
            Draw($"Keyboard[{GameHost.Current.Input.TypedText}]");
            Draw($"hasJoystick_[{hasJoystick_}]");
            if (!IsJoystickEnable())
                return;
            foreach (var (name, index) in controllerLines_)
                Draw($"{name}[{(index < JOYSTICK_INDEX_StickLLeft ? GetJoystickButton(index) ? "o" : "x" : GetJoystickAxis(index).ToString("0.00", CultureInfo.InvariantCulture))}]");
        }
        finally
        {
            g.PopFont();
        }

        void Draw(string text)
        {
            DrawStringBG(g, text, x, y, InfoSize, Graphics.WHITE, infoGround_, Graphics.ANCHOR_RIGHT);
            y += InfoStep;
        }
    }

    /// <summary>The forms from the lowest to the top one, with their soft keys.</summary>
    public void DrawDebugForm(Graphics g)
    {
        if (!Config.DEBUG || FormManagerBase.GetInstance() is not { } forms)
            return;
        int size = (int)(IApplication.GetCurrentApp().GetScaleRatio(false) * FormSize / 100);
        g.PushFont(size);
        for (int i = 0; i < forms.GetFormsNum(); i++)
            if (forms.GetForm(i) is { } form)
                DrawStringBG(g, $"{form.GetTypeName()}    SoftKey({form.leftSoftLabel_},{form.rightSoftLabel_})", InfoMargin, InfoTop + (i * (size + 2)), size,
                    Graphics.WHITE, infoGround_, Graphics.ANCHOR_LEFT);
        g.PopFont();
    }

    /// <summary>Developers' tools hurry on while this is held.</summary>
    public bool IsGameSkip()
    {
        if (!Config.NEXA_EDITOR)
            return false;
        var input = GameHost.Current.Input;
        return input.GetMouseButton(1) || input.GetKey(HostKey.LeftControl) || input.GetKey(HostKey.RightControl);
    }

    public bool IsMessageSkip() => false;
}
