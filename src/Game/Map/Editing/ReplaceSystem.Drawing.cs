namespace Town;

public partial class ReplaceSystem
{
    const int TurnFrame = 3;
    const int Chosen = 5, Frame = 1, EffectArea = 3;
    const int ArrowSprite = 55;
    const int CombinationSprite = 105;

    public override void Draw(Graphics g)
    {
        bool first = state_ == STATE_FIRST_SELECT;
        if (!Form.IsCatchingMapChip())
        {
            if (mapChipData_ != null && GetMapChipData() != null)
                DrawSelectionButtons(g, first, mapChipData_);
            DrawEdgeButtons(g);
        }
        string question = AppData.LT(first ? "何を移動しますか?" : "どこへ移動しますか?");
        DrawPanels(g, apdat_.IsEnabledGoldPass() ? question : $"{question}\n{Language.LT("きょうはあと<0>回です", MovesLeft)}");
    }

    void DrawSelectionButtons(Graphics g, bool first, MapChipData source)
    {
        var (x, y) = ButtonPoint(GetEndLocation(), source);
        DrawKeyButton(g, x - 56, y, LeaveFrame, Canvas.KEYID_SOFT2, 10, true);
        DrawKeyButton(g, x - 12, y, ConfirmFrame, Canvas.KEYID_SELECT, 5, first ? CheckReplaceSource(endLocation_.x, endLocation_.y) : CheckReplace());
        DrawKeyButton(g, x + 32, y, TurnFrame, Canvas.KEYID_USER1, 10, !first && source.rotation != MapChipData.ROTATION_NONE);
        if (!first || apdat_.IsEnabledGoldPass())
            return;
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBoldLite(Language.LT("あと<0>回", MovesLeft), x, y + 27, AppData.ColorBlack, Graphics.ANCHOR_CENTER);
    }

    public override void DrawDynamic(Graphics g)
    {
        if (mapChipData_ is not { } source)
            return;
        if (state_ == STATE_FIRST_SELECT)
        {
            foreach (var cell in GetRange(endLocation_, source, dir_))
                if (MapSystem.GetMapChipBuild(cell) is { hasMapChip: true } chip)
                    DrawMarks(g, cell, chip, CheckReplaceSource(chip.cell.xi, chip.cell.yi) ? Free : Taken);
        }
        else
        {
            foreach (var cell in GetRange(endLocation_, source, srcDir_))
                if (MapSystem.GetMapChipBuild(cell) is { hasMapChip: true } chip)
                    DrawMarks(g, cell, chip, Chosen);
            DrawDestination(g, source);
        }
        foreach (var (cell, value) in combiNavi_)
        {
            var (x, y) = MapPoint(cell.x, cell.y);
            apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME2, CombinationSprite, value == 1 ? 1 : 0, -1, -1);
        }
    }

    void DrawMarks(Graphics g, Vector2D<int> cell, Entity chip, int mark)
    {
        var (x, y) = MapPoint(cell.x, cell.y);
        DrawMark(g, x, y - MapSystem.GetHeight(chip), mark);
        DrawMark(g, x, y - chip.mapChip.data.height, Frame);
    }

    void DrawDestination(Graphics g, MapChipData source)
    {
        bool possible = CheckReplace();
        bool whole = true;
        var cells = GetRange(endLocation2_, source, dir_);
        foreach (var cell in cells)
        {
            whole &= CheckReplaceDestination(cell.x, cell.y, dir_, source);
            if (MapSystem.GetMapChipBuild(cell) is { hasMapChip: true } chip)
                DrawMarks(g, cell, chip, possible ? Free : Taken);
        }
        int x = endLocation2_.x + source.GetSizeW(dir_) - 1;
        int y = endLocation2_.y + source.GetSizeH(dir_) - 1;
        bool turns = source.rotation != MapChipData.ROTATION_NONE;
        bool road = turns && DrawArrows(g, source, x, y);
        if (possible && whole)
            DrawPreview(g, source, x, y, turns ? dir_ : -1);
        if (possible && !road && ChipPlaceSystem.HasEntrance(source))
            BuildingSystem.DrawNoWayFukidashi(g, endLocation2_.x, endLocation2_.y, dir_, frame_, source);
    }

    /// <summary>Arrows at the cells before the entrance; true when one of them is a road.</summary>
    bool DrawArrows(Graphics g, MapChipData source, int lastX, int lastY)
    {
        bool found = false;
        for (int i = 0; i < source.sizeWidth; i++)
        {
            var (xi, yi) = dir_ switch
            {
                Direction.UP => (lastX - i, lastY - source.sizeHeight),
                Direction.RIGHT => (lastX + 1, lastY - i),
                Direction.DOWN => (lastX - i, lastY + 1),
                _ => (lastX - source.sizeHeight, lastY - i),
            };
            bool road = MapSystem.GetMapChipBuild(map_, xi, yi) is { hasMapChip: true } chip && chip.mapChip.data.IsRoad;
            found |= road;
            var (x, y) = MapPoint(xi, yi);
            apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME2, ArrowSprite, dir_, -1, road ? 1 : 0);
        }
        return found;
    }

    /// <summary>The building as it would stand there, what it would affect, and the price.</summary>
    void DrawPreview(Graphics g, MapChipData source, int lastX, int lastY, int dir)
    {
        if (source.hasBuildingData())
            foreach (var offset in ChipPlaceSystem.GetRhombusArea(source, dir, -1))
            {
                var (areaX, areaY) = MapPoint(endLocation2_.x + offset.x, endLocation2_.y + offset.y);
                DrawMark(g, areaX, areaY, EffectArea);
            }
        var (x, y) = MapPoint(lastX, lastY);
        g.SetRenderMode(Graphics.OP_ADD, 128);
        apdat_.GetResourceManager(source.GetResource())?.DrawSebImg(g, x, y - MapSystem.GetHeight(MapSystem.GetMapChip(map_, lastX, lastY, false)), source.seb, 0,
            MapSystem.GetDirImgId(source.id, dir), Math.Max(0, MapSystem.GetDirSebLayer(dir)), 100, ResourceManagerExtension.TopLeft);
        g.SetRenderMode();
        DrawPrice(g, GetReplaceCost(source), x, y);
    }
}
