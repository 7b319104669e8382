namespace Town;

/// <summary>The banners for the maker's other games. How often each was shown rides in the service's record.</summary>
public partial class LineupManager
{
    protected static LineupManager? instance_;

    /// <summary>By product id.</summary>
    protected sbyte[] showCounts_ = [];

    public static LineupManager? GetInstance() => instance_;

    public void Init() { }

    public void Load(byte[] data)
    {
        using var stream = new ByteArrayInputStream(data);
        showCounts_ = SaveCount.ReadArray(stream, StreamUtil.ReadShort(stream), 1, StreamUtil.ReadByte);
    }

    public byte[] Write()
    {
        using var os = new ByteArrayOutputStream();
        StreamUtil.WriteShort(os, showCounts_.Length);
        foreach (sbyte count in showCounts_)
            StreamUtil.WriteByte(os, count);
        return os.ToByteArray();
    }
}
