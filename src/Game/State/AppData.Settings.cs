namespace Town;

/// <summary>The player's settings, unlocked menus and applied patches.</summary>
public sealed partial class AppData
{
    public const int PRIORITY_DRAW = 0;
    public const int PRIORITY_PERFORMANCE = 1;
    public const int AUTO_SAVE_HIGH = 0;
    public const int AUTO_SAVE_LOW = 1;
    public const int EVENT_CUT_OFF = 0;
    public const int EVENT_CUT_ON = 1;
    public const int GAME_SPEED_NORMAL = 0;
    public const int GAME_SPEED_HIGH_SPEED = 1;
    public const int DRAW_HIGH = 0;
    public const int DRAW_LOW = 1;
    public const int SEASON_IMG_STOP_LOAD = 0;
    public const int SEASON_IMG_MULTI_LOAD = 1;
    public const int SEASON_IMG_FIXED = 2;
    public const int RESOLUTION_HIGH = 0;
    public const int RESOLUTION_MIDDLE = 1;
    public const int RESOLUTION_LOW = 2;

    public const long AD_TIME_MILLIS = 24 * 3_600_000L;

    internal const int NetTownMenu = 0;
    const int NetTownResidents = 5;

    /// <summary>Nothing sells gold passes here: the state is set by whoever knows of one.</summary>
    public bool goldPass_;

    public bool IsPriorityDrawing() => save_ != null && GetSaveI(SAVEI_QUALITY) == PRIORITY_DRAW;
    public bool IsPriorityPerformance() => save_ == null || GetSaveI(SAVEI_QUALITY) == PRIORITY_PERFORMANCE;
    public bool IsDrawingHumanBalloon() => save_ == null || GetSaveI(SAVEI_DRAW_FUKIDASHI_HUMAN) == 0;
    public bool IsDrawingInfo() => save_ == null || GetSaveI(SAVEI_DRAW_INFO) == 0;
    public bool IsEnabledLighting() => sysSave_ != null && GetSysSaveI(SYSSAVEI_DRAW_NIGHT) == 0;
    public int GetAutoSaveLevel() => sysSave_ == null ? AUTO_SAVE_HIGH : GetSysSaveI(SYSSAVEI_AUTO_SAVE);
    public bool IsEventCut() => GetSysSaveI(SYSSAVEI_EVENT_CUT) == EVENT_CUT_ON;
    public bool IsAdEnabled() => sysSave_ != null && GetSysSaveI(SYSSAVEI_24H_AD_ENABLED) == 0;
    public bool IsReviewed() => GetSysSaveI(SYSSAVEI_REVIEWED) == 0;
    public bool HasReviewedCoinGotten() => GetSysSaveI(SYSSAVEI_REVIEWED_COIN_GET) == 0;
    public bool SaveDataExists() => GetSysSaveI(SYSSAVEI_SAVE_DATE) != -1;

    public bool IsMenuOpen(int menu) => HasBit(SYSSAVEL_MANU_FLAG, menu);

    public void OpenMenu(int menu, bool reset)
    {
        SetBit(SYSSAVEL_MANU_FLAG, menu, true);
        if (reset)
            frmGame_?.ResetMenu();
    }

    public bool IsMenuNewState(int menu) => HasBit(SYSSAVEL_MANU_NEW_STATE, menu);
    public void SetMenuNewState(int menu, bool on) => SetBit(SYSSAVEL_MANU_NEW_STATE, menu, on);
    public bool GetPatchFlag(int patch) => HasBit(SYSSAVEL_PATCH_FLAG, patch);
    public void SetPatchFlag(int patch) => SetBit(SYSSAVEL_PATCH_FLAG, patch, true);

    public bool EnableNetTown() => IsMenuOpen(NetTownMenu) && HumanSystem.CountResidents() >= NetTownResidents;
    public bool IsEnabledGoldPass() => goldPass_;

    // Shifts take the bit number modulo 64.
    bool HasBit(int slot, int bit) => (GetSysSaveL(slot) & 1L << bit) != 0;
    void SetBit(int slot, int bit, bool on) =>
        SetSysSaveL(slot, on ? GetSysSaveL(slot) | 1L << bit : GetSysSaveL(slot) & ~(1L << bit));
}
