namespace Town;

/// <summary>Slots of the system save, which all towns of a player share.</summary>
public sealed partial class AppData
{
    public const int SYSSAVEP_END = 0;

    public const int SYSSAVEI_VER = 0; // application version that created the system save
    public const int SYSSAVEI_FLAG = 1; // flag bits; bit value 1 is SYSSAVE_FLAG_RES_DOWNLOADED (resources downloaded)
    public const int SYSSAVEI_DLCNT = 2; // count of resource downloads
    public const int SYSSAVEI_BGM_LEVEL = 3; // music level 0 to 5; volume = level × 51, level 0 mutes
    public const int SYSSAVEI_SE_LEVEL = 4; // sound-effect level 0 to 5, same scale
    public const int SYSSAVEI_REGIST_WAIT = 5;
    public const int SYSSAVEI_CURRENT_SAVE = 6; // game slot chosen by the last new game
    public const int SYSSAVEI_HIGHSPEED_RENT = 7;
    public const int SYSSAVEI_TROPHY = 8;
    public const int SYSSAVEI_SCREEN_ORIENTATION = 9; // screen orientation, applied at start
    public const int SYSSAVEI_CURRENCY = 10; // currency choice (CURRENCY_POINT 0, CURRENCY_MONEY 1, CURRENCY_COIN 2)
    public const int SYSSAVEI_PADMODE = 11; // game-pad mode
    public const int SYSSAVEI_FIRST_VERSION = 12; // application version of the first system-save write
    public const int SYSSAVEI_FIRST_BOOT = 13;
    public const int SYSSAVEI_BOOT_COUNT = 14;
    public const int SYSSAVEI_SAVE_DATA_VERSION = 15;
    public const int SYSSAVEI_COIN = 16;
    public const int SYSSAVEI_LAST_SAVE_SLOT = 17; // slot of the last game save; continuing a game uses it
    public const int SYSSAVEI_REVIEWED = 18; // review-request state
    public const int SYSSAVEI_REVIEWED_COIN_GET = 19; // review reward taken
    public const int SYSSAVEI_24H_AD_ENABLED = 20; // advertising period flag
    public const int SYSSAVEI_YEAR = 21; // the town year, shared by all slots
    public const int SYSSAVEI_GAME_SPEED = 22; // GAME_SPEED_NORMAL 0, GAME_SPEED_HIGH_SPEED 1
    public const int SYSSAVEI_HIGHSCORE_NEW_RECORD = 23;
    public const int SYSSAVEI_IMAGE_ATLAS_ENABLE = 24; // image atlases on
    public const int SYSSAVEI_HUMAN_DRAW_CUT_RATE = 25; // share of residents not drawn
    public const int SYSSAVEI_INTERSTITIAL_AD_ENABLE_2 = 26;
    public const int SYSSAVEI_DRAW_LEVEL = 27; // DRAW_HIGH 0, DRAW_LOW 1
    public const int SYSSAVEI_AUTO_SAVE = 28; // auto-save level AUTO_SAVE_HIGH 0, AUTO_SAVE_LOW 1
    public const int SYSSAVEI_DARIZURU_TWITTED = 29;
    public const int SYSSAVEI_TWITTER_COIN_GET = 30;
    public const int SYSSAVEI_IOS_HIGHSPEED_MODE_BOUGHT_COIN = 31;
    public const int SYSSAVEI_BOUGHT_COIN_NUM = 32; // count read by the diamond price rules
    public const int SYSSAVEI_EVENT_CUT = 33; // EVENT_CUT_OFF 0, EVENT_CUT_ON 1
    public const int SYSSAVEI_STUDY_POINT1 = 34; // study points of the four kinds (STUDY_POINT_LIST holds these four indexes)
    public const int SYSSAVEI_STUDY_POINT2 = 35; // study points of the four kinds (STUDY_POINT_LIST holds these four indexes)
    public const int SYSSAVEI_STUDY_POINT3 = 36; // study points of the four kinds (STUDY_POINT_LIST holds these four indexes)
    public const int SYSSAVEI_STUDY_POINT4 = 37; // study points of the four kinds (STUDY_POINT_LIST holds these four indexes)
    public const int SYSSAVEI_STUDY_POINT1_MAX = 38; // their caps
    public const int SYSSAVEI_STUDY_POINT2_MAX = 39; // their caps
    public const int SYSSAVEI_STUDY_POINT3_MAX = 40; // their caps
    public const int SYSSAVEI_STUDY_POINT4_MAX = 41; // their caps
    public const int SYSSAVEI_AGREE_KIYAKU = 42; // terms of use accepted
    public const int SYSSAVEI_NET_TICKET = 43; // net tickets
    public const int SYSSAVEI_NET_TICKET_MAX = 44; // net-ticket cap
    public const int SYSSAVEI_HI_SPEED_TIME = 45; // remaining high-speed time
    public const int SYSSAVEI_NET_TOWN_CLEAR = 46; // net towns completed
    public const int SYSSAVEI_YEAR_STAMINA_CHECK = 47; // yearly stamina mark
    public const int SYSSAVEI_DRAW_NIGHT = 49; // night drawing on
    public const int SYSSAVEI_GOOGLE_DISP = 50; // shown mark of a promotion window
    public const int SYSSAVEI_VELTA_CLUB_DISP = 51; // shown mark of the member-club window
    public const int SYSSAVEI_TAP_JOY_DISP = 52; // shown mark of the offerwall window
    public const int SYSSAVEI_SAVE_DATE = 53; // −1 while no game save exists
    public const int SYSSAVEI_MIGRATION_STATE = 54; // state of moving the save to another device
    public const int SYSSAVEI_SCREEN = 55; // surface layout choice
    public const int SYSSAVEI_SEASON_IMG = 56; // SEASON_IMG_STOP_LOAD 0, SEASON_IMG_MULTI_LOAD 1, SEASON_IMG_FIXED 2
    public const int SYSSAVEI_HI_SPEED_MODE_PLAYING = 57; // high-speed mode running
    public const int SYSSAVEI_ZOOM_OUT = 58; // zoom-out allowed
    public const int SYSSAVEI_DEGREE_POINT = 59; // degree points
    public const int SYSSAVEI_DEGREE_LEVEL = 60; // degree level
    public const int SYSSAVEI_DEGREE_LAST_CHECK_EVID = 61; // last event checked for degree points
    public const int SYSSAVEI_FREE_REPLACE_REST_COUNT = 62; // free moves of buildings left
    public const int SYSSAVEI_OLD_REAL_DAY = 63; // last real day seen
    public const int SYSSAVEI_FORCE_MIGRATION = 64; // forced-migration switch
    public const int SYSSAVEI_ANGEL_EVENT = 65; // read by the building system
    public const int SYSSAVEI_END = 66;

