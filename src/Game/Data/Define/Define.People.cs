/*
 * Gathers the numbers and short texts for visitors, for the daily routine of residents and for
 * their jobs and growth; it has no logic of its own. Single values are constants, while names,
 * ranges and lists of hours are arrays whose order carries the meaning. Readonly fixes only the
 * reference to such an array, so a write to an entry would change it for every reader. Lists of
 * hours refer to the town clock and not to the clock of the device.
 */
namespace Town;

/// <summary>Visitors, the daily life of residents, and how they grow.</summary>
public static partial class Define
{
    // Visitors: names are full and short
    public static readonly string[] ANGEL_NAME = ["天使ベルタくん", "天使"];
    public static readonly string[] MINI_ANGEL_NAME = ["小天使ベルタくん", "小天使"];
    public static readonly string[] DEVIL_NAME = ["中年小悪魔ポロムン", "小悪魔"];
    public static readonly string[] MINI_ANGEL2_NAME = ["小天使ベルタ改", "小天使改"];
    public const int ANGEL_APPEAR_RATE = 3;
    public const int MINI_ANGEL_APPEAR_RATE = 10;
    public const int DEVIL_APPEAR_RATE = 5;
    public const int MINI_ANGEL2_CHANGE_RATE = 10;
    public const int MINI_ANGEL2_CHANGE_RANK = 20;
    /// <summary>
    /// The comments of visitors break lines with &lt;br&gt;, unlike NetworkNotDetectedText, which
    /// uses real newline characters. Keep the tag when changing a text.
    /// </summary>
    public const string ANGEL_APPEAR_COMMENT = "しばらくの間<br>おじゃまします。";
    public const string MINI_ANGEL_APPEAR_COMMENT = "しばらくの間<br>おじゃましますね。";
    public const string DEVIL_APPEAR_COMMENT = "クケケ、しばらくの間<br>おじゃましますよ～";
    public const string MINI_ANGEL2_APPEAR_COMMENT = "おっと、うっかり元の姿に<br>もどっちまったぜ";
    public const string ANGEL_RETURN_COMMENT = "またね";
    public const string MINI_ANGEL_RETURN_COMMENT = "ﾊﾞｲﾊﾞｲ";
    public const string DEVIL_RETURN_COMMENT = "ｸｹｹ、またくるぜ";
    public const string MINI_ANGEL2_RETURN_COMMENT = "また会おう";
    public const int HAPPENING_CHARA_TIME = 259200;
    public const int ANGEL_EVENT_HOUR = 11;

    // Daily life
    public const int START_HOUSE_DAY_RATE_STATUS = 50;
    public const int START_HOUSE_DAY_RATE = 5;
    public const int START_HOUSE_NIGHT_RATE = 0;
    public const int PARK_USE_RATE = 20;
    public const int QUEUE_FUKIDASHI_RATE = 20;
    public const int AURA_HAPPEN_RATE_STATUS = 50;
    /// <summary>
    /// The three colours add up to 160, so unlike the lot rates further down they do not split one
    /// hundred among them.
    /// </summary>
    public const int AURA_HAPPEN_RATE_RAINBOW = 80;
    public const int AURA_HAPPEN_RATE_PINK = 50;
    public const int AURA_HAPPEN_RATE_BLUE = 30;
    public const int POCKET_MONEY_LOW = 3;
    public const int STUDENT_PRICE = 1;

    /// <summary>The shortest and the longest wait after a visit.</summary>
    public static readonly int[] WAIT_RANGE_AFTER_USE_BUILDING = [3, 6];
    public const int GOING_TO_OFFICE_RATE = 30;
    public const int GOING_TO_OFFICE_LEAN_RATE = 20;
    public const int PARK_GETTING_STUDY_POINT_RATE = 25;
    public const int PARK_GETTING_STATUS_POINT_RATE = 25;
    public static readonly int[] EXPLOSIVE_SHOPPING_RATE = [200, 400];

    /// <summary>A status that is the first of the town to reach one of these makes the news.</summary>
    public static readonly int[] PARAMETER_NEWS_VALUE = [100, 300, 500, 800, 1000];
    public const int TOURIST_CHECK_HOUR = 7;

    /// <summary>Hours of the town clock.</summary>
    public static readonly int[] MARRIAGE_CHECK_HOUR = [5, 9, 13, 17];

    /// <summary>Hours of the town clock below the border rank, then from it on.</summary>
    public static readonly int[] MOVIN_CHECK_HOUR_FIRST = [8, 10, 13, 16, 19];
    /// <summary>
    /// From the border rank on, one check a day replaces five. Its hour, 13, is also in
    /// MARRIAGE_CHECK_HOUR, so both checks fall on the same hour.
    /// </summary>
    public static readonly int[] MOVIN_CHECK_HOUR_SECOND = [13];
    /// <summary>
    /// The border itself belongs to the second list: rank 6 still uses the five hours of the first
    /// one, and rank 7 uses only hour 13.
    /// </summary>
    public const int MOVIN_CHECK_HOUR_BORDER = 7;
    public const int GIVEUP_MOVE_IN_TOWN_RANK = 2;
    /// <summary>
    /// The automatic and the selected invitation each have a price, a rank and a rate. Both ranks
    /// are 10 but stand as separate constants, so changing one leaves the other as it is.
    /// </summary>
    public const int ESCALATE_AUTO_INVITE_UP_PRICE = 5;
    public const int ESCALATE_AUTO_INVITE_UP_PRICE_RANK = 10;
    public const int ESCALATE_AUTO_INVITE_UP_PRICE_RATE = 70;
    public const int ESCALATE_SELECT_INVITE_UP_PRICE = 10;
    public const int ESCALATE_SELECT_INVITE_UP_PRICE_RANK = 10;
    public const int ESCALATE_SELECT_INVITE_UP_PRICE_RATE = 40;
    /// <summary>
    /// The front, random and back rates add up to 100 (50 + 30 + 20). Raising one alone changes the
    /// total and not just the balance between them.
    /// </summary>
    public const int MOVE_IN_FRONT_LOT_RATE = 50;
    public const int MOVE_IN_RANDOM_LOT_RATE = 30;
    public const int MOVE_IN_BACK_LOT_RATE = 20;
    public const int PROPOSE_COST_REVISE = 5;
    public const int CONCOURS_COST_REVISE = 10;
    public const int MARRIAGE_BONUS_SALARY = 20;
    public const int MARRIAGE_BONUS_LAND_PRICE = 50;

    // Jobs, dreams and growth
    public const int JOBCHANGE_FULLPOWER_COST = 10;
    public static readonly int[] PART_TIME_PRICE_RATE = [50, 100];
    public const int PART_TIME_TERM_MONEY = 3;
    public const int INSATIABE_JOB_COUNT = 100;
    public const int INSATIABE_JOB_PEOPLE = 5;
    public const int GET_NET_TICKET_IQ_RATE = 15;
    public const int JOB_MASTER_PT_GET_RATE = 35;
    public static readonly int[] JOB_MASTER_PT_GET_VALUE = [1, 5];
    public const int EVOLUTION_PT_GET_RATE = 100;
    public static readonly int[] EVOLUTION_PT_GET_VALUE = [1, 3];
    public const int EVOLUTION_UP_PARAM_RATE = 20;
    public const int DREAM_COMP_PARAM_UP = 5;
    public const int DREAM_COMPLEATE_DAIA_PLACE = 3;
    public const int DREAM_COMPLEATE_DAIA_JOB = 5;
}
