namespace VeltaLibrary;

public partial class Config
{
    public const int APPLITYPE_DOCOMO = 0;
    public const int APPLITYPE_SOFTBANK = 1;
    public const int APPLITYPE_ANDROID = 2;
    public const int APPLITYPE_IPHONE = 3;
    public const int APPLITYPE_STEAM = 4;

    public const int BUILDTYPE_NORMAL = 0;
    public const int BUILDTYPE_AMAZON = 1;
    public const int BUILDTYPE_AU = 2;
    public const int BUILDTYPE_HATCH = 4;
    public const int BUILDTYPE_ARCADE = 5;

    public const int SAFEAREA_B_NONE = 0;
    public const int SAFEAREA_B_PORTRAIT = 1;
    public const int SAFEAREA_B_LANDSCAPE = 2;
    public const int SAFEAREA_B_ALL = 3;

    public const int RATINGCERT_CERO = 0;
    public const int RATINGCERT_IARC = 1;
    public const int RATINGCERT_PS4_UNION = 2;

    // Build identity and product.
    public static int APPLI_TYPE = APPLITYPE_ANDROID;
    public static int BUILD_TYPE = BUILDTYPE_NORMAL;
    public static int APPLI_VERSION = 100;
    public static int PID = 0;
    public static string? PID_NAME = "cGlk";
    public static string? CGI_COMMON_QUERY;
    public static string? APPLI_NAME = "app";
    public static string? APPLI_TITLE = "";
    public static string? OUTPUT_CSV_NAME = "output";
    public static string? BUILD_TIMESTAMP = "";
    public static string? MAINPRODUCT_ID = "";
    public static string? APP_ID;
    public static string? OLD_SAVENAME = "";
    public static int RATING_CERTIFICATION = RATINGCERT_CERO;
    public static bool NEXA_EDITOR = true;
    public static bool FRAMEWORK = false;
    public static bool USE_FORMEDITOR = false;
    public static bool USE_STEAM = false;

    // Developer switches.
    public static bool DEBUG = true;
    public static bool PTW = false;
    public static bool PRINT = true;
    public static bool COUNT_ENABLE = true;
    public static bool USE_UNUSE_CHECK = true;
    public static bool TRACE_URL = true;
    public static bool LOG_COMPRESS = true;
    public static bool LOG_TAPJOY = true;
    public static bool LOG_STORE = true;
    public static bool DEBUG_UID = true;
    public static string? UID = "000000000000";
    public static bool DEBUG_CMD = true;
    public static bool DEBUG_SEND_SC = false;
    public static bool DEBUG_CMD_DEV = true;
    public static bool SHOW_DEBUG = true;
    public static bool SHOW_FPS = true;
    public static bool SHOW_MEM = false;
    public static bool SHOW_GUIDEPOINT = true;
    public static bool MUTE_SE = true;
    public static bool FPS_UNLIMITED = false;
    public static bool DEBUG_SLOW = true;
    public static bool DEBUG_FAST = true;
    public static bool DEBUG_MONEYUP = true;
    public static bool MU_VC_APPEND_JA = false;

    // Network.
    public static bool INTERNET = true;
    public static bool HTTPS = false;

    /// <summary>The start value for new connections; a connection that must send its body bare turns its own switch off.</summary>
    public static bool POST_MARK = true;
    public static string? VELTA_ACOUNT_SERVER;
    public static string? NUMB_SERVER;
    public static string? VELTA_NOTIFICATION_SERVER;
    public static string? URL_RANKING;
    public static string? URL_REGIST_SCORE;
    public static string? URL_GET_SCORE;
    public static string? URL_DATA;
    public static string? URL_SITE;
    public static string? URL_SP;
    public static string? URL_PACKAGE;
    public static string? URL_REVIEW;
    public static string? URL_PHP;
    public static string? URL_VERSIONUP;
    public static bool SPOUT_SWITCH = false;

    // Storage and data.
    public static bool USE_HEAP_STORAGE = true;
    public static bool USE_MEMORY = true;
    public static bool MULTI_USER_ENABLE = false;
    public static string ROOT_FOLDER = "";
    public static bool MULTIPLE_PACKAGE = false;
    public static bool SAVEDATA_LOCALIZE = false;
    public static bool FAST_LOADER = false;
    public static bool ICLOUD = false;
    public static int ICLOUD_V2 = 0;

    // Language and text.
    public static int LANGUAGE = -1;
    public static bool TRANSLATE = true;
    public static bool LANG_EN_ENABLE = true;
    public static bool LANG_CN_ENABLE = true;
    public static bool LANG_TW_ENABLE = true;
    public static bool LANG_KR_ENABLE = true;
    public static bool LANG_TH_ENABLE = true;
    public static bool LANG_FR_ENABLE = true;
    public static bool LANG_DE_ENABLE = true;
    public static bool LANG_IT_ENABLE = true;
    public static bool LANG_ES_ENABLE = true;
    public static bool LANG_PT_ENABLE = true;
    public static bool LANG_RU_ENABLE = true;
    public static bool LANG_AR_ENABLE = true;
    public static bool LANG_HI_ENABLE = true;
    public static bool LANG_TR_ENABLE = true;
    public static bool LANG_ID_ENABLE = true;
    public static bool LANG_HK_ENABLE = false;
    public static bool LOCALIZE_FONT_SCALE = true;
    public static bool ASIA_FONT_SCALE = false;
    /// <summary>The service that serves sheets of translations; the id names the maker's collection, and the names its sheets, parted by "/".</summary>
    public static string HOST_CSV = "";