    public const int SYSSAVEL_HIGHSCORE = 0; // high score
    public const int SYSSAVEL_NET_HIGHSCORE = 1; // net high score
    public const int SYSSAVEL_MONEY_HIGHSCORE = 2; // highest money reached
    public const int SYSSAVEL_AD_START_PLAY_TIME_MILLIS = 3; // start of the advertising period
    public const int SYSSAVEL_BEGIN_TIME_MILLIS = 4; // start of the play-time span being counted
    public const int SYSSAVEL_PLAY_TIME_MILLIS = 5; // accumulated play time in milliseconds
    public const int SYSSAVEL_MONEY = 6; // money
    public const int SYSSAVEL_MONEY_MAX = 7; // money cap
    public const int SYSSAVEL_MANU_FLAG = 8; // opened-menu bits
    public const int SYSSAVEL_YEAR_HART = 9; // stamina hearts
    public const int SYSSAVEL_YEAR_HART_TIME = 10; // stamina refill time
    public const int SYSSAVEL_YEAR_HART_ELAPSE_TIME = 11; // stamina time elapsed
    public const int SYSSAVEL_LAST_LOGIN_DATE = 12; // last login day
    public const int SYSSAVEL_LOGIN_DAILY_COUNT = 13; // login days counted
    public const int SYSSAVEL_FIRST_BOOT_TIME_MILLIS = 14; // time of the last new game
    public const int SYSSAVEL_PLAY_TIME_FRAME = 15; // logic steps played
    public const int SYSSAVEL_MANU_NEW_STATE = 16; // new mark of each menu, bit m for menu m
    public const int SYSSAVEL_VELTA_POINT = 17; // VeltaPoint
    public const int SYSSAVEL_PATCH_FLAG = 18; // applied-patch bits
    public const int SYSSAVEL_NET_TOWN_CAPTURE_BONUS = 19; // net-town capture bonus
    public const int SYSSAVEL_TOWN_SAVES = 20; // how often a town was saved: tells which of the two saves is the newer one
    public const int SYSSAVEL_PURSE_AWAY = 21; // the number of the save after which the player left for a net town; 0 at home
    public const int SYSSAVEL_END = 22;

