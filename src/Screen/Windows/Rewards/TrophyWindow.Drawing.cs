namespace Town;

public sealed partial class TrophyWindow
{
    const int RoomSeb = 175, PresentSeb = 84;

    static readonly int ready_ = Graphics.GetColorOfRGB(0xFF, 0xC8, 0x68), board_ = Graphics.GetColorOfRGB(0x4B, 0x36, 0x55);

    void WriteHead(int won)
    {
        isLocked_ = Game.CheckTownLock();
        head_ = Language.LT(isLocked_ ? "ランクアップロック中 <0>種獲得" : "トロフィ   <0>種獲得", won)!;
        hint_ = isLocked_ ? Language.LT("あと<co=f0c020><0>個</co>トロフィを集めよう", Game.GetTownLockNeed())!
            : receivable_ == 0 ? AppData.LT("ﾄﾛﾌｨを集めて 副賞を手に入れよう!")
            : Language.LT("ボーナスが<0>個取得できます", receivable_)!;
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, "", 0, 2))
            return;
        DrawRoom(g);
        Form.DrawSideCharas(g, 120, 76, 120, 38, Form.loopCounter_, 34, 28);
        Form.DrawSideCharas(g, 120, 76, 160, 38, Form.loopCounter_, 37, 38);
        if (isLocked_)
            Game.resGame_?.DrawSebEx(g, 9, 1, LevelLock, 0, 200);
        Plate.Draw(g, 10, 3, 220, 37, board_);
        int x = isLocked_ ? 50 : 120, anchor = isLocked_ ? Left : Centre;
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold2(head_, x, 8, AppData.ColorBlack, anchor);
        g.SetColor(isLocked_ ? AppData.ColorWhite : AppData.ColorYellow);
        g.DrawStringBold2(hint_, x, 24, AppData.ColorBlack, anchor);
        g.PushFont(8);
        Form.DrawScrollList(g, 5 - Form.SpreadList(Columns), ListTop, false);
        g.PopFont();
        if (Selected is { Trophy.IsComplete: false } chosen)
            DrawPrizes(g, chosen, View.GetGameHeight());
    }

    /// <summary>Its walls go on to the edges of a wide view.</summary>
    void DrawRoom(Graphics g)
    {
        int aside = (View.GetGameWidth() - Form.winW_) / 2;
        if (aside > 0 && SpritePart.FindSeb(Game.resGame_, RoomSeb)?.GetSprite(0, 0) is { } part && SpritePart.FindImage(Game.resGame_, part[Seb.SP_TEX_ID]) is { } image)
        {
            int right = part[Seb.SP_U] + part[Seb.SP_W] - 2, height = part[Seb.SP_H];
            g.DrawScaledImage(image, -aside, 0, aside, height, part[Seb.SP_U] + 1, part[Seb.SP_V], 1, height);
            g.DrawScaledImage(image, Form.winW_, 0, aside, height, right, part[Seb.SP_V], 1, height);
        }
        Game.DrawSeb(g, 0, 0, AppData.RSRES_GAME, RoomSeb, 0, -1, -1);
    }

    static void DrawPrizes(Graphics g, Entry chosen, int bottom)
    {
        Plate.Draw(g, 54, bottom - 42, 130, 34, Plate.Cream);
        g.DrawString(AppData.LT("副賞"), 60, bottom - 25, Left | Graphics.ANCHOR_MIDDLE, AppData.ColorBlack);
        TextLayout.Draw(g, chosen.Prizes, 90, bottom - 41, 92, 32, AppData.ColorBlack, 0, Left | Graphics.ANCHOR_MIDDLE, false);
    }

    void DrawEntry(Graphics g, int index, int x, int y)
    {
        var entry = entries_[index];
        var trophy = entry.Trophy;
        Plate.Draw(g, x, y, CellWidth, CellHeight, trophy.IsComplete ? Plate.Yellow : trophy.IsReceivable ? ready_ : AppData.ColorWhite);
        if (!trophy.IsComplete && trophy.IsReceivable)
            Game.DrawSeb(g, x + 83, y + 1, AppData.RSRES_GAME2, PresentSeb, 0, -1, -1);
        Game.DrawSebAnchor(g, x + 14, y + 14, AppData.RSRES_COM, TrophyIcon, trophy.icon, Middle, -1);
        if (!trophy.IsReceivable)
            Lib.FillAlpha(g, AppData.ColorWhite, x + 3, y + 3, 25, 23, 150);
        if (!trophy.IsComplete && entry.Progress.Length > 0)
            g.DrawString(entry.Progress, x + 58, y + 9, Centre, AppData.ColorBlack);
        TextLayout.Draw(g, entry.Title, x + 2, y + 25, CellWidth - 4, 13, AppData.ColorBlack, 0, Middle, false);
    }
}
