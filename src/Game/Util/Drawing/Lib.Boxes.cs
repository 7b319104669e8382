namespace Town;

/// <summary>Boxes with frames, gradients and texts.</summary>
public static partial class Lib
{
    const int ButtonTouch = 39;
    const int ButtonValue = 0x1E0000;

    /// <summary>Frames inside each other; the last colour fills the rest unless it is transparent.</summary>
    public static void FillBox(Graphics g, int x, int y, int w, int h, int[] colors)
    {
        int inner = colors.Length - 1;
        if (inner > 0)
            RoundOutline(g, x, y, w, h, colors[0]);
        for (int i = 1; i < inner; i++)
            Outline(g, x + i, y + i, w - 2 * i, h - 2 * i, colors[i]);
        if (inner >= 0 && (uint)colors[inner] > 0xFFFFFF)
            Fill(g, x + inner, y + inner, w - 2 * inner, h - 2 * inner, colors[inner]);
    }

    public static void FillBox(Graphics g, int x, int y, int w, int h, int bgColor) => Fill(g, x, y, w, h, bgColor);

    public static void FillBox2(Graphics g, int x, int y, int w, int h, int borderColor, int bgColor)
    {
        RoundOutline(g, x, y, w, h, borderColor);
        Fill(g, x + 1, y + 1, w - 2, h - 2, bgColor);
    }

    public static void FillBox3(Graphics g, int x, int y, int w, int h, int borderColor1, int borderColor2, int bgColor)
    {
        RoundOutline(g, x, y, w, h, borderColor1);
        Outline(g, x + 1, y + 1, w - 2, h - 2, borderColor2);
        Fill(g, x + 2, y + 2, w - 4, h - 4, bgColor);
    }

    public static void DrawShadowRect2(Graphics g, int x, int y, int w, int h, int borderColor, int shadowColor)
    {
        Outline(g, x, y, w, h, shadowColor);
        Outline(g, x, y, w - 1, h - 1, borderColor);
    }

    public static void FillGradationRectV(Graphics g, int x, int y, int w, int h, int startColor, int endColor, int step) =>
        FillGradation(g, x, y, w, h, startColor, endColor, step, true);

    public static void FillGradationRectH(Graphics g, int x, int y, int w, int h, int startColor, int endColor, int step) =>
        FillGradation(g, x, y, w, h, startColor, endColor, step, false);

    /// <summary>Bands of one colour each. What is lower than one band stays black, and the last band takes the rest.</summary>
    static void FillGradation(Graphics g, int x, int y, int w, int h, int startColor, int endColor, int step, bool vertical)
    {
        if (w <= 0 || h <= 0)
            return;
        step = step < 2 ? 1 : step;
        int length = vertical ? h : w, color = BLACK, done = 0;
        for (; done < length - step; done += step)
        {
            int percent = done * 100 / length;
            color = GetColorOfRGB(Mix(startColor >> 16, endColor >> 16, percent), Mix(startColor >> 8, endColor >> 8, percent), Mix(startColor, endColor, percent));
            Band(done, step);
        }
        Band(done, length - done);

        void Band(int start, int size)
        {
            if (size < 1)
                return;
            if (vertical)
                Fill(g, x, y + start, w, size, color);
            else
                Fill(g, x + start, y, size, h, color);
        }
    }

    static int Mix(int start, int end, int percent) => (start & 255) + percent * ((end & 255) - (start & 255)) / 100;

    public static void FillGradationRect2(Graphics g, int x, int y, int w, int h, int color1, int startColor, int endColor)
    {
        Outline(g, x, y, w, h, color1);
        FillGradationRectV(g, x + 1, y + 1, w - 2, h - 2, startColor, endColor, 2);
    }

    public static void FillGradationRect3(Graphics g, int x, int y, int w, int h, int color1, int color2, int startColor, int endColor) =>
        DrawGradationBox(g, x, y, w, h, color1, color2, startColor, endColor, 2);

    public static void DrawGradationBox(Graphics g, int x, int y, int w, int h, int borderColor1, int borderColor2, int startColor, int endColor, int step)
    {
        Outline(g, x, y, w, h, borderColor1);
        Outline(g, x + 1, y + 1, w - 2, h - 2, borderColor2);
        FillGradationRectV(g, x + 2, y + 2, w - 4, h - 4, startColor, endColor, step);
    }

    public static void DrawTextBox(Graphics g, string text, int color, int x, int y, int w, int h, int[] colors)
    {
        FillBox(g, x, y, w, h, colors);
        g.SetColor(color);
        g.DrawString(text, x + w / 2, y + h / 2, Middle);
    }

    public static void DrawTextBox2(Graphics g, string text, int color, int x, int y, int w, int h, int[] colors)
    {
        FillBox(g, x, y, w, h, colors);
        g.SetColor(color);
        g.DrawString2(text, x + w / 2, y + h / 2, Middle);
    }

    public static void DrawBoldTextBox(Graphics g, string text, int color, int boldColor, int x, int y, int w, int h, int[] colors)
    {
        FillBox(g, x, y, w, h, colors);
        g.SetColor(color);
        g.DrawStringBold(text, x + w / 2, y + h / 2, boldColor, Middle);
    }

    public static void DrawTextLayoutBox(Graphics g, string text, int color, int x, int y, int w, int h, int[] colors)
    {
        FillBox(g, x, y, w, h, colors);
        TextLayout.Draw(g, text, x, y, w, h, color, 2, Middle, false);
    }

    /// <summary>A box that answers to touches.</summary>
    public static void DrawButtonBox(Graphics g, string str, int x, int y, int w, int h, int fontColor, int buttonId, int[] colors)
    {
        DrawTextBox(g, str, fontColor, x, y, w, h, colors);
        GameView.AddTouch(g, ButtonTouch, x, y, w, h, buttonId | ButtonValue);
    }

    public static void DrawLRArrow(Graphics g, int x, int y, int space) { }
    public static void DrawLRArrow(Graphics g, int x, int y, int space, int bottomMargin) { }
    public static void DrawLRArrow(Graphics g, int x, int y, int space, bool addTouch) { }
    public static void DrawLRArrow(Graphics g, int x, int y, int space, bool addTouch, int bottomMargin) { }
}
