namespace Town;

/// <summary>Records of the two record stores.</summary>
public sealed partial class AppData
{
    public const int RS_SYSTEM = 0;
    public const int RS_RESOURCE = 1;

    public const int RSSYS_SYSSAVE = 0;
    public const int RSSYS_SAVE1 = 1;
    public const int RSSYS_SYSSAVE_BACKUP = 2;
    public const int RSSYS_SAVE1_BACKUP = 3;
    public const int RSSYS_SYSSAVE_MIRROR = 4;
    public const int RSSYS_SAVE1_MIRROR = 5;
    public const int RSSYS_SYSSAVE_BROKEN = 6;
    public const int RSSYS_SAVE1_BROKEN = 7;

    public const int RSRES_XLS = 0;
    public const int RSRES_EVENT = 1;
    public const int RSRES_SOUND = 2;
    public const int RSRES_TITLE = 3;
    public const int RSRES_COM = 4;
    public const int RSRES_COM2 = 5;
    public const int RSRES_GAME = 6;
    public const int RSRES_GAME2 = 7;
    public const int RSRES_FUKIDASHI = 8;
    public const int RSRES_CHIP = 9;
    public const int RSRES_CHARA = 10;
    public const int RSRES_SHADOW = 11;
    public const int RSRES_NATURE = 12;
    public const int RSRES_WALL = 13;
    public const int RSRES_MAP = 14;
    public const int RSRES_NUM = 15;
    public const int RSRES_GAUGE = 16;
    public const int RSRES_ANIMAL = 17;
    public const int RSRES_MATERIAL = 18;
    public const int RSRES_BUILDING = 19;
    public const int RSRES_BUILD_NIGHT = 20;
    public const int RSRES_CHIP_NIGHT = 21;
    public const int RSRES_VEHICLE = 22;
    public const int RSRES_GADGET = 23;
    public const int RSRES_TREASURE = 24;
    public const int RSRES_STAGE_SELECT = 25;
    public const int RSRES_TOWN_BATTLE = 26;
    public const int RSRES_EFFECT = 27;
    public const int RSRES_CHARA2 = 28;
    public const int RSRES_BUILDING_SUMMAR = 29;
    public const int RSRES_END = 29;
    public const int RSRES_BUILDING_FALL = 30;
    public const int RSRES_BUILDING_WINTWER = 31;
    public const int RSRES_NATURE_SUMMAR = 32;
    public const int RSRES_NATURE_FALL = 33;
    public const int RSRES_NATURE_WINTWER = 34;
    public const int RSRES_CHIP_SUMMAR = 35;
    public const int RSRES_CHIP_FALL = 36;
    public const int RSRES_CHIP_WINTWER = 37;
    public const int RSRES_EV_MAP_EDO = 38;
    public const int RSRES_EV_MAP_OFFICE = 39;
    public const int RSRES_EV_MAP_SCHOOL = 40;
    public const int RSRES_EV_MAP_FANTASY = 41;
    public const int RSRES_EV_MAP_PRIMITIVE = 42;
    public const int RSRES_ALL_END = 43;

    /// <summary>Names of the records of each store.</summary>
    public static readonly string[][] RSFILENAMESS =
    [
        ["system", "save1"],
        [
            "xls", "event", "sound", "title", "com", "com",
            "game", "game", "fukidashi", "chip_00spring", "chara", "shadow",
            "nature_00spring", "wall", "map", "num", "gauge", "animal",
            "material", "building_00spring", "build_night", "chip_night", "vehicle", "gadget",
            "treasure", "stage_select", "town_battle", "effect", "chara_2", "building_01summer",
            "building_02fall", "building_03winter", "nature_01summer", "nature_02fall", "nature_03winter", "chip_01summer",
            "chip_02fall", "chip_03winter", "ev_map_edo", "ev_map_office", "ev_map_school", "ev_map_fantasy",
            "ev_map_primitive",
        ],
    ];
}
