namespace Town;

/// <summary>The cells on which the player is about to place something, which of them can take it, and what it costs.</summary>
sealed class PlaceSelection
{
    static readonly List<Vector2D<int>> none_ = [];

    readonly List<bool> free_ = [];
    (int X, int Y, int Width, int Height, int Dir) area_;

    /// <summary>Row by row. A new list comes with every change, so whoever is given one may keep it.</summary>
    public List<Vector2D<int>> Cells { get; private set; } = none_;

    /// <summary>How many of the cells can take the chip.</summary>
    public int FreeCount { get; private set; }

    /// <summary>The price of the whole range; −1 until somebody asks.</summary>
    int rangePrice_ = -1;

    public bool IsFree(int index) => index < free_.Count && free_[index];

    public void Clear()
    {
        Cells = none_;
        free_.Clear();
        area_ = default;
        FreeCount = 0;
        rangePrice_ = -1;
    }

    public List<Vector2D<int>> Select(int x, int y, int width, int height, int dir)
    {
        if (Cells != none_ && area_ == (x, y, width, height, dir))
            return Cells;
        area_ = (x, y, width, height, dir);
        free_.Clear();
        rangePrice_ = -1;
        return Cells = CellUtil.GetRange(x, y, width, height, dir);
    }

    /// <summary>Looks at the ground anew.</summary>
    public void Check(MapChipData chip, int dir)
    {
        int old = FreeCount;
        FreeCount = 0;
        free_.Clear();
        foreach (var cell in Cells)
        {
            bool free = ChipPlaceSystem.CheckPlace(cell.x, cell.y, dir, chip, false, false);
            free_.Add(free);
            if (free)
                FreeCount++;
        }
        if (FreeCount != old)
            rangePrice_ = -1;
    }

    /// <summary>What the free cells of a range cost together. Those that are of the kind already cost nothing.</summary>
    public int GetRangePrice(MapChipData chip)
    {
        if (rangePrice_ != -1)
            return rangePrice_;

        long pieces = 0;
        if (chip.IsRoadWay)
        {
            var free = new List<Vector2D<int>>(FreeCount);
            for (int i = 0; i < Cells.Count; i++)
                if (IsFree(i))
                    free.Add(Cells[i]);
            pieces = ChipPlaceSystem.GetRoadWayValidQty(chip, free);
        }
        else
        {
            for (int i = 0; i < Cells.Count; i++)
                if (IsFree(i) && MapSystem.GetMapChip(Cells[i], false)?.mapChip.dataId != chip.id)
                    pieces++;
        }
        return rangePrice_ = (int)Math.Clamp(pieces * ChipPlaceSystem.GetSetCost(chip, true), 0, Math.Min(int.MaxValue, Math.Max(0, AppData.GetInstance().GetMoneyMax())));
    }
}
