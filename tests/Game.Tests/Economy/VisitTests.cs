namespace Town.Tests;

public sealed class VisitTests : IDisposable
{
    readonly VisitTown town_ = new();

    public void Dispose() => town_.Dispose();

    [Fact]
    public void ANewResidentGoesShoppingAndTheTownEarnsThePrice()
    {
        town_.Pave(3);
        var shop = town_.Build(VisitTown.Shop, 6, 2);
        var office = town_.Build(VisitTown.Office, 10, 2);
        shop.parameter[Param.BuyPrice].Set(70);
        var person = HumanSystem.CreateHuman(4, 2, 2, true)!;
        town_.Build(VisitTown.House, 2, 2);
        long money = town_.Game.GetMoney();
        HumanSystem.HouseStart(person, shop.cell.xi * 24, shop.cell.yi * 24);
        person.parameter[Param.Energy].SetMaxValue(100_000, false);

        bool queued = false;
        int step = 0;
        for (; step < 5000 && !(queued && person.human.state == HumanSystem.STATE_HOME); step++)
        {
            VisitTown.Run(1);
            queued |= person.hasQueue && person.queue.queueXi_ == shop.cell.xi;
        }

        Assert.Equal((true, HumanSystem.STATE_HOME), (queued, person.human.state));
        Assert.Equal((money + 70, 430, 70), (town_.Game.GetMoney(), person.parameter[Param.PocketMoney].value, shop.parameter[Param.MonthlyProfit].value));
        Assert.Equal(0, office.parameter[Param.VisitTotal].value);
    }

    /// <summary>Who pays how much: by purse, aura, spree of the shop, and whether the person is at school or comes with a partner.</summary>
    [Theory]
    [InlineData(500, 0, -1, false, false, "0:100")]
    [InlineData(500, 250, -1, false, false, "0:300")]
    [InlineData(500, 0, 200, false, false, "0:300")]
    [InlineData(500, 0, 200, true, false, "0:1")]
    [InlineData(500, 0, -1, false, true, "0:100 0:100")]
    [InlineData(500, 0, 200, false, true, "0:600 0:600")]
    [InlineData(50, 0, -1, false, false, "")]
    [InlineData(3, 0, -1, false, false, "2:100")]
    public void EverybodyPaysItsPrice(int money, int aura, int spree, bool pupil, bool couple, string points)
    {
        Town.Data.buildingData[1].partTimePrice = money <= 3 ? 100 : 0;
        var shop = town_.Build(VisitTown.Shop, 6, 2);
        var person = town_.Resident(4, 2, 2);
        town_.Build(VisitTown.House, 2, 2);
        shop.parameter[Param.BuyPrice].Set(100);
        shop.parameter[Param.ExplosiveShopping].Set(spree);
        person.parameter[Param.PocketMoney].Set(money);
        person.parameter[Param.Aura].Set(aura);
        person.parameter[Param.Job].Set(pupil ? VisitTown.Pupil : VisitTown.Worker);
        if (couple)
        {
            var partner = town_.Resident(5, 2, 2);
            (person.human.engagement, partner.human.engagement) = (partner, person);
            partner.human.state = HumanSystem.STATE_FOLLOW;
        }
        VisitTown.Queue(person, shop);
        town_.Queues.Update(0);

        var paid = VisitTown.Points();
        if (points == "2:100")
            Assert.InRange(Assert.Single(paid, point => point.type_ == TownEffectPoint.POINT_TYPE_PART_TIME_MONEY).value_, 50, 100);
        else
            Assert.Equal(points, string.Join(' ', paid.Select(point => $"{point.type_}:{point.value_}")));
        Assert.Equal(couple ? 2 : points == "" ? 0 : 1, paid.Select(point => point.humanEnt_).Distinct().Count());
        Assert.Equal(1, shop.parameter[Param.VisitTotal].value);
        Assert.Equal(pupil ? spree : -1, shop.parameter[Param.ExplosiveShopping].value);
        Assert.Equal(0, person.parameter[Param.Aura].value);
        if (points != "")
            return;
        World.world.GetSystem<HumanSystem>().Script(person);
        Assert.False(person.hasQueue);
        Assert.Equal(1, person.human.returnQueue);
    }

    [Fact]
    public void TheOfficePaysWorkersAndSendsThemHome()
    {
        var office = town_.Build(VisitTown.Office, 6, 2);
        town_.Build(VisitTown.House, 2, 2);
        var worker = town_.Resident(4, 2, 2);
        VisitTown.Queue(worker, office);
        town_.Queues.Update(0);
        var salary = Assert.Single(VisitTown.Points());
        Assert.Equal((TownEffectPoint.POINT_TYPE_SALARY_MONEY, JobData.GetSalary(worker)), (salary.type_, salary.value_));
        Assert.Equal(1, worker.human.returnQueue);
    }

