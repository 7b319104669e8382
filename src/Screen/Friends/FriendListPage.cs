namespace Town;

/// <summary>The player's friends, who wants to become one, and room for more.</summary>
[FriendPageOf(FriendForm.TYPE_FRIEND_LIST)]
public sealed class FriendListPage : ChoicePage
{
    const int RowsPerPage = 5;
    const int Mail = 6, TellId = 7;
    const int RowX = 22, RowY = 28, RowWidth = 196, RowHeight = 32;
    const int CommandY = 190, CommandWidth = 54, CommandHeight = 24;
    const int ArrowSeb = 40, Standing = 1;

    static readonly int rowLine_ = Graphics.GetColorOfRGB(31, 80, 75), freeRow_ = Graphics.GetColorOfRGB(89, 167, 153);
    static readonly int[] idBox_ = [Graphics.GetColorOfRGB(195, 238, 255), Graphics.GetColorOfRGB(14, 152, 207), Graphics.GetColorOfRGB(22, 143, 244)];
    static readonly int idEdge_ = Graphics.GetColorOfRGB(81, 45, 27);
    static readonly int[] places_ = [0, 1, 2, 3, 4, Mail, TellId];

    /// <param name="Player">Null for a row with room for a friend.</param>
    readonly record struct Row(Friend? Player, string Name, string Detail, string Below, string BelowRight);

    readonly List<Row> rows_ = [];
    List<Friend>? friends_, applications_;
    int page_;
    string title_ = "", id_ = "";

    public override (int Left, int Right) SoftLabels => (AppData.SOFT_RENAME, AppData.SOFT_MODORU);

    static int Pages => (Friends.FRIEND_MAX + RowsPerPage - 1) / RowsPerPage;

    bool IsApplication(int slot) => slot == 0 && rows_[0].Player?.state_ == Friend.STATE_APPLY;

    public override void Init()
    {
        Friends.friSave_.ints![FriendData.FRISAVEI_FLAG] |= FriendData.FRISAVE_FLAG_ABOUT_FRIEND;
        Load(() =>
        {
            Friends.ReportPlayTime();
            Friends.RefreshFriendList();
        }, ListRows);
    }

    void ListRows()
    {
        (friends_, applications_) = (Friends.friendList_, Friends.applyList_);
        rows_.Clear();
        if (Friends.IsApplyUpdated())
            rows_.Add(new(applications_[0], NameOf(applications_[0]), PlayTimeOf(applications_[0]), VeltaText.LT("から申請があります。"),
                applications_.Count > 1 ? VeltaText.LT("他<0>件", applications_.Count - 1) : ""));
        foreach (var friend in friends_)
            rows_.Add(new(friend, NameOf(friend), VeltaText.LT("ﾗﾝｸ <0>", friend.rank_), "",
                VeltaText.LT("起動  <0>前", AppData.FormatDateTime3(Math.Max(Game.GetTime() - friend.updated_, 0)))));
        while (rows_.Count < Friends.FRIEND_MAX)
            rows_.Add(new(null, VeltaText.LT("フレンドを探す"), $"{rows_.Count + 1}", "", ""));
        ShowTitle();
    }

    void ShowTitle()
    {
        title_ = $"{PlayerText.Mark(Friends.GetFriendName())} {page_ + 1}/{Pages}";
        id_ = "ID " + GroupDigits(Friends.GetFriendID());
    }

