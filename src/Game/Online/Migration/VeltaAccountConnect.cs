namespace Town;

/// <summary>Leaves the code of a move with the player's account, so that the new device finds it by itself. Without an account nothing happens.</summary>
public static class VeltaAccountConnect
{
    static string Page => Config.VELTA_ACOUNT_SERVER + "external_veltagame/veltagame_migration.php";

    /// <returns>False when the account did not take the code; it can be typed all the same.</returns>
    public static bool SendVeltaAccountMigData(string code) => Ask("start", code) is { Length: > 0 };

    /// <summary>The sender's user id, the code and the time of sending; null when nothing waits for the account.</summary>
    public static string[]? GetVeltaAccountMigData() => StringUtil.DecodeUtf8(Ask("read", null)).Split(',') is { Length: 3 } data ? data : null;

    static byte[]? Ask(string mode, string? code)
    {
        if (VeltaAccount.UserObjectId is not { Length: > 0 } account)
            return null;
        try
        {
            return VeltaBase.Connect(Page + VeltaBase.MakeQuery("mode", mode) + VeltaBase.MakeQuery("pw", code), System.Text.Encoding.UTF8.GetBytes(account));
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("the account does not answer: " + e.Message);
            return null;
        }
    }
}
