/*
 * Holds pairs read as [step, diamonds], where a step that is only begun counts in full. At [100,
 * 5] an amount of 250 begins three steps and costs 15 diamonds; at [3, 1] an amount of 7 begins
 * three steps and costs 3. The order inside a pair carries the meaning, and readonly fixes the
 * array but not its entries, so readers must not write to them.
 */
namespace Town;

/// <summary>Diamonds that replace other costs: pairs of a step and the diamonds for each started step.</summary>
public static partial class Define
{
    public static readonly int[] SHOP_MONEY_SUBSTITUTE_RATE = [100, 5];
    public static readonly int[] SHOP_POINT_SUBSTITUTE_RATE = [3, 1];
    public static readonly int[] JOBCHANGE_SUBSTITUTE_RATE = [100, 5];
    public static readonly int[] AREA_OPEN_SUBSTITUTE_RATE = [100, 5];
    public static readonly int[] CHIP_PLACE_SUBSTITUTE_RATE = [100, 5];
    public static readonly int[] REMOVAL_SUBSTITUTE_RATE = [3, 1];
    public static readonly int[] BIG_REMOVAL_SUBSTITUTE_RATE = [100, 5];
    public static readonly int[] TOWN_PROJ_MONEY_SUBSTITUTE_RATE = [3, 1];
    public static readonly int[] TOWN_PROJ_POINT_SUBSTITUTE_RATE = [3, 1];
    public static readonly int[] ITEM_CREATE_POINT_SUBSTITUTE_RATE = [3, 1];
    public static readonly int[] SLOT_OPEN_POINT_SUBSTITUTE_RATE = [3, 1];
    public static readonly int[] PROPOSE_SUBSTITUTE_RATE = [3, 1];
    public static readonly int[] BECKON_SUBSTITUTE_RATE = [3, 1];
    public static readonly int[] CHIP_DESTRUCT_SUBSTITUTE_RATE = [100, 5];
    public static readonly int[] CHIP_REPLACE_SUBSTITUTE_RATE = [100, 5];
}
