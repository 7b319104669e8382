namespace Town;

// Touch areas given by a short command, and lists of them that are registered later.
public partial class MyFormBase
{
    static readonly int[] touchArea_ = new int[4];
    static readonly int[] touchCommand = new int[3];

    readonly List<sTouchPoint> touchQueue_ = [];

    /// <summary>Keeps dragging clicks from being registered, here and in the forms whose parent this is.</summary>
    public bool touchCommandCnacel_;

    /// <summary>A touch area that waits.</summary>
    readonly record struct sTouchPoint(int id, int x, int y, int w, int h, int val, TouchOption? opt);

    /// <summary>The command for a click that may turn into a drag; the next call overwrites it.</summary>
    public static int[] Camera(int value, bool marker)
    {
        (touchCommand[0], touchCommand[1], touchCommand[2]) = (GameView.ID_DRUG_CLICK, value, marker ? Lib.YES : Lib.NO);
        return touchCommand;
    }

    public int[] AddTouch(Graphics g, int[] area, int[]? command) => AddTouch(g, area[0], area[1], area[2], area[3], command);

    /// <param name="command">The kind of the area, its value, and whether a first touch only marks it; null for none.</param>
    /// <returns>The rectangle; the next call overwrites it.</returns>
    public int[] AddTouch(Graphics g, int x, int y, int w, int h, int[]? command)
    {
        (touchArea_[0], touchArea_[1], touchArea_[2], touchArea_[3]) = (x, y, w, h);
        if (command == null)
            return touchArea_;

        int id = command[0];
        bool isMarked = command.Length > 2 && command[2] == Lib.YES;
        switch (id)
        {
            case GameView.ID_DLGSEL:
                GameView.AddTouch(g, id, x, y, w, h, command[1], ButtonOption(isMarked ? TouchOption.FLAG_TOUCH_F_RECT : 0));
                break;
            case GameView.ID_KEYCLICK:
                GameView.AddTouch(g, id, x, y, w, h, 0, ButtonOption(TouchOption.FLAG_TOUCH_F_RECT));
                break;
            case GameView.ID_SLIST:
                GameView.AddTouch(g, id, x, y, w, h, command[1], isMarked ? TouchOption.Create(TouchOption.FLAG_MARKER) : null);
                break;
            case GameView.ID_ENTER:
                GameView.AddTouch(g, id, x, y, w, h, command[1]);
                break;
            case GameView.ID_DRUG_CLICK when !touchCommandCnacel_ && parent_?.touchCommandCnacel_ != true:
                GameView.AddTouch(g, id, x, y, w, h, command[1], TouchOption.Create(TouchOption.FLAG_THROUGH | (isMarked ? TouchOption.FLAG_MARKER : 0)));
                break;
        }
        return touchArea_;
    }

    static TouchOption ButtonOption(int flag) => TouchOption.Create(flag).Margin(20, 20, 10, 10);

    /// <summary>Registers what can be seen of a row, and colours it when it is the chosen one.</summary>
    public void FillCommandArea(Graphics g, bool focus, int x, int y, int w, int h, int[]? touch, long finger = 1)
    {
        if (Lib.ClipArea(g, x, y, w, h) is { } seen)
            AddTouch(g, seen, touch);
        if (focus)
            g.FillRect(x, y, w, h, AppData.DEF_CURSOR_COLOR);
    }

    public void AddTouchListEx(int id, int x, int y, int w, int h, int val, TouchOption? opt) => touchQueue_.Add(new(id, x, y, w, h, val, opt));

    /// <param name="scale">In percent.</param>
    public void AddTouchListExScale(int id, int x, int y, int w, int h, int val, TouchOption? opt, int scale) =>
        AddTouchListEx(id, x * scale / 100, y * scale / 100, w * scale / 100, h * scale / 100, val, opt);

    public void ResetTouchList() => touchQueue_.Clear();

    /// <summary>Registers the list, which stays as it is.</summary>
    public void AttachTouchList(Graphics g)
    {
        foreach (var point in touchQueue_)
            if (point.id == GameView.ID_DLGCMD)
                GameView.AddTouch(point.id);
            else
                GameView.AddTouch(g, point.id, point.x, point.y, point.w, point.h, point.val, point.opt);
    }
}
