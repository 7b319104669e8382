/*
 * Gives names to the entries of the library's shared resource. Most constants here are positions
 * in resource.seb, and each property passes its own to GetSeb, which answers null when there is no
 * such entry. Callers therefore have to expect null, as DrawLink does when it draws no link. The
 * touch effect's number goes to resource.GetImage instead, and the SCREEN_CURSOR_ numbers from 0
 * to 3 are not used for a lookup here.
 */
namespace VeltaLibrary;

public static partial class Veltalib
{
    /// <summary>
    /// The numbers must agree with the order of resource.seb; shifting one makes its property
    /// return another entry. As constants they are compiled into the assemblies that use them,
    /// which need rebuilding after a change.
    /// </summary>
    public const int BUTTON_LANGUAGE = 0;
    public const int CONNECTING_BG = 1;
    public const int CONNECTING_ANIM = 2;
    public const int BALLOON = 3;
    public const int BUTTON_CANCEL = 4;
    public const int RANKING = 5;
    public const int LINKED = 6;
    public const int UNLINKED = 7;
    public const int SAFEAREA_BG = 8;
    public const int IPHONEX = 9;
    public const int SCREEN_CURSOR = 10;
    public const int BUTTON_MIGRATION = 11;
    public const int DATA_TRANSFER = 12;
    public const int BUTTONS_SWITCH = 13;
    public const int WINDOW = 14;
    public const int PRIVACY_POLICY = 15;
    public const int CURRENCY_POLICY = 16;
    public const int AUTO_SAVE = 17;
    public const int DARIZURU = 18;
    public const int BUTTONS_PS4 = 19;
    public const int EMOJI = 20;
    public const int NEW = 21;
    public const int STEAM_BG = 22;
    public const int BUTTON_GAMEPAD = 23;
    public const int SPLASH = 24;
    public const int BUTTON_KEYBOARD = 25;
    public const int BUTTON_REVIEW = 26;
    public const int RIGHT_CLICK = 27;
    public const int BUTTON_STORAGE_DELETE = 28;
    public const int BUTTONS_XBOX = 29;
    public const int REVIEW = 30;
    /// <summary>
    /// Equal to BUTTON_KEYBOARD without a clash, because DrawTouchEffect looks it up with GetImage
    /// and not in the seb list.
    /// </summary>
    public const int IMG_TOUCH_EFFECT = 25;

    /// <summary>
    /// Counts from 0 again, so these must not be mixed up with the positions above: 3 is also
    /// BALLOON.
    /// </summary>
    public const int SCREEN_CURSOR_WINDOW = 0;
    public const int SCREEN_CURSOR_FINGER = 1;
    public const int SCREEN_CURSOR_DARIZURU = 2;
    public const int SCREEN_CURSOR_DARIZURU_PS4 = 3;

    /// <summary>
    /// Looked up anew at each read and never stored, so a null turns into an entry as soon as the
    /// resource has one.
    /// </summary>
    public static Seb? ButtonLanguage => GetSeb(BUTTON_LANGUAGE);
    public static Seb? ConnectingBg => GetSeb(CONNECTING_BG);
    public static Seb? ConnectingAnim => GetSeb(CONNECTING_ANIM);
    public static Seb? Balloon => GetSeb(BALLOON);
    public static Seb? ButtonCancel => GetSeb(BUTTON_CANCEL);
    public static Seb? Ranking => GetSeb(RANKING);
    public static Seb? Linked => GetSeb(LINKED);
    public static Seb? Unlinked => GetSeb(UNLINKED);
    public static Seb? SafeareaBg => GetSeb(SAFEAREA_BG);
    public static Seb? IPhoneX => GetSeb(IPHONEX);
    public static Seb? ScreenCursor => GetSeb(SCREEN_CURSOR);
    public static Seb? ButtonMigration => GetSeb(BUTTON_MIGRATION);
    public static Seb? DataTransfer => GetSeb(DATA_TRANSFER);
    public static Seb? ButtonsSwitch => GetSeb(BUTTONS_SWITCH);
    public static Seb? Window => GetSeb(WINDOW);
    public static Seb? PrivacyPolicy => GetSeb(PRIVACY_POLICY);
    public static Seb? CurrencyPolicy => GetSeb(CURRENCY_POLICY);
    public static Seb? AutoSave => GetSeb(AUTO_SAVE);
    public static Seb? Darizuru => GetSeb(DARIZURU);
    public static Seb? ButtonsPs4 => GetSeb(BUTTONS_PS4);
    public static Seb? Emoji => GetSeb(EMOJI);
    public static Seb? NewText => GetSeb(NEW);
    public static Seb? SteamBg => GetSeb(STEAM_BG);
    public static Seb? ButtonGamePad => GetSeb(BUTTON_GAMEPAD);
    public static Seb? Splash => GetSeb(SPLASH);
    public static Seb? ButtonKeyboard => GetSeb(BUTTON_KEYBOARD);
    public static Seb? ButtonReview => GetSeb(BUTTON_REVIEW);
    public static Seb? RightClick => GetSeb(RIGHT_CLICK);
    public static Seb? ButtonStorageDelete => GetSeb(BUTTON_STORAGE_DELETE);
    public static Seb? ButtonsXbox => GetSeb(BUTTONS_XBOX);
    public static Seb? Review => GetSeb(REVIEW);

    /// <summary>
    /// With a list of 30 entries, id 29 is found and id 30 gives null. Only the upper end is
    /// tested, so an id must not be negative.
    /// </summary>
    static Seb? GetSeb(int id) => resource?.seb is { } list && id < list.Length ? list[id] : null;
}
