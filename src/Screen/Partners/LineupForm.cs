namespace Town;

/// <summary>Recommends one of the maker's other games before the title: its banner, a few words and the way to its page.</summary>
public sealed class LineupForm : MyFormBase
{
    public const int FORMID_LINEUP = 903;

    const string Pictures = "lineup_layout.dat";
    const int ResourceFormat = 3;
    const int RESLINEUPLAY_SEB_BG = 0;
    const int Width = 240, StripHeight = 86;
    const int TextFrame = 10, StepFrames = 10;

    static readonly int words_ = Graphics.GetColorOfRGB(255, 255, 254), chosen_ = Graphics.GetColorOfRGB(255, 187, 76);
    static readonly int edge_ = Graphics.GetColorOfRGB(79, 79, 79), light_ = Graphics.GetColorOfRGB(217, 237, 255), face_ = Graphics.GetColorOfRGB(108, 167, 255);
    static readonly int[] twoSteps_ = [29, 58], threeSteps_ = [19, 38, 58];
    static readonly int ground_ = Graphics.GetColorOfRGB(70, 96, 140);

    LineupData[] linups = [];
    ResourceManager? resLineupLayout;

    /// <summary>How much of the text can be read, step by step.</summary>
    int[] clip = threeSteps_;

    int select;
    int frame;

    public LineupForm() : base(FORMID_LINEUP) { }

    /// <summary>The text has been told: from here on the player chooses.</summary>
    bool push => frame >= TextFrame + StepFrames * clip.Length;

    public override bool Init()
    {
        base.Init();
        linups = MyLineup.GetInstance().showLineups_;
        select = linups.Length;
        if (Storage.Read(Storage.MEDIA_RESOURCE, false, Pictures) is { } data)
        {
            resLineupLayout = new();
            resLineupLayout.Load(data, ResourceFormat);
        }
        // The choice has counted as shown.
        SavedGame.KeepSystem(apdat_);
        SetSoftLabel("", "", null, null);
        return true;
    }

    public override bool Update()
    {
        base.Update();
        frame = (frame + 1) % int.MaxValue;
        formMan_.DrawAllForms();
        if (!push)
            return true;
        int places = linups.Length + 1;
        if (canvas_.CheckKeyPulse(Canvas.KEY_UP))
            select = (select + places - 1) % places;
        else if (canvas_.CheckKeyPulse(Canvas.KEY_DOWN))
            select = (select + 1) % places;
        if (!canvas_.CheckKeyPulse(Canvas.KEY_SELECT))
            return true;
        if (select < linups.Length)
            Canvas.OpenBrowser(linups[select].GetURL());
        else
            Pop();
        return true;
    }

    public override bool Finish()
    {
        resLineupLayout?.Dispose();
        resLineupLayout = null;
        MyLineup.GetInstance().UnloadImage();
        return base.Finish();
    }

    /// <summary>On to the title.</summary>
    public override bool ProcessBackKey() => Pop();

    public override bool CheckMainWindow() => false;

    public override int GetTouchValue(int type, int index) => (type & ~0xFFFF) == GameView.VALUE_SELECT ? select : base.GetTouchValue(type, index);

    public override void SetTouchValue(int type, int value)
    {
        if ((type & ~0xFFFF) == GameView.VALUE_SELECT)
            select = value;
        else
            base.SetTouchValue(type, value);
    }

    public override void Draw(Graphics g)
    {
        base.Draw(g);
        if (linups is not [var banner, ..])
            return;
        Font.PushLocalizeSetting(false);
        try
        {
            DrawBanner(g, banner, (view_.GetGameWidth() - Width) / 2, (view_.GetGameHeight() - StripHeight - 30) / 2);
        }
        finally
        {
            Font.PopLocalizeSetting();
        }
    }

    void DrawBanner(Graphics g, LineupData banner, int x, int top)
    {
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(LT("オススメアプリ情報"), x + 120, top - 31, AppData.ColorBlack, Graphics.ANCHOR_CENTER);
        if (SpritePart.FindSeb(resLineupLayout, RESLINEUPLAY_SEB_BG) is { } strip && strip.Get(0, 0) is { IsEmpty: false } part && strip.GetImage(part.TexId) is { } image)
            g.DrawScaledImage(image, 0, top, view_.GetGameWidth(), StripHeight, part.U, part.V, part.W, part.H);
        else
            g.FillRect(0, top, view_.GetGameWidth(), StripHeight, ground_);
        if (banner.GetImage() is { } picture)
            g.DrawImage(picture, x + 5, top + 9);
        if (push && select == 0)
            g.FillRect(x + 73, top + 8, 160, 61, chosen_);
        DrawText(g, banner, x + 73, top + 10);
        if (!push)
            return;
        GameView.AddTouch(g, GameView.ID_DLGCMD, 0, top, view_.GetGameWidth(), 77, GameView.VALUE_SELECT);
        DrawCommand(g, x + 49, top + 109);
    }

    void DrawText(Graphics g, LineupData banner, int x, int y)
    {
        if (frame < TextFrame)
            return;
        int step = Math.Min((frame - TextFrame) / StepFrames, clip.Length - 1);
        g.ClipRect(0, y, view_.GetGameWidth(), clip[step], true);
        var told = TextLayout.Draw(g, banner.GetExplain(), x, y, 160, 58, words_, 8, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, false);
        g.PopClip();
        // Two lines are told in two steps.
        clip = told.bottom - told.top is >= 37 and <= 46 ? twoSteps_ : threeSteps_;
    }

    void DrawCommand(Graphics g, int x, int y)
    {
        g.FillRect(x, y, 148, 37, edge_);
        g.FillRect(x + 1, y + 1, 146, 1, light_);
        g.FillRect(x + 1, y + 2, 146, 34, face_);
        int[] place = apdat_.DrawCommand(g, LT("タイトル画面へ"), x + 74, y + 14, Graphics.ANCHOR_CENTER, select == linups.Length, 5, 0, this, frame);
        GameView.AddTouch(g, GameView.ID_DLGCMD, place[0], place[1], place[2], place[3], GameView.VALUE_SELECT | linups.Length, TouchOption.Create(256).Margin(50, 50, 10, 20));
    }

    public override string ToString() => "LineupForm:0";
}
