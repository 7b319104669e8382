namespace Town;

/// <summary>What the place of the week has brought.</summary>
[WindowKindOf(SubForm.TYPE_WEEK_RANKING_BONUS)]
public sealed class WeekBonusWindow : SceneKind
{
    const int Jingle = 7, SceneSeb = 172, HeroPose = 29, PromptFrame = 20;

    static readonly int line_ = Graphics.GetColorOfRGB(145, 189, 208), fill_ = Graphics.GetColorOfRGB(241, 241, 241);

    string place_ = "", bonus_ = "";

    public override void Init()
    {
        Form.frame_ = 0;
        place_ = Language.LT("<0>位ボーナス", Form.value1_ + 1)!;
        bonus_ = Language.LT("<0><1>ptゲット!", $"{WeekRanking.BonusName}\t{Form.value2_}")!;
        Game.PlayJingle(Jingle);
    }

    public override void Update()
    {
        Form.frame_++;
        if (Form.frame_ > PromptFrame && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("ランキングボーナス"), 0, 0))
            return;
        int frame = Form.frame_;
        Game.DrawSeb(g, 4, 27, AppData.RSRES_GAME, SceneSeb, 0, -1, -1);
        Game.DrawHuman(g, 120, 138, HeroPose, Form.loopCounter_, Game.GetHeroImageCharaId(), 0, 200, -1, -1, -1, true);
        g.ClipRect(16, 147, 210, Math.Min(frame * 3, 66), true);
        Lib.FillBox2(g, 16, 147, 210, 66, line_, fill_);
        g.DrawFitted(place_, 22, 166, 198, AppData.ColorBlack, Centre);
        g.DrawFitted(bonus_, 22, 194, 198, AppData.ColorBlack, Centre);
        g.PopClip();
        if (frame <= PromptFrame)
            return;
        Game.DrawSeb(g, 208, 200, AppData.RSRES_COM, Prompt, frame, -1, -1);
        GameView.AddTouch(GameView.ID_DLGCMD);
    }
}
