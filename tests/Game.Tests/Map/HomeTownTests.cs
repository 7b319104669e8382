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
        ShippedContent.LoadTables();
        ShippedContent.AddHomeMap(fixture_.Host);
        fixture_.Game.NewGame(0, true);
        World.ResetWorld();
        World.world.AddSystems(Systems.CreateSystems());
        World.world.CreateMap(128, 128, MapSystem.SIZE_W, MapSystem.SIZE_H, MapSystem.STEP_X, MapSystem.STEP_Y, null);
        int count = 0;
        World.world.Init(ref count);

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
}
