namespace Town;

/// <summary>Who comes, when, and to which port.</summary>
public partial class TourismSystem
{
    const int LeastGroup = 3, LargestGroup = 50, LargestProjectGroup = 150;
    const int Faces = 5;
    const int NobodyComesEvent = 112;

    /// <summary>Books the visitors of a season. False when nobody comes.</summary>
    public bool CreateTourismCustomer(bool rush)
    {
        var ports = new List<Entity>();
        var kinds = new HashSet<int>();
        long price = 0;
        int priced = 0, attraction = 0;
        foreach (var building in BuildingSystem.GetBuildingList())
        {
            var chip = building.mapChip.GetData();
            kinds.Add(chip.id);
            if (chip.type is not (MapChipData.TYPE_OBSTACLE or MapChipData.TYPE_PLANT) && chip.hasBuildingData())
            {
                price += building.parameter[Param.LandPrices].value;
                priced++;
            }
            if (chip.type != MapChipData.TYPE_TOURISM_PORTS || building.hasConstruction || !LandParameterSystem.CheckConnectedRoad(building))
                continue;
            ports.Add(building);
            attraction += building.parameter[Param.Popularity].value;
        }
        if (ports.Count == 0 || attraction <= 0)
            return false;

        int rank = apdat_.GetSaveI(AppData.SAVEI_TOWN_RANK);
        var guests = new List<int>();
        foreach (var chara in Data.charaData)
            if (chara != null && chara.Check(CharaData.FLAG_TOURISM) && chara.touristState_ != CharaData.TOURIST_NG && chara.tourismCondRank <= rank
                && kinds.Contains(chara.tourismCondBuilding) && chara.tourismCondPrice <= price / Math.Max(1, priced))
                guests.Add(chara.id);
        if (guests.Count == 0)
            return false;

        int most = LargestGroup + SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_TOURISM_MAX);
        int count = Math.Clamp(AppData.Random(3) + attraction / 15 + 1, LeastGroup, most);
        int project = TownEventSystem.GetTownEventEffect(TownEventData.TOWN_EV_EFF_TOURISM);
        if (project > 0)
            count = Math.Min(count + project, LargestProjectGroup);
        Lib.Shuffle(guests);
        var drawn = new List<int>(count);
        for (int i = 0; i < count; i++)
            drawn.Add(guests[AppData.Random(Math.Min(guests.Count, Faces))]);
        _CreateTourismCustomer(ports, drawn, TouristArrival.NoEvent, null);
        apdat_.Push(SubForm.MakeTourEvent(0, drawn));
        return true;
    }

    /// <summary>Books visitors of a net town.</summary>
    public bool AppearTourismCustomer(int evnetSetting, Vector2D<int>? apperPos, int wait)
    {
        if (!TownView.IsNetMode())
            return false;
        var ports = new List<Entity>();
        foreach (var building in BuildingSystem.GetBuildingList())
            if (IsPort(building, evnetSetting) && !building.hasConstruction && LandParameterSystem.CheckConnectedRoad(building))
                ports.Add(building);
        if (ports.Count == 0)
        {
            apdat_.ExecEvent(NobodyComesEvent);
            return false;
        }
        if (evnetSetting != 0 && apperPos == null && NetTownSystem.nowEvent is { isBattleEvent: true })
        {
            foreach (var port in ports)
                LotCreateTourismCustomer(port);
            return true;
        }
        if (ports.FindAll(IsInView) is { Count: > 0 } seen)
            ports = seen;
        if (evnetSetting == 0 && ports.Sum(static port => port.parameter[Param.Popularity].value) < 1)
            return false;
        return LotCreateTourismCustomer(ports, apperPos, wait);
    }

    static bool IsPort(Entity building, int evnetSetting) => evnetSetting != 0
        ? building.mapChip.GetData().getEventMapBuilData() is { effectCategory: EventMapBuildingData.EFFECT_CATEGORY_PORT }
        : building.mapChip.GetData().type == MapChipData.TYPE_TOURISM_PORTS && NetTownSystem.IsSelfArea(building.cell.xi, building.cell.yi);

    /// <summary>Visitors prefer ports that the player sees.</summary>
    static bool IsInView(Entity port)
    {
        if (apdat_.frmGame_ is not { } form || port.parameter[Param.Popularity].value <= 0)
            return false;
        var map = World.world.map!;
        int[] first = apdat_.GetCellLocation(form.camX_, form.camY_, map.stepX, map.stepZ / 2);
        int x = port.cell.xi - first[0], y = port.cell.yi - first[1];
        return x >= 0 && x <= view_.GetGameHeight() / (map.stepZ / 2) && y >= 0 && y <= view_.GetGameWidth() / map.sizeW;
    }

    /// <summary>Residents of other players come as often as the player's own.</summary>
    public bool LotCreateTourismCustomer(List<Entity> list, Vector2D<int>? apperPos, int wait)
    {
        int eventId = NetTownSystem.nowEvent?.id ?? 0;
        if (DrawFriend() is { } guest)
            _CreateTourismCustomer(list, guest, eventId, 1, apperPos, wait);
        else if (DrawOwn() is { } own)
            _CreateTourismCustomer(list, [own.human.dataId], eventId, apperPos);
        else
            return false;
        return true;
    }

    public bool LotCreateTourismCustomer(Entity buil)
    {
        int eventId = NetTownSystem.nowEvent?.id ?? 0;
        int wait = tourCustomer_.Count + 1;
        if (DrawFriend() is { } guest)
            _CreateTourismCustomer(buil, guest, eventId, 1, null, wait);
        else if (DrawOwn() is { } own)
            _CreateTourismCustomer(buil, own.human.dataId, eventId, 1, null, wait);
        else
            return false;
        return true;
    }

    static GameNetwork.activeChara_t? DrawFriend()
    {
        var friends = NetTownSystem.GetActiveCharacterList();
        return AppData.Random(2) == 0 && friends.Count > 0 ? friends[AppData.Random(friends.Count)] : null;
    }

    static Entity? DrawOwn() => NetTownSystem.GetHumanList() is { Count: > 0 } own ? own[AppData.Random(own.Count)] : null;

    public void _CreateTourismCustomer(List<Entity> buils, GameNetwork.activeChara_t netdata, int evDataId, int charaNum, Vector2D<int>? apperPos, int wait)
    {
        var ports = Weigh(buils);
        for (int i = 0; i < charaNum; i++)
            if (Lib.GetLottayArray(ports, 0) is [_, var xi, var yi])
                tourCustomer_.Add(new(netdata.charaId, wait + i, xi, yi, evDataId, apperPos, netdata));
    }

    public void _CreateTourismCustomer(List<Entity> buils, List<int> charaIds, int evDataId, Vector2D<int>? apperPos)
    {
        var ports = Weigh(buils);
        for (int i = 0; i < charaIds.Count; i++)
            if (Lib.GetLottayArray(ports, 0) is [_, var xi, var yi])
                tourCustomer_.Add(new(charaIds[i], 10 * i - AppData.Random(3) + 5, xi, yi, evDataId, apperPos));
    }

    public void _CreateTourismCustomer(Entity buil, GameNetwork.activeChara_t netdata, int evDataId, int charaNum, Vector2D<int>? apperPos, int wait) =>
        tourCustomer_.Add(new(netdata.charaId, wait, buil.cell.xi, buil.cell.yi, evDataId, null, netdata));

    public void _CreateTourismCustomer(Entity buil, int charaid, int evDataId, int charaNum, Vector2D<int>? apperPos, int wait) =>
        tourCustomer_.Add(new(charaid, wait, buil.cell.xi, buil.cell.yi, evDataId));

    static List<int[]> Weigh(List<Entity> ports) =>
        ports.ConvertAll(static port => (int[])[port.parameter[Param.Popularity].value, port.cell.xi, port.cell.yi]);
}
