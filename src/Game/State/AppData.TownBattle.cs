namespace Town;

/// <summary>Opponents and history of the town battle, which ride in the save of the town.</summary>
public sealed partial class AppData
{
    public const int PVP_STATE_YET = 0;
    public const int PVP_STATE_WIN = 1;
    public const int PVP_STATE_LOSE = 2;

    /// <summary>Shown for a name that cannot be read.</summary>
    const string UnreadableName = "****";

    public struct PvPTown_t(int friendId, string? name, int rank, int charaId, int state, Building[]? builds)
    {
        public int friendId = friendId;
        public string? name = name;
        public int rank = rank;
        public int charaId = charaId;
        public int state = state;
        public Building[]? builds = builds;
    }

    public struct PvPTownHistory_t(long seqId, int friendId, string? name, int rank, int charaId, int state, int changeRate, long date, bool activeAtk)
    {
        public long seqId = seqId;
        public int friendId = friendId;
        public string? name = name;
        public int rank = rank;
        public int charaId = charaId;
        public int state = state;
        public int changeRate = changeRate;
        public long date = date;

        /// <summary>The player attacked.</summary>
        public bool activeAtk = activeAtk;
    }

    public long pvpTownBattleLogCheckTime_;

    /// <summary>Seconds at which the list of opponents was renewed last.</summary>
    public long pvpTownBattleUpdateTime_;

    /// <summary>The place of the current opponent in the list.</summary>
    public int pvpTownBattleVsIndex_ = -1;

    /// <summary>The points of the stage before the current battle took its stake.</summary>
    public int pvpTownBattleBeforeExp_;

    /// <summary>The player's rating, as the server told it last.</summary>
    public int pvpTownBattleVsRate_;

    public List<PvPTown_t> pvpTownBattleList_ = [];
    public List<PvPTownHistory_t> pvpTownBattleHistory_ = [];

    const int HistoryMax = 30;

    /// <summary>Adds a fight to the history, where each of the server's stands once; the oldest make room.</summary>
    public void AddPvPTownHistory(PvPTownHistory_t entry)
    {
        // A new list: a window may be drawing the old one.
        if (entry.seqId < 0 || !pvpTownBattleHistory_.Exists(old => old.seqId == entry.seqId))
            pvpTownBattleHistory_ = [.. pvpTownBattleHistory_.Append(entry).TakeLast(HistoryMax)];
    }

    public byte[] SerializePvPTownBattleData() => Pack(os =>
    {
        StreamUtil.WriteLong(os, pvpTownBattleLogCheckTime_);
        StreamUtil.WriteLong(os, pvpTownBattleUpdateTime_);
        StreamUtil.WriteShort(os, pvpTownBattleList_.Count);
        foreach (var town in pvpTownBattleList_)
        {
            StreamUtil.WriteInt(os, town.friendId);
            StreamUtil.WriteString(os, town.name);
            StreamUtil.WriteShort(os, town.rank);
            StreamUtil.WriteShort(os, town.charaId);
            StreamUtil.WriteShort(os, town.state);
            byte[] builds = Building.SerializeBuildingData(town.builds ?? []);
            StreamUtil.WriteInt(os, builds.Length);
            StreamUtil.Write(os, builds);
        }
        StreamUtil.WriteShort(os, pvpTownBattleHistory_.Count);
        foreach (var entry in pvpTownBattleHistory_)
        {
            StreamUtil.WriteLong(os, entry.seqId);
            StreamUtil.WriteInt(os, entry.friendId);
            StreamUtil.WriteString(os, entry.name);
            StreamUtil.WriteShort(os, entry.rank);
            StreamUtil.WriteShort(os, entry.charaId);
            StreamUtil.WriteByte(os, entry.state);
            StreamUtil.WriteShort(os, entry.changeRate);
            StreamUtil.WriteLong(os, entry.date);
            StreamUtil.WriteBoolean(os, entry.activeAtk);
        }
    });

    /// <summary>An empty stream leaves both lists as they are.</summary>
    public void DeserializePvPTownBattleData(InputStream stream)
    {
        if (stream.Available() < 1)
            return;
        pvpTownBattleLogCheckTime_ = StreamUtil.ReadLong(stream);
        pvpTownBattleUpdateTime_ = StreamUtil.ReadLong(stream);
        pvpTownBattleList_ = [.. ReadMany(stream, StreamUtil.ReadShort(stream), 1, static s =>
        {
            var town = new PvPTown_t(StreamUtil.ReadInt(s), StreamUtil2.ReadString(s, UnreadableName),
                StreamUtil.ReadShort(s), StreamUtil.ReadShort(s), StreamUtil.ReadShort(s), null);
            int length = StreamUtil.ReadInt(s);
            SaveCount.Check(s, length, 1);
            if (length > 0)
                town.builds = Building.DeserializeBuildingData(StreamUtil.Read(s, length)!);
            return town;
        })];
        pvpTownBattleHistory_ = [.. ReadMany(stream, StreamUtil.ReadShort(stream), 1, static s =>
            new PvPTownHistory_t(StreamUtil.ReadLong(s), StreamUtil.ReadInt(s), StreamUtil2.ReadString(s, UnreadableName),
                StreamUtil.ReadShort(s), StreamUtil.ReadShort(s), StreamUtil.ReadByte(s), StreamUtil.ReadShort(s),
                StreamUtil.ReadLong(s), StreamUtil.ReadBoolean(s)))];
    }
}
