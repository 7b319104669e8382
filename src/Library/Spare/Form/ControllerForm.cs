/*
 * Shows a panel over the dimmed screen that explains the cursor mode. Start pushes the form unless
 * the static flag says it was shown before in this run. Update then advances the animation and
 * closes the form when the mode ends or the player dismisses it, while Draw paints the panel from
 * the same frame counter.
 */
namespace VeltaLibrary;

/// <summary>Explains once in a run how a controller leads the pointer.</summary>
public sealed class ControllerForm() : LibraryFormBase(FORMID_CONTROLLER)
{
    const string Explanation =
        "<btn=10>ボタンを押すとカーソルモードになります。<br><btn=16,1>/<btn=29,0>でカーソルを移動して<br><btn=3>/<btn=0>ボタンでタッチしたのと同じ動きをするよ<br>もう一度、<btn=10>ボタンを押すと元に戻ります。";

    const int FRAME_MAX = 24;
    const int Width = 310, Height = 170;

    static readonly int inkColor_ = Graphics.GetColorOfRGB(30, 30, 30);
    /// <summary>
    /// Shared by the whole run and set before the push, so a later Start does nothing even after
    /// the form has closed.
    /// </summary>
    static bool disp;

    int frame_;

    public static void Start()
    {
        if (disp)
            return;
        disp = true;
        IApplication.GetCurrentApp().GetFormManager()!.Push(new ControllerForm());
    }

    internal static void ResetForTests() => disp = false;

    public override bool Init()
    {
        base.Init();
        SetSoftLabel("", BackLabel, null, null);
        return true;
    }

    public override bool Update()
    {
        base.Update();
        frame_ = (frame_ + 1) % FRAME_MAX;
        // Pop runs as soon as one of the first three conditions fails: cursor mode was left,
        // select was pressed, or back was pushed.
        return canvas_!.IsScreenCursor() && !canvas_.CheckKeyPulse(Canvas.KEY_SELECT) && !IsPushSoftLabel(BackLabel, Canvas.KEY_B_BACK) || Pop();
    }

    public override bool ProcessBackKey() => Pop();

    public override void Draw(Graphics g)
    {
        base.Draw(g);
        g.PushOrigin(0, 0, false);
        var (width, height) = Dim(g, 128);
        int x = width / 2 - Width / 2, y = height / 2 - Height / 2;
        var seb = Veltalib.ScreenCursor;
        seb?.Draw(g, x, y, 0, Veltalib.SCREEN_CURSOR_WINDOW);
        TextLayout.Draw(g, LT(Explanation), x + 24, y + 16, 263, 80, inkColor_, 6, 0, false);
        g.PushMatrix(Matrix.ScaleTemporary(0.5f, 0.5f, 0, 0));
        // The counter runs from 0 to 23, so the division shows pose 0 for twelve frames and pose 1
        // for the next twelve.
        seb?.Draw(g, x + 100, y + 120, frame_ / 12, Veltalib.SCREEN_CURSOR_FINGER);
        g.PopMatrix();
        seb?.Draw(g, x + 171, y + 102, frame_ / 12, Veltalib.SCREEN_CURSOR_DARIZURU_PS4);
        AddTouch(ID_DLGCMD, 0, 0, width, height, null);
        g.PopOrigin();
    }
}
