/*
 * Keeps the type, title and text of one notice, which Load reads after the id in exactly that
 * order.
 */
namespace Town;

/// <summary>A notice that scripts open.</summary>
public class EventMsgData : BaseData
{
    public int type { get; set; }
    public string title { get; set; } = "";
    public string text { get; set; } = "";

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        type = row.GetInt();
        title = row.GetString();
        text = row.GetString();
    }
}
