/*
 * Gathers the numbers, labels and lists for the towns that friends build together; it has no logic
 * of its own. Several arrays are parallel: one index, such as the kind of event town, the
 * difficulty or the audience, picks matching entries from each of them. An entry added or moved in
 * one array therefore has to be added or moved in its partners too. The indices for the kind of
 * town are the PLAY_TOWN values of EventMapData, 0 to 5.
 */
namespace Town;

/// <summary>Towns that friends build together.</summary>
public static partial class Define
{
    // Economy
    public const float NET_TOWN_DESTRUCT_COST_RATE = 1.5f;
    public const int NET_TOWN_DESTRUCT_CLEAR_RATE = 20;
    public const int NET_TOWN_DESTRUCT_CLEAR_BASE = 30;
    public const float NET_TOWN_BIG_DESTRUCT_COST_RATE = 4.0f;
    public const int NET_TOWN_BIG_DESTRUCT_CLEAR_RATE = 5;
    public const int NET_TOWN_BIG_DESTRUCT_CLEAR_BASE = 25;
    public const int NET_TOWN_BIG_DESTRUCT_PEOLE_RATE = 30;
    public const int NET_TOWN_DESTRUCT_REPLACE_RATE = 300;

    /// <summary>The least and the most points.</summary>
    public static readonly int[] NET_TOWN_DESTRUCT_BONUS_POINT = [50, 150];
    /// <summary>
    /// Holds the least and then the most, like the pair above it; the smallest bonus here, 200,
    /// already exceeds the largest one there, 150.
    /// </summary>
    public static readonly int[] NET_TOWN_BIG_DESTRUCT_BONUS_POINT = [200, 400];
    public const int NET_TOWN_GET_POINT_RATE = 5;
    public const int NET_TOWN_GET_POINT_DREAM_BONUS = 200;
    public const int NET_TOWN_CHAIN_BONUS_TIME = 1800;
    public const int NET_TOWN_CHAIN_BONUS_RATE = 20;
    public const int NET_TOWN_RECRUIT_COST = 300;
    public const int NET_TOWN_RECRUIT_AMOUNT = 20;
    public const int NET_TOWN_RECRUIT_LIMIT_TIME = 172800;
    public const int NET_TOWN_OBSTRUCT_RATE_SELF = 90;
    public const int NET_TOWN_OBSTRUCT_RATE_HELPER = 10;
    public const int NET_TOWN_OBSTRUCT_LIMIT = 25;
    public const int NET_TOWN_OBSTRUCT_HAPPEN_RATE = 15;
    public const int NET_TOWN_LAND_PRICE_PARAM = 50;
    public const int NET_TOWN_BATTLE_HUMAN_RAND_RATE = 30;
    public const int NET_TOWN_BATTLE_BOSS_RAND_RATE = 40;
    public const int NET_TOWN_ENEMY_BASE_OBSTRUCT_BORDER = 120;
    public const int NET_TOWN_BUILDONG_BONUS_NUM = 10;
    public const int NET_TOWN_SCHOOL_TREASURE_PARAM_VALUE = 10;
    public const int NET_TOWN_BATTLE_POINT_RATE = 45;
    public const int NET_TOWN_BATTLE_POINT_RATE_STEP = 40;
    public const int NET_TOWN_MAX_BUILDING_POINT = 35;
    public const int NET_TOWN_BUILDING_POINT_COMBI_UP = 5;
    public const int NET_TOWN_AURA_BUILDING_POINT_RATE = 25;
    public const float NET_TOWN_BUILDING_USE_STAMINA_CORRECT = 2.0f;
    public const int NET_TOWN_ENEMY_APPER_RATE_UP = 1;
    public const int NET_TOWN_SCHOOL_ITEM_PICK_UP_NUM_MAX = 10;
    public const int NET_TOWN_SCHOOL_ITEM_ON_FLOOR_NUM_MAX = 128;
    public const int NET_TOWN_PRIMITIVE_TRAP_AREA_UPRATE = 4;
    public const int NET_TOWN_PRIMITIVE_TRAP_TIME_UPRATE = 2;
    public const int NET_TOWN_PRIMITIVE_CHANGE_TIME = 4;
    public const int NET_TOWN_SUPPLY_TICKET = 10;
    public const int NET_TOWN_SUPPLY_TICKET_COST = 20;

    // Rewards, labels and lists

