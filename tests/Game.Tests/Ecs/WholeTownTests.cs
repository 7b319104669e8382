/*
 * Plays the shipped home town and checks that people, money and saves hold together over long
 * stretches. The constructor starts a new game and its world; then Live makes one step, LiveUntil
 * repeats it until a condition holds, and Reload saves, loads and starts the systems again. The
 * world, the pop-up list and the form manager are static, so Dispose clears them for the next
 * test. After Reload a test must look people up again by human.dataId, since the entities it held
 * belong to the old world.
 */
namespace Town.Tests;

/// <summary>The town as the player gets it, with all its systems at work and without a window.</summary>
public sealed class WholeTownTests : IDisposable
{
    /// <summary>
    /// Live adds 50 ms a step, so a month takes 240,000 ms on the host's clock.
    /// </summary>
    const int StepsPerMonth = 4800;
    const int House = 40, OpenPlot = 200, RiceBalls = 205, Office = 207;

    readonly GameFixture fixture_ = new();
    readonly GameForm form_;

    public WholeTownTests()
    {
        ShippedContent.LoadTables();
        Game.InitGameData();
        ShippedContent.AddHomeMap(fixture_.Host);
        Game.NewGame(0, true);
        Game.SetSaveS(AppData.SAVES_NAME, "みどり町");
        Game.frmGame_ = form_ = new(GameForm.MODE_NORMAL, false)
        {
            apdat_ = Game,
            canvas_ = Canvas.GetInstance(),
            formMan_ = FormManager.GetInstance(),
            view_ = GameView.GetInstance(),
            pad_ = GamePad.GetInstance(),
        };
        PopUpSystem.stackDataList_.Clear();
        World.ResetWorld();
        World.world.AddSystems(Systems.CreateSystems());
        World.world.CreateMap(128, 128, MapSystem.SIZE_W, MapSystem.SIZE_H, MapSystem.STEP_X, MapSystem.STEP_Y, null);
        int count = 0;
        World.world.Init(ref count);
    }

    AppData Game => fixture_.Game;

    public void Dispose()
    {
        PopUpSystem.stackDataList_.Clear();
        World.ResetWorld();
        FormManager.ResetForTests();
        fixture_.Dispose();
    }

    byte[] Save()
    {
        Game.SyncSaveGame();
        return RecordStore.ReadRecord(AppData.RS_SYSTEM, AppData.RSSYS_SAVE1)!;
    }

    [Fact]
    public void WhoIsRidingWhenTheTownIsSavedArrivesAfterwards()
    {
        const int scooter = 5;
        foreach (var person in HumanSystem.GetHumanList())
            person.human.haveVehicle.Add(scooter);
        LiveUntil(() => HumanSystem.GetHumanList().Exists(person => person.human.state == HumanSystem.STATE_VEHICLE), "nobody rides");
        // The id is kept instead of the entity, because it still finds the same person after
        // Reload.
        int rider = HumanSystem.GetHumanList().Find(person => person.human.state == HumanSystem.STATE_VEHICLE)!.human.dataId;

        Reload();

        var restored = HumanSystem.GetHumanList().Find(person => person.human.dataId == rider)!;
        // Person and vehicle refer to each other, and the way there and back must lead to the same
        // restored person, not to a second copy.
        Assert.Same(restored, restored.human.vehicle!.vehicle.rider);
        LiveUntil(() => restored.hasQueue, "the rider arrives nowhere");
        Assert.Equal((0f, 0f, null), (restored.position.drawOffsetX, restored.position.drawOffsetZ, restored.position.parent));
        LiveUntil(() => restored.human.state == HumanSystem.STATE_HOME, "the rider does not come home");
    }

