namespace Town;

/// <summary>Carries a move out: the ground, the buildings, their residents, and what depends on the place.</summary>
public partial class ReplaceSystem
{
    const int PopFrames = 20;

    /// <summary>Moves the chosen building to the cursor; a building that stands there comes back to its place.</summary>
    void Move()
    {
        state_ = STATE_FIRST_SELECT;
        combiNavi_ = [];
        var source = mapChipData_!;
        var target = mapChipData2_!;
        int xs = endLocation_.x, ys = endLocation_.y, xd = endLocation2_.x, yd = endLocation2_.y;
        var srcChip = MapSystem.GetMapChipBuild(xs, ys)!;
        var dstChip = MapSystem.GetMapChipBuild(xd, yd)!;
        var srcRange = GetRange(endLocation_, source, srcDir_);
        // Free land is a single cell, but all that the building covers changes.
        var dstRange = GetRange(endLocation2_, target.category == MapChipData.CATEGORY_BUILDING ? target : source, dir_);
        var srcOwner = HumanSystem.GetHouseOwner(xs, ys);
        var dstOwner = HumanSystem.GetHouseOwner(xd, yd);

        var land = world.HasSystem(typeof(LandParameterSystem)) ? world.GetSystem<LandParameterSystem>() : null;
        land?.Leave(srcChip);
        land?.Leave(dstChip);
        int calcMode = land?.GetCalcMode() ?? 0;
        land?.SetCalcMode(LandParameterSystem.TROWN_CALC_MODE_DISABLE);
        List<Entity> srcList, dstList;
        try
        {
            LevelTheLand(xs, ys, srcRange);
            LevelTheLand(xd, yd, dstRange);
            PlaceGround(xd, yd, ConstructionSystem.BUILD_BASE_GROUND_ID, dstRange);
            ReplaceChip(srcChip, xd, yd, MapSystem.GetHeight(dstChip), dir_, srcOwner);
            if (dstChip != srcChip && EnableReplaceObjectFrom(target))
            {
                PlaceGround(xs, ys, ConstructionSystem.BUILD_BASE_GROUND_ID, srcRange);
                ReplaceChip(dstChip, xs, ys, MapSystem.GetHeight(srcChip), srcDir_, dstOwner);
            }
            srcList = ListChips(srcRange);
            dstList = ListChips(dstRange);
            Tell(srcList);
            Tell(dstList);
        }
        finally
        {
            land?.SetCalcMode(calcMode);
        }
        land?.ExeReplaceMapChips(srcList);
        land?.ExeReplaceMapChips(dstList);
        Array.Fill(cacheLandPrice[STATE_FIRST_SELECT], -1);
        Array.Fill(cacheLandPrice[STATE_SECOND_SELECT], -1);
        Refresh();
    }

    static void Tell(List<Entity> chips)
    {
        if (chips.Count == 0)
            return;
        world.Send(EventType.DestructMapChips, chips);
        world.Send(EventType.ReplaceMapChips, chips);
    }

    /// <summary>The ground of the cells, then what stands on it.</summary>
    static List<Entity> ListChips(List<Vector2D<int>> range)
    {
        var chips = new List<Entity>();
        foreach (var cell in range)
            if (MapSystem.GetMapChip(cell, false) is { } ground)
                chips.Add(ground);
        foreach (var cell in range)
            if (MapSystem.GetMapChipBuild(cell) is { } chip && !chips.Contains(chip))
                chips.Add(chip);
        return chips;
    }

    /// <summary>Clears cells without destroying what stood there, and lays fresh ground.</summary>
    static void LevelTheLand(int xi, int yi, List<Vector2D<int>> range)
    {
        MapSystem.RemoveChildren(range);
        foreach (var cell in range)
            if (MapSystem.GetMapChip(cell, false) is { } ground && ground.IsAlive())
                ground.RemoveMapChipRect();
        PlaceGround(xi, yi, ConstructionSystem.GetRandomChipId(0), range);
    }

    static void PlaceGround(int xi, int yi, int chipId, List<Vector2D<int>> range) =>
        ChipPlaceSystem.PlaceChip(xi, yi, 0, Data.mapChipData[chipId], range, false, true, false, -1, -1, false, ChipPlaceSystem.CONSUME_TYPE_NONE);

    /// <summary>Puts a building that stands nowhere on its new place, with its night picture and its residents.</summary>
    void ReplaceChip(Entity chip, int xi, int yi, int y, int dir, Entity? owner)
    {
        int w = mapChipData_!.GetSizeW(dir);
        int h = mapChipData_.GetSizeH(dir);
        var night = chip.cell.SearchChildHasNightMapChipOf(chip.mapChip.dataId);
        int oldKey = Put(chip, xi, yi, w, h, y, dir);
        Entity? first = null;
        for (int cy = yi; cy < yi + h; cy++)
            for (int cx = xi; cx < xi + w; cx++)
                if (MapSystem.GetMapChipBuild(map_, cx, cy) is { } ground && CellSystem.AddChild(ground, chip))
                    first ??= ground;
        chip.cell.parent = first;
        if (!chip.hasMapChipRect)
            chip.AddMapChipRect(xi, yi, w, h);
        world.Send(EventType.CellChange, chip, oldKey);
        if (night.IsAlive())
            world.Send(EventType.CellChange, night, Put(night, xi, yi, w, h, mapChipData_.height, dir));

        if (!owner.IsAlive())
            return;
        owner.human.myHouse = new(xi, yi);
        if (owner.human.engagement is { } partner && partner.IsAlive())
            partner.human.myHouse = new(xi, yi);
    }

    /// <summary>Moves a picture and lets it pop up. Returns the key of the cell that it leaves.</summary>
    int Put(Entity chip, int xi, int yi, int w, int h, int y, int dir)
    {
        var cell = chip.cell;
        int oldKey = CellSystem.GetCellKey(map_, cell.xi, cell.yi);
        // A building stands on its last cell.
        (cell.xi, cell.yi) = (xi + w - 1, yi + h - 1);
        (chip.position.x, chip.position.y, chip.position.z) = (cell.xi * map_.stepX, y, cell.yi * map_.stepZ);
        chip.seb.layer = MapSystem.GetDirSebLayer(dir);
        if (chip.direction is { } direction)
            direction.dir = dir;
        if (chip.mapChipRect is { } rect)
            (rect.xi, rect.yi, rect.width, rect.height) = (xi, yi, w, h);
        chip.RemoveModifyAnimation().AddModifyAnimation(ModifyAnimationComponent.Type.Pop, 0, 0, 0, 1, 0, 0, 0, PopFrames, 0, false);
        return oldKey;
    }
}
