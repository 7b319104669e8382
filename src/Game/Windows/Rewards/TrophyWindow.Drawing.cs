/*
 * Paints the trophy window: a heading, a scrolling list of trophy cells and the prizes of the
 * selected trophy. WriteHead composes the heading and hint and keeps them in fields together with
 * the lock state; Draw only reads those fields, so WriteHead has to run before the first drawing
 * and again whenever the lock, the number won or receivable_ changes. DrawEntry paints one cell at
 * a given place and DrawPrizes the box at the bottom.
 */
namespace Town;

public sealed partial class TrophyWindow
{
    const int RoomSeb = 175, LockSeb = 176, PresentSeb = 84, TrophySeb = 181;
    const int Centre = Graphics.ANCHOR_CENTER, Middle = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, Left = Graphics.ANCHOR_LEFT;

    static readonly int wonLine_ = Rgb(169, 119, 0), wonFill_ = Rgb(139, 58, 0), readyLine_ = Rgb(249, 199, 79), readyFill_ = Rgb(219, 138, 72);
    static readonly int openLine_ = Rgb(30, 30, 23), openFill_ = Rgb(63, 63, 50), prizeLine_ = Rgb(254, 253, 250), prizeFill_ = Rgb(236, 187, 91);

    static int Rgb(int r, int g, int b) => Graphics.GetColorOfRGB(r, g, b);

    void WriteHead(int won)
    {
        isLocked_ = Game.CheckTownLock();
        head_ = Language.LT(isLocked_ ? "ランクアップロック中 <0>種獲得" : "トロフィ   <0>種獲得", won)!;
        // The lock outranks the bonuses: while it holds, the hint names what is still needed, even
        // if receivable_ is above 0. receivable_ must be up to date before this runs.
        hint_ = isLocked_ ? Language.LT("あと<co=f0c020><0>個</co>トロフィを集めよう", Game.GetTownLockNeed())!
            : receivable_ == 0 ? AppData.LT("ﾄﾛﾌｨを集めて 副賞を手に入れよう!")
            : Language.LT("ボーナスが<0>個取得できます", receivable_)!;
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, "", 0, 2))
            return;
        Game.DrawSeb(g, 0, 0, AppData.RSRES_GAME, RoomSeb, 0, -1, -1);
        Form.DrawSideCharas(g, 120, 76, 120, 38, Form.loopCounter_, 34, 28);
        Form.DrawSideCharas(g, 120, 76, 160, 38, Form.loopCounter_, 37, 38);
        if (isLocked_)
            Game.resGame_?.DrawSebEx(g, 9, 1, LockSeb, 0, 200);
        Lib.FillAlpha(g, AppData.ColorBlack, 20, 4, 200, 34, 112);
        // Under the lock the text starts at x 50, beside the lock picture at x 9; otherwise it is
        // centred on 120, the middle of the dark band from 20 to 220.
        int x = isLocked_ ? 50 : 120, anchor = isLocked_ ? Left : Centre;
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold2(head_, x, 8, AppData.ColorBlack, anchor);
        g.SetColor(isLocked_ ? AppData.ColorWhite : AppData.ColorYellow);
        g.DrawStringBold2(hint_, x, 24, AppData.ColorBlack, anchor);
        g.PushFont(8);
        Form.DrawScrollList(g, 5, ListTop, false);
        g.PopFont();
        // Comes after the list, so the box lies over the cells. Without a selection, or with a
        // complete trophy, there is no box.
        if (Selected is { Trophy.IsComplete: false } chosen)
            DrawPrizes(g, chosen, View.GetGameHeight());
    }

    /// <summary>
    /// Everything hangs from the lower edge: with bottom at 240 the box reaches from 198 to 232,
    /// and its label is centred on 215.
    /// </summary>
    static void DrawPrizes(Graphics g, Entry chosen, int bottom)
    {
        Lib.FillBox2(g, 54, bottom - 42, 130, 34, prizeLine_, prizeFill_);
        g.DrawString(AppData.LT("副賞"), 60, bottom - 25, Left | Graphics.ANCHOR_MIDDLE, AppData.ColorBlack);
        TextLayout.Draw(g, chosen.Prizes, 90, bottom - 41, 92, 32, AppData.ColorBlack, 0, Left | Graphics.ANCHOR_MIDDLE, false);
    }

    void DrawEntry(Graphics g, int index, int x, int y)
    {
        var entry = entries_[index];
        var trophy = entry.Trophy;
        // Completion is tested first, so a complete trophy gets the won colours and no present,
        // whatever IsReceivable says.
        if (trophy.IsComplete)
            Lib.FillBox2(g, x, y, CellWidth, CellHeight, wonLine_, wonFill_);
        else if (trophy.IsReceivable)
        {
            Lib.FillBox2(g, x, y, CellWidth, CellHeight, readyLine_, readyFill_);
            Game.DrawSeb(g, x + 81, y - 2, AppData.RSRES_GAME2, PresentSeb, 0, -1, -1);
        }
        else
            Lib.FillBox2(g, x, y, CellWidth, CellHeight, openLine_, openFill_);
        Game.DrawSebAnchor(g, x + 14, y + 14, AppData.RSRES_COM, TrophySeb, trophy.icon, Middle, -1);
        // Must follow the icon, which it veils.
        if (!trophy.IsReceivable)
            Lib.FillAlpha(g, openFill_, x + 1, y + 1, 27, 26, 150);
        if (!trophy.IsComplete && entry.Progress.Length > 0)
            g.DrawString(entry.Progress, x + 58, y + 9, Centre, AppData.ColorWhite);
        TextLayout.Draw(g, entry.Title, x + 2, y + 25, CellWidth - 4, 13, AppData.ColorWhite, 0, Middle, false);
    }
}
