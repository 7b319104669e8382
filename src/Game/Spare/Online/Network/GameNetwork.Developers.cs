namespace Town;

// Requests of a developers' server, for builds with the switch DEBUG: friends without a wait for their answer.
public partial class GameNetwork
{
    /// <summary>Makes a player a friend who hasn't been asked.</summary>
    public bool DebugBecomeFriend(string targetId) => Config.DEBUG && Try(false, () =>
        Number(Ask("debug/debug_become_friend.php" + Own + VeltaBase.MakeQuery("targetFriendid", targetId) + Query("max", MyFriend.GetInstance().FRIEND_MAX))) != 0);

    /// <summary>The server's players, four fields each; null when there are none.</summary>
    public List<string[]>? DebugGetFriendList() => !Config.DEBUG ? null : Try(null, () =>
        ReadList("debug/debug_get_user_list.php" + Own, static record => record[..4]));
}
