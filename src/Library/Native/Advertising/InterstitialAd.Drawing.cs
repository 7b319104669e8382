/*
 * Draws one of two overlays: the count-down at the lower right, or the loading notice in the
 * middle. DrawLoading picks one from the shared flags, sets scale and font, and passes the screen
 * size in scaled units to the chosen method. Both put their text on the frame from DrawBox.
 */
namespace VeltaLibrary;

// A notice while an advertisement loads, and the seconds until it covers the screen.
public sealed partial class InterstitialAd
{
    const int DotMillis = 200;
    const int CountDownHeight = 17;

    /// <summary>Drawn over all forms, in every frame.</summary>
    public static void DrawLoading(Graphics g)
    {
        // The count-down wins when both could be shown.
        bool isCounting = isEnabledCountDown_ && showCountDown_;
        if (!isCounting && !showLoading_)
            return;
        float scale = IApplication.GetCurrentApp().GetScaleRatio(false);
        var window = GameHost.Current.Window;
        g.Scale(scale);
        g.PushFont(isCounting ? 9 : 10);
        try
        {
            // The scale is in percent: at 150, a window 1080 wide is 720 units.
            if (isCounting)
                DrawCountDown(g, window.Width * 100 / scale, BottomOfView(window.Height) * 100 / scale);
            else
                DrawNotice(g, window.Width * 100 / scale, window.Height * 100 / scale);
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            // A failed drawing is only logged, so the frame goes on; the font is still popped.
            Log.Info(e);
        }
        finally
        {
            g.PopFont();
            g.Scale(scale);
        }
    }

    /// <summary>
    /// The lower edge of the first surface, or the window height when there is none.
    /// </summary>
    static int BottomOfView(int height) =>
        Canvas.GetInstance().GetSurfaceManager()?.GetSurfaceList() is [var view, ..] ? view.GetY() + view.GetHeight() : height;

    static void DrawCountDown(Graphics g, float right, float bottom)
    {
        // Rounded up: three seconds are told as 3, 2 and 1.
        string text = Language.LT("広告まで <0>秒", ((Math.Clamp(CountDownRest(), 0, COUNTDOWN_MILISECOND) + 999) / 1000).ToString(System.Globalization.CultureInfo.InvariantCulture))!;
        // The box ends 10 units past the right edge: with right 720 and text 100 wide, it spans
        // 610 to 730.
        int width = g.StringWidth(text) + 20, left = (int)right - width + 10, top = (int)bottom - CountDownHeight - 5;
        DrawBox(g, left, top, width, CountDownHeight);
        g.DrawString(text, left + 5, top + 4, Graphics.ANCHOR_LEFT, Graphics.WHITE);
    }

    static void DrawNotice(Graphics g, float screenWidth, float screenHeight)
    {
        string text = Language.LT("広告読み込み中")!;
        // Measured with all three dots, so the notice stays in place while they change.
        int width = g.StringWidth(text + "..."), height = g.GetFont().GetHeight();
        int left = (int)(screenWidth - width) / 2, top = (int)(screenHeight - height) / 2;
        DrawBox(g, left - 12, top - 2, width + 24, height + 4);
        g.DrawString(text + new string('.', (int)(JSystem.CurrentTimeMillis() / DotMillis % 4)), left, top, Graphics.ANCHOR_LEFT, Graphics.WHITE);
    }

    static void DrawBox(Graphics g, int x, int y, int width, int height)
    {
        // Popped before the border, which is drawn in the earlier mode.
        g.PushRenderMode(Graphics.OP_ADD, 128, 127);
        g.FillRect(x, y, width, height, Graphics.BLACK);
        g.PopRenderMode();
        g.DrawRect(x - 1, y - 1, width + 1, height + 1, Graphics.WHITE);
    }
}
