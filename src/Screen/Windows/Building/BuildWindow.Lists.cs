namespace Town;

// What stands on which tab, and in which order.
public sealed partial class BuildWindow
{
    const int BuiltLater = 100_000;
    const int UnlimitedLater = 1_000_000;
    const int OutOfStockLast = 10_000_000;

    const int ListMargin = 106;
    const int RowHeight = 75;
    const int BoxWidth = 102;
    const int WideBoxWidth = 211;
    const int ColumnSpace = 6;

    /// <summary>Tabs that hold something new.</summary>
    readonly bool[] newTabs_ = new bool[MapChipData.LISTGROUP_END];

    void Count() => placed_ = GameForm.IsNetMode() ? CountOwnArea() : BuildingSystem.GetBuildNums();

    /// <summary>Only when the window opens: the order shall not change under the player's hand.</summary>
    void ListChips()
    {
        var tabs = new List<int>[MapChipData.LISTGROUP_END];
        for (int i = 0; i < tabs.Length; i++)
            tabs[i] = [];
        Array.Clear(newTabs_);
        bool netTown = GameForm.IsNetMode();
        foreach (var chip in Data.mapChipData)
        {
            if (chip is null or { id: < 0 } || (uint)chip.listGroup >= (uint)tabs.Length || !chip.Check(MapChipData.FLAG_PLACABLE)
                || !(netTown ? IsOfferedInNetTown(chip) : chip.isFound && !chip.Check(MapChipData.FLAG_EX_NET_TOWN_CHIP)))
            {
                continue;
            }
            tabs[chip.listGroup].Add(chip.id);
            newTabs_[chip.listGroup] |= IsNew(chip);
        }
        // Ascending by the negated key, so that equal ones keep the order of their ids.
        for (int i = 0; i < tabs.Length; i++)
            tabs[i] = [.. tabs[i].OrderBy(id => -GetSortKey(Data.mapChipData[id]))];
        if (netTown)
            AddSubway(tabs[MapChipData.LISTGROUP_ENVIRONMENT]);
        Form.aryList_ = tabs;
    }

    /// <summary>First what has never been placed, then what stands already, then what there is always enough of, at last what can't be had.</summary>
    int GetSortKey(MapChipData chip)
    {
        if (GetAvailable(chip) >= 1)
            return chip.orderNum - (placed_[chip.id] >= 1 ? BuiltLater : 0);
        bool isUnlimited = !GameForm.IsNetMode() && chip.Check(MapChipData.FLAG_HAVE_NO_LIMIT);
        return chip.orderNum - (isUnlimited ? UnlimitedLater : OutOfStockLast);
    }

    int GetAvailable(MapChipData chip) => GameForm.IsNetMode() ? NetTownSystem.GetNetTownBuildingNum(chip.id, placed_[chip.id]) : chip.GetStock();

    bool IsNew(MapChipData chip) => GameForm.IsNetMode() ? placed_[chip.id] == 0 && GetAvailable(chip) > 0 : chip.isNew;

    void MakeScrollList()
    {
        int height = View.GetGameHeight() - ListMargin, count = Tab.Count;
        bool wide = IsPlayTown && Form.select_ == MapChipData.LISTGROUP_BUILDING_L;
        bool isResized = listArea_ != (View.GetGameWidth(), height);
        listArea_ = (View.GetGameWidth(), height);
        if (Form.scrollList_ is { } shown && shownTab_ == Form.select_ && shown.elementsNum == count && shown.GetWidth() == (wide ? 1 : Columns))
        {
            // Who comes back from placing goes on where they were.
            if (isResized)
            {
                shown.SetHeight((height / RowHeight) + 1);
                shown.SetListAreaHeightMax(height);
            }
            return;
        }
        Form.scrollList_ = new ScrollList(wide ? 1 : Columns, (height / RowHeight) + 1, count, count, RowHeight, 1, GameView.VALUE_SELECT2, wide ? 0 : ColumnSpace)
            .SetElementSize(wide ? WideBoxWidth : BoxWidth, RowHeight)
            .SetListAreaHeightMax(height)
            .SetTouchOptionFlag(TouchOption.FLAG_THROUGH | TouchOption.FLAG_MARKER);
        Form.ScrollListElementRender = DrawBuildBox;
    }

    /// <summary>What the list was made for. A window may change its size at any time.</summary>
    (int Width, int Height) listArea_;

    /// <summary>Two at the usual width; a wide window holds more of them.</summary>
    int Columns => Math.Clamp((View.GetGameWidth() - 40) / (BoxWidth + ColumnSpace), 2, 6);
}
