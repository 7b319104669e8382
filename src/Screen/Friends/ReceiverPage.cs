namespace Town;

/// <summary>Which friend gets the letter.</summary>
public sealed class ReceiverPage : ListPage
{
    const int ListX = 15, ListY = 32, RowWidth = 210, RowHeight = 36, Visible = 4;
    const int CursorSeb = 3, Standing = 1;

    readonly record struct Row(Friend Player, string Name, string Rank);

    readonly List<Row> rows_ = [];

    public override void Init()
    {
        if (Friends.friendList_.Count > 0 && !Friends.friendDataUpdated_)
            ListFriends();
        else
            Load(() =>
            {
                Friends.ReportPlayTime();
                Friends.RefreshFriendList();
            }, ListFriends);
    }

    void ListFriends()
    {
        rows_.Clear();
        foreach (var friend in Friends.friendList_)
            rows_.Add(new(friend, string.IsNullOrEmpty(friend.townName_?.TrimEnd(PlayerText.Marker)) ? friend.name_ ?? "" : $"{friend.name_}[{friend.townName_}]", VeltaText.LT("ランク<0>", friend.rank_)));
        SetList(rows_.Count, Visible, RowHeight, 2);
    }

    public override void Update()
    {
        int taken = UpdateList();
        if (taken != None)
            Replace(new FriendForm(FriendForm.TYPE_FRIEND_MSG_CREATE, new WritePage(rows_[taken].Player)));
        else if (Game.IsPushSoftLabel(AppData.SOFT_MODORU))
            Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        Dim(g);
        DrawFrame(g, " 宛先選択  ");
        SubForm.DrawWndBox(g, 4);
        DrawRows(g, ListX, ListY, RowWidth, 228);
        if (rows_.Count == 0)
            g.DrawString("現在フレンドはいません。", 120, 90, Middle, AppData.ColorRed);
    }

    protected override void DrawRow(Graphics g, int index, int x, int y)
    {
        var row = rows_[index];
        Lib.FillBox3(g, x, y, RowWidth, RowHeight, AppData.ColorBlack, AppData.ColorGray, AppData.ColorWhite);
        if (index == Marked)
            g.FillRect(x + 5, y + 3, 200, 30, MarkedFill);
        g.DrawFitted(row.Name, x + 8, y + 11, 156, AppData.ColorBlack);
        g.DrawFitted(row.Rank, x + 8, y + 26, 156, AppData.ColorBlack);
        Game.DrawHuman(g, x + 180, y + 33, Standing, Form.loopCounter_, row.Player.learderId_, 0, 100, -1, -1, -1, true);
        if (index == Marked)
            Game.DrawSeb(g, x + 200, y + 18, AppData.RSRES_COM, CursorSeb, Form.loopCounter_, -1, -1);
    }
}