    [Fact]
    public void ATownThatHasLivedForMonthsIsTheSameAfterASave()
    {
        // These 10,600 steps pass two ends of month and go 1,000 steps into the next one, so the
        // town isn't saved right at a change.
        for (int step = 0; step < (2 * StepsPerMonth) + 1000; step++)
            Live();
        Assert.Equal(2, Game.GetMonth());
        int people = HumanSystem.GetHumanList().Count, entities = World.world.entityManager.entitiesCount;
        Assert.InRange(people, 2, 100);
        // Most of the land is still closed: much of the town refers to ground that isn't saved.
        byte[] saved = Save(), whole = GameFixture.ReadTown();
        // The spreads copy the arrays, so loading can't change the expected values along with the
        // actual ones.
        int[] town = [.. Game.save_!.ints!], system = [.. Game.sysSave_.ints!];
        long[] townLongs = [.. Game.save_.lngs!], systemLongs = [.. Game.sysSave_.lngs!];

        Game.LoadGame(saved);

        Assert.Equal(town, Game.save_!.ints);
        Assert.Equal(townLongs, Game.save_.lngs);
        Assert.Equal(system, Game.sysSave_.ints);
        Assert.Equal(systemLongs, Game.sysSave_.lngs);
        Assert.Equal(people, HumanSystem.GetHumanList().Count);
        Assert.True(World.world.entityManager.entitiesCount < entities);
        // Saving the loaded town must give the same bytes as before, which also catches a loss
        // that the counts above would miss.
        Save();
        Assert.Equal(whole, GameFixture.ReadTown());
    }

    void Live()
    {
        // Time is moved by hand, so months pass without waiting. The clock goes first, and the
        // form and the world then run at the new time.
        fixture_.Host.Clock.UtcMilliseconds += 50;
        form_.ProgressTime(Game.GetAddTime(), 0);
        World.world.Update(0);
    }

    /// <summary>Ends the program and continues the town.</summary>
    void Reload()
    {
        // Init follows the load, as it follows the setup in the constructor, before the town takes
        // another step.
        Game.LoadGame(Save());
        int count = 0;
        World.world.Init(ref count);
    }

    /// <summary>Buys a building for the first free lot whose door opens onto a road, or finds it there.</summary>
    static (int X, int Y) Build(int id, bool standing = false)
    {
        var chip = Town.Data.mapChipData[id];
        // Both loops stop at 126, because the map is 128 cells wide and high and the lookup of y +
        // 1 has to stay on it. PlaceChip stands last in the condition because it changes the map:
        // it is tried only on open land above a road, and when it refuses, the search goes on.
        for (int y = 0; y < 127; y++)
            for (int x = 0; x < 127; x++)
                if (MapSystem.GetMapChipBuild(x, y + 1)!.mapChip.data.IsRoad && MapSystem.GetMapChipBuild(x, y)!.mapChip.data.type == MapChipData.TYPE_LAND
                    && ChipPlaceSystem.PlaceChip(x, y, Direction.DOWN, chip, CellUtil.GetRange(x, y, 1, 1, Direction.DOWN), !standing, standing, true, -1, -1, false,
                        standing ? ChipPlaceSystem.CONSUME_TYPE_NONE : ChipPlaceSystem.CONSUME_TYPE_NORMAL))
                    return (x, y);
        throw new InvalidOperationException($"no lot for {chip.name}");
    }

    /// <summary>
    /// Adds up in long, so that many int profits can't overflow the total.
    /// </summary>
    static long Sales() => BuildingSystem.GetBuildingList().Sum(building => (long)building.parameter[Param.MonthlyProfit].value);

    /// <summary>Lives on until something has happened. The town's money changes by what the shops sell, but for the costs of a month.</summary>
    void LiveUntil(Func<bool> happened, string what)
    {
        // The condition is asked before each step, so nothing moves if it already holds. The limit
        // of three months is 14,400 steps; past that the test fails with the text in what.
        for (int step = 0; !happened(); step++)
        {
            Assert.True(step < 3 * StepsPerMonth, what);
            long money = Game.GetMoney(), sales = Sales();
            int month = Game.GetMonth();
            Live();
            // A step that changes the month also moves money by its costs, so the two differences
            // are compared only within a month: sales of 30 must raise the money by 30.
            if (month == Game.GetMonth())
                Assert.Equal(Sales() - sales, Game.GetMoney() - money);
        }
    }