    public override void Update()
    {
        if (friends_ != Friends.friendList_ || applications_ != Friends.applyList_)
            ListRows();
        MoveCursor(places_);
        if (Form.select_ < RowsPerPage)
            TurnPage(Keys.CheckKeyPulse(Canvas.KEY_LEFT) ? 1 : Keys.CheckKeyPulse(Canvas.KEY_RIGHT) ? Pages - 1 : 0);
        else if (Keys.CheckKeyPulse(Canvas.KEY_LEFT | Canvas.KEY_RIGHT))
            Form.select_ = Form.select_ == Mail ? TellId : Mail;

        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Choose();
        else if (Game.IsPushSoftLabel(AppData.SOFT_MODORU))
            Form.Pop();
        else if (Game.IsPushSoftLabel(AppData.SOFT_RENAME))
            Open(new(FriendForm.TYPE_RENAME));
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER2))
            SearchByAccount();
    }

    /// <summary>The maker's account knows its friends by more than a number. The search by number waits below its page.</summary>
    void SearchByAccount()
    {
        Open(new(FriendForm.TYPE_SEARCH));
        if (VeltaAccount.IsOffered)
            Form.formMan_.Push(new HttpForm(static (_, _) =>
            {
                if (VeltaAccount.IsLogined)
                    VeltaAccount.OpenFriendSearch();
                else
                    VeltaAccount.CheckOpenPage();
            }, null));
    }

    void TurnPage(int step)
    {
        page_ = (page_ + step) % Pages;
        if (Form.select_ + RowsPerPage * page_ >= Friends.FRIEND_MAX)
            Form.select_ = (Friends.FRIEND_MAX - 1) % RowsPerPage;
        if (step != 0)
            ShowTitle();
    }

    void Choose()
    {
        int slot = Form.select_ + RowsPerPage * page_;
        if (Form.select_ == Mail)
            Open(new(FriendForm.TYPE_FRIEND_MESSAGE_LIST));
        else if (Form.select_ == TellId)
            Invite();
        else if (slot >= rows_.Count)
            return;
        else if (rows_[slot].Player is not { } player)
            Open(new(FriendForm.TYPE_SEARCH));
        else if (IsApplication(slot))
            Open(new(FriendForm.TYPE_APPROVE, new ApprovePage(player)));
        else
            Open(new(FriendForm.TYPE_REFUSE, new RefusePage(player)));
    }

    public override void Draw(Graphics g)
    {
        bool portrait = Game.IsPortrait();
        DrawFrame(g, title_);
        Game.DrawSeb(g, 45, 14, AppData.RSRES_COM, ArrowSeb, Form.loopCounter_, -1, 0);
        Game.DrawSeb(g, 195, 14, AppData.RSRES_COM, ArrowSeb, Form.loopCounter_, -1, 1);
        GameView.AddTouch(g, GameView.ID_KEYPRESS, 0, 0, 120, 27, GameView.VALUE_KEY | Canvas.KEYID_LEFT, TouchOption.Create(0).Margin(120, 0, 120, 0));
        GameView.AddTouch(g, GameView.ID_KEYPRESS, 120, 0, 120, 27, GameView.VALUE_KEY | Canvas.KEYID_RIGHT, TouchOption.Create(0).Margin(0, 120, 120, 0));
        for (int i = 0, slot = RowsPerPage * page_; i < RowsPerPage && slot < rows_.Count; i++, slot++)
        {
            int y = RowY + RowHeight * i;
            DrawRow(g, slot, y);
            DrawCursor(g, i, RowX + 2, y + 2, RowWidth - 4, RowHeight - 4);
            AddChoice(g, i, RowX, y, RowWidth, RowHeight, 5);
        }
        DrawCommand(g, "ﾒｰﾙ", Mail, 82);
        DrawCommand(g, "IDを教える", TellId, 158);
        DrawOwnId(g, portrait);
    }

    void DrawRow(Graphics g, int slot, int y)
    {
        var row = rows_[slot];
        Lib.FillBox2(g, RowX, y, RowWidth, RowHeight, rowLine_, row.Player == null ? freeRow_ : AppData.ColorWhite);
        if (row.Player is not { } player)
        {
            g.DrawString(row.Name, 120, y + 16, Middle, AppData.ColorWhite);
            g.DrawString(row.Detail, 25, y + 2, Graphics.ANCHOR_LEFT, AppData.ColorWhite);
            return;
        }
        int left = 26;
        if (!IsApplication(slot))
        {
            Game.DrawHuman(g, 38, y + 28, Standing, Form.loopCounter_, player.learderId_, 0, 100, -1, -1, -1, true);
            Game.DrawGoldPasser(g, player, 38, y + 28, 50);
            Game.DrawDegreeRank(g, 50, y + 18, player.degreeRank_);
            left = 50;
        }
        g.DrawFitted(row.Name, left, y + 9, 100, AppData.ColorBlack);
        g.DrawFitted(row.Detail, 214, y + 9, -62, AppData.ColorBlack, Graphics.ANCHOR_RIGHT);
        g.DrawFitted(row.Below, left, y + 23, 140, AppData.ColorBlack);
        g.DrawFitted(row.BelowRight, 214, y + 23, -120, AppData.ColorGray, Graphics.ANCHOR_RIGHT);
    }

    void DrawCommand(Graphics g, string label, int place, int centre)
    {
        const int CommandSeb = 168;
        int x = centre - CommandWidth / 2;
        Game.resGame_?.DrawSebEx(g, x, CommandY, CommandSeb, 0);
        g.PushFont(10);
        DrawCentred(g, label, centre, CommandY + 12, CommandWidth - 6, AppData.ColorBlack);
        g.PopFont();
        DrawCursor(g, place, x, CommandY, CommandWidth, CommandHeight);
        AddChoice(g, place, x, CommandY, CommandWidth, CommandHeight, 20, 0, 10);
    }

    void DrawOwnId(Graphics g, bool portrait)
    {
        var (w, h, font) = portrait ? (118, 34, 12) : (84, 23, 10);
        if (!portrait && View.GetGameWidth() < 240 + 2 * (w + 2))
            return; // the window needs the place; the search page tells it, too
        g.PushOrigin(0, 0, false);
        Lib.FillBox(g, 2, 2, w, h, idBox_);
        g.PushFont(font);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(id_, 2 + w / 2, 2 + h / 2, idEdge_, Middle);
        g.PopFont();
        g.PopOrigin();
    }
}
