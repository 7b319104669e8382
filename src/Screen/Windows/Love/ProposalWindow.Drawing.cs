namespace Town;

public sealed partial class ProposalWindow
{
    const int Scene = 132, Heart = 130, Present = 150;
    const int Stands = 1, Waits = 2, WalksRight = 5, WalksLeft = 6, Joins = 9, Embraces = 10, Offers = 20, Slumps = 24;
    const int Floor = 129;

    static readonly string[] dots_ = ["", ".", "..", "..."];

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, "告白", 0, 0))
            return;
        SubForm.DrawWndBox(g, 3);
        Game.DrawSeb(g, 16, 48, AppData.RSRES_GAME, Scene, 0, -1, -1);
        g.DrawFitted(heading_, 15, 37, 210, AppData.ColorBlack, Centre);
        g.ClipRect(18, 50, 205, 89, true);
        DrawPartner(g);
        DrawProposer(g);
        if (Succeeds && frame_ > EmbraceFrame)
            hearts_.Draw(g, AppData.RSRES_GAME, Heart, isMoving: true);
        if (Form.loopCounter_ <= FadeFrames)
            Lib.FillAlpha(g, true, AppData.ColorDarkGray, 15, 47, 208, 92, Graph.Easing(255, 0, 30, Form.loopCounter_, -100));
        g.PopClip();
        g.DrawFitted(toWhom_, 18, 164, 204, AppData.ColorBlack, Centre);
        DrawProgress(g);
        SceneTouch.Add(g, View);
    }

    void DrawPartner(Graphics g)
    {
        bool isHappy = Succeeds && frame_ >= 250;
        int x = 163, y = Floor, sprite = Waits, frame = frame_;
        if (frame_ >= 270 && Succeeds)
        {
            int way = Math.Min(frame_ - 270, 25);
            (x, sprite, frame) = (x - way, way < 25 ? WalksLeft : Waits, Form.loopCounter_);
            if (frame_ >= EmbraceFrame)
                (sprite, frame) = (Embraces, 0);
        }
        else if (frame_ >= 270)
        {
            int way = Math.Min(frame_ - 270, 100);
            (x, y, sprite) = (x + way, y + way, WalksRight);
        }
        Draw(g, Partner, x, y, sprite, frame, isHappy);
        if (frame_ is >= 200 and < 215)
            Say(g, "…", 147, 32);
        if (frame_ is < 250 or >= 270)
            return;
        Say(g, Succeeds ? "はい、喜んで…" : "ごめんなさい", Succeeds ? 115 : 127, Succeeds ? 96 : 72);
        if (Succeeds)
            Game.DrawSeb(g, 171, 95, AppData.RSRES_GAME, Heart, frame_, -1, -1);
    }

    void DrawProposer(Graphics g)
    {
        int way = Math.Clamp(frame_, 0, 40), x = 77 + way;
        bool joins = Succeeds && frame_ > EmbraceFrame;
        var (sprite, frame) = frame_ switch
        {
            > EmbraceFrame => Succeeds ? (Joins, 0) : (Slumps, LastOf(Slumps, frame_ - EmbraceFrame)),
            >= 130 => (Offers, LastOf(Offers, frame_ - 130)),
            _ => (way is > 0 and < 40 ? WalksRight : Stands, frame_),
        };
        Draw(g, Proposer, joins ? x + 6 : x, Floor, sprite, frame, joins);
        if (frame_ is >= 60 and <= 80)
            Say(g, opening_, way + 5, 144);
        else if (frame_ is >= 100 and <= 120)
            Say(g, Proposer.human.GetChara().gender == CharaData.GENDER_MALE ? "僕と…" : "私と…", way + 53, 48);
        else if (frame_ is >= 150 and <= 170)
            Say(g, "結婚してください!!", way + 29, 96);
    }

    /// <summary>Movements that end with their last picture.</summary>
    int LastOf(int sprite, int frame) => Math.Clamp(frame, 0, Math.Max((SpritePart.FindSeb(Game.resChara_, sprite)?.GetMaxFrame() ?? 1) - 1, 0));

    void Draw(Graphics g, Entity person, int x, int y, int sprite, int frame, bool isHappy) =>
        Game.DrawHuman(g, x, y, sprite, frame, person.human.GetChara(), isHappy ? AppData.EMOTION_TYPE_ENJOY : AppData.EMOTION_TYPE_NORMAL, 100, Present, -1, -1, false);

    void Say(Graphics g, string text, int x, int width)
    {
        Game.DrawFukidashi(g, x, 83, width, 18, width / 2, false);
        g.DrawFitted(text, x + 4, 92, width - 8, AppData.ColorBlack, Centre);
    }

    void DrawProgress(Graphics g)
    {
        if (frame_ == 0)
            return;
        if (frame_ < EmbraceFrame)
        {
            string trying = AppData.LT("挑戦中");
            g.DrawString(trying, 120, 195, Centre, AppData.ColorBlack);
            g.DrawString(dots_[frame_ % 40 / 10], 122 + g.StringWidth(trying) / 2, 195, Left, AppData.ColorBlack);
            return;
        }
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(outcome_, 120, 195, AppData.ColorBlack, Centre);
    }
}
