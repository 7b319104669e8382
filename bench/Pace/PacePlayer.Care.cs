using Town;

namespace Bench;

// What a player does beside building: guests, items, missions, treasures, and land in disorder.
sealed partial class PacePlayer
{
    const int RemovalSeconds = 15, WindowSeconds = 10, ItemSeconds = 2;
    const int RemovalsAtOnce = 3;

    /// <summary>Points above this share of their limit would soon be lost.</summary>
    const int FullPercent = 70;

    /// <summary>Skills and cheers take study points: from now on they are saved.</summary>
    bool IsBattleNear => Game.GetSaveI(AppData.SAVEI_TOWN_RANK_POINT) > TownRankData.GetTownData(town.Rank).needExp * 9L / 10;

    public int Guests { get; private set; }
    public int Items { get; private set; }
    public int Missions => Game.GetSaveI(AppData.SAVEI_MISSION_CLEAR_COUNT);

    /// <summary>Invites the best of those who would like to live on a plot and can be paid.</summary>
    void InviteGuests()
    {
        foreach (var plot in BuildingSystem.GetBuildingList().Where(static plot => plot.building.inviteList is { Count: > 0 }).ToList())
        {
            if (People.Count >= Game.GetSaveI(AppData.SAVEI_TOWN_CAPACITY))
                return;
            var guest = plot.building.inviteList!.Where(static id => People.TrueForAll(person => person.human.dataId != id))
                .Select(static id => Data.charaData[id]).Where(chara => CanPay(chara.moveInCost)).MaxBy(static chara => chara.charaRank_);
            if (guest == null || BuildingSystem.MoveIn(guest.id, plot) is not { } newcomer)
                continue;
            Pay(guest.moveInCost);
            BuildingSystem.Introduce(newcomer);
            Guests++;
            town.Wait(WindowSeconds);
        }
    }

    /// <summary>Makes what raises a status, from points that are about to reach their limit, and gives it to those who still can grow.</summary>
    void UseWorkshop()
    {
        var workshop = World.world.GetSystem<ItemCreateSystem>();
        foreach (var item in Data.itemData)
        {
            int status = item?.GetParamUpCharaStatusKey() ?? -1;
            if (item == null || status < 0)
                continue;
            if (item.stock_ > 0 && People.Where(person => CanGrow(person, status)).MaxBy(static person => person.human.GetChara().charaRank_) is { } person
                && Game.UseItem(item.id, 1, person, item.effectValue))
            {
                Items++;
                town.Wait(ItemSeconds);
            }
            if (!item.Check(ItemData.FLAG_ITEM_CREATE) || item.createRank > town.Rank || workshop.IsCreating(item.id) || !IsLeftOver(item.createPoint))
                continue;
            Pay(item.createPoint);
            workshop.ExeItemCreate(item.id);
        }

        static bool CanGrow(Entity person, int status) =>
            person.human.GetChara() is var chara && chara.GetCharaParameter(status) < CharaRankData.GetRankLimitData(chara.charaRank_)[status];
    }

    /// <summary>Takes on the mission of the day that is nearest to its end.</summary>
    void ChooseMission()
    {
        if (Game.GetSaveI(AppData.SAVEI_CHALLENGE_MISSION_ID) == -1
            && Data.missionData.Where(static mission => mission is { open_: true, complete_: false }).MinBy(static mission => mission.clearBorder_ - mission.nowValue_) is { } mission)
            Game.SetSaveI(AppData.SAVEI_CHALLENGE_MISSION_ID, mission.id);
    }

    /// <summary>Opens the treasure of the day when its time has come.</summary>
    void OpenTreasure()
    {
        town.MeetBearer();
        if (Game.GetSaveI(AppData.SAVEI_LOGIN_BONUS_DATA_NUM) is not -1 and var id && Data.loginBonusData[id] is { IsDone: false } treasure
            && treasure.GetTargetTime(Game.GetSaveL(AppData.SAVEL_LOGIN_BONUS_SET_TIME)) <= Game.GetTime())
        {
            treasure.Done();
            Game.SetSaveI(AppData.SAVEI_LOGIN_BONUS_DATA_NUM, -1);
            Game.ExecuteScript(treasure.rewardScr, null, 0, "", null);
            town.Wait(WindowSeconds);
        }
    }

    /// <summary>Sends the ablest resident to what lies about, first on the land that is to be won, and takes wild plants off that land.</summary>
    void TidyLand()
    {
        int challenged = AreaGroupSystem.GetChallengeArea()?.groupId ?? -1;
        if (challenged != -1)
            foreach (var plant in BuildingSystem.GetNatureList().Where(plant => GroupOf(plant) == challenged).ToList())
                TownPlan.Clear(plant);
        int removed = 0;
        foreach (var obstacle in BuildingSystem.GetBuildingList().Where(static building => building.mapChip.GetData().type == MapChipData.TYPE_OBSTACLE)
            .OrderBy(obstacle => GroupOf(obstacle) == challenged ? 0 : 1).ToList())
        {
            var (x, y) = ObstacleWindow.CellOf(obstacle);
            var row = obstacle.mapChip.getBuildingData()!;
            int cost = row.GetDestructCost(x, y), kind = row.GetDestructCostType();
            if (row.isBigDestruct || !Game.CheckStudyPoint(cost, kind) || !People.Exists(person => HumanSystem.GetStatus(person, row.GetDestructClearType(), 0, true) >= row.GetDestructClearBorder(x, y)))
                continue;
            Game.SubStudyPoint(cost, kind);
            AreaGroupSystem.AddDestructObstacleCount(GroupOf(obstacle), 1);
            TownPlan.Clear(obstacle);
            town.Wait(RemovalSeconds);
            if (++removed == RemovalsAtOnce)
                return;
        }

        static int GroupOf(Entity thing) => GroupAreaData.GetGroupNumber(thing.cell.xi, thing.cell.yi);
    }

    bool CanPay(int[] points)
    {
        for (int kind = 0; kind < points.Length; kind++)
            if (!Game.CheckStudyPoint(points[kind], kind))
                return false;
        return true;
    }

    bool IsLeftOver(int[] points)
    {
        for (int kind = 0; kind < points.Length; kind++)
            if (points[kind] > 0 && Game.GetStudyPoint(kind) - points[kind] < Game.GetStudyPointMax(kind) * FullPercent / 100)
                return false;
        return true;
    }

    void Pay(int[] points)
    {
        for (int kind = 0; kind < points.Length; kind++)
            if (points[kind] > 0)
                Game.SubStudyPoint(points[kind], kind);
    }
}
