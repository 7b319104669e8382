namespace Town;

/// <summary>Brings visitors into the town: booked arrivals appear one by one at the town's ports.</summary>
public partial class TourismSystem : BaseSystem, IInitSystem, IUpdateSystem, IPausable
{
    // The first application version whose saves hold the number of arrivals as a whole number.
    const int LongListVersion = 157;

    const int SavedValues = 5;
    const int PopFrames = 30;
    const int ArrivalEvent = 98;
    const int MoneyRankMax = 10;

    /// <summary>What visitors of an event town say when they appear, by the town of the event.</summary>
    static readonly long[] NET_TOWN_APPER_HUMAN_FUKIDASHI_FLAGS =
    [
        FukidashiData.FLAG_EDO_APPER_COMMENT, FukidashiData.FLAG_EDO_APPER_COMMENT, FukidashiData.FLAG_EDO_APPER_COMMENT,
        FukidashiData.FLAG_SCHOOL_APPER_COMMENT, FukidashiData.FLAG_EDO_APPER_COMMENT, FukidashiData.FLAG_PRIMITIVE_APPER_COMMENT,
    ];

    List<TouristArrival> tourCustomer_ = [];

    public IReadOnlyList<TouristArrival> Arrivals => tourCustomer_;

    public void Init(World world)
    {
        if (!world.isLoaded)
            tourCustomer_ = [];
    }

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    public void Update(int frameCount) => UpdateTourismCustomer();

    /// <summary>Lets those appear whose time has come.</summary>
    public void UpdateTourismCustomer()
    {
        for (int i = 0; i < tourCustomer_.Count;)
        {
            var arrival = tourCustomer_[i];
            if (--arrival.Wait >= 1)
            {
                i++;
                continue;
            }
            tourCustomer_.RemoveAt(i);
            Appear(arrival);
        }
    }

    static void Appear(TouristArrival arrival)
    {
        int x = arrival.Place?.x ?? arrival.Xi, y = arrival.Place?.y ?? arrival.Yi;
        if (MapSystem.GetMapChipBuild(x, y) is not { hasBuilding: true, hasMapChip: true } building || !Receives(building.mapChip.GetData()))
            return;
        var map = World.world.map!;
        var entrance = MapSystem.GetEntrancePos(building, false);
        if (!HasRoadBeside(map, entrance))
            return;
        var person = World.world.CreateHuman(arrival.CharaId, entrance.x * map.stepX, 0, entrance.y * map.stepZ,
            Math.Max(0, MapSystem.GetEntranceDir(building)), false, false, -1);
        if (arrival.EventId == TouristArrival.NoEvent)
            person.AddModifyAnimation(ModifyAnimationComponent.Type.Pop, 0, 0, 0, 1, 0, 0, 0, PopFrames, 0, false);
        var human = person.human;
        human.myHouse = new(building.cell.xi, building.cell.yi);
        human.On(HumanSystem.FLAG_TOURISM);

        var resident = arrival.Resident;
        if (TownView.IsNetMode())
        {
            Greet(human, MapSystem.GetMapChipBuild(entrance.x, entrance.y));
            if (resident is { } guest)
                person.AddOwnerPlayer(guest.friendId ?? "", guest.name ?? "", guest.area);
            else if (NetTownSystem.GetHumanList().Find(own => own.human.dataId == arrival.CharaId) is { } self)
                resident = apdat_.CreateActiveChara(self, true);
        }
        if (resident is { } record)
            Equip(person, record);
        else
            GiveMoney(person, Data.levelUpTableData[Math.Clamp(human.GetChara().charaRank_ - 1, 0, MoneyRankMax)].tourismMoney);
        apdat_.FirstExecuteEvent(ArrivalEvent, true, x, y);
    }

