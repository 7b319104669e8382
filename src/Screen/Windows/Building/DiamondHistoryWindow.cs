namespace Town;

/// <summary>How the diamonds came and went, the latest change first.</summary>
[WindowKindOf(SubForm.TYPE_COIN_HISTORY)]
public sealed class DiamondHistoryWindow : WindowKind
{
    const int RowWidth = 214;
    const int RowHeight = 16;
    const int Rows = 8;
    const int FramesPerForm = 40;

    Row[] rows_ = [];

    public override void Init()
    {
        var log = MyCoin.GetInstance().GetLog();
        rows_ = new Row[log.Count];
        for (int i = 0; i < rows_.Length; i++)
            rows_[i] = new(log[^(i + 1)], Game);
        Form.scrollList_ = new ScrollList(1, Rows, rows_.Length, rows_.Length, RowHeight, 1, GameView.VALUE_SELECT, 1)
            .SetElementSize(RowWidth, RowHeight)
            .SetTouchOptionFlag(TouchOption.FLAG_THROUGH | TouchOption.FLAG_MARKER);
        Form.ScrollListElementRender = DrawRow;
        Form.SetSoftLabel(AppData.SOFT_NONE, AppData.SOFT_MODORU, -1, -1);
    }

    public override void Update()
    {
        Form.frame_ = (Form.frame_ + 1) % int.MaxValue;
        Form.scrollList_?.Update(rows_.Length > 0);
        Form.SetSoftLabel(AppData.SOFT_NONE, AppData.SOFT_MODORU, -1, -1);
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("増減状況"), AppData.WINDOW_FLAG_CANCEL_BUTTON, 0))
            return;
        SubForm.DrawWndBox(g, 3);
        if (rows_.Length > 0)
        {
            Form.DrawScrollList(g, 11, 50, false);
            return;
        }
        g.SetColor(AppData.DEF_COLOR_BLACK);
        Lib.DrawString2(g, AppData.LT("増減状況はありません"), 15, 47, 210, 128, Middle, 5);
    }

    void DrawRow(Graphics g, int index, int x, int y)
    {
        var row = rows_[index];
        int color = row.HasGrown ? AppData.DEF_COLOR_BLACK : AppData.DEF_COLOR_RED;
        g.DrawString(row.Date, x + 42, y + 2, Graphics.ANCHOR_RIGHT, AppData.DEF_COLOR_BLACK);
        g.DrawString(row.Name, x + 50, y + 2, Graphics.ANCHOR_LEFT, color);
        Game.DrawSeb(g, x + 126, y - 1, AppData.RSRES_COM, AppData.RESCOM_SEB_REAL_MONEY, 0, -1, -1);
        bool showsChange = Form.frame_ / FramesPerForm % 2 == 1;
        g.DrawString(showsChange ? row.Change : row.BeforeAndAfter, x + (showsChange ? 146 : 152), y + 2, Graphics.ANCHOR_LEFT, color);
    }

    readonly struct Row
    {
        public readonly string Date, Name, Change, BeforeAndAfter;
        public readonly bool HasGrown;

        public Row(CoinLogRecord record, AppData game)
        {
            const string day = "yyyyMMdd";
            bool isToday = Lib.FormatDateString(record.Time, day) == Lib.FormatDateString(game.GetTimeMillis(), day);
            Date = Lib.FormatDateString(record.Time, isToday ? "HH:mm" : "M/dd");
            Name = (uint)record.Type < (uint)MyCoin.LOGTYPENAMES.Length ? AppData.LT(MyCoin.LOGTYPENAMES[record.Type]) : "";
            HasGrown = record.Before < record.After;
            Change = (HasGrown ? "+" : "-") + Math.Abs((long)record.After - record.Before);
            BeforeAndAfter = Language.LT("<0>⇒<1>", $"{record.Before}\t{record.After}");
        }
    }
}
