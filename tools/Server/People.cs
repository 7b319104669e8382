namespace TownServer;

/// <summary>A player as others see them: the account beside the public row of the town.</summary>
/// <param name="State">To the one who asks: 1 has applied to them, 2 they have applied, 3 a friend, 0 none of these.</param>
sealed record Person(int FriendId, string Name, int Minutes, long Updated, string Town, int Rank, int Leader, int Pass, int Title, int LandPrice, int LandChip, int FriendsLandPrice, int State)
{
    public string Short => $"{FriendId}|{WireText.Escape(Name)}|{State}|{Minutes}|{Updated}";
    public string Full => $"{Short}|{WireText.Escape(Town)}|{Rank}|{Leader}|{Pass}|{Title}|{LandChip}|{LandPrice}";

    /// <summary>The form in which lists of other things name a player.</summary>
    public string Player => $"{WireText.Plain(Name)}|{Leader}|{Rank}|{Pass}|{Title}";
}

/// <summary>Finds players.</summary>
sealed class People(Database db)
{
    const string Query = """
        SELECT u.friend_id, u.name, u.minutes, u.updated, r.s0 AS town, r.v0 AS rank, r.v1 AS leader, r.v2 AS pass, r.v3 AS title,
            r.v4 AS land_price, r.v5 AS land_chip, r.v6 AS friends_land_price,
            CASE WHEN f.state = 3 THEN 3 WHEN f.sender = $1 THEN 2 WHEN f.state = 1 THEN 1 ELSE 0 END AS relation
        FROM users u LEFT JOIN rows r ON r.friend_id = u.friend_id AND r.number = 0
            LEFT JOIN friendships f ON min(f.sender, f.receiver) = min(u.friend_id, $1) AND max(f.sender, f.receiver) = max(u.friend_id, $1)

        """;

    /// <param name="where">What follows in the query; $1 is the one who asks, own values begin with $2.</param>
    public List<Person> Find(int asker, string where, params ReadOnlySpan<object?> values) => db.Rows(Query + where, [asker, .. values]).ConvertAll(Read);

    public Person? Find(int asker, int friendId) => Find(asker, "WHERE u.friend_id = $2", friendId) is [var person] ? person : null;

    public Person Get(int friendId) => Find(friendId, friendId) ?? throw Refusal.Wrong("friendid");

    public List<Person> FriendsOf(int player) => Find(player, "WHERE relation = 3 ORDER BY f.since, u.friend_id");

    static Person Read(Row row) => new(row.Int("friend_id"), row.Text("name"), row.Int("minutes"), row.Long("updated"), row.Text("town"), row.Int("rank"), row.Int("leader"),
        row.Int("pass"), row.Int("title"), row.Int("land_price"), row.Int("land_chip"), row.Int("friends_land_price"), row.Int("relation"));
}
