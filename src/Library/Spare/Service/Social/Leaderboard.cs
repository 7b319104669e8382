using System.Globalization;

namespace VeltaLibrary;

/// <summary>Leaderboards of the game on a platform that keeps them, named by their place in the game's table.</summary>
public static class Leaderboard
{
    // Outcomes of loading the boards.
    public const int RESULT_CONNECTING = -1;
    public const int RESULT_ERROR = -2;
    public const int RESULT_ERROR_OS = -3;
    public const int RESULT_ERROR_NODATA = -4;
    public const int RESULT_ERROR_CLOSE = -5;

    static LeaderboardData[]? leaderboardDatas_;

    public sealed class LeaderboardData
    {
        public int id_;

        /// <summary>The platform's name for it.</summary>
        public string key_ = "";

        public string title_ = "";
        public int score_;
        public int ranking_;
        public long date_ = -1;
        public bool enable_ = true;
    }

    /// <param name="leaderboards">Each an id and a key, then perhaps 0 for a board that is off, and a title; separated by tabs.</param>
    public static void SetData(string[]? leaderboards)
    {
        if (leaderboards != null)
            leaderboardDatas_ = Array.ConvertAll(leaderboards, static line =>
            {
                string[] parts = line.Split('\t');
                return new LeaderboardData
                {
                    id_ = int.Parse(parts[0], CultureInfo.InvariantCulture),
                    key_ = parts[1],
                    enable_ = parts.Length <= 2 || int.Parse(parts[2], CultureInfo.InvariantCulture) != 0,
                    title_ = parts.Length > 3 ? parts[3] : "",
                };
            });
    }

    public static LeaderboardData[]? GetData() => leaderboardDatas_;
    public static bool IsLogin() => VeltaPlugin.IsAuthenticateNativeUser();
    public static void Show() => VeltaPlugin.ShowScores();

    /// <summary>The keys of all boards that are on, joined by "|".</summary>
    public static string GetAllKey()
    {
        string keys = string.Join('|', (leaderboardDatas_ ?? []).Where(static board => board.enable_ && board.key_.Length > 0).Select(static board => board.key_));
        Log.Info($"GetAllKey({keys})");
        return keys;
    }

    /// <returns>False when there is nothing to load.</returns>
    public static bool StartRankingLoad()
    {
        string keys = GetAllKey();
        Log.Info($"StartRankingLoad({keys})");
        if (keys.Length == 0)
            return false;
        VeltaPlugin.StartRankingLoad(keys);
        return true;
    }

    public static int IsEndRankingLoad() => VeltaPlugin.IsEndRankingLoad();
    public static string GetResultRankingLoad() => VeltaPlugin.GetResultRankingLoad();

    public static void Send(int leaderboardId, long score)
    {
        string key = GetKey(leaderboardId);
        if (key.Length == 0)
            return;
        Log.Info($"Leaderboard.SendS( {key} / {score} )");
        VeltaPlugin.SendScore(key, score);
    }

    /// <summary>Empty for a place that the table does not have, and for a board that is off.</summary>
    public static string GetKey(int leaderboardId)
    {
        if (SocialTable.Find(leaderboardDatas_, leaderboardId, nameof(Leaderboard)) is not { } board)
            return "";
        if (board.enable_)
            return board.key_;
        SocialTable.Complain(nameof(Leaderboard), leaderboardId, "Flag Disable");
        return "";
    }

    internal static void ResetForTests() => leaderboardDatas_ = null;
}
