namespace VeltaLibrary;

// The table over the screen.
public static partial class Profiler
{
    const int RowHeight = 10;
    const int FontHeight = 9;
    const int ValueGap = 30;

    static readonly int titleColor_ = Graphics.GetColorOfRGB(255, 128, 255);
    static readonly int stoppedColor_ = Graphics.GetColorOfRGB(230, 230, 230);
    static readonly int normalColor_ = Graphics.GetColorOfRGB(0, 255, 255);
    static readonly int unitColor_ = Graphics.GetColorOfRGB(255, 255, 0);
    static readonly int groundColor_ = Graphics.GetColorOfRGB(0, 0, 0, 128);
    static readonly int stripeColor_ = Graphics.GetColorOfRGB(0, 0, 0, 64);

    /// <summary>Draws the table of the last second; the drawing itself isn't measured.</summary>
    public static void Draw(Graphics g, int x, int y, int width, int height)
    {
        var open = stacks_.Count > 0 && stacks_[^1].timer_.IsRunning ? stacks_[^1].timer_ : null;
        open?.Stop();
        bool wasEnabled = enabled_;
        enabled_ = false;
        float scale = Math.Min((float)height / ((Logs.Length * RowHeight) + RowHeight), IApplication.GetCurrentApp().GetScaleRatio(false) / 100);
        g.PushFont((int)(scale * FontHeight));
        try
        {
            g.FillRect(x, y, width, height, groundColor_);
            DrawTable(g, x, y, width, (int)scale, (int)(scale * FontHeight), wasEnabled);
        }
        finally
        {
            g.PopFont();
            enabled_ = wasEnabled;
            open?.Start();
        }
    }

    static void DrawTable(Graphics g, int x, int y, int width, int space, int fontSize, bool isRunning)
    {
        int textColor = isRunning ? Graphics.WHITE : stoppedColor_;
        int valueX = 0;
        foreach (string[] row in Logs)
            valueX = Math.Max(valueX, g.StringWidth(row[1]));
        valueX = Math.Min(width - g.StringWidth("000.00 ms") - ValueGap, valueX);

        g.DrawString(mode_ + (isRunning ? "" : " [stop]"), 10, y + 1, Graphics.ANCHOR_LEFT, titleColor_);
        g.DrawString($"{GC.GetTotalMemory(false) / 1024}/{Environment.WorkingSet / 1024} kb", x + width, y + 1, Graphics.ANCHOR_RIGHT, Graphics.WHITE);

        int line = y + 1;
        for (int i = 0; i < Logs.Length; i++)
        {
            string[] row = Logs[i];
            line += space + fontSize;
            if (i % 2 == 0)
                g.FillRect(x, line - (space / 2), width, fontSize + (2 * (space / 2)), stripeColor_);
            int color = row[0].Length > 0 ? textColor : mode_ switch { Modes.Normal => normalColor_, Modes.Unit => unitColor_, _ => textColor };
            g.DrawString(row[1], 10, line, Graphics.ANCHOR_LEFT, color);
            g.DrawString(row[2], valueX + ValueGap, line, Graphics.ANCHOR_LEFT, color);
        }
    }
}
