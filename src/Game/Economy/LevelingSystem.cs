namespace Town;

/// <summary>Raises the level of buildings. All buildings of a kind rise together.</summary>
public partial class LevelingSystem : FacilityTimerSystem
{
    const int SecondsPerPoint = 240;

    protected override int State => BuildingComponent.STATE_LEVELING;
    protected override int ButtonValue => 86 << 16;
    protected override int SignSeb => 218;

    protected override (string Text, string Title) Question =>
        (AppData.IsSC() ? AppData.LT("ﾚﾍﾞﾙｱｯﾌﾟをすぐに完了します") : Language.LT("<0>をすぐに完了します", AppData.LT("ﾚﾍﾞﾙｱｯﾌﾟ"))!, AppData.LT("ﾚﾍﾞﾙｱｯﾌﾟの短縮"));

    public static long CalcLevelingSeconds(int buildingRank, int buildingLevel)
    {
        long seconds = (long)buildingLevel * buildingLevel * (buildingRank + 1) * SecondsPerPoint;
        return apdat_.IsEnabledGoldPass() ? Math.Max(1, seconds / 2) : seconds;
    }

    static long SecondsOf(Entity building) =>
        building.mapChip.data is var data && data.getBuildingData() is { } row ? CalcLevelingSeconds(row.rank, data.level_) : 0;

    /// <summary>Starts the rise of every building of the same kind that is in use.</summary>
    public static void SetLevelingAll(Entity building)
    {
        long finish = apdat_.GetTime() + SecondsOf(building);
        foreach (var other in BuildingSystem.GetBuildingList())
            if (IsKind(other, building.mapChip.dataId))
                SetLeveling(other, finish);
    }

    /// <param name="targetTime">When it ends; −1 for the whole time from now.</param>
    public static void SetLeveling(Entity entity, long targetTime)
    {
        if (!entity.IsAlive() || !entity.hasBuilding || !entity.hasMapChip || !entity.mapChip.data.hasBuildingData() || entity.building.isUnUse)
            return;
        entity.building.facilityState = BuildingComponent.STATE_LEVELING;
        entity.building.levelUpFinishTimeSeconds = targetTime == -1 ? apdat_.GetTime() + SecondsOf(entity) : targetTime;
        CellSystem.DestroyChild(entity, entity.cell.SearchChildHasNightMapChipOf(entity.mapChip.dataId));
    }

    /// <summary>When the running rise of a kind ends, or 0.</summary>
    public static long LevelingChipTagetTime(int chipdid)
    {
        foreach (var building in BuildingSystem.GetBuildingList())
            if (IsKind(building, chipdid) && building.building.isLeveling)
                return building.building.levelUpFinishTimeSeconds;
        return 0;
    }

    /// <summary>Ends the rise of a whole kind; true when there was time left.</summary>
    public static bool FinishLeveling(Entity entity)
    {
        bool early = false;
        long now = apdat_.GetTime();
        foreach (var other in BuildingSystem.GetBuildingList())
        {
            if (!IsKind(other, entity.mapChip.dataId))
                continue;
            other.building.facilityState = BuildingComponent.STATE_NONE;
            if (other.building.levelUpFinishTimeSeconds <= now)
                continue;
            other.building.levelUpFinishTimeSeconds = now - 1;
            early = true;
        }
        return early;
    }

    static bool IsKind(Entity building, int dataId) => building.IsAlive() && building.hasBuilding && building.hasMapChip && building.mapChip.dataId == dataId;

    protected override long Remaining(BuildingComponent building) => building.remainingLevelUpSeconds;
    protected override long FullSeconds(Entity building) => SecondsOf(building);
    protected override void Restart(Entity building, long finish) => building.building.levelUpFinishTimeSeconds = finish;
    protected override int Diamonds(int seconds) => AppData.CalcCostForLevelUpTime(seconds);
    protected override bool Finish(Entity building) => FinishLeveling(building);
    protected override void OnPaid(Entity building) => apdat_.Push(SubForm.MakeShopLevelUp(building));

    protected override bool OnTimeUp(Entity building)
    {
        FinishLeveling(building);
        apdat_.Push(SubForm.MakeShopLevelUp(building));
        return false;
    }
}
