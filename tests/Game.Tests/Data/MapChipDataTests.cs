/*
 * Map chips are checked for discovery, prices, stock, level locks and picture archives. The static
 * price methods take an id and read Town.Data, while the other calls act on the chip itself, so
 * the Chip helper puts the chip and its optional building in row 0 of their tables and links them.
 * Town rank, money limit and special items come from RuleState and must be set before the price or
 * level is asked for.
 */
namespace Town.Tests;

public sealed class MapChipDataTests : IDisposable
{
    readonly RuleState state_ = new();

    public void Dispose() => state_.Dispose();

    static MapChipData Chip(MapChipData chip, BuildingData? building = null)
    {
        Town.Data.mapChipData = RuleState.Rows(chip);
        // dataId points to building row 0, or is -1 for a chip without a building; an older
        // building table is then left as it is.
        chip.dataId = building == null ? -1 : 0;
        chip.netExDataId = -1;
        if (building != null)
            Town.Data.buildingData = RuleState.Rows(building);
        return chip;
    }

    [Theory]
    [InlineData(0, 0, false, 0)]
    [InlineData(0, 3, true, 3)]
    [InlineData(MapChipData.FLAG_FIRST_OPEN, 0, true, 0)]
    [InlineData(MapChipData.FLAG_PLACABLE, 0, false, 0)]
    [InlineData(MapChipData.FLAG_PLACABLE | MapChipData.FLAG_EX_NET_TOWN_CHIP, 0, true, 0)]
    public void ANewGameFindsWhatItGives(int flag, int have, bool found, int stock)
    {
        // The used level and experience show that NewGame resets them to 1 and 0.
        var chip = Chip(new MapChipData { flag_ = flag, defaultHave = have, exp_ = 9, level_ = 7 });
        chip.NewGame();
        Assert.Equal((found, false, stock, 1, 0), (chip.isFound, chip.isNew, chip.GetStock(), chip.level_, chip.exp_));
    }

    [Fact]
    public void TheStepOfAValueIsCutBeforeItGrows()
    {
        Chip(new MapChipData(), new BuildingData { buyPrice = 10, buyPriceMax = 205, landPrice = 50, landPriceMax = -150 });

        Assert.Equal(10, MapChipData.GetProductPrice(0, 1));
        // The step (205 - 10) / 98 is cut to 1 before it is multiplied, so level 99 costs 108 and
        // not 205.
        Assert.Equal(10 + 98, MapChipData.GetProductPrice(0, 99));
        // Cutting goes towards zero for falling prices too: -200 / 98 gives -2.
        Assert.Equal(50 - 2 * 98, MapChipData.GetLandPrice(0, 99));
    }

    [Theory]
    [InlineData(0, MapChipData.TYPE_HOUSE, 20, 3000)]
    [InlineData(MapChipData.FLAG_ESCALATE_PRICE, MapChipData.TYPE_HOUSE, 20, 7500)]
    [InlineData(MapChipData.FLAG_ESCALATE_PRICE, MapChipData.TYPE_INVITE, 5, 3020)]
    [InlineData(MapChipData.FLAG_ESCALATE_PRICE, MapChipData.TYPE_INVITE, 20, 12080)]
    [InlineData(MapChipData.FLAG_ESCALATE_PRICE | MapChipData.FLAG_AUTO_INVITE, MapChipData.TYPE_INVITE, 20, 21070)]
    [InlineData(MapChipData.FLAG_ESCALATE_PRICE | MapChipData.FLAG_AUTO_INVITE, MapChipData.TYPE_INVITE, 200, 99999)]
    public void PlacingGrowsDearer(int flag, int type, int townRank, int price)
    {
        state_.TownRank = townRank;
        state_.MoneyMax = 99_999;
        Chip(new MapChipData { type = type, flag_ = flag }, new BuildingData { buildCost = 1000, buildCostMax = 99000 });
        Assert.Equal(price, MapChipData.GetSetCost(0, 3, 2));
    }

    [Fact]
    public void StockThatIsBoughtLowersTheLock()
    {
        // actionType 1 is what lets this building lock; OnlyIndustryLocks leaves it unset and gets
        // no lock.
        var building = new BuildingData { levelLock_ = 1, actionType = 1 };
        var chip = Chip(new MapChipData { type = MapChipData.TYPE_OFFICE, level_ = 2 }, building);

        // Stock added with true marks the chip as new and leaves levelLock_ alone.
        chip.AddStock(5, true);
        Assert.Equal((1, 5, true, true), (building.levelLock_, chip.stock_, chip.isFound, chip.isNew));
        // Adding with false takes one from levelLock_, and the sum is capped at 999,999,999
        // although 5 + int.MaxValue exceeds an int.
        chip.AddStock(int.MaxValue, false);
        Assert.Equal((0, 999_999_999), (building.levelLock_, chip.stock_));

        chip.LevelUp();
        Assert.Equal((3, true), (chip.level_, chip.IsLockShopLevel()));
        // The price follows the level just reached: 3 * 50 = 150.
        Assert.Equal(3 * 50, chip.CalcShopLevelUnlockCost());
        chip.UnLockShopLevel();
        Assert.False(chip.IsLockShopLevel());
    }

    [Fact]
    public void OnlyIndustryLocks()
    {
        var chip = Chip(new MapChipData { type = MapChipData.TYPE_OFFICE, level_ = 2 }, new BuildingData());
        chip.LevelUp();
        Assert.False(chip.IsLockShopLevel());
    }

    [Fact]
    public void AKindWithoutARowInTheTableIsNoBuilding()
    {
        var chip = Chip(new MapChipData(), new BuildingData());
        Assert.True(chip.hasBuildingData());
        // The table has only row 0, so 1 is the first id past its end. Such ids must give null,
        // and prices then fall back to 0.
        foreach (int id in (int[])[-1, 1, 500])
        {
            chip.dataId = id;
            Assert.Null(chip.getBuildingData());
        }
        Assert.Equal(0, MapChipData.GetLandPrice(0, 5));
    }

    [Fact]
    public void ItemsRaiseTheHighestLevel()
    {
        Assert.Equal(5, MapChipData.GetMaxChipLevel());
        // The helper swaps in a one-item table and resets the kept effects, so the next call sees
        // the new bonus: 5 + 7 = 12, and 5 + 700 is capped at 99.
        RuleState.SetSpecialEffect(SpecialItemSystem.SP_EFFECT_BUILDING_LEVEL, 7);
        Assert.Equal(12, MapChipData.GetMaxChipLevel());
        RuleState.SetSpecialEffect(SpecialItemSystem.SP_EFFECT_BUILDING_LEVEL, 700);
        Assert.Equal(99, MapChipData.GetMaxChipLevel());
    }

    [Fact]
    public void PicturesComeFromTheArchiveOfTheType()
    {
        Assert.Equal(AppData.RSRES_NATURE, new MapChipData { type = MapChipData.TYPE_PLANT }.GetResource());
        Assert.Equal(AppData.RSRES_BUILDING, new MapChipData { type = MapChipData.TYPE_RAILROAD }.GetResource());
        Assert.Equal(AppData.RSRES_CHIP, new MapChipData { type = MapChipData.TYPE_REPLACE }.GetResource());
        // For an event-town chip the archive named in res takes precedence over the one for its
        // type.
        Assert.Equal(
            AppData.RSRES_EV_MAP_EDO,
            new MapChipData { type = MapChipData.TYPE_PLANT, flag_ = MapChipData.FLAG_EX_NET_TOWN_CHIP, res = "ev_map_edo" }.GetResource());
    }
}
