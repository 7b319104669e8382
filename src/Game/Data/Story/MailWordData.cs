/*
 * Keeps one mail phrase with its subject, type and rank condition, read in column order. The
 * COMMENT_TYPE numbers are to be compared, not tested as bits, since COMMENT_TYPE_FIXED is 0.
 */
namespace Town;

/// <summary>A phrase of which players make their mail.</summary>
public class MailWordData : BaseData
{
    public const int COMMENT_ID_HELP = 100;
    public const int COMMENT_ID_FEVER = 101;
    public const int COMMENT_ID_RESCUE_END = 102;
    public const int COMMENT_TYPE_FIXED = 0;
    public const int COMMENT_TYPE_GAME = 1;

    public string subject { get; set; } = "";
    public int type { get; set; }
    public int rankCond { get; set; }
    public string word { get; set; } = "";

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        subject = row.GetString();
        type = row.GetInt();
        rankCond = row.GetInt();
        word = row.GetString();
    }
}
