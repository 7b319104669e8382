namespace Town;

/// <summary>A curtain of black strips: what changes behind it isn't seen.</summary>
[WindowKindOf(SubForm.TYPE_SHIFT_SCENE)]
public sealed class SceneShiftWindow : WindowKind
{
    const int Strip = 5;
    const int Closed = 20;
    const int Gone = 41;
    const int Middle = 120;

    int frame_;

    public override void Init() => frame_ = 0;

    public override void Update()
    {
        frame_++;
        if (frame_ == Closed)
            Form.func_?.Invoke();
        if (frame_ < Gone)
            return;
        Form.result_ = 1;
        Form.PopAtOnce();
    }

    public override void Draw(Graphics g)
    {
        int width = View.GetGameWidth(), height = View.GetGameHeight();
        g.PushOrigin(0, 0, false);
        if (frame_ < Closed)
        {
            for (int x = 0; x < width; x += Strip)
                DrawStrip(g, x, height, Math.Abs(Middle - x) + (10 * frame_) - 110);
        }
        else
        {
            for (int x = width; x > -Strip; x -= Strip)
                DrawStrip(g, x, height, Math.Abs(Middle - x) - (10 * frame_) + 290);
        }
        g.SetRenderMode();
        g.PopOrigin();
    }

    static void DrawStrip(Graphics g, int x, int height, int step)
    {
        int alpha = Graph.Easing(0, 255, Closed, step, 0);
        g.SetRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        g.FillRect(x, 0, Strip, height, AppData.ColorBlack);
    }
}
