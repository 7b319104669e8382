namespace Town;

/// <summary>The circles of friends with the dearest land in the world.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_FRIEND_LAND_PRICE_RANKING_LIST)]
public sealed class LandRankingWindow : OnlineWindow
{
    const int VisibleRows = 7, ListHeight = 162;

    (PlayerRow Player, string Place, string Total, int Chip)[] rows_ = [];

    public override void Init()
    {
        Form.frame_ = 0;
        rows_ = [.. ((List<object[]>)Form.arg_!).Select(static entry => (new PlayerRow((Friend)entry[0]), Language.LT("世界 <0>位", AppData.Comma((int)entry[2]))!, AppData.YEN((int)entry[1]), (int)entry[3]))];
        MakeList(1, VisibleRows, rows_.Length, 208, PlayerRow.Height, ListHeight, DrawRow);
    }

    protected override void Step() => MoveList();

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("世界地価ランキング"), 0, 4))
            return;
        g.DrawFitted("現在の世界地価ランキング", 10, 38, 220, AppData.ColorBlack, Centre);
        SubForm.DrawWndBox(g, 1);
        Form.DrawScrollList(g, 17, 49, false);
    }

    void DrawRow(Graphics g, int index, int x, int y)
    {
        var row = rows_[index];
        row.Player.Draw(g, x, y, Form.loopCounter_, 60);
        if (row.Chip > 0)
        {
            g.ClipRect(x, y + 1, 206, 22, true);
            Form.DrawWidthFitMapchipImage(g, x + 130, y + 32, row.Chip, 48, Centre | Graphics.ANCHOR_BOTTOM, false, 0);
            g.PopClip();
        }
        g.PushFont(10);
        g.DrawFitted(row.Place, x + 203, y + 7, -60, AppData.ColorBlack, Right);
        g.DrawFitted(row.Total, x + 203, y + 18, -60, AppData.ColorBlack, Right);
        g.PopFont();
    }
}
