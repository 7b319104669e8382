namespace Town;

/// <summary>The buttons and texts around the map while something is being placed.</summary>
public partial class ChipPlaceSystem
{
    const int RoundButtons = 13;
    const int AlphaButton = 69;
    const int LargeButtons = 110;
    const int HandFrames = 14;
    const int WideButton = 201;
    const int PointIcon = 228;
    const int Digits = 78;
    const int RedDigits = 111;

    const int RowHeight = 24;
    const int LowestRow = 104;
    const int HighestRow = 74;

    /// <summary>What the adviser says, and about what.</summary>
    string caption_ = "";

    (int Chip, int Number, bool IsInStock, bool IsRange, bool TellsStars) captionKey_ = (-1, 0, false, false, false);

    /// <summary>How long each of two texts stands before the other takes its place.</summary>
    const int TextSteps = 80;

    public void Draw(Graphics g)
    {
        if (mapChipData_ is not { } chip || apdat_.frmGame_ is not { } form)
            return;
        bool net = TownView.IsNetMode();
        bool unlimited = chip.Check(MapChipData.FLAG_HAVE_NO_LIMIT);
        int built = BuildingSystem.GetBuildNum(chip.id);
        int stock = net ? unlimited ? 0 : NetTownSystem.GetNetTownBuildingNum(chip.id, -99) : chip.stock_;
        int units = Math.Max(chip.unitWidth * chip.unitHeight, 1);
        bool placable = selection_.FreeCount >= units * chip.sizeWidth * chip.sizeHeight && selection_.FreeCount % units == 0
            && chip.IsEnableSamBuilding(built) && (net || unlimited || stock > 0) && !IsTooLarge(chip);

        var row = FindRow(form);
        DrawButtons(g, placable, chip.rotation != MapChipData.ROTATION_NONE, chip.Check(MapChipData.FLAG_DETAIL_INFO), row.X, row.Y);
        if (!unlimited)
            apdat_.DrawNumImage(g, Language.LT("×<0>", stock)!, stock < 1 ? RedDigits : Digits, row.X - 12, row.Y + RowHeight, Graphics.ANCHOR_LEFT, false, 100);

        bool unusable = chip.type is MapChipData.TYPE_PLANT or MapChipData.TYPE_BUILDING or MapChipData.TYPE_OFFICE && chip.getBuildingData() is { actionType: 0 };
        PopUpSystem.DrawComment(g, GetCaption(chip, built, unlimited || stock > 0), EventCommands.COM_CHARA_ASSIST, frame_, 0, unusable ? AppData.LT("利用不可") : "");
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBoldFast(Language.LT("現在工事 <0>/<1>軒", $"{BuildingSystem.GetCurrentConstructCount()}\t{BuildingSystem.GetCurrentConstructMax()}")!, 5, 52, AppData.ColorBlack, 0);
        g.PushOrigin(0, g.GetOriginY(), false);
        apdat_.frmGame_?.DrawStatus(g);
        g.PopOrigin();
    }

    /// <summary>Below what is placed, or above it near the lower edge. While the mouse leads, the buttons wait beside the large one, or nobody could reach them.</summary>
    (int X, int Y) FindRow(TownView form)
    {
        if (mouse_.IsLeading)
            return (view_.GetGameWidth() - 109, view_.GetGameHeight() - (CanSellBuilding(mapChipData_!) && apdat_.IsPortrait() ? 115 : 75));
        var chip = mapChipData_!;
        var pixel = PixelOf(endLocation_.x, endLocation_.y, form);
        int depth = (Math.Min(chip.sizeWidth, chip.sizeHeight) - 1) * map_.stepZ;
        int x = form.scale_ * pixel.X / 100;
        int y = form.scale_ * (pixel.Y + depth) / 100 + map_.stepZ;
        if (y + map_.stepZ > view_.GetGameHeight() - LowestRow)
            y = form.scale_ * (pixel.Y - depth) / 100 - map_.stepZ;
        return (x, Math.Max(y, HighestRow));
    }