    public const int SYSSAVES_HIGHSCORE_NAME = 0; // name shown with the high score
    public const int SYSSAVES_MONEY_HIGHSCORE_NAME = 1; // town name at the money high score (money rules)
    public const int SYSSAVES_ERROR = 2; // accumulated error text of failures that reached the main loop
    public const int SYSSAVES_TIME_ZONE = 3;
    public const int SYSSAVES_SAVE_ERROR = 4; // error text of the support screen
    public const int SYSSAVES_SAVE_MONEY = 5; // money at the last game save, as decimal text
    public const int SYSSAVES_SAVE_NAME = 6; // town name at the last game save
    public const int SYSSAVES_MIGRATION_CODE = 7; // migration code
    public const int SYSSAVES_END = 8;

    public const int SYSSAVEB_VELTA_SERVICE = 0; // the online service's own record: written at each system save while the service is initialised; handed to the service when it starts
    public const int SYSSAVEB_MAIL = 1; // the friend messages
    public const int SYSSAVEB_IMAGE_ATLAS = 2;
    public const int SYSSAVEB_NET_TOWN = 3; // the net-town state
    public const int SYSSAVEB_GET_TIME_LOG = 4; // the time log
    public const int SYSSAVEB_WALLET = 5; // the diamonds while the player is in a net town
    public const int SYSSAVEB_END = 6;

    public const int SYSSAVE_FLAG_RES_DOWNLOADED = 1;

    static readonly int[] SysSaveInts =
    [
        APPLI_VERSION, 0, 0, 5, 5, 0, 0, 0, 0, 0,
        0, 1, -1, 0, 0, 0, 0, 0, 1, 1,
        1, 0, 0, 1, 1, 0, 1, 1, 0, 1,
        1, 1, 0, 0, 5, 5, 5, 5, 10, 10,
        10, 10, 0, 0, 15, 0, 0, 0, 1, 0,
        0, 0, 0, -1, -1, 1, 0, 1, 1, 0,
        0, -1, 2, -1, 0, 0,
    ];

    static readonly long[] SysSaveLongs =
    [
        0, 0, 0, 0, 0, 0, 50, 1000, 0, 3,
        0, 0, 0, 0, 0, 0, 0, 10, 0, 0,
        0, 0,
    ];

    static readonly string?[] SysSaveTexts =
    [
        "記録がありません", "記録がありません", "", "", "", "50", "", "",
    ];

    /// <summary>A system save with every value at its default.</summary>
    public static Property NewSystemSave() =>
        new([], SysSaveInts, SysSaveLongs, SysSaveTexts, EmptyBins(SYSSAVEB_END));
}
