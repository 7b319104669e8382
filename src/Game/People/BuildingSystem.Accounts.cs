namespace Town;

/// <summary>The monthly accounts of the buildings and what is kept of each year.</summary>
public partial class BuildingSystem
{
    const int ProfitFrames = 80;

    /// <summary>Until then the month's profit is read over the shops.</summary>
    int profitEnd_;

    /// <summary>What the town pays for its buildings each month.</summary>
    public int GetSumExpenses()
    {
        int saved = SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_KEEP_COST);
        long sum = 0;
        foreach (var entity in GetBuildingList())
            if (entity.mapChip.GetData() is { category: MapChipData.CATEGORY_BUILDING } data
                && data.getBuildingData() is { } building && (building.expenses != 0 || building.expensesMax != 0))
                sum += Math.Max(MapChipData.GetMonthlyCost(entity) - saved, 1);
        return (int)Math.Min(sum, int.MaxValue);
    }

    /// <summary>Closes the month of every building, and the year when it has ended.</summary>
    public static void UpdateProfit(bool year, bool month, bool dispProfit)
    {
        if (year)
            Current?.KeepYear();
        if (dispProfit && Current is { } system)
            system.profitEnd_ = system.frame_ + ProfitFrames;
        foreach (var entity in GetBuildingList())
        {
            var set = entity.hasParameter ? entity.parameter.paramSet : null;
            if (year)
            {
                set?.Get(Param.YearlyProfit)?.Set(0);
                set?.Get(Param.VisitYear)?.Set(0);
            }
            int cost = MapChipData.GetMonthlyCost(entity);
            int profit = month ? (set?.Get(Param.MonthlyProfit)?.value ?? 0) - cost : 0;
            set?.Get(Param.MonthlyProfit)?.Set(0);
            set?.Get(Param.YearlyProfit)?.Sub(cost);
            if (dispProfit && entity.mapChip.GetData() is { type: MapChipData.TYPE_BUILDING } data
                && data.getBuildingData() is { actionType: BuildingData.ACTION_TYPE_NORMAL })
                ShowProfit(entity.mapChipRect, profit);
        }
    }

    void KeepYear()
    {
        long profit = 0;
        foreach (var entity in GetBuildingList())
            if (entity.hasParameter)
                profit += entity.parameter.paramSet.Get(Param.YearlyProfit)?.value ?? 0;
        Keep(shopProfitHistory_, (int)Math.Clamp(profit, int.MinValue, int.MaxValue));
        Keep(townFundHistory_, apdat_.GetMoney());
    }

    static void Keep<T>(List<T> history, T value)
    {
        history.Add(value);
        if (history.Count > HISTORY_MAX)
            history.RemoveRange(0, history.Count - HISTORY_MAX);
    }

    static void ShowProfit(MapChipRectComponent rect, int profit)
    {
        var world = World.world;
        int xi = rect.xi - (rect.width + 1) / 2;
        int yi = rect.yi - (rect.height + 1) / 2;
        bool loss = profit < 0;
        var mark = world.CreateSebImage(xi, yi, AppData.RSRES_GAME, 126, loss ? 1 : 0, -1, -1, 0, -1, true, false);
        mark.position.SetOffset(0, 0, 3);
        FadeAway(mark);
        FadeAway(world.CreateEffect(xi * world.map!.stepX, 0, yi * world.map.stepZ, EffectComponent.TYPE_YEN_NUMBER, profit, AppData.RSRES_COM,
            loss ? 112 : 26, false, false, ProfitFrames, 0, 2, 0, 0, null, -1));
    }

    static void FadeAway(Entity entity) =>
        entity.MakePassing().AddModifyAnimation(ModifyAnimationComponent.Type.FadeShift, 0, 0, 0, 1, 1, 0, 0, ProfitFrames, 0, true);

    /// <summary>The product price that a building earns above its table price.</summary>
    public static int CalcAddProductPrice(Entity building)
    {
        if (!building.hasMapChip || building.mapChip.getBuildingData() == null)
            return 0;
        var data = building.mapChip.GetData();
        int prime = building.hasParameter ? building.parameter.paramSet.Get(Param.Prime)?.value ?? 0 : 0;
        int bonus = prime > 0 ? Define.PRIME_SALALY_BONUS[Math.Min(prime, Define.PRIME_SALALY_BONUS.Length) - 1] : 0;
        if (data.type == MapChipData.TYPE_OFFICE)
            return bonus;
        int price = data.GetProductPrice();
        int add = price >= 1 ? bonus : 0;
        int effect = TownEventSystem.GetTownEventEffect(TownEventData.TOWN_EV_EFF_MONEY_UP);
        if (price > 0 && effect > 0)
            add += (int)Math.Clamp((long)price * effect / 100 - price, 1, int.MaxValue / 2);
        return add + SpecialItemSystem.GetSpEffectPrice(data.facilityType);
    }
}