    void DrawButtons(Graphics g, bool placable, bool rotatable, bool detail, int x, int y)
    {
        int width = view_.GetGameWidth();
        int height = view_.GetGameHeight();
        DrawButton(g, x - 56, y, RoundButtons, 1, Canvas.KEYID_USER5, detail, 10);
        // The small one places a single piece, the large one begins a row of them.
        DrawButton(g, x - 12, y, RoundButtons, 0, IsRangeChip(mapChipData_!) ? Canvas.KEYID_USER3 : Canvas.KEYID_SELECT, placable, 5);
        DrawButton(g, x + 32, y, RoundButtons, 3, Canvas.KEYID_USER1, rotatable, 10);
        DrawButton(g, width - 45, height - 85, LargeButtons, 1, Canvas.KEYID_SELECT, scale: 50);
        DrawButton(g, 0, height - 85, LargeButtons, 0, Canvas.KEYID_USER2, scale: 50);
        DrawButton(g, width - 24, 51, RoundButtons, 2, Canvas.KEYID_SOFT2);
        DrawButton(g, 10, 10, AlphaButton, apdat_.chipPlaceAlphaMode_, Canvas.KEYID_USER4);
        if (frame_ <= HandFrames)
            apdat_.DrawSeb(g, 52, 26, AppData.RSRES_COM, AppData.RESCOM_SEB_FINGER_R, frame_, -1, -1);
        if (CanSellBuilding(mapChipData_!))
            DrawSaleButton(g, mapChipData_!.getBuildingData()!.rank, width, height);
    }

    static void DrawButton(Graphics g, int x, int y, int sprite, int frame, int key, bool enabled = true, int margin = 0, int scale = 100)
    {
        if (!enabled)
            g.SetRenderMode(Graphics.OP_REPL, 128, 128);
        var option = margin > 0 ? TouchOption.Create().Margin(margin, margin, margin, margin) : null;
        apdat_.resGame_?.DrawTouchButton(g, GameView.ID_KEYCLICK, x, y, sprite, frame, key, Graphics.ANCHOR_LEFT, false, option, scale);
        if (!enabled)
            g.SetRenderMode();
    }

    static void DrawSaleButton(Graphics g, int rank, int width, int height)
    {
        bool portrait = apdat_.IsPortrait();
        int x = portrait ? (width - 132) / 2 : (width - 319) / 2 + 43;
        int y = portrait ? height - 78 : 10;
        apdat_.resCom_?.DrawTouchButton(g, GameView.ID_KEYCLICK, x, y, WideButton, 0, Canvas.KEYID_USER6, ResourceManagerExtension.TopLeft, false,
            TouchOption.Create(TouchOption.FLAG_MAX_PRIORITY), 100);
        string points = Language.LT("<0>ptで売却", Define.SELLING_BUILDING_VELTA_POINTS[rank])!;
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBoldFast(Language.LT("<0>軒", SoldAtOnce)!, x + 8, y + 16, AppData.ColorBlack, Graphics.ANCHOR_MIDDLE);
        g.DrawStringBoldFast(points, x + 124, y + 16, AppData.ColorBlack, Graphics.ANCHOR_RIGHT | Graphics.ANCHOR_MIDDLE);
        apdat_.DrawSebAnchor(g, x + 122 - g.StringWidth(points), y + 16, AppData.RSRES_COM, PointIcon, Graphics.ANCHOR_RIGHT | Graphics.ANCHOR_MIDDLE);
    }

    string GetCaption(MapChipData chip, int built, bool inStock)
    {
        bool stars = combiNavi_.Count > 0 && !isRangeMode_ && frame_ / TextSteps % 2 == 1;
        var key = (chip.id, built, inStock, isRangeMode_, stars);
        if (captionKey_ == key)
            return caption_;
        captionKey_ = key;
        if (inStock && stars)
            return caption_ = $"{AppData.LT(chip.name)}<br>{AppData.LT("★のとなりで、専門街になるかも")}";
        return caption_ = inStock ? MakeCaption(chip, built + 1) : Language.LT("<co=f02020><0>を<br>所持していません</co>", chip.name)!;
    }

    static string MakeCaption(MapChipData chip, int number)
    {
        if (TownView.IsNetMode())
        {
            string free = Language.LT("<0> <co=2020ff><1></co>軒目", $"{chip.name}\t{number}") + AppData.LT("<br>無料です");
            return chip.Check(MapChipData.FLAG_RANGE_SELECT) ? $"{free} {Language.LT("1回<0>マスまで", RANGE_SELECT_NUM_MAX)}" : free;
        }
        if (IsRangeChip(chip))
            return AppData.LT(chip.name) + (isRangeMode_ ? AppData.LT("<br>どこまで敷きますか") : $"<br>{AppData.LT(chip.text)}");
        if (chip.type is not (MapChipData.TYPE_OFFICE or MapChipData.TYPE_BUILDING))
            return Language.LT("<0> <co=2020ff><1></co>軒目", $"{chip.name}\t{number}") + $"<br>{AppData.LT(chip.text)}";
        int most = BuildingData.GetMaxSamBuilding();
        return Language.LT(number <= most ? "<0> <co=2020ff><1>/<2></co>軒目" : "<0> <co=f02020><1>/<2></co>軒目", $"{chip.name}\t{number}\t{most}") + $"<br>{AppData.LT(chip.text)}";
    }
}
