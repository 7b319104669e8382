namespace Town;

/// <summary>What the player has in the net towns, the friend mails and the time log. All of it rides in the system save.</summary>
public sealed partial class AppData
{
    public const int NET_MAP_INFO_KEY_PERSON = 0;
    public const int NET_MAP_INFO_KEY_POINT = 1;
    public const int EVENT_REWARD_RECIEVE_ID = 0;
    public const int EVENT_REWARD_RECIEVE_NUMBER = 1;

    public int challengeEventId_;
    public bool endTalkFlag_;
    public int netTownRanking_;

    /// <summary>1 while the reward of the next goal can be fetched.</summary>
    public int netEventRewardAlert_;

    /// <summary>Buildings added in the event, by map-chip id.</summary>
    public int[] netEventAddBuilding_ = [];

    public List<int[]> netMapPersonInfo_ = [];
    public bool[] getEventRewardComplete_ = new bool[8];
    public HashSet<int[]> getEventRewardReceive_ = [];
    public int[] mainMemberSelect_ = new int[5];
    public bool mainMemberChange_ = true;
    public int lastGetBonusVeltaPoint_;
    public long sendSupplyTicketDate_;
    internal NetTownGains netTownGains_ = NetTownGains.None;

    /// <summary>Tickets that fellow players have sent and the player has not fetched yet.</summary>
    public int stackSupplyTicket_;

    /// <summary>The player goes to fetch them: the first exchange in the net town takes them.</summary>
    public bool getSupplyTicketFlag_;

    // What the player has chosen for a map; indexes into the tables of Define.
    public int createMapComment_;
    public int createMapDifficult_ = 1;
    public int createMapHelpTarget_;

    /// <summary>Events run while in a net town; the home town counts them again.</summary>
    public List<int> netTownExeEvent_ = [];

    public List<int> netTownChainList_ = [];

    public List<Message> messageList_ = [];
    public int mailAlertCount_;

    /// <summary>What servers said about the time: kind, local time and server time.</summary>
    public List<long[]> getTimeLogList_ = [];

    public byte[] SerializeNetTown() => Pack(os =>
    {
        StreamUtil.WriteInt(os, challengeEventId_);
        StreamUtil.WriteBoolean(os, endTalkFlag_);
        StreamUtil.WriteShort(os, netEventAddBuilding_.Length);
        foreach (int count in netEventAddBuilding_)
            StreamUtil.WriteShort(os, count);
        WriteCount(os, netMapPersonInfo_.Count);
        foreach (int[] info in netMapPersonInfo_)
        {
            WriteCount(os, info.Length);
            foreach (int value in info)
                StreamUtil.WriteInt(os, value);
        }
        WriteCount(os, getEventRewardComplete_.Length);
        foreach (bool complete in getEventRewardComplete_)
            StreamUtil.WriteBoolean(os, complete);
        WriteCount(os, mainMemberSelect_.Length);
        foreach (int member in mainMemberSelect_)
            StreamUtil.WriteShort(os, member);
        WriteCount(os, getEventRewardReceive_.Count);
        foreach (int[] reward in getEventRewardReceive_)
        {
            WriteCount(os, reward.Length);
            foreach (int value in reward)
                StreamUtil.WriteShort(os, value);
        }
        StreamUtil.WriteInt(os, lastGetBonusVeltaPoint_);
        StreamUtil.WriteLong(os, sendSupplyTicketDate_);
        netTownGains_.Write(os);
    });

    public void DeserializeNetTown(InputStream stream)
    {
        challengeEventId_ = StreamUtil.ReadInt(stream);
        endTalkFlag_ = StreamUtil.ReadBoolean(stream);
        netEventAddBuilding_ = ReadShorts(stream, StreamUtil.ReadShort(stream));
        netMapPersonInfo_ = [.. ReadMany(stream, StreamUtil.ReadByte(stream), 1,
            static s => ReadMany(s, StreamUtil.ReadByte(s), 4, StreamUtil.ReadInt))];
        getEventRewardComplete_ = ReadMany(stream, StreamUtil.ReadByte(stream), 1, StreamUtil.ReadBoolean);
        mainMemberSelect_ = ReadShorts(stream, StreamUtil.ReadByte(stream));
        getEventRewardReceive_ = [.. ReadMany(stream, StreamUtil.ReadByte(stream), 1, static s => ReadShorts(s, StreamUtil.ReadByte(s)))];
        // Older saves end here.
        if (stream.Available() > 0)
            lastGetBonusVeltaPoint_ = StreamUtil.ReadInt(stream);
        if (stream.Available() > 0)
            sendSupplyTicketDate_ = StreamUtil.ReadLong(stream);
        netTownGains_ = stream.Available() > 0 ? NetTownGains.Read(stream) : NetTownGains.None;
    }

    public byte[] messageSerialize() => Pack(os =>
    {
        StreamUtil.WriteInt(os, messageList_.Count);
        foreach (Message message in messageList_)
            message.Serialize(os);
    });

    public void messageDeserialize(InputStream stream) =>
        messageList_ = [.. ReadMany(stream, StreamUtil.ReadInt(stream), 1, static s =>
        {
            var message = new Message();
            message.Deserialize(s);
            Message.adjustExValue(message);
            return message;
        })];

    public byte[] SerializeGetTimeLog() => Pack(os =>
    {
        StreamUtil.WriteShort(os, getTimeLogList_.Count);
        foreach (long[] entry in getTimeLogList_)
        {
            WriteCount(os, entry.Length);
            foreach (long value in entry)
                StreamUtil.WriteLong(os, value);
        }
    });

    public void DeserializeGetTimeLog(InputStream stream) =>
        getTimeLogList_ = [.. ReadMany(stream, StreamUtil.ReadShort(stream), 1,
            static s => ReadMany(s, StreamUtil.ReadByte(s), 8, StreamUtil.ReadLong))];

    /// <summary>One signed byte: a longer list would be read back as none and shift all that follows.</summary>
    static void WriteCount(OutputStream os, int count)
    {
        if (count > sbyte.MaxValue)
            throw new InvalidOperationException($"{count} entries where a save holds {sbyte.MaxValue} at most");
        StreamUtil.WriteByte(os, count);
    }

    static int[] ReadShorts(InputStream stream, int count) => ReadMany(stream, count, 2, static s => (int)StreamUtil.ReadShort(s));

    /// <summary>A negative count stands for no entries.</summary>
    static T[] ReadMany<T>(InputStream stream, int count, int width, Func<InputStream, T> read) =>
        SaveCount.ReadArray(stream, Math.Max(0, count), width, read);
}
