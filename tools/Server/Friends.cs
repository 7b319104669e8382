namespace TownServer;

/// <summary>Names, searches, and how two players become friends.</summary>
sealed class Friends(Database db, Clock clock, People people)
{
    const int Most = MyFriend.Most;
    const int MostAsked = 100;
    const int Applied = 1, Befriended = 3;

    public void Open(Endpoints at)
    {
        at.Player("friend/friend_get_ex", request => Reply.Records(people.Find(request.Player, "WHERE relation IN (1, 3) ORDER BY relation DESC, f.since, u.friend_id").Select(static p => p.Full)));
        at.Player("friend/regist_friend", Register);
        at.Player("friend/friend_search", request => people.Find(request.Player, Other(request)) is { Name: not "" } found ? found.Short : throw NotFound(request));
        at.Player("friend/friend_random", request => people.Find(request.Player, "WHERE relation = 0 AND u.name <> '' AND u.friend_id <> $1 ORDER BY random() LIMIT 1") is [var found] ? found.Short : "");
        at.Player("friend/friend_apply", Apply);
        at.Player("friend/friend_approve", Approve);
        at.Player("friend/friend_refuse", Refuse);
        at.Player("town/search_user_list", request => Reply.Records(
            from id in request.Ints("friendids", MostAsked)
            let found = people.Find(request.Player, id)
            where found is { Name: not "" } // who has deleted the account is nobody's neighbour
            select found.Full));
        at.Player("town/trial_friend_list", Suggest);
    }

    /// <summary>The id as it is typed: thousands may be set apart.</summary>
    static int Other(Request request) =>
        int.TryParse(request.Text("friendid").Replace(",", "", StringComparison.Ordinal), NumberStyles.None, CultureInfo.InvariantCulture, out int id) ? id : throw NotFound(request);

    static Refusal NotFound(Request request) =>
        new(ErrorCode.ERROR_FRIEND_SEARCH_NOT_FOUND, request.Say("このIDの人は見つかりませんでした。", "Nobody has this ID."));

    /// <summary>A name, the minutes played in all, or both.</summary>
    Reply Register(Request request)
    {
        if (request.Find("name") is { } name)
        {
            name = WireText.Clean(name);
            if (name.Length == 0)
                throw Refusal.Wrong("name");
            db.Run("UPDATE users SET name = $2 WHERE friend_id = $1", request.Player, name);
        }
        if (request.Find("m") != null)
            db.Run("UPDATE users SET minutes = $2 WHERE friend_id = $1", request.Player, request.Int("m", 0, int.MaxValue));
        db.Run("UPDATE users SET updated = $2 WHERE friend_id = $1", request.Player, clock.Now);
        return Reply.Done;
    }

    Reply Apply(Request request)
    {
        int other = Other(request);
        if (other == request.Player || people.Find(request.Player, other) is not { Name: not "" } found)
            throw NotFound(request);
        switch (found.State)
        {
            case Friend.STATE_FRIEND:
                throw new Refusal(ErrorCode.ERROR_FRIEND_ALREADY_FRIEND, request.Say("もうフレンドです。", "You are friends already."));
            case Friend.STATE_APPLY_WAIT:
                throw new Refusal(ErrorCode.ERROR_FRIEND_ALREADY_APPLY, request.Say("もう申請しています。", "You have applied already."));
            case Friend.STATE_APPLY:
                return Approve(request); // both want to
        }
        CheckRoom(request, request.Player);
        if (db.Number("SELECT count(*) FROM friendships WHERE receiver = $1 AND state = 1", other) >= Most)
            throw new Refusal(ErrorCode.ERROR_FRIEND_APPLY_FULL, request.Say("相手の申請がいっぱいです。", "Too many others have applied to this player."));
        db.Run("INSERT INTO friendships (sender, receiver, state, since) VALUES ($1, $2, $3, $4)", request.Player, other, Applied, clock.Now);
        return Reply.Done;
    }

    Reply Approve(Request request)
    {
        int other = Other(request);
        switch (people.Find(request.Player, other)?.State)
        {
            case Friend.STATE_FRIEND:
                return Reply.Done; // an earlier answer was lost
            case Friend.STATE_APPLY:
                CheckRoom(request, request.Player);
                CheckRoom(request, other);
                db.Run("UPDATE friendships SET state = $3, since = $4 WHERE sender = $2 AND receiver = $1", request.Player, other, Befriended, clock.Now);
                return Reply.Done;
            default:
                throw new Refusal(ErrorCode.ERROR_FRIEND_FAILE_APPROBE, request.Say("この申請はもうありません。", "This application is gone."));
        }
    }

    /// <summary>Ends a friendship or an application, whoever began it.</summary>
    Reply Refuse(Request request)
    {
        db.Run("DELETE FROM friendships WHERE (sender = $1 AND receiver = $2) OR (sender = $2 AND receiver = $1)", request.Player, Other(request));
        return Reply.Done;
    }

    void CheckRoom(Request request, int player)
    {
        if (!HasRoom(db, player, request.Int("max", 1, int.MaxValue)))
            throw new Refusal(ErrorCode.ERROR_FRIEND_FULL, player == request.Player
                ? request.Say("フレンドがいっぱいです。", "You have no room for more friends.")
                : request.Say("相手のフレンドがいっぱいです。", "This player has no room for more friends."));
    }

    public static bool HasRoom(Database db, int player, int most = Most) =>
        db.Number("SELECT count(*) FROM friendships WHERE state = 3 AND $1 IN (sender, receiver)", player) < Math.Min(Most, most);

    /// <summary>Players of a like rank who are no friends yet.</summary>
    Reply Suggest(Request request) => Reply.Records(people.Find(request.Player, """
        WHERE relation = 0 AND u.name <> '' AND u.friend_id <> $1
        ORDER BY abs(coalesce(r.v0, 0) - (SELECT coalesce(max(v0), 0) FROM rows WHERE friend_id = $1 AND number = 0)), u.friend_id LIMIT $2
        """, request.Int("max", 1, Most)).Select(static p => p.Full));
}
