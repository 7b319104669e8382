namespace Town;

/// <summary>Short messages over the map, shown one after another.</summary>
public partial class PopUpSystem
{
    public readonly record struct PopUp(string Text, int CharaId, int SpecialCharaId, int EndTime, int TalkCharaId);

    public static readonly List<PopUp> popUps_ = [];

    /// <summary>Queues a translated message; −1 stands for no character.</summary>
    public static void AddPopup(string text, int charaId, int specialCharaId, int endTime, int talkCharaId) =>
        popUps_.Add(new PopUp(text, charaId, specialCharaId, endTime, talkCharaId));
}
