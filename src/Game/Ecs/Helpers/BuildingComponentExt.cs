namespace Town;

/// <summary>The equipment of a building and the bonuses that events have given it.</summary>
public static class BuildingComponentExt
{
    const int MaxEquipment = 4;

    public static bool AddEquip(this BuildingComponent building, int itemId)
    {
        if (building.equipItem.Count >= MaxEquipment)
            return false;
        building.equipItem.Add(itemId);
        return true;
    }

    public static bool RemoveEquip(this BuildingComponent building, int itemId) => building.equipItem.Remove(itemId);

    /// <summary>Whether a slot is open and free.</summary>
    public static bool EnableEquip(this BuildingComponent building, BuildingData builData)
    {
        int open = 0;
        foreach (bool slot in builData.equipSlotOpen_ ?? [])
            if (slot)
                open++;
        return open > building.equipItem.Count;
    }

    /// <summary>What the equipment adds to an effect. Without <paramref name="fix"/> items that vary are drawn anew.</summary>
    public static int GetEquipValue(this BuildingComponent building, int type, bool fix)
    {
        int sum = 0;
        var items = building.equipItem;
        for (int i = 0; i < items.Count; i++)
        {
            var item = Data.itemData[items[i]];
            // Every varying item takes its draw, whichever effect is asked for.
            int value = fix || item.effectValueMax < 1 ? item.effectValue : Lib.Random(item.effectValue, item.effectValueMax);
            if (item.effectType == type)
                sum += value;
        }
        return sum;
    }

    public static void AddBounusParameter(this BuildingComponent building, int effectId, int effectVal) =>
        (building.addBonusParam ??= []).Add([effectId, effectVal]);

    public static int GetBonusValue(this BuildingComponent building, int type)
    {
        if (building.addBonusParam is not { } bonuses)
            return 0;
        int sum = 0;
        for (int i = 0; i < bonuses.Count; i++)
            if (bonuses[i][BuildingComponent.BONUS_KEY_EFFECT_ID] == type)
                sum += bonuses[i][BuildingComponent.BONUS_KEY_EFFECT_VAL];
        return Math.Max(0, sum);
    }

    public static void DoneNetCalc(this BuildingComponent building) => building.netTownCalcFlag_ = true;
}
