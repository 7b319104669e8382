using System.Globalization;

namespace Town;

/// <summary>One mail: from another player, or a notice of the server.</summary>
public partial class Message : ISerializable
{
    public const int MESSAGE_TYPE_USER = 1;
    public const int MESSAGE_TYPE_SYSTEM = 2;

    /// <summary>The most friends' mails that are kept.</summary>
    public const int MESSAGE_KEEP_MAX = 100;

    /// <summary>The most lines that a player writes.</summary>
    public const int COMMENT_MAX = 3;

    public const string DELIMITER = "&";

    public int msgType_;
    public int seqId_;
    public int fromUserId_;
    public int fromFriendId_;
    public string? commentId_;
    public string? argValue_;
    public int itemId_;
    public int itemValue_;
    public string? specialMessage_;
    public long reciveDate_;
    public string exValue_ = "";
    public bool read_;
    public bool receiveItem_;
    public string? targetName_ = "";
    public string? targetShopName_ = "";
    public int characterId_;

    public Message() { }

    /// <summary>A text record of twelve fields. What follows a damaged one keeps its default.</summary>
    public Message(string record)
    {
        string[] fields = StringUtil.Split(record, "|");
        try
        {
            int Number(int field) => int.Parse(fields[field], CultureInfo.InvariantCulture);

            msgType_ = Number(0);
            seqId_ = Number(1);
            fromUserId_ = Number(2);
            fromFriendId_ = Number(3);
            commentId_ = fields[4];
            argValue_ = PlayerText.Clean(fields[5], int.MaxValue);
            itemId_ = Number(6);
            itemValue_ = Number(7);
            specialMessage_ = fields[8];
            reciveDate_ = long.Parse(fields[9], CultureInfo.InvariantCulture);
            targetShopName_ = PlayerText.Mark(fields[10]);
            targetName_ = PlayerText.Mark(fields[11]);
            adjustExValue(this);
        }
        catch (Exception e) when (e is FormatException or OverflowException or IndexOutOfRangeException)
        {
            Log.Info("a mail that can't be read", e);
        }
    }

    public void Serialize(OutputStream stream)
    {
        StreamUtil.WriteByte(stream, msgType_);
        StreamUtil.WriteInt(stream, seqId_);
        StreamUtil.WriteInt(stream, fromUserId_);
        StreamUtil.WriteInt(stream, fromFriendId_);
        StreamUtil.WriteString(stream, commentId_);
        StreamUtil.WriteString(stream, argValue_);
        StreamUtil.WriteShort(stream, itemId_);
        StreamUtil.WriteShort(stream, itemValue_);
        StreamUtil.WriteString(stream, specialMessage_);
        StreamUtil.WriteBoolean(stream, read_);
        StreamUtil.WriteBoolean(stream, receiveItem_);
        StreamUtil.WriteLong(stream, reciveDate_);
        StreamUtil.WriteShort(stream, characterId_);
        StreamUtil.WriteString(stream, targetShopName_);
        StreamUtil.WriteString(stream, targetName_);
    }

    public void Deserialize(InputStream stream)
    {
        msgType_ = StreamUtil.ReadByte(stream);
        seqId_ = StreamUtil.ReadInt(stream);
        fromUserId_ = StreamUtil.ReadInt(stream);
        fromFriendId_ = StreamUtil.ReadInt(stream);
        commentId_ = StreamUtil.ReadString(stream);
        argValue_ = StreamUtil.ReadString(stream);
        itemId_ = StreamUtil.ReadShort(stream);
        itemValue_ = StreamUtil.ReadShort(stream);
        specialMessage_ = StreamUtil.ReadString(stream);
        read_ = StreamUtil.ReadBoolean(stream);
        receiveItem_ = StreamUtil.ReadBoolean(stream);
        reciveDate_ = StreamUtil.ReadLong(stream);
        characterId_ = StreamUtil.ReadShort(stream);
        targetShopName_ = StreamUtil.ReadString(stream);
        targetName_ = StreamUtil.ReadString(stream);
    }

    /// <summary>The comment's id when there is exactly one, else −1.</summary>
    public static int getGameCommentId(Message message) =>
        message.commentId_!.Contains(DELIMITER, StringComparison.Ordinal) ? -1 : int.Parse(message.commentId_, CultureInfo.InvariantCulture);

    /// <summary>The extra value is not saved: it stands among the arguments of a rescue notice.</summary>
    public static void adjustExValue(Message message)
    {
        try
        {
            if (getGameCommentId(message) == MailWordData.COMMENT_ID_RESCUE_END)
                message.exValue_ = message.argValue_!.Split(DELIMITER)[1];
        }
        catch (Exception)
        {
            // A mail without such an argument has no extra value.
        }
    }
}
