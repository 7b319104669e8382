namespace Town;

// Rankings, titles, and rivals for a contest.
public partial class GameNetwork
{
    const int RivalRanksAbove = 10;
    const string RivalsMax = "3";

    /// <summary>Sends the week's score.</summary>
    /// <param name="friid">The player's own when empty, as <paramref name="uid"/>.</param>
    /// <returns>The player's place in the world; −1 when there is none.</returns>
    public int SendRankingData(int score, string? friid, string? uid) => Try(-1, () =>
    {
        int week = GetWeekNumber();
        apdat_.SetSaveI(AppData.SAVEI_WEEK_RANKING_NUMBER, week);
        string cgi = "ranking/update_week_ranking.php"
            + VeltaBase.MakeQuery("friendid", string.IsNullOrEmpty(friid) ? ks.GetFriendId() : friid)
            + VeltaBase.MakeQuery("userid", string.IsNullOrEmpty(uid) ? ks.GetUserId() : uid) + Query("weeknum", week);
        return GetServerData(Records(Ask(cgi, Body(score)))) is [[var place, ..]] ? Number(place) : -1;
    });

    /// <summary>The friends' results of a week: friend id, score (−1 for none in that week), place in the world.</summary>
    /// <param name="allRanking">The player's place; unchanged when the server tells none.</param>
    public List<int[]>? RecvRankingData(int weekNum, ref int allRanking)
    {
        int place = allRanking;
        var result = Try(null, () =>
        {
            string[] sections = Sections(Ask("ranking/get_week_all_ranking_and_list.php" + Own + Query("weeknum", weekNum)));
            if (sections.Length == 0)
                return null;
            ReadPlace(sections[0], ref place);
            return sections.Length < 2 ? [] : GetServerData(Records(sections[1])).Select(record =>
                new[] { Number(record[0]), Number(record[3]) == weekNum || Number(record[1]) == weekNum ? Number(record[2]) : -1, Number(record[5]) }).ToList();
        });
        allRanking = place;
        return result;
    }

    /// <summary>Friend, score, place and title rank.</summary>
    /// <param name="mode">The page of the window.</param>
    public List<object[]>? GetWeekScoreList(int weekNum, int mode) => Try(null, () =>
        ReadList<object>("ranking/get_week_score_list.php" + Own + Query("weeknum", weekNum) + Query("mode", mode),
            static record => [ReadPlayer(record, degree: 8), Number(record[6]), Number(record[7]), Number(record[8])]));

    /// <summary>Friend, the sum of his friends' land prices, place, and the map chip of his dearest land.</summary>
    /// <param name="rank">The player's place; unchanged when the server tells none.</param>
    public List<object[]>? GetFriendLandPriceRankList(ref int rank)
    {
        int place = rank;
        var result = Try(null, () =>
        {
            string[] sections = Sections(Ask("ranking/get_friend_land_price_list.php" + Own));
            if (sections.Length == 0)
                return null;
            ReadPlace(sections[0], ref place);
            return sections.Length < 2 ? [] : GetServerData(Records(sections[1])).Select(static record =>
                new object[] { ReadPlayer(record, degree: 8), Number(record[6]), Number(record[7]), Number(record[9]) }).ToList();
        });
        rank = place;
        return result;
    }

    /// <summary>
    /// Map id, place, members, room, owner's friend id, points, owner's name, leader, rank, pass and title rank.
    /// </summary>
    /// <param name="mapId">−1 for all maps.</param>
    public List<object[]>? GetEventScoreList(int weekNum, int mapId, int mode) => Try(null, () =>
        ReadList<object>("town/get_score_ranking_list.php" + Own + Query("mapid", mapId) + Query("mode", mode),
            static record => [.. Enumerable.Range(0, 11).Select(i => i == 6 ? (object)PlayerText.Mark(record[i]) : Number(record[i]))]));

    /// <summary>Event and place for each ended event that counts for the player's title. Empty for none, null when nobody could be asked.</summary>
    /// <param name="eventid2">The last event; −1 for <paramref name="eventid"/> alone.</param>
    public List<int[]>? RecieveDegreePoint(int eventid, int eventid2) => Try(null, () =>
        ReadList("town/recive_degree_data.php" + Own + Query("eventid", eventid) + Query("eventid2", eventid2), static record => new[] { Number(record[0]), Number(record[1]) }) ?? []);

    /// <summary>Up to three residents of other towns, of the player's rank or a little above. Raises what goes wrong.</summary>
    public List<activeChara_t>? SearchContestPlayer()
    {
        if (!connectCheck)
            return null;
        int rank = apdat_.GetSaveI(AppData.SAVEI_TOWN_RANK);
        string where = $"pid={Config.PID}, is_alive=1, reg_friend=1,{ColumnContest}=1,country{(Language.Japanese() ? "=" : "!=")}JP";
        var rows = VeltaBase.ConnectGameDataSearch(string.Join(',', ColumnUserName, GAME_COL_NAME_TOWN_NAME, GAME_COL_NAME_TOWN_RANK, GAME_COL_NAME_LEADER_ID, ColumnContest),
            where, null, GAME_COL_NAME_TOWN_RANK, rank, rank, rank + RivalRanksAbove, RivalsMax, 0);
        var rivals = new List<activeChara_t>();
        foreach (var row in rows)
            if (Friend.DeserializeEntityCharacter(row.GetData(ColumnContest)) is { } rival)
                rivals.Add(rival with { friendId = Text(row.GetFriendId()), name = PlayerText.Mark(row.GetString(ColumnUserName)) });
        return rivals;
    }

    static void ReadPlace(string section, ref int place)
    {
        if (section.Length > 0 && !section.Contains(','))
            place = Number(section);
    }

    /// <summary>The fields with which each place of a list begins.</summary>
    static Friend ReadPlayer(string[] record, int degree) =>
        new(record[0], record[1], Number(record[2]), Number(record[3]), Number(record[4]), Number(record[5]), Number(record[degree]));

    /// <summary>Null for an empty answer.</summary>
    List<T[]>? ReadList<T>(string cgi, Func<string[], T[]> read) =>
        Ask(cgi) is { Length: > 0 } list ? GetServerData(Records(list)).Select(read).ToList() : null;
}
