namespace Town;

/// <summary>A ceremony over the whole view that ends with thanks to the mayor.</summary>
public abstract class ReportWindow : SceneKind
{
    protected const int Left = Graphics.ANCHOR_LEFT, Centre = Graphics.ANCHOR_CENTER, Right = Graphics.ANCHOR_RIGHT, Middle = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;
    protected const int Music = 24, Sparkle = 192;

    const int ThanksHeight = 48;
    const int CrowdHeight = 62, BelowReport = 24, LawnTop = 8;

    protected static readonly int Orange = Graphics.GetColorOfRGB(0xEE, 0x7A, 0x38);

    static readonly int lawn_ = Graphics.GetColorOfRGB(0xA8, 0xD6, 0x62);

    readonly Crowd crowd_ = new();

    public override void Init() => crowd_.Gather(null);

    /// <summary>The residents at the lower edge of the view, if the report leaves them room.</summary>
    /// <param name="top">Where the report ends.</param>
    /// <param name="onLawn">They bring their own ground.</param>
    protected void DrawCrowd(Graphics g, int top, bool onLawn)
    {
        int origin = (int)g.GetOriginY(), height = View.GetGameHeight(), floor = Math.Max(height - CrowdHeight, origin + top + BelowReport);
        if (floor >= height)
            return;
        if (onLawn)
            g.FillRect(-(int)g.GetOriginX(), floor - origin - LawnTop, View.GetGameWidth(), height - floor + LawnTop, lawn_);
        crowd_.Draw(g, View, floor, Form.loopCounter_);
    }

    /// <summary>At the lower edge of the view, if the report leaves room there.</summary>
    /// <param name="top">Where the report ends.</param>
    protected void DrawThanks(Graphics g, int top)
    {
        int bottom = View.GetGameHeight() - (int)g.GetOriginY();
        if (bottom - ThanksHeight < top)
            return;
        Game.DrawFukidashi(g, AppData.LT("今年もお疲れ様でした。"), AppData.DEF_COLOR_BLACK, 8, bottom - ThanksHeight, 226, 25, 185, Middle, false, 0, 4);
        g.SetFlipMode(Graphics.FLIP_HORIZONTAL);
        Game.DrawChara(g, 211, bottom, GuideSeb, Form.loopCounter_, GuideImage, 100);
        g.SetFlipMode(Graphics.FLIP_NONE);
    }

    /// <summary>Closes the report. With a connection its result goes to the server first; what the player has won doesn't depend on that.</summary>
    protected void CloseAndSend(ConnectForm.DelegateFunction send)
    {
        if (GameNetwork.IsLoggedIn)
            Form.formMan_.Push(Form, ConnectForm.MakeConnectForm(send, 0, ConnectForm.DISP_TYPE_LOAD, true));
        Form.PopAtOnce();
    }

    protected static void DrawSparkle(Graphics g, int frame, int x, int y) => SubForm.DrawEffectSeb(g, frame, x, y, Sparkle, AppData.RSRES_COM);
}