    [Fact]
    public void ANewcomerMovesInShopsAndComesHomeAndGoesOnAfterASave()
    {
        Game.AddMoney(500, true);
        var (left, top) = Build(RiceBalls);
        var paved = MapSystem.GetMapChipBuild(left, top + 1)!;
        (int X, int Y)[] sites = [(left, top), Build(OpenPlot), Build(Office)];
        Assert.True(paved.mapChip.data.IsRoad && Game.GetMoney() < 550);

        var (plotX, plotY) = sites[1];
        LiveUntil(() => HumanSystem.GetHouseOwner(plotX, plotY) != null, "nobody moves in");
        Assert.Equal([RiceBalls, Office], new[] { sites[0], sites[2] }.Select(site => MapSystem.GetMapChipBuild(site.X, site.Y)!.mapChip.dataId));
        var newcomer = HumanSystem.GetHouseOwner(plotX, plotY)!;
        Assert.NotNull(HumanSystem.GetMyHome(newcomer));

        // purse is the live parameter while money is a copy of its value, so a later drop shows
        // that something was bought.
        var purse = newcomer.parameter[Param.PocketMoney];
        int money = purse.value;
        LiveUntil(() => purse.value < money, "the newcomer buys nothing");
        LiveUntil(() => HumanSystem.StayMyHome(newcomer), "the newcomer does not come home");

        int chara = newcomer.human.dataId;
        Reload();
        newcomer = HumanSystem.GetHumanList().Single(person => person.human.dataId == chara);
        // The earlier purse belongs to the person from before the load, so it has to be fetched
        // again.
        purse = newcomer.parameter[Param.PocketMoney];
        money = purse.value;
        LiveUntil(() => purse.value != money && HumanSystem.StayMyHome(newcomer), "life has stopped after the load");
    }

    /// <summary>What a save lacks is missed by nobody: the homeless leave, the others go on from home.</summary>
    [Fact]
    public void ASaveWithoutAHomeAPartnerAVehicleAndAShopIsRepaired()
    {
        var shop = BuildingSystem.GetBuildingList().First(building => building.mapChip.dataId == RiceBalls);
        var (homeless, widow) = (HumanSystem.GetHumanList()[0], HumanSystem.GetHumanList()[1]);
        var partner = HumanSystem.CreateHuman(10, widow.human.myHouse!.x, widow.human.myHouse.y, true)!;
        Entity MoveIn(int chara) => Build(House, true) is var (x, y) ? HumanSystem.CreateHuman(chara, x, y, true)! : null!;
        var (rider, customer) = (MoveIn(11), MoveIn(12));
        for (int step = 0; step < 10; step++)
            Live();

        (partner.human.engagement, widow.human.engagement) = (widow, partner);
        // States are set by hand so that the save catches three people in the middle of something:
        // the widow following her partner, the rider tied to a vehicle, the customer queued to
        // visit the shop.
        widow.human.state = HumanSystem.STATE_FOLLOW;
        widow.AddFollow(partner);
        rider.human.vehicle = World.world.CreateVehicle([[HumanSystem.SCR_MOVE, 24, 24, 0]], 0, rider);
        rider.human.state = HumanSystem.STATE_VEHICLE;
        rider.position.parent = rider.human.vehicle;
        rider.human.AddCommandFlagOn(HumanSystem.FLAG_NOT_EXE_SCRIPT, true);
        customer.human.state = HumanSystem.STATE_NORMAL;
        customer.AddQueue(shop.mapChip.dataId, QueueSystem.QUEUETYPE_VISIT, shop.cell.xi, shop.cell.yi, 2000, -1, -1, false);
        // The flag keeps these four out of the save while others still refer to them, which leaves
        // the gaps that the load has to mend.
        foreach (var lost in (Entity[])[HumanSystem.GetMyHome(homeless)!, partner, rider.human.vehicle, shop])
            lost.On(Entity.FLAG_NOT_SERIALIZE);

        int[] left = [homeless.human.dataId, partner.human.dataId], stayed = [widow.human.dataId, rider.human.dataId, customer.human.dataId];
        int houses = CountHouses();
        Reload();
        for (int step = 0; step < StepsPerMonth / 4; step++)
            Live();

        // Only the home flagged above is gone; the houses placed for the rider and the customer
        // still count.
        Assert.Equal(houses - 1, CountHouses());
        Assert.Contains(left[0], World.world.GetSystem<BuildingSystem>().moveInReserve);
        var people = HumanSystem.GetHumanList().ToDictionary(person => person.human.dataId);
        Assert.All(left, id => Assert.DoesNotContain(id, people));
        Assert.All(stayed, id => Assert.True(HumanSystem.StayMyHome(people[id])));
    }

    static int CountHouses() => BuildingSystem.GetBuildingList().Count(building => building.mapChip.data.type == MapChipData.TYPE_HOUSE);
}
