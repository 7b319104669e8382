using System.Globalization;

namespace VeltaLibrary;

/// <summary>
/// Achievements of the game on a platform that keeps them. They are named by their place in the game's table; without a table every key is empty
/// and nothing is reported.
/// </summary>
public static class Achievement
{
    public const int ACHIEVEMENT_GRADE_BRONZE = 0;
    public const int ACHIEVEMENT_GRADE_SILVER = 1;
    public const int ACHIEVEMENT_GRADE_GOLD = 2;
    public const int ACHIEVEMENT_GRADE_MAX = 3;

    const int Complete = 100;

    static AchievementData[]? achievementDatas_;

    public sealed class AchievementData
    {
        public int id_;

        /// <summary>The platform's name for it.</summary>
        public string key_ = "";

        /// <summary>Milliseconds since the start of 1970; −1 while the player has not got it.</summary>
        public long getDate_ = -1;
    }

    /// <param name="achievements">Each an id, a tab and a key.</param>
    public static void SetData(string[]? achievements)
    {
        if (achievements != null)
            achievementDatas_ = Array.ConvertAll(achievements, static line =>
            {
                string[] parts = line.Split('\t');
                return new AchievementData { id_ = int.Parse(parts[0], CultureInfo.InvariantCulture), key_ = parts[1] };
            });
    }

    public static AchievementData[]? GetData() => achievementDatas_;
    public static bool IsLogin() => VeltaPlugin.IsAuthenticateNativeUser();
    public static void Show() => VeltaPlugin.AchievementShow();
    public static void LoadAll() => VeltaPlugin.AchievementLoad();

    public static void ResetAll()
    {
        foreach (var achievement in achievementDatas_ ?? [])
            achievement.getDate_ = -1;
        VeltaPlugin.AchievementResetAll();
    }

    /// <param name="progress">In percent.</param>
    /// <param name="checkOnetime">One that the player has already is not reported again.</param>
    public static void Unlock(int achievementId, int progress, bool checkOnetime)
    {
        string key = GetKey(achievementId);
        if (key.Length == 0)
            return;
        var achievement = achievementDatas_![achievementId];
        if (checkOnetime && achievement.getDate_ != -1)
        {
            Log.Info($"Achievement.Unlock( {key} )    ALREADY");
            return;
        }
        progress = Math.Clamp(progress, 0, Complete);
        if (achievement.getDate_ == -1 && progress == Complete)
            achievement.getDate_ = JSystem.CurrentTimeMillis();
        Log.Info($"Achievement.Unlock( {key} / {progress} )");
        VeltaPlugin.AchievementSend(key, progress);
    }

    /// <summary>Empty for a place that the table does not have.</summary>
    public static string GetKey(int achievementId) => SocialTable.Find(achievementDatas_, achievementId, nameof(Achievement))?.key_ ?? "";

    /// <summary>Nothing here gives points.</summary>
    public static int GetUnlockPoint(int achievementId = -1)
    {
        if (achievementDatas_ == null)
            Log.Info($"Achievement._getUnlockPoint({achievementId})    [ERROR]Not Set Data");
        return 0;
    }

    internal static void ResetForTests() => achievementDatas_ = null;
}
