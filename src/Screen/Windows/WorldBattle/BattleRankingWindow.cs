namespace Town;

/// <summary>The best mayors of the world battle.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_TOWN_BATTLE_PVP_RANKING)]
public sealed class BattleRankingWindow : OnlineWindow
{
    const int VisibleRows = 7, ListHeight = 162;

    readonly List<(PlayerRow Player, string Place, string Battles)> rows_ = [];

    /// <summary>The server has answered, or could not.</summary>
    bool isLoaded_;

    public override void Init()
    {
        (Form.frame_, isLoaded_) = (0, false);
        rows_.Clear();
    }

    protected override void Step()
    {
        if (Form.frame_ == 1 && !isLoaded_)
            Ask(() => GameNetwork.GetInstance().GeBattleRankingList() is { } list ? () => Show(list) : () => isLoaded_ = true, () => isLoaded_ = true);
        else
            MoveList();
    }

    void Show(List<object[]> list)
    {
        isLoaded_ = true;
        foreach (object[] entry in list)
        {
            var player = new PlayerRow((Friend)entry[0]);
            int won = (int)entry[3], lost = (int)entry[4];
            // The town knows more about itself than the server does.
            if (player.IsOwn)
            {
                won = Game.GetSaveI(AppData.SAVEI_PVP_ATK_WIN_COUNT) + Game.GetSaveI(AppData.SAVEI_PVP_DEF_WIN_COUNT);
                lost = Game.GetSaveI(AppData.SAVEI_PVP_ATK_LOSE_COUNT) + Game.GetSaveI(AppData.SAVEI_PVP_DEF_LOSE_COUNT);
            }
            int rate = won + lost == 0 ? 0 : (int)(won * 1000L / (won + lost));
            rows_.Add((player, Language.LT("世界 <0>位", AppData.Comma((int)entry[5]))!, Language.LT("<0>勝<1>敗(<2>.<3>%)", $"{won}\t{lost}\t{rate / 10}\t{rate % 10}")!));
        }
        MakeList(1, VisibleRows, rows_.Count, 208, PlayerRow.Height, ListHeight, DrawRow);
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("世界街バトルランキング"), 0, 4))
            return;
        g.DrawFitted("総合対戦ポイントによるランキング", 10, 38, 220, AppData.ColorBlack, Centre);
        SubForm.DrawWndBox(g, 1);
        if (rows_.Count > 0)
            Form.DrawScrollList(g, 17, 49, false);
        else if (isLoaded_)
            g.DrawFitted("現在ランキングはありません", 20, 107, 200, AppData.ColorBlack, Centre);
    }

    void DrawRow(Graphics g, int index, int x, int y)
    {
        var row = rows_[index];
        row.Player.Draw(g, x, y, Form.frame_, 76);
        g.PushFont(10);
        g.DrawFitted(row.Place, x + 203, y + 7, -76, AppData.ColorBlack, Right);
        g.DrawFitted(row.Battles, x + 203, y + 18, -108, AppData.ColorBlack, Right);
        g.PopFont();
    }
}
