namespace Town;

/// <summary>An article of the town's newspaper. It writes itself; a long one has pages.</summary>
[WindowKindOf(SubForm.TYPE_NEWS)]
public sealed class NewsWindow : WindowKind
{
    const int TextX = 14, TextY = 64, TextWidth = 214, TextHeight = 142;
    const int LineSpace = 6, LineStep = 18, PageLines = 8;
    const int WritingSpeed = 2500;
    const int Heading = 48, HeadlineWidth = 118;

    static readonly int ink_ = Graphics.GetColorOfRGB(37, 35, 54), paperEdge_ = Graphics.GetColorOfRGB(195, 195, 195), paper_ = Graphics.GetColorOfRGB(248, 248, 248);

    TextLayout? article_;
    string title_ = "", date_ = "";
    int pages_;
    LateClick lateClick_;

    public override void Init()
    {
        var news = Data.newsData[Form.value1_];
        date_ = Language.LT("<0>年<1>月", $"{news.findDateYear + 1}\t{news.findDateMonth + 1}")!;
        article_ = new TextLayout();
        article_.SetSize(TextWidth, TextHeight);
        article_.SetSpeed(WritingSpeed);
        article_.SetTextFormat(true);
        article_.SetColor(ink_);
        article_.SetLineSpace(LineSpace);
        article_.SetAnchor(Left);
        article_.SetText(Form.text_);
        int lines = (article_.GetHeight() + LineSpace) / LineStep;
        pages_ = Math.Max(1, (lines + PageLines - 1) / PageLines);
        Show(0);
        // One runner brings all articles of a moment.
        if (Form.formMan_.GetSubForm(SubForm.TYPE_NEWS_POP) == null)
            Form.Push(new SubForm(SubForm.TYPE_NEWS_POP));
    }

    void Show(int page)
    {
        Form.page_ = page;
        title_ = $"{AppData.LT("ミルハナタイムズ")} {page + 1} / {pages_}";
    }

    public override void Update()
    {
        Form.frame_ = (Form.frame_ + 1) % int.MaxValue;
        article_!.Frame();
        lateClick_.Update(article_.IsEnd());
        if (Keys.CheckKeyRepeat(Canvas.KEY_RIGHT))
            Show((Form.page_ + 1) % pages_);
        else if (Keys.CheckKeyRepeat(Canvas.KEY_LEFT))
            Show((Form.page_ - 1 + pages_) % pages_);
        else if (!Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            return;
        else if (!article_.IsEnd())
        {
            article_.Flush();
            lateClick_.Forget();
        }
        else if (lateClick_.IsLate)
            return;
        else if (Form.page_ + 1 < pages_)
            Show(Form.page_ + 1);
        else
            Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, title_, 0, 0))
            return;
        if (pages_ > 1)
            Form.DrawArrowLR(g, 14, 184, 18, Graphics.ANCHOR_TOP, Canvas.KEYID_LEFT, Canvas.KEYID_RIGHT, 0, 1);
        Game.DrawSeb(g, 11, 28, AppData.RSRES_COM, Heading, Form.frame_, -1, -1);
        g.DrawFitted(Form.newsTitle_, 95 - (HeadlineWidth / 2), 38, HeadlineWidth, AppData.ColorWhite, Centre);
        g.DrawString(date_, 188, 38, Middle, AppData.ColorWhite);
        Form.FillBox(g, 6, 58, 228, 152, paperEdge_, paper_);
        article_?.Draw(g, TextX, TextY, Form.page_ * PageLines * LineStep);
        GameView.AddTouch(GameView.ID_DLGCMD, TouchOption.Create(TouchOption.FLAG_MIN_PRIORITY));
    }

    public override void Finish()
    {
        article_?.Dispose();
        article_ = null;
    }
}
