using System.Numerics;

namespace Town;

/// <summary>
/// Shows beside the buttons of the top form which button of a controller presses them, while the player uses one.
/// Keys that a controller lacks get a button of it for as long as the screen shows theirs.
/// </summary>
static class ControllerHints
{
    public const int GlyphScale = 75;

    /// <summary>How far the glyph stands out of the upper left corner of what it is about.</summary>
    const int Overhang = 3;

    /// <summary>For the keys from KEYID_USER1 on: what decides comes first.</summary>
    static readonly int[] userButtons_ =
    [
        Canvas.JOYSTICK_INDEX_Y, Canvas.JOYSTICK_INDEX_X, Canvas.JOYSTICK_INDEX_L, Canvas.JOYSTICK_INDEX_R, Canvas.JOYSTICK_INDEX_ZL, Canvas.JOYSTICK_INDEX_ZR,
    ];

    /// <summary>Once a frame, when everything that can be touched is registered.</summary>
    public static void Draw(Graphics g, GameView view, GamePad pad)
    {
        int bound = 0;
        if (Joystick.IsShown)
        {
            bound = BindKeys(view, FindBound(view));
            g.Scale(view.GetScaleRatio());
            DrawHints(g, view, 1);
            DrawHints(g, pad, pad.GetScaleRatio() / view.GetScaleRatio());
            g.Scale(100);
        }
        Canvas.GetInstance().BindJoystickButtons(bound);
    }

    /// <summary>The buttons that the screen has given away by itself, as bits.</summary>
    static int FindBound(GameView view)
    {
        int bound = 0;
        for (int i = 0; i < view.GetComponentLength(); i++)
            if (view.GetComponent(i).option?.button is [var button, ..])
                bound |= 1 << button;
        return bound;
    }

    /// <summary>Gives the keys that only the screen has to the buttons that are left.</summary>
    static int BindKeys(GameView view, int bound)
    {
        int taken = bound;
        for (int i = 0; i < view.GetComponentLength(); i++)
        {
            var area = view.GetComponent(i);
            int user = BitOperations.TrailingZeroCount(GetKey(area)) - Canvas.KEYID_USER1;
            if ((uint)user >= (uint)userButtons_.Length || area.option?.button != null || (taken & 1 << userButtons_[user]) != 0)
                continue;
            (area.option ??= TouchOption.Create()).Button(userButtons_[user], 0, 0, 0, GlyphScale);
            bound |= 1 << userButtons_[user];
        }
        return bound;
    }

    /// <param name="scale">How large the surface's points are in the view.</param>
    static void DrawHints(Graphics g, SurfaceBase surface, float scale)
    {
        for (int i = 0; i < surface.GetComponentLength(); i++)
        {
            var area = surface.GetComponent(i);
            int button = area.option?.button is [var bound, ..] ? bound : GetKeyButton(GetKey(area));
            if (button >= 0 && area.paintX != int.MaxValue)
                Joystick.ShowButton(g, (Joystick.Buttons)button, Math.Max((area.paintX * scale) - Overhang, 0), Math.Max((area.paintY * scale) - Overhang, 0), GlyphScale);
        }
    }

    /// <summary>The key that a click on the area presses; 0 when there is none, or it does something else as well.</summary>
    static int GetKey(TouchComponent area)
    {
        if (area.surface_ is GamePad)
            return area.value;
        if (area.id == GameView.ID_DLGSEL && FormManager.GetInstance().GetTopForm() is SubForm { type_: SubForm.TYPE_DIALOG } question)
            return (area.value & 0xFFFF) == question.select_ ? Canvas.KEY_SELECT : 0;
        if (area.id == GameView.ID_BUTTON)
            return Math.Max(GameView.GetKey(area, 0), 0);
        if (area.id != GameView.ID_KEYCLICK)
            return 0;
        return area.value == 0 ? GameView.GetKey(area, Canvas.KEY_SELECT) : (area.value & ~0xFFFF) is 0 or GameView.VALUE_KEY ? 1 << (area.value & 31) : 0;
    }

    /// <summary>The button that presses this key anyway.</summary>
    static int GetKeyButton(int key)
    {
        var canvas = Canvas.GetInstance();
        if (key == 0)
            return -1;
        if (key == canvas.GetShowBackSoftKey())
            return Canvas.JOYSTICK_INDEX_B;
        return key switch
        {
            // The pointer clicks with it wherever it stands.
            Canvas.KEY_SELECT => canvas.IsJoystick() ? Canvas.JOYSTICK_INDEX_A : -1,
            Canvas.KEY_SOFT1 => Canvas.JOYSTICK_INDEX_L,
            Canvas.KEY_SOFT2 => Canvas.JOYSTICK_INDEX_R,
            Canvas.KEY_SOFT3 => Canvas.JOYSTICK_INDEX_ZL,
            Canvas.KEY_SOFT4 => Canvas.JOYSTICK_INDEX_ZR,
            _ => -1,
        };
    }
}
