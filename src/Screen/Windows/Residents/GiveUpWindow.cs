namespace Town;

/// <summary>Somebody likes the town, finds no house and goes away again. Holding a finger or the decide key down hurries it.</summary>
[WindowKindOf(SubForm.TYPE_GIVEUP_MOVEIN)]
public sealed class GiveUpWindow : SceneKind
{
    const int Comes = 0, Rejoices = 1, Doubts = 2, Leaves = 3;
    const int Entrance = 260, Stop = 119, JoyFrames = 66, DoubtFrames = 41, LastWordsFrame = 20;
    const int FastSteps = 4;
    const int Waits = 2, Walks = 6, Jumps = 29, Lands = 28, Floor = 141, BalloonY = 90;

    int x_, step_, frame_;
    string sigh_ = "";

    bool IsOver => step_ == Leaves && frame_ >= LastWordsFrame;

    public override void Init()
    {
        (x_, step_, frame_) = (Entrance, Comes, 0);
        sigh_ = AppData.LT("あきらめてしまいました…");
    }

    public override void Update()
    {
        bool hurries = Keys.CheckKeyState(Canvas.KEY_USER1) || Keys.CheckKeyState(Canvas.KEY_SELECT);
        for (int steps = hurries ? FastSteps : 1; steps > 0; steps--)
            Step();
        if (step_ == Leaves && frame_ > LastWordsFrame && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Form.Pop();
    }

    void Step()
    {
        frame_++;
        switch (step_)
        {
            case Comes:
                x_ -= 2;
                if (x_ <= Stop)
                    Begin(Rejoices);
                break;
            case Rejoices when frame_ >= JoyFrames:
                Begin(Doubts);
                break;
            case Doubts when frame_ >= DoubtFrames:
                Begin(Leaves);
                break;
            case Leaves:
                x_--;
                if (frame_ == 5)
                    Game.PlayJingle(AppData.RESSOUND_SND_SE_GAME_OVER);
                break;
        }
    }

    void Begin(int step) => (step_, frame_) = (step, 0);

    public override void Draw(Graphics g)
    {
        g.PushOrigin(0, 0, false);
        Lib.FillAlpha(g, true, AppData.ColorBlack, 0, 0, View.GetGameWidth(), View.GetGameHeight(), 64);
        g.PopOrigin();
        g.ClipRect(4, 40, 232, 118, true);
        int light = step_ == Leaves ? Graph.Easing(255, 160, 20, Math.Min(frame_, 20), -100) : 255;
        Lib.FillAlpha(g, true, AppData.ColorBlack, 4, 40, 232, 118, 255);
        g.PushRenderMode(Graphics.OP_REPL, light, 255 - light);
        Game.DrawSeb(g, 4, 40, AppData.RSRES_GAME, RoomBackdrop, 0, -1, -1);
        g.PopRenderMode();
        DrawWanderer(g);
        if (GetWords() is { } words)
            Game.DrawHouseFukidashi(g, AppData.LT(words), Math.Clamp(x_, 62, 178), BalloonY, AppData.ColorBlack, -1);
        if (IsOver)
        {
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBold(sigh_, 120, 56, AppData.DEF_COLOR_DARK_RED, Centre);
        }
        g.PopClip();
        if (IsOver)
            SceneTouch.Add(g, View);
        else
            GameView.AddTouch(GameView.ID_KEYPRESS, Canvas.KEYID_USER1);
    }

    void DrawWanderer(Graphics g)
    {
        var (sprite, frame) = step_ switch
        {
            Comes => (Walks, Form.loopCounter_),
            Rejoices => (frame_ < (SpritePart.FindSeb(Game.resChara_, Jumps)?.GetMaxFrame() ?? 0) ? Jumps : Lands, frame_),
            Doubts => (Waits, frame_),
            _ => (Walks, Form.loopCounter_),
        };
        bool isHappy = step_ == Rejoices || step_ == Comes && frame_ > 40;
        Game.DrawHuman(g, x_, Floor, sprite, frame, Form.character_!, isHappy ? AppData.EMOTION_TYPE_ENJOY : AppData.EMOTION_TYPE_NORMAL, 100, -1, -1, -1, false);
    }

    string? GetWords() => (step_, frame_) switch
    {
        (Comes, > 40) => "いい街だな～",
        (Rejoices, > 30) => "住みたい…!",
        (Doubts, > 10) => "でも…",
        (Leaves, _) => "家が足りないか…",
        _ => null,
    };
}
