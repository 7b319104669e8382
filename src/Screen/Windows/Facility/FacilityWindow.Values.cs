/*
 * Draws the window's first page in one of four layouts, which DrawValues picks from the town mode,
 * the chip's type and its building record. The layouts share small helpers for prices, picture,
 * rank and closing text. Figures come from the placed building's parameters where it has them and
 * otherwise from the chip, so the same code serves a kind that isn't placed, with building null.
 * The drawing reads Chip, extraPrice_ and the form's selection, which must be set before Draw
 * runs.
 */
namespace Town;

// The first page: prices, profit, a picture, and what the building needs for its next level.
public sealed partial class FacilityWindow
{
    const int PresentGauge = 220, PointDigits = 2, LevelUpItem = 33;

    static readonly int skyTop_ = Rgb(214, 239, 252), skyBottom_ = Rgb(173, 226, 253);
    static readonly int profitBox_ = Rgb(255, 250, 203), presentBox_ = Rgb(236, 243, 125);

    /// <summary>
    /// levelLine_ gets its function in the constructor, because WriteLevelLine is an instance
    /// method and a field initializer can't use one.
    /// </summary>
    readonly KeptText levelLine_, stock_ = new(static value => Language.LT("×<0>", value)!);

    static int Rgb(int r, int g, int b) => Graphics.GetColorOfRGB(r, g, b);

    /// <summary>Homes and ports never rise by visits, and use no items.</summary>
    bool HasLevels => Chip.getBuildingData() is { levelupVisit: > 0 };

    /// <summary>
    /// The order of the tests matters: the net town's layout wins over the chip's type, and an
    /// office wins over its action type. A null record matches neither pattern for a sight, so it
    /// ends in DrawShop, which has to cope with null, while DrawSight can count on a record.
    /// </summary>
    void DrawValues(Graphics g, Entity? building)
    {
        SubForm.DrawWndBox(g, 3);
        var record = Chip.getBuildingData();
        if (InNetTown)
            DrawNetTownValues(g, building, record);
        else if (Chip.type == MapChipData.TYPE_OFFICE)
            DrawOffice(g, building, record);
        else if (record is { actionType: BuildingData.ACTION_TYPE_NONE } or { actionType: BuildingData.ACTION_TYPE_CHAT, levelupVisit: <= 0 })
            DrawSight(g, building, record);
        else
            DrawShop(g, building, record);
    }

    void DrawPrices(Graphics g, Entity? building, BuildingData? record)
    {
        if (record != null)
        {
            g.DrawString(Word("商品価格"), 120, 31, Left, AppData.ColorBlue);
            // The building's own price comes first and the chip's price is the fallback; the
            // surcharge that Init worked out is added to either. A price of 300 with 20 extra is
            // written as 320.
            int price = Find(building, Param.BuyPrice)?.value ?? Chip.GetProductPrice();
            g.DrawString(productPrice_.Of(price + extraPrice_), 226, 31, Right, AppData.ColorBlack);
        }
        g.DrawString(Word("地価"), 18, 31, Left, AppData.ColorBlue);
        g.DrawString(LandPriceOf(building), 112, 31, Right, AppData.ColorBlack);
    }

    string LandPriceOf(Entity? building) => landPrice_.Of(Find(building, Param.LandPrices)?.value ?? Chip.GetLandPrice());

    internal static string Word(string text) => EventMapData.ConvEvantMapWord(AppData.LT(text));

    void DrawWidePicture(Graphics g)
    {
        Plate.Draw(g, 17, 49, 206, 72, skyTop_, skyBottom_);
        // The clip lies inside the plate's edge, so a wide picture can't paint over the frame. It
        // has to be popped again, or the texts drawn later would be cut off too.
        g.ClipRect(18, 50, 203, 69, true);
        Form.DrawWidthFitMapchipImage(g, 120, 120, Chip.id, 205, OnGround, false, 0, 68);
        g.PopClip();
    }

