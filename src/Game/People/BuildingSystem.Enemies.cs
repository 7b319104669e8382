namespace Town;

/// <summary>When and where the enemies of event towns appear.</summary>
public partial class BuildingSystem
{
    /// <summary>While the player works on the map, no more than these are about.</summary>
    const int EnemiesWhileBuilding = 10;

    const int AppearFrames = 50;

    static readonly List<Entity> dens_ = [], denCandidates_ = [];
    static readonly List<EventMapObstructData> enemyKinds_ = [];

    /// <summary>Lets enemies appear in an event town, or not: that is drawn unless it is forced.</summary>
    public static void HappenEventEnemy(int exeNum, bool force, bool onRoad)
    {
        if (Config.DEBUG && apdat_.debugEnemyOff || !TownView.IsNetMode() || NetTownSystem.nowEvent is not { isBattleEvent: true } town)
            return;
        if (town.playTown == EventMapData.PLAY_TOWN_PRIMITIVE)
        {
            _HappenEventEnemyPrimitive(1, force, onRoad);
            return;
        }
        int rate = town.GetEventSetting()!.happenRate;
        if (!force && !Lib.Lottery(Math.Clamp(rate + apdat_.GetSaveI(AppData.SAVEI_TOWN_RANK) / 100, rate, 2 * rate)))
            return;
        int enemies = FindDens();
        if (enemies > EnemiesWhileBuilding && IsBeingBuilt)
            return;
        for (int i = 0; i < exeNum && enemies < Define.NET_TOWN_OBSTRUCT_LIMIT; i++)
            if (ChooseDen(town.playTown) is { } den && ChooseEnemy(kind => kind.happenBuild == den.mapChip.dataId) is { } kind
                && EventEnemySystem.CreateEnemy(kind.id, den.cell.xi, den.cell.yi, onRoad) is { } enemy)
            {
                den.building.enemy.Add(enemy);
                enemies++;
            }
    }

    static bool IsBeingBuilt => apdat_.frmGame_ is { state_: not TownView.STATE_MAIN };

    /// <summary>Collects the obstacles of the map; the answer is how many enemies have come out of them.</summary>
    static int FindDens()
    {
        dens_.Clear();
        int enemies = 0;
        foreach (var building in GetBuildingList())
        {
            if (building.mapChip.GetData().type != MapChipData.TYPE_OBSTACLE)
                continue;
            building.building.enemy.RemoveAll(static enemy => !enemy.IsAlive());
            enemies += building.building.enemy.Count;
            dens_.Add(building);
        }
        return enemies;
    }

    /// <summary>Mostly an obstacle in the player's own area.</summary>
    static Entity? ChooseDen(int playTown)
    {
        bool own = Lib.Lottery(Define.NET_TOWN_OBSTRUCT_RATE_SELF);
        denCandidates_.Clear();
        foreach (var den in dens_)
            if (NetTownSystem.IsSelfArea(den.mapChipRect.xi, den.mapChipRect.yi) == own && SendsOut(playTown, den.mapChip.dataId))
                denCandidates_.Add(den);
        return denCandidates_.Count > 0 ? denCandidates_[AppData.Random(denCandidates_.Count)] : null;
    }

    static bool SendsOut(int playTown, int chipId)
    {
        foreach (var kind in Data.eventMapObstructData)
            if (kind != null && kind.playTown == playTown && kind.happenBuild == chipId && Walks(kind))
                return true;
        return false;
    }

    static bool Walks(EventMapObstructData kind) => kind.type is EventMapObstructData.TYPE_MOVE_STROLL or EventMapObstructData.TYPE_MOVE_BEAST_PATROL;

    static EventMapObstructData? ChooseEnemy(Predicate<EventMapObstructData> fits)
    {
        enemyKinds_.Clear();
        foreach (var kind in Data.eventMapObstructData)
            if (kind != null && Walks(kind) && fits(kind))
                enemyKinds_.Add(kind);
        return enemyKinds_.Count > 0 ? enemyKinds_[AppData.Random(enemyKinds_.Count)] : null;
    }

    /// <summary>In the primitive town, beasts appear anywhere and head for what the players have put up.</summary>
    static void _HappenEventEnemyPrimitive(int exeNum, bool force, bool onRoad)
    {
        var town = NetTownSystem.nowEvent!;
        if (!force && !Lib.Lottery(town.GetEventSetting()!.happenRate))
            return;
        int enemies = EventEnemySystem.GeteventEnemyCount();
        if (enemies > EnemiesWhileBuilding && IsBeingBuilt)
            return;
        NetTownSystem.SetAreaRect();
        dens_.Clear();
        foreach (var building in GetBuildingList())
            if (building.mapChip.GetData().getEventMapBuilData() is { effectCategory: EventMapBuildingData.EFFECT_CATEGORY_ORNAMENT })
                dens_.Add(building);
        if (dens_.Count == 0 || enemies >= Define.NET_TOWN_OBSTRUCT_LIMIT)
            return;
        for (int i = 0; i < exeNum; i++)
        {
            int area = Lib.Lottery(Define.NET_TOWN_OBSTRUCT_RATE_SELF) && GameNetwork.eventData?.personArea is { } own ? own : Lib.Random(NetTownSystem.GetSplitAreaNum());
            if (NetTownSystem.GetSplitArea(area) is not { } rect || ChooseEnemy(kind => kind.playTown == town.playTown) is not { } kind)
                continue;
            int x = Lib.Random(rect.x, rect.x + rect.width - 1), y = Lib.Random(rect.y, rect.y + rect.height - 1);
            if (EventEnemySystem.CreateEnemy(kind.id, x, y, onRoad) is not { } enemy)
                continue;
            var goal = dens_[AppData.Random(dens_.Count)].mapChipRect;
            enemy.eventEnemy.myHouse = new(goal.xi, goal.yi);
            enemy.eventEnemy.state = EventEnemySystem.STATE_NORMAL;
            enemy.AddModifyAnimation(ModifyAnimationComponent.Type.Pop, 0, 0, 0, 1, 0, 0, 0, AppearFrames, 0, false);
        }
    }
}
