namespace TownServer;

/// <summary>The scores of the week, and whose circle of friends owns the dearest land.</summary>
sealed class Rankings(Database db, Clock clock, People people, Neighbours neighbours)
{
    const int MostListed = 50;

    /// <summary>On each side of the player's own place.</summary>
    const int MostAround = 10;

    /// <summary>A score from the end of a week may arrive a little later.</summary>
    const int LateSeconds = 5 * Clock.Minute;

    const int Best = 0;

    public void Open(Endpoints at)
    {
        at.Own("ranking/update_week_ranking", Update);
        at.Own("ranking/get_week_all_ranking_and_list", ListFriends);
        at.Own("ranking/get_week_score_list", List);
        at.Own("ranking/get_friend_land_price_list", ListLand);
    }

    Reply Update(Request request)
    {
        int week = request.Int("weeknum");
        if (week != clock.ThisWeek && week != Clock.WeekOf(clock.Now - LateSeconds))
            throw Refusal.Wrong("weeknum");
        using var body = request.OpenBody();
        int score = Math.Max(StreamUtil.ReadInt(body), 0);
        Note(week, request.Player, score);
        foreach (var each in neighbours.Of(request.Player))
            Note(week, each.Id, (int)(score * (long)each.Score / 100));
        return PlaceOf(week, ScoreOf(week, request.Player));
    }

    /// <summary>The best year of a week counts, so the same score may come twice.</summary>
    void Note(int week, int friendId, int score) =>
        db.Run("INSERT INTO week_scores (week, friend_id, score) VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET score = max(score, excluded.score)", week, friendId, score);

    /// <returns>-1 without one.</returns>
    long ScoreOf(int week, int friendId) => db.First("SELECT score FROM week_scores WHERE week = $1 AND friend_id = $2", week, friendId)?.Long("score") ?? -1;

    long PlaceOf(int week, long score) => Places.Of(score, db.Number("SELECT count(*) FROM week_scores WHERE week = $1 AND score > $2", week, score), Places.WeekScale);

    Reply ListFriends(Request request)
    {
        int week = request.Int("weeknum");
        long own = ScoreOf(week, request.Player);
        var friends = people.FriendsOf(request.Player).Select(friend => (friend.FriendId, Score: ScoreOf(week, friend.FriendId))).Where(static friend => friend.Score >= 0);
        return (own < 0 ? "" : PlaceOf(week, own)) + "&" + string.Join(',', friends.Select(friend => $"{friend.FriendId}|{week}|{friend.Score}|{week}|0|{PlaceOf(week, friend.Score)}"));
    }

    /// <summary>The best of the country, or those around the player, who adds the own row.</summary>
    Reply List(Request request)
    {
        int week = request.Int("weeknum");
        long own = ScoreOf(week, request.Player);
        var rows = request.Int("mode") == Best
            ? db.Rows("SELECT friend_id, score FROM week_scores WHERE week = $1 ORDER BY score DESC, friend_id LIMIT $2", week, MostListed)
            : [
                .. db.Rows("SELECT friend_id, score FROM week_scores WHERE week = $1 AND score >= $2 AND friend_id <> $3 ORDER BY score, friend_id LIMIT $4", week, own, request.Player, MostAround),
                .. db.Rows("SELECT friend_id, score FROM week_scores WHERE week = $1 AND score < $2 ORDER BY score DESC, friend_id LIMIT $3", week, own, MostAround),
            ];
        return Reply.Records(rows.ConvertAll(row => Line(people.Get(row.Int("friend_id")), row.Long("score"), PlaceOf(week, row.Long("score")))));
    }

    Reply ListLand(Request request)
    {
        long PlaceOfLand(int price) =>
            Places.Of(price, db.Number("SELECT count(*) FROM rows WHERE number = 0 AND v6 > $1", price), Places.LandScale);
        var own = people.Get(request.Player);
        var friends = people.FriendsOf(request.Player).OrderByDescending(static friend => friend.FriendsLandPrice);
        return PlaceOfLand(own.FriendsLandPrice) + "&"
            + string.Join(',', friends.Select(friend => Line(friend, friend.FriendsLandPrice, PlaceOfLand(friend.FriendsLandPrice)) + "|" + friend.LandChip));
    }

    static string Line(Person person, long score, long place) =>
        $"{person.FriendId}|{WireText.Plain(person.Name)}|{person.Minutes}|{person.Leader}|{person.Rank}|{person.Pass}|{score}|{place}|{person.Title}";
}
