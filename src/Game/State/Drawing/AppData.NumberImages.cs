/*
 * Draws and measures numbers whose digits are frames of a Seb. The overloads end in the one that
 * takes a text: it measures the glyphs, applies the anchor, and lets a NumberPen place one
 * character after another. Commas are drawn in a second pass by DrawCommas, since they sit between
 * digits without widening the number. The GetNumImage methods only measure and draw nothing.
 */
namespace Town;

/// <summary>Numbers drawn with sprite digits.</summary>
public sealed partial class AppData
{
    const int PointFrame = 11;

    /// <summary>Draws a number and returns its width; without a context it is only measured. <paramref name="sign"/> drops a leading minus.</summary>
    public int DrawNumImage(Graphics? g, ResourceManager? res, string text, int seb, int dx, int dy, int padding, int anchor, int lineNo, int addWidth, bool sign, int scale, int animFrame)
    {
        // The first sprite sets the width and height for all glyphs; without it the width is 0 and
        // nothing is drawn.
        if (SpritePart.FindSeb(res, seb) is not { } font || font.GetSprite(0, 0) is not { } glyph)
            return 0;
        if (sign && text.StartsWith('-'))
            text = text[1..];
        string tenThousand = LT("万");
        bool commas = text.Contains(','), thousands = Holds(text, tenThousand);
        // The step is already scaled, the height still carries the factor 100. That is why it is
        // divided by 200 for the middle and by 100 for the bottom below: a glyph 10 high at scale
        // 100 moves up by 5 or 10.
        int step = (glyph[Seb.SP_W] + addWidth) * scale / 100, height = glyph[Seb.SP_H] * scale;
        // Padding stands only between glyphs, so one is taken off at the end: 3 glyphs with step 8
        // and padding 2 take 3 * 10 - 2 = 28.
        int width = CountGlyphs(text, commas, thousands) * (step + padding) - padding + (thousands ? 1 : 0);
        // A point in the blue digits takes 6 less, which shifts centred and right-aligned numbers.
        int placed = seb == RESCOM_SEB_NUM_BLUE && text.Contains('.') ? width - 6 : width;
        if (g != null)
        {
            int x = (anchor & Graphics.ANCHOR_CENTER) != 0 ? dx - placed / 2 : (anchor & Graphics.ANCHOR_RIGHT) != 0 ? dx - placed : dx;
            int y = (anchor & Graphics.ANCHOR_MIDDLE) != 0 ? dy - height / 200 : (anchor & Graphics.ANCHOR_BOTTOM) != 0 ? dy - height / 100 : dy;
            var pen = new NumberPen(g, res!, font, seb, lineNo, scale, step, padding, tenThousand.Length > 0 ? tenThousand[0] : '万');
            // The pen returns how far to move on. The character at animFrame is drawn one pixel
            // higher; -1 raises none.
            for (int i = 0; i < text.Length; i++)
                x += pen.Draw(text[i], x, i == animFrame ? y - 1 : y, y);
            if (commas)
            {
                // The second pass starts again from dx with the full width, 2 further left,
                // because x has by now moved to the end of the number.
                int start = dx - 2 - ((anchor & Graphics.ANCHOR_CENTER) != 0 ? width / 2 : (anchor & Graphics.ANCHOR_RIGHT) != 0 ? width : 0);
                DrawCommas(pen, text, start, y, thousands);
            }
        }
        return commas ? width : placed;
    }

    /// <summary>
    /// Contains finds an empty unit in every text, so the length has to be checked as well.
    /// </summary>
    static bool Holds(string text, string unit) => unit.Length > 0 && text.Contains(unit, StringComparison.Ordinal);

    /// <summary>Commas take no room of their own.</summary>
    static int CountGlyphs(string text, bool commas, bool thousands)
    {
        // A comma comes with three digits, so a quarter of the characters, rounded down, are
        // commas: 1,234,567 has 9, and 9 - 9 / 4 = 7 glyphs remain. A leading minus and the unit
        // signs are left out of the division but still count as glyphs.
        int count = text.Length;
        if (!commas)
            return count;
        bool people = Holds(text, LT("人"));
        int digits = text.StartsWith('-') ? count - 1 : count - (thousands ? 1 : 0) - (Holds(text, LT("億")) ? 1 : 0) - (people ? 1 : 0);
        return count - digits / 4 + (people && count == 10 ? 1 : 0);
    }

    static void DrawCommas(in NumberPen pen, string text, int x, int y, bool thousands)
    {
        bool first = true;
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] == ',')
            {
                // A comma is drawn at the current place and x stays, while other characters except
                // the backslash move it on. Only the first comma, within the first three
                // characters of a number with the ten-thousand unit, moves further left.
                pen.Glyph(PointFrame, x - 1 + (first && thousands && i < 3 ? -(pen.Padding / 2) - 1 : 0), y);
                first = false;
            }
            else if (text[i] != '\\')
            {
                x += pen.Step + pen.Padding;
            }
        }
    }

    public int DrawNumImage(Graphics? g, ResourceManager? res, long value, int seb, int dx, int dy, int padding, int anchor, int lineNo, int addWidth, bool sign, int scale) =>
        DrawNumImage(g, res, NumberTexts.Of(value), seb, dx, dy, padding, anchor, lineNo, addWidth, sign, scale, -1);

    /// <summary>With the common digits; here <paramref name="sign"/> keeps a minus.</summary>
    public int DrawNumImage(Graphics? g, long value, int seb, int dx, int dy, int anchor, bool sign, int scale) =>
        DrawNumImage(g, NumberTexts.Of(value), seb, dx, dy, anchor, sign, scale);

    /// <inheritdoc cref="DrawNumImage(Graphics, long, int, int, int, int, bool, int)"/>
    public int DrawNumImage(Graphics? g, string text, int seb, int dx, int dy, int anchor, bool sign, int scale) =>
        DrawNumImage(g, resCom_, text, seb, dx, dy, 0, anchor, 0, 0, !sign, scale, -1);

    /// <summary>
    /// Commas are not counted: 1,234 with glyphs 8 wide measures 4 * 8 = 32. A missing folder or
    /// sprite gives 0.
    /// </summary>
    public int GetNumImageWidth(string text, ResourceManager? res, int seb, int scale)
    {
        int glyph = SpritePart.FindSeb(res, seb)?.GetSprite(0, 0)?[Seb.SP_W] ?? 0;
        return (text.Length - text.AsSpan().Count(',')) * (scale * glyph / 100);
    }

    public int GetNumImageWidth(long value, int seb, int scale) => GetNumImageWidth(NumberTexts.Of(value), seb, scale);
    public int GetNumImageWidth(string text, int seb, int scale) => GetNumImageWidth(text, resCom_, seb, scale);

    /// <summary>
    /// The height comes from the bounding rectangle of the Seb, not from its first digit as in
    /// DrawNumImage, and is 0 when the Seb is missing.
    /// </summary>
    public int GetNumImageHeight(int res, int seb, int scale) => scale * (SpritePart.FindSeb(GetResourceManager(res), seb)?.GetBoundingRect().Height ?? 0) / 100;
}
