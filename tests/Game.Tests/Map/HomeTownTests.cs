using System.Text;

namespace Town.Tests;

/// <summary>The town as the player gets it.</summary>
public sealed class HomeTownTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    public void Dispose()
    {
        World.ResetWorld();
        fixture_.Dispose();
    }

    [Fact]
    public void TheFirstResidentsFindTheShopAndTheOffice()
    {
        BeginTown();
        var goals = BuildingSystem.GetBuildingList().Where(building => building.mapChip.GetData().IsIndustry()).ToList();
        Assert.Equal([MapChipData.TYPE_BUILDING, MapChipData.TYPE_OFFICE], goals.Select(goal => goal.mapChip.GetData().type).Order());
        var residents = HumanSystem.GetHumanList();
        Assert.Equal(2, residents.Count);
        foreach (var resident in residents)
            foreach (var goal in goals)
            {
                var home = resident.human.myHouse!;
                var way = HumanSystem._MoveStart(home.x * 24, home.y * 24, goal.cell.xi * 24, goal.cell.yi * 24, 0, 0, 0, 0);
                Assert.InRange(way?.Count ?? 0, 2, HumanSystem.GetTotalMoveArea(resident));
            }
    }

    [Fact]
    public void ABeginnersMissionsAskForNoMoreThanTwiceTheFirstPurse()
    {
        BeginTown();
        World.world.GetSystem<MissionSystem>().ResultAndStart();
        var missions = Data.missionData.Where(static mission => mission is { open_: true }).ToList();
        Assert.Contains(missions, static mission => mission.condType == MissionSystem.TYPE_HAVE_MONEY);
        Assert.All(missions, mission => Assert.InRange(mission.clearBorder_, 1, 2 * fixture_.Game.GetMoney()));
    }

    [Fact]
    public void AWayLeavesTheHouseAndEntersTheShopThroughTheirEntrances()
    {
        BeginTown();
        var house = HumanSystem.GetMyHome(HumanSystem.GetHumanList()[0])!;
        var shop = BuildingSystem.GetBuildingList().First(building => building.mapChip.GetData() is { type: MapChipData.TYPE_BUILDING } chip && chip.IsIndustry());
        Assert.Equal("""
            .......:....
            .......:....
            .......:....
            .b.H.b.:S.b.
            .::>>>>>^:::
            .......:....
            .......:....
            .......:....
            """, RoadMap(house, shop, FindWay(house, shop)!), ignoreLineEndingDifferences: true);

        // With its back to the road nobody gets out of it.
        house.seb.layer = MapSystem.GetDirSebLayer(Direction.UP);
        PathFindingSystem.GetNodeGraph()!.UpdateNodeCost(house.cell.xi, house.cell.yi, true);
        PathFindingSystem.ClearPathCache();
        Assert.Null(FindWay(house, shop));
    }

    static Node[]? FindWay(Entity from, Entity to)
    {
        var start = MapSystem.GetEntrancePos(from, false);
        var goal = MapSystem.GetEntrancePos(to, false);
        return PathFindingSystem.FindPath(PathFindingSystem.GetNodeGraph()!, start.x, start.y, goal.x, goal.y);
    }

    /// <summary>
    /// The cells around a way from H, the house, to S, the shop. Arrows are its steps, : is paving, = road, b another building, ! a step that leads through one.
    /// </summary>
    static string RoadMap(Entity house, Entity shop, Node[] way)
    {
        const int Margin = 3;
        var text = new StringBuilder();
        for (int y = way.Min(node => node.yi_) - Margin; y <= way.Max(node => node.yi_) + Margin; y++)
        {
            if (text.Length > 0)
                text.Append('\n');
            for (int x = way.Min(node => node.xi_) - Margin; x <= way.Max(node => node.xi_) + Margin; x++)
                text.Append(Sign(x, y));
        }
        return text.ToString();

        char Sign(int x, int y)
        {
            var chip = MapSystem.GetMapChip(x, y)!;
            var data = chip.mapChip.GetData();
            int step = Array.FindIndex(way, node => node.xi_ == x && node.yi_ == y);
            if (step == 0 && chip == house)
                return 'H';
            if (step == way.Length - 1 && chip == shop)
                return 'S';
            if (data.category == MapChipData.CATEGORY_BUILDING)
                return step < 0 ? 'b' : '!';
            if (step < 0)
                return data.IsRoadWay ? '=' : data.IsRoad ? ':' : '.';
            var next = way[step + 1];
            return next.xi_ > x ? '>' : next.xi_ < x ? '<' : next.yi_ > y ? 'v' : '^';
        }
    }

    void BeginTown()
    {
        ShippedContent.LoadTables();
        ShippedContent.AddHomeMap(fixture_.Host);
        fixture_.Game.NewGame(0, true);
        World.ResetWorld();
        World.world.AddSystems(Systems.CreateSystems());
        World.world.CreateMap(128, 128, MapSystem.SIZE_W, MapSystem.SIZE_H, MapSystem.STEP_X, MapSystem.STEP_Y, null);
        int count = 0;
        World.world.Init(ref count);
    }
}
