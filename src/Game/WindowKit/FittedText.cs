namespace Town;

/// <summary>Single lines in narrow places: what is too long in a language shrinks.</summary>
static class FittedText
{
    /// <param name="middle">The middle of the line.</param>
    /// <param name="width">To the right of <paramref name="x"/>; to its left when negative.</param>
    public static void DrawFitted(this Graphics g, string text, int x, int middle, int width, int color, int anchor = Graphics.ANCHOR_LEFT)
    {
        g.SetColor(color);
        g.DrawText(Language.LT(text), x, middle, width, anchor | Graphics.ANCHOR_MIDDLE);
    }

    /// <summary>The same with an outline.</summary>
    public static void DrawFittedBold(this Graphics g, string text, int x, int middle, int width, int color, int outline, int anchor = Graphics.ANCHOR_LEFT)
    {
        text = AppData.LT(text);
        int size = g.GetFontSize(width, text);
        if (size != -1)
            g.PushFont(size);
        g.SetColor(color);
        g.DrawStringBold(text, x, middle, outline, anchor | Graphics.ANCHOR_MIDDLE);
        if (size != -1)
            g.PopFont();
    }
}