    void DrawRank(Graphics g, BuildingData? record, int x, int y)
    {
        if (record != null)
            Game.GetResourceManager(AppData.RSRES_COM2)?.DrawSebEx(g, x, y, RankBadge, record.rank, 50);
    }

    void DrawClosingLine(Graphics g) => g.DrawString(Chip.text, Form.winW_ / 2, 196, Centre, AppData.ColorDarkGray);

    void DrawNetTownValues(Graphics g, Entity? building, BuildingData? record)
    {
        DrawPrices(g, building, record);
        DrawWidePicture(g);
        if (building != null)
        {
            if (building.hasOwnerPlayer)
                g.DrawString(Language.LT("<0>さんの施設", building.ownerPlayer.name)!, 120, 132, Centre, AppData.ColorBlack);
            DrawLandPrime(g, Find(building, Param.Prime)?.value ?? 0, 120, 60);
            // With no event running the left side is null, which also differs from true, so the
            // points are left out only during a battle event.
            if (NetTownSystem.nowEvent?.IsBattleEvent() != true)
            {
                Game.DrawSeb(g, 98, 143, AppData.RSRES_COM, AppData.RESCOM_SEB_NET_POINT_ICON, 1, -1, -1);
                Game.resNum_?.DrawNum(g, MapChipData.GetNetTownPoint(building), 122, 152, PointDigits, ResourceManagerExtension.TopLeft, 0, 25, -1, true);
            }
        }
        g.DrawString(AppData.LT("地価と商品価格が高いほど多く入手"), 120, 168, Centre, AppData.ColorGray);
        DrawClosingLine(g);
    }

    void DrawLandPriceAlone(Graphics g, Entity? building)
    {
        g.DrawString(Word("地価"), 85, 31, Centre, AppData.ColorBlue);
        g.DrawString(LandPriceOf(building), 155, 31, Centre, AppData.ColorBlack);
    }

    void DrawOffice(Graphics g, Entity? building, BuildingData? record)
    {
        DrawLandPriceAlone(g, building);
        DrawWidePicture(g);
        DrawRank(g, record, 20, 51);
        g.DrawString(AppData.LT("周囲にお店が多いと"), 120, 136, Centre, AppData.ColorBlack);
        g.DrawString(AppData.LT("たまにアイテムが手に入ります。"), 120, 152, Centre, AppData.ColorBlack);
        // A missing parameter is null and fails this test just as 0 does, so the pay bonus and the
        // plate appear only for a positive prime.
        if (Find(building, Param.Prime)?.value is > 0 and var prime)
        {
            g.DrawString(Language.LT("<0>ﾎﾞｰﾅｽ", SubForm.GetPrimeName(prime))!, 85, 168, Centre, AppData.ColorBlue);
            g.DrawString(Language.LT("給与 +<0>", AppData.YEN(FacilityBonuses.OfPrime(prime)))!, 155, 168, Centre, AppData.ColorBlack);
            DrawLandPrime(g, prime, 120, 60);
        }
        DrawClosingLine(g);
    }

    /// <summary>The page of a sight, which nobody enters.</summary>
    void DrawSight(Graphics g, Entity? building, BuildingData record)
    {
        DrawLandPriceAlone(g, building);
        DrawWidePicture(g);
        DrawRank(g, record, 20, 51);
        g.DrawFitted(Chip.text, 18, 150, 204, AppData.ColorBlack, Centre);
        // The button sends the code of soft key 2, so a touch arrives as that key.
        Form.DrawButton3(g, AppData.LT("閉じる"), 71, 190, 166, AppData.ColorBlack, GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_SOFT2,
            TouchOption.Create().Margin(10, 10, 10, 10), 0, 0);
    }

