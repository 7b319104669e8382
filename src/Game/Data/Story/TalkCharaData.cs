/*
 * Holds the name, picture and sound values of an outside speaker, read from a table row in column
 * order, and builds the name to show.
 */
namespace Town;

/// <summary>Somebody who speaks but does not live in the town.</summary>
public class TalkCharaData : BaseData
{
    public string familyName { get; set; } = "";
    public string firstName { get; set; } = "";
    public string res { get; set; } = "";
    public int seb { get; set; }
    public int imgNum { get; set; }

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        familyName = row.GetString();
        firstName = row.GetString();
        res = row.GetString();
        seb = row.GetInt();
        imgNum = row.GetInt();
        flag_ = row.GetInt();
    }

    /// <summary>
    /// An empty first name or a single space counts as none; otherwise it follows the family name
    /// with no space between.
    /// </summary>
    public string GetDefaultName() => firstName is "" or " " ? familyName : familyName + firstName;
}
