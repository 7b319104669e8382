namespace Town;

/// <summary>The game's friends: fifteen at most, and no play bonus.</summary>
public sealed class MyFriend : FriendData
{
    /// <summary>How many friends a player can have, in the game and on the server.</summary>
    public const int Most = 15;

    MyFriend()
    {
        FRIEND_MAX = Most;
        PLAY_BONUS_INTERVAL_MINUTE = 60;
        PLAY_BONUS_MAX = 0;
        PLAY_NEW_FRIEND_BONUS = 0;
    }

    public static new MyFriend GetInstance() => (MyFriend)(instance_ ??= new MyFriend());

    internal static void Reset() => instance_ = null;

    public override void PlayBonus(int count) => AppData.GetInstance().AddCoin(count, MyCoin.LOGTYPE_NET, []);
}
