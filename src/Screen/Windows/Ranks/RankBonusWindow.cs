namespace Town;

/// <summary>What the next ranks of the town will bring.</summary>
[WindowKindOf(SubForm.TYPE_TOWN_BOUNUS_LIST)]
public sealed class RankBonusWindow : WindowKind
{
    const int Rows = 5, Columns = 2, RowHeight = 19, ColumnPitch = 212, ShortestText = 3;

    static readonly int labels_ = Graphics.GetColorOfRGB(162, 243, 232), lines_ = Graphics.GetColorOfRGB(223, 228, 218);
    static readonly int tipFill_ = Graphics.GetColorOfRGB(244, 242, 208);

    readonly List<(string Rank, string Text)> ranks_ = [];

    public override void Init()
    {
        ranks_.Clear();
        for (int i = Game.GetSaveI(AppData.SAVEI_TOWN_RANK); i < Data.townRankData.Length && ranks_.Count < Rows * Columns; i++)
            if (Data.townRankData[i] is { rankBonusText.Length: >= ShortestText } rank)
                ranks_.Add((Language.LT("ﾗﾝｸ <0>", rank.level)!, AppData.LT(rank.rankBonusText)));
    }

    public override void Draw(Graphics g)
    {
        int usual = AppData.WINDOW_SIZES[Form.winType_][0];
        bool isWide = ranks_.Count > Rows && View.GetGameWidth() - (2 * AppData.GrownSides) >= usual + ColumnPitch;
        Form.winW_ = isWide ? usual + ColumnPitch : usual;
        int wider = Form.GrownWidth, centre = Form.winW_ / 2;
        if (!Form.DrawWindow(g, AppData.LT("街ランクボーナス"), 0, 0))
            return;
        g.PushFont(11);
        g.DrawString(AppData.LT("ランクを上げて解放しよう"), centre, 31, Centre, AppData.DEF_COLOR_BLACK);
        SubForm._DrawWndBox(g, 15, 47, 210 + wider, 120);
        if (ranks_.Count == 0)
            g.DrawString(AppData.LT("ボーナス情報はありません"), centre, 101, Centre, AppData.ColorBlack);
        else
            DrawRanks(g, isWide ? Columns : 1);
        Plate.Draw(g, 6, 168, 228 + wider, 45, tipFill_);
        TextLayout.Draw(g, AppData.LT("新しい施設を建てると<br>ランクUPに近づきやすいかも"), centre, 192, AppData.ColorBlack, Middle, false);
        g.ClipRect(6, 168, 228 + wider, 44, true);
        Game.DrawChara(g, 20, 218, 38, 0, 37, 100);
        Game.DrawChara(g, 220 + wider, 218, 39, 0, 28, 100);
        g.PopClip();
        g.PopFont();
    }

    void DrawRanks(Graphics g, int columns)
    {
        for (int i = 0; i < Math.Min(ranks_.Count, Rows * columns); i++)
        {
            int x = 16 + ColumnPitch * (i / Rows), y = 48 + RowHeight * (i % Rows);
            g.FillRect(x, y, 54, RowHeight, labels_);
            g.FillRect(x + 54, y, 1, RowHeight, lines_);
            g.FillRect(x, y + RowHeight, 208, 1, lines_);
            g.DrawString(ranks_[i].Rank, x + 3, y + 4, Graphics.ANCHOR_LEFT, AppData.ColorBlue);
            TextLayout.Draw(g, ranks_[i].Text, x + 57, y, 149, RowHeight, AppData.ColorBlack, 0, Graphics.ANCHOR_RIGHT | Graphics.ANCHOR_MIDDLE, true);
        }
        g.DrawString(AppData.LT("さらに何かあるかも…"), Form.winW_ / 2, 150, Centre, AppData.ColorGray);
    }
}
