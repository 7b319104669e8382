namespace Town.Tests;

/// <summary>A street with houses, shops and an office, and people who go there.</summary>
sealed class VisitTown : IDisposable
{
    public const int House = 20, Shop = 22, Office = 23, Park = 24, Port = 25;
    public const int Worker = 0, Pupil = 1;

    readonly TownGround ground_ = new([.. Enumerable.Repeat("............", 8)]);

    public VisitTown()
    {
        var chips = Town.Data.mapChipData;
        chips[TownGround.Pavement].movementCost = 1;
        chips[TownGround.Pavement].moveSpeed = 100;
        (int Chip, int Type)[] kinds =
        [
            (House, MapChipData.TYPE_HOUSE), (Shop, MapChipData.TYPE_BUILDING), (Office, MapChipData.TYPE_OFFICE),
            (Park, MapChipData.TYPE_BUILDING), (Port, MapChipData.TYPE_TOURISM_PORTS),
        ];
        for (int i = 0; i < kinds.Length; i++)
            chips[kinds[i].Chip] = new()
            {
                name = $"建物{i}",
                type = kinds[i].Type,
                category = MapChipData.CATEGORY_BUILDING,
                dataId = i,
                sizeWidth = 1,
                sizeHeight = 1,
                movementCost = 1,
                moveSpeed = 100,
                level_ = 1,
            };
        RuleState.Rows(chips);
        Town.Data.buildingData = RuleState.Rows(
            new BuildingData { goodLive = 50, treasureId = -1, discoverId = -1 },
            Place(BuildingData.ACTION_TYPE_NORMAL), Place(BuildingData.ACTION_TYPE_NORMAL), Place(BuildingData.ACTION_TYPE_CHAT), Place(BuildingData.ACTION_TYPE_NONE));
        Town.Data.charaRankData = RuleState.Rows(new CharaRankData { parameter = [999, 999, 999, 999, 999, 999, 99, 9999, 8] });
        Town.Data.jobData = RuleState.Rows(
            new JobData { param = [100, 100, 100, 100, 100], salary = 40, salaryMax = 40, level_ = 1 },
            new JobData { param = [100, 100, 100, 100, 100], flag_ = JobData.FLAG_STUDENT, level_ = 1 });
        Town.Data.eventData = [.. Enumerable.Range(0, 120).Select(id => GameFixture.Event(id))];
        Town.Data.levelUpTableData = [.. Enumerable.Range(0, 100).Select(level => new LevelUpTableData { buildingLevel = 100 * (level + 1), tourismMoney = 300 })];
        Town.Data.charaData = RuleState.Rows([.. Enumerable.Range(0, 12).Select(Person)]);
        Game.SetSaveI(AppData.SAVEI_TOWN_CAPACITY, 100);
        Game.SetSaveI(AppData.SAVEI_HAPPENING_CHARA, -1);
        Game.frmGame_ = new GameForm(GameForm.MODE_NORMAL, false);
        PopUpSystem.stackDataList_.Clear();
        World.world.AddSystem(new HumanSystem()).AddSystem(new BuildingSystem()).AddSystem(new TourismSystem()).AddSystem(new PathFindingSystem())
            .AddSystem(new MoveSystem()).AddSystem(new QueueSystem()).AddSystem(new EffectSystem());
        int count = 0;
        World.world.Init(ref count);

        static BuildingData Place(int action) => new()
        {
            actionType = action,
            productionType = BuildingData.PRODUCTION_TYPE_IN_DOOR,
            useTime = 30,
            useTimeMax = 30,
            targetAge = BuildingData.TARGET_AGE_ALL,
            targetGender = BuildingData.TARGET_GENDER_ALL,
            treasureId = -1,
            discoverId = -1,
            visitMax = 50,
            levelupVisit = 2,
        };
    }

    public AppData Game => ground_.State.Game;
    public RuleState State => ground_.State;
    public QueueSystem Queues => World.world.GetSystem<QueueSystem>();

    /// <summary>Men have even numbers, women odd ones; all are grown up.</summary>
    static CharaData Person(int id) => new()
    {
        gender = id % 2,
        baseAge = CharaData.AGE_ADULT,
        evolution_ = -1,
        state_ = BaseData.STATE_FOUND,
        moveInCond = [9, 999, 999],
        dreamPlace = [],
        dreamFinishPlace_ = [],
        param = [100, 50, 50, 10, 10, 100, 30, 500, 2],
        EnergyMax_ = 100,
        IQ_ = 50,
        Lean_ = 50,
        Charm_ = 10,
        Talent_ = 10,
        MoveSpeed_ = 100,
        ActArea_ = 30,
        VehicleKeep_ = 2,
    };

    public void Dispose()
    {
        PopUpSystem.stackDataList_.Clear();
        ground_.Dispose();
    }

    public Entity Build(int chip, int x, int y)
    {
        var entity = ground_.Place(chip, x, y, 1, 1).AddPosition(x * 24, 0, y * 24, null);
        if (chip >= House)
            entity.AddBuilding().AddParameter(Param.CreateBuildingParamSet(chip));
        World.world.Send(EventType.PlaceMapChips, new List<Entity> { entity });
        return entity;
    }

    /// <summary>Paves a whole row of the map.</summary>
    public void Pave(int y)
    {
        for (int x = 0; x < ground_.Map.width; x++)
            ground_.SetGround(x, y, TownGround.Pavement);
    }

    public Entity Resident(int id, int x, int y)
    {
        var person = HumanSystem.CreateHuman(id, x, y, true)!;
        person.human.state = HumanSystem.STATE_HOME;
        return person;
    }

    /// <summary>Puts a person at a building's entrance, first in line.</summary>
    public static void Queue(Entity person, Entity building)
    {
        person.position.x = building.position.x;
        person.position.z = building.position.z;
        (person.cell.xi, person.cell.yi) = (building.cell.xi, building.cell.yi);
        person.human.state = HumanSystem.STATE_NORMAL;
        person.AddQueue(building.mapChip.dataId, QueueSystem.QUEUETYPE_VISIT, building.cell.xi, building.cell.yi, 2000, -1, -1, false);
    }

    /// <summary>The gains that are on their way.</summary>
    public static List<TownEffectPoint> Points() =>
        [.. World.world.GetSubSet(Filter.And(ComponentType.Effect)).entities.SelectMany(effect => effect.effect.townEffectPoint)];

    public static void Run(int steps)
    {
        for (; steps > 0; steps--)
            World.world.Update(0);
    }
}
