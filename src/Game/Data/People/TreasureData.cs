/*
 * Describes one treasure by name, picture and flags, taken from a table row in column order; the
 * flag constants are single bits, so one row can carry both.
 */
namespace Town;

/// <summary>A treasure that residents bring home.</summary>
public class TreasureData : BaseData
{
    public const int FLAG_DISABLED = 1;
    public const int FLAG_EVENT_MAP_SCHOOL = 2;

    public string name { get; set; } = "";
    public string res { get; set; } = "";
    public int img { get; set; }

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        name = row.GetString();
        res = row.GetString();
        img = row.GetInt();
        flag_ = row.GetInt();
    }
}
