namespace Town;

/// <summary>How long a friend had played when that was last counted. Kept for everybody who ever was a friend.</summary>
public sealed class FriendPlayTimeData : ISerializable
{
    public string? friendId_;
    public int minute_;

    /// <summary>3 for a friend, −1 for one who has left the list.</summary>
    public int state_;

    public void Serialize(OutputStream stream)
    {
        StreamUtil.WriteString(stream, friendId_);
        StreamUtil.WriteInt(stream, minute_);
        StreamUtil.WriteInt(stream, state_);
    }

    public void Deserialize(InputStream stream)
    {
        friendId_ = StreamUtil.ReadString(stream);
        minute_ = StreamUtil.ReadInt(stream);
        state_ = StreamUtil.ReadInt(stream);
    }
}
