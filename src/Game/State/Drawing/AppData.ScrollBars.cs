namespace Town;

/// <summary>Scroll bars of lists.</summary>
public sealed partial class AppData
{
    public void DrawScrollBar(Graphics g, int x, int y, int width, int height, int max, int numView, int pos, int alpha)
    {
        if (!BeginScrollBar(g, x, y, width, height, alpha))
            return;
        if (numView >= max)
        {
            g.DrawRect2(x + 1, y + 1, width - 2, height, DEF_SCROLL_BAR_KNOB_BORDER_COLOR);
            g.FillRect(x + 2, y + 2, width - 4, height - 2, DEF_SCROLL_BAR_KNOB_BG_COLOR);
        }
        else if (numView > 0)
        {
            int step = (height * 100 - 200) / max, start = step * pos / 100, top = y + 1 + start, length = step * numView / 100 + 2;
            length = Math.Max(1, length - Math.Max(0, top + length - (y + height - 1)));
            g.DrawRect2(x + 1, top, width - 2, length, DEF_SCROLL_BAR_KNOB_BORDER_COLOR);
            g.FillRect(x + 2, y + start + 2, width - 4, length - 2, DEF_SCROLL_BAR_KNOB_BG_COLOR);
        }
        g.DrawRect(x, y, width - 1, height - 1, DEF_SCROLL_BAR_BORDER_COLOR);
        EndScrollBar(g, alpha);
    }

    /// <summary>Has no knob while everything is in view.</summary>
    public void DrawHorizontalScrollBar(Graphics g, int x, int y, int width, int height, int max, int numView, int pos, int alpha)
    {
        if (!BeginScrollBar(g, x, y, width, height, alpha))
            return;
        if (numView > 0 && numView < max)
        {
            int step = (width * 100 - 200) / max, start = step * pos / 100, left = x + 1 + start, length = step * numView / 100 + 2;
            int over = Math.Max(0, left + length - (x + width - 1));
            g.FillRect(left, y + 1, length - over, height - 2, DEF_SCROLL_BAR_KNOB_BORDER_COLOR);
            g.FillRect(x + start + 2, y + 2, length - 2 - over, height - 4, DEF_SCROLL_BAR_KNOB_BG_COLOR);
        }
        g.DrawRect2(x, y, width, height, DEF_SCROLL_BAR_BORDER_COLOR);
        EndScrollBar(g, alpha);
    }

    static bool BeginScrollBar(Graphics g, int x, int y, int width, int height, int alpha)
    {
        if (alpha < 1)
            return false;
        if (alpha < 255)
            g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        g.FillRect(x + 1, y + 1, width - 2, height - 2, DEF_SCROLL_BAR_BG_COLOR);
        return true;
    }

    static void EndScrollBar(Graphics g, int alpha)
    {
        if (alpha < 255)
            g.PopRenderMode();
    }
}
