namespace Town;

/// <summary>The last battles: all of them, those that the player began, and those that others began.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_TOWN_BATTLE_PVP_HISTORY)]
public sealed class BattleHistoryWindow : OnlineWindow
{
    const int Pages = 3, VisibleRows = 5, RowWidth = 208, RowHeight = 32, ListHeight = 138, HistoryMax = 30;

    static readonly string[] heads_ = ["全ての勝敗", "挑んだ勝敗", "挑まれた勝敗"];

    /// <summary>Line and fill, by the state of a battle.</summary>
    static readonly (int Line, int Fill)[] colors_ =
    [
        (Graphics.GetColorOfRGB(195, 217, 238), Graphics.GetColorOfRGB(227, 241, 249)),
        (Graphics.GetColorOfRGB(185, 231, 220), Graphics.GetColorOfRGB(217, 255, 231)),
        (Graphics.GetColorOfRGB(223, 207, 228), Graphics.GetColorOfRGB(255, 231, 239)),
    ];

    readonly List<Row> rows_ = [];
    string title_ = "", sums_ = "", limit_ = "";
    int page_;

    sealed record Row(AppData.PvPTownHistory_t Battle, string Rank, string Date);

    public override void Init()
    {
        Form.frame_ = 0;
        limit_ = Language.LT("履歴は最大<0>件までです。", HistoryMax)!;
        ShowPage(0);
    }

    void ShowPage(int page)
    {
        page_ = page;
        title_ = Language.LT("世界街バトル情報 <0>/<1>", $"{page + 1}\t{Pages}")!;
        int won = Sum(AppData.SAVEI_PVP_ATK_WIN_COUNT, AppData.SAVEI_PVP_DEF_WIN_COUNT), lost = Sum(AppData.SAVEI_PVP_ATK_LOSE_COUNT, AppData.SAVEI_PVP_DEF_LOSE_COUNT);
        sums_ = Language.LT("<0>戦<1>勝<2>敗", $"{won + lost}\t{won}\t{lost}")!;
        rows_.Clear();
        foreach (var battle in Game.pvpTownBattleHistory_.Where(battle => page == 0 || battle.activeAtk == (page == 1)).OrderByDescending(static battle => battle.date))
            rows_.Add(new(battle, Language.LT("ﾗﾝｸ: <0>", battle.rank)!, Lib.FormatDateString(battle.date * 1000, "MM/dd HH:mm")));
        MakeList(1, VisibleRows, rows_.Count, RowWidth, RowHeight, ListHeight, DrawRow);

        int Sum(int attacks, int defences) => (page == 2 ? 0 : Game.GetSaveI(attacks)) + (page == 1 ? 0 : Game.GetSaveI(defences));
    }

    protected override void Step()
    {
        if (Keys.CheckKeyRepeat(Canvas.KEY_RIGHT))
            ShowPage((page_ + 1) % Pages);
        else if (Keys.CheckKeyRepeat(Canvas.KEY_LEFT))
            ShowPage((page_ + Pages - 1) % Pages);
        else if (Keys.CheckKeyPulse(Canvas.KEY_SELECT) && (uint)Form.select_ < (uint)rows_.Count)
            Meet(NumberTexts.Of(rows_[Form.select_].Battle.friendId));
        else
            MoveList();
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, title_, 0, 0))
            return;
        g.DrawFitted(heads_[page_], 15, 38, 100, AppData.ColorBlack);
        g.DrawFitted(sums_, 225, 38, -106, AppData.ColorBlack, Right);
        SubForm.DrawWndBox(g, 3);
        Form.DrawArrowLR(g, 14, 174, 64, Graphics.ANCHOR_MIDDLE, Canvas.KEYID_LEFT, Canvas.KEYID_RIGHT, 0, 0);
        Form.DrawScrollList(g, 17, 49, false);
        g.DrawFitted(limit_, 10, 203, 220, AppData.ColorBlack, Centre);
    }

    void DrawRow(Graphics g, int index, int x, int y)
    {
        var (battle, rank, date) = rows_[index];
        bool won = battle.state == AppData.PVP_STATE_WIN, lost = battle.state == AppData.PVP_STATE_LOSE;
        var (line, fill) = colors_[won ? 1 : lost ? 2 : 0];
        Lib.FillBox2(g, x, y, 206, RowHeight, line, fill);
        g.PushFont(10);
        g.DrawFitted(battle.name ?? "", x + 50, y + 9, 82, AppData.ColorBlack);
        g.DrawFitted(rank, x + 50, y + 23, 60, AppData.ColorBlack);
        g.ClipRect(x, y + 1, 206, 30, true);
        Game.DrawHuman(g, x + 20, y + 24, 2, Form.frame_, battle.charaId, 0, 100, -1, -1, -1, true);
        g.PopClip();
        if (won || lost)
        {
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBold(AppData.LT(won ? "◎勝利" : "×敗北"), x + 20, y + 20, won ? AppData.ColorBlue : AppData.ColorRed, Centre);
        }
        g.DrawFitted(date, x + 196, y + 9, -64, AppData.ColorBlack, Right);
        g.DrawFitted(battle.activeAtk ? "自分から" : "相手から", x + 196, y + 23, -64, AppData.ColorBlack, Right);
        g.PopFont();
        if (ShowsCursor && index == Form.select_)
            Form.DrawCursorRect(g, x + 1, y + 1, 204, RowHeight - 2);
    }
}
