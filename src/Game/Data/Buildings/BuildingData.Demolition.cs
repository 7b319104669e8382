namespace Town;

/// <summary>Removing the building as an obstacle: what it costs and how well the residents must do.</summary>
public partial class BuildingData
{
    /// <summary>The fantasy town's big obstacle, which gives way more easily.</summary>
    const int FantasyObstacleChip = 283;

    public int GetDestructCost(int x, int y)
    {
        if (isBigDestruct)
            return GetBigDestructCost(x, y);
        if (TownView.IsNetMode())
            return ClampToMoney(TownRank * Define.NET_TOWN_DESTRUCT_COST_RATE);
        if (Group(x, y) is not { } group)
            return 1;
        return (int)((AreaGroupSystem.GetDestructObstacleCount(group.groupId) / 10f + 1f) * group.destructCost);
    }

    int GetBigDestructCost(int x, int y)
    {
        if (TownView.IsNetMode())
            return ClampToMoney(TownRank * Define.NET_TOWN_BIG_DESTRUCT_COST_RATE);
        return Group(x, y)?.bigDestructCost ?? 1;
    }

    public int GetDestructClearBorder(int x, int y)
    {
        if (isBigDestruct)
            return GetBigDestructClearBorder(x, y);
        if (TownView.IsNetMode())
            return TownRank * Define.NET_TOWN_DESTRUCT_CLEAR_RATE / 100 * Define.NET_TOWN_DESTRUCT_CLEAR_BASE;
        if (Group(x, y) is not { } group)
            return 0;
        // The border grows with the big obstacles removed, the cost with the ordinary ones.
        return (int)((AreaGroupSystem.GetDestructBigObstacleCount(group.groupId) / 10f + 1f) * group.destructSuccess);
    }

    int GetBigDestructClearBorder(int x, int y)
    {
        if (!TownView.IsNetMode())
            return Group(x, y)?.bigDestructSuccess ?? 0;

        int border = TownRank * Define.NET_TOWN_BIG_DESTRUCT_CLEAR_RATE / 100 + 100;
        if (NetTownSystem.nowEvent?.eventSetting == EventMapData.PLAY_TOWN_FANTASY)
            border *= FantasyResistance(MapSystem.GetMapChipBuild(x, y));
        return border * Define.NET_TOWN_BIG_DESTRUCT_CLEAR_BASE;
    }

    /// <summary>An obstacle on dear land resists less: 10 down to 1.</summary>
    static int FantasyResistance(Entity? obstacle)
    {
        int resistance = obstacle is { hasMapChip: true } && obstacle.mapChip.dataId == FantasyObstacleChip ? 96 : Define.NET_TOWN_ENEMY_BASE_OBSTRUCT_BORDER;
        if (obstacle is { hasParameter: true })
            resistance -= obstacle.parameter[Param.LandPrices].value;
        return Math.Clamp(resistance / 10, 1, 10);
    }

    /// <summary>The kind of study point that a challenge asks for.</summary>
    public int GetDestructCostType() => Math.Max(0, Array.FindIndex(addPointStudy, point => point > 0));

    public int GetDestructCostItemId()
    {
        if (isBigDestruct)
            return ItemData.MONEY_ITEM_ID;
        int kind = Array.FindIndex(addPointStudy, point => point > 0);
        return kind < 0 ? 0 : ItemData.GetStudyPointId(kind);
    }

    /// <summary>The status that a challenge measures.</summary>
    public int GetDestructClearType() => Math.Max(0, Array.FindIndex(addPointParam, point => point > 0));

    /// <summary>Diamonds that replace the cost.</summary>
    public int GetDestructSubstituteAmount(int x, int y) =>
        LevelScale.Substitute(isBigDestruct ? Define.BIG_REMOVAL_SUBSTITUTE_RATE : Define.REMOVAL_SUBSTITUTE_RATE, GetDestructCost(x, y));

    static GroupAreaData? Group(int x, int y) => GroupAreaData.GetDataForGroupId(GroupAreaData.GetGroupNumber(x, y));

    static int ClampToMoney(float cost) => (int)Math.Max(1, Math.Min((long)cost, apdat_.GetMoneyMax()));
}
