namespace Town.Tests;

public sealed class RenderTests : IDisposable
{
    const int Row = 20 * 100;

    readonly Stage stage_ = new();

    public RenderTests() => stage_.Start();

    public void Dispose() => stage_.Dispose();

    int Depth(Entity entity) => stage_.Draw(entity)[0][AppData.ZSOP_DEPTH];

    [Fact]
    public void GroundLiesBelowWhatStandsBehindIt()
    {
        Town.Data.mapChipData[TownGround.Grass].type = MapChipData.TYPE_LAND;
        Assert.Equal((10 + 12 * 20) * 100 / 2, Depth(stage_.Ground(10, 12)));
        Assert.Equal(10 * 100 + 12 * Row, Depth(stage_.Walker(10 * 24, 12 * 24)));
    }

    [Fact]
    public void ABuildingIsCutIntoColumnsThatAreAsDeepAsTheirCells()
    {
        var building = stage_.Building(4, 4, 2, 2);
        int front = 5 * 100 + 5 * Row + building.depth.extra;
        int[][] columns = stage_.Draw(building);
        // Sorted: the left wing's cell, the right wing's, and both columns of the corner in front.
        Assert.Equal([front - Row, front - 100, front, front], columns.Select(column => column[AppData.ZSOP_DEPTH]));
        Assert.Equal([72, 0, 24, 48], columns.Select(column => column[AppData.ZSOP_SX]));
        Assert.All(columns, column => Assert.Equal(column[AppData.ZSOP_SX], column[AppData.ZSOP_X] - columns[1][AppData.ZSOP_X]));

        // Only what is in view.
        stage_.Look(30, 0);
        Assert.Equal([72, 48], stage_.Draw(building).Select(column => column[AppData.ZSOP_SX]));
    }

    [Theory]
    [InlineData(BuildingData.PRODUCTION_TYPE_IN_DOOR, Direction.UP, 4)]
    [InlineData(BuildingData.PRODUCTION_TYPE_IN_DOOR, Direction.DOWN, 5)]
    [InlineData(BuildingData.PRODUCTION_TYPE_OUT_DOOR, Direction.UP, 6)]
    public void VisitorsAreBehindWallsAndBeforeOpenPlaces(int production, int direction, int cell)
    {
        Town.Data.buildingData = RuleState.Rows(new BuildingData { productionType = production });
        Town.Data.mapChipData[TownGround.Shop].dataId = 0;
        var building = stage_.Building(4, 4, 3, 3);
        building.direction.dir = direction;
        Assert.Equal(cell * (100 + Row), Depth(stage_.Walker(5 * 24, 5 * 24)));
    }

    [Fact]
    public void WhatStandsStillIsDrawnApartAndBalloonsComeLast()
    {
        var ground = stage_.Ground(3, 3);
        stage_.Draw(ground);
        Assert.Equal((1, 0), (stage_.Game.GetZSortObjects(AppData.ZSOP_TYPE_STATIC).Length, stage_.Game.GetZSortObjects(AppData.ZSOP_TYPE_DYNAMIC).Length));
        int depth = ground.depth.depth;
        ground.AddModifyAnimation(ModifyAnimationComponent.Type.Pop, 0, 0, 0, 0.5f, 0.5f, 0, 0, 9, 2 | 32, false);
        int[] popping = stage_.Draw(ground)[0];
        Assert.Equal(0, stage_.Game.GetZSortObjects(AppData.ZSOP_TYPE_STATIC).Length);
        Assert.Equal((24, 11, 480 + 12, 72 + 6), (popping[AppData.ZSOP_W], popping[AppData.ZSOP_H], popping[AppData.ZSOP_X], popping[AppData.ZSOP_Y]));

        var balloon = stage_.Walker(3 * 24, 3 * 24).AddGauge(0, 0, 0, 1, null, -1);
        Assert.Equal(depth + RenderSystem.UI_RENDER_DEPTH, Depth(balloon));
    }

    [Fact]
    public void ImagesMayBeChosenForEachLayerOrLeftOut()
    {
        var ground = stage_.Ground(3, 3);
        (ground.image.texIds, ground.image.texUList, ground.image.texWList) = ([7], [5], [9]);
        int[] drawn = stage_.Draw(ground)[0];
        Assert.Equal((7, 5, 9, 23), (drawn[AppData.ZSOP_ID], drawn[AppData.ZSOP_SX], drawn[AppData.ZSOP_SW], drawn[AppData.ZSOP_SH]));
        ground.image.resIds = [-2];
        Assert.Empty(stage_.Draw(ground));
    }

    [Fact]
    public void BuildingsMakeRoomWhileThePlayerBuilds()
    {
        var building = stage_.Building(4, 4, 1, 1);
        Assert.Equal(255, stage_.Draw(building)[0][AppData.ZSOP_ALPHA]);
        stage_.Game.chipPlaceAlphaMode_ = 1;
        Assert.Equal(96, stage_.Draw(building)[0][AppData.ZSOP_ALPHA]);
        stage_.Game.chipPlaceAlphaMode_ = 2;
        Assert.Empty(stage_.Draw(building));
        var foundation = stage_.Ground(4, 4);
        foundation.mapChip.dataId = 17;
        Assert.Single(stage_.Draw(foundation));
        stage_.Game.chipPlaceAlphaMode_ = 0;
        Assert.Empty(stage_.Draw(foundation));
    }

    [Fact]
    public void AFailureNamesTheEntity()
    {
        var walker = stage_.Walker(48, 72);
        walker.RemoveDepth();
        var error = Assert.Throws<InvalidOperationException>(() => stage_.Draw(walker));
        Assert.Contains(" e.cell=2_3 e.seb.layers=,0:-1 netMode=off conf=", error.Message);
    }
}
