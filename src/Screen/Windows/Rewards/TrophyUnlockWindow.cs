namespace Town;

/// <summary>The town has enough trophies for its next rank: they burst the lock.</summary>
[WindowKindOf(SubForm.TYPE_TROPHY_PRODUCTION)]
public sealed class TrophyUnlockWindow : SceneKind
{
    const int PictureSeb = 172, BurstSeb = 123, JumpSeb = 41;
    const int BurstFrame = 70, LastFrame = 90, AnswerFrame = 60;
    const int Drop = 17, Burst = 26, Fanfare = 7;

    static readonly int edge_ = Graphics.GetColorOfRGB(185, 99, 59), line_ = Graphics.GetColorOfRGB(255, 196, 173), fill_ = Graphics.GetColorOfRGB(255, 122, 71);
    static readonly int[] figures_ = [38, 28, 37, 34];

    bool isOpen_;
    int frame_;

    public override void Init()
    {
        (isOpen_, frame_) = (false, 0);
        Form.InitConfetti();
    }

    public override void Update()
    {
        frame_++;
        if (isOpen_)
        {
            Form.UpdateConfetti();
            if (frame_ > AnswerFrame && Keys.CheckKeyPulse(Canvas.KEY_SELECT | Canvas.KEY_SOFT2))
                Form.Pop();
            return;
        }
        if (frame_ is 20 or 40 or 60)
            Game.PlayJingle(Drop);
        else if (frame_ == BurstFrame)
            Game.PlayJingle(Burst);
        if (frame_ <= LastFrame)
            return;
        (isOpen_, frame_) = (true, 0);
        Game.PlayJingle(Fanfare);
    }

    public override void Draw(Graphics g)
    {
        Game.DrawSeb(g, 4, 30, AppData.RSRES_GAME, PictureSeb, 0, -1, -1);
        if (isOpen_)
            DrawJoy(g);
        else
            DrawLock(g);
    }

    void DrawLock(Graphics g)
    {
        if (frame_ < 80)
        {
            for (int i = 0; i < Math.Min(frame_ / 20, 4); i++)
                Game.DrawSebAnchor(g, 120, 110 - 20 * i, AppData.RSRES_COM, TrophyIcon, 7, Centre, -1);
            Game.resGame_?.DrawSebEx(g, 103, 35, LevelLock, 0, 200);
            SubForm.DrawEffectSeb(g, frame_ - BurstFrame, 122, 44, BurstSeb, AppData.RSRES_COM);
        }
        if (frame_ > BurstFrame)
            Lib.FillAlpha(g, true, AppData.ColorWhite, 4, 30, 232, 118, frame_ <= 80 ? Graph.Easing(0, 255, 10, frame_ - 70, 0) : Graph.Easing(255, 0, 10, frame_ - 80, 0));
    }

    void DrawJoy(Graphics g)
    {
        g.ClipRect(4, 30, 232, 118, true);
        int y = 230 - Graph.Easing(0, 80, 25, frame_, 100);
        for (int i = 0; i < figures_.Length; i++)
            Game.DrawChara(g, 47 + 50 * i, y, JumpSeb, 11, figures_[i], 200);
        Form.DrawConfetti(g);
        g.PopClip();
        int width = Math.Min(14 * frame_, 192), x = 120 - width / 2;
        Lib.FillBox3(g, x, 40, width, 32, edge_, line_, fill_);
        g.ClipRect(x + 1, 41, Math.Max(0, width - 2), 30, true);
        g.DrawString(AppData.LT("ランクアップ条件を満たした!"), 120, 50, Centre, AppData.ColorWhite);
        g.PopClip();
        if (frame_ <= AnswerFrame)
            return;
        Game.DrawSeb(g, 202, 62, AppData.RSRES_COM, Prompt, frame_, -1, -1);
        GameView.AddTouch(GameView.ID_DLGCMD);
    }
}
