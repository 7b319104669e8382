namespace Town;

/// <summary>Players whom the server proposes as friends.</summary>
[WindowKindOf(SubForm.TYPE_TRIAL_FRIEND), NeedsServer]
public sealed class TrialFriendWindow : OnlineWindow
{
    const int Visible = 6, RowWidth = 208, ListHeight = 162;
    const int ButtonX = 150, ButtonWidth = 53, ButtonHeight = 20;

    static readonly int buttonLine_ = Graphics.GetColorOfRGB(167, 229, 255), buttonFill_ = Graphics.GetColorOfRGB(86, 164, 197);

    List<Friend> players_ = [];
    PlayerRow[] rows_ = [];
    string message_ = "";

    public override void Init() => Ask(() =>
    {
        var found = MyFriend.GetInstance().CgiTrialFriendList();
        return () => List(found);
    }, () => message_ = "通信に失敗しました");

    void List(List<Friend> found)
    {
        players_ = found;
        rows_ = [.. found.Select(static player => new PlayerRow(player.name_ ?? "", player.rank_, player.learderId_, player.goldPass_, degree: 0, isOwn: false, isFriend: false))];
        message_ = found.Count == 0 ? "フレンドが見つかりませんでした" : "";
        MakeList(1, Visible, found.Count, RowWidth, PlayerRow.Height, ListHeight, DrawPlayer);
    }

    protected override void Step()
    {
        MoveList();
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT | Canvas.KEY_USER1) && (uint)Form.select_ < (uint)players_.Count)
            Game.Push(new FriendForm(FriendForm.TYPE_APPLY, new ApplyPage(players_[Form.select_])));
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, "おためしフレンド", 0, 0))
            return;
        g.DrawString("フレンド申請してみよう", 120, 32, Graphics.ANCHOR_CENTER, AppData.ColorBlack);
        int[] box = SubForm.DrawWndBox(g, 1);
        int x = box[0], y = box[1];
        Form.DrawScrollList(g, x + 2, y + 2, false);
        if (message_.Length > 0)
            g.DrawString(message_, x + 105, y + 83, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, AppData.ColorBlack);
    }

    void DrawPlayer(Graphics g, int index, int x, int y)
    {
        rows_[index].Draw(g, x, y, Form.loopCounter_, ButtonX - 52);
        Lib.FillBox2(g, x + ButtonX, y + 2, ButtonWidth, ButtonHeight, buttonLine_, buttonFill_);
        g.PushFont(10);
        g.DrawFitted("申請する", x + ButtonX + 2, y + 12, ButtonWidth - 4, AppData.ColorWhite, Graphics.ANCHOR_CENTER);
        g.PopFont();
        if (ShowsCursor && index == Form.select_)
            Form.DrawCursorRect(g, x, y, PlayerRow.Width, PlayerRow.Height);
    }
}
