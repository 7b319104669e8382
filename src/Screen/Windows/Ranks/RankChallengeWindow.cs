namespace Town;

/// <summary>The next rank must be won: its sign pops up over the dark town and flies to its place in the status bar.</summary>
[WindowKindOf(SubForm.TYPE_RANK_UP_CHALLENGE_OPEN)]
public sealed class RankChallengeWindow : WindowKind
{
    const int Sign = 215;
    const int Darkness = 128;
    const int Darken = 0, Grow = 1, Fly = 2, Settle = 3, Lighten = 4;

    static readonly int[] stepFrames_ = [22, 22, 12, 12, 12];

    int processStep_, frame_;

    public override void Init() => (processStep_, frame_) = (0, 0);

    public override void Update()
    {
        if (++frame_ < stepFrames_[processStep_])
            return;
        if (processStep_ < Lighten)
        {
            (processStep_, frame_) = (processStep_ + 1, 0);
            return;
        }
        Game.SetSaveI(AppData.SAVEI_RANK_UP_CHALLENGE_OPEN_FLAG, 0);
        Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        int width = View.GetGameWidth(), height = View.GetGameHeight();
        g.PushOrigin(0, 0, false);
        int dark = processStep_ == Darken ? Graph.Easing(0, Darkness, 20, frame_, 80) : processStep_ == Lighten ? Graph.Easing(Darkness, 0, 20, frame_, 80) : Darkness;
        Lib.FillAlpha(g, true, AppData.ColorBlack, 0, 0, width, height, dark);
        if (processStep_ > Darken && Game.resCom_ is { } pictures)
        {
            int x = width / 2, y = height / 2, scale = 100;
            if (processStep_ == Grow)
                scale = Easing.BackOut(0, 400, 10, frame_);
            else if (processStep_ == Fly)
            {
                x = Graph.Easing(x, width - 118, 10, frame_, 80);
                y = Graph.Easing(y, 9, 10, frame_, 80);
                scale = Graph.Easing(400, 100, 10, frame_, 100);
            }
            else
                (x, y) = (width - 118, 9);
            pictures.DrawSebEx(g, x, y, Sign, 0, scale, Middle);
            if (processStep_ == Grow)
                Ghost(g, pictures, x, y, scale, Graph.Easing(255, 0, 10, frame_ - 10, -100), 255);
            else if (processStep_ == Settle && Graph.Easing(224, 0, 10, frame_, 100) is > 0 and var ghost)
                Ghost(g, pictures, x, y, Graph.Easing(100, 200, 10, frame_, 100), ghost, 255 - ghost);
        }
        GameView.AddTouch(GameView.ID_DLGCMD);
        g.PopOrigin();
    }

    static void Ghost(Graphics g, ResourceManager pictures, int x, int y, int scale, int source, int rest)
    {
        g.PushRenderMode(Graphics.OP_ADD, source, rest);
        pictures.DrawSebEx(g, x, y, Sign, 0, scale, Middle);
        g.PopRenderMode();
    }
}
