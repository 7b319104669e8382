using System.Globalization;

namespace VeltaLibrary;

/// <summary>Small requests: the server's time and latest version, scores, and the list of the maker's other games.</summary>
public abstract partial class VeltaBase
{
    const int ClockStep = 10;

    /// <summary>Oldest version that a game without a server calls the latest.</summary>
    const string OfflineVersion = "100";

    /// <summary>The server that all of the maker's games share.</summary>
    public static string GetCommonServer() => Config.HOST_COMMON;

    /// <summary>Milliseconds since the start of 1970; offline the device's.</summary>
    public string CgiTime() => OfflineMode ? JSystem.CurrentTimeMillis().ToString(CultureInfo.InvariantCulture) : Ask("time.php");

    /// <summary>Sets the game's clock.</summary>
    public virtual void ConnectTime() => ClockTime.SetTime(long.Parse(CgiTime(), CultureInfo.InvariantCulture), ClockStep);

    public string CgiVersion() => OfflineMode ? OfflineVersion : Ask("version.php");
    public void ConnectVersion() => latestVersion_ = int.Parse(CgiVersion(), CultureInfo.InvariantCulture);

    public static byte[]? ConnectRegistScore(string? m, string? s, string? r, string? all) =>
        OfflineMode ? null : Connect("regist_score.php" + MakeQuery("m", m) + MakeQuery("s", s) + MakeQuery("r", r) + MakeQuery("all", all));

    public static byte[]? ConnectGetScore(string? m) => OfflineMode ? null : Connect("get_score.php" + MakeQuery("m", m));

    public static byte[]? ConnectRanking(string? m, string? r, string? p) =>
        OfflineMode ? null : Connect("ranking.php" + MakeQuery("m", m) + MakeQuery("r", r) + MakeQuery("p", p));

    /// <summary>Null when there is nothing new, or the list is not to be asked for.</summary>
    public static byte[][]? ConnectLineupList(string? time) =>
        IsUpdateLineup && AskLineup(MakeQuery("mode", "list") + MakeQuery("time", time)) is { Length: > 0 } parts ? parts : null;

    /// <summary>A part for each picture.</summary>
    public static byte[][]? ConnectLineupImage(string? files) => AskLineup(MakeQuery("mode", "img") + MakeQuery("files", files));

    static byte[][]? AskLineup(string query) =>
        GetCommonServer() is { Length: > 0 } server ? Connect(server + "com/cgi/lineup.php" + query, null, true, false) : null;

    /// <summary>Without login, which would want the answer itself.</summary>
    string Ask(string cgi) => StringUtil.DecodeUtf8(HttpConnect(MakeUrl(cgi), null, true)).Trim();
}
