namespace Town;

// The report: a small scene, and below it what there is to tell, line by line.
public sealed partial class TapjoyForm
{
    const string Pictures = "billing.dat";
    const int ResourceFormat = 3;
    const int Square = 240, Below = 13;

    const int RESBILLING_TICKET = 2;
    const int RESBILLING_FOUNDATION = 5;
    const int RESBILLING_JUMP_ASSIST01 = 7;
    const int RESBILLING_GET = 8;
    const int RESBILLING_EFFECT00 = 9;

    const int JumpFrame = 20, BurstStart = 4, BurstEnd = 19, TextFrame = 25, SaleFrame = 10;

    static readonly int blue_ = Graphics.GetColorOfRGB(0, 128, 255), ink_ = Graphics.GetColorOfRGB(55, 55, 55);

    static ResourceManager? resBilling;

    static ResourceManager? Resource
    {
        get
        {
            if (resBilling == null && Storage.Read(Storage.MEDIA_RESOURCE, false, Pictures) is { } data)
            {
                var pictures = new ResourceManager();
                pictures.Load(data, ResourceFormat);
                resBilling = pictures;
            }
            return resBilling;
        }
    }

    public override bool Finish()
    {
        resBilling?.Dispose();
        resBilling = null;
        return base.Finish();
    }

    public override void Draw(Graphics g)
    {
        base.Draw(g);
        if (!IsReport)
        {
            ConnectForm.DrawConnect(g, ConnectForm.DISP_TYPE_LOAD, -1);
            return;
        }
        g.SetOrigin((view_.GetGameWidth() - Square) / 2, (view_.GetGameHeight() - Square) / 2 + Below);
        try
        {
            DrawReport(g);
        }
        finally
        {
            g.SetOrigin(0, 0);
        }
    }

    void DrawReport(Graphics g)
    {
        int[] places = DrawWindow(g, 214, 118, LT("報告"), 6, 4, 7, flag: WNDFLAG_BOX);
        int x = places[WNDRET_BOX_LEFT], y = places[WNDRET_BOX_TOP];
        if (Resource is { } pictures)
        {
            pictures.DrawSeb(g, x + 4, y + 6, RESBILLING_FOUNDATION, 0);
            pictures.DrawSeb(g, x + 46, y + 70, RESBILLING_JUMP_ASSIST01, frame < JumpFrame ? 0 : frame);
            pictures.DrawSeb(g, x + 44, y + 18, RESBILLING_GET, 0);
            if (frame is >= BurstStart and <= BurstEnd)
                pictures.DrawSeb(g, x + 32, y + 23, RESBILLING_EFFECT00, (frame - BurstStart) / 4);
            if (type == TYPE_GET_TAP_JOY)
                pictures.DrawSeb(g, x + 24, y + 15, RESBILLING_TICKET, 0);
        }
        if (type == TYPE_GET_TAP_JOY)
            DrawEarned(g, x, y);
        else
            DrawSale(g, x, y, places);
        if (frame >= MAKET_ITEM_GET_END_FRAME2)
            apdat_.DrawSeb(g, places[WNDRET_RIGHT] - 17, places[WNDRET_BOTTOM] - 14, AppData.RSRES_COM, Prompt, frame, -1, -1);
        GameView.AddTouch(GameView.ID_DLGCMD);
    }

    void DrawEarned(Graphics g, int x, int y)
    {
        g.ClipRect(117, y + 16, 100, 16, true);
        g.DrawString(LT("<0> <1>個", $"{AppData.LT("ダイヤ")}\t{balance}"), 167 + Graph.Easing(-80, 0, 10, frame, 0), y + 16, Graphics.ANCHOR_CENTER, blue_);
        g.PopClip();
        Reveal(g, LT("アイテムが無事に\n届きました"), x + 98, y + 41, 100, 30, frame - TextFrame);
    }

    void DrawSale(Graphics g, int x, int y, int[] places)
    {
        Reveal(g, LT("カレンシーセールが\n始まりました！") + (text.Length > 0 ? "\n\n" + text : ""), x + 90, y + 9, 108, 68, 2 * (frame - SaleFrame));
        if (frame < MAKET_ITEM_GET_END_FRAME2)
            return;
        int left = places[WNDRET_BOX_LEFT], right = places[WNDRET_BOX_RIGHT], top = places[WNDRET_BOX_BOTTOM] + 12;
        apdat_.DrawBox(g, left, top, right, top + 24);
        g.DrawFitted(LT("この後、オファーウォールが表示されるよ"), left, top + 12, right - left, AppData.ColorBlack, Graphics.ANCHOR_CENTER);
    }

    static void Reveal(Graphics g, string text, int x, int y, int w, int h, int shown)
    {
        if (shown <= 0)
            return;
        g.ClipRect(x, y, w, Math.Min(h, shown), true);
        g.PushFont(10);
        TextLayout.Draw(g, text, x, y, w, h, ink_, 4, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, false);
        g.PopFont();
        g.PopClip();
    }
}
