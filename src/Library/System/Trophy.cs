/*
 * Keeps a table of trophies in memory, where a getDate_ of zero or more means unlocked. SetData
 * fills the table and has to come first; without it Unlock and the queries only log an error and
 * report nothing unlocked. Unlock stamps the current time, and the point methods add up the grades
 * of stamped entries. Whether there is a platinum trophy follows from the table's length or the
 * achievement ids, and it sets the limit that ids are checked against.
 */
namespace VeltaLibrary;

/// <summary>Achievements of a console or store. Here no such service runs: nothing is unlocked.</summary>
public static class Trophy
{
    public const int TROPHY_GRADE_BRONZE = 0;
    public const int TROPHY_GRADE_SILVER = 1;
    public const int TROPHY_GRADE_GOLD = 2;
    public const int TROPHY_GRADE_PLATINUM = 3;
    public const int TROPHY_GRADE_MAX = 4;
    public const int PLATINUM_UNKNOWN = -1;
    public const int PLATINUM_DISABLE = 0;
    public const int PLATINUM_ENABLE = 1;

    const int TrophiesWithPlatinum = 19;

    /// <summary>
    /// Points by grade, bronze to platinum; SetPoints may replace them.
    /// </summary>
    static int[] trophyPoints_ = [3, 6, 18, 36];
    /// <summary>
    /// Remembered answer of IsPlatinum; SetData and StartAchievementSystem renew it, since both
    /// change what it is derived from.
    /// </summary>
    static int platinumState_ = PLATINUM_UNKNOWN;
    static TrophyData[]? trophyDatas_;
    static readonly string?[] STEAM_ACHIEVEMENT_IDS = new string?[100];

    /// <summary>The number of ids in use.</summary>
    public static int LimitNum => IsPlatinum(false) ? 128 : Config.IsXbox() ? 100 : 6;

    public static void Initialise() { }
    public static void Terminate() { }
    public static void Lock(int trophyId) { }
    public static void Clear() { }
    public static void Update() { }

    public static void SetData(int trophyMax)
    {
        // A count below 1 leaves the earlier table in place.
        if (trophyMax < 1)
            return;
        trophyDatas_ = new TrophyData[trophyMax];
        for (int i = 0; i < trophyMax; i++)
        {
            trophyDatas_[i] = new TrophyData();
            // Each entry is loaded by its index as plain digits, "0", "1" and so on, whatever the
            // device's language.
            trophyDatas_[i].Load(i.ToString(System.Globalization.CultureInfo.InvariantCulture));
        }
        IsPlatinum(true);
    }

    public static TrophyData[]? GetData() => trophyDatas_;

    public static void SetPoints(int[] points)
    {
        // One value per grade is required, otherwise the old points stay. The array is kept as it
        // is, not copied, so later changes to it by the caller count.
        if (points.Length == TROPHY_GRADE_MAX)
            trophyPoints_ = points;
        else
            Log.Info($"Trophy.SetPoints[ERROR]    points.Length = {points.Length}(MISMATCH)");
    }

    public static bool IsEnable() => Config.Platform is Platforms.PS4 or Platforms.x86;

    public static void Unlock(int trophyId, bool checkOnetime)
    {
        // Ids at or above the limit and other platforms are passed over without a log line.
        if (trophyId >= LimitNum || !IsEnable())
            return;
        // Completes the log line, as in "Trophy.Unlock(3)    ALREADY". With checkOnetime false, a
        // trophy that is already unlocked also keeps its first date, but the line does not say so.
        string outcome = ")";
        if (trophyDatas_ == null)
            outcome = ")    [ERROR]Not Set Data";
        else if (checkOnetime && trophyDatas_[trophyId].getDate_ >= 0)
            outcome = ")    ALREADY";
        else if (trophyDatas_[trophyId].getDate_ < 0)
            trophyDatas_[trophyId].getDate_ = JSystem.CurrentTimeMillis();
        Log.Info($"Trophy.Unlock({trophyId}{outcome}");
    }

    /// <summary>Ids beyond the limit count as unlocked.</summary>
    public static bool IsUnlock(int trophyId)
    {
        if (trophyId >= LimitNum)
            return true;
        if (!IsEnable())
            return false;
        if (trophyDatas_ != null)
            return trophyDatas_[trophyId].getDate_ >= 0;
        Log.Info($"Trophy.IsUnlock({trophyId})    [ERROR]Not Set Data");
        return false;
    }

    /// <summary>
    /// IsEnable is asked as well because IsUnlock answers false on a platform without trophies,
    /// which alone would read as a trophy still to be unlocked.
    /// </summary>
    public static bool shouldUnlock(int trophyId) => IsEnable() && !IsUnlock(trophyId);

    /// <summary>
    /// The remainder keeps the index inside the four grades: 4 counts as bronze again.
    /// </summary>
    public static int GetGradePoint(int grade) => trophyPoints_[grade % TROPHY_GRADE_MAX];

    public static int GetUnlockPoint(int trophyId)
    {
        if (trophyId >= LimitNum)
            return 0;
        if (trophyDatas_ != null)
            return trophyDatas_[trophyId].getDate_ >= 0 ? GetGradePoint(trophyDatas_[trophyId].grade_) : 0;
        Log.Info($"Trophy._getUnlockPoint({trophyId})    [ERROR]Not Set Data");
        return 0;
    }

    public static int GetUnlockPoint()
    {
        // Each entry is looked up by its own id_, not by its place in the table. With one bronze
        // and one gold unlocked, the default points give 3 + 18 = 21.
        if (trophyDatas_ != null)
            return trophyDatas_.Sum(t => GetUnlockPoint(t.id_));
        Log.Info("Trophy._getUnlockPoint()    [ERROR]Not Set Data");
        return 0;
    }

    public static bool IsPlatinum(bool reCheck)
    {
        // Worked out once and then remembered until a recheck is asked for. True for a table of
        // exactly 19 trophies, or when id slot 0 is null while slot 1 holds an id.
        if (reCheck || platinumState_ == PLATINUM_UNKNOWN)
            platinumState_ = trophyDatas_?.Length == TrophiesWithPlatinum
                || STEAM_ACHIEVEMENT_IDS[0] == null && !string.IsNullOrEmpty(STEAM_ACHIEVEMENT_IDS[1])
                ? PLATINUM_ENABLE
                : PLATINUM_DISABLE;
        return platinumState_ == PLATINUM_ENABLE;
    }

    public static void StartAchievementSystem(string?[]? achievementIds)
    {
        // Overwrites from slot 0; a shorter array leaves the later slots as they were, and one
        // longer than 100 throws. Null changes no ids.
        achievementIds?.CopyTo(STEAM_ACHIEVEMENT_IDS, 0);
        IsPlatinum(true);
    }

    /// <summary>
    /// Null for a slot that is unset or empty, and for ids of 100 and above.
    /// </summary>
    public static string? GetAchievementId(int trophyId) =>
        trophyId < STEAM_ACHIEVEMENT_IDS.Length && STEAM_ACHIEVEMENT_IDS[trophyId] is { Length: > 0 } id ? id : null;

    /// <summary>
    /// The first slot that holds the id, or −1 when none does.
    /// </summary>
    public static int GetAchievementIndex(string id) => Array.IndexOf(STEAM_ACHIEVEMENT_IDS, id);
}