    public static string? CSV_ID = "";
    public static string? CSV_NAMES = "";

    // Screen, input and user interface.
    public static bool FULLSCREEN = false;
    public static bool LANDSCAPE_GAME = false;
    public static bool SCREEN_ROTATION = false;
    public static bool LOWDEPTH_TEST = false;
    public static bool FAST_BRIGHTNESS = true;
    public static bool NUMPADCONTROL = false;
    public static bool USE_MEXA_UNIT1 = true;
    public static int SPLASH = -1;
    public static int TOUCH_EFFECT_FPS = 0;
    public static int SAFEAREA_TYPE_BOTTOM = SAFEAREA_B_NONE;
    public static bool JOYSTICK_ENABLE = false;
    public static bool FREE_ASPECT_ENABLE = false;
    public static bool GUI_INPUTPANEL = false;
    public static bool GUI_DIALOG = false;
    public static bool FORM_LANGUAGESELECT = false;
    public static bool CHECK_NGWORD_PANEL = false;

    // Advertising and platform services.
    public static bool ADMOB_ENABLE = false;
    public static string? AD_UNIT_ID = "";
    public static int AD_SIZE = 0;
    public static int AD_LOCATION = 1;
    public static bool USE_ADVERTISING_ID = false;
    public static bool CLOCK_RECEIVER_ENABLE = true;
    public static bool JUMP_TO_PLAY_STORE = false;

    // Deployment values: hosts end with "/"; an empty one means that there is no such server.
    public static string HOST_PORTAL = "";
    public static string PACKAGE_PATH = "";
    public static string HOST_APP_PORTAL = "";
    public static string HOST_ACCOUNT = "";
    public static string HOST_ACCOUNT_DEV = "";
    public static string HOST_SERVICE_DEV = "";
    public static string HOST_NOTIFICATION = "";

    /// <summary>The game's own server, the one for all of the maker's games, the one that keeps copies of saves, and support.</summary>
    public static string HOST_SERVICE = "";
    public static string HOST_COMMON = "";
    public static string HOST_SAVE = "";
    public static string HOST_SUPPORT = "";

    /// <summary>The end of the addresses at a host that serves many makers: developers are warned of it. Empty for none.</summary>
    public static string SHARED_HOST = "";

    /// <summary>The folder of the support's scripts.</summary>
    public static string SUPPORT_FOLDER = "m2PxV8ke";

    /// <summary>Other servers to which the save server may send a player's copies.</summary>
    public static string[] SAVE_HOSTS = [];

    public static string PAGE_DESKTOP_STORE = "";

    /// <summary>The web page on which a store tells about a program, without its query; empty: links to programs lead nowhere.</summary>
    public static string PAGE_STORE_DETAILS = "";

    /// <summary>The maker's programs on a phone: how their names and orders begin, and the one for members. Empty when there are none.</summary>
    public static string SIBLING_PREFIX = "";
    public static string MEMBER_PACKAGE = "";

    /// <summary>Where visits are counted: the whole address up to the query, whose visits these are, and the site that they belong to. Empty: nothing is ever reported.</summary>
    public static string ANALYTICS_COLLECTOR = "";
    public static string ANALYTICS_PROPERTY = "";
    public static string ANALYTICS_REFERRER_PROPERTY = "";
    public static string ANALYTICS_SITE = "";

    /// <summary>Pairs of hosts: with <see cref="HTTPS"/> on, the first of a pair is replaced by the second.</summary>
    public static string[][] HTTP_TO_HTTPS = [];

    /// <summary>Follows the body of a request; the servers check it.</summary>
    public static int POST_MARK_VALUE = 0;

    /// <summary>Scrambles the queries of requests; the servers need the same.</summary>
    public static byte[] QUERY_KEY = [0];

    /// <summary>Scrambles what developers' builds print for each other.</summary>
    public static byte[] DEBUG_KEY = [0x3A, 0xC5, 0x71, 0x0E];

    /// <summary>The key of what is handed to sibling programs, as 32-bit words whose low byte comes first.</summary>
    public static uint[] INTENT_KEY = [0];

    // Drawing statistics, counted only with COUNT_ENABLE.
    public static int drawImageCount_;
    public static int drawStringCount_;
    public static int drawShapeCount_;
    public static int drawImageArea_;
    public static int drawSourceImageArea_;
    public static int createImageArea_;
    public static int checkCount_;
}
