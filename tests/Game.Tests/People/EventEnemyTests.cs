namespace Town.Tests;

public sealed class EventEnemyTests : IDisposable
{
    const int Den = VisitTown.Park;

    readonly VisitTown town_ = new();
    readonly EventEnemySystem enemies_;
    readonly EventMapObstructData kind_ = new() { type = EventMapObstructData.TYPE_MOVE_FIXED, power1 = 3, power2 = 40, happenBuild = Den };

    public EventEnemyTests()
    {
        Town.Data.eventMapSettingData = RuleState.Rows([.. Enumerable.Range(0, 6).Select(_ => new EventMapSettingData { happenRate = 10 })]);
        Town.Data.eventMapObstructData = RuleState.Rows(kind_);
        Town.Data.vehicleData = RuleState.Rows(new VehicleData { addMoveArea = 24 });
        Town.Data.mapChipData[Den].type = MapChipData.TYPE_OBSTACLE;
        World.world.AddSystem(new CellSystem()).AddSystem(new EventEnemySystem()).AddSystem(new NetTownSystem());
        enemies_ = World.world.GetSystem<EventEnemySystem>();
        int count = 0;
        World.world.Init(ref count);
        NetTownSystem.ResetNetBonusPoint();
        town_.Pave(3);
        Play(EventMapData.PLAY_TOWN_EDO);
    }

    public void Dispose()
    {
        GameForm.gameMode_ = GameForm.MODE_NORMAL;
        NetTownSystem.nowEvent = null;
        GameNetwork.evMapData = null;
        town_.Dispose();
    }

    static void Play(int town)
    {
        GameForm.gameMode_ = GameForm.MODE_NET_TOWN;
        NetTownSystem.nowEvent = new EventMapData { playTown = town };
    }

    Entity Enemy()
    {
        town_.Build(Den, 2, 2);
        var enemy = EventEnemySystem.CreateEnemy(0, 2, 2, onRoad: true)!;
        World.world.GetSystem<CellSystem>().Update(0);
        return enemy;
    }

    Entity Meet(Entity enemy, int id, int energy = 100)
    {
        var person = HumanSystem.CreateHuman(id, enemy.cell.xi, enemy.cell.yi, true)!;
        (person.position.x, person.position.z) = (enemy.position.x, enemy.position.z);
        person.parameter[Param.Energy].SetMaxValue(1000, false);
        person.parameter[Param.Energy].Set(energy);
        HumanSystem.SearchAndCollision(person);
        return person;
    }

    [Fact]
    public void AnEnemyOfStrengthThreeGoesHomeAfterThreeContacts()
    {
        var enemy = Enemy();
        for (int contact = 1; contact <= 3; contact++)
        {
            Assert.NotEqual(EventEnemySystem.STATE_RETURN, enemy.eventEnemy.state);
            var beaten = Meet(enemy, contact);
            Assert.Equal((HumanSystem.STATE_DAMAGE, HumanSystem.SCR_REMOVE), (beaten.human.state, beaten.human.scripts[^1][0]));
            enemies_.Update(0);
        }
        Assert.Equal(EventEnemySystem.STATE_RETURN, enemy.eventEnemy.state);
        Assert.NotEqual(HumanSystem.STATE_DAMAGE, Meet(enemy, 4).human.state);
        VisitTown.Run(60);
        Assert.True(enemy.isDestroyed);
        Assert.Equal(0, EventEnemySystem.GeteventEnemyCount());
    }

    /// <summary>In the fantasy town a resident strikes; who doesn't win leaves.</summary>
    [Theory]
    [InlineData(30, false, 1, 15)]
    [InlineData(150, false, 2, 75)]
    [InlineData(400, false, 5, 200)]
    [InlineData(30, true, 3, 15)]
    public void AStrikeTakesHalfOfTheEnergy(int energy, bool rides, int hit, int left)
    {
        Play(EventMapData.PLAY_TOWN_FANTASY);
        var enemy = Enemy();
        kind_.power1 = hit + 1;
        var person = HumanSystem.CreateHuman(1, enemy.cell.xi, enemy.cell.yi, true)!;
        (person.position.x, person.position.z) = (enemy.position.x, enemy.position.z);
        person.parameter[Param.Energy].SetMaxValue(1000, false);
        person.parameter[Param.Energy].Set(energy);
        person.human.state = rides ? HumanSystem.STATE_VEHICLE : HumanSystem.STATE_NORMAL;
        HumanSystem.SearchAndCollision(person);
        Assert.Equal((hit, left, HumanSystem.STATE_DAMAGE), (enemy.eventEnemy.collisionCount_, person.parameter[Param.Energy].value, person.human.state));

        var second = Meet(enemy, 2, 60);
        Assert.Equal([HumanSystem.SCR_FUKIDASHI, HumanSystem.SCR_MOTION], second.human.scripts.Select(command => command[0]));
        Assert.Equal(40, NetTownSystem.GetNetBonusPoint());
        Assert.NotEqual(HumanSystem.STATE_DAMAGE, second.human.state);
        VisitTown.Run(8);
        Assert.True(enemy.isDestroyed);
    }