    void DrawShop(Graphics g, Entity? building, BuildingData? record)
    {
        DrawPrices(g, building, record);
        // Without levels there are no slots or level lines to draw below, so the profit box and
        // the picture take that room as well: 138 high instead of 72.
        int height = HasLevels ? 72 : 138;
        DrawProfit(g, building, height);
        // The present's plate lies inside the profit box, so it must be drawn after it.
        DrawPresent(g, record);
        DrawPicture(g, building, record, height);
        g.PushFont(10);
        if (record != null && HasLevels)
            DrawLevel(g, building, record);
        else
            DrawClosingLine(g);
        g.PopFont();
    }

    void DrawLevel(Graphics g, Entity? building, BuildingData record)
    {
        DrawSlots(g, building, record);
        // The value is the number of visits still missing: 12 of 20 gives 8. It can be 0 or less,
        // for which WriteLevelLine has texts of its own.
        g.DrawString(levelLine_.Of(record.GetNextExp(Chip.level_) - Chip.exp_), Form.winW_ / 2, 176, Centre, AppData.ColorDarkGray);
        // The cast to uint checks both ends at once: Init sets select3_ to -1, which becomes
        // 4294967295 and so fails the length test. The hint replaces the chip's text only while
        // the chosen slot's entry is false.
        bool hints = record.equipSlotOpen_ is { } slots && (uint)Form.select3_ < (uint)slots.Length && !slots[Form.select3_];
        g.DrawString(hints ? AppData.LT("アイテムスロットを開放します") : Chip.text, Form.winW_ / 2, 196, Centre, AppData.ColorDarkGray);
        if (building != null)
            DrawLevelUpButton(g);
    }

    void DrawProfit(Graphics g, Entity? building, int height)
    {
        Plate.Draw(g, 126, 49, 97, height, profitBox_);
        g.DrawString(AppData.LT("年利益"), 129, 55, Left, AppData.ColorBlue);
        int profit = Find(building, Param.YearlyProfit)?.value ?? 0;
        // A kind that isn't placed has no yearly profit, so it shows dashes instead of 0. A profit
        // of exactly 0 stays black.
        g.DrawString(building == null ? "--" : profit_.Of(profit), 219, 55, Right, profit < 0 ? AppData.ColorRed : AppData.ColorBlack);
        g.DrawString(Word("人気"), 129, 71, Left, AppData.ColorBlue);
        g.DrawString(NumberTexts.Of(Find(building, Param.Popularity)?.value ?? Chip.GetPopValue()), 219, 71, Right, AppData.ColorBlack);
    }

    /// <summary>Some visitors get something to take home.</summary>
    void DrawPresent(Graphics g, BuildingData? record)
    {
        // A null record and a negative id both end here, while 0 is a valid id. Past this point
        // record can't be null.
        if (record?.GetTreasureId() is not (>= 0 and var treasure))
            return;
        Plate.Draw(g, 128, 85, 93, 34, presentBox_);
        g.PushFont(10);
        TextLayout.Draw(g, Language.LT("<0>の人に", BuildingData.GetTreasureCondText(record.treasureCondType, record.treasureCondValue))!, 129, 87, 91, 14,
            AppData.ColorBlack, 0, Middle, false);
        string present = AppData.LT("ﾌﾟﾚｾﾞﾝﾄ中!");
        g.DrawString(present, 174, 107, Centre, AppData.ColorBlack);
        // The icon's right edge ends 2 pixels before the centred text: a text 60 wide starts at
        // 144, and the icon ends at 142.
        Game.DrawTreasureIcon(g, treasure, 172 - g.StringWidth(present) / 2, 105, Right);
        g.PopFont();
    }

