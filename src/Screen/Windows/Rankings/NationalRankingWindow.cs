namespace Town;

/// <summary>A ranking of the whole country with two pages: the best, and those around the player. Each page is asked for once.</summary>
public abstract class NationalRankingWindow : OnlineWindow
{
    const int VisibleRows = 7, ListHeight = 162;

    /// <summary>Null until a page has been asked for.</summary>
    readonly List<Entry>?[] pages_ = new List<Entry>?[2];

    readonly string[] heads_ = new string[2];

    protected int Page => Form.page_;

    protected abstract string Title { get; }
    protected abstract string Head { get; }
    protected abstract string Empty { get; }

    /// <param name="FriendId">Whom the row is about.</param>
    /// <param name="Aside">Before the place; mostly nothing.</param>
    protected sealed record Entry(PlayerRow Player, string FriendId, int Order, string Place, string Points, string Aside = "");

    public override void Init()
    {
        Form.frame_ = 0;
        Array.Clear(pages_);
        Form.scrollList_ = null;
        heads_[0] = Language.LT(Head, AppData.LT("上位"))!;
        heads_[1] = Language.LT(Head, AppData.LT("あなた"))!;
    }

    protected override void Step()
    {
        if (Form.frame_ == 1 && pages_[Page] == null)
        {
            int page = Page;
            Ask(() => CheckVersion() is { } instead ? instead : Load(page) is { } rows ? () => Show(page, rows) : static () => { }, () => Show(page, []));
        }
        else if (Keys.CheckKeyRepeat(Canvas.KEY_LEFT | Canvas.KEY_RIGHT))
        {
            Form.page_ = 1 - Page;
            Form.frame_ = 0;
            ShowList();
        }
        else if (Keys.CheckKeyPulse(Canvas.KEY_SELECT) && pages_[Page] is { } rows && (uint)Form.select_ < (uint)rows.Count)
        {
            Choose(rows[Form.select_]);
        }
        else
        {
            MoveList();
        }
    }

    /// <summary>On the worker. Null leaves the page for another time.</summary>
    protected abstract List<Entry>? Load(int page);

    protected virtual void Choose(Entry entry) { }

    void Show(int page, List<Entry> rows)
    {
        pages_[page] = [.. rows.OrderBy(static row => row.Order)];
        ShowList();
    }

    void ShowList() => MakeList(1, VisibleRows, pages_[Page]?.Count ?? 0, 208, PlayerRow.Height, ListHeight, DrawRow);

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, Title, 0, 4))
            return;
        Form.DrawArrowLR(g, 14, 184, 18, Graphics.ANCHOR_TOP, Canvas.KEYID_LEFT, Canvas.KEYID_RIGHT, 0, 1);
        g.DrawFitted(heads_[Page], 10, 38, 220, AppData.ColorBlack, Centre);
        SubForm.DrawWndBox(g, 1);
        if (pages_[Page] is { Count: > 0 })
            Form.DrawScrollList(g, 17, 49, false);
        else if (pages_[Page] != null || Form.frame_ > 1)
            g.DrawFitted(Empty, 20, 130, 200, AppData.ColorBlack, Centre);
    }

    void DrawRow(Graphics g, int index, int x, int y)
    {
        var row = pages_[Page]![index];
        row.Player.Draw(g, x, y, Form.loopCounter_, 78);
        g.PushFont(10);
        g.DrawFitted(row.Place, x + 203, y + 7, -74, AppData.ColorBlack, Right);
        g.DrawFitted(row.Points, x + 203, y + 18, -60, AppData.ColorBlack, Right);
        g.DrawFitted(row.Aside, x + 140, y + 18, -46, AppData.ColorBlack, Right);
        g.PopFont();
        if (ShowsCursor && index == Form.select_)
            Form.DrawCursorRect(g, x + 1, y + 1, 204, PlayerRow.Height - 2);
    }
}

/// <summary>The best years of the week in the whole country.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_WEEK_RANKING_SCORE)]
public sealed class YearScoreRankingWindow : NationalRankingWindow
{
    protected override string Title => AppData.LT("今週の全国ランキング");
    protected override string Head => "メインの街の年間ポイント <0>";
    protected override string Empty => "今週のランキングはまだありません";

    protected override List<Entry>? Load(int page)
    {
        var friends = MyFriend.GetInstance();
        if (friends.friendDataUpdated_)
            friends.RefreshFriendList();
        var network = GameNetwork.GetInstance();
        int week = GameNetwork.GetWeekNumber();
        if (page == 1)
        {
            int place = -1;
            network.RecvRankingData(week, ref place);
            Game.SetSaveI(AppData.SAVEI_ALL_WEEK_RANKING, place);
        }
        var rows = (network.GetWeekScoreList(week, page) ?? []).ConvertAll(static entry => Describe((Friend)entry[0], (int)entry[1], (int)entry[2]));
        if (page == 1 && rows.Count > 0)
            rows.Add(Describe(new(VeltaBase.GetInstance().GetFriendId(), "", 0, Game.GetHeroImageCharaId(), Game.GetSaveI(AppData.SAVEI_TOWN_RANK),
                Game.IsEnabledGoldPass() ? 1 : 0, Game.GetDegreeRank()), Game.GetSaveI(AppData.SAVEI_WEEK_RANKING_SCORE), Game.GetSaveI(AppData.SAVEI_ALL_WEEK_RANKING)));
        return rows;
    }

    static Entry Describe(Friend player, int score, int place) =>
        new(new(player), player.friendId_ ?? "", place, place == -1 ? AppData.LT("全国 圏外") : Language.LT("全国 <0>位", AppData.Comma(place))!, AppData.Comma(score) + "pt");

    protected override void Choose(Entry entry) => Meet(entry.FriendId);
}

/// <summary>The towns that players build together in the current event.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_EVENT_RANKING_SCORE)]
public sealed class EventRankingWindow : NationalRankingWindow
{
    const int AllMaps = -1;

    protected override string Title => AppData.LT("現在のとなり町ランキング");
    protected override string Head => "合計ポイント <0>";
    protected override string Empty => "ランキングはまだありません";

    protected override List<Entry>? Load(int page)
    {
        var network = GameNetwork.GetInstance();
        int map = AllMaps;
        if (page == 1)
        {
            if (GameNetwork.eventData == null)
                network.GetEventData();
            if (GameNetwork.eventData == null || Game.challengeEventId_ == -1)
                return null;
            map = GameNetwork.eventData.mapId;
        }
        return (network.GetEventScoreList(GameNetwork.GetWeekNumber(), map, page) ?? []).ConvertAll(static entry =>
        {
            string owner = NumberTexts.Of((int)entry[4]);
            var player = new PlayerRow((string)entry[6], (int)entry[8], (int)entry[7], (int)entry[9], (int)entry[10],
                GameNetwork.eventData?.mapId == (int)entry[0], MyFriend.GetInstance().IsFriend(owner));
            return new Entry(player, owner, (int)entry[1], Language.LT("全国 <0>位", AppData.Comma((int)entry[1]))!, AppData.Comma((int)entry[5]) + "pt",
                Language.LT("<0>/<1>人", $"{entry[2]}\t{entry[3]}")!);
        });
    }
}
