namespace Town;

/// <summary>Searches among what stands on a cell. The first in the order of placing is found.</summary>
public static class CellComponentExtension
{
    public static bool HasChildren([NotNullWhen(true)] this CellComponent? cell) => cell?.children is { Count: > 0 };

    /// <summary>The child that shows a sprite.</summary>
    public static Entity? SearchChildImageIcon(this CellComponent? cell, int res, int seb)
    {
        if (cell?.children is { } children)
            for (int i = 0; i < children.Count; i++)
                if (children[i] is var child && child.IsAlive() && Shows(child, res, seb))
                    return child;
        return null;
    }

    /// <summary>All children that show a sprite, even destroyed ones.</summary>
    public static List<Entity> SearchChildImageIcons(this CellComponent cell, int res, int seb)
    {
        var found = new List<Entity>();
        foreach (var child in cell.children)
            if (Shows(child, res, seb))
                found.Add(child);
        return found;
    }

    /// <summary>The lit lamp on the fence along a side.</summary>
    public static Entity? SearchChildHasRail(this CellComponent cell, int side)
    {
        var children = cell.children;
        for (int i = 0; i < children.Count; i++)
            if (children[i] is var child && child.direction is { } direction && direction.dir == side && child.seb is { res: AppData.RSRES_CHIP_NIGHT } seb && RailPlaceSystem.CheckRailSeb(seb))
                return child;
        return null;
    }

    /// <summary>The child of a kind, even a destroyed one.</summary>
    public static Entity? SearchChildHasMapChipOf(this CellComponent cell, int dataId)
    {
        var children = cell.children;
        for (int i = 0; i < children.Count; i++)
            if (children[i].mapChip is { } chip && chip.dataId == dataId)
                return children[i];
        return null;
    }

    /// <summary>The night picture of a building.</summary>
    public static Entity? SearchChildHasNightMapChipOf(this CellComponent? cell, int dataId)
    {
        if (cell?.children is { } children)
            for (int i = 0; i < children.Count; i++)
                if (children[i] is var child && child.IsAlive() && child.mapChip is { } chip && chip.dataId == dataId
                    && child.seb is { res: AppData.RSRES_BUILD_NIGHT or AppData.RSRES_CHIP_NIGHT })
                    return child;
        return null;
    }

    public static Entity? GetTopChild(this CellComponent cell) => cell.children.Count > 0 ? cell.children[^1] : null;

    /// <summary>The child of the first type that has one.</summary>
    public static Entity? SearchChildHasMapChipTypeOf(this CellComponent cell, int[] types)
    {
        foreach (int type in types)
            if (cell.SearchChildHasMapChipTypeOf(type) is { } child)
                return child;
        return null;
    }

    /// <summary>The child of a type, even a destroyed one.</summary>
    public static Entity? SearchChildHasMapChipTypeOf(this CellComponent cell, int type)
    {
        var children = cell.children;
        for (int i = 0; i < children.Count; i++)
            if (children[i]?.mapChip is { } chip && chip.GetData().type == type)
                return children[i];
        return null;
    }

    /// <summary>The live child of any of the types.</summary>
    public static Entity? SearchChildHasMapChipTypeOf(this CellComponent? cell, int type1, int type2, int type3, int type4, int type5, int type6, int type7,
        int type8, int type9)
    {
        if (cell?.children is not { } children)
            return null;
        for (int i = 0; i < children.Count; i++)
        {
            if (children[i] is not { } child || !child.IsAlive() || child.mapChip is not { } chip)
                continue;
            int type = chip.GetData().type;
            if (type == type1 || type == type2 || type == type3 || type == type4 || type == type5 || type == type6 || type == type7 || type == type8 || type == type9)
                return child;
        }
        return null;
    }

    static bool Shows(Entity child, int res, int seb) => child.seb is { } sprite && sprite.res == res && sprite.id == seb;
}
