/*
 * Holds one hint with its rate and flags, read in column order; the flags are separate bits, so
 * one hint can be marked for several situations.
 */
namespace Town;

/// <summary>A hint for the time of waiting.</summary>
public class HintsData : BaseData
{
    public const int FLAG_MAIN_TOWN = 1;
    public const int FLAG_NET_TOWN = 2;
    public const int FLAG_BEFORE_TOWN_BATTLE = 4;

    public string text { get; set; } = "";
    public int rate { get; set; }

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        text = row.GetString();
        rate = row.GetInt();
        flag_ = row.GetInt();
    }
}
