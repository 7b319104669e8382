namespace Town;

/// <summary>Windows about the town: its shops, missions, rankings. Whoever makes one shows it.</summary>
public partial class SubForm
{
    // What the weekly ranking of friends is opened for.
    public const int WEEK_RANKING_READ_MODE = 0;
    public const int WEEK_RANKING_READ_YEAR = 1;
    public const int WEEK_RANKING_READ_BOOT = 2;
    public const int WEEK_RANKING_READ_REWARD = 3;

    /// <summary>Shows a shop of a kind that has never stood in the town before.</summary>
    public static SubForm MakeShopNewOpen(Entity shop) => new(TYPE_SHOP_NEW_OPEN) { entity_ = shop };

    public static SubForm MakeShopLevelUp(Entity shop) => new(TYPE_SHOP_LEVEL_UP) { entity_ = shop };

    /// <summary>What a kind of building does, before one stands on the map.</summary>
    public static SubForm MakeBuildStatusInfo(MapChipData chip) => new(TYPE_BUILDING_STATUS) { value1_ = -1, value2_ = -1, mode_ = 1, mapchipData_ = chip };

    /// <summary>The celebration of a new rank that the town has already reached.</summary>
    public static SubForm MakeRankUp(int level) => new(TYPE_RANKUP) { value1_ = level };

    /// <summary>Shows limits that have just grown: of money, then of the four study points.</summary>
    public static SubForm MakeTownBonusPointUp(int[] bounusList) =>
        new(TYPE_JOB_POINT_BOUNUS_UP) { value2_ = 2, array1_ = [.. bounusList], array2_ = [.. bounusList] };

    public static SubForm MakeMission() => new(TYPE_MISSION);
    public static SubForm MakeMissionClear() => new(TYPE_MISSION_CLEAR);

    public static SubForm MakeYearRanking(YearReport report) => new(TYPE_YEAR_RANKING) { arg_ = report };

    /// <summary>The money and the sales of the last years.</summary>
    public static SubForm MakeGraphChart() => new(TYPE_GRAPH_CHART);
    public static SubForm MakeHighScoreBonus(int point) => new(TYPE_HIGH_SCORE_BONUS) { value1_ = point };
    public static SubForm MakeWeekFriendRanking(int mode, int weeknum) => new(TYPE_WEEK_FRIEND_RANKING) { value1_ = mode, value5_ = weeknum };

    /// <param name="page">The place of the project among those that the town knows.</param>
    public static SubForm MakeTownProjectSelect(int page) => new(TYPE_TOWN_PROJECT_SELECT) { page_ = page };

    /// <summary>Announces a project that has begun.</summary>
    public static SubForm MakeTownProjectReport(int projectId) => new(TYPE_TOWN_PROJECT_REPORT) { value1_ = projectId };

    /// <summary>Ways to open what only a pass opens.</summary>
    public static SubForm MakeChipReleaseMenu() => new(TYPE_CHIP_RELEASE_MENU);

    /// <summary>The name of a grade of land; the fifth is the lowest.</summary>
    public static string GetPrimeName(int rank) => rank >= 1 && rank <= primeNames_.Length ? AppData.LT(primeNames_[rank - 1]) : "";

    static readonly string[] primeNames_ = ["5等地", "4等地", "3等地", "2等地", "1等地"];
}
