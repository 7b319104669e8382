using System.Buffers.Binary;

namespace Town;

/// <summary>
/// The game's settings. Fields that have a namesake in <see cref="Config"/> are copied there when the application is created.
/// Everything that changes with where the game is published stands here.
/// </summary>
public class MyConfig : Config
{
    public const string Title = "ミルハナポリス";

    // Build identity and product.
    public static new int APPLI_TYPE = APPLITYPE_ANDROID;
    public static new int APPLI_VERSION = AppData.APPLI_VERSION;
    public static new int PID = 100;
    public static new string? APPLI_NAME = "mirhanapolis";
    public static new string? APPLI_TITLE = Title;
    public static new string? OUTPUT_CSV_NAME = "Mirhanapolis";
    public static new string? BUILD_TIMESTAMP = "26/1/19 15:24";
    public static new bool NEXA_EDITOR = false;

    // Developer switches.
    public static new bool DEBUG = false;
    public static new bool PTW = false;
    public static new bool PRINT = false;
    public static new bool COUNT_ENABLE = false;
    public static new bool USE_UNUSE_CHECK = false;
    public static new bool TRACE_URL = true;
    public static new bool DEBUG_UID = true;
    public static new string? UID = "ZIZOZEVUZIVI";
    public static new bool DEBUG_CMD = false;
    public static new bool DEBUG_SEND_SC = false;
    public static new bool DEBUG_CMD_DEV = false;
    public static new bool SHOW_DEBUG = false;
    public static new bool SHOW_FPS = false;
    public static new bool SHOW_MEM = false;
    public static new bool SHOW_GUIDEPOINT = false;
    public static new bool MUTE_SE = false;
    public static new bool FPS_UNLIMITED = false;
    public static new bool DEBUG_SLOW = false;
    public static new bool DEBUG_FAST = false;
    public static new bool DEBUG_MONEYUP = false;

    // Language, screen and input. A desktop has no panels of its own for text and language, so the library's are used.
    public static new int LANGUAGE = -1;
    public static new bool LOCALIZE_FONT_SCALE = true;
    public static new bool FULLSCREEN = false;
    public static new bool LOWDEPTH_TEST = false;
    public static new bool FAST_BRIGHTNESS = true;
    public static new bool NUMPADCONTROL = true;
    public static new bool GUI_INPUTPANEL = true;
    public static new bool FORM_LANGUAGESELECT = true;

    // No advertising, and no room kept for it.
    public static new bool ADMOB_ENABLE = false;
    public static new bool USE_ADVERTISING_ID = false;
    public static new string? AD_UNIT_ID = "";
    public static new int AD_SIZE = 0;

    // Servers. An empty host means that there is none: its requests fail at once and the game goes on offline.
    public static new bool HTTPS = true;
    public static new string HOST_PORTAL = "";
    public static new string PACKAGE_PATH = "";
    public static new string HOST_APP_PORTAL = "";
    public static new string HOST_ACCOUNT = "";
    public static new string HOST_ACCOUNT_DEV = "";
    public static new string HOST_SERVICE_DEV = "";
    public static new string HOST_NOTIFICATION = "";
    public static new string HOST_SERVICE = "";
    public static new string HOST_COMMON = "";
    public static new string HOST_SAVE = "";
    public static new string HOST_SUPPORT = "";
    public static new string PAGE_DESKTOP_STORE = "";

    /// <summary>The whole address that tells about the sequel; empty when there is none.</summary>
    public static string PAGE_SEQUEL = "";

    /// <summary>Pages that tell about the game, for those who see a shared picture; empty when there are none.</summary>
    public static string SHARE_URL_JP = "";
    public static string SHARE_URL_EN = "";

    /// <summary>The whole address where players talk; empty when there is none.</summary>
    public static string PAGE_CHAT = "";

    /// <summary>The folder with the terms of use, with a slash at its end; empty when there is none.</summary>
    public static string PAGE_TERMS = "";

    public static new string[][] HTTP_TO_HTTPS = [];
    public static new int POST_MARK_VALUE = 0x4D48504C;
    public static new byte[] QUERY_KEY = [0x5B, 0xE2, 0x97];

    /// <summary>Scrambles what is handed to sibling programs; all of them need the same.</summary>
    public static new uint[] INTENT_KEY =
    [
        0x6C1F93A7, 0x2BD84E15, 0xF07A5C3E, 0x91E4B62D, 0x3D5806F9, 0xA8C72B41,
        0x5E9D10B3, 0xC4367FE8, 0x1AF25D96, 0x87B0E34C, 0x72694AD1,
    ];

    /// <summary>Scrambles saves and shipped archives; the content's builder uses it too.</summary>
    public static uint[] SAVE_KEY =
    [
        0x5A3C91E7, 0x18F46D2B, 0xC7290EB5, 0x63D8A14F, 0x9E0575C2, 0x2FB16A98,
        0xD4837E1C, 0x4B6CF035, 0xA19D28E6, 0x70E2B45A, 0x3C5F8D91, 0xE8064B27,
    ];

    /// <summary><see cref="SAVE_KEY"/> as bytes, the lowest byte of each number first.</summary>
    public static byte[] GetSaveKey()
    {
        byte[] key = new byte[SAVE_KEY.Length * sizeof(uint)];
        for (int i = 0; i < SAVE_KEY.Length; i++)
            BinaryPrimitives.WriteUInt32LittleEndian(key.AsSpan(i * sizeof(uint)), SAVE_KEY[i]);
        return key;
    }

    /// <summary>The game's account at the vendor of offers, and the actions that it pays for; empty when there is none.</summary>
    public static string OFFER_KEY = "";
    public static string AND_CPE_ENGAGEMENT_ID_JA = "";
    public static string AND_CPE_ENGAGEMENT_ID_EN = "";

    /// <summary>Scheme and host of the web mini-games.</summary>
    public static string HOST_WEB_GAME = "";

    /// <summary>The letters that stand for the digits 0 to 9 in the link to a mini-game; the page needs the same.</summary>
    public static string WEB_GAME_LETTERS = "kRtMbXqWzE";
}