    [Fact]
    public void ALineMovesUpWithoutGaps()
    {
        var shop = town_.Build(VisitTown.Shop, 6, 2);
        town_.Build(VisitTown.House, 2, 2);
        var people = Enumerable.Range(3, 4).Select(id => town_.Resident(id, 2, 2)).ToArray();
        foreach (var person in people)
            VisitTown.Queue(person, shop);
        town_.Queues.Update(0);
        var places = people.Select(person => person.queue.queueIndex_).ToArray();
        Assert.Equal([0, 1, 2, 3], places.Order());
        Assert.Equal(3, town_.Queues.GetLastQueueIndex(6, 2, QueueSystem.QUEUETYPE_VISIT));

        var first = people[Array.IndexOf(places, 0)];
        Assert.Equal(QueueSystem.QUEUETYPE_ACTION, first.queue.queueType_);
        first.RemoveQueue();
        for (int step = 0; step < 40; step++)
        {
            town_.Queues.Update(0);
            World.world.GetSystem<MoveSystem>().Update(0);
        }
        Assert.Equal([0, 1, 2], people.Where(person => person.hasQueue).Select(person => person.queue.queueIndex_).Order());
        Assert.Single(people, person => person.hasQueue && person.queue.queueType_ == QueueSystem.QUEUETYPE_ACTION);
    }

    [Fact]
    public void ALineWithoutItsBuildingGoesHome()
    {
        var shop = town_.Build(VisitTown.Shop, 6, 2);
        town_.Build(VisitTown.House, 2, 2);
        var person = town_.Resident(4, 2, 2);
        VisitTown.Queue(person, shop);
        shop.Destroy();
        town_.Queues.Update(0);
        town_.Queues.Update(0);
        Assert.Equal(HumanSystem.SCR_RETURN_QUEUE, Assert.Single(person.human.scripts)[0]);
    }

    [Fact]
    public void TwoWhoMeetInTheParkTalkAndGoHome()
    {
        var park = town_.Build(VisitTown.Park, 6, 2);
        town_.Pave(3);
        var anna = town_.Resident(3, 2, 2);
        var ben = town_.Resident(4, 4, 2);
        town_.Build(VisitTown.House, 2, 2);
        town_.Build(VisitTown.House, 4, 2);
        VisitTown.Queue(anna, park);
        town_.Queues.Update(0);
        Assert.Equal(QueueSystem.QUEUETYPE_CHAT, anna.queue.queueType_);
        Assert.Equal(-1, town_.Queues.GetLastQueueIndex(6, 2, 0));
        VisitTown.Queue(ben, park);
        town_.Queues.Update(0);
        Assert.Equal(2, VisitTown.Points().Count(point => point.type_ == TownEffectPoint.POINT_TYPE_FAVORABILITY));
        VisitTown.Run(2500);
        Assert.All((Entity[])[anna, ben], person => Assert.Equal((HumanSystem.STATE_HOME, false), (person.human.state, person.hasQueue)));
    }

    [Fact]
    public void WhoWaitsInVainLeavesThePark()
    {
        var park = town_.Build(VisitTown.Park, 6, 2);
        town_.Build(VisitTown.House, 2, 2);
        var anna = town_.Resident(3, 2, 2);
        VisitTown.Queue(anna, park);
        for (int step = 0; step <= 1200; step++)
            town_.Queues.Update(0);
        World.world.GetSystem<HumanSystem>().Script(anna);
        Assert.Equal((false, 1), (anna.hasQueue, anna.human.returnQueue));
    }

    [Fact]
    public void ABuildingTellsOnceThatItMayRise()
    {
        var shop = town_.Build(VisitTown.Shop, 6, 2);
        town_.Build(VisitTown.House, 2, 2);
        var person = town_.Resident(4, 2, 2);
        for (int visit = 0; visit < 5; visit++)
        {
            VisitTown.Queue(person, shop);
            town_.Queues.Update(0);
            person.RemoveQueue();
        }
        Assert.Equal(5, Town.Data.mapChipData[VisitTown.Shop].exp_);
        Assert.Single(PopUpSystem.stackDataList_);
    }

    [Fact]
    public void APetWaitsAtTheShopForTheNextVisitor()
    {
        Town.Data.animalData = RuleState.Rows(new AnimalData { name = "ねこ" }, new AnimalData { name = "いぬ" });
        var data = Town.Data.buildingData[1];
        (data.discoverType, data.discoverId) = (BuildingData.DISCOVER_TYPE_ANIMAL, 1);
        var shop = town_.Build(VisitTown.Shop, 6, 2);
        town_.Build(VisitTown.House, 2, 2);
        shop.parameter[Param.DiscoverCount].Set(1);
        var person = town_.Resident(4, 2, 2);
        VisitTown.Queue(person, shop);
        town_.Queues.Update(0);
        Assert.Equal((1, -1), (shop.parameter[Param.Animal].value, person.human.animalDataId));
        Assert.Equal(51, shop.parameter[Param.DiscoverCount].value);
        person.RemoveQueue();
        VisitTown.Queue(person, shop);
        town_.Queues.Update(0);
        Assert.Equal((-1, 1), (shop.parameter[Param.Animal].value, person.human.animalDataId));
        Assert.True(Town.Data.animalData[1].isFound);
    }
}
