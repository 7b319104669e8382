namespace Town;

/// <summary>Somebody speaks to the player, page by page.</summary>
public partial class SubForm
{
    /// <param name="charaIndex">Who speaks; −1 shows nobody.</param>
    /// <param name="text">The pages, separated by tabs.</param>
    /// <param name="arg">Fills the placeholders of the text; its parts are separated by tabs.</param>
    /// <param name="name">Empty for the speaker's own.</param>
    /// <param name="charaType">One of the TalkData.CHARA_TYPE_ numbers.</param>
    /// <param name="autoScale">Whether a long page is written smaller; the language decides when it is not given.</param>
    /// <param name="talkId">The row of the talks when that alone says it all.</param>
    public static SubForm MakeTalkForm(int charaIndex, string text, string? arg, string? name, int charaType, bool? autoScale = null, int talkId = -1) =>
        new(TYPE_TALK)
        {
            Kind = new TalkWindow
            {
                Pages = StringUtil.Split(StringUtil.Replace(TalkData.ReplaceSpecialTag(Language.LT(text)), arg), "\t"),
                SpeakerIndex = charaIndex,
                SpeakerType = charaType,
                SpeakerName = string.IsNullOrEmpty(name) ? NameOfSpeaker(charaIndex, charaType) : name,
                AutoScale = autoScale,
                TalkId = talkId,
            },
        };

    static string NameOfSpeaker(int index, int type) => type == TalkData.CHARA_TYPE_TALK_EVENT
        ? SpritePart.At(Data.talkCharaData, index)?.GetDefaultName() ?? ""
        : SpritePart.At(Data.charaData, index)?.GetDefaultName() ?? "";

    /// <summary>A row of the talks by its own speaker.</summary>
    public static SubForm MakeTalkForm(int talkId, string? arg)
    {
        var talk = Data.talkData[talkId];
        return MakeTalkForm(talk.charaIndex, talk.talks, arg, null, talk.charaType, talkId: string.IsNullOrEmpty(arg) ? talkId : -1);
    }

    /// <summary>The same spoken by another character of the town.</summary>
    public static SubForm MakeTalkForm(int talkId, int charaIndex, string? arg) =>
        MakeTalkForm(charaIndex, Data.talkData[talkId].talks, arg, null, TalkData.CHARA_TYPE_TOWN);

    /// <summary>The same spoken by a resident.</summary>
    public static SubForm MakeTalkForm(int talkId, Entity human, string? arg)
    {
        var person = human.human;
        return MakeTalkForm(person.dataId, Data.talkData[talkId].talks, arg, person.GetName(), TalkData.CHARA_TYPE_TOWN);
    }

    public static SubForm MakeSimpleTalk(string message, Seb? charaSeb, Image? charaImg, string? charaName) => MakeSimpleTalk([message], charaSeb, charaImg, charaName);

    /// <summary>With any picture of the speaker.</summary>
    public static SubForm MakeSimpleTalk(string[] message, Seb? charaSeb, Image? charaImg, string? charaName) => new(TYPE_SIMPLE_TALK)
    {
        Kind = new SimpleTalkWindow { Pages = message, SpeakerAnimation = charaSeb, SpeakerPicture = charaImg, SpeakerName = charaName },
    };
}
