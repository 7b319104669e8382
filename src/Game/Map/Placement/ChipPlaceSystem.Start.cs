namespace Town;

/// <summary>Finds where the cursor waits when a kind has been chosen.</summary>
public partial class ChipPlaceSystem
{
    /// <summary>How far from the middle of the view it may wait, in cells.</summary>
    const int StartReach = 14;

    /// <summary>A place without a road is taken only where no other is in sight.</summary>
    const int NoRoad = 1 << 24;

    /// <summary>Puts the cursor on free ground beside a road, as near to the middle of the view as there is some. A building may turn for it.</summary>
    public void StartOnFreeGround(TownView form)
    {
        if (mapChipData_ is not { } chip)
            return;
        var place = FindStart(form, chip, dir_);
        if (chip.rotation != MapChipData.ROTATION_NONE)
        {
            var turned = FindStart(form, chip, TurnedDirection);
            if (turned.Distance < place.Distance)
                (place, dir_) = (turned, TurnedDirection);
        }
        if (place.Distance != int.MaxValue)
            form.SetCursor(place.X, place.Y);
    }

    /// <summary>The best free place for a kind that faces in a direction, in map pixels.</summary>
    (int Distance, int X, int Y) FindStart(TownView form, MapChipData chip, int dir)
    {
        int middleX = apdat_.GetSaveI(AppData.SAVEI_CURSOR_X);
        int middleY = apdat_.GetSaveI(AppData.SAVEI_CURSOR_Y);
        // The view moves with the cursor: what the player looks at has to stay in it.
        int wide = form.GetGameWidth() / 3;
        int high = form.GetGameHeight() / 3;
        var cell = Coordinate.IsometricToCellLocation(middleX, middleY, map_.stepX, map_.stepZ);
        var (middleXi, middleYi) = (cell.x, cell.y);
        var best = (Distance: int.MaxValue, X: middleX, Y: middleY);
        for (int yi = Math.Max(middleYi - StartReach, 0); yi <= middleYi + StartReach; yi++)
            for (int xi = Math.Max(middleXi - StartReach, 0); xi <= middleXi + StartReach; xi++)
            {
                var pixel = Coordinate.CellLocationToIsometric(xi, yi, map_.stepX, map_.stepZ);
                int dx = pixel.x - middleX, dy = pixel.y - middleY;
                int distance = dx * dx + 4 * dy * dy;
                if (Math.Abs(dx) > wide || Math.Abs(dy) > high || distance >= best.Distance || !IsFreeGround(chip, xi, yi, dir))
                    continue;
                if (!HasRoadBeside(chip, xi, yi, dir))
                    distance += NoRoad;
                if (distance < best.Distance)
                    best = (distance, pixel.x, pixel.y);
            }
        return best;
    }

    bool IsFreeGround(MapChipData chip, int xi, int yi, int dir)
    {
        int width = chip.GetSizeW(dir) * Math.Max(chip.unitWidth, 1);
        int height = chip.GetSizeH(dir) * Math.Max(chip.unitHeight, 1);
        for (int y = yi; y < yi + height; y++)
            for (int x = xi; x < xi + width; x++)
                if (!CheckPlace(x, y) || MapSystem.GetMapChipBuild(x, y) is not { hasMapChip: true, mapChip.data.type: MapChipData.TYPE_LAND or MapChipData.TYPE_WATER })
                    return false;
        return true;
    }

    bool HasRoadBeside(MapChipData chip, int xi, int yi, int dir)
    {
        int right = xi + chip.GetSizeW(dir) - 1;
        int bottom = yi + chip.GetSizeH(dir) - 1;
        return HasEntrance(chip) ? ConnectRoad(right, bottom, dir) : IsRoad(xi - 1, yi) || IsRoad(xi, yi - 1) || IsRoad(right + 1, bottom) || IsRoad(right, bottom + 1);

        static bool IsRoad(int x, int y) => MapSystem.GetMapChipBuild(x, y) is { hasMapChip: true, mapChip.data.IsRoad: true };
    }
}
