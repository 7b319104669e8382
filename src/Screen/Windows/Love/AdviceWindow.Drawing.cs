namespace Town;

public sealed partial class AdviceWindow
{
    const int Thought = 128, ContestPicture = 179, LackDigits = 112;
    const int Waits = 2, Stands = 1;
    const int FirstFeeling = 80, FeelingStep = 6;

    static readonly string[] feelings_ = ["いい人ですね", "気になります", "魅力的な人", "好きです"];

    string heading_ = "", firstLine_ = "", secondLine_ = "", status_ = "";

    void WriteTexts()
    {
        heading_ = Language.LT("<0>の相談", Resident.human.GetName())!;
        (firstLine_, secondLine_) = IsAboutLove
            ? (Language.LT("<0>さんに", Partner.human.GetName())!, AppData.LT("結婚を申し込むようです。"))
            : (Language.LT("<0>に出場を", Contest!.GetContestName())!, AppData.LT("考えているようです"));
        if (AppData.IsLanguageEnglish())
            (firstLine_, secondLine_) = (secondLine_, firstLine_);
        if (!IsAboutLove)
            status_ = $"{Contest!.GetParamName()} {HumanSystem.GetContestStrength(Resident, Contest)}";
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, IsAboutLove ? "告白する" : "大会に出る", 0, 0))
            return;
        if (contestants_.Count > 1)
            Form.DrawArrowLR(g, 14, 174, 18, Graphics.ANCHOR_TOP, Canvas.KEYID_LEFT, Canvas.KEYID_RIGHT, 0, 1);
        SubForm.DrawWndBox(g, 3);
        g.DrawFitted(heading_, 15, 37, 210, AppData.ColorBlack, Centre);
        Game.DrawSeb(g, 16, 48, AppData.RSRES_GAME, StreetBackdrop, 0, -1, -1);
        g.ClipRect(18, 49, 205, 90, true);
        Game.DrawHuman(g, 179, 155, Waits, frame_ + 3, Resident.human.GetChara(), 0, 300, -1, -1, -1, false);
        Game.DrawSeb(g, 15, 47, AppData.RSRES_GAME, Thought, 0, -1, -1);
        if (IsAboutLove)
        {
            hearts_.Draw(g, AppData.RSRES_COM, HeartIcon, isMoving: false);
            Game.DrawHuman(g, 77, 103, Stands, frame_, Partner.human.GetChara(), 0, 100, -1, -1, -1, false);
            Game.DrawFukidashi(g, 37, 51, 78, 20, 39, false);
            g.DrawFitted(feelings_[Math.Clamp(advice_.Affection - FirstFeeling, 0, 20) / FeelingStep], 40, 61, 72, AppData.ColorBlue, Centre);
        }
        else
        {
            Game.DrawSebAnchor(g, 77, 69, AppData.RSRES_GAME, ContestPicture, Middle);
            g.DrawFitted(status_, 37, 98, 80, AppData.ColorBlack, Centre);
            Game.DrawContestClearProgress(g, 163, 65, Resident.human.GetChara());
        }
        g.PopClip();
        g.DrawFitted(firstLine_, 18, 154, 204, AppData.ColorBlack, Centre);
        g.DrawFitted(secondLine_, 18, 170, 204, AppData.ColorBlack, Centre);
        DrawDecision(g);
    }

    void DrawDecision(Graphics g)
    {
        bool isFree = advice_.Cost < 1;
        Form.DrawButton3(g, AppData.LT("決定"), 73, 190, ButtonPlate, AppData.ColorBlack, GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_USER2,
            TouchOption.Create().Margin(10, 10, 10, 10), isFree ? 0 : 40, 0);
        if (isFree)
            return;
        Game.DrawSeb(g, 77, 193, AppData.RSRES_COM, PointIcon, advice_.CostKind, -1, -1);
        Game.DrawNumImage(g, advice_.Cost, advice_.CanPay ? AppData.RESCOM_SEB_NUM_BLUE : LackDigits, 97, 198, Left, false, 100);
    }
}
