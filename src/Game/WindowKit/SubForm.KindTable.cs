namespace Town;

// What each kind of window looks like before it has drawn anything.
public partial class SubForm
{
    public const int CONFIG_SOFT_L = 0;
    public const int CONFIG_SOFT_R = 1;

    /// <summary>Pixels that the window moves down over the town.</summary>
    public const int CONFIG_OFFSET = 2;

    public const int CONFIG_WINDOW_TYPE = 3;
    public const int CONFIG_BLUR = 4;

    /// <summary>By kind; the columns are the CONFIG_ numbers.</summary>
    public static readonly int[][] configData =
    [
        [0, 0, 13, AppData.WINDOW_TALK, 1], // TYPE_TALK
        [0, AppData.SOFT_MODORU, 13, AppData.WINDOW_DIALOG, 1], // TYPE_DIALOG
        [AppData.SOFT_SAVE, AppData.SOFT_MODORU, 3, AppData.WINDOW_NONE, 1], // TYPE_MAIN_MENU
        [0, 0, 13, AppData.WINDOW_BASE, 1], // TYPE_EVENT
        [0, AppData.SOFT_MODORU, 12, AppData.WINDOW_BASE, 1], // TYPE_CONFIG
        [0, AppData.SOFT_MODORU, 13, AppData.WINDOW_BASE, 1], // TYPE_MANUAL
        [0, AppData.SOFT_MODORU, 13, AppData.WINDOW_DIALOG, 1], // TYPE_SAVE
        [0, AppData.SOFT_MODORU, 13, AppData.WINDOW_BASE, 1], // TYPE_NEWS
        [0, 0, 13, AppData.WINDOW_NONE, 1], // TYPE_WAIT
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_CLEARPOINT
        [0, 0, 0, AppData.WINDOW_BASE, 1], // TYPE_ENDING
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_DIALOG, 1], // TYPE_SAVE_MENU
        [AppData.SOFT_INFO, AppData.SOFT_MODORU, 0, AppData.WINDOW_FULL, 1], // TYPE_BUILD
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_PURCHASE
        [0, 0, 0, AppData.WINDOW_NONE, 1], // TYPE_DUVA
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_NONE, 1], // TYPE_ITEM_BUY_NUM_SELECT
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_NONE, 1], // TYPE_ITEM_USE_NUM_SELECT
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_LAND_PLACE
        [AppData.SOFT_SAVE, AppData.SOFT_MODORU, 0, AppData.WINDOW_FULL, 1], // TYPE_MENU
        [AppData.SOFT_SORT, AppData.SOFT_MODORU, 0, AppData.WINDOW_FULL, 1], // TYPE_RESIDENT_LIST
        [AppData.SOFT_TRACE, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_RESIDENT_INFO
        [0, 0, 0, AppData.WINDOW_DIALOG, 1], // TYPE_GAME_EXIT
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_BUILDING_STATUS
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_EXPERT_SHOP_LIST
        [0, 0, 0, AppData.WINDOW_NONE, 1], // TYPE_SHIFT_SCENE
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_ITEM_LIST
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_ITEM_CREATE
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_NONE, 1], // TYPE_SUB_MENU
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_JOB_LIST
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_JOB_CHANGE
        [0, 0, 0, AppData.WINDOW_BASE, 1], // TYPE_JOB_CHALLENGE
        [AppData.SOFT_HISTORY, AppData.SOFT_MODORU, 0, AppData.WINDOW_FULL, 1], // TYPE_INDUSTRY_SELECT
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_INDUSTRY_SELECT_DETAIL
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_NONE, 1], // TYPE_MESSAGE_DIALOG
        [0, 0, 0, AppData.WINDOW_BASE, 1], // TYPE_INDUSTRY_DISCOVER
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_BUY_INDUSTRY
        [0, 0, 0, AppData.WINDOW_DIALOG, 1], // TYPE_STAMINA_LACK
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_TOWN_PROJECT_SELECT
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_MOVEIN
        [AppData.SOFT_ALL, AppData.SOFT_MODORU, 0, AppData.WINDOW_FULL, 1], // TYPE_TROPHY
        [0, 0, 0, AppData.WINDOW_BASE, 1], // TYPE_KIYAKU
        [0, 0, 0, AppData.WINDOW_NONE, 1], // TYPE_MOVEIN_PRODUCTION
        [0, 0, 0, AppData.WINDOW_FULL, 1], // TYPE_YEAR_RANKING
        [0, 0, 0, AppData.WINDOW_FULL, 1], // TYPE_LAND_PRICES
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_HOUSE_INCOME
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_GRAPH_CHART
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_MISSION
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_OPEN_GROUP_AREA
        [0, 0, 0, AppData.WINDOW_NONE, 1], // TYPE_RANKUP
        [0, 0, 0, AppData.WINDOW_BASE, 1], // TYPE_TOUR_EVENT
        [0, 0, 0, AppData.WINDOW_BASE, 1], // TYPE_TOWN_PROJECT_REPORT
        [0, 0, 0, AppData.WINDOW_BASE, 1], // TYPE_NEWS_EVENT
        [0, 0, 0, AppData.WINDOW_BASE, 1], // TYPE_JOB_POINT_BOUNUS_UP
        [0, 0, 0, AppData.WINDOW_BASE, 1], // TYPE_ITEM_CREATE_PRODCTION
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_CONSULTATION
        [0, 0, 0, AppData.WINDOW_BASE, 1], // TYPE_PROPOSE_PRODUCTION
        [0, 0, 0, AppData.WINDOW_BASE, 1], // TYPE_MARRIED_SETTING
        [AppData.SOFT_RENAME, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_HOUSE_LIFE
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_DREAM_LIST
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_TREASURE_LIST
        [0, 0, 0, AppData.WINDOW_NONE, 1], // TYPE_TREASURE_COMPLETE
        [0, 0, 0, AppData.WINDOW_BASE, 1], // TYPE_DREAM_FILLED
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 1], // TYPE_JOB_BINGO
        [0, 0, 0, AppData.WINDOW_BASE, 1], // TYPE_SHOP_LEVEL_UP
        [0, 0, 0, AppData.WINDOW_BASE, 1], // TYPE_SHOP_NEW_OPEN
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_FULL, 1], // TYPE_REMOVAL_SELECT
        [0, 0, 0, AppData.WINDOW_BASE, 1], // TYPE_REMOVAL
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_FULL, 1], // TYPE_NET_FIRST_SELECT
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_NET_START_PRODUCTION
        [0, 0, 0, AppData.WINDOW_FULL, 0], // TYPE_NET_EVENT_RESULT
        [AppData.SOFT_SWITCH, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_NET_RESIDENT
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_FULL, 0], // TYPE_NET_RESIDENT_SELECT
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_NET_TOWN_MEMBER_POINT
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_NET_TOWN_PLUS_DAIA
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_NET_TOWN_COMPLATE
        [0, 0, 0, AppData.WINDOW_BASE, 0], // TYPE_NET_END_PRODUCTION
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_FULL, 0], // TYPE_WEEK_FRIEND_RANKING
        [0, 0, 0, AppData.WINDOW_BASE, 0], // TYPE_WEEK_RANKING_BONUS
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_FULL, 0], // TYPE_NET_FIRST_SELECT_OWNER
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_FULL, 0], // TYPE_NET_FIRST_SELECT_RECRUIT
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_FULL, 0], // TYPE_NET_FIRST_RESELECT
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_TROPHY_PRODUCTION
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_ITEM_BUY
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_PAY_COST
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_COIN_SHOP
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_CONTEST_GO
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_CONTEST_HALL
        [0, AppData.SOFT_MODORU, 13, AppData.WINDOW_DIALOG, 0], // TYPE_DAIA_DIALOG
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_HAPPENING_SLOT
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_RETURN_HAPPENING_CHARA
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_NEWS_LIST
        [AppData.SOFT_SORT, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_INDUSTRY_INFO_LIST
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_TOWN_INFORMATION
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_GIVEUP_MOVEIN
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_TOWN_BOUNUS_LIST
        [0, 0, 0, AppData.WINDOW_BASE, 0], // TYPE_INPUT_TOWN_NAME
        [AppData.SOFT_RANDOM, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_HERO_SETTING
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_CHAT
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_TAPJOY
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_VELTA_KULAB
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_NONE, 0], // TYPE_SCREEN_SHOT
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_NEWS_POP
        [AppData.SOFT_RESTORE, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_COIN_HISTORY
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_BULLETIN_BOARD
        [0, 0, 0, AppData.WINDOW_BASE, 0], // TYPE_TOWN_PROJECT_LIST
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_MISSION_CLEAR
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_GROUP_AREA_INFO
        [0, 0, 0, AppData.WINDOW_BASE, 0], // TYPE_BIG_REMOVAL
        [AppData.SOFT_ANNUL, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE_EX, 0], // 108
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // 109
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // 110
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_RANK_UP_CHALLENGE_OPEN
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_APPLI_STORE
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_SHOP_ANNOUNCE
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_GET_SERVER_TIME
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_SET_EVENT_MAP_COMMENT
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_SET_EVENT_MAP_COMMENT_LIST
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_LOGIN_BONUS_BASE
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_MENU_OPEN_PRODUCTION
        [0, 0, 0, AppData.WINDOW_BASE, 0], // TYPE_NET_TOWN_BATTLE
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_NET_TOWN_BATTLE_POINT
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_HIGH_SCORE_BONUS
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_ANIMAL_OR_VEHICLE_GET
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_APPLI_VERSION_UP
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_JOB_LEVEL_UP
        [0, 0, 0, AppData.WINDOW_BASE_EX, 0], // TYPE_REVIEW_ANNOUNCE
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_TRIAL_FRIEND
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_WEEK_RANKING_SCORE
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_EVENT_RANKING_SCORE
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_EVENT_DEGREE
        [0, 0, 0, AppData.WINDOW_BASE, 0], // TYPE_EVENT_DEGREE_POINT_UP
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_NONE, 0], // TYPE_CHIP_RELEASE_MENU
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_SET_EVENT_DIFFICULT_LIST
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_HERO_RESOURCE_CHANGE
        [0, 0, 0, AppData.WINDOW_BASE, 0], // TYPE_SHOP_TAPJOY_ANNOUNCE
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_WEB_VIEW
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_SET_EVENT_HELP_TARGET_LIST
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_SUPPLY_TICKET
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_SPECIAL_STATUE
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_FRIEND_LAND_PRICE_SCORE
        [0, 0, 0, AppData.WINDOW_FULL, 0], // TYPE_FRIEND_LAND_PRICE_RANKING
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_FRIEND_LAND_PRICE_RANKING_LIST
        [AppData.SOFT_HISTORY, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_TOWN_BATTLE_PVP
        [AppData.SOFT_HISTORY, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_TOWN_BATTLE_PVP_LIST
        [0, 0, 0, AppData.WINDOW_BASE, 0], // TYPE_TOWN_BATTLE_PVP_RESULT
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_TOWN_BATTLE_PVP_HISTORY
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_TOWN_BATTLE_PVP_REWARD
        [0, AppData.SOFT_MODORU, 0, AppData.WINDOW_BASE, 0], // TYPE_TOWN_BATTLE_PVP_RANKING
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_TOWN_BATTLE_PVP_LOG_POINT
        [0, 0, 0, AppData.WINDOW_TALK, 0], // TYPE_SIMPLE_TALK
        [0, 0, 0, AppData.WINDOW_NONE, 0], // TYPE_DEBUG_TEST
    ];
}
