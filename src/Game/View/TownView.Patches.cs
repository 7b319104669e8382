namespace Town;

// Repairs of saves that older versions made: the numbers by which a save knows which of them it has had.
public abstract partial class TownView
{
    public const int PATCH_ID_EV4_REWARD = 0;
    public const int PATCH_ID_EMPTY_MAPCHIP = 1;
    public const int PATCH_ID_137_NEW_BUILDING = 2;
    public const int PATCH_ID_PVP_BUILDING_RESET = 3;
    public const int PATCH_ID_NEW_CHARA_RENAME = 4;
    public const int PATCH_ID_JOB_MASTER = 5;
    public const int PATCH_ID_JOB_MASTER2 = 6;
    public const int PATCH_ID_DEGREE_CHECK_ID = 7;
    public const int PATCH_DEGREE_CHECK_ID_UPDATE = 8;
    public const int PATCH_DEGREE_CHECK_ID_SARVER = 9;
    public const int PATCH_DEGREE_EXP_OVER_FIX = 10;
    public const int PATCH_PVP_TOWN_BATTLE_LAST_REWARD = 11;
}
