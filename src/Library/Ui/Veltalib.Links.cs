/*
 * Draws the links to the privacy and currency pages and makes them react to touch. Both go through
 * DrawLink, which places the picture, registers a touch area on the current surface and opens the
 * page on release. It returns the rectangle of the picture, in which DrawCurrencyPolicy then
 * writes its notice.
 */
namespace VeltaLibrary;

// Links to the maker's pages. Without a host there are no pages, and no links.
public static partial class Veltalib
{
    /// <summary>
    /// The default touch id of both links; PrivacyValue and CurrencyValue tell them apart.
    /// </summary>
    const int LinkId = 3;
    const int LinkMargin = 10;
    const int PrivacyValue = 310;
    const int CurrencyValue = 561;

    public static void DrawPrivacyPolicy(Graphics g, int x, int y, int anchor) => DrawPrivacyPolicy(g, x, y, LinkId, anchor);

    public static void DrawPrivacyPolicy(Graphics g, int x, int y, int touchId, int anchor) =>
        DrawLink(g, PrivacyPolicy, x, y, 0, touchId, PrivacyValue, anchor, $"priv.html?pid={Config.PID}");

    public static void DrawCurrencyPolicy(Graphics g, int x, int y, int style, int anchor) => DrawCurrencyPolicy(g, x, y, style, LinkId, anchor);

    /// <summary>The notice that the law asks of those who sell a currency in the game.</summary>
    public static void DrawCurrencyPolicy(Graphics g, int x, int y, int style, int touchId, int anchor)
    {
        // && binds tighter than ||: the editor and debug builds show it regardless, the iPhone
        // build only in Japanese.
        bool isShown = Config.NEXA_EDITOR || Config.DEBUG || Config.APPLI_TYPE == Config.APPLITYPE_IPHONE && Language.Japanese();
        // Each style has two frames, untouched and touched: 0 and 1 for style 0, 2 and 3 for style
        // 1.
        if (!isShown || DrawLink(g, CurrencyPolicy, x, y, style * 2, touchId, CurrencyValue, anchor,
            $"iphone/settlement/app_gm{Config.PID}_settlement.html") is not { } area)
        {
            return;
        }
        int middle = area.Y + area.H / 2;
        g.PushFont(style == 0 ? 8 : 5);
        if (style == 0)
        {
            g.DrawString("資金決済法に基づく表示", area.X + area.W / 2, middle + 1, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, Graphics.BLACK);
        }
        else
        {
            g.DrawString("資金決済法に", area.X + 4, middle - 3, Graphics.ANCHOR_MIDDLE, Graphics.BLACK);
            g.DrawString("基づく表示", area.X + 4, middle + 5, Graphics.ANCHOR_MIDDLE, Graphics.BLACK);
        }
        g.PopFont();
    }

    /// <returns>Where the link stands; null when there is none.</returns>
    static (int X, int Y, int W, int H)? DrawLink(Graphics g, Seb? seb, int x, int y, int frame, int touchId, int value, int anchor, string page)
    {
        // Without a current surface nothing is drawn either, since the touch has nowhere to be
        // registered.
        if (seb == null || Config.HOST_PORTAL.Length == 0 || SurfaceManagerBase.CurrentSurface is not { } surface)
            return null;
        var bounds = seb.GetBRect();
        int width = bounds.Width, height = bounds.Height;
        // From here on x and y are the top left corner, whatever the anchor was.
        int[] corner = Graphics.GetAnchorPosition(x, y, width, height, anchor);
        (x, y) = (corner[0], corner[1]);
        seb.Draw(g, x, y, frame + (surface.CheckTouch(touchId, value) ? 1 : 0), -1);
        // The touch area adds the origin of g, which drawing and the returned rectangle leave out.
        // The margin counts on both sides: a width of 100 gives an area of 120, starting 10
        // further left.
        surface.AddTouchComponent(touchId, x + g.GetOriginX() - LinkMargin, y + g.GetOriginY() - LinkMargin, width + 2 * LinkMargin, height + 2 * LinkMargin,
            value, TouchOption.Create(TouchOption.FLAG_SAME_ID).OnTouchEvent(e =>
            {
                if (e.type == TouchEvent.TYPE_UP)
                    Canvas.OpenBrowser(Config.HOST_PORTAL + page);
            }));
        return (x, y, width, height);
    }
}
