namespace Town;

/// <summary>How many of an item shall be used at once.</summary>
[WindowKindOf(SubForm.TYPE_ITEM_USE_NUM_SELECT)]
public sealed class ItemCountWindow : WindowKind
{
    const int Size = 160, EasingFrames = 5, ArrowSeb = 40;

    static readonly int panel_ = Graphics.GetColorOfRGB(123, 224, 109);

    int frame_;

    ItemData Item => Form.item_!;

    public override void Init() => (frame_, Form.value1_) = (0, Item.stock_);

    public override void Update()
    {
        // The touch that opened the window shall not answer it.
        if (frame_++ < EasingFrames)
            return;
        if (Keys.CheckKeyRepeat(Canvas.KEY_RIGHT))
            Form.value1_ = Form.value1_ >= Item.stock_ ? 1 : Form.value1_ + 1;
        else if (Keys.CheckKeyRepeat(Canvas.KEY_LEFT))
            Form.value1_ = Form.value1_ <= 1 ? Item.stock_ : Form.value1_ - 1;
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Form.Pop(Form.value1_);
    }

    public override void Draw(Graphics g)
    {
        int alpha = Graph.Easing(0, 255, EasingFrames, frame_, 80);
        if (alpha < 255)
            g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        Game.SetOffsetPosCenter(g, Size, Size, Graph.Easing(15, 0, EasingFrames, frame_, 80), View.GetGameHeight());
        Plate.Draw(g, 0, 0, Size, Size, panel_);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBoldLite(Item.name, 80, 21, AppData.ColorBlack, Centre);
        g.DrawStringBoldLite(AppData.LT("いくつ使いますか?"), 80, 41, AppData.ColorBlack, Centre);
        Game.DrawNumImage(g, $"{Form.value1_}/{Item.stock_}", AppData.RESCOM_SEB_NUM_BLUE, 80, 83, Middle, false, 100);
        DrawArrow(g, 0, 35, 22, Canvas.KEYID_LEFT);
        DrawArrow(g, 1, 125, 125, Canvas.KEYID_RIGHT);
        Form.DrawButton2(g, AppData.LT("使う"), 31, 120, ButtonPlate, AppData.ColorWhite, GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_SELECT, null);
        Game.DrawChara(g, 17, 154, 38, Form.loopCounter_, 37, 100);
        Game.DrawChara(g, 144, 154, 39, Form.loopCounter_, 28, 100);
        if (alpha < 255)
            g.PopRenderMode();
    }

    void DrawArrow(Graphics g, int layer, int x, int touchX, int key)
    {
        Game.DrawSeb(g, x, 74, AppData.RSRES_COM, ArrowSeb, Form.loopCounter_, -1, layer);
        GameView.AddTouch(g, GameView.ID_KEYPRESS, touchX, 74, 13, 18, key, TouchOption.Create().Margin(layer == 0 ? 30 : 45, layer == 0 ? 45 : 30, 30, 15));
    }
}
