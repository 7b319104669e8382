namespace Town;

/// <summary>The one sign over a building that is out of use: why, and for how long.</summary>
static class TimeSign
{
    const int Width = 56, Height = 14, Top = 5, TouchMargin = 10;

    /// <summary>The middle of the room for the time, from that of the sign.</summary>
    const int TimeX = 6;

    const int UsualFont = 10, SmallFont = 8, HourSeconds = 3600;

    /// <param name="x">The middle of the building's front on the map.</param>
    /// <param name="value">What a touch means.</param>
    /// <param name="option">Null when there is nothing left to pay for.</param>
    public static void Draw(Graphics g, int x, int y, int sprite, int frame, long seconds, int value, TouchOption? option)
    {
        var game = AppData.GetInstance();
        if (option == null)
            game.DrawSeb(g, x - (Width / 2), y + Top, AppData.RSRES_GAME, sprite, frame, -1, -1);
        else
            game.GetResourceManager(AppData.RSRES_GAME)?.DrawTouchButton(g, GameView.ID_BUTTON, x - (Width / 2), y + Top, sprite, frame, value, dynamic: true,
                option: option.Margin(TouchMargin, TouchMargin, TouchMargin, TouchMargin));
        g.PushFont(seconds < HourSeconds ? UsualFont : SmallFont);
        g.DrawString(AppData.FormatDateTime(Math.Max(seconds, 0), 1, false, true), x + TimeX, y + Top + (Height / 2),
            Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, option == null ? AppData.DEF_COLOR_BLUE4 : AppData.DEF_COLOR_WHITE);
        g.PopFont();
    }
}
