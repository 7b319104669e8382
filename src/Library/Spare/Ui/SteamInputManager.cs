namespace VeltaLibrary;

/// <summary>The store's build for desktops: small buttons at the edge of the screen that lead to help and to the store's page. Other builds don't show them.</summary>
public static partial class SteamInputManager
{
    /// <summary>Registers a touch area where a button was drawn.</summary>
    public delegate TouchComponent? AddTouchDelegate(Graphics g, int id, int x, int y, int w, int h, int value, TouchOption opt);

    public const string PREF_STEAM_REVIEW = "@STEAM_THANKS";

    const int ControllerValue = 20211130, KeyboardValue = 20220329, ReviewValue = 20220418;
    const int ButtonMargin = 15, ReviewMargin = 5;
    const int HintDistance = 14, HintSize = 24, HintRegister = 100;
    const float ReviewScale = 0.15f;

    /// <summary>Held that long, in milliseconds, a button leads developers to the achievements.</summary>
    const int DeveloperHold = 3000;
    const int ReviewHintScale = 67;

    static long heldSince_;

    public static bool HasController() => GameHost.Current.Input.HasController;
    public static bool IsSteamDeck() => false;

    /// <summary>The right mouse button, whatever is asked for.</summary>
    public static Seb? GetMouseButtonImage(int button) => Veltalib.RightClick;

    /// <summary>The mark of a controller.</summary>
    public static void DrawButton(Graphics g, int x, int y, int id, AddTouchDelegate method)
    {
        if (Config.Platform != Platforms.x86 || Veltalib.ButtonGamePad is not { } seb)
            return;
        DrawButton(g, seb, x, y, id, ControllerValue, method, null);
        float scale = IApplication.GetCurrentApp().GetScaleRatio(false) / 100;
        Canvas.GetInstance().SetJoystickButtonDraw(Canvas.JOYSTICK_INDEX_ZL, (int)((x - HintDistance) * scale), (int)((y - HintDistance) * scale), HintRegister, HintSize);
    }

    /// <summary>Leads to a page about the keys.</summary>
    public static void DrawKeyboardButton(Graphics g, int x, int y, int id, AddTouchDelegate method)
    {
        if (Config.Platform == Platforms.x86 && !Config.IsXbox() && Veltalib.ButtonKeyboard is { } seb)
            DrawButton(g, seb, x, y, id, KeyboardValue, method, () => Canvas.OpenBrowser(Config.HOST_PORTAL + "controls.html#controlmap"));
    }

    static void DrawButton(Graphics g, Seb seb, int x, int y, int id, int value, AddTouchDelegate method, Action? onClick)
    {
        g.PushOrigin(0, 0, false);
        DrawHeld(g, seb, x, y, 0.5f, id, value);
        var area = seb.GetBoundingRect(0);
        method(g, id, x + area.X / 2, y + area.Y / 2, area.Width / 2, area.Height / 2, value,
            TouchOption.Create().Margin(ButtonMargin, ButtonMargin, ButtonMargin, ButtonMargin).OnTouchEvent(e =>
            {
                if (e.type == TouchEvent.TYPE_DOWN)
                    heldSince_ = JSystem.CurrentTimeMillis();
                if (e.type != TouchEvent.TYPE_CLICK)
                    return;
                if (Config.DEBUG && JSystem.CurrentTimeMillis() - heldSince_ > DeveloperHold)
                    IApplication.GetCurrentApp().GetFormManager()!.Push(new TrophyManagementForm());
                else
                    onClick?.Invoke();
            }));
        g.PopOrigin();
    }

    /// <summary>Lit up and a little larger while it is touched.</summary>
    static void DrawHeld(Graphics g, Seb seb, float x, float y, float scale, int id, int value)
    {
        bool isTouched = SurfaceManagerBase.CurrentSurface?.CheckTouch(id, value) == true;
        if (isTouched)
        {
            scale *= 1.1f;
            g.PushBlendMode(Graphics.BLEND_COLOR, 255, 255, 255, 128);
        }
        g.PushMatrix(Matrix.ScaleTemporary(scale, scale, 0, 0));
        seb.Draw(g, x, y, 0, -1);
        g.PopMatrix();
        if (isTouched)
            g.PopBlendMode();
    }

    public static void DrawReviewButton(Graphics g, float x, float y, int anchor, int id, AddTouchDelegate method) =>
        DrawReviewButton(g, x, y, 1, anchor, id, method);

    /// <summary>Asks for a review on the store's page, until the player has been there.</summary>
    /// <param name="button">The controller's button that presses it.</param>
    public static void DrawReviewButton(
        Graphics g, float x, float y, float scale, int anchor, int id, AddTouchDelegate method, Joystick.Buttons button = Joystick.Buttons.None)
    {
        if (Config.Platform != Platforms.x86 || Config.IsXbox() || PlayerPrefs.GetInt(PREF_STEAM_REVIEW) == 1 || Veltalib.ButtonReview is not { } seb)
            return;
        scale *= ReviewScale;
        var area = seb.GetBoundingRect(0);
        float width = area.Width * scale, height = area.Height * scale;
        x += (anchor & Graphics.ANCHOR_LEFT) != 0 ? width / 2 : (anchor & Graphics.ANCHOR_RIGHT) != 0 ? -width / 2 : 0;
        y += (anchor & Graphics.ANCHOR_TOP) != 0 ? height / 2 : (anchor & Graphics.ANCHOR_BOTTOM) != 0 ? -height / 2 : 0;
        g.PushOrigin(0, 0, false);
        DrawHeld(g, seb, x, y, scale, id, ReviewValue);
        method(g, id, (int)(x + area.X * scale), (int)(y + area.Y * scale), (int)width, (int)height, ReviewValue,
            TouchOption.Create(TouchOption.FLAG_MAX_PRIORITY).Margin(ReviewMargin, ReviewMargin, ReviewMargin, ReviewMargin)
                .Button((int)button, 0, 0, 0, ReviewHintScale).OnTouchEvent(OpenStorePage));
        if (!Config.FRAMEWORK)
            Joystick.ShowButton(g, button, x + (area.Width + area.X) * scale, y + area.Y * scale, ReviewHintScale);
        g.PopOrigin();
    }

    static void OpenStorePage(TouchEvent e)
    {
        if (e.type != TouchEvent.TYPE_CLICK)
            return;
        PlayerPrefs.SetInt(PREF_STEAM_REVIEW, 1);
        PlayerPrefs.Save();
        Canvas.OpenBrowser(Config.PAGE_DESKTOP_STORE + (string.IsNullOrEmpty(Config.MAINPRODUCT_ID) ? "" : "?productid=" + Uri.EscapeDataString(Config.MAINPRODUCT_ID)));
    }
}
