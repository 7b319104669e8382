namespace Town;

/// <summary>Sells one more piece of a building for the current event.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_NET_TOWN_PLUS_DAIA)]
public sealed class ExtraBuildingWindow : WindowKind
{
    const int Backdrop = 178, CountDigits = 78, ShortDigits = 112, PictureWidth = 144, BoughtSound = 18;

    string rank_ = "";
    int price_, currency_;

    MapChipData Chip => Data.mapChipData[Form.value1_];

    bool CanPay => Game.GetHaveItem(currency_) >= price_;

    public override void Init()
    {
        rank_ = Chip.getBuildingData() is { } building ? Language.LT("ﾗﾝｸ <0>", SubForm.ConvRank(building.rank))! : "";
        price_ = NetTownSystem.GetNetTownAddBuildingPrice(Chip.id);
        currency_ = NetTownSystem.nowEvent?.GetEventSetting()?.GetAddBuildingItemID() ?? ItemData.NET_TICKET_ITEM_ID;
    }

    public override void Update()
    {
        if (Keys.CheckKeyPulse(Canvas.KEY_USER1 | Canvas.KEY_SELECT) && CanPay && GameNetwork.eventData is { eventId: not 0 and var eventId })
            Buy(eventId);
    }

    void Buy(int eventId)
    {
        NetTownSystem.BuyNetTownBuilding(Chip.id, eventId, currency_, price_);
        Form.PopAtOnce();
        Game.Push(SubForm.MakeMessageDialog(AppData.LT("となり町での建築可能軒数が<br>増えました!"), BoughtSound));
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("となり町 施設追加 "), 0, 0))
            return;
        if (GameForm.IsNetMode())
            BuildWindow.DrawVeltaPoints(g);
        g.DrawFitted(rank_, 108, 37, -90, AppData.ColorBlack, Right);
        g.DrawFitted(Chip.name, 132, 37, 94, AppData.ColorBlack);
        g.ClipRect(4, 45, 232, 167, true);
        Game.DrawSeb(g, 4, 45, AppData.RSRES_COM2, Backdrop, 0, -1, -1);
        g.PopClip();
        g.DrawFittedBold("今回ｲﾍﾞﾝﾄ限定", 70, 178, 94, AppData.ColorBlack, AppData.ColorWhite, Centre);
        g.DrawFittedBold("設置数 1軒追加", 170, 178, 94, AppData.ColorBlack, AppData.ColorWhite, Centre);
        g.ClipRect(48, 48, PictureWidth, 104, true);
        Form.DrawWidthFitMapchipImage(g, 120, 146, Chip.id, PictureWidth, Centre | Graphics.ANCHOR_BOTTOM, false, 0);
        g.PopClip();
        Game.resCom_?.DrawNum(g, "×1", 120, 163, CountDigits, Centre | Graphics.ANCHOR_BOTTOM);
        SubForm.DrawButton(g, "", 71, 190, 94, GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_USER1, TouchOption.Create().Margin(10, 10, 10, 10));
        Game.DrawItemAmount(g, currency_, price_, 108, 194, Centre, CanPay ? AppData.RESCOM_SEB_NUM_BLUE : ShortDigits, false);
    }
}
