/*
 * Draws images repeated over a width or an area and sprites whose middle stretches, and measures
 * numbers that are shown in sprite digits. The DrawRepeat methods end in the longest
 * DrawRepeatImageW, which lays one row; DrawRepeatImage calls it once per row, and the variants
 * for a Seb first look up the image of its first frame and layer. The measuring methods take their
 * widths from Width, where a missing sprite or frame counts as 0.
 */
namespace Town;

/// <summary>Tiled images, sprites stretched by their middle, widths of numbers in sprite digits.</summary>
public static partial class Lib
{
    public static void DrawSebLine(Graphics g, ResourceManager res, int x, int y, int seb, int lineNo) => SpritePart.FindSeb(res, seb)?.Draw(g, x, y, res.img, lineNo);

    public static void DrawSebLine(Graphics g, ResourceManager res, int x, int y, int seb, int frame, int lineNo) =>
        SpritePart.FindSeb(res, seb)?.DrawFrame(g, x, y, res.img, frame, lineNo);

    public static void DrawRepeatImageW(Graphics g, Image img, int x, int y, int width) => DrawRepeatImageW(g, img, x, y, width, 0);
    public static void DrawRepeatImageW(Graphics g, Image img, int x, int y, int width, int sy) => DrawRepeatImageW(g, img, x, y, width, sy, img.GetHeight());

    /// <summary>Tiles to the right; the last one is cut.</summary>
    public static void DrawRepeatImageW(Graphics g, Image img, int x, int y, int width, int sy, int maxHeight)
    {
        int tile = img.GetWidth();
        // A width of 70 with a tile of 32 draws 32, 32 and 6. An image without width would never
        // use up the rest, so nothing is drawn for it.
        for (; width > 0 && tile > 0; width -= tile, x += tile)
            g.DrawImage(img, x, y, 0, sy, Math.Min(width, tile), maxHeight);
    }

    public static void DrawRepeatImage(Graphics g, Image img, int x, int y, int width, int height)
    {
        int tile = img.GetHeight();
        for (; height > 0 && tile > 0; height -= tile, y += tile)
            DrawRepeatImageW(g, img, x, y, width, 0, Math.Min(height, tile));
    }

    public static void DrawRepeatSebW(Graphics g, Seb seb, int x, int y, int width) => DrawRepeatSebW(g, seb, x, y, width, 0);

    public static void DrawRepeatSebW(Graphics g, Seb seb, int x, int y, int width, int sy)
    {
        if (FirstImage(seb) is { } image)
            DrawRepeatImageW(g, image, x, y, width, sy);
    }

    public static void DrawRepeatSeb(Graphics g, Seb seb, int x, int y, int width, int height)
    {
        if (FirstImage(seb) is { } image)
            DrawRepeatImage(g, image, x, y, width, height);
    }

    /// <summary>
    /// The sprite only leads to its image: callers tile by the size of the image, not by the part's
    /// rectangle or offset.
    /// </summary>
    static Image? FirstImage(Seb seb) => seb.GetSprite(0, 0) is { } part ? SpritePart.FindImage(seb.GetManager(), part[Seb.SP_TEX_ID]) : null;

    /// <summary>Caps at both ends keep their size, the middle is repeated between them.</summary>
    public static void DrawWide(Graphics g, ResourceManager res, int seb, int x, int y, int width, int anchor)
    {
        if (SpritePart.FindSeb(res, seb) is not { } sprite)
            return;
        int left = Width(sprite, 0), middle = Width(sprite, 1), right = Width(sprite, 2);
        // Caps of 10 in a width of 100 leave 80, which a middle of 32 fills with 32, 32 and 16. If
        // the width is less than both caps, they are drawn whole and total is wider than asked.
        int between = Math.Max(width - left - right, 0), total = left + right + between;
        x -= (anchor & Graphics.ANCHOR_CENTER) != 0 ? total / 2 : (anchor & Graphics.ANCHOR_RIGHT) != 0 ? total : 0;
        Piece(0, left);
        for (; between > 0 && middle > 0; between -= middle)
            Piece(1, Math.Min(middle, between));
        Piece(2, right);

        void Piece(int frame, int pieceWidth)
        {
            if (sprite.GetSprite(frame, 0) is { } part && SpritePart.FindImage(res, part[Seb.SP_TEX_ID]) is { } image)
                g.DrawImage(image, x + part[Seb.SP_TRANS_X], y + part[Seb.SP_TRANS_Y], part[Seb.SP_U], part[Seb.SP_V], pieceWidth, part[Seb.SP_H]);
            // x is shared with the outer method and moves on even when the image is missing, so
            // that the following pieces keep their places.
            x += pieceWidth;
        }
    }

    public static void DrawWide(Graphics g, ResourceManager res, int seb, int x, int y, int width) => DrawWide(g, res, seb, x, y, width, 0);

    static int Width(Seb? seb, int frame) => seb?.GetSprite(frame, 0)?[Seb.SP_W] ?? 0;

    static Seb? CommonSeb(int seb) => SpritePart.FindSeb(apdat_?.resCom_, seb);

    /// <summary>
    /// Frames 0 to 9 are the digits, the listed signs have frames of their own, and a comma takes
    /// no room.
    /// </summary>
    public static int GetNumImageWidth(char c, int sebId) => c == ',' ? 0 : Width(CommonSeb(sebId), c switch
    {
        '%' => 23,
        '+' => 14,
        '万' => 12,
        '円' => 17,
        '人' => 20,
        _ => c - '0',
    });

    public static int MeasureNumImageWidth(string value, int sebId)
    {
        int width = 0;
        foreach (char c in value)
            width += GetNumImageWidth(c, sebId);
        return width;
    }

    public static int MeasureNumImageWidth(long value, int sebId) => MeasureNumImageWidth(value.ToString(), sebId);

    /// <summary>With digits that are all as wide as the 0.</summary>
    public static int GetNumImageWidth(string value, int seb, int padding)
    {
        // Padding stands before the first character and after each counted one: "1,234" with
        // digits of 8 and a padding of 1 gives 1 + 4 * 9 = 37.
        int digit = Width(CommonSeb(seb), 0), width = padding;
        foreach (char c in value)
            if (c != ',')
                width += padding + (c == '.' ? 1 : digit);
        return width;
    }

    public static int GetNumImageWidth(string value, int seb) => GetNumImageWidth(value, seb, 0);
}
