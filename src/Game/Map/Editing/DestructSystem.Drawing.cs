namespace Town;

public partial class DestructSystem
{
    const int FirstPiece = 7;
    const int ChallengeSprite = 155;

    public override void Draw(Graphics g)
    {
        if (mapChipData_ is not { } chip)
            return;
        bool possible = CheckPlace(endLocation_);
        if (!Form.IsCatchingMapChip())
        {
            var (x, y) = ButtonPoint(endLocation_, chip);
            DrawKeyButton(g, x - 12, y, ConfirmFrame, Canvas.KEYID_SELECT, 5, possible);
            DrawEdgeButtons(g);
        }
        string question = AppData.LT(isRangeMode_ ? "どこまで撤去しますか?" : "何を撤去しますか?");
        DrawPanels(g, possible ? $"{question}\n{AppData.LT(chip.name)}" : question);
    }

    public override void DrawDynamic(Graphics g)
    {
        if (mapChipData_ is not { } selected)
            return;
        bool marked = false;
        foreach (var cell in GetRange())
        {
            if (MapSystem.GetMapChipBuild(map_, cell.x, cell.y) is not { hasMapChip: true } chip)
                continue;
            var (x, y) = MapPoint(cell.x, cell.y);
            if (CheckPlace(chip.cell.xi, chip.cell.yi))
            {
                marked = true;
                DrawMark(g, x, y - MapSystem.GetHeight(chip), isRangeMode_ && IsFirstPiece(chip.cell, selected) ? FirstPiece : Taken);
            }
            DrawMark(g, x, y - chip.mapChip.data.height, 0);
        }
        if (marked)
            DrawLabel(g);
    }

    bool IsFirstPiece(CellComponent cell, MapChipData chip) =>
        Covers(startLocation_.x, endLocation_.x, chip.sizeWidth * chip.unitWidth, cell.xi) && Covers(startLocation_.y, endLocation_.y, chip.sizeHeight * chip.unitHeight, cell.yi);

    static bool Covers(int start, int end, int size, int at) => end >= start ? start <= at && at < start + size : start - size < at && at <= start;

    void DrawLabel(Graphics g)
    {
        var (x, y) = MapPoint(endLocation_.x, endLocation_.y);
        if (MapSystem.GetMapChipBuild(endLocation_) is { hasMapChip: true } chip && chip.mapChip.data is { type: MapChipData.TYPE_OBSTACLE } data
            && data.getBuildingData() is { } building)
        {
            g.SetColor(Graphics.WHITE);
            g.DrawStringBoldLite(AppData.LT("挑戦する"), x, y, AppData.DEF_COLOR_BLACK, Graphics.ANCHOR_CENTER);
            DrawRemoval(g, chip, building, x, y);
            return;
        }
        DrawPrice(g, price_, x, y);
    }

    /// <summary>What the removal of an obstacle costs, over the obstacle.</summary>
    internal static void DrawRemoval(Graphics g, Entity obstacle, BuildingData building, int x, int y)
    {
        apdat_.DrawSeb(g, x, y - 25, AppData.RSRES_GAME, ChallengeSprite, 0, -1, -1);
        apdat_.DrawItemAmount(g, building.GetDestructCostItemId(), building.GetDestructCost(obstacle.cell.xi, obstacle.cell.yi), x - 2, y - 55,
            Graphics.ANCHOR_CENTER, AppData.RESCOM_SEB_NUM_BLUE, false);
        g.DrawString(AppData.LT("撤去する"), x, y - 67, Graphics.ANCHOR_CENTER, AppData.DEF_COLOR_BLACK);
    }
}
