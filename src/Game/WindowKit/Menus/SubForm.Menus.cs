namespace Town;

/// <summary>The menus: what they offer and how they are opened.</summary>
public partial class SubForm
{
    public const int MAIN_MENU_TOWN_INFO = 0;
    public const int MAIN_MENU_INDUSTRY_INFO = 1;
    public const int MAIN_MENU_NEWS_HISTORY = 2;
    public const int MAIN_MENU_RANK_EVENT = 3;
    public const int MAIN_MENU_WEEK_RANKING = 4;
    public const int MAIN_MENU_FRIEND = 5;
    public const int MAIN_MENU_MAIL = 6;
    public const int MAIN_MENU_BINGO = 7;
    public const int MAIN_MENU_EXPART = 8;
    public const int MAIN_MENU_NOTICE = 9;
    public const int MAIN_MENU_EVENT_DEGREE = 10;
    public const int MAIN_MENU_TOP_RANKING_WEEK = 11;
    public const int MAIN_MENU_TOP_RANKING_EVENT = 12;
    public const int MAIN_MENU_FRIEND_LAND_PRICE = 13;
    public const int MAIN_MENU_HERO_CHANGE = 14;
    public const int MAIN_MENU_SPECIAL_STATUE = 15;
    public const int MAIN_MENU_SETTING = 16;
    public const int MAIN_MENU_HELP = 17;
    public const int MAIN_MENU_EXIT = 18;
    public const int MAIN_MENU_VELTA_INFO = 19;
    public const int MAIN_MENU_VELTA_APP = 20;

    // Not windows of this class, but screens and ways of their own.
    internal const int MENU_TYPE_BACK_TOWN = 1001;
    internal const int MENU_TYPE_FRIEND = 1002;
    internal const int MENU_TYPE_MAIL = 1003;

    /// <summary>The main menu, in the order of the menu numbers: name, the window that opens, and 1 for a menu that never shows a new mark.</summary>
    public static readonly object[][] NEW_MENU_STATES =
    [
        ["街情報", TYPE_TOWN_INFORMATION, 0],
        ["産業情報", TYPE_INDUSTRY_INFO_LIST, 0],
        ["ﾆｭｰｽ", TYPE_NEWS_LIST, 0],
        ["ﾗﾝｸｲﾍﾞﾝﾄ", TYPE_TOWN_BOUNUS_LIST, 1],
        ["週間ﾗﾝｷﾝｸﾞ", TYPE_WEEK_FRIEND_RANKING, 0],
        ["ﾌﾚﾝﾄﾞ", MENU_TYPE_FRIEND, 0],
        ["ﾒｰﾙ", MENU_TYPE_MAIL, 0],
        ["職業ｽﾀﾝﾌﾟ", TYPE_JOB_BINGO, 0],
        ["専門街辞典", TYPE_EXPERT_SHOP_LIST, 0],
        ["お知らせ", TYPE_BULLETIN_BOARD, 1],
        ["街づくり称号", TYPE_EVENT_DEGREE, 0],
        ["ﾄｯﾌﾟﾗﾝｷﾝｸﾞ", TYPE_WEEK_RANKING_SCORE, 0],
        ["ｲﾍﾞﾝﾄﾗﾝｷﾝｸﾞ", TYPE_EVENT_RANKING_SCORE, 0],
        ["協力地価", TYPE_FRIEND_LAND_PRICE_SCORE, 0],
        ["着替える", TYPE_HERO_RESOURCE_CHANGE, 0],
        ["ｽﾍﾟｼｬﾙ像", TYPE_SPECIAL_STATUE, 0],
        ["設定", TYPE_CONFIG, 1],
        ["遊び方", TYPE_MANUAL, 1],
        ["ｹﾞｰﾑ終了", TYPE_GAME_EXIT, 1],
        ["", 0, 0], // the maker's portal, reached by a key
        ["", 0, 0], // the maker's store page, reached by a key
    ];

    /// <summary>Called while the curtain of <see cref="MakeShiftScene"/> is closed.</summary>
    public ConnectForm.DelegateFunction? func_;

    /// <summary>Presents a button of the menu bar that has just been opened.</summary>
    public static SubForm MakeMenuOpenProduction(int menu) => new(TYPE_MENU_OPEN_PRODUCTION) { value1_ = menu };

    /// <summary>A curtain that closes, calls the function and opens again.</summary>
    public static SubForm MakeShiftScene(ConnectForm.DelegateFunction? func) => new(TYPE_SHIFT_SCENE) { func_ = func };
}
