/*
 * Draws small shared pictures: the turning mark of a connection or an autosave, a picture at half
 * size, the badge for new things and controller buttons. Both turning marks end in DrawTurned,
 * which turns one picture by a step count, but their counts differ: the connection's follows the
 * clock, the autosave's follows the number of draws. Counts and the autosave position are static,
 * so callers share them, and SetAutoSavePosition applies to later draws.
 */
namespace VeltaLibrary;

/// <summary>The library's own resource folder, and the small pieces of it that many screens share.</summary>
public static partial class Veltalib
{
    const int ConnectingStep = 100;
    const int ConnectingRestart = 10000;

    static long lastConnectingTime_;
    static int connectingFrame_;
    static int autosaveFrame_;
    static int autosaveX_;
    static int autosaveY_;

    /// <summary>Set by the application at its start.</summary>
    public static ResourceManager? resource;

    /// <summary>A drawn controller glyph tells the current form which button cancels.</summary>
    public static bool AutoCancelJoystick = true;

    public static void DrawConnectingAnim(Graphics g, bool bg)
    {
        if (SurfaceManagerBase.CurrentSurface is { } surface)
            DrawConnectingAnim(g, surface.GetGameWidth() / 2, surface.GetGameHeight() / 2, bg);
    }

    /// <summary>The mark of a running connection, turned by 30 degrees every 100 ms.</summary>
    public static void DrawConnectingAnim(Graphics g, int x, int y, bool bg)
    {
        long now = JSystem.CurrentTimeMillis();
        // The stored time starts at 0, so the first call restarts here, as does a pause over ten
        // seconds or a clock set back.
        long elapsed = now - lastConnectingTime_;
        if (elapsed is > ConnectingRestart or < 0)
        {
            (lastConnectingTime_, connectingFrame_) = (now, 0);
        }
        else
        {
            int steps = (int)(elapsed / ConnectingStep);
            connectingFrame_ += steps;
            // Only whole steps are added, so the rest is not lost: 250 ms turn the mark by two
            // steps and leave 50 ms for the next call.
            lastConnectingTime_ += steps * ConnectingStep;
        }
        if (bg)
            ConnectingBg?.Draw(g, x, y, 0, -1);
        DrawTurned(g, connectingFrame_, x, y);
    }

    /// <summary>A picture whose middle stands at a point, at half its size and a little larger while it is held.</summary>
    /// <returns>The size it has.</returns>
    public static (int Width, int Height) DrawHalved(Graphics g, Seb seb, int x, int y, bool held)
    {
        var bounds = seb.GetBRect();
        float scale = held ? 0.55f : 0.5f;
        g.PushMatrix(Matrix.ScaleTemporary(scale, scale, 0, 0));
        seb.Draw(g, x - (bounds.X + bounds.Width / 2f) * scale, y - (bounds.Y + bounds.Height / 2f) * scale, 0, -1);
        g.PopMatrix();
        // The size stays half of the bounds even while held, so a layout built on it does not
        // move.
        return (bounds.Width / 2, bounds.Height / 2);
    }

    public static void SetAutoSavePosition(int x, int y) => (autosaveX_, autosaveY_) = (x, y);

    public static void DrawAutoSaveAnim(Graphics g, bool bg, bool scaling)
    {
        float scale = scaling ? (IApplication.GetCurrentApp()?.GetScaleRatio(false) ?? 100) / 100 : 1;
        // Twelve steps of 30 degrees make one full turn, one step per call.
        autosaveFrame_ = (autosaveFrame_ + 1) % 12;
        float x = scale * autosaveX_, y = scale * autosaveY_;
        g.PushMatrix(Matrix.ScaleTemporary(scale, scale, 0, 0));
        try
        {
            if (bg)
            {
                // The caller's colour is put back after the box is filled.
                int color = g.GetColor();
                g.SetColor(0, 0, 0, 128);
                g.FillRect(scale * (autosaveX_ - 30), y, 61, 61);
                g.SetColor(color);
            }
            g.PushMatrix(Matrix.ScaleTemporary(0.5f, 0.5f, 0, 0));
            DrawTurned(g, autosaveFrame_, x, scale * (autosaveY_ + 37));
            g.PopMatrix();
            AutoSave?.Draw(g, x, y, 0, -1);
        }
        finally
        {
            g.PopMatrix();
        }
    }

    static void DrawTurned(Graphics g, int step, float x, float y)
    {
        g.PushMatrix(Matrix.RotateTemporary(step * 30 % 360, 0, 0));
        ConnectingAnim?.Draw(g, x, y, 0, -1);
        g.PopMatrix();
    }

    /// <summary>The badge of something new.</summary>
    public static void DrawNewText(Graphics g, float x, float y, int frame, float scale)
    {
        // This test and the one before PopMatrix must stay alike, or the matrix stack loses its
        // balance.
        if (scale != 1)
            g.PushMatrix(Matrix.ScaleTemporary(scale, scale, 0, 0));
        NewText?.Draw(g, x, y, frame % 16, -1);
        if (scale != 1)
            g.PopMatrix();
    }

    public static void DrawButtons(Graphics g, int x, int y, int buttonFrame, int layer, bool autoKeyReverse) =>
        DrawButtons(g, x, y, buttonFrame, layer, autoKeyReverse, false);

    /// <summary>A controller's button as its maker draws it; nothing while no controller has been used.</summary>
    public static void DrawButtons(Graphics g, int x, int y, int buttonFrame, int layer, bool autoKeyReverse, bool force)
    {
        var canvas = Canvas.GetInstance();
        // Frames 0 and 1 stand for OK and cancel here, and become whichever buttons the canvas
        // assigns to them.
        if (autoKeyReverse && buttonFrame is 0 or 1)
            buttonFrame = buttonFrame == 0 ? canvas.GetJoystickKeyOK() : canvas.GetJoystickKeyCancel();
        // Layer 1 has its own pictures for these four: 16 becomes 32, 19 becomes 35.
        if (layer == 1 && buttonFrame is >= 16 and <= 19)
            buttonFrame += 16;
        var seb = canvas.GetJoystickButtonType() switch
        {
            Canvas.JOYSTICK_BUTTON_SWITCH => ButtonsSwitch,
            Canvas.JOYSTICK_BUTTON_PS4 => ButtonsPs4,
            Canvas.JOYSTICK_BUTTON_XBOX => ButtonsXbox,
            _ => null,
        };
        seb?.Draw(g, x, y, buttonFrame, 0);
        // The form receives the frame after both replacements, even if no picture was drawn.
        if (AutoCancelJoystick)
            FormManagerBase.GetInstance()?.GetCurrentForm()?.SetAutoCancelJoystick(buttonFrame);
    }
}
