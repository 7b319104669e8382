namespace Town;

/// <summary>Puts damaged buildings back into use after some time.</summary>
public partial class RepairSystem : FacilityTimerSystem
{
    const int Sparkle = 112;
    const int WorkEvery = 20, WorkImage = 4;

    protected override int State => BuildingComponent.STATE_REPAIRING;
    protected override int ButtonValue => 65 << 16;
    protected override int SignSeb => 211;
    protected override (string Text, string Title) Question => (Language.LT("<0>をすぐに完了します", AppData.LT("復旧"))!, AppData.LT("復旧の短縮"));

    public static long CalcRepairSeconds(int buildingRank)
    {
        int seconds = Define.REPAIR_SECONDS * (buildingRank + 1);
        return Math.Max(seconds - seconds * SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_REPAIR_TIME) / 100, 1);
    }

    public bool FinishRepair(Entity entity)
    {
        if (entity.building.remainingRepairSeconds <= 0)
            return false;
        entity.building.repairFinishTimeSeconds = apdat_.GetTime() - 1;
        return true;
    }

    protected override long Remaining(BuildingComponent building) => building.remainingRepairSeconds;
    protected override long FullSeconds(Entity building) => CalcRepairSeconds(building.mapChip.data.getBuildingData()?.rank ?? 0);
    protected override void Restart(Entity building, long finish) => building.building.repairFinishTimeSeconds = finish;
    protected override int Diamonds(int seconds) => AppData.CalcCostForTime(seconds);
    protected override bool Finish(Entity building) => FinishRepair(building);

    protected override bool OnTimeUp(Entity building)
    {
        building.building.facilityState = BuildingComponent.STATE_NONE;
        if (building.hasMapChipRect && World.world.map is { } map)
            for (int count = 5 + Random.Rand(8); count > 0; count--)
                AddSparkle(building.mapChipRect, map);
        if (apdat_.frmGame_ is { } form)
            form.updateStaticRenderCount_ = 1;
        if (LevelingSystem.LevelingChipTagetTime(building.mapChip.dataId) is > 0 and var finish)
            LevelingSystem.SetLeveling(building, finish);
        return true;
    }

    static void AddSparkle(MapChipRectComponent rect, MapComponent map)
    {
        var sparkle = World.world.CreateSebImage(rect.xi, rect.yi - 1, AppData.RSRES_GAME, Sparkle, 0, Random.Rand(4), -1, 10, 19 * (1 + Random.Rand(2)), true, false)
            .AddAnimation(1 + Random.Rand(2), 0, -1, false, false);
        sparkle.position.SetOffset(-Random.Rand(Math.Max(1, rect.width * map.sizeW / 2)), 0, -Random.Rand(Math.Max(1, rect.height * map.sizeH)));
    }

    protected override void OnRunning(Entity building)
    {
        if (loopCounter_ % WorkEvery != 0 || !building.hasPosition || World.world.map is not { } map
            || SpritePart.FindSeb(apdat_.GetResourceManager(AppData.RSRES_EFFECT), 0) is not { } work)
            return;
        var data = building.mapChip.data;
        float height = building.position.y + map.stepZ * (Math.Min(data.sizeWidth, data.sizeHeight) / 2) + 25;
        World.world.CreateEffect(building.position.x, height, building.position.z, 0, 0, AppData.RSRES_EFFECT, 0, true, false, work.GetMaxFrame() - 1, 0, 0, 0, 0, null, WorkImage);
    }
}
