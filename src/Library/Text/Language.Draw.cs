/*
 * Draws the mark for a new language and, for checking, pages of the built-in translation table.
 */
namespace VeltaLibrary;

// What the language draws itself.
public static partial class Language
{
    static int newFrame_;

    public static void DrawNewLanguage(Graphics g, int x, int y, int yFrame = -1, int sebFrame = -1)
    {
        if (newState_ != LANGUAGENEW_STATE_DISP)
            return;
        // Advances once per call, from 0 to 15. The whole-number division by 8 lifts the mark by
        // one unit for half of the cycle; -1 selects this counter for either parameter.
        newFrame_ = (newFrame_ + 1) % 16;
        Veltalib.DrawNewText(g, x - 0.5f, y + 16 - (yFrame == -1 ? newFrame_ : yFrame) / 8, sebFrame == -1 ? newFrame_ : sebFrame, 0.75f);
    }

    /// <summary>Leafs through the library's texts, for a look at their translation.</summary>
    public static void DrawDisplay_BUILTIN_TRANSLATE_TABLE(Graphics g, int viewW, int viewH, int frame)
    {
        const int rowHeight = 12;
        if (!Japanese())
        {
            Log.Info("DrawDisplay_BUILTIN_TRANSLATE_TABLE    [not japanese]");
            return;
        }
        g.SetColor(255, 255, 255, 0);
        var rows = viewH / rowHeight;
        for (var row = 0; row < rows; row++)
        {
            // A row shows two neighbouring entries. With 20 rows, frame 1 starts at entry 40; the
            // long keeps the product from overflowing and the remainder wraps it.
            var index = (int)(((long)frame * rows + row) * 2 % BUILTIN_TRANSLATE_TABLE.Length);
            g.DrawString(BUILTIN_TRANSLATE_TABLE[index][0], 0, row * rowHeight);
            g.DrawString(BUILTIN_TRANSLATE_TABLE[(index + 1) % BUILTIN_TRANSLATE_TABLE.Length][0], viewW / 2, row * rowHeight);
        }
    }
}
