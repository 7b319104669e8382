/*
 * Draws the stamp sheets, one in a narrow view and as many as fit side by side in a wide one. Each
 * sheet has its title, its cells in rows of four and a foot with the prize. What moves follows
 * stamp_, the front of lines_ and frame_: first a new stamp lands, then full lines light up.
 * WriteTexts prepares the texts for each sheet and needs sheets_ to be filled before.
 */
namespace Town;

public sealed partial class JobStampWindow
{
    const int Width = 222, Height = 240, Gap = 10, CellX = 52, CellY = 41;
    const int Sheet = 144, Frame = 145, Sparkle = 192, Stands = 5;
    const int Lit = 0, Empty = 1, Filled = 2, InLine = 3;
    /// <summary>
    /// A new stamp shrinks into place during frames 0 to 9. The balloon shows from 11 to 29, and
    /// the job's name takes its place from 30 on.
    /// </summary>
    const int LandFrames = 10, NameFrame = 30;

    static readonly int title_ = Graphics.GetColorOfRGB(255, 192, 48), unknownEdge_ = Graphics.GetColorOfRGB(192, 160, 48);

    void WriteTexts(bool[][] complete)
    {
        titles_ = [.. Enumerable.Range(1, sheets_.Length).Select(sheet => Language.LT("職業スタンプラリー  <0> / <1>", $"{sheet}\t{sheets_.Length}")!)];
        // completeReward is an index into charaData or into mapChipData, depending on
        // compRewardType.
        prizes_ = Array.ConvertAll(Data.jobBingoData[..sheets_.Length], static record => Language.LT("<co=2020f0><0>枚目ｺﾝﾌﾟﾘｰﾄﾎﾞｰﾅｽ </co>: <1>",
            $"{record.id + 1}\t{(record.compRewardType == JobBingoData.REAWRD_TYPE_CHARA ? Data.charaData[record.completeReward].GetDefaultName() : Data.mapChipData[record.completeReward].name)}")!);
        // complete may have fewer entries than there are sheets; a sheet beyond its end counts as
        // not complete.
        isComplete_ = [.. Enumerable.Range(0, sheets_.Length).Select(sheet => sheet < complete.Length && complete[sheet][BingoSystem.BINGO_LINE_COMPLETE])];
    }

    /// <summary>A wide view shows several sheets side by side.</summary>
    int SheetsInView => !Form.IsWideView ? 1 : Math.Clamp((View.GetGameWidth() - Gap) / (Width + Gap), 1, Math.Max(sheets_.Length, 1));

    /// <summary>The first sheet in view.</summary>
    int FirstSheet => Math.Min(Form.page_, sheets_.Length - SheetsInView);

    public override void Draw(Graphics g)
    {
        if (sheets_.Length == 0)
            return;
        int first = FirstSheet, count = SheetsInView, pitch = Width + Gap;
        // The last sheet has no gap after it, so one Gap is given back. Two sheets in a view of
        // 500 start at (500 - 464 + 10) / 2 = 23 and leave 23 on the right as well.
        int left = (View.GetGameWidth() - count * pitch + Gap) / 2, top = (View.GetGameHeight() - Height) / 2;
        for (int i = 0; i < count; i++)
        {
            g.PushOrigin(left + i * pitch, top, false);
            DrawSheet(g, first + i);
            g.PopOrigin();
        }
        // Arrows appear only when nothing is playing and some sheet is out of view.
        if (!IsIdle || count == sheets_.Length)
            return;
        g.PushOrigin((View.GetGameWidth() - Width) / 2, top, false);
        int between = count == 1 ? 180 : count * pitch + 14; // beside several sheets there is room
        Form.DrawArrowLR(g, 13, between, 24, Graphics.ANCHOR_TOP, Canvas.KEYID_LEFT, Canvas.KEYID_RIGHT, 0, 1);
        g.PopOrigin();
    }

    void DrawSheet(Graphics g, int page)
    {
        Game.DrawSeb(g, 0, 0, AppData.RSRES_GAME, Sheet, 0, -1, -1);
        g.SetColor(title_);
        g.DrawStringBold(titles_[page], Width / 2, 7, AppData.ColorBlack, Centre);
        for (int i = 0; i < Cells; i++)
            DrawCell(g, page, i);
        // The pattern after Peek matches whatever it gets; it only names the parts. Sparkles wait
        // until the stamp is done and belong to the front line's sheet alone.
        if (stamp_ == null && lines_.Count > 0 && lines_.Peek() is var (sheet, line) && sheet == page)
            for (int i = 0; i < LineCells; i++)
            {
                int cell = BingoSystem.CellOf(line, i);
                // The effect starts from 0 at FullFrame, together with the sound in ShowLine. Cell
                // 6 is column 2, row 1, so it sparkles at x 104 + 34 = 138 and y 41 + 50 = 91.
                SubForm.DrawEffectSeb(g, frame_ - FullFrame, cell % 4 * CellX + 34, cell / 4 * CellY + 50, Sparkle, AppData.RSRES_COM);
            }
        DrawFoot(g, page);
    }

