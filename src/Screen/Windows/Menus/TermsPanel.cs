namespace Town;

/// <summary>The blue panel on which the terms of use are shown, with its two kinds of buttons.</summary>
static class TermsPanel
{
    public const int Width = 228, Height = 144;

    static readonly int line_ = Graphics.GetColorOfRGB(133, 133, 209);
    static readonly int fill_ = Graphics.GetColorOfRGB(152, 152, 252);

    /// <summary>Line, upper and lower colour.</summary>
    static readonly (int, int, int) read_ = (Graphics.GetColorOfRGB(54, 54, 212), Graphics.GetColorOfRGB(199, 199, 248), Graphics.GetColorOfRGB(143, 143, 241)),
        start_ = (Graphics.GetColorOfRGB(115, 115, 115), Graphics.GetColorOfRGB(178, 206, 255), Graphics.GetColorOfRGB(93, 152, 255));

    /// <summary>Around the letters of the button that starts the game.</summary>
    public static int StartEdge { get; } = Graphics.GetColorOfRGB(1, 43, 113);

    public static void Draw(Graphics g, int x, int y) => SubForm.FillCaption4(g, x, y, Width, Height, line_, line_, fill_, fill_);

    /// <param name="starts">Agrees and goes on; the other kind leads to the terms.</param>
    public static void DrawButton(Graphics g, int x, int y, int w, int h, int value, bool starts)
    {
        var (line, top, bottom) = starts ? start_ : read_;
        SubForm.FillCaption(g, x, y, w, h, line);
        SubForm.FillGradientRect(g, x + 1, y + 1, w - 2, h - 2, top, bottom, 0);
        GameView.AddTouch(g, GameView.ID_DLGSEL, x, y, w, h, GameView.VALUE_SELECT | value, TouchOption.Create(TouchOption.FLAG_TOUCH_LIGHT).Margin(0, 0, 0, 0));
    }
}
