/*
 * Describes one row of the table that ties a building kind, by chipId, to an event town, by
 * playTown, with its effect, conditions and powers. Load fills the row column by column, and
 * isParamUp sorts the effect types into those that raise a status and the rest.
 * EventMapData.EnableChip reads playTown to refuse a building that belongs to another kind of
 * town.
 */
namespace Town;

/// <summary>What a kind does in an event town and how many of it may stand there.</summary>
public class EventMapBuildingData : BaseData
{
    public const int EFFECT_CATEGORY_PORT = 0;
    public const int EFFECT_CATEGORY_VISIT = 1;
    public const int EFFECT_CATEGORY_OBSTRUCT = 2;
    public const int EFFECT_CATEGORY_RENDEZVOUS = 3;
    public const int EFFECT_CATEGORY_ROAD = 4;
    public const int EFFECT_CATEGORY_ORNAMENT = 5;

    public const int EFFECT_TYPE_ADD_MEMBER = 0;
    /// <summary>
    /// The types from here to EFFECT_TYPE_PARAM_ALL_UP must stay consecutive, because isParamUp
    /// tests them as one range.
    /// </summary>
    public const int EFFECT_TYPE_PARAM_IQ_UP = 1;
    public const int EFFECT_TYPE_PARAM_LEAN_UP = 2;
    public const int EFFECT_TYPE_PARAM_CHARM_UP = 3;
    public const int EFFECT_TYPE_PARAM_TALENT_UP = 4;
    public const int EFFECT_TYPE_PARAM_RANDOM_UP = 5;
    public const int EFFECT_TYPE_PARAM_ALL_UP = 6;
    public const int EFFECT_TYPE_BEAST_TRAP = 7;

    /// <summary>
    /// Flags are single bits of flag_, so a row can carry both, as the value 3.
    /// </summary>
    public const int FLAG_INIT_HAVE = 1;
    public const int FLAG_NOT_SEND = 2;

    public int playTown { get; set; }
    public int chipId { get; set; }
    public int effectCategory { get; set; }
    public int effectType { get; set; }
    public int condChip1 { get; set; }
    public int condVal1 { get; set; }
    public int condChip2 { get; set; }
    public int condVal2 { get; set; }
    public int condChip3 { get; set; }
    public int condVal3 { get; set; }
    public int condChip4 { get; set; }
    public int condVal4 { get; set; }
    public int powerType { get; set; }
    public int power1 { get; set; }
    public int power2 { get; set; }
    public int power3 { get; set; }
    public int power4 { get; set; }
    public int power5 { get; set; }
    public int power6 { get; set; }

    public bool isParamUpEffect => isParamUp();

    protected override void Load(StringArrayStream row)
    {
        // Each read moves on to the next column, so the order of these lines is the column order
        // of the table and must change together with it.
        id_ = row.GetInt();
        playTown = row.GetInt();
        chipId = row.GetInt();
        effectCategory = row.GetInt();
        effectType = row.GetInt();
        condChip1 = row.GetInt();
        condVal1 = row.GetInt();
        condChip2 = row.GetInt();
        condVal2 = row.GetInt();
        condChip3 = row.GetInt();
        condVal3 = row.GetInt();
        condChip4 = row.GetInt();
        condVal4 = row.GetInt();
        powerType = row.GetInt();
        power1 = row.GetInt();
        power2 = row.GetInt();
        power3 = row.GetInt();
        power4 = row.GetInt();
        power5 = row.GetInt();
        power6 = row.GetInt();
        flag_ = row.GetInt();
    }

    /// <summary>
    /// True for types 1 to 6; adding a member (0) and the beast trap (7) fall outside.
    /// </summary>
    public bool isParamUp() => effectType is >= EFFECT_TYPE_PARAM_IQ_UP and <= EFFECT_TYPE_PARAM_ALL_UP;
}
