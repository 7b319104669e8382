namespace Town.Tests;

public sealed class MapGeometryTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    AppData Game => fixture_.Game;

    public void Dispose() => fixture_.Dispose();

    [Theory]
    [InlineData(24, 24, 0, 0)]
    [InlineData(48, 48, 1, 0)]
    [InlineData(0, 0, 0, 0)]
    public void APointLiesInItsCell(int x, int y, int xi, int yi) => Assert.Equal([xi, yi], Game.GetCellLocation(x, y));

    [Fact]
    public void EveryCellIsFoundAtItsCentre()
    {
        for (int xi = 1; xi < 128; xi += 9)
            for (int yi = 1; yi < 128; yi += 7)
                Assert.Equal([xi, yi], Game.GetCellLocation(Game.GetCellCenter(xi, yi)[0], Game.GetCellCenter(xi, yi)[1]));
    }

    [Fact]
    public void SpritesAreSortedByDepthAndThenInTheirOrder()
    {
        var random = new System.Random(3);
        int[] depths = [.. Enumerable.Range(0, 1000).Select(_ => random.Next(-40, 40) * 70_000)];
        for (int i = 0; i < depths.Length; i++)
            Game.InsertZSortObject(i, 0, depths[i], 0, 0, 0, 0, 0, 255, -1);

        Game.Zsort();

        Assert.Equal(Enumerable.Range(0, 1000).OrderBy(i => depths[i]), Game.GetZSortObjects(AppData.ZSOP_TYPE_DYNAMIC).ToArray().Select(entry => entry[AppData.ZSOP_ID]));
        Game.ClearZSortObjects();
        Assert.Equal(0, Game.GetZSortObjects(AppData.ZSOP_TYPE_DYNAMIC).Length);
    }

    [Fact]
    public void TheLastEffectOfAFrameIsHeard()
    {
        Game.PlaySe(20);
        Game.PlaySe(16);
        Game.PlaySe(30);
        Assert.Equal(30, Game.ChooseSe(1000));
        Game.PlaySe(16);
        Game.PlaySe(15);
        Assert.Equal(16, Game.ChooseSe(1050));
        Game.PlaySe(30);
        Assert.Equal(-1, Game.ChooseSe(1150));
        Assert.Equal(-1, Game.ChooseSe(2000));
    }
}
