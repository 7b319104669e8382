namespace VeltaLibrary;

// Hints for a controller's buttons that the screens register anew in every frame. They are drawn over everything, and fade as the player learns them.
public partial class Canvas
{
    const int JOYSTICK_BUTTONDRAW_BUTTON = 0;
    const int JOYSTICK_BUTTONDRAW_REGISTER = 1;
    const int JOYSTICK_BUTTONDRAW_DISP = 2;
    const int JOYSTICK_BUTTONDRAW_X = 3;
    const int JOYSTICK_BUTTONDRAW_Y = 4;
    const int JOYSTICK_BUTTONDRAW_LIFE = 5;
    const int JOYSTICK_BUTTONDRAW_SCALE = 6;

    /// <summary>After so many presses the player knows.</summary>
    const int JOYSTICK_BUTTON_DRAWLIFE_MAX = 4;

    const int DesignHeight = 1080;
    const int ButtonHeight = 240;
    const int PulseBegin = 168;
    const float PulseScale = 1.1f;

    readonly List<int[]> joystickButtonDraw_ = [];

    /// <summary>In the store's build for desktops, places are those of the application's picture, which may be smaller than the screen.</summary>
    bool steamOffsetEnable_ = true;

    public void SetSteamOffsetEnable(bool enable) => steamOffsetEnable_ = enable;
    public bool IsSteamOffsetEnable() => steamOffsetEnable_;

    /// <param name="registerID">Tells hints for one button apart.</param>
    /// <param name="scale">In percent; counts when the hint is new.</param>
    public void SetJoystickButtonDraw(int button, int x, int y, int registerID, int scale)
    {
        if (Config.APPLI_TYPE == Config.APPLITYPE_STEAM)
        {
            if (!SteamInputManager.HasController() && !IsMouseHint(button))
                return;
            if (steamOffsetEnable_ && IApplication.GetCurrentApp() is { } app)
            {
                x += (GetScreenWidth() - app.GetWidth()) / 2;
                y += (GetScreenHeight() - app.GetHeight()) / 2;
            }
        }
        foreach (int[] hint in joystickButtonDraw_)
            if (hint[JOYSTICK_BUTTONDRAW_BUTTON] == button && hint[JOYSTICK_BUTTONDRAW_REGISTER] == registerID)
            {
                (hint[JOYSTICK_BUTTONDRAW_DISP], hint[JOYSTICK_BUTTONDRAW_X], hint[JOYSTICK_BUTTONDRAW_Y]) = (1, x, y);
                return;
            }
        joystickButtonDraw_.Add([button, registerID, 1, x, y, JOYSTICK_BUTTON_DRAWLIFE_MAX, scale]);
        TopForm?.SetAutoCancelJoystick(button);
    }

    /// <summary>Hints that are shown to players with a mouse, too: its right button goes back.</summary>
    bool IsMouseHint(int button) => button is JOYSTICK_INDEX_X or JOYSTICK_INDEX_Y
        || button == JOYSTICK_INDEX_R && GetSoftLabelR() is "戻る" or "メニュー" or "ﾒﾆｭｰ";

    /// <summary>Before a frame is drawn: only what is registered again is shown.</summary>
    public void ResetJoystickButtonDraw()
    {
        foreach (int[] hint in joystickButtonDraw_)
            hint[JOYSTICK_BUTTONDRAW_DISP] = 0;
    }

    /// <summary>All hints are as on their first day.</summary>
    public void RaiseJoystickButtonDraw()
    {
        foreach (int[] hint in joystickButtonDraw_)
            hint[JOYSTICK_BUTTONDRAW_LIFE] = JOYSTICK_BUTTON_DRAWLIFE_MAX;
    }

    void FadeHints(int button)
    {
        foreach (int[] hint in joystickButtonDraw_)
            if (hint[JOYSTICK_BUTTONDRAW_BUTTON] == button && hint[JOYSTICK_BUTTONDRAW_DISP] == 1)
                hint[JOYSTICK_BUTTONDRAW_LIFE] = Math.Max(hint[JOYSTICK_BUTTONDRAW_LIFE] - 1, 0);
    }

    public void DrawJoystickButtons(Graphics g)
    {
        float scale = screenCursorDrawFrame_ >= PulseBegin ? PulseScale : 1;
        if (Config.APPLI_TYPE == Config.APPLITYPE_STEAM && IApplication.GetCurrentApp() is { } app)
            scale *= app.GetScaleRatio(false) / 100 * ButtonHeight / DesignHeight;
        foreach (int[] hint in joystickButtonDraw_)
        {
            int life = hint[JOYSTICK_BUTTONDRAW_LIFE];
            if (hint[JOYSTICK_BUTTONDRAW_DISP] == 0 || life == 0)
                continue;
            float size = scale * hint[JOYSTICK_BUTTONDRAW_SCALE] / 100;
            int alpha = Graph.Easing(0, 255, JOYSTICK_BUTTON_DRAWLIFE_MAX, life, 0);
            g.PushMatrix(Matrix.ScaleTemporary(size, size, 0, 0));
            g.SetRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
            Veltalib.DrawButtons(g, hint[JOYSTICK_BUTTONDRAW_X], hint[JOYSTICK_BUTTONDRAW_Y], hint[JOYSTICK_BUTTONDRAW_BUTTON], 0, true);
            g.SetRenderMode();
            g.PopMatrix();
        }
    }
}