    void DrawPicture(Graphics g, Entity? building, BuildingData? record, int height)
    {
        Plate.Draw(g, 17, 49, 108, height, skyTop_, skyBottom_);
        g.ClipRect(18, 50, 106, height - 2, true);
        // The foot of the picture is 3 pixels above the plate's lower edge: a height of 72 puts it
        // at 118 and the edge at 121.
        Form.DrawWidthFitMapchipImage(g, 71, height + 46, Chip.id, 108, OnGround, false, 0, height - 6);
        g.PopClip();
        if (Chip.IsIndustry() && Chip.IsLockShopLevel())
        {
            Game.DrawSebAnchor(g, 71, 85, AppData.RSRES_GAME, LevelLock, OnGround);
            g.PushFont(10);
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBold(AppData.LT("レベルロック中"), 71, 85, AppData.ColorBlack, Centre);
            g.PopFont();
        }
        // value1_ and value2_ are the map cell, as in FindBuilding. The owner stands on the
        // picture's ground line and is drawn after the clip is popped, so the plate's edge doesn't
        // cut the figure.
        if (building != null && Chip.type == MapChipData.TYPE_HOUSE && HumanSystem.GetHouseOwner(Form.value1_, Form.value2_) is { } owner)
            Game.DrawHuman(g, 32, height + 46, 1, Form.loopCounter_, owner.human.GetChara(), 0, 100, -1, -1, -1, false);
        DrawRank(g, record, 18, 50);
        if (building == null || record == null)
            return;
        DrawLandPrime(g, Find(building, Param.Prime)?.value ?? 0, 72, 60);
        if (record.discoverType == BuildingData.DISCOVER_TYPE_NET_TICKET)
            DrawTicketGauge(g, Math.Clamp(Find(building, Param.DiscoverCount)?.rate ?? 0, 0, 100));
    }

    /// <summary>It fills until the next ticket is found.</summary>
    void DrawTicketGauge(Graphics g, int percent)
    {
        // The second strip lies over the first from x 94 and narrows from the right as percent
        // grows: 0 gives a width of 28, 50 gives (2800 - 1400) / 100 = 14, and 100 gives 0.
        // Percent must stay within 0 to 100, which the caller's clamp ensures.
        var gauge = SpritePart.FindImage(Game.resGame_, PresentGauge);
        g.DrawImage(gauge, 74, 106, 0, 0, 50, 14);
        g.DrawImage(gauge, 94, 106, 20, 14, (2800 - 28 * percent) / 100, 14);
    }

    /// <param name="rest">Visits to the next level.</param>
    string WriteLevelLine(long rest)
    {
        // The order decides what is said: a lock hides the count whatever rest is, then comes a
        // level that is due or at its limit, and only a rest of 1 or more is written as a number.
        if (Chip.IsIndustry() && Chip.IsLockShopLevel())
            return AppData.LT("同じ施設を研究発見でロック解除されます");
        if (rest < 1)
            return AppData.LT(Chip.level_ < MapChipData.GetMaxChipLevel() ? "ﾚﾍﾞﾙｱｯﾌﾟできます!" : "ﾚﾍﾞﾙ上限に達しています");
        var record = Chip.getBuildingData()!;
        // Age and gender are named only where the record narrows them, with a joining word if both
        // are there. If neither is, the general word for customers stands in.
        string visitors = record.targetAge == BuildingData.TARGET_AGE_ALL ? "" : CharaData.GetAgeName(record.targetAge);
        if (record.targetGender != BuildingData.TARGET_GENDER_ALL)
            visitors += (visitors.Length > 0 ? AppData.LT("の") : "") + CharaData.GetGenderName(record.targetGender, true);
        if (visitors.Length == 0)
            visitors = AppData.LT("お客さん");
        // Both values travel in one string with a tab between them, the visitors for <0> and the
        // rest for <1>.
        return Language.LT("<0>が<1>回利用でﾚﾍﾞﾙｱｯﾌﾟ", $"{visitors}\t{rest}")!;
    }

    void DrawLevelUpButton(Graphics g)
    {
        var item = SpritePart.At(Data.itemData, LevelUpItem);
        // A missing item counts as a stock of 0. The strip carries the USER2 key, which
        // UpdateBuilding answers with OfferLevelUp.
        Form.DrawItemStrip(g, AppData.LT("施設をﾚﾍﾞﾙｱｯﾌﾟさせよう!"), item, stock_.Of(item?.stock_ ?? 0), Canvas.KEYID_USER2);
    }
}
