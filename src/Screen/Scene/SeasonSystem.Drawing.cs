namespace Town;

public sealed partial class SeasonSystem
{
    const int NoticeWidth = 147;
    const int NoticeY = 53;
    const int NoticeFont = 9;

    static readonly string[] spinner_ = ["―", "＼", "｜", "／"];

    /// <summary>The notice with each turn of its mark; made when it is first shown.</summary>
    string[]? notices_;

    public bool NeedsDraw() => enabled;

    public void Draw(Graphics g)
    {
        // Below a window the town stands still: a wait doesn't end there, and a worker that has finished is not taken note of.
        bool loading = th_ is not null;
        if (!loading && (changeWaitFrame_ <= 0 || !apdat_.IsTopFormGame()))
        {
            notices_ = null;
            return;
        }
        int x = view_.GetGameWidth() - NoticeWidth;
        g.PushFont(NoticeFont);
        if (loading)
        {
            notices_ ??= Array.ConvertAll(spinner_, static mark => Language.LT("<0>季節画像 読込中").Replace("<0>", Language.LT(mark)));
            string notice = notices_[loopCount_ % notices_.Length];
            g.SetColor(AppData.DEF_COLOR_GRAY);
            g.DrawString(notice, x, NoticeY + 1);
            g.SetColor(AppData.DEF_COLOR_PALE_BLUE);
            g.DrawString(notice, x, NoticeY);
        }
        else
        {
            AppData.DrawStringShadow(g, Language.LT("季節画像 読込中..."), x, NoticeY + 1, AppData.DEF_COLOR_PALE_BLUE, Graphics.ANCHOR_LEFT | Graphics.ANCHOR_TOP);
        }
        g.PopFont();
    }
}
