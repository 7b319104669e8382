namespace VeltaLibrary;

/// <summary>Messages that reach a player outside the game.</summary>
public abstract partial class VeltaBase
{
    /// <param name="key">A later message with the same key takes the place of this one.</param>
    public static void ConnectNotificationSend(string friendId, string text, string? key)
    {
        if (OfflineMode)
            return;
        if (NotifyManager.GetInstance() is { } manager && !manager.IsPushEnable())
        {
            Log.DebugLog("プッシュ通知が無効になっています。VeltaBase.SetPushNotification で有効にしてください。");
            return;
        }
        Connect("notification.php" + MakeQuery("friendid", GetInstance().GetFriendId()) + MakeQuery("mode", "send") + MakeQuery("to_friendid", friendId)
            + MakeQuery("key", key), System.Text.Encoding.UTF8.GetBytes(text));
    }
}
