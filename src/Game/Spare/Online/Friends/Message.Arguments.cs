namespace Town;

// Letters about a place that asks for help or has caught the fever. This game's places do neither.
public partial class Message
{
    public const string NONE_MSG_ARG = "NONE";

    /// <summary>What stands before the number of an area, and of a fever.</summary>
    public const string AREAID_NAME_ARG_TAG = "arn", FEVERID_NAME_ARG_TAG = "fvn";

    public static string CreateArgRescueRequest(int areaId) => appendArgString(AREAID_NAME_ARG_TAG + areaId);
    public static string CreateArgRescueEnd(int areaId, string sosId) => appendArgString(AREAID_NAME_ARG_TAG + areaId, sosId);
    public static string CreateArgFeverRequest(int areaId, int feverId) => appendArgString(FEVERID_NAME_ARG_TAG + feverId, AREAID_NAME_ARG_TAG + areaId);

    /// <summary>The arguments of a letter, ready to be shown: here they are shown as they are.</summary>
    public static string ConvertArgText(string? arguments) => arguments ?? "";

    static string appendArgString(params string[] arguments) => string.Join(DELIMITER, arguments.Select(checkDelimiter));
}
