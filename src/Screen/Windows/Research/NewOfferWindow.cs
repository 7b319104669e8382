namespace Town;

/// <summary>Presents an offer that is new in the shop.</summary>
[WindowKindOf(SubForm.TYPE_SHOP_ANNOUNCE)]
public sealed class NewOfferWindow : SceneKind
{
    const int Turned = 40, Unveiled = 50, Named = 54, Ready = 60, Skip = 45;
    const int CardWidth = 108, CardHeight = 98, Zoom = 2;
    const int Banner = 212, Star = 117, Cheers = 127;

    static readonly int[] guests_ = [28, 41, 34, 37];
    static readonly int cardLine_ = Graphics.GetColorOfRGB(220, 240, 250), cardEdge_ = Graphics.GetColorOfRGB(220, 245, 250), title_ = Graphics.GetColorOfRGB(81, 45, 27);

    readonly List<(int X, int Y, int Frame)> sparkles_ = [];
    OfferBox box_ = null!;
    int frame_;

    public override void Init()
    {
        frame_ = 0;
        sparkles_.Clear();
        box_ = new(Form.shopData_!);
    }

    public override void Update()
    {
        frame_++;
        if (frame_ > Ready)
            Sparkle();
        if (frame_ == Unveiled)
            Game.PlaySe(AppData.RESSOUND_SND_SE_KIRAN1);
        if (!Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            return;
        if (frame_ < Skip)
            frame_ = Skip;
        else if (frame_ > Ready)
            Form.Pop();
    }

    void Sparkle()
    {
        for (int i = sparkles_.Count - 1; i >= 0; i--)
        {
            var (x, y, frame) = sparkles_[i];
            if (frame >= 6)
                sparkles_.RemoveAt(i);
            else
                sparkles_[i] = (x, y, frame + 1);
        }
        if (sparkles_.Count <= 1 && AppData.Random(30) == 0)
            sparkles_.Add((72 + AppData.Random(CardWidth), 80 + AppData.Random(CardHeight), 0));
    }

    public override void Draw(Graphics g)
    {
        Game.DrawScreenFilter(g, AppData.ColorBlack, 128);
        int alpha = Math.Clamp(Graph.Easing(0, 255, 20, Math.Min(frame_, 20), 0), 0, 255), top = Math.Max(120 - frame_, 80);
        if (alpha < 255)
            g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        if (frame_ < Unveiled)
        {
            // The card turns over twice.
            int width = frame_ >= Turned ? CardWidth : Math.Abs(Graph.Easing(-CardWidth, CardWidth, 20, frame_ % 20, 0));
            Form.FillBox(g, 120 - (width / 2), top, width, CardHeight, cardLine_, cardEdge_, AppData.ColorWhite);
        }
        else
        {
            DrawOffer(g, top);
        }
        if (alpha < 255)
            g.PopRenderMode();
        foreach (var (x, y, frame) in sparkles_)
            SubForm.DrawEffectSeb(g, frame / 3 % 2, x, y, Star, AppData.RSRES_GAME);
        DrawFlash(g);
        SceneTouch.Add(g, View);
    }

    void DrawOffer(Graphics g, int top)
    {
        Game.DrawSeb(g, 0, top - 64, AppData.RSRES_COM, Banner, 0, -1, -1);
        float scale = g.GetScale();
        g.PushOrigin((g.GetOriginFX() + 120 - (CardWidth / 2)) / Zoom, (g.GetOriginFY() + top) / Zoom, false);
        g.Scale(scale * Zoom);
        box_.Draw(g, Form, 0, 0, false);
        g.Scale(scale);
        g.PopOrigin();
        if (frame_ < Named)
            return;
        g.PushFont(18);
        g.BeginReduceFont(220, AppData.LT("オススメ商品!販売開始!!"));
        g.SetColor(title_);
        g.DrawStringBold(AppData.LT("オススメ商品!販売開始!!"), 120, top - 44, AppData.ColorWhite, Centre);
        g.EndReduceFont();
        g.PopFont();
        if (Form.shopData_!.effectType is not (ShopData.EFFECT_TYPE_INDUSTRY or ShopData.EFFECT_TYPE_FACILITY))
            return;
        int bottom = View.GetGameHeight();
        g.PushOrigin(g.GetOriginX(), 0, false);
        FukidashiSystem.DrawFukidashi(g, AppData.LT("レア施設がGET出来るかも!?"), 120, bottom - 30, AppData.ColorBlack, 14, 5);
        for (int i = 0; i < guests_.Length; i++)
            Game.DrawChara(g, 90 + (20 * i), bottom - 5, Cheers, Form.loopCounter_, guests_[i], 100);
        g.PopOrigin();
    }

    void DrawFlash(Graphics g)
    {
        int alpha = frame_ switch
        {
            >= 40 and <= 48 => Graph.Easing(0, 255, 8, frame_ - 40, 100),
            >= 49 and <= 56 => Graph.Easing(255, 100, 8, frame_ - 49, -100),
            _ => 0,
        };
        if (alpha > 0)
            Game.DrawScreenFilter(g, AppData.ColorWhite, Math.Min(alpha, 255));
    }
}
