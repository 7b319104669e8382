namespace Town;

/// <summary>A band over the town: the mission is accomplished.</summary>
[WindowKindOf(SubForm.TYPE_MISSION_CLEAR)]
public sealed class MissionClearWindow : SceneKind
{
    const int BandSeb = 119, LeftClap = 43, RightClap = 44, Jingle = 34, TextFrame = 15, FlashFrame = 28, AnswerFrame = 30;

    int frame_;

    public override void Init()
    {
        frame_ = 0;
        Form.jingle_ = Jingle;
    }

    public override void Update()
    {
        frame_++;
        if (!Keys.CheckKeyPulse(Canvas.KEY_SELECT | Canvas.KEY_SOFT2))
            return;
        if (frame_ < AnswerFrame)
            frame_ = AnswerFrame;
        else
            Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        int width = View.GetGameWidth(), middle = View.GetGameHeight() / 2;
        g.PushOrigin(0, 0, false);
        g.ClipRect(0, middle - 20, width, 40, true);
        if (Game.resGame_ is { } pictures && SpritePart.FindSeb(pictures, BandSeb) is { } band && band.GetLayersNum() > 1
            && band.GetSprite(Math.Min(frame_, band.GetMaxFrame() - 1), 1) is { } part)
        {
            g.DrawScaledImage(SpritePart.FindImage(pictures, part[Seb.SP_TEX_ID]), 0, middle - 60, width, 120, part[Seb.SP_U], part[Seb.SP_V], part[Seb.SP_W], part[Seb.SP_H]);
        }
        if (frame_ >= TextFrame)
            DrawText(g, width, middle);
        g.PopClip();
        if (frame_ is >= FlashFrame and <= AnswerFrame)
            g.FillRect(0, 0, width, View.GetGameHeight(), AppData.DEF_COLOR_WHITE);
        GameView.AddTouch(GameView.ID_DLGCMD);
        g.PopOrigin();
    }

    void DrawText(Graphics g, int width, int middle)
    {
        g.PushFont(20);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(AppData.LT("ミッションクリア!"), width / 2, middle, AppData.ColorBlack, Middle);
        g.PopFont();
        int x = (width - 240) / 2, y = Easing.BackOut(middle + 60, middle + 18, 15, frame_ - TextFrame);
        Game.DrawChara(g, x + 10, y, LeftClap, frame_, 34, 100);
        Game.DrawChara(g, x + 25, y, LeftClap, frame_, 37, 100);
        Game.DrawChara(g, x + 215, y, RightClap, frame_, 28, 100);
        Game.DrawChara(g, x + 230, y, RightClap, frame_, 38, 100);
    }
}
