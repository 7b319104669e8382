namespace Town;

/// <summary>The bonuses of items that work by being owned. Each is worked out when it is first asked for and kept until its stock changes.</summary>
public partial class SpecialItemSystem : BaseSystem, IInitSystem
{
    public const int SP_EFFECT_TOEN_RANK = 0;
    public const int SP_EFFECT_RESIDENT_STAMINA = 1;
    public const int SP_EFFECT_RESIDENT_IQ = 2;
    public const int SP_EFFECT_RESIDENT_LEAN = 3;
    public const int SP_EFFECT_RESIDENT_CHARM = 4;
    public const int SP_EFFECT_RESIDENT_TALENT = 5;
    public const int SP_EFFECT_RESTAURANT_PRICE = 6;
    public const int SP_EFFECT_RECREATION_PRICE = 7;
    public const int SP_EFFECT_VEHICLE_PRICE = 8;
    public const int SP_EFFECT_SHOP_PRICE = 9;
    public const int SP_EFFECT_TOURISM_PRICE = 10;
    public const int SP_EFFECT_SLARY = 11;
    public const int SP_EFFECT_NET_TOWN_BUILD = 12;
    public const int SP_EFFECT_RESIDENT_RANK = 13;
    public const int SP_EFFECT_MOVE_SPEED = 14;
    public const int SP_EFFECT_BUILDING_COST = 15;
    public const int SP_EFFECT_BUILDING_TIME = 16;
    public const int SP_EFFECT_KEEP_COST = 17;
    public const int SP_EFFECT_ITEM_MAX = 18;
    public const int SP_EFFECT_JOB_LEVEL = 19;
    public const int SP_EFFECT_BUILDING_LEVEL = 20;
    public const int SP_EFFECT_SAME_BUILDING = 21;
    public const int SP_EFFECT_DISEASE = 22;
    public const int SP_EFFECT_REPAIR_TIME = 23;
    public const int SP_EFFECT_BUILDING_EQUIP = 24;
    public const int SP_EFFECT_TOURISM_MAX = 25;
    public const int SP_EFFECT_DAYLY_REPLACE = 26;
    public const int SP_EFFECT_CURRENT_CONSTRUCT = 27;

    const int Unknown = -1;
    const int Places = 30;

    static readonly int[] effectList_ = MakeList();

    static int[] MakeList()
    {
        var list = new int[Places];
        Array.Fill(list, Unknown);
        return list;
    }

    public void Init(World world) => ResetEffects();

    /// <summary>Forgets all bonuses, as for a new world.</summary>
    internal static void ResetEffects() => Array.Fill(effectList_, Unknown);

    public static int GetSpEffect(int type)
    {
        if ((uint)type >= Places)
            return 0;
        ref int effect = ref effectList_[type];
        return effect != Unknown ? effect : effect = WorkOut(GetItemCategory(type));
    }

    /// <summary>Only the first item of an effect counts.</summary>
    static int WorkOut(int itemEffect) =>
        itemEffect >= 0 && Array.Find(Data.itemData, item => item?.effectType == itemEffect) is { } item ? item.effectValue * item.stock_ : 0;

    /// <summary>What is added to a status of everybody.</summary>
    public static int GetSpEffectParam(int status) => status is >= 0 and <= 4 ? GetSpEffect(status + SP_EFFECT_RESIDENT_STAMINA) : 0;

    /// <summary>What is added to the product price of a type of facility.</summary>
    public static int GetSpEffectPrice(int facilityType) => facilityType is >= 0 and <= 4 ? GetSpEffect(facilityType + SP_EFFECT_RESTAURANT_PRICE) : 0;

    /// <summary>The effect type of the items that carry a bonus, or -1.</summary>
    public static int GetItemCategory(int type) => type switch
    {
        >= SP_EFFECT_TOEN_RANK and < SP_EFFECT_CURRENT_CONSTRUCT => type + ItemData.EFFECT_TYPE_TOEN_RANK,
        SP_EFFECT_CURRENT_CONSTRUCT => ItemData.EFFECT_TYPE_CURRENT_CONSTRUCT,
        _ => -1,
    };

    /// <summary>The bonus that items of an effect type carry, or -1.</summary>
    public static int GetSpecialEffect(int type) => type switch
    {
        >= ItemData.EFFECT_TYPE_TOEN_RANK and < ItemData.EFFECT_TYPE_BUILDING_LVUP => type - ItemData.EFFECT_TYPE_TOEN_RANK,
        ItemData.EFFECT_TYPE_CURRENT_CONSTRUCT => SP_EFFECT_CURRENT_CONSTRUCT,
        _ => -1,
    };

    public static void ResetEffectList(int itemType)
    {
        if (GetSpecialEffect(itemType) is >= 0 and var type)
            effectList_[type] = Unknown;
    }
}
