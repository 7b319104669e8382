namespace Town;

/// <summary>The manual: its pages, and one about the game itself.</summary>
[WindowKindOf(SubForm.TYPE_MANUAL)]
public sealed class ManualWindow : WindowKind
{
    const int TextWidth = 180;
    const int TextHeight = 172;
    const int AboutPicture = 153;
    const int HeadArrowY = 14;

    TextLayout? text_;
    string title_ = "";

    static int Pages => Data.manualData.Length;

    public override void Init()
    {
        text_ = new TextLayout();
        text_.SetSize(TextWidth, TextHeight);
        text_.SetColor(AppData.ColorBlack);
        text_.SetLineSpace(4);
        text_.SetTextFormat(true);
        text_.SetAnchor(Graphics.ANCHOR_LEFT | Graphics.ANCHOR_TOP);
        Show(0);
    }

    void Show(int page)
    {
        Form.page_ = page;
        title_ = $"{Language.LT("遊び方")} {page + 1} / {Pages + 1}";
        if (page == Pages)
            return;
        text_!.SetText(Language.LT(Data.manualData[page].texts));
        text_.Flush();
    }

    public override void Update()
    {
        int positions = Pages + 1;
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Form.Pop();
        else if (Keys.CheckKeyRepeat(Canvas.KEY_LEFT))
            Show((Form.page_ + Pages) % positions);
        else if (Keys.CheckKeyRepeat(Canvas.KEY_RIGHT))
            Show((Form.page_ + 1) % positions);
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, title_, 0, 0))
            return;
        Form.DrawArrowLR(g, HeadArrowY, 184, 18, Graphics.ANCHOR_TOP, 16, 18, 0, 1);
        SubForm.DrawWndBox(g, 0);
        if (Form.page_ == Pages)
            DrawAbout(g);
        else
            text_?.Draw(g, 31, AppData.IsSC() ? 35 : 44);
        GameView.AddTouch(GameView.ID_DLGCMD, TouchOption.Create(TouchOption.FLAG_MIN_PRIORITY));
    }

    void DrawAbout(Graphics g)
    {
        g.SetColor(AppData.ColorBlue);
        g.DrawString("このゲームについて", 120, 34, Graphics.ANCHOR_CENTER);
        Game.DrawSeb(g, 6, 50, AppData.RSRES_GAME, AboutPicture, 0, -1, -1);
        g.SetColor(AppData.ColorBlue);
        g.DrawString(MyConfig.Title, 120, 175, Graphics.ANCHOR_CENTER);
    }

    public override void Finish()
    {
        text_?.Dispose();
        text_ = null;
    }
}
