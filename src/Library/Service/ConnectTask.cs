namespace VeltaLibrary;

/// <summary>A request kept for later, in the form in which it will be sent.</summary>
public sealed class ConnectTask
{
    public string? url_;
    public byte[]? send_;
    public long time_;
    public int count_;

    /// <summary>Whole days after which the request is given up; −1 for never.</summary>
    public int dayMax_ = -1;

    /// <summary>Attempts after which the request is given up; −1 for never.</summary>
    public int countMax_ = -1;

    public void Serialize(OutputStream os)
    {
        StreamUtil.WriteString(os, url_);
        StreamUtil.WriteBoolean(os, send_ != null);
        if (send_ != null)
            StreamUtil.Write(os, send_, true);
        StreamUtil.WriteLong(os, time_);
        StreamUtil.WriteByte(os, Math.Min(count_, sbyte.MaxValue));
        StreamUtil.WriteByte(os, dayMax_);
        StreamUtil.WriteByte(os, countMax_);
    }

    public static ConnectTask Deserialize(InputStream stream) => new()
    {
        url_ = StreamUtil.ReadString(stream),
        send_ = StreamUtil.ReadBoolean(stream) ? StreamUtil.Read(stream, true) : null,
        time_ = StreamUtil.ReadLong(stream),
        count_ = StreamUtil.ReadByte(stream),
        dayMax_ = StreamUtil.ReadByte(stream),
        countMax_ = StreamUtil.ReadByte(stream),
    };
}
