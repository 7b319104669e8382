namespace VeltaLibrary.Host;

/// <summary>Achievements and leaderboards of a platform, by the platform's own keys.</summary>
public interface IGamePlatform
{
    bool IsSignedIn { get; }

    /// <param name="progress">0 to 100.</param>
    void ReportAchievement(string key, int progress);
    void ResetAchievements(Action<bool> done);
    void ShowAchievements();

    void ReportScore(string key, long score);
    void ShowScores();

    /// <param name="keys">Joined by "|".</param>
    void LoadScores(string keys);

    /// <summary>Null while they are being loaded.</summary>
    string? LoadedScores { get; }
}
