namespace Town.Tests;

public sealed class BuildingDataTests : IDisposable
{
    readonly RuleState state_ = new();

    public void Dispose()
    {
        GameForm.gameMode_ = 0;
        state_.Dispose();
    }

    [Fact]
    public void SlotsOpenOneAfterAnother()
    {
        var building = new BuildingData();
        building.NewGame();
        Assert.Equal(1, building.GetNextSlotNumber());
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ => building.OpenSlot()));
        Assert.Equal(-1, building.GetNextSlotNumber());
    }

    [Fact]
    public void VisitsAndSlotsFollowTheScaleOfTheLevel()
    {
        Town.Data.levelUpTableData = RuleState.Rows(
            new LevelUpTableData { buildingLevel = 20, itemSlotLevel = 10 }, new LevelUpTableData { buildingLevel = 33, itemSlotLevel = 25 });
        var building = new BuildingData { id_ = 5, levelupVisit = 150, itemSlotTerm = 50 };

        Assert.Equal((0, 30, 49), (building.GetNextExp(0), building.GetNextExp(1), building.GetNextExp(2)));
        Assert.Equal((0, 12), (building.GetSlotOpenCostValue(-1), building.GetSlotOpenCostValue(1)));
        Assert.Equal(12 / 3 + 1, building.CalcSubstituteOpenCost(1));
        Assert.Equal((3, 0), (building.GetSlotOpenCostType(2), building.GetSlotOpenCostType(3)));

        building.levelupVisit = 0;
        Assert.Equal((0, 0), (building.GetNextExp(1), building.GetSlotOpenCostValue(1)));
    }

    [Theory]
    [InlineData(4, 6, 0)]
    [InlineData(10, 15, 60)]
    public void InANetTownRemovalFollowsTheTownRank(int rank, int cost, int border)
    {
        GameForm.gameMode_ = GameForm.MODE_NET_TOWN;
        state_.TownRank = rank;
        var obstacle = new BuildingData { addPointStudy = [0, 0, 2, 0] };

        Assert.Equal((cost, border), (obstacle.GetDestructCost(3, 3), obstacle.GetDestructClearBorder(3, 3)));
        Assert.Equal(cost / 3 + 1, obstacle.GetDestructSubstituteAmount(3, 3));
        Assert.Equal((2, ItemData.RECREATION_POINT_ITEM_ID), (obstacle.GetDestructCostType(), obstacle.GetDestructCostItemId()));
    }

    [Fact]
    public void OnlySoManyOfOneKindStandAtHome()
    {
        Assert.Equal(5, BuildingData.GetMaxSamBuilding());
        GameForm.gameMode_ = GameForm.MODE_NET_TOWN;
        Assert.Equal(999, BuildingData.GetMaxSamBuilding());
    }

    [Fact]
    public void ProgressIsSavedInItsLayout()
    {
        var building = new BuildingData();
        building.NewGame();
        building.levelLock_ = 1;
        byte[] saved = TableText.Save(building);
        Assert.Equal("00" + "00" + "00" + "00000004" + "01000000" + "00000001", Convert.ToHexString(saved));

        building.OpenSlot();
        building.levelLock_ = 0;
        Assert.Equal(0, TableText.Restore(building, saved));
        Assert.Equal((1, 1), (building.GetNextSlotNumber(), building.levelLock_));
    }

    [Fact]
    public void ConditionsOfTreasuresHaveTheirText()
    {
        Assert.Equal("<co=2020f0>IQ</co> 30", BuildingData.GetTreasureCondText(0, 30));
        Assert.Equal("<co=2020f0>貯金</co> 99", BuildingData.GetTreasureCondText(4, 99));
        Assert.Equal("<co=2020f0>既婚</co>", BuildingData.GetTreasureCondText(5, 99));
        Assert.Equal("", BuildingData.GetTreasureCondText(7, 99));
    }
}
