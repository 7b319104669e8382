namespace Town;

/// <summary>An offer that is delivered at once: a building, an item, points or tickets.</summary>
[WindowKindOf(SubForm.TYPE_BUY_INDUSTRY)]
public sealed class PurchaseWindow : WindowKind
{
    const int Backdrop = 178, VeltaPointFrame = 4, TicketIcon = 199, LargeDigits = 78;

    static readonly int sale_ = Graphics.GetColorOfRGB(235, 134, 51);

    string title_ = "", name_ = "", text_ = "", amount_ = "";
    string? saleText_;
    ShopPrice price_ = null!;

    ShopData Offer => Form.shopData_!;

    /// <summary>The building that is sold; null for anything else.</summary>
    MapChipData? Building => Offer.effectType == ShopData.EFFECT_TYPE_FACILITY ? Data.mapChipData[Offer.facility1] : null;

    public override void Init()
    {
        string kind = Offer.effectType switch
        {
            ShopData.EFFECT_TYPE_BUY_ITEM => "アイテム",
            ShopData.EFFECT_TYPE_BUY_VELTA_POINT => "ベルタポイント",
            ShopData.EFFECT_TYPE_BUY_NET_TICKET => "観光チケット",
            _ => "産業",
        };
        title_ = Language.LT("<0>の購入", AppData.LT(kind))!;
        (name_, text_) = Building is { } chip ? (chip.name, chip.text) : (Data.itemData[Offer.effectItemId].name, Data.itemData[Offer.effectItemId].GetItemText());
        amount_ = Language.LT("×<0>", Offer.GetSaleValue())!;
        price_ = new(Offer);
        saleText_ = Offer.saleDay.Length == 0 || !Game.CheckTerm(Offer.saleDay, false) ? null : Offer.saleEffect switch
        {
            ShopData.SALE_TYPE_DISCOUNT => Language.LT("<0>% 割引中!!", 100 - Offer.salevalue),
            ShopData.SALE_TYPE_INCREASE => Language.LT("<0>個 増量中!!", (Offer.effectValue * Offer.salevalue / 100) - Offer.effectValue),
            _ => null,
        };
    }

    public override void Update()
    {
        if (Form.dialog_ is { } answered)
        {
            Form.dialog_ = null;
            if (answered.result_ == SubForm.ButtonResultYes)
                Deliver();
        }
        else if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            Form.Pop();
        }
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER1) && Offer.costType != -1)
        {
            if (ShopPurchase.FindNoRoom(Offer) is { } full)
                Form.Push(full);
            else if (ShopPurchase.Pay(Offer) is { } missing)
                Form.Push(Form.dialog_ = missing);
            else
                Deliver();
        }
    }

    void Deliver()
    {
        Form.Push(SubForm.MakeMessageDialog(ShopPurchase.Deliver(Offer), AppData.RESSOUND_SND_SE_KIRAN2));
        if (Offer.Check(ShopData.FLAG_ONCE))
            Form.result_ = 1;
        Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, title_, 0, 0))
            return;
        Game.DrawSeb(g, 4, 28, AppData.RSRES_COM, Backdrop, 0, -1, -1);
        if (Building is { } chip)
            DrawBuilding(g, chip);
        else
            DrawGoods(g);
        Plate.Draw(g, 8, 158, 224, 30, Plate.Cream);
        TextLayout.Draw(g, text_, 10, 160, 220, 28, AppData.ColorBlack, 1, Middle, false);
        Game.DrawNumImage(g, amount_, LargeDigits, 120, 142, Centre, false, 100);
        if (saleText_ != null)
        {
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBold(saleText_, 120, 52, sale_, Centre);
        }
        if (Offer.costType != -1)
            DrawButton(g);
    }

    void DrawBuilding(Graphics g, MapChipData chip)
    {
        g.DrawFitted(name_, 20, 38, 200, AppData.ColorBlack, Centre);
        if (chip.getBuildingData() is { } building)
            Game.resCom_?.DrawSebEx(g, 14, 46, RankBadge, building.rank, 75);
        g.ClipRect(48, 48, 144, 94, true);
        Form.DrawWidthFitMapchipImage(g, 120, 140, chip.id, 144, Centre | Graphics.ANCHOR_BOTTOM, false, 0);
        g.PopClip();
    }

    void DrawGoods(Graphics g)
    {
        g.DrawFitted(name_, 20, 38, 200, AppData.ColorBlack, Centre);
        if (Offer.effectType == ShopData.EFFECT_TYPE_BUY_NET_TICKET)
            Game.resCom_?.DrawSebEx(g, 98, 94, TicketIcon, 0, 200);
        else if (Offer.effectType == ShopData.EFFECT_TYPE_BUY_VELTA_POINT)
            Game.resCom_?.DrawSebEx(g, 100, 96, PointIcon, VeltaPointFrame, 200);
        else
            Game.DrawItemIcon(g, Data.itemData[Offer.effectItemId].resNum, 120, 106, Middle, 200);
    }

    void DrawButton(Graphics g)
    {
        SubForm.DrawButton(g, "", 71, 190, SubForm.DialogButtonW, GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_USER1, TouchOption.Create().Margin(10, 10, 10, 10));
        if (Offer.costType == ShopData.COST_TYPE_MONEY)
        {
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBold(price_.Text, 120, 196, price_.CanPay ? AppData.ColorBlack : AppData.ColorRed, Centre);
            return;
        }
        price_.DrawIcon(g, 96, 210);
        price_.DrawDigits(g, 118, 197, Left);
    }
}
