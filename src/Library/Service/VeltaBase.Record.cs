namespace VeltaLibrary;

/// <summary>The record of the service in the system save, and its part of each game save.</summary>
public abstract partial class VeltaBase
{
    const int RecordVersion = 1;

    // Values of other versions: held and written back as they came.
    long reserved_;
    long reservedTime_;

    public void Load(byte[]? data)
    {
        if (data is not { Length: > 0 })
            return;
        using var stream = new ByteArrayInputStream(data);
        int version = StreamUtil.ReadByte(stream);
        userId_ = StreamUtil.ReadString(stream) ?? "";
        friendId_ = StreamUtil.ReadString(stream) ?? "";
        accountType_ = StreamUtil.ReadByte(stream);
        startCount_ = StreamUtil.ReadInt(stream);
        reserved_ = StreamUtil.ReadLong(stream);
        flag_ = StreamUtil.ReadInt(stream);
        if (version > 0)
            reservedTime_ = StreamUtil.ReadLong(stream);
        var common = ReadCounters(stream);
        var user = ReadCounters(stream);
        lock (counterLock_)
            (accessCounter_, userCounter_) = (common, user);
        var tasks = new List<ConnectTask>();
        for (int count = StreamUtil.ReadInt(stream); count > 0; count--)
            tasks.Add(ConnectTask.Deserialize(stream));
        lock (connectTaskLock_)
            connectTaskList_ = tasks;
        OnLoad(stream);
    }

    /// <summary>Empty before the service is initialised: the system save then keeps the record that it holds.</summary>
    public byte[] Write()
    {
        if (!init_)
            return [];

        // Written first: a blob turns its bit of the flag word on when it is made.
        using var tail = new ByteArrayOutputStream();
        OnWrite(tail);

        using var os = new ByteArrayOutputStream();
        StreamUtil.WriteByte(os, RecordVersion);
        StreamUtil.WriteString(os, userId_);
        StreamUtil.WriteString(os, friendId_);
        StreamUtil.WriteByte(os, accountType_);
        StreamUtil.WriteInt(os, startCount_);
        StreamUtil.WriteLong(os, reserved_);
        StreamUtil.WriteInt(os, flag_ & SystemFlags);
        StreamUtil.WriteLong(os, reservedTime_);
        lock (counterLock_)
        {
            WriteCounters(os, accessCounter_);
            WriteCounters(os, userCounter_);
        }
        lock (connectTaskLock_)
        {
            StreamUtil.WriteInt(os, connectTaskList_.Count);
            foreach (var task in connectTaskList_)
                task.Serialize(os);
        }
        StreamUtil.Write(os, tail.ToByteArray());
        return os.ToByteArray();
    }

    public void NewGame(bool take)
    {
        flag_ &= SystemFlags;
        OnNewGame(take);
        GetInstance().SetGameState(true);
    }

    public void LoadGame(byte[]? data)
    {
        if (data is { Length: > 0 })
        {
            using var stream = new ByteArrayInputStream(data);
            flag_ = StreamUtil.ReadInt(stream) | flag_ & SystemFlags;
            OnLoadGame(stream);
        }
        GetInstance().SetGameState(true);
    }

    public byte[] WriteGame()
    {
        using var tail = new ByteArrayOutputStream();
        OnWriteGame(tail);

        using var os = new ByteArrayOutputStream();
        StreamUtil.WriteInt(os, flag_ & ~SystemFlags);
        StreamUtil.Write(os, tail.ToByteArray());
        return os.ToByteArray();
    }

    static void WriteCounters(OutputStream os, List<AccessCount> counters)
    {
        // One signed byte holds the count: what lies beyond is not kept.
        int count = Math.Min(counters.Count, CounterMax);
        StreamUtil.WriteByte(os, count);
        for (int i = 0; i < count; i++)
        {
            StreamUtil.WriteString(os, counters[i].name_);
            StreamUtil.WriteLong(os, counters[i].value_);
        }
    }

    static List<AccessCount> ReadCounters(InputStream stream)
    {
        var counters = new List<AccessCount>();
        for (int count = StreamUtil.ReadByte(stream); count > 0; count--)
            counters.Add(new AccessCount(StreamUtil.ReadString(stream), StreamUtil.ReadLong(stream)));
        return counters;
    }
}
