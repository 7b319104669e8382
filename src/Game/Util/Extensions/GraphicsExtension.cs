namespace Town;

/// <summary>Texts with an edge or a shadow.</summary>
public static class GraphicsExtension
{
    /// <summary>An edge in the given colour about the text in the current one.</summary>
    public static void DrawStringBoldLite(this Graphics g, string text, int x, int y, int color, int anchor = ResourceManagerExtension.TopLeft)
    {
        int own = g.GetColor();
        g.SetColor(color);
        g.DrawString(text, x, y - 1, anchor);
        g.DrawString(text, x, y + 1, anchor);
        g.DrawString(text, x - 1, y, anchor);
        g.DrawString(text, x + 1, y, anchor);
        g.SetColor(own);
        g.DrawString(text, x, y, anchor);
    }

    /// <summary>The same for texts that are not translated.</summary>
    public static void DrawStringBoldLite2(this Graphics g, string text, int x, int y, int color, int anchor = ResourceManagerExtension.TopLeft)
    {
        int own = g.GetColor();
        g.SetColor(color);
        g.DrawString2(text, x, y - 1, anchor);
        g.DrawString2(text, x, y + 1, anchor);
        g.DrawString2(text, x - 1, y, anchor);
        g.DrawString2(text, x + 1, y, anchor);
        g.SetColor(own);
        g.DrawString2(text, x, y, anchor);
    }

    /// <summary>An edge at the right and below only.</summary>
    public static void DrawStringBoldFast(this Graphics g, string text, int x, int y, int color, int anchor = ResourceManagerExtension.TopLeft)
    {
        int own = g.GetColor();
        g.SetColor(color);
        g.DrawString(text, x, y + 1, anchor);
        g.DrawString(text, x + 1, y, anchor);
        g.DrawString(text, x + 1, y + 1, anchor);
        g.SetColor(own);
        g.DrawString(text, x, y, anchor);
    }

    /// <summary>−1 takes the current colour, and light grey for the shadow. The text's colour stays set.</summary>
    public static void DrawStringShadow(this Graphics g, string text, int x, int y, int color, int anchor, int shadowColor)
    {
        color = color == -1 ? g.GetColor() : color;
        g.SetColor(shadowColor == -1 ? AppData.ColorLightGray : shadowColor);
        g.DrawString(text, x, y + 1, anchor);
        g.SetColor(color);
        g.DrawString(text, x, y, anchor);
    }
}
