/*
 * Passes score and achievement calls on to the game platform that DeviceServices holds, through
 * Tell for orders and Ask for questions with a fallback answer. Rankings take three calls in
 * order: StartRankingLoad, IsEndRankingLoad until it gives 1, then GetResultRankingLoad. Sign-in,
 * trophies and the splash have calls that do nothing or give fixed answers.
 */
namespace VeltaLibrary;

// Achievements and leaderboards of a platform. There is none here: nobody is signed in, and whoever waits for it goes on at once.
public static partial class VeltaPlugin
{
    /// <summary>
    /// Read anew at each call, so a change in DeviceServices takes effect at once.
    /// </summary>
    static IGamePlatform? GamePlatform => DeviceServices.GamePlatform;

    public static void AuthenticateNativeUser() { }
    public static bool IsAuthenticateNativeUser() => DeviceServices.Ask(GamePlatform, static platform => platform.IsSignedIn, false);
    public static string? GetAuthenticateNativeUserName() => null;
    public static Image? GetAuthenticateNativeUserImage() => null;

    public static void ShowScores() => DeviceServices.Tell(GamePlatform, static platform => platform.ShowScores());
    public static void SendScore(string scoreId, long score) => DeviceServices.Tell(GamePlatform, platform => platform.ReportScore(scoreId, score));

    /// <param name="scoreIds">Joined by "|".</param>
    public static void StartRankingLoad(string scoreIds) => DeviceServices.Tell(GamePlatform, platform => platform.LoadScores(scoreIds));

    /// <summary>1 when the scores are there, −1 while they are not.</summary>
    public static int IsEndRankingLoad() => DeviceServices.Ask(GamePlatform, static platform => platform.LoadedScores != null, false) ? 1 : -1;

    /// <summary>
    /// Empty also while no scores are loaded, so only IsEndRankingLoad tells whether the load is
    /// over.
    /// </summary>
    public static string GetResultRankingLoad() => DeviceServices.Ask(GamePlatform, static platform => platform.LoadedScores, null) ?? "";

    public static void AchievementShow() => DeviceServices.Tell(GamePlatform, static platform => platform.ShowAchievements());
    public static void AchievementLoad() { }

    public static void AchievementSend(string achievementId, int progress) =>
        DeviceServices.Tell(GamePlatform, platform => platform.ReportAchievement(achievementId, progress));

    public static void AchievementResetAll()
    {
        // The outcome is logged by the callback; the line after it marks only that the request was
        // passed on.
        DeviceServices.Tell(GamePlatform, static platform => platform.ResetAchievements(static done => Log.Info("AchievementResetAll " + (done ? "success" : "failed"))));
        Log.Info("[AchievementResetAll]End");
    }

    public static void TrophyInitialise() { }
    public static void TrophyTerminate() { }
    public static void TrophyUnlock(int trophyId) { }
    /// <summary>
    /// Stays false even after TrophyUnlock, which records nothing.
    /// </summary>
    public static bool TrophyIsUnlock(int trophyId) => false;

    public static void StartArcadeSplash(int type, uint color1, uint color2, bool skip) { }
    /// <summary>
    /// Since no splash is started, a caller that polls this gets its end at the first question.
    /// </summary>
    public static bool IsEndArcadeSplash() => true;
    public static int GetServerResponseTime() => 0;
}
