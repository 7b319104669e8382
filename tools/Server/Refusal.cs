namespace TownServer;

/// <summary>The server says no: a code that the game knows, and a text that its player may read.</summary>
sealed class Refusal(int code, string text) : Exception(text)
{
    public int Code => code;

    public static Refusal Missing(string key) => new(ErrorCode.ERROR_PARAM_MISSING, $"missing: {key}");
    public static Refusal Wrong(string what) => new(ErrorCode.ERROR_PARAM_NG, $"wrong: {what}");
}
