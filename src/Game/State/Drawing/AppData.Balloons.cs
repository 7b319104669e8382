/*
 * Draws speech balloons, the text in them and small numbered badges, all from sprites. The
 * resizable balloon is put together from parts that GetFukidashiSprites caches for the whole
 * class, and its other overloads draw it first so that their content lies on top. House and remind
 * balloons are single sprites whose text goes through DrawBalloonText. The badges draw an icon and
 * then a number or mark over it.
 */
namespace Town;

/// <summary>Speech balloons and badges.</summary>
public sealed partial class AppData
{
    const int Tail = 9;
    const int OtherTail = 10;
    const int BalloonFrames = 11;

    static int[][]? fukidashiSprites_;

    /// <summary>Nine parts about a space of any size, and a tail at <paramref name="edge"/>.</summary>
    public void DrawFukidashi(Graphics g, int x, int y, int width, int height, int edge, bool flipEdge)
    {
        int[][] parts = GetFukidashiSprites();
        // Frames 9 and 10 are the two tails, so a shorter list, such as the empty one returned
        // before loading, draws nothing.
        if (parts.Length < BalloonFrames)
            return;
        int left = parts[0][Seb.SP_W], right = parts[2][Seb.SP_W], top = parts[0][Seb.SP_H], bottom = parts[6][Seb.SP_H];
        // The extra 1 lets the middle run one pixel under the right side. With width 60 and sides
        // of 8 it is 45 wide and ends at x + 53, while the right side starts at x + 52.
        int middle = width - left - right + 1, inner = height - top - bottom;
        Row(0, y, top);
        Row(3, y + top, inner);
        Row(6, y + top + inner, bottom);
        int[] tail = parts[flipEdge ? OtherTail : Tail];
        // Comes after the rows because the tail starts 3 pixels above the lower edge and must
        // cover the border there.
        Piece(tail, x + edge - 9, y + height - 3, tail[Seb.SP_W], tail[Seb.SP_H]);

        void Row(int first, int rowY, int rowHeight)
        {
            Piece(parts[first], x, rowY, left, rowHeight);
            Piece(parts[first + 1], x + left, rowY, middle, rowHeight);
            Piece(parts[first + 2], x + width - right, rowY, right, rowHeight);
        }

        void Piece(int[] part, int partX, int partY, int w, int h)
        {
            // A balloon smaller than its corners gives a middle or inner size of zero or less, and
            // those pieces are left out.
            if (w > 0 && h > 0)
                SpritePart.Stretch(g, SpritePart.FindImage(resCom_, part[Seb.SP_TEX_ID]), part, partX, partY, w, h);
        }
    }

    public void DrawFukidashi(Graphics g, string str, int color, int x, int y, int width, int height, int edge, int textAnchor, bool flipEdge, int textLeftMargin, int lineSpace)
    {
        DrawFukidashi(g, x, y, width, height, edge, flipEdge);
        g.SetColor(color);
        // The text area is 12 pixels narrower than the balloon. textLeftMargin shifts it without
        // narrowing it: width 100 and margin 4 give x + 10 to x + 98.
        Lib.DrawString2(g, str, x + textLeftMargin + 6, y - 1, width - 12, height, textAnchor, lineSpace);
    }

    public void DrawFukidashi(Graphics g, int x, int y, int width, int height, int edge, bool flipEdge, Action? drawContent)
    {
        DrawFukidashi(g, x, y, width, height, edge, flipEdge);
        drawContent?.Invoke();
    }

    /// <summary>The records of the balloon's parts; none until the common pictures are loaded.</summary>
    public int[][] GetFukidashiSprites()
    {
        if (fukidashiSprites_ != null)
            return fukidashiSprites_;
        // The empty answer is not cached, so a later call looks again once the pictures are there.
        if (SpritePart.FindSeb(resCom_, RESCOM_SEB_FUKIDASHI_BACK_01) is not { } seb)
            return [];
        // The sprite's own records are overwritten by the next question.
        return fukidashiSprites_ = [.. Enumerable.Range(0, seb.GetMaxFrame()).Select(frame => seb.GetSprite(frame, 0)?.ToArray() ?? new int[Seb.SP_END])];
    }

    public void DrawHouseFukidashi(Graphics g, string text, int x, int y, int color, int size)
    {
        DrawSeb(g, x, y, RSRES_GAME2, RESGAME_SEB_HOUSE_LIFE_FUKI, 0, -1, -1);
        DrawBalloonText(g, text, x - 50, y - 15, 100, 26, color, size);
    }

    public void DrawRemindFukidashi(Graphics g, string text, int x, int y, int color, int size)
    {
        DrawSeb(g, x, y, RSRES_GAME2, RESGAME_SEB_REMIND_FUKI, 0, -1, -1);
        DrawBalloonText(g, text, x - 17, y - 34, 34, 20, color, size);
    }

    /// <summary>
    /// A size of -1 keeps the current font; any other size is pushed, and the same test at the end
    /// pops it.
    /// </summary>
    static void DrawBalloonText(Graphics g, string text, int x, int y, int w, int h, int color, int size)
    {
        if (size != -1)
            g.PushFont(size);
        TextLayout.Draw(g, text, x, y, w, h, color, 2, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, false);
        if (size != -1)
            g.PopFont();
    }

    public void DrawNumberCircle(Graphics g, int x, int y, int num)
    {
        DrawCommonSeb(g, x, y, RESCOM_SEB_NUMBER_CIRCLE, 0);
        DrawNumImage(g, num, RESCOM_SEB_NUM_BLUE, x + 13, y + 12, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, false, 100);
    }

    /// <summary>One colour for ten ranks.</summary>
    public void DrawDegreeRank(Graphics g, int x, int y, int rank)
    {
        if (rank < 1)
            return;
        DrawCommonSeb(g, x, y, RESCOM_SEB_DEGREE_ICON, 0);
        // The tens choose the colour, capped at 2: ranks 1 to 9 give 0, 10 to 19 give 1, and 37
        // gives 2 like all from 20 up.
        DrawNumImage(g, resCom_, rank, RESCOM_SEB_NUM_S_01, x + 18, y + 4, 0, Graphics.ANCHOR_CENTER, Math.Min(rank / 10, 2), 0, true, 100);
    }

    public void DrawContestClearProgress(Graphics g, int x, int y, CharaData chara)
    {
        int cleared = chara.GetClearContestCount();
        if (cleared < 1)
            return;
        DrawCommonSeb(g, x, y, RESCOM_SEB_CONTEST_ICON, 0);
        // A master gets a mark in place of the count, drawn further left than the number would be.
        if (chara.IsContestMaster())
            DrawCommonSeb(g, x - 11, y + 4, RESCOM_SEB_CONTEST_MASTER, 0);
        else
            DrawNumImage(g, cleared, RESCOM_SEB_NUM_S_02, x + 15, y + 7, Graphics.ANCHOR_LEFT, false, 100);
    }

    public void DrawGoldPass(Graphics g, int x, int y, int scale) =>
        DrawScaledSeb(g, x - 12, y - 8, RSRES_GAME, RESGAME_SEB_GOLD_PASS, 0, scale, -1, -1);

    /// <summary>
    /// Tells the caller whether a pass was drawn; a null friend or a goldPass of 0 draws nothing.
    /// </summary>
    public bool DrawGoldPasser(Graphics g, Friend? friend, int x, int y, int scale)
    {
        if (friend == null || friend.goldPass == 0)
            return false;
        DrawGoldPass(g, x, y, scale);
        return true;
    }
}
