namespace Town;

// Requests to the game server. They block, and raise what goes wrong: who runs one tells the player.
public abstract partial class FriendData
{
    /// <summary>More ids than this make an address that a server may refuse.</summary>
    const int IdsMax = 10;

    const int MinutesUnknown = -1;

    /// <summary>The last player whom the server has picked for the player to meet.</summary>
    public Friend? randomFriend_;

    /// <summary>Asks for friends and open applications. Both lists are replaced once the whole answer has been read.</summary>
    public virtual List<Friend> CgiGetFriendList()
    {
        var everybody = ReadFriends(Ask("friend/friend_get_ex.php"));
        applyList_ = everybody.FindAll(static friend => friend.state_ == Friend.STATE_APPLY);
        return friendList_ = everybody.FindAll(static friend => friend.state_ == Friend.STATE_FRIEND);
    }

    /// <summary>Gives the player a name, or a new one, and tells how long he has played.</summary>
    /// <param name="name">Null leaves the name.</param>
    /// <param name="minute">−1 leaves the minutes.</param>
    public void CgiRegistFriend(string? name, int minute) => Ask(RegistPath(name, minute));

    /// <summary>Tells how long the player has played, if that is news.</summary>
    public void ReportPlayTime()
    {
        int minutes = (int)(AppData.GetInstance().GetPlayTimeSecond() / 60);
        if (previousUpdateMinute_ == minutes)
            return;
        CgiRegistFriend(null, minutes);
        previousUpdateMinute_ = minutes;
    }

    /// <summary>The player with that friend id, or null.</summary>
    public Friend? CgiSearchFriend(string friendId)
    {
        CheckName();
        return Ask("friend/friend_search.php" + VeltaBase.MakeQuery("friendid", friendId.Trim())) is { Length: > 0 } found ? new(found) : null;
    }

    /// <summary>Those players of the list whom the server knows; null when it knows none.</summary>
    public Friend[]? CgiSearchFriendList(IReadOnlyCollection<string> friendIds)
    {
        CheckName();
        if (friendIds.Count > IdsMax)
            Log.Info("GETのクエリが長すぎる可能性があります。");
        string ids = string.Join(',', friendIds.Select(static id => id.Trim()));
        return Ask("town/search_user_list.php" + VeltaBase.MakeQuery("friendids", ids)) is { Length: > 0 } found ? [.. ReadFriends(found)] : null;
    }

    /// <summary>Players whom the server proposes.</summary>
    public List<Friend> CgiTrialFriendList()
    {
        CheckName();
        return ReadFriends(Ask("town/trial_friend_list.php" + VeltaBase.MakeQuery("max", FRIEND_MAX)));
    }

    /// <summary>Asks a player to be friends. Having asked before, or being friends already, is as good: the first answer may have been lost.</summary>
    public void CgiApplyFriend(string friendId) => Send("friend/friend_apply.php", friendId, VeltaBase.MakeQuery("max", FRIEND_MAX));

    /// <summary>Says yes to an application.</summary>
    public void CgiApproveFriend(string friendId) => Send("friend/friend_approve.php", friendId, VeltaBase.MakeQuery("max", FRIEND_MAX));

    /// <summary>Says no to an application, or ends a friendship.</summary>
    public void CgiRefuseFriend(string friendId) => Send("friend/friend_refuse.php", friendId, "");

    public Friend? CgiRandomFriend() => CheckRegistFriend() && Ask("friend/friend_random.php") is { Length: > 0 } found ? new(found) : null;

    /// <summary>Asks for the lists and books how long the friends have played since they were last seen.</summary>
    public void RefreshFriendList()
    {
        if (!CheckRegistFriend())
            return;
        friendDataUpdated_ = false;
        try
        {
            CgiGetFriendList();
            BookPlayTime();
            VeltaBase.GetInstance().Save();
        }
        catch
        {
            friendDataUpdated_ = false;
            throw;
        }
    }

    public bool UpdateRandomFriend()
    {
        try
        {
            randomFriend_ = CgiRandomFriend();
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("nobody to meet: " + e.Message);
            randomFriend_ = null;
        }
        return ExistRandomFriend();
    }

    public bool ExistRandomFriend() => randomFriend_ != null;
    public Friend? GetRandomFriend() => randomFriend_;

    internal static string RegistPath(string? name, int minute) => "friend/regist_friend.php" + VeltaBase.MakeQuery("name", name)
        + (minute == MinutesUnknown ? "" : VeltaBase.MakeQuery("m", minute));

    void BookPlayTime()
    {
        int sum = 0;
        var history = new List<FriendPlayTimeData>(friendHistory_);
        foreach (var player in (IEnumerable<Friend>)[.. friendList_, .. applyList_])
        {
            bool isFriend = player.state_ == Friend.STATE_FRIEND;
            if (history.Find(entry => entry.friendId_ == player.friendId_) is { } known)
            {
                if (isFriend)
                {
                    sum += Math.Max(player.minute_ - known.minute_, 0);
                    known.minute_ = player.minute_;
                }
                known.state_ = player.state_;
                continue;
            }
            friendDataUpdated_ = true;
            if (!isFriend)
                continue;
            history.Add(new() { friendId_ = player.friendId_, minute_ = player.minute_, state_ = player.state_ });
            newFriendList_ = [.. newFriendList_, player];
            sum += player.minute_;
        }
        foreach (var entry in history)
            if (entry.state_ == Friend.STATE_FRIEND && !IsFriend(entry.friendId_ ?? ""))
                entry.state_ = -1;
        friendHistory_ = history;
        friSave_.ints![FRISAVEI_MINUTE_DIFF] += sum;
        friSave_.ints[FRISAVEI_MINUTE_TOTAL] += sum;
    }

    void Send(string cgi, string friendId, string query)
    {
        CheckName();
        try
        {
            Ask(cgi + VeltaBase.MakeQuery("friendid", friendId) + query);
        }
        catch (VeltaException) when (VeltaBase.GetInstance().GetConnectErrorCode() is ErrorCode.ERROR_FRIEND_ALREADY_APPLY or ErrorCode.ERROR_FRIEND_ALREADY_FRIEND)
        {
            // An earlier request had arrived.
        }
    }

    /// <summary>Refuses a player without a name: nobody could be told who it is.</summary>
    void CheckName()
    {
        if (!CheckRegistFriend())
            throw new InvalidOperationException("the player has no name yet");
    }

    static string Ask(string cgi) => StringUtil.DecodeUtf8(VeltaBase.Connect(cgi));
    static List<Friend> ReadFriends(string records) => [.. StringUtil.Split(records, ",").Select(static record => new Friend(record, 0))];
}
