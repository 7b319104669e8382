namespace Town;

/// <summary>One town project after another, with what it costs. Here it is begun.</summary>
[WindowKindOf(SubForm.TYPE_TOWN_PROJECT_SELECT)]
public sealed class ProjectWindow : WindowKind
{
    const int BackdropSeb = 80, PictureSeb = 198;
    const int Centre = Graphics.ANCHOR_CENTER, Left = Graphics.ANCHOR_LEFT;

    static readonly int frameColor_ = Graphics.GetColorOfRGB(212, 212, 212), moneyColor_ = Graphics.GetColorOfRGB(168, 255, 157), pointColor_ = Graphics.GetColorOfRGB(234, 252, 204);

    readonly List<TownEventData> projects_ = [];
    ProjectCosts? costs_;
    string title_ = "", period_ = "";

    TownEventData Project => projects_[Form.page_];
    bool IsRunning => World.world.GetSystem<TownEventSystem>().CheckOpenTownProject(Project.id);

    public override void Init()
    {
        projects_.Clear();
        projects_.AddRange(Data.townEventData.Where(static project => project is { isFound: true }));
        title_ = AppData.LT("町おこし");
        costs_ = null;
        if (projects_.Count > 0)
            ShowPage(Math.Min(Form.page_, projects_.Count - 1));
    }

    void ShowPage(int page)
    {
        Form.page_ = (page + projects_.Count) % projects_.Count;
        costs_ = new(Project);
        title_ = $"{AppData.LT("町おこし")} {Form.page_ + 1}/{projects_.Count}";
        period_ = Language.LT("期間 <0>か月", Project.period)!;
        // Seen once, it is no longer new when the list closes.
        Project.deleteNew_ |= Project.new_;
    }

    public override void Update()
    {
        Form.frame_++;
        if (costs_ == null)
            return;
        if (Form.dialog_ is { } payment)
        {
            Form.dialog_ = null;
            if (payment.result_ == SubForm.ButtonResultYes)
            {
                Begin(false);
                return;
            }
        }
        if (Keys.CheckKeyRepeat(Canvas.KEY_LEFT))
            ShowPage(Form.page_ - 1);
        else if (Keys.CheckKeyRepeat(Canvas.KEY_RIGHT))
            ShowPage(Form.page_ + 1);
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER1 | Canvas.KEY_SELECT) && !IsRunning)
        {
            if (costs_.CanPay)
                Begin(true);
            else
                OfferDiamonds();
        }
    }

    void OfferDiamonds()
    {
        int diamonds = TownEventData.CalcSubstituteAmount(Project.id);
        Form.dialog_ = SubForm.MakeDaiyaRecoverDialog(SubForm.DAIA_DIALOG_TYPE_NORMAL, SubForm.CreateRecoverText(AppData.LT("開催"), diamonds, AppData.LT("ダイヤ")), diamonds,
            SubForm.ButtonHaiIIe, 0, "メッセージ", 0);
        Form.Push(Form.dialog_);
    }

    void Begin(bool pays)
    {
        if (!Game.ExecuteTownProject(Project.id, pays))
            return;
        SavedGame.Keep(Game);
        Form.Push(SubForm.MakeTownProjectReport(Project.id));
        Form.PopAtOnce();
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, title_, 0, 0))
            return;
        SubForm.DrawWndBox(g, 3);
        if (costs_ == null)
        {
            g.DrawString(AppData.LT("開催できるイベントはありません"), 120, 113, Centre, AppData.ColorRed);
            return;
        }
        var project = Project;
        Form.DrawArrowLR(g, 14, 174, 10, Graphics.ANCHOR_MIDDLE, Canvas.KEYID_LEFT, Canvas.KEYID_RIGHT, 0, 1);
        g.DrawString(period_, 120, 31, Centre, AppData.ColorBlack);
        Game.DrawSeb(g, 16, 48, AppData.RSRES_GAME, BackdropSeb, 0, -1, -1);
        Game.DrawSeb(g, 72, 56, AppData.RSRES_GAME, PictureSeb, project.icon, -1, -1);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(AppData.LT(project.name), 120, 58, AppData.ColorBlack, Centre);
        g.DrawFitted(project.text, 20, 131, 200, AppData.ColorBlack, Centre);
        if (project.new_)
            Game.DrawSeb(g, 77, 60, AppData.RSRES_COM, NewMark, Form.frame_, -1, -1);
        DrawCosts(g, costs_);
        if (IsRunning)
            g.DrawString(AppData.LT("開催中です"), 120, 196, Centre, AppData.ColorRed);
        else
            SubForm.DrawButton(g, AppData.LT("開催する"), 71, 190, 94, GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_USER1, TouchOption.Create().Margin(10, 10, 10, 10));
    }

    static void DrawCosts(Graphics g, ProjectCosts costs)
    {
        g.FillRect(16, 140, 208, 48, frameColor_);
        g.FillRect(17, 141, 206, 16, moneyColor_);
        g.DrawFitted("開催費用", 50, 149, 76, AppData.ColorBlue);
        g.DrawString(costs.Money, 131, 143, Left, costs.MoneyColor);
        g.FillRect(17, 157, 206, 30, pointColor_);
        costs.DrawPoints(g, 50, 163);
    }
}
