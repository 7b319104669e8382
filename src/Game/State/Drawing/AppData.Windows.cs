namespace Town;

/// <summary>Frames of windows.</summary>
public sealed partial class AppData
{
    public const int WINDOW_NONE = 0;
    public const int WINDOW_BASE = 1;
    public const int WINDOW_DIALOG = 2;
    public const int WINDOW_TALK = 3;
    public const int WINDOW_FULL = 4;
    public const int WINDOW_BASE_EX = 5;

    public const int WINDOW_FLAG_CANCEL_BUTTON = 1;
    public const int WINDOW_FLAG_NO_EFFECT = 2; // no vertical offset and no transparency

    const int LayoutWidth = 240;
    const int LandscapeLift = 10;
    const int CancelTouch = 5;
    const int CancelValue = 65558;
    const int CancelSize = 22;
    const int TitleSides = 82;
    const int RoofsWidth = 120, RoofsTop = 12, RoofsLight = 40;

    public static readonly int[][] WINDOW_SIZES = [[240, 240], [240, 216], [230, 146], [228, 131], [240, 540], [240, 216]];

    /// <summary>Frames since the newest window started, up to 20.</summary>
    public static int windowFrame_;

    /// <summary>Frames in the common resources.</summary>
    public static readonly int[] WINDOW_SEBS =
    [
        RESCOM_SEB_WIDNOW_BASE, RESCOM_SEB_WIDNOW_BASE, RESCOM_SEB_DIALOG_BASE, RESCOM_SEB_TALK_WINDOW_BASE, RESCOM_SEB_FULL_WINDOW_BASE, RESCOM_SEB_WIDNOW_BASE2,
    ];

    static readonly int fullWindowEdge_ = Rgb(24, 24, 24);

    /// <summary>What a window leaves free that has grown: at both sides for the map's buttons, above for the status bar, below for hints and soft keys.</summary>
    public const int GrownSides = 40, GrownTop = 54, GrownBottom = 44;

    static readonly (int Side, int Head, int Foot) frameEdges_ = (12, 32, 12);

    public void DrawWindow(Graphics g, int type, string? title, int ofy, int alpha, int flag, int scale, int sebFrame, int anchor) =>
        DrawWindow(g, type, WINDOW_SIZES[type][0], WINDOW_SIZES[type][1], title, ofy, alpha, flag, scale, sebFrame, anchor);

    /// <summary>Puts the origin to the window's corner, where it stays for the content, and draws the frame if there is a title.</summary>
    /// <param name="w">Larger than usual for a window that has grown.</param>
    public void DrawWindow(Graphics g, int type, int w, int h, string? title, int ofy, int alpha, int flag, int scale, int sebFrame, int anchor)
    {
        bool effects = (flag & WINDOW_FLAG_NO_EFFECT) == 0;
        PlaceWindow(g, type, w, h, effects ? ofy : 0, anchor);
        if (string.IsNullOrEmpty(title))
            return;

        bool translucent = effects && alpha < 255;
        if (translucent)
            g.SetRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        if (scale != 100)
            g.PushMatrix(Matrix.ScaleTemporary(scale / 100f, scale / 100f, w / 2, h / 2));
        if (resCom_ == null)
            DrawPlainFrame(g, type, w, h);
        else
            DrawFrame(g, type, title, w, h, flag, scale, sebFrame);
        if (scale != 100)
            g.PopMatrix();
        if (translucent)
            g.SetRenderMode();
    }

    static bool IsGrown(int type, int w, int h) => w > WINDOW_SIZES[type][0] || h > WINDOW_SIZES[type][1];

    void PlaceWindow(Graphics g, int type, int w, int h, int y, int anchor)
    {
        var view = GameView.GetInstance();
        int x = (view.GetGameWidth() - LayoutWidth) / 2;
        if (type != WINDOW_FULL)
        {
            if ((anchor & Graphics.ANCHOR_CENTER) != 0)
                x = (view.GetGameWidth() - w) / 2;
            else if ((anchor & Graphics.ANCHOR_RIGHT) != 0)
                x = view.GetGameWidth() - w;
            if ((anchor & Graphics.ANCHOR_MIDDLE) != 0)
                y += (view.GetGameHeight() - h) / 2;
            else if ((anchor & Graphics.ANCHOR_BOTTOM) != 0)
                y += view.GetGameHeight() - h;
            if (type == WINDOW_BASE && !IsPortrait())
                y -= LandscapeLift;
            // The status bar stays free beside a large window too.
            if (IsGrown(type, w, h))
                y = Math.Max(y, GrownTop);
        }
        g.SetOrigin(x, y);
    }

