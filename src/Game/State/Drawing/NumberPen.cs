namespace Town;

/// <summary>Draws the characters of a number with the glyphs of a digit font, one after another.</summary>
readonly struct NumberPen(Graphics g, ResourceManager res, Seb font, int fontId, int layer, int scale, int step, int padding, char tenThousand)
{
    public int Step => step;
    public int Padding => padding;

    /// <summary>Draws a character and returns how far the pen moves. Digits may stand a little higher than the rest.</summary>
    public int Draw(char c, int x, int digitY, int y)
    {
        int next = step + padding;
        if (c is 'G' || c == tenThousand)
            return Scaled(c == '万' ? 13 : 12, x - 1, y, next);
        return c switch
        {
            >= '0' and <= '9' => Scaled(c - '0', x - 1, digitY, next),
            '+' => Plain(14, x - 1, y, next),
            '-' => Scaled(15, x - 1, y, next),
            '.' => Plain(11, x + 1, y, next),
            '%' => Scaled(23, x - 1, y, next + 2),
            '×' => Scaled(10, x + 1, y, next + 1),
            '人' => Scaled(20, x, y, next + 1),
            '倍' => Plain(26, x - 1, y, next),
            '点' => Plain(24, x - 1, y, next),
            '～' => Plain(27, x + 1, y, next),
            '/' => Scaled(16, x, y, next),
            ':' => Colon(x, y),
            '位' => Plain(22, x, y, next + 2),
            '億' => Plain(25, x, y, next + 1),
            ',' or ' ' or '\\' => 0,
            // Letters have no glyph: their codes would show some other sign.
            _ => char.IsLetter(c) || c < '0' || c - '0' >= font.GetMaxFrame() ? next : Scaled(c - '0', x - 1, digitY, next),
        };
    }

    int Colon(int x, int y)
    {
        int before = fontId == AppData.RESCOM_SEB_NUM_BLUE ? 2 : fontId == AppData.RESCOM_SEB_NUM_S_02 ? 0 : 1;
        return Scaled(10, x + before - 1, y, before + (fontId == AppData.RESCOM_SEB_NUM_S_02 ? 3 : 6) + padding);
    }

    public void Glyph(int frame, int x, int y) => Scaled(frame, x, y, 0);

    int Scaled(int frame, int x, int y, int next) => Put(frame, x, y, scale, next);
    int Plain(int frame, int x, int y, int next) => Put(frame, x, y, 100, next);

    int Put(int frame, int x, int y, int percent, int next)
    {
        if (layer < font.GetLayersNum() && font.GetSprite(frame, layer) is { } part)
            SpritePart.DrawScaled(g, SpritePart.FindImage(res, part[Seb.SP_TEX_ID]), part, x, y, percent);
        return next;
    }
}
