namespace Town.Tests;

public sealed class TreasureTests : IDisposable
{
    readonly VisitTown town_ = new();
    readonly NetTownSystem treasures_ = new();

    public TreasureTests()
    {
        Town.Data.treasureData = RuleState.Rows([.. Enumerable.Range(0, 4).Select(img => new TreasureData { img = img, flag_ = TreasureData.FLAG_EVENT_MAP_SCHOOL })]);
        World.world.AddSystem(new CellSystem()).AddSystem(treasures_);
        int count = 0;
        World.world.Init(ref count);
        treasures_.InitTreasures(World.world);
        GameForm.gameMode_ = GameForm.MODE_NET_TOWN;
        NetTownSystem.nowEvent = new EventMapData { playTown = EventMapData.PLAY_TOWN_SCHOOL };
        town_.Pave(3);
    }

    public void Dispose()
    {
        GameForm.gameMode_ = GameForm.MODE_NORMAL;
        NetTownSystem.nowEvent = null;
        town_.Dispose();
    }

    void Drop(int count, int x, int y)
    {
        for (int i = 0; i < count; i++)
            treasures_.DropTreasure(treasures_.CreateTreasure(x, y, i % 4, 0));
    }

    int Lying(int x, int y) => treasures_.GetTreasureList(x, y)?.Count ?? 0;

    [Fact]
    public void TreasuresComeToLieOnTheRoadOrNotAtAll()
    {
        Drop(1, 4, 3);
        Drop(1, 4, 4);
        Drop(1, 4, 6);
        Assert.Equal((2, 0, 0), (Lying(4, 3), Lying(4, 4), Lying(4, 6)));
        Drop(Define.NET_TOWN_SCHOOL_ITEM_ON_FLOOR_NUM_MAX, 5, 3);
        Assert.Equal(Define.NET_TOWN_SCHOOL_ITEM_ON_FLOOR_NUM_MAX - 2, Lying(5, 3));
    }

    /// <summary>Ten find room on a head; each makes the finder better at something.</summary>
    [Fact]
    public void AVisitorPicksUpWhatLiesOnTheWayAndLosesItWhenBeaten()
    {
        Drop(12, 4, 3);
        var person = town_.Resident(1, 3, 3);
        for (int i = 0; i < 3; i++)
            treasures_.getTreasure(person, treasures_.CreateTreasure(3, 3, 0, 0));
        (person.position.x, person.position.z) = (4 * 24, 3 * 24);
        World.world.GetSystem<CellSystem>().Update(0);

        var carried = person.cell.children;
        Assert.Equal((10, 5, 7), (carried.Count, Lying(4, 3), VisitTown.Points().Count));
        Assert.Equal([-35, -47, -59], carried.Take(3).Select(treasure => (int)treasure.position.drawOffsetZ));

        World.world.GetSystem<MoveSystem>().Update(0);
        World.world.GetSystem<CellSystem>().Update(0);
        treasures_.LoseTreasures(person);
        Assert.Equal((0, 15), (person.cell.children.Count, Lying(4, 3)));
    }

    [Fact]
    public void CaughtBeastsAreGoneWithTheirCatcher()
    {
        NetTownSystem.nowEvent = new EventMapData { playTown = EventMapData.PLAY_TOWN_PRIMITIVE };
        var person = town_.Resident(1, 3, 3);
        var beasts = Enumerable.Range(0, 3).Select(_ => treasures_.CreateTreasure(3, 3, 154, 0)).ToArray();
        foreach (var beast in beasts)
            treasures_.getTreasure(person, beast);
        beasts[0].Destroy();
        treasures_.LoseTreasures(person);
        Assert.All(beasts, beast => Assert.True(beast.isDestroyed));
        Assert.Empty(person.cell.children);
    }
}
