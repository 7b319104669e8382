/*
 * Gathers the numbers for the clock, the camera, starting stocks, limits, stamina and the gold
 * pass, along with a few texts for dialogs. All but two of the members are constants: the camera
 * position is an array, and NetworkNotDetectedText is worked out when read. Its first read asks
 * Language.Japanese() and keeps the chosen text, so a later change of language does not alter it.
 * It cannot be a constant because the language is known only at run time.
 */
namespace Town;

/// <summary>Balance numbers and short fixed texts that stand in no table. This part: the clock, the camera and the limits from which a new game starts.</summary>
public static partial class Define
{
    // Clock and camera
    public const int APPLI_FRAME_RATE = 20;
    public const int HOUR_SECOND = 240;
    public const int FRAME_TIME = 18;
    public const int HIGH_SPEED_FRAME_SKIP = 3;
    public const int NIGHT_GAME_SPEED_RATE = 100;
    public const int SERVER_SYNC_WAIT_TIME = 1200;
    public const int REPAIR_SECONDS = 120;
    public const int LEVELING_SECONDS = 240;
    public const int TIME_SHORTENING_MIN = 20;
    public const int BASE_CAMERA_SCROLL_FRAME = 12;
    public const int CAMERA_SCROLL_FRAME_ADD_LENGTH = 30;

    /// <summary>The cell at which the cursor and the view start.</summary>
    public static readonly int[] DEFAULT_COMERA_POS_XI_YI = [49, 49];
    public const int STAND_CHATTING_RATE = 2;
    public const int STAND_CHATTING_CHECK_INTERVAL_FRAME = 6;
    public const int PLAY_TIME_SECONDS_TO_SHOW_INTERSTITIAL_AD = 10;

    // Start values and limits
    public const string MEDAL_NAME = "ダイヤ";
    /// <summary>
    /// The starting stocks stay within the starting limits below: 50 money of 1000, 5 points of 10
    /// and 0 net tickets of 15. Keep that relation when changing either side.
    /// </summary>
    public const int INITIAL_MONEY = 50;
    public const int INITIAL_POINT = 5;
    public const int INITIAL_COIN = 0;
    public const int INITIAL_NET_TICKET = 0;
    public const int INITIAL_MONEY_MAX = 1000;
    public const int INITIAL_POINT_MAX = 10;
    public const int INITIAL_NET_TICKET_MAX = 15;
    public const int INITIAL_VELTA_POINT = 10;
    public const int INIT_RESDENT_BONUS_POINT = 10;
    /// <summary>
    /// A far larger bound than ITEM_HAVE_MAX_BASE below, which is 9; the two are easy to confuse
    /// when a limit is looked up.
    /// </summary>
    public const int ITEM_HAVE_MAX = 9999999;
    public const int TOWN_RANK_MAX_BASE = 30;
    public const int RESIDENT_RANK_MAX_BASE = 5;
    public const int ITEM_HAVE_MAX_BASE = 9;
    public const int JOB_LEVEL_MAX_BASE = 5;
    public const int BUILDING_LEVEL_MAX_BASE = 5;
    public const int SAM_BUILDING_MAX_BASE = 5;
    public const int BUILDING_EQUIP_MAX_BASE = 2;
    public const int CURRENT_CONSTRUCTION_MAX_BASE = 5;
    public const int DAYLY_DISCOVER_MAX_BASE = 5;
    public const int DAYLY_DISCOVER_ADD_COST = 5;
    public const int DAYLY_DISCOVER_ADD_COST_UP_AMOUNT = 25;
    public const int HUMAN_SPEED_MAX = 500;
    /// <summary>
    /// The number of tourists has two limits, 50 at the start and 150 at the most, so this one must
    /// not rise above the next.
    /// </summary>
    public const int INIT_TOURISM_NUM_MAX = 50;
    public const int MAX_TOURISM_NUM_MAX = 150;
    public const int TOURISM_MAX_TYPE_COUNT = 5;
    public const int HERO_CHANGE_COST = 240;

    // Stamina and gold pass
    public const int YEAR_STAMINA_MAX = 3;
    /// <summary>
    /// With one point a use, a full stock of 3 covers three uses.
    /// </summary>
    public const int YEAR_STAMINA_ONE_USE = 1;
    public const int YEAR_STAMINA_TIME = 14400;
    public const int YEAR_STAMINA_RECOVER_COST = 15;
    public const int VEHICLE_USE_STAMINA = 1;
    public const int PET_FOLLOW_STAMINA_RATE = 50;
    public const int GOLD_PASS_HIGH_SPPED_RATE = 200;
    public const int GOLD_PASS_CUT_PRICE = 30;
    public const int GOLD_PASS_LOGIN_DAIA = 20;
    public const int GOLD_PASS_CUT_BUILD_TIME = 50;
    public const int GOLD_PASS_CUT_FACILITY_LEVELUP_TIME = 50;
    public const int GOLD_PASS_ADD_CURRENT_CONSTRUCTION = 5;

    // Texts
    public const string SCREENSHOT_SHARE_TEXT = "ミルハナビレッジで街を作っているよ。<br>#テサバン<br>";
    /// <summary>
    /// The &lt;0&gt; holds the place for the number of tries left. A changed text must keep it, or
    /// the number has nowhere to go.
    /// </summary>
    public const string TOWN_BATTLE_RETRY_DIALOG_TEXT = "敗北しました・・・<br>つづきから挑戦しますか<br>(あと <0>回)";
    public const string AREA_CHALLENGE_RETRY_DIALOG_TEXT = "土地の取得期限です。<br>1ヵ月分延長しますか<br>(あと <0>回)";

    /// <summary>Told in the language in which it is first needed.</summary>
    public static string NetworkNotDetectedText => field ??= Language.Japanese()
        ? "ネットワークが検出されませんでした。\n電波が無いか、通信が許可されていない可能性があります。"
        : "Network was not detected. \nOr radio waves do not, there is a possibility that the communication is not permitted.";
}
