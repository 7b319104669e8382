/*
 * Holds the pages of one talk and the speaker's index and type. ReplaceSpecialTag is a separate
 * static step that puts the saved name into a text, so the save must be loaded before it is
 * called.
 */
namespace Town;

/// <summary>What a character says, page by page.</summary>
public class TalkData : BaseData
{
    public const int CHARA_TYPE_TOWN = 0;
    public const int CHARA_TYPE_TALK_EVENT = 1;

    public const string TALK_TAG_TOWN = "<town>";

    public static readonly string[] tagList = [TALK_TAG_TOWN];

    public int charaIndex { get; set; }
    public int charaType { get; set; }
    public string[] text { get; set; } = [];

    public string[] texts => text;

    /// <summary>The pages that are not blank, joined by tabs.</summary>
    public string talks => string.Join('\t', text.Where(page => page is not ("" or "\r")));

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        charaIndex = row.GetInt();
        charaType = row.GetInt();
        text = row.GetStringArray() ?? [];
    }

    public static string ReplaceSpecialTag(string text)
    {
        // A tag added to tagList alone is replaced by nothing; it needs its own value here.
        foreach (string tag in tagList)
            text = StringUtil.Replace(text, tag, tag == TALK_TAG_TOWN ? apdat_.save_!.strs![AppData.SAVES_NAME] ?? "" : "");
        return text;
    }
}
