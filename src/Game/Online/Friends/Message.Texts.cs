using System.Globalization;

namespace Town;

// What a mail says: ready-made lines by their numbers, or a text of the server's own.
public partial class Message
{
    public const string MY_PLAYER_NAME_TAG = "<myPlayerName>";
    public const string YOU_PLAYER_NAME_TAG = "<youPlayerName>";
    public const string MY_SHOP_NAME_TAG = "<myShopName>";
    public const string YOU_SHOP_NAME_TAG = "<youShopName>";

    /// <summary>The number that stands for a text of the server's own, subject first.</summary>
    const int OwnText = 0;

    const int NoLine = -1;

    /// <summary>A mail without a date is damaged.</summary>
    public bool InjusticeCheck() => reciveDate_ == 0;

    public bool isSystemMessage() => msgType_ == MESSAGE_TYPE_SYSTEM;

    /// <summary>Whether something is enclosed.</summary>
    /// <param name="alredyRecive">The player has taken it.</param>
    public static bool isItemAttachment(Message message, out bool alredyRecive)
    {
        alredyRecive = message.receiveItem_;
        return message.itemId_ >= 0 || (message.exValue_.Length > 0 && getGameCommentId(message) == MailWordData.COMMENT_ID_RESCUE_END);
    }

    public static string createSubject(Message message)
    {
        if (string.IsNullOrEmpty(message.commentId_))
            return "";
        int[] ids = ReadIds(message.commentId_);
        if (ids is [OwnText])
            return message.specialMessage_?.Split(DELIMITER) is [var subject, _, ..] ? subject : "";
        if (ids is [var id])
            return Fill(ReplaceMessageTag(message, FindWord(id)?.subject ?? ""), message.argValue_);
        return VeltaText.LT(ReplaceMessageTag(message, ids.Select(FindWord).FirstOrDefault(static word => word != null)?.subject ?? ""));
    }

    public static string createText(Message message)
    {
        if (!string.IsNullOrEmpty(message.specialMessage_))
            return message.specialMessage_.Split(DELIMITER) is [_, var text, ..] ? text : "";
        if (string.IsNullOrEmpty(message.commentId_))
            return "";
        string body = "";
        foreach (int id in ReadIds(message.commentId_))
            body += (body.Length > 0 ? "<br>" : "") + _createText(message, id, message.argValue_);
        return body;
    }

    /// <summary>One line; nothing for a number without a line.</summary>
    public static string _createText(Message message, int id, string? arguments) =>
        FindWord(id) is { } word ? Fill(ReplaceMessageTag(message, word.word), arguments) : "";

    public static string ReplaceMessageTag(Message? message, string text)
    {
        if (!text.Contains('<'))
            return text;
        string town = AppData.GetInstance().GetSaveS(AppData.SAVES_NAME) ?? "";
        text = text.Replace(MY_PLAYER_NAME_TAG, town, StringComparison.Ordinal).Replace(MY_SHOP_NAME_TAG, town, StringComparison.Ordinal);
        return message == null
            ? text
            : text.Replace(YOU_PLAYER_NAME_TAG, message.targetName_, StringComparison.Ordinal).Replace(YOU_SHOP_NAME_TAG, message.targetShopName_, StringComparison.Ordinal);
    }

    /// <summary>Keeps what a player wrote from ending an argument or naming somebody.</summary>
    public static string checkDelimiter(string text)
    {
        foreach (string sign in (string[])[DELIMITER, MY_PLAYER_NAME_TAG, YOU_PLAYER_NAME_TAG, MY_SHOP_NAME_TAG, YOU_SHOP_NAME_TAG])
            text = text.Replace(sign, " ", StringComparison.Ordinal);
        return text;
    }

    static string Fill(string text, string? arguments) => VeltaText.LT(text, (arguments ?? "").Replace(DELIMITER, "\t", StringComparison.Ordinal));
    static int[] ReadIds(string ids) => Array.ConvertAll(ids.Split(DELIMITER), static id => int.TryParse(id, CultureInfo.InvariantCulture, out int number) ? number : NoLine);
    static MailWordData? FindWord(int id) => Lib.CheckLength(Data.mailWordData, id) ? Data.mailWordData[id] : null;
}
