using System.Text;

namespace Town;

// Battles between the towns of players. Except for the search of opponents, a failure is raised.
public partial class GameNetwork
{
    const int LogLength = 30;
    const int FightWon = 1;

    /// <summary>A fight's stage and the player's rating before it, as they travel.</summary>
    public static string CreateVsInfo(int stage, int vsRate) => Base64.Encode($"{Text(vsRate)},{Text(stage)}");

    /// <summary>Enters the player's town into a stage.</summary>
    public bool SendPvPTownBattleData(int stageLevel, int townRank, Building[]? playersBuildings)
    {
        if (!connectCheck)
            return false;
        return playersBuildings is not { Length: > 0 }
            || Ask("battle/set_town_battle_data.php" + Own + Query("rank", townRank) + Query("stage", stageLevel), Building.SerializeBuildingData(playersBuildings)).Length > 0;
    }

    /// <summary>Towns to fight against; null when nobody could be asked.</summary>
    public List<AppData.PvPTown_t>? SearchPvPTown(int stagelevel, int max)
    {
        if (!connectCheck)
            return null;
        byte[]? reply = VeltaBase.Connect("battle/get_matching_list.php" + Own + Query("battle_stage", stagelevel) + Query("max_count", max));
        return reply is { Length: > 0 } ? ReadTowns(reply) : [];
    }

    public bool SendBattleStart(int vsFriendid, int stage, int rate) =>
        connectCheck && Ask("battle/update_town_battle_start.php" + Own + Query("vs_friendid", vsFriendid) + Query("battle_stage", stage)
            + VeltaBase.MakeQuery("vsInfo", CreateVsInfo(stage, rate))).Length > 0;

    /// <param name="result">One of the PVP_STATE_ numbers.</param>
    public bool SendBattleResult(int vsFriendid, int stage, int result, int rate) =>
        connectCheck && Ask("battle/update_town_battle_result.php" + Own + Query("vs_friendid", vsFriendid) + Query("battle_stage", stage)
            + Query("result", result) + VeltaBase.MakeQuery("vsInfo", CreateVsInfo(stage, rate))).Length > 0;

    /// <summary>Who attacked the player's town since then. The fights join the history; 1 when the server had an answer.</summary>
    public int GetBattleLog(long lastRecieveTime, int stage, out int rate, out int win, out int lose)
    {
        rate = win = lose = 0;
        if (!connectCheck)
            return 0;
        string[] sections = Sections(Ask("battle/get_town_battle_absence_log.php" + Own + VeltaBase.MakeQuery("lastTime", lastRecieveTime)
            + Query("getCnt", LogLength) + Query("battle_stage", stage)));
        if (sections.Length == 0)
            return 0;
        (rate, win, lose) = (Number(sections[0]), Number(sections[1]), Number(sections[2]));
        if (sections.Length < 4)
            return 1;
        foreach (string[] record in GetServerData(Records(sections[3])))
        {
            int state = Number(record[2]);
            apdat_.AddPvPTownHistory(new(LongNumber(record[0]), Number(record[1]), PlayerText.Mark(record[4]), Number(record[6]), Number(record[5]),
                state, state == FightWon ? 1 : -2, LongNumber(record[3]), false));
        }
        return 1;
    }

    /// <summary>Player, rating, a number that nobody shows, won, lost and place.</summary>
    public List<object[]>? GeBattleRankingList() => !connectCheck ? null : ReadList("battle/get_top_ranking_list.php" + Own, static record => new object[]
    {
        new Friend(record[3], record[6], 0, Number(record[7]), Number(record[8]), Number(record[9]), Number(record[10])),
        Number(record[0]), Number(record[4]), Number(record[1]), Number(record[2]), Number(record[5]),
    });

    /// <summary>Player (null for oneself), rating, place, won and lost.</summary>
    public object?[]? GetUserBattleData(int friendId)
    {
        if (!connectCheck || GetServerData(Records(Ask("battle/get_user_battle_data.php" + Query("friendid", friendId)))) is not [var record, ..])
            return null;
        var player = Text(friendId) == ks.GetFriendId()
            ? null
            : new Friend(Text(friendId), record[4], 0, Number(record[5]), Number(record[6]), Number(record[7]), Number(record[8]));
        return [player, Number(record[0]), Number(record[3]), Number(record[1]), Number(record[2])];
    }

    internal static List<AppData.PvPTown_t>? ReadTowns(byte[] reply)
    {
        using var stream = new ByteArrayInputStream(reply);
        int count = StreamUtil.ReadInt(stream);
        if (count == -1)
            return null;
        var towns = new List<AppData.PvPTown_t>();
        for (; count > 0; count--)
        {
            var fields = SaveCount.ReadArray(stream, StreamUtil.ReadInt(stream), 4, static s => StreamUtil.Read(s, true));
            string? At(int field) => field < fields.Length && fields[field] is { } value ? Encoding.UTF8.GetString(value) : null;
            int NumberAt(int field) => At(field) is { } value ? Number(value) : 0;

            try
            {
                var buildings = Building.Admit(Building.DeserializeBuildingData(fields.ElementAtOrDefault(4)));
                towns.Add(new(NumberAt(0), PlayerText.Mark(URLDecoder.Decode(At(1) ?? "")), NumberAt(2), NumberAt(3), AppData.PVP_STATE_YET, buildings));
            }
            catch (Exception e) when (e is IOException or InvalidDataException or FormatException)
            {
                // A damaged town is no opponent; the others are.
                Log.Info("a town that can't be read", e);
            }
        }
        return towns;
    }
}