    void DrawFrame(Graphics g, int type, string title, int w, int h, int flag, int scale, int sebFrame)
    {
        if (type == WINDOW_FULL && SpritePart.FindSeb(resCom_, WINDOW_SEBS[type]) is { } full)
        {
            g.PushOrigin(0, g.GetOriginY(), false);
            int width = GameView.GetInstance().GetGameWidth();
            DrawSebScale(g, 0, 0, full, sebFrame, width, -1);
            // Faintly: titles, plates and buttons stand before them.
            g.PushRenderMode(Graphics.OP_ADD, RoofsLight, 255 - RoofsLight);
            for (int left = 0; left < width; left += RoofsWidth)
                DrawCommonSeb(g, left, RoofsTop, RESCOM_SEB_ROOFS, 0);
            g.PopRenderMode();
            g.PopOrigin();
        }
        else if (IsGrown(type, w, h) && SpritePart.FindSeb(resCom_, WINDOW_SEBS[type])?.GetSprite(sebFrame, 0) is { } part
            && SpritePart.FindImage(resCom_, part[Seb.SP_TEX_ID]) is { } image)
        {
            Slices.Draw(g, image, part, 0, 0, w, h, frameEdges_, 1, ColorWhite, ColorWhite);
        }
        else
        {
            DrawCommonSeb(g, 0, 0, WINDOW_SEBS[type], sebFrame);
        }
        if (type == WINDOW_TALK || scale != 100)
            return;

        DrawTitle(g, type, title, w);
        if ((flag & WINDOW_FLAG_CANCEL_BUTTON) == 0)
            return;
        int x = w - (type == WINDOW_DIALOG ? 36 : 26), y = type == WINDOW_DIALOG ? 6 : 2;
        DrawSebAnchor(g, x, y, RSRES_COM, RESCOM_SEB_CANCEL_BUTTON, ResourceManagerExtension.TopLeft);
        GameView.AddTouch(g, CancelTouch, x, y, CancelSize, CancelSize, CancelValue, TouchOption.Create(TouchOption.FLAG_MAX_PRIORITY).Margin(5, 15, 15, 15));
    }

    /// <summary>Names that players gave may be long: they leave the arrows of a window with pages free.</summary>
    static void DrawTitle(Graphics g, int type, string title, int w)
    {
        int room = w - TitleSides;
        int size = type == WINDOW_FULL || g.StringWidth(Language.LT(title)) <= room ? -1 : g.GetFontSize(room, title);
        if (size != -1)
            g.PushFont(size);
        g.SetColor(DEF_COLOR_WHITE);
        g.DrawStringBoldLite2(title, w / 2, type switch { WINDOW_DIALOG => 10, WINDOW_FULL => 57, _ => 8 },
            type == WINDOW_FULL ? fullWindowEdge_ : DEF_WINDOW_TITLE_BOLD_COLOR, Graphics.ANCHOR_CENTER);
        if (size != -1)
            g.PopFont();
    }

    /// <summary>Stands in until the common pictures are loaded.</summary>
    static void DrawPlainFrame(Graphics g, int type, int w, int h)
    {
        if (type == WINDOW_TALK)
        {
            Lib.FillBox2(g, 0, 0, w, h, Rgb(234, 242, 255), Rgb(142, 201, 139));
            Lib.FillBox2(g, 6, 6, w - 12, h - 32, Rgb(143, 188, 128), Rgb(241, 241, 241));
            return;
        }
        bool dialog = type == WINDOW_DIALOG;
        Lib.FillBox2(g, 0, 0, w, h, Rgb(11, 187, 255), Rgb(0, 122, 171));
        Lib.FillBox2(g, 6, 24, w - 12, h - 62, dialog ? Rgb(233, 238, 239) : Rgb(143, 188, 208), dialog ? Rgb(181, 201, 204) : Rgb(241, 241, 241));
    }

    public void DrawWindow(Graphics g, int GWidth, int GHeight, int GTop, string t_s) => DrawWindow(g, GWidth, GHeight, GTop, t_s, LayoutWidth / 2);

    /// <summary>A plain brown window without pictures.</summary>
    public void DrawWindow(Graphics g, int GWidth, int GHeight, int GTop, string t_s, int center)
    {
        string title = TranslateTitle(t_s);
        int left = LayoutWidth / 2 - GWidth / 2, top = GTop - GHeight / 2;
        int dark = Rgb(174, 158, 137);
        g.DrawRect2(left - 1, top + 118, GWidth + 1, GHeight + 2, Rgb(77, 62, 56));
        g.FillRect(left, top + 119, GWidth, GHeight - 1, Rgb(236, 224, 203));
        g.DrawRect2(left, top + 119, GWidth - 1, GHeight, dark);
        g.DrawRect2(left, top + 119, GWidth - 2, GHeight - 1, Rgb(224, 206, 166));
        g.DrawLine(left, top + 136, left + GWidth - 2, top + 136, 1, dark);
        g.DrawLine(left, top + 137, left + GWidth - 2, top + 137, 1, Rgb(240, 232, 210));
        g.SetColor(DEF_COLOR_BLACK);
        g.DrawString(title, center - g.StringWidth(title) / 2, top + 122);
    }

    /// <summary>Titles end with a number or name after a blank, which is not translated.</summary>
    static string TranslateTitle(string text)
    {
        string title = Language.TranslateSoftLabel(text) ?? "";
        int blank = title.LastIndexOf(' ');
        return blank < 0 ? title : LT(title[..blank]) + title[blank..];
    }

    public void DrawBox(Graphics g, int x1, int y1, int x2, int y2)
    {
        int w = x2 - x1, h = y2 - y1;
        g.FillRect(x1, y1, w, h, Rgb(254, 242, 222));
        g.DrawRect2(x1, y1, w - 1, h - 1, Rgb(180, 160, 134));
        g.DrawRect2(x1 + 1, y1 + 1, w - 3, h - 3, Rgb(252, 231, 200));
        g.DrawRect2(x1 + 2, y1 + 2, w - 5, h - 5, Rgb(206, 187, 153));
    }
}
