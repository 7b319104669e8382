namespace Town;

/// <summary>The notices of the day. A picture may lead to a web page; the way there pays once a day.</summary>
[WindowKindOf(SubForm.TYPE_BULLETIN_BOARD)]
public sealed class NoticeBoardWindow : WindowKind
{
    const int Rows = 2, NoticeWidth = 209, HeightWithPicture = 130, HeightOfText = 89, AreaHeight = 180;
    const int LineSpace = 3, NoPicture = -1, NoReward = -1, AnyEvent = -1;

    static readonly int frame_ = Graphics.GetColorOfRGB(164, 146, 112), board_ = Graphics.GetColorOfRGB(82, 91, 62),
        band_ = Graphics.GetColorOfRGB(37, 163, 103), line_ = Graphics.GetColorOfRGB(102, 111, 82);

    NoticeBoardData[] notices_ = [];
    string title_ = "";
    int height_;

    /// <summary>The event that runs, as a row of the event maps; -1 for none.</summary>
    int RunningEvent => Form.value1_;

    bool ShowsAll => Form.bool1_;

    public override void Init()
    {
        int setting = Data.eventMapData.ElementAtOrDefault(RunningEvent)?.eventSetting ?? AnyEvent;
        notices_ =
        [
            .. Data.noticeBoardData.Where(notice => notice != null && (ShowsAll || IsListed(notice, setting))).OrderByDescending(static notice => notice.order),
        ];
        title_ = Language.LT("<0> お知らせ", Lib.FormatDateString(Game.GetTimeMillis(), "M/d"))!;
        height_ = Array.Exists(notices_, static notice => notice.type == NoticeBoardData.TYPE_LINE_UP || notice.img != NoPicture) ? HeightWithPicture : HeightOfText;
        Form.scrollList_ = new ScrollList(1, Rows, notices_.Length, notices_.Length, height_, 1, GameView.VALUE_SELECT, 1)
            .SetElementSize(NoticeWidth, height_)
            .SetListAreaHeightMax(AreaHeight);
        Form.ScrollListElementRender = DrawNotice;
    }

    /// <summary>The recommended game that a notice is about; null for any other notice.</summary>
    static LineupData? BannerOf(NoticeBoardData notice) =>
        notice.type == NoticeBoardData.TYPE_LINE_UP && MyLineup.GetInstance().showLineups_ is [var banner, ..] ? banner : null;

    bool IsListed(NoticeBoardData notice, int setting) =>
        (notice.type != NoticeBoardData.TYPE_LINE_UP || BannerOf(notice) != null) && (notice.openEvent == AnyEvent || notice.openEvent == setting) && (notice.condScript.Length == 0 || Game.CheckTerm(notice.condScript, true));

    public override void Update()
    {
        if (Form.scrollList_!.Update(notices_.Length > 0) != 0)
            Form.select_ = Form.scrollList_.GetCursorIndex();
        if (Keys.CheckKeyPulse(Canvas.KEY_USER1) && (uint)Form.select_ < (uint)notices_.Length)
            Follow(notices_[Form.select_]);
        else if (Keys.CheckPhysicalKey() && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Form.Pop();
    }

    /// <summary>Leaves for the player's browser, with the town and the reward saved.</summary>
    void Follow(NoticeBoardData notice)
    {
        string address = BannerOf(notice)?.GetURL() ?? notice.tarnsUrl;
        if (string.IsNullOrWhiteSpace(address))
            return;
        if (notice.reward != NoReward && !notice.IsReceiveRewardToDay())
        {
            Game.ExecEvent(notice.reward);
            notice.Receive();
        }
        if (SavedGame.TrySave(Game) is { } failure)
            Form.Push(failure);
        else
            Canvas.OpenBrowser(address);
    }

    public override void Finish() => MyLineup.GetInstance().UnloadImage();

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, title_, AppData.WINDOW_FLAG_CANCEL_BUTTON, 0))
            return;
        Form.DrawScrollList(g, 14, 31, false);
    }

    void DrawNotice(Graphics g, int index, int x, int y)
    {
        var notice = notices_[index];
        Lib.FillBox2(g, x, y, NoticeWidth, height_, frame_, board_);
        g.FillRect(x + 2, y + 2, NoticeWidth - 4, 15, band_);
        g.DrawFitted(notice.title, x + 6, y + 10, NoticeWidth - 12, AppData.ColorWhite, Centre);
        if (notice.reward != NoReward && notice.IsReceiveRewardToDay())
        {
            g.PushFont(7);
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBold(AppData.LT("報酬受け取り済"), x + 207, y + 19, AppData.ColorBlack, Right);
            g.PopFont();
        }
        g.PushFont(10);
        if (notice.type == NoticeBoardData.TYPE_LINE_UP)
        {
            if (BannerOf(notice) is { } banner && banner.LoadImage())
            {
                DrawPicture(g, banner.GetImage()!, x, y + 19, leadsOn: true);
                DrawText(g, banner.GetExplain(), x, y + 79, 35);
            }
            g.FillRect(x + 14, y + 116, 181, 1, line_);
            DrawText(g, notice.text, x, y + 118, 11);
        }
        else if (notice.img == NoPicture)
        {
            DrawText(g, notice.text, x, y + 22, height_ - 26);
        }
        else
        {
            if (SpritePart.FindImage(Game.GetResourceManager(notice.res), notice.img) is { } picture)
                DrawPicture(g, picture, x, y + 19, leadsOn: !string.IsNullOrWhiteSpace(notice.tarnsUrl));
            DrawText(g, notice.text, x, y + 76, 52);
        }
        g.PopFont();
    }

    static void DrawText(Graphics g, string text, int x, int y, int height) =>
        TextLayout.Draw(g, text, x + 6, y, 196, height, AppData.ColorWhite, LineSpace, Middle, false);

    static void DrawPicture(Graphics g, Image picture, int x, int y, bool leadsOn)
    {
        int width = picture.GetWidth(), left = x - (width / 2) + 104;
        g.DrawImage(picture, left, y);
        if (leadsOn)
            GameView.AddTouch(g, GameView.ID_KEYCLICK, left, y + 1, width, picture.GetHeight(), GameView.VALUE_KEY | Canvas.KEYID_USER1,
                TouchOption.Create(TouchOption.FLAG_THROUGH | TouchOption.FLAG_TOP_PRIORITY));
    }
}
