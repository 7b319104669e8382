namespace Town;

/// <summary>A line in a list of towns to join: the host or a friend, how much room there is, and what the town says about itself.</summary>
sealed class TownRow
{
    public const int Width = 222, Height = 36;

    const int Figure = 1, PhaseFrames = 30;

    static readonly int line_ = Graphics.GetColorOfRGB(30, 30, 23), fill_ = Graphics.GetColorOfRGB(63, 63, 50);

    readonly Friend player_;
    readonly string name_, rank_, room_ = "", role_ = "";
    readonly string[] phases_ = [];
    readonly bool isPublic_, isMarkedAsFriend_, isFull_;

    /// <summary>The friend has made the town, not only helps there.</summary>
    readonly bool isHost_;

    readonly int roleEdge_;

    TownRow(Friend player, GameNetwork.evMapData_t? map)
    {
        (player_, Map) = (player, map);
        name_ = Language.LT("<0>さん", player.name_)!;
        rank_ = Language.LT("ﾗﾝｸ<0>", player.rank_)!;
        if (map == null)
            return;
        isFull_ = map.helper >= map.maximum;
        room_ = Language.LT(isFull_ ? "<0>/<1>人 満員" : "<0>/<1>人 募集中", $"{map.helper}\t{map.maximum}")!;
        string comment = HostSettings.Comment(map.commentid);
        phases_ = [comment.Length > 0 ? $"【{comment}】" : ""];
        if (HostSettings.Exist)
            phases_ = [.. phases_, HostSettings.Difficulty(map.difficult)];
    }

    /// <summary>A town that anybody can join.</summary>
    public TownRow(GameNetwork.evMapData_t map) : this(
        new Friend(NumberTexts.Of(map.ownerId), map.ownerName, 0, map.ownerCharaId, map.ownerCharaRank, map.ownerGoldPass, map.ownerDegree), map) =>
        (isPublic_, isMarkedAsFriend_) = (true, MyFriend.GetInstance().IsFriend(player_.friendId_ ?? ""));

    /// <summary>Where a friend is.</summary>
    /// <param name="map">Null when the friend is in no town.</param>
    public TownRow(GameNetwork.evMapData_t? map, Friend friend) : this(friend, map)
    {
        if (map == null)
        {
            phases_ = [AppData.LT("未参加")];
            return;
        }
        isHost_ = map.ownerId == map.joinFriendid;
        (role_, roleEdge_) = isHost_ ? (AppData.LT("[主催者]"), AppData.ColorBlue) : (AppData.LT("[助っ人]"), AppData.DEF_COLOR_BLUE4);
        if (HostSettings.Exist)
            phases_ = [.. phases_, Language.LT("<0>ﾏｯﾌﾟ", HostSettings.Range(map.helpTarget))!];
    }

    public GameNetwork.evMapData_t? Map { get; }

    /// <summary>Of the public towns the server has left out what others keep for collectors; friends' towns are checked here.</summary>
    /// <param name="statues">The special statues that the player has.</param>
    /// <param name="reason">What to tell, if the list doesn't show it.</param>
    public bool CanJoin(int statues, out string? reason)
    {
        reason = null;
        if (Map == null || isFull_)
            return false;
        if (isPublic_)
            return true;
        if (Map.helpTarget != HostSettings.FriendsOnly && statues < HostSettings.StatuesToJoin(Map.helpTarget))
            reason = "参加条件を満たしていません";
        return reason == null && (Map.helpTarget == HostSettings.Everybody || isHost_);
    }

    public void Draw(Graphics g, int x, int y, int frame)
    {
        var game = AppData.GetInstance();
        Lib.FillBox2(g, x, y, Width, Height, line_, fill_);
        if (player_.learderId_ >= 0)
        {
            g.ClipRect(x + 1, y + 1, Width - 2, Height - 2, true);
            game.DrawHuman(g, x + 14, y + 32, Figure, frame, player_.learderId_, 0, 100, -1, -1, -1, true);
            g.PopClip();
            game.DrawGoldPasser(g, player_, x + 39, y + 31, 50);
            game.DrawDegreeRank(g, x + 47, y + 20, player_.degreeRank_);
        }
        g.PushFont(8);
        if (isMarkedAsFriend_)
            g.DrawFittedBold("ﾌﾚﾝﾄﾞ", x + 14, y + 6, 28, AppData.ColorWhite, AppData.ColorOrange, Centre);
        g.DrawFittedBold(rank_, x + 15, y + 30, 27, AppData.ColorWhite, AppData.ColorBlack, Centre);
        g.PopFont();
        g.PushFont(10);
        g.DrawFitted(name_, x + 31, y + 10, 98, AppData.ColorWhite);
        g.DrawFittedBold(room_, x + 212, y + 10, 80, AppData.ColorYellow, isFull_ ? AppData.ColorOrange : AppData.ColorBrown, Right);
        g.DrawFittedBold(role_, x + 78, y + 26, 42, AppData.ColorWhite, roleEdge_);
        if (phases_.Length > 0)
            g.DrawFittedBold(phases_[frame / PhaseFrames % phases_.Length], x + 214, y + 26, role_.Length > 0 ? 92 : 140, AppData.ColorWhite, AppData.ColorBrown, Right);
        g.PopFont();
    }
}
