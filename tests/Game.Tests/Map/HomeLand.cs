namespace Town.Tests;

/// <summary>The shipped home town as it is at the start, with windows over it.</summary>
sealed class HomeLand : IDisposable
{
    public HomeLand()
    {
        ShippedContent.LoadTables();
        ShippedContent.AddHomeMap(Windows.Host);
        Game.NewGame(0, true);
        World.ResetWorld();
        World.world.AddSystems(Systems.CreateSystems());
        World.world.CreateMap(128, 128, MapSystem.SIZE_W, MapSystem.SIZE_H, MapSystem.STEP_X, MapSystem.STEP_Y, null);
        int count = 0;
        World.world.Init(ref count);
        Game.frmGame_ = null;
    }

    public WindowFixture Windows { get; } = new();
    public AppData Game => Windows.Game;

    /// <summary>Puts a piece up at once, for nothing.</summary>
    public static Entity Place(MapChipData chip, int x, int y)
    {
        Assert.True(ChipPlaceSystem.PlaceChip(x, y, Direction.DOWN, chip, CellUtil.GetRange(x, y, chip.sizeWidth, chip.sizeHeight, Direction.DOWN),
            false, true, false, -1, -1, false, ChipPlaceSystem.CONSUME_TYPE_NONE));
        return MapSystem.GetMapChipBuild(x, y)!;
    }

    public void Dispose()
    {
        World.ResetWorld();
        Windows.Dispose();
    }
}
