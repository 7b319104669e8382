namespace Town;

/// <summary>Town points, rankings and battles between towns.</summary>
public static partial class Define
{
    // Points, scores and rankings
    public const int GET_TOWN_PT_PLACE_RATE = 85;
    public const int GET_TOWN_PT_MOVEIN_RATE = 120;
    public const int GET_TOWN_PT_SHOP_BUY_RATE = 50;
    public const int GET_TOWN_PT_STATUDY_RATE = 100;
    public const int GET_TOWN_PT_JOB_CHANGE = 10;
    public const int GET_HOUSE_INCOME_RATE = 20;
    public const int GET_HIGH_SCORE_RATE_MONEY = 5;
    public const int GET_HIGH_SCORE_RATE_PROFIT = 5;
    public const int GET_HIGH_SCORE_RATE_POCKET_MONEY = 10;
    public const int GET_HIGH_SCORE_RATE_STATUS = 20;
    public const int GET_HIGH_SCORE_RATE_PVP_BATTLE_RANK = 50000;
    public const int GET_HIGH_SCORE_RATE_TOWN_RANK = 5000;
    public const int GET_HIGH_SCORE_RATE_HUMAN_NUM = 600;
    public const int GET_HIGH_SCORE_RATE_TOP_LAND_PRICE = 300;
    public const int GET_HIGH_SCORE_RATE_EXPART = 3000;
    public const int GET_HIGH_SCORE_RATE_BUILDING_LEVEL = 300;
    public const int YEAR_BONUS_MONEY_RATE = 4;
    public const int WEEK_RANKING_LOW_LIMIT = 4;
    public const int WEEK_RANKING_REWARD_BASE_NUM = 10;
    public const int WEEK_RANKING_REWARD_VALUE = 30;

    /// <summary>The first place that is not better than the one reached picks the points.</summary>
    public static readonly int[] DEGREE_GET_POINT_RANK = [1, 10, 100, 500, 1000, 1001];
    public static readonly int[] DEGREE_GET_POINT_VALUE = [100, 50, 25, 10, 5, 1];
    public const int FRIEND_LAND_PRICE_YEAR = 4;

    /// <summary>Months from 1 to 12.</summary>
    public static readonly int[] TOWN_PROJECT_OPEN_MONTH = [3, 6, 9, 12];
    public static readonly int[] TOWN_PROJECT_OPEN_HOUR = [6];

    // Battles
    public const int TOWN_BATTLE_LOT_INTERVAL_HP_RATE = 20;
    public const int TOWN_BATTLE_LOT_RATE = 15;
    public const int TOWN_BATTLE_MAX_ITEMS_NUM = 5;
    public const int TOWN_BATTLE_SKILL_ACTIVATION_HP_RATE = 50;
    public const int TOWN_BATTLE_RETRY_DIA_COST = 25;

    /// <summary>By the type of the skill.</summary>
    public static readonly string[] SKILL_NAMES = ["なし", " 回復ｽｷﾙ", " 全体回復", " 攻撃UPｽｷﾙ", " ｽﾋﾟｰﾄﾞUP", " 全体攻撃", " 停止ｽｷﾙ"];
    public static readonly int[] SKILL_EFFECT_VALUES = [0, 50, 25, 50, 50, 100, 100];
    public static readonly int[] PVP_DFF_COUNT_BONUS_POINT = [10, 1];

    /// <summary>A step, the points for each full one, and the most.</summary>
    public static readonly int[] PVP_REST_TIME_BONUS_POINT = [25, 1, 3];
    public static readonly int[] PVP_REST_HP_BONUS_POINT = [25, 1, 3];

    /// <summary>Seconds left, and how much harder every blow is from then on.</summary>
    public static readonly int[] PVP_DAMAGE_BOOST_REST_TIME = [50, 35, 20, 10];
    public static readonly int[] PVP_DAMAGE_BOOST_VALUE = [2, 3, 5, 10];
}