    /// <summary>An ordinary event first, then a battle.</summary>
    public static readonly int[] NET_TOWN_POINT_VELTA_BONUS_STEP = [1000, 2000];
    /// <summary>
    /// Runs parallel to the steps above, with the ordinary event at index 0 and the battle at index
    /// 1.
    /// </summary>
    public static readonly int[] NET_TOWN_POINT_VELTA_BONUS_VALUE = [1, 1];
    /// <summary>
    /// Each limit is 200 times the step at the same index: 200000 against 1000 and 400000 against
    /// 2000. Changing a step alone shifts that ratio.
    /// </summary>
    public static readonly int[] NET_TOWN_POINT_VELTA_BONUS_LIMIT = [200000, 400000];
    public static readonly int[] NET_TOWN_CAPTURE_BONUS_VALUE = [200, 400];

    /// <summary>By the kind of event town.</summary>
    public static readonly string[] NET_TOWN_GO_BUTTON_NAMES = ["なし", "いざ、出陣!", "いざ、ｵﾌｨｽ!", "いざ、お受験!", "いざ、討伐!", "いざ、狩猟!"];
    /// <summary>
    /// Shares its index with the button names above, so kind 3, the school, takes the fourth entry
    /// of both.
    /// </summary>
    public static readonly string[] NET_TOWN_BUILD_POINT_NAMES = ["なし", "戦力", "労力", "学力", "戦力", "戦力"];
    /// <summary>
    /// Also by the kind of event town, but index 0 holds a usable label here, where the two lists
    /// above only say that there is none.
    /// </summary>
    public static readonly string[] NET_TOWN_SUMMON_BUTTON_NAMES = ["客を呼ぶ", "武士を呼ぶ", "社員を呼ぶ", "学生を呼ぶ", "戦士を呼ぶ", "原人を呼ぶ"];
    /// <summary>
    /// The index is the difficulty that EventMapData.ByDifficulty takes: 0 easy, 1 normal, 2 hard.
    /// The explanations below follow the same order.
    /// </summary>
    public static readonly string[] NET_TOWN_DIFFICULT_LIST = ["やさしい", "ノーマル", "ベリーハード"];
    public static readonly string[] NET_TOWN_DIFFICULT_EXPLAIN = ["少なめ報酬でｽﾍﾟｼｬﾙ像なし", "ｽﾍﾟｼｬﾙ像と通常の報酬", "ｽﾍﾟｼｬﾙ像とお得な報酬あり"];
    /// <summary>
    /// Index 0 is open to everyone, 1 to friends only, and 2 to 4 to friends and to holders of
    /// enough special statues.
    /// </summary>
    public static readonly string[] NET_TOWN_HELP_TARGET_LIST = ["全体公開", "ﾌﾚﾝﾄﾞのみ公開", "全体公開 初級", "全体公開 中級", "全体公開 上級"];
    /// <summary>
    /// The &lt;0&gt; marks where a number goes. Only entries 2 to 4 carry it, matching the costs 1,
    /// 3 and 5 below, while entries 0 and 1 have a cost of 0 and no marker. The last entry is empty
    /// and has no partner in the two neighbouring lists.
    /// </summary>
    public static readonly string[] NET_TOWN_HELP_TARGET_LIST_TEXT =
    [
        "制限なく全ての人に公開",
        "ﾌﾚﾝﾄﾞだけに公開",
        "ﾌﾚﾝﾄﾞとｽﾍﾟｼｬﾙ像 <0>個以上所持の人に公開",
        "ﾌﾚﾝﾄﾞとｽﾍﾟｼｬﾙ像 <0>個以上所持の人に公開",
        "ﾌﾚﾝﾄﾞとｽﾍﾟｼｬﾙ像 <0>個以上所持の人に公開",
        "",
    ];

    /// <summary>Special statues that a helper must hold.</summary>
    public static readonly int[] NET_TOWN_HELP_TARGET_LIST_COST = [0, 0, 1, 3, 5];
    public static readonly string[] EVENT_MAP_COMMENT = ["楽しく街作ろう", "初心者歓迎", "どなたでも歓迎", "フレンドになろう", "やりこみ派求む!", "ﾗﾝｷﾝｸﾞ上位目指す!", "上級者限定!", "放置しない人募集"];
    /// <summary>
    /// The second argument of Range is a count and not an end, so the list runs from 173 to 188
    /// inclusive.
    /// </summary>
    public static readonly int[] SPECIAL_STATUE_LIST = [.. Enumerable.Range(173, 16)];
    public static readonly int[] SPECIAL_STATUE_BONUS_ID = [349];
}
