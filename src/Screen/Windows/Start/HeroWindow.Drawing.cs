namespace Town;

public sealed partial class HeroWindow
{
    const int FigureSeb = 2;
    const int RowHeight = 18;
    const int ArrowFlags = TouchOption.FLAG_THROUGH | TouchOption.FLAG_MAX_PRIORITY;

    static readonly int mark_ = Graphics.GetColorOfRGB(255, 236, 182);

    static readonly string[] gains_ = [.. Enumerable.Range(0, HeroPoints.Given + 1).Select(points => "+" + NumberTexts.Of(points))];

    string[] caps_ = [];
    string fullName_ = "", shownFamily_ = "", shownFirst_ = "";

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("あなたのキャラクターを作成"), 0, 0))
            return;
        int[] box = SubForm.DrawWndBox(g, 2);
        int x = box[0], y = box[1];
        DrawFigure(g, x, y);
        DrawName(g, x, y + 54);
        for (int i = 0; i < HeroPoints.Kinds; i++)
            DrawAbility(g, i, x, y + 68 + (RowHeight * i));
        string points = AppData.LT("ﾎﾞｰﾅｽpt");
        g.DrawString(points, x + 12, 196, ResourceManagerExtension.TopLeft, AppData.ColorBlue);
        g.DrawString(NumberTexts.Of(points_.Left), x + Math.Max(65, 18 + Lib.StringWidth(g, points)), 196, ResourceManagerExtension.TopLeft, AppData.ColorDarkGray);
        TownNameWindow.DrawDecision(Form, g, 125, TouchOption.Create().Margin(10, 10, 0, 0));
    }

    void DrawFigure(Graphics g, int x, int y)
    {
        g.PushClip(x + 1, y + 1, 209, 52);
        Game.DrawSebAnchor(g, x + 1, y + 51, AppData.RSRES_GAME, StreetBackdrop, Graphics.ANCHOR_BOTTOM);
        Game.DrawHuman(g, 120, y + 47, FigureSeb, Form.frame_, Chosen, AppData.EMOTION_TYPE_NORMAL, 100, -1, -1, -1, true);
        g.PopClip();
        Form.DrawSimpleArrowLR(g, 120, y + 32, 60, CharacterRow, TouchOption.Create(ArrowFlags).Margin(12, 12, 5, -5));
    }

    void DrawName(Graphics g, int x, int y)
    {
        g.DrawString(AppData.LT("名前"), x + 30, y, Graphics.ANCHOR_CENTER, AppData.ColorBlack);
        var (family, first) = (Game.tmpNameStr_[0], Game.tmpNameStr_[1]);
        if (family != shownFamily_ || first != shownFirst_)
        {
            (shownFamily_, shownFirst_) = (family, first);
            fullName_ = Language.English() ? first + " " + family : family + " " + first;
        }
        bool isMissing = fullName_.Length < 2;
        g.DrawString(isMissing ? AppData.LT("なまえを入力") : fullName_, x + 116, y, Graphics.ANCHOR_CENTER, isMissing ? AppData.ColorRed : AppData.ColorBlack);
        GameView.AddTouch(g, GameView.ID_KEYCLICK, x + 42, y - 3, 148, 18, GameView.VALUE_KEY | Canvas.KEYID_USER2);
    }

    void DrawAbility(Graphics g, int kind, int x, int y)
    {
        if (Form.select_ == kind + 1)
            g.FillRect(x + 10, y, 190, RowHeight, mark_);
        g.DrawString(CharaData.GetStatusName(kind), x + 30, y + 4, Graphics.ANCHOR_CENTER, AppData.ColorBlack);
        g.DrawString(NumberTexts.Of(points_.GetValue(kind)), x + 90, y + 4, ResourceManagerExtension.TopLeft, AppData.ColorBlack);
        g.DrawString(caps_[kind], x + 114, y + 4, ResourceManagerExtension.TopLeft, AppData.ColorGray);
        if (points_.Spent[kind] > 0)
            g.DrawString(gains_[points_.Spent[kind]], x + 154, y + 4, ResourceManagerExtension.TopLeft, AppData.ColorBlue);
        Form.DrawSimpleArrowLR(g, x + 125, y + 6, 120, kind + 1, TouchOption.Create(ArrowFlags).Margin(24, 24, -8, -5));
    }
}