    [Fact]
    public void ATrapHoldsABeastUntilItHasHadEnough()
    {
        Play(EventMapData.PLAY_TOWN_PRIMITIVE);
        Town.Data.eventMapBuildingData = RuleState.Rows(new EventMapBuildingData { effectType = EventMapBuildingData.EFFECT_TYPE_BEAST_TRAP });
        foreach (var chip in Town.Data.mapChipData)
            if (chip != null)
                chip.netExDataId = -1;
        Town.Data.mapChipData[VisitTown.Shop].netExDataId = 0;
        var enemy = Enemy();
        var trap = town_.Build(VisitTown.Shop, enemy.cell.xi, enemy.cell.yi);
        trap.parameter[Param.LandPrices].SetMaxValue(1000, false);
        trap.parameter[Param.LandPrices].Set(80);
        enemy.eventEnemy.scripts.Clear();
        enemy.eventEnemy.state = EventEnemySystem.STATE_WAIT;
        enemies_.Update(0);
        Assert.Equal((EventEnemySystem.STATE_TRAP, 2), (enemy.eventEnemy.state, enemy.eventEnemy.actionCount_));
        Assert.NotEqual(HumanSystem.STATE_DAMAGE, Meet(enemy, 1).human.state);
        for (int step = 0; step < 8; step++)
            enemies_.Update(0);
        Assert.Equal(EventEnemySystem.STATE_TRAP, enemy.eventEnemy.state);
        enemies_.Update(0);
        Assert.Equal(EventEnemySystem.STATE_RETURN, enemy.eventEnemy.state);
    }

    /// <summary>Strollers stay on the roads and are home again after eleven walks.</summary>
    [Fact]
    public void AStrollerWalksAboutAndGoesHome()
    {
        kind_.type = EventMapObstructData.TYPE_MOVE_STROLL;
        var enemy = Enemy();
        var seen = new HashSet<int>();
        for (int step = 0; step < 20_000 && !enemy.isDestroyed; step++)
        {
            VisitTown.Run(1);
            if (!enemy.isDestroyed)
                seen.Add(enemy.cell.xi);
        }
        Assert.True(enemy.isDestroyed);
        Assert.True(seen.Count > 3);
    }

    [Theory]
    [InlineData(EventMapData.PLAY_TOWN_NORMAL, 0)]
    [InlineData(EventMapData.PLAY_TOWN_EDO, 6)]
    public void EnemiesComeOutOfObstaclesOfTheirTown(int town, int expected)
    {
        Play(town);
        (kind_.playTown, kind_.type) = (town, EventMapObstructData.TYPE_MOVE_STROLL);
        GameNetwork.evMapData = new() { maximum = 1 };
        NetTownSystem.SetAreaRect();
        var den = town_.Build(Den, 2, 2);
        for (int burst = 0; burst < 30 && den.building.enemy.Count < expected; burst++)
            BuildingSystem.HappenEventEnemy(1, force: true, onRoad: true);
        Assert.Equal(expected, EventEnemySystem.GeteventEnemyCount());
        for (int burst = 0; burst < 60; burst++)
            BuildingSystem.HappenEventEnemy(6, force: true, onRoad: true);
        Assert.Equal(expected == 0 ? 0 : Define.NET_TOWN_OBSTRUCT_LIMIT, EventEnemySystem.GeteventEnemyCount());
        enemies_.Reset();
        Assert.Equal(0, EventEnemySystem.GeteventEnemyCount());
    }
}
