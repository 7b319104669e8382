namespace Town.Tests;

/// <summary>With the tables that players have: nothing that one places runs over a home.</summary>
public sealed class SparedHomesTests : IDisposable
{
    readonly HomeLand land_ = new();

    public void Dispose() => land_.Dispose();

    [Fact]
    public void NothingReplacesAHome()
    {
        var home = Array.Find(Town.Data.mapChipData, static chip => chip is { type: MapChipData.TYPE_HOUSE, sizeWidth: 1 })!;
        var (x, y) = (64, 64);
        HomeLand.Place(home, x, y);
        var placed = Town.Data.mapChipData.Where(static chip => chip is
        {
            type: MapChipData.TYPE_PLANT or MapChipData.TYPE_FLOOR or MapChipData.TYPE_ROAD_WAY
            or MapChipData.TYPE_BUILDING or MapChipData.TYPE_OFFICE or MapChipData.TYPE_INVITE or MapChipData.TYPE_TOURISM_PORTS
        });
        Assert.All(placed, chip => Assert.False(ChipPlaceSystem.CheckPlace(x, y, Direction.DOWN, chip, false, false), chip.name));
    }

    [Fact]
    public void AWideRoadReplacesAPathButNoPathCutsIt()
    {
        var path = Array.Find(Town.Data.mapChipData, static chip => chip is { type: MapChipData.TYPE_FLOOR })!;
        var avenue = Array.Find(Town.Data.mapChipData, static chip => chip is { type: MapChipData.TYPE_ROAD_WAY })!;
        HomeLand.Place(path, 64, 64);
        HomeLand.Place(avenue, 66, 66);
        Assert.True(ChipPlaceSystem.CheckPlace(64, 64, Direction.DOWN, avenue, false, false));
        Assert.False(ChipPlaceSystem.CheckPlace(66, 66, Direction.DOWN, path, false, false));
    }
}
