namespace Town;

/// <summary>An article of the town's newspaper with the date on which it came out.</summary>
public class NewsData : BaseData
{
    public int findDateYear;
    public int findDateMonth;

    public int type { get; set; }
    public string subject { get; set; } = "";
    public string text { get; set; } = "";

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        type = row.GetInt();
        subject = row.GetString();
        text = row.GetString();
    }

    public override void NewGame()
    {
        findDateYear = 0;
        findDateMonth = 0;
    }

    /// <summary>The first find dates the article; later ones change nothing.</summary>
    public override void Find(bool isNew)
    {
        if (!isUnfound)
            return;
        findDateYear = apdat_.GetYear();
        findDateMonth = apdat_.GetMonth();
        base.Find(true);
    }

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil.WriteInt(stream, findDateYear);
        StreamUtil.WriteInt(stream, findDateMonth);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        findDateYear = StreamUtil.ReadInt(stream);
        findDateMonth = StreamUtil.ReadInt(stream);
    }

    /// <summary>The article as it is read.</summary>
    /// <param name="arg">Fills its placeholders.</param>
    public string Write(string arg) => ReplaceSpecialTag(Language.LT(text, arg));

    public static string ReplaceSpecialTag(string text) => TalkData.ReplaceSpecialTag(text);
}
