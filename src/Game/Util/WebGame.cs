using System.Globalization;

namespace Town;

/// <summary>The link to a mini-game on the game's web server.</summary>
public static class WebGame
{
    /// <summary>The address of the page.</summary>
    public static string GetWebUrl() => MyConfig.HOST_WEB_GAME + "/minigames/bridgeWebGame.php";

    public static string MakeWebGameUrl(int gameId, long serverTimeSeconds) =>
        GetWebUrl() + "?" + AppData.MakeQuery("fi=", VeltaBase.GetInstance().GetFriendId())
        + AppData.MakeQuery("&gi=", gameId.ToString(CultureInfo.InvariantCulture))
        + AppData.MakeQuery(Language.LT("&pc="), WebEncryption(serverTimeSeconds));

    /// <summary>The time in the form in which the page expects it. It proves nothing.</summary>
    public static string WebEncryption(long serverTimeSeconds)
    {
        char[] digits = serverTimeSeconds.ToString(CultureInfo.InvariantCulture).ToCharArray();
        for (int i = 0; i + 3 <= digits.Length; i += 3)
            Array.Reverse(digits, i, 3);
        return Base64.Encode(string.Concat(digits.Select(digit => char.IsDigit(digit) ? MyConfig.WEB_GAME_LETTERS[digit - '0'] : digit)));
    }
}
