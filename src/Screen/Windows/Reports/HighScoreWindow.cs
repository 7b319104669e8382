namespace Town;

/// <summary>Fireworks for the best year of the ranking week.</summary>
[WindowKindOf(SubForm.TYPE_HIGH_SCORE_BONUS)]
public sealed class HighScoreWindow : SceneKind
{
    const int BackdropSeb = 103, CheerSeb = 44, LeftImage = 28, RightImage = 38, Jingle = 41;
    const int OpenFrame = 5, BalloonFrame = 10, HopPause = 40, Hop = 3, FireWorksRate = 15;
    const int Centre = Graphics.ANCHOR_CENTER;

    string title_ = "", points_ = "";
    string[] letters_ = [];
    int frame_;

    public override void Init()
    {
        frame_ = 0;
        title_ = AppData.LT("今週のハイスコア達成!");
        letters_ = [.. title_.Select(static letter => letter.ToString())];
        points_ = AppData.Comma(Form.value1_) + "pt";
        Game.PlayJingle(Jingle);
        Form.InitFireWorksList(new Rect(View.GetGameWidth() / 2 - 70, View.GetGameHeight() / 2 - 50, 140, 40), FireWorksRate);
    }

    public override void Update()
    {
        if (++frame_ <= OpenFrame)
            return;
        Form.UpdateFireWorksList();
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        int x = View.GetGameWidth() / 2, y = View.GetGameHeight() / 2;
        g.PushOrigin(0, 0, false);
        Game.DrawSebAnchor(g, x, y, AppData.RSRES_COM, BackdropSeb, Centre | Graphics.ANCHOR_MIDDLE);
        Game.DrawChara(g, x + 30, y + 46, CheerSeb, frame_, LeftImage, 100);
        Game.DrawChara(g, x + 50, y + 46, CheerSeb, frame_, RightImage, 100);
        Form.DrawFireWorksList(g);
        DrawTitle(g, x, y - 48);
        if (frame_ > BalloonFrame)
            FukidashiSystem.DrawFukidashi(g, AppData.LT("おめでとう"), x - 48, y + 7, AppData.ColorBlue, 8, 0);
        g.PushFont(20);
        g.SetColor(AppData.DEF_COLOR_GREEN);
        g.DrawStringBold(points_, x, y - 33, AppData.ColorBlack, Centre);
        g.PopFont();
        GameView.AddTouch(GameView.ID_DLGCMD);
        g.PopOrigin();
    }

    /// <summary>A hop runs along the letters.</summary>
    void DrawTitle(Graphics g, int middle, int y)
    {
        int x = middle - (int)g.StringWidth(title_) / 2 - 8;
        for (int i = 0; i < letters_.Length; i++)
        {
            int hop = Math.Max(Hop - Math.Abs(frame_ % HopPause - Hop - i), 0);
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBold(letters_[i], x, y - hop, AppData.ColorBlack, Graphics.ANCHOR_LEFT);
            x += (int)g.StringWidth(letters_[i]) + 1;
        }
    }
}
