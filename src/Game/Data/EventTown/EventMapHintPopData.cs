/*
 * Holds hints with a weight and a set of town flags; GetRandomHintId collects those that fit a
 * kind of town and draws one.
 */
namespace Town;

/// <summary>A hint that pops up in event towns.</summary>
public class EventMapHintPopData : BaseData
{
    /// <summary>
    /// Each flag is 1 shifted left by the PLAY_TOWN value, so the school, 3, is 8. GetRandomHintId
    /// relies on this match.
    /// </summary>
    public const int FLAG_NET_TOWN_NORMAL = 1;
    public const int FLAG_NET_TOWN_EDO = 2;
    public const int FLAG_NET_TOWN_OFFICE = 4;
    public const int FLAG_NET_TOWN_SCHOOL = 8;
    public const int FLAG_NET_TOWN_FANTASY = 16;
    public const int FLAG_NET_TOWN_PRIMITIVE = 32;

    public string text { get; set; } = "";
    public int rate { get; set; }

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        text = row.GetString();
        rate = row.GetInt();
        flag_ = row.GetInt();
    }

    /// <summary>A hint for the kind of town, drawn by weight, or -1.</summary>
    public static int GetRandomHintId(int kind)
    {
        if (kind is < EventMapData.PLAY_TOWN_NORMAL or > EventMapData.PLAY_TOWN_PRIMITIVE)
            return -1;

        var hints = new List<int[]>();
        foreach (var row in Data.eventMapHintPopData)
            if (row != null && row.Check(1 << kind))
                hints.Add([row.id_, row.rate]);
        // A single hint is returned without a draw, so its rate plays no part. A draw that yields
        // null gives -1.
        return hints.Count == 1 ? hints[0][0] : Lib.GetLottayArray(hints, 1)?[0] ?? -1;
    }
}
