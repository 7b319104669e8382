namespace Town.Tests;

public sealed class LandParameterTests : IDisposable
{
    readonly LandTown town_ = new();

    public void Dispose() => town_.Dispose();

    [Theory]
    [InlineData(true, 31)] // 20 of its own, 10 from the road, 1 from the monument
    [InlineData(false, 1)] // nobody can come in
    public void LandGainsValueFromItsSurroundings(bool road, int price)
    {
        if (road)
            town_.Place(LandTown.Avenue, 5, 6);
        var shop = town_.Place(LandTown.Shop, 5, 5);
        town_.Place(LandTown.Monument, 7, 5);
        Assert.Equal(price, town_.Value(shop, Param.LandPrices));
    }

    /// <summary>Nothing is built next to it afterwards.</summary>
    [Fact]
    public void AShopBesideWhatStoodThereHasItsPriceAndItsShareAtOnce()
    {
        town_.Place(LandTown.Avenue, 5, 6);
        town_.Place(LandTown.Monument, 7, 5);
        town_.System.Update(0);
        var shop = town_.Place(LandTown.Shop, 5, 5);
        Assert.Equal((31, 7), (town_.Value(shop, Param.LandPrices), town_.Value(shop, Param.BuyPrice)));
    }

    [Fact]
    public void SourcesReachOnlyTheirArea()
    {
        var near = town_.Place(LandTown.Bakery, 5, 5);
        var far = town_.Place(LandTown.Bakery, 10, 5);
        town_.Place(LandTown.Monument, 7, 5);
        Assert.Equal(101, town_.Value(near, Param.LandPrices));
        Assert.Equal(100, town_.Value(far, Param.LandPrices));
        Assert.Equal(1, near.parameter[Param.Prime].value);
    }

    [Fact]
    public void WhatANeighbourGaveGoesWithIt()
    {
        var monument = town_.Place(LandTown.Monument, 5, 5);
        var bakery = town_.Place(LandTown.Bakery, 7, 5);
        Assert.Equal(101, town_.Value(bakery, Param.LandPrices));
        town_.Destruct(monument);
        Assert.Equal(100, town_.Value(bakery, Param.LandPrices));
    }

    [Fact]
    public void ADistrictLastsUntilAMemberIsPulledDown()
    {
        var bakery = town_.Place(LandTown.Bakery, 5, 5);
        var florist = town_.Place(LandTown.Florist, 6, 5);
        Assert.Empty(LandParameterSystem.GetExsitCombinationIds());
        town_.Place(LandTown.Cafe, 7, 5);
        Assert.Equal([0], LandParameterSystem.GetExsitCombinationIds());
        Assert.Equal(110, town_.Value(bakery, Param.LandPrices));
        Assert.Equal(1, bakery.parameter[Param.CombiNum].value);

        town_.Destruct(florist);
        Assert.Empty(LandParameterSystem.GetExsitCombinationIds());
        Assert.Equal(100, town_.Value(bakery, Param.LandPrices));
        Assert.Equal(0, bakery.parameter[Param.CombiNum].value);
    }

    [Fact]
    public void EquipmentAndANewLevelCountAtOnceAlsoWhereNothingIsGivenToOthers()
    {
        Town.Data.itemData = RuleState.Rows(new ItemData { effectType = ItemData.EFFECT_TYPE_EQP_LAND_UP, effectValue = 5 });
        var bakery = town_.Place(LandTown.Bakery, 5, 5);
        Assert.Equal(100, town_.Value(bakery, Param.LandPrices));
        bakery.building.equipItem = [0];
        World.world.Send(EventType.BuildingEquip, bakery);
        Assert.Equal(105, bakery.parameter[Param.LandPrices].value);

        Town.Data.buildingData[bakery.mapChip.data.dataId].landPriceMax = 1080;
        bakery.mapChip.data.level_ = 2;
        World.world.Send(EventType.ShopLevelUp, new List<Entity> { bakery });
        Assert.Equal(115, bakery.parameter[Param.LandPrices].value);
    }

    [Fact]
    public void DistrictsWhoseCellsReadAlikeBothStand()
    {
        // x 1 with y 23 to 25 reads as x 12 with y 3 to 5.
        foreach (var (x, y) in ((int, int)[])[(1, 23), (12, 3)])
        {
            town_.Place(LandTown.Bakery, x, y);
            town_.Place(LandTown.Florist, x, y + 1);
            town_.Place(LandTown.Cafe, x, y + 2);
        }
        Assert.Equal(2, LandParameterSystem.GetCombinationData().Count);

        var stream = new ByteArrayOutputStream();
        town_.System.SerializeExtra(stream);
        string[] keys = [.. LandParameterSystem.GetCombinationData().Keys];
        town_.System.DeserializeExtra(new ByteArrayInputStream(stream.ToByteArray()));
        Assert.Equal(keys, LandParameterSystem.GetCombinationData().Keys);
        Assert.Equal([LandTown.Cafe, 12, 5], LandParameterSystem.GetCombinationData()[keys[1]].buildings[0]);
    }

    [Fact]
    public void DistrictsOfOneSpotShowOneAfterAnother()
    {
        for (int id = 0; id < 3; id++)
            town_.System.AddEffectList(LandParameterSystem.EFFECT_TYPE_COMBI, id, 4, 4, 0);
        town_.System.AddEffectList(LandParameterSystem.EFFECT_TYPE_COMBI, 2, 4, 4, 0);
        Assert.Equal([0, 40, 95, 150], town_.System.effectList.Select(effect => effect[LandParameterSystem.EFFECT_DATA_KEY_WAIT]));
    }

    [Fact]
    public void APortGainsPopularityFromTheBuildingsAroundIt()
    {
        town_.Place(LandTown.Avenue, 10, 11);
        var port = town_.Place(LandTown.Port, 10, 10);
        town_.Place(LandTown.Bakery, 7, 10);
        town_.Place(LandTown.Bakery, 4, 10); // too far
        town_.System.UpdatePopDatas(10, 10, 4, false);
        Assert.Equal(8, town_.Value(port, Param.Popularity));
    }
}