    static bool Receives(MapChipData chip) =>
        chip.type == MapChipData.TYPE_TOURISM_PORTS
        || TownView.IsNetMode() && chip.getEventMapBuilData() is { effectCategory: EventMapBuildingData.EFFECT_CATEGORY_PORT or EventMapBuildingData.EFFECT_CATEGORY_VISIT };

    static bool HasRoadBeside(MapComponent map, (int x, int y) cell)
    {
        foreach (int dir in Direction.DIRECTIONS)
            if (MapSystem.GetNeighborMapChip(map, cell.x, cell.y, dir) is { hasMapChip: true } chip && chip.IsAlive() && chip.mapChip.GetData().IsRoad)
                return true;
        return false;
    }

    static void Greet(HumanComponent human, Entity? chip)
    {
        if (chip is not { hasMapChip: true } || chip.mapChip.GetData().getEventMapBuilData() is not { effectType: EventMapBuildingData.EFFECT_TYPE_ADD_MEMBER })
            return;
        human.On(HumanSystem.FLAG_NET_TOURISM_APPER);
        int town = NetTownSystem.nowEvent?.playTown ?? EventMapData.PLAY_TOWN_NORMAL;
        if (chip.mapChip.GetData().hasBuildingData())
            human.AddCommandFukidashi(FukidashiData.GetRandomFukidashiId(NET_TOWN_APPER_HUMAN_FUKIDASHI_FLAGS[town]), 20, true);
    }

    static void Equip(Entity person, GameNetwork.activeChara_t record)
    {
        var human = person.human;
        var set = person.parameter;
        set[Param.Job].Set(record.job);
        set[Param.EnergyMax].Set(record.energyMax);
        set[Param.Energy].SetMaxValue(record.energyMax, false);
        set[Param.Energy].Set(record.energyMax);
        set[Param.IQ].Set(record.iQ);
        set[Param.Lean].Set(record.lean);
        set[Param.Charm].Set(record.charm);
        set[Param.Talent].Set(record.talent);
        set[Param.MoveSpeed].Set(record.moveSpeed);
        if (human.Check(HumanSystem.FLAG_NET_TOURISM_APPER))
            return;
        if (record.animalId != -1 && Lib.Random(2) == 0)
        {
            human.animalPet = World.world.CreateAnimal(record.animalId, person.position.x, person.position.y, person.position.z, Direction.UP, person);
            human.animalDataId = record.animalId;
        }
        human.haveVehicle = [.. record.vehicleList ?? []];
        GiveMoney(person, record.pocketMoney);
    }

    static void GiveMoney(Entity person, int money)
    {
        var purse = person.parameter[Param.PocketMoney];
        purse.SetMaxValue(money, false);
        purse.Set(money);
    }

    public override void SerializeExtra(OutputStream stream)
    {
        if (IsShortList())
            StreamUtil.WriteByte(stream, tourCustomer_.Count);
        else
            StreamUtil.WriteInt(stream, tourCustomer_.Count);
        foreach (var arrival in tourCustomer_)
        {
            StreamUtil.WriteByte(stream, SavedValues);
            foreach (int value in (ReadOnlySpan<int>)[arrival.CharaId, arrival.Wait, arrival.Xi, arrival.Yi, arrival.EventId])
                StreamUtil.WriteShort(stream, value);
        }
    }

    public override void DeserializeExtra(InputStream stream)
    {
        int count = IsShortList() ? StreamUtil.ReadByte(stream) & 0xFF : StreamUtil.ReadInt(stream);
        tourCustomer_ = [.. SaveCount.ReadArray(stream, count, 1, static stream =>
        {
            int[] values = SaveCount.ReadArray(stream, StreamUtil.ReadByte(stream), 2, static stream => (int)StreamUtil.ReadShort(stream));
            return values.Length >= SavedValues
                ? new TouristArrival(values[0], values[1], values[2], values[3], values[4])
                : throw new InvalidDataException($"a tourist of {values.Length} values");
        })];
    }

    static bool IsShortList() => !apdat_.IsSavedSince(LongListVersion);
}
