namespace Town.Tests;

/// <summary>The town as the player gets it, with all its systems at work and without a window.</summary>
public sealed class WholeTownTests : IDisposable
{
    const int StepsPerMonth = 4800;

    readonly GameFixture fixture_ = new();
    readonly GameForm form_;

    public WholeTownTests()
    {
        ShippedContent.LoadTables();
        ShippedContent.AddHomeMap(fixture_.Host);
        Game.NewGame(0, true);
        Game.SetSaveS(AppData.SAVES_NAME, "みどり町");
        Game.frmGame_ = form_ = new(GameForm.MODE_NORMAL, false)
        {
            apdat_ = Game,
            canvas_ = Canvas.GetInstance(),
            formMan_ = FormManager.GetInstance(),
            view_ = GameView.GetInstance(),
            pad_ = GamePad.GetInstance(),
        };
        PopUpSystem.stackDataList_.Clear();
        World.ResetWorld();
        World.world.AddSystems(Systems.CreateSystems());
        World.world.CreateMap(128, 128, MapSystem.SIZE_W, MapSystem.SIZE_H, MapSystem.STEP_X, MapSystem.STEP_Y, null);
        int count = 0;
        World.world.Init(ref count);
    }

    AppData Game => fixture_.Game;

    public void Dispose()
    {
        PopUpSystem.stackDataList_.Clear();
        World.ResetWorld();
        FormManager.ResetForTests();
        fixture_.Dispose();
    }

    byte[] Save()
    {
        Game.SyncSaveGame();
        return RecordStore.ReadRecord(AppData.RS_SYSTEM, AppData.RSSYS_SAVE1)!;
    }

    [Fact]
    public void ATownThatHasLivedForMonthsIsTheSameAfterASave()
    {
        for (int step = 0; step < (2 * StepsPerMonth) + 1000; step++)
        {
            form_.ProgressTime(Game.GetAddTime(), 0);
            World.world.Update(0);
        }
        Assert.Equal(2, Game.GetMonth());
        int people = HumanSystem.GetHumanList().Count, entities = World.world.entityManager.entitiesCount;
        Assert.InRange(people, 2, 100);
        // Most of the land is still closed: much of the town refers to ground that isn't saved.
        byte[] saved = Save();
        int[] town = [.. Game.save_!.ints!], system = [.. Game.sysSave_.ints!];
        long[] townLongs = [.. Game.save_.lngs!], systemLongs = [.. Game.sysSave_.lngs!];

        Game.LoadGame(saved);

        Assert.Equal(town, Game.save_!.ints);
        Assert.Equal(townLongs, Game.save_.lngs);
        Assert.Equal(system, Game.sysSave_.ints);
        Assert.Equal(systemLongs, Game.sysSave_.lngs);
        Assert.Equal(people, HumanSystem.GetHumanList().Count);
        Assert.True(World.world.entityManager.entitiesCount < entities);
        byte[] again = Save();
        Assert.Equal(saved, again);
    }
}
