namespace Town;

/// <summary>A visitor says goodbye and fades away.</summary>
[WindowKindOf(SubForm.TYPE_RETURN_HAPPENING_CHARA)]
public sealed class VisitorFarewellWindow : SceneKind
{
    const int MiddleOfRoom = 120, Step = 2, FadeFrames = 60, NameFrame = 40, PromptFrame = 60, LeaveFrame = 80;

    static readonly string[] words_ =
        [Define.ANGEL_RETURN_COMMENT, Define.MINI_ANGEL_RETURN_COMMENT, Define.DEVIL_RETURN_COMMENT, Define.MINI_ANGEL2_RETURN_COMMENT];

    int x_, frame_;
    bool leaves_;
    string farewell_ = "", gone_ = "";

    int Visitor => Form.value5_;

    public override void Init()
    {
        (x_, frame_, leaves_) = (0, 0, false);
        farewell_ = AppData.LT(words_[Visitor]);
        gone_ = Language.LT("<0>は去っていった…", AppData.LT(HappeningSlotData.NAME_LIST[Visitor]))!;
    }

    public override void Update()
    {
        frame_++;
        if (!leaves_)
        {
            x_ += Step;
            if (x_ > MiddleOfRoom)
                (x_, frame_, leaves_) = (MiddleOfRoom, 0, true);
        }
        else if (frame_ > LeaveFrame && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            Form.PopAtOnce();
        }
    }

    public override void Draw(Graphics g)
    {
        Game.DrawSeb(g, 4, 35, AppData.RSRES_GAME, RoomBackdrop, 0, -1, -1);
        g.ClipRect(5, 36, 231, 117, true);
        if (!leaves_)
        {
            VisitorFigure.Draw(g, Visitor, x_, 137, VisitorFigure.Faces, Form.loopCounter_);
        }
        else if (frame_ < FadeFrames)
        {
            int alpha = Graph.Easing(255, 0, FadeFrames, frame_, -100);
            g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
            FukidashiSystem.DrawFukidashi(g, farewell_, x_, 103, AppData.ColorBlack, -1, 0);
            VisitorFigure.Draw(g, Visitor, x_, 137, VisitorFigure.Turns, Form.loopCounter_);
            g.PopRenderMode();
        }
        g.PopClip();
        if (leaves_ && frame_ > NameFrame)
        {
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBold(gone_, 122, 51, AppData.ColorBlack, Graphics.ANCHOR_CENTER);
        }
        if (leaves_ && frame_ > PromptFrame)
            Game.DrawSeb(g, 208, 61, AppData.RSRES_COM, Prompt, Form.loopCounter_, -1, -1);
        SceneTouch.Add(g, View);
    }
}