    void DrawFoot(Graphics g, int page)
    {
        g.PushFont(9);
        TextLayout.Draw(g, prizes_[page], 6, 205, Width - 12, 12, AppData.ColorBlack, 0, Centre, false);
        // isComplete_ already counts the lines still waiting to be shown, so the foot keeps quiet
        // about it until all have been seen.
        bool isComplete = IsIdle && isComplete_[page];
        g.DrawFitted(isComplete ? "コンプリート済み" : "転職してコンプリートを目指そう", 6, 227, Width - 44, isComplete ? AppData.ColorBlue : AppData.ColorBlack, Centre);
        g.PopFont();
        g.ClipRect(Width - 34, 208, 24, 32, true);
        Game.DrawChara(g, Width - 22, 245, GuideSeb, 0, GuideImage, 100);
        g.PopClip();
    }

    void DrawCell(Graphics g, int page, int index)
    {
        var cell = sheets_[page][index];
        int x = index % 4 * CellX + 9, y = index / 4 * CellY + 30;
        bool isNew = stamp_ == (page, index);
        // This also catches cells without any job, so the code below may rely on cell.Job.
        if (!cell.IsFound)
        {
            Game.DrawSeb(g, x, y, AppData.RSRES_GAME, Frame, Empty, -1, -1);
            g.PushFont(16);
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBold("？", x + 24, y + 20, unknownEdge_, Middle);
            g.PopFont();
            return;
        }
        if (isNew && frame_ < LandFrames)
        {
            int scale = Graph.Easing(150, 100, LandFrames, frame_, 0);
            // Moves the corner so that the stamp shrinks around its middle: at scale 150 it starts
            // 12 further left and 10 higher, at 100 exactly at x, y.
            Game.DrawScaledSeb(g, x + 24 - 24 * scale / 100, y + 20 - 20 * scale / 100, AppData.RSRES_GAME, Frame, Lit, scale, -1, -1);
            return;
        }
        DrawJob(g, cell, index, page, x, y, !isNew || frame_ >= NameFrame);
        if (!isNew || frame_ <= LandFrames || frame_ >= NameFrame)
            return;
        Game.DrawFukidashi(g, x, y + 2, 46, 12, 23, false);
        g.PushFont(9);
        g.DrawFitted("やったね", x + 3, y + 8, 40, AppData.ColorBlack, Centre);
        g.PopFont();
    }

    void DrawJob(Graphics g, Cell cell, int index, int page, int x, int y, bool withName)
    {
        // The first match wins: the light of the line being shown hides the other states, and a
        // finished line hides that the cell is filled.
        Game.DrawSeb(g, x, y, AppData.RSRES_GAME, Frame, IsLit(page, index) ? Lit : cell.IsInLine ? InLine : cell.Holder != null ? Filled : Empty, -1, -1);
        if (cell.Holder is { } holder)
            Game.DrawHuman(g, x + 25, y + 34, Stands, 0, holder, 0, 100, -1, -1, -1, false);
        if (!withName)
            return;
        g.PushFont(9);
        if (cell.Holder != null)
            g.DrawFittedBold(cell.Job!.name, x + 24, y + 34, 44, AppData.ColorWhite, AppData.ColorBlack, Centre);
        else
            g.DrawFitted(cell.Job!.name, x + 2, y + 34, 44, AppData.ColorGray, Centre);
        g.PopFont();
    }

    /// <summary>The cells of a full line light up one by one.</summary>
    bool IsLit(int page, int index)
    {
        // Nothing lights while the stamp plays, nor on a sheet other than that of the front line.
        if (stamp_ != null || lines_.Count == 0 || lines_.Peek() is var (sheet, line) && sheet != page)
            return false;
        // One more cell every 10 frames: at frame 25 the first three are lit, from frame 30 all
        // four.
        for (int i = 0; i < LineCells && i <= frame_ / CellFrames; i++)
            if (BingoSystem.CellOf(line, i) == index)
                return true;
        return false;
    }
}
