namespace Town;

/// <summary>Construction, land, shops and research.</summary>
public static partial class Define
{
    // Construction, level-up, demolition and selling

    /// <summary>A step in minutes and the diamonds for each started step.</summary>
    public static readonly int[] CONSTRUCTION_CALC_RATE = [2, 3];
    public const int CONSTRUCTION_CALC_MONEY_RATE = 10;
    public static readonly int[] LEVELUP_CALC_RATE = [3, 1];
    public const int LEVELUP_CALC_MONEY_RATE = 4;

    /// <summary>A step of missing points and the diamonds for each started step.</summary>
    public static readonly int[] CONSTRUCTION_CALC_POINT_RATE = [5, 10];
    public const int CONSTRUCTION_POINT_AREA = 2;
    public const int OPEN_LVUP_BONUS_AREA = 1;
    public const int DESTRUCT_COST_RANK_RATE = 50;
    public const int REPLACE_COST_RANK_RATE = 5;
    public const int FREE_REPLACE_COUNT_PER_DAY = 2;
    public const int ESCALATE_BUILDING_UP_PRICE = 75;

    /// <summary>By the rank of the building, for each one of its kind that stands already.</summary>
    public static readonly int[] ADDITIONAL_EXPENSES_EACH_TIME_BUILD = [1, 1, 2, 2, 3, 3, 5];
    public const int BIG_DESTRUCT_DISP_LEVEL = 100;
    public const int SELL_BUILDING_AVAILABLE_TOWN_RANK = 15;
    public const int BUILDING_SELL_NUM = 3;

    /// <summary>By the rank of the building.</summary>
    public static readonly int[] SELLING_BUILDING_VELTA_POINTS = [1, 1, 1, 1, 2, 2, 3];
    public static readonly string[] BUILDING_CATEGORY_TAG = ["環境", "設備", "産業A", "産業B"];

    // Land and roads
    public const int CHIP_DATA_ID_ROAD_1 = 5;
    public const int CHIP_DATA_ID_ROAD_2 = 6;
    public const int CHIP_DATA_ID_ROAD_3 = 7;
    public const int CHIP_DATA_ID_ROAD_4 = 8;

    /// <summary>Type and strength of what each road does for the land beside it.</summary>
    public static readonly int[] ROAD_UP_EEFCT_1 = [2, 2];
    public static readonly int[] ROAD_UP_EEFCT_2 = [1, 3];
    public static readonly int[] ROAD_UP_EEFCT_3 = [4, 5];
    public static readonly int[] ROAD_UP_EEFCT_4 = [1, 10];

    /// <summary>The values from which a building is prime, and the bonus of each such rank.</summary>
    public static readonly int[] PRIME_LIST = [100, 200, 500, 750, 1000];
    public static readonly int[] PRIME_SALALY_BONUS = [1, 2, 3, 4, 5];
    public const int NO_CONNECTED_LAND_PRICE = 1;

    // Industry, shops and items
    public const int INDUSTRY_TRIPLE_RATE = 4;
    public const int INDUSTRY_DOUBLE_RATE = 20;
    public const int DAIA_INDUSTRY_MIN_QTY = 2;
    public const int DAIA_INDUSTRY_MIN_RATE = 75;
    public const int SHOP_CHANGE_PARAM_BODER = 10;
    public const int EXPERT_SHOP_OPEN_COST = 50;
    public static readonly string[] EXPART_SHOP_INTERVIEW_COMMENT = ["絶対お店行きます。<br>マジリスペクトっす", "このお店に行くために<br>貯金してました。", "とても楽しみです。<br>すぐに行きたいです。", "えへへ<br>楽しみだね。"];
    public const int SHOP_LV_LIMIT_UNLOCK = 50;

    /// <summary>Levels at which an industry building locks.</summary>
    public static readonly int[] SHOP_LOCK_LEVEL_LIST = [3, 5, 7];
    public const int DISCOVER_INFO_DRAW_LEVEL = 2;
    public const int TICKET_BUILDING_LEVEL_CORRECT = 20;
    public const string SHOP_CONTENT_NAME_DISCOVER = "ｽﾃｷな建物を入手";
    public const string SHOP_CONTENT_NAME_BUY_FACILITY = "建物を直接購入する";
    public const string SHOP_CONTENT_NAME_BUY_ITEM = "特別アイテムを手に入れる";
    public const string SHOP_CONTENT_NAM_VELTAPOINT = "街をさらに発展させる品々";
    public const string SHOP_CONTENT_NAM_OHTER = "ダイヤボーナス";
    public const string SHOP_CONTENT_NAM_BUY_VELTAPOINT = "レアポイントをGET";
    public const int SHOP_TAPJOY_ANNOUNCE_START_RANK = 6;
    public const int SHOP_TAPJOY_ANNOUNCE_RATE_BASE = 50;
    public const int SHOP_TAPJOY_ANNOUNCE_RATE = 5;
    public const string TAPJOY_MOVIE_AD_DIALOG_TEXT = "動画を最後まで見ると<br>ダイヤがもらえるよ!";

    // Bonus buttons of the map, by content
    public static readonly string[] EX_CONTENTS_TEXT = ["ﾍﾞﾙﾀｸﾗﾌﾞ<br>ﾀﾞｲﾔ!", "Tapjoy<br>ﾀﾞｲﾔ!", "続編", "動画で<br>ﾀﾞｲﾔGET", "お試し<br>ﾌﾚﾝﾄﾞ", "攻略<br>ﾁｬｯﾄ"];

    /// <summary>Chance in percent that a button is chosen once its lock hours are over.</summary>
    public static readonly int[] EX_CONTENTS_RATE_JP = [0, 10, 10, 0, 50, 0];
    public static readonly int[] EX_CONTENTS_RATE_EN = [0, 10, 10, 0, 50, 0];
    public static readonly int[] EX_CONTENTS_LOCK_HOUR = [12, 1, 24, 1, 1, 3];
}
