namespace Town;

/// <summary>An offer of the shop in a small box: what it is, what it costs, and what is special about it today.</summary>
sealed class OfferBox
{
    public const int Width = 54, Height = 49;

    const int Box = 195, Present = 75, SaleMark = 206, CompleteMark = 217;
    const int VeltaPointFrame = 4, TicketIcon = 199, LastRank = 6;
    const int Weekday = 6, DayOfMonth = 5;

    static readonly int band_ = Graphics.GetColorOfRGB(48, 97, 199);

    readonly ShopPrice price_;
    readonly string value_;

    /// <summary>Until when it is offered; null without a limit.</summary>
    readonly string? limit_;

    readonly bool isOnSale_, isComplete_;

    public OfferBox(ShopData offer)
    {
        Offer = offer;
        price_ = new(offer);
        value_ = NumberTexts.Of(offer.GetSaleValue());
        limit_ = WriteLimit(offer);
        isOnSale_ = offer.saleDay.Length > 0 && Game.CheckTerm(offer.saleDay, false);
        isComplete_ = offer is { group: ShopData.GROUP_DISCOVER, effectType: ShopData.EFFECT_TYPE_INDUSTRY } && Array.TrueForAll(offer.facilityList, IsOwned);
    }

    static AppData Game => AppData.GetInstance();

    public ShopData Offer { get; }

    static bool IsOwned(int chip) => SpritePart.At(Data.mapChipData, chip) is not { } data || data.isFound && (data.GetStock() > 0 || BuildingSystem.GetBuildNum(chip) > 0);

    static string? WriteLimit(ShopData offer)
    {
        if (offer.weekTeam.Length == 0)
            return offer.eventOpen != -1 ? AppData.LT("ｲﾍﾞﾝﾄ期間限定") : null;
        string day = AppData.LT(AppData.WEEK_NAME[Game.GetRealDayOfWeek()]);
        return offer.weekTeam[0] switch
        {
            [Weekday, ..] => Language.LT("<0>限定", Language.Japanese() ? day[..^1] : day),
            [DayOfMonth, ..] => Language.LT("毎月<0>日限定", Game.GetRealDay()),
            _ => "",
        };
    }

    /// <summary>Whether a research looks for what this offer promises.</summary>
    bool IsRunning()
    {
        if (Offer.group != ShopData.GROUP_DISCOVER)
            return false;
        foreach (long[]? research in IndustyStackSystem.industyStackData_)
            if (research != null && research[IndustyStackSystem.INDUSTY_KEY_DATAID] == Offer.id)
                return true;
        return false;
    }

    /// <param name="listed">In the shop's list, where it is marked while it is new.</param>
    public void Draw(Graphics g, SubForm form, int x, int y, bool listed)
    {
        Game.DrawSeb(g, x, y, AppData.RSRES_COM, Box, Offer.group switch { ShopData.GROUP_OHTER => 2, ShopData.GROUP_BUY_VELTA_POINT => 3, _ => 0 }, -1, -1);
        if (Offer.costType != -1)
        {
            DrawPicture(g, form, x, y);
            if (limit_ != null)
            {
                g.FillRect(x, y + 9, Width, 8, band_);
                g.PushFont(7);
                g.DrawFitted(limit_, x + 2, y + 13, Width - 4, AppData.ColorWhite, Centre);
                g.PopFont();
            }
            if (isOnSale_)
                Game.DrawSeb(g, x + 2, y + 13, AppData.RSRES_COM, SaleMark, form.loopCounter_, -1, -1);
            price_.DrawIcon(g, x - 1, y + Height + 3);
            price_.DrawDigits(g, x + Width - 1, y + Height - 11, Right);
        }
        else if (Offer.effectType == ShopData.EFFECT_TYPE_BONUS_DIA)
        {
            if (Game.IsFirstExecEvent(GameForm.EventShopPictureTaken))
            {
                Game.DrawItemIcon(g, Data.itemData[ItemData.SPECIAL_ITEM_ID].resNum, x + (Width / 2), y + (Height / 2), Middle, 100);
                ShopPrice.DrawNumber(g, value_, x + Width - 3, y + Height - 11, Right);
            }
            else
            {
                // The reward is there once; pictures can be taken for ever.
                g.DrawFitted("撮影", x + 4, y + (Height / 2) + 3, Width - 8, AppData.ColorBlack, Centre);
            }
        }
        if (listed && Offer.isNew)
        {
            Offer.deleteNew_ = true;
            Game.resCom_?.DrawSebEx(g, x + 56, y + 14, NewMark, form.loopCounter_, 100, Right);
        }
        DrawName(g, x, y);
        if (listed && IsRunning())
        {
            g.PushRenderMode(Graphics.OP_ADD, 128, 127);
            Plate.Draw(g, x, y, Width, Height, AppData.ColorBlack);
            g.PopRenderMode();
        }
        if (isComplete_)
            Game.DrawSeb(g, x + 37, y + 20, AppData.RSRES_COM, CompleteMark, 0, -1, -1); // below the mark of the new, above the price
        if (Offer.IsDailyMax)
            Game.DrawSeb(g, x + 17, y + 17, AppData.RSRES_GAME, LevelLock, 0, -1, -1);
    }

    void DrawPicture(Graphics g, SubForm form, int x, int y)
    {
        int cx = x + (Width / 2), cy = y + (Height / 2);
        switch (Offer.effectType)
        {
            case ShopData.EFFECT_TYPE_FACILITY:
                g.ClipRect(x + 1, y + 1, Width - 2, Height - 2, true);
                form.DrawWidthFitMapchipImage(g, cx, y + Height - 2, Offer.facility1, Width - 4, Centre | Graphics.ANCHOR_BOTTOM, false, 0);
                g.PopClip();
                break;
            case ShopData.EFFECT_TYPE_BUY_ITEM:
                Game.DrawItemIcon(g, Data.itemData[Offer.effectItemId].resNum, cx, cy, Middle, 100);
                break;
            case ShopData.EFFECT_TYPE_BUY_VELTA_POINT:
                Game.GetResourceManager(AppData.RSRES_COM)?.DrawSebEx(g, cx - 16, y + 8, PointIcon, VeltaPointFrame, 200);
                break;
            case ShopData.EFFECT_TYPE_BUY_NET_TICKET:
                Game.GetResourceManager(AppData.RSRES_COM)?.DrawSebEx(g, cx - 20, y + 8, TicketIcon, 0, 200);
                break;
            default:
                int rank = Math.Clamp(Offer.dispRank, 0, LastRank);
                Game.DrawSebAnchor(g, cx, cy, AppData.RSRES_GAME, Present, rank, Middle, -1);
                Game.resCom_?.DrawSebEx(g, cx - 8, cy - 1, RankBadge, rank, 50);
                break;
        }
    }

    void DrawName(Graphics g, int x, int y)
    {
        if (Offer.group == ShopData.GROUP_BUY_VELTA_POINT)
        {
            ShopPrice.DrawNumber(g, value_, x + Width - 2, y + 3, Right);
            return;
        }
        if (Offer.effectType == ShopData.EFFECT_TYPE_FACILITY)
            Lib.FillAlpha(g, AppData.ColorWhite, x + 2, y + 1, Width - 4, 9, 176);
        g.PushFont(7);
        g.DrawFitted(Offer.name, x + 2, y + 5, Width - 4, AppData.ColorBlack, Offer.group == ShopData.GROUP_OHTER ? Centre : Left);
        g.PopFont();
    }
}
