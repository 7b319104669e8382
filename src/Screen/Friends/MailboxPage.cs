namespace Town;

/// <summary>Letters of friends, and notices of the server, newest first.</summary>
[FriendPageOf(FriendForm.TYPE_FRIEND_MESSAGE_LIST)]
public sealed class MailboxPage : ListPage
{
    const int LetterTab = 1008, NoticeTab = 1010, Write = 1012;
    const int ListX = 17, ListY = 56, RowWidth = 206, RowHeight = 27, Visible = 4;
    const int TabY = 29, TabWidth = 90, TabHeight = 26;
    const int TabSeb = 169, BadgeSeb = 170, GiftSeb = 171, RowSeb = 161, CursorSeb = 3, Digits = 2, Standing = 1;

    /// <param name="Subject">With the name of the friend who wrote.</param>
    readonly record struct Row(Message Mail, string Subject);

    readonly List<Row> rows_ = [];
    NewsBanner? banner_;
    bool showsNotices_;
    int letters_, notices_;

    /// <summary>Letters that have come already can be read without the server.</summary>
    public override void Init() => Load(Mailbox.Receive, ShowMails, message =>
    {
        ShowMails();
        Form.formMan_.Push(Form, FriendForm.MakeErrorDialog(message));
    });

    void ShowMails()
    {
        banner_ = Game.IsEnabledGoldPass() ? null : new(60);
        showsNotices_ = Game.messageList_.FindLast(static mail => !mail.read_)?.isSystemMessage() ?? false;
        ListMails();
    }

    void ListMails()
    {
        rows_.Clear();
        foreach (var mail in Game.messageList_)
            if (mail.isSystemMessage() == showsNotices_)
                rows_.Insert(0, new(mail, string.IsNullOrEmpty(mail.targetName_?.TrimEnd(PlayerText.Marker)) ? Message.createSubject(mail) : $"{Message.createSubject(mail)}  {mail.targetName_}"));
        SetList(rows_.Count, Visible, RowHeight, 1);
        Count();
    }

    void Count()
    {
        (letters_, notices_) = (Mailbox.CountUnread(notices: false), Mailbox.CountUnread(notices: true));
        Game.mailAlertCount_ = letters_ + notices_;
    }

    public override void Update()
    {
        Count();
        banner_?.Update();
        if (Keys.CheckKeyPulse(Canvas.KEY_LEFT | Canvas.KEY_RIGHT))
            Show(!showsNotices_);
        bool isPressed = Keys.CheckKeyPulse(Canvas.KEY_SELECT);
        int taken = UpdateList(isPressed);
        if (taken != None)
            Open(new(FriendForm.TYPE_FRIEND_MESSAGE, new LetterPage(rows_[taken].Mail)));
        else if (isPressed && Form.select_ is LetterTab or NoticeTab)
            Show(Form.select_ == NoticeTab);
        else if ((isPressed && Form.select_ == Write) || Keys.CheckKeyPulse(Canvas.KEY_USER1))
            Open(new(FriendForm.TYPE_FRIEND_MSG_SEND_TO, new ReceiverPage()));
        else if (Game.IsPushSoftLabel(AppData.SOFT_MODORU))
            Form.Pop();
    }

    void Show(bool notices)
    {
        showsNotices_ = notices;
        ListMails();
    }

    public override void Draw(Graphics g)
    {
        DrawFrame(g, " メールボックス ");
        SubForm.DrawWndBox(g, 3);
        DrawTab(g, 29, "ﾌﾚﾝﾄﾞﾒｰﾙ", LetterTab, !showsNotices_, letters_, 13);
        DrawTab(g, 121, "お知らせ", NoticeTab, showsNotices_, notices_, 200);
        DrawRows(g, ListX, ListY, RowWidth, 227);
        if (rows_.Count == 0)
            g.DrawString("メッセージはありません", 120, 110, Middle, AppData.ColorRed);
        if (!showsNotices_)
            DrawButton(g, "メールを書く", Write, 70, 190);
        banner_?.Draw(g);
    }

    void DrawTab(Graphics g, int x, string label, int tab, bool isShown, int unread, int badgeX)
    {
        Game.resGame_?.DrawSebEx(g, x, TabY, TabSeb, isShown ? 0 : 1);
        DrawCentred(g, label, x + TabWidth / 2, TabY + TabHeight / 2, TabWidth - 16, AppData.ColorBlack);
        AddChoice(g, tab, x, TabY, TabWidth, TabHeight);
        if (unread == 0)
            return;
        Game.DrawSeb(g, badgeX, TabY + 1, AppData.RSRES_GAME, BadgeSeb, 0, -1, -1);
        Game.resNum_?.DrawNum(g, unread, badgeX + 11, TabY + 5, Digits, Centre, -2, 25);
    }

    protected override void DrawRow(Graphics g, int index, int x, int y)
    {
        var mail = rows_[index].Mail;
        Game.DrawSeb(g, x, y, AppData.RSRES_GAME, RowSeb, 0, -1, -1);
        if (index == Marked)
            g.FillRect(x + 6, y + 3, 191, 21, MarkedFill);
        if (mail.characterId_ > 0)
        {
            g.ClipRect(x, y, 32, 24, true);
            Game.DrawHuman(g, x + 14, y + 31, Standing, 0, mail.characterId_, 0, 100, -1, -1, -1, true);
            g.PopClip();
        }
        DrawCentred(g, rows_[index].Subject, x + 112, y + 13, 158, AppData.ColorBlack);
        if (Message.isItemAttachment(mail, out bool isTaken) && !isTaken)
            Game.DrawSeb(g, x + 6, y + 2, AppData.RSRES_GAME, GiftSeb, 0, -1, -1);
        if (!mail.read_)
            Game.DrawSeb(g, x, y, AppData.RSRES_COM, NewMark, Form.loopCounter_, -1, -1);
        if (index == Marked)
            Game.DrawSeb(g, x + 194, y + 14, AppData.RSRES_COM, CursorSeb, Form.loopCounter_, -1, -1);
    }
}
