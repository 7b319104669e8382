namespace Town.Tests;

public sealed class WorldSaveTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    public WorldSaveTests()
    {
        World.ResetWorld();
        TownWorld.Tables();
        fixture_.NewGame();
    }

    AppData Game => fixture_.Game;

    public void Dispose()
    {
        World.ResetWorld();
        fixture_.Dispose();
    }

    static byte[] Stored(int record) => RecordStore.ReadRecord(AppData.RS_SYSTEM, record) ?? [];

    SaveRecovery.Result ContinueAfterRestart()
    {
        World.ResetWorld();
        fixture_.Restart();
        TownWorld.Tables();
        return new SaveRecovery(Game).ContinueGame();
    }

    /// <summary>Changes the town inside a stored save; the save around it stays sound.</summary>
    static void ChangeTown(Func<byte[], byte[]> change, params int[] records)
    {
        foreach (int record in records)
        {
            var save = AppData.NewGameSave();
            save.Load(Stored(record));
            save.bins![AppData.SAVEB_WORLD] = change(save.bins[AppData.SAVEB_WORLD]!);
            RecordStore.WriteRecord(AppData.RS_SYSTEM, record, save.ToByteArray());
        }
    }

    [Fact]
    public void ATownIsSavedAgainAsItWasLoaded()
    {
        TownWorld.Build();
        int entities = World.world.entityManager.entitiesCount;
        Game.SyncSaveGame();
        byte[] saved = GameFixture.ReadTown();

        Assert.Equal(SaveRecovery.Result.Loaded, ContinueAfterRestart());

        Assert.True(World.world.isLoaded);
        Assert.Equal(entities - 1, World.world.entityManager.entitiesCount); // but for the train
        var anna = World.world.GetSubSet(Filter.And(ComponentType.Resident)).entity!;
        Assert.Same(anna, anna.human.engagement!.human.engagement);
        Assert.Same(anna, anna.human.animalPet!.follow.target);
        Assert.Same(World.world.map!.mapChips[2][2], anna.resident.land);
        Assert.Equal((50f, 73.5f, 11), (anna.position.x, anna.position.z, anna.parameter[Param.IQ].value));
        var rider = World.world.GetSubSet(Filter.And(ComponentType.Vehicle)).entity!.vehicle;
        Assert.Same(rider.rider!.human, rider.getOnHuman);
        var house = World.world.map.mapChips[2][2]!.cell.children.Single();
        Assert.Equal((-2500, 1L << 40, 77L), (house.parameter[Param.MonthlyProfit].value, house.building.repairFinishTimeSeconds, house.building.levelUpFinishTimeSeconds));
        Assert.Equal(1600, World.world.GetSubSet(Filter.And(ComponentType.Construction)).entity!.construction.endValue);

        Game.SyncSaveGame();
        Assert.Equal(saved, GameFixture.ReadTown());
    }

    public static TheoryData<string, Func<byte[], byte[]>> Damages => new()
    {
        { "cut off", town => town[..(town.Length / 2)] },
        { "no town", _ => [] },
        { "far too many entities", town => [.. town[..8], 0x7F, 0xFF, 0xFF, 0xFF, .. town[12..]] },
        { "negative count", town => [.. town[..8], 0xFF, 0xFF, 0xFF, 0xFF, .. town[12..]] },
        { "unknown kind of entity", town => [.. town[..12], 9, .. town[13..]] },
    };

    [Theory]
    [MemberData(nameof(Damages))]
    public void ATownThatCannotBeReadIsNeverReplacedByANewOne(string damage, Func<byte[], byte[]> change)
    {
        Assert.NotEmpty(damage);
        TownWorld.Build();
        Game.SyncSaveGame();
        byte[] good = Stored(AppData.RSSYS_SAVE1);
        Game.SetMonth(5);
        Game.SyncSaveGame();

        ChangeTown(change, AppData.RSSYS_SAVE1);
        Assert.Equal(SaveRecovery.Result.LoadedMirror, ContinueAfterRestart());
        Assert.Equal(5, Game.GetMonth());

        ChangeTown(change, AppData.RSSYS_SAVE1, AppData.RSSYS_SAVE1_MIRROR);
        byte[] damaged = Stored(AppData.RSSYS_SAVE1);
        Assert.Equal(SaveRecovery.Result.PreviousLeft, ContinueAfterRestart());
        Assert.Equal((false, 0), (World.world.isLoaded, World.world.entityManager.entitiesCount));
        Assert.ThrowsAny<Exception>(Game.SyncSaveGame);
        Assert.Equal(damaged, Stored(AppData.RSSYS_SAVE1));
        Assert.Equal(good, Stored(AppData.RSSYS_SAVE1_BACKUP));

        Assert.Equal(SaveRecovery.Result.Loaded, new SaveRecovery(Game).GoBack());
        Assert.NotNull(World.world.map);
    }

    [Fact]
    public void TilesOfClosedAreasAreLeftOut()
    {
        Town.Data.groupAreaData = RuleState.Rows(
            new GroupAreaData { groupId = 0, openState_ = GroupAreaData.OPEN_STATE_GET_AREA },
            new GroupAreaData { groupId = 1, openState_ = GroupAreaData.OPEN_STATE_CLOSE });
        var world = World.world;
        var open = world.CreateMapChip(0, 0, 0, 4, 1, 0, 0, 7, 24, 24, false, 0, 0).AddAreaGroup(0);
        var closed = world.CreateMapChip(1, 0, 0, 4, 1, 0, 0, 7, 24, 24, false, 0, 0).AddAreaGroup(1);
        var above = world.CreateMapChip(1, 0, 0, 4, 1, 0, 0, 7, 24, 24, false, 0, 0);
        above.cell.parent = closed;
        open.cell.children.Add(closed);

        byte[] saved = Pack();
        World.ResetWorld();
        using var stream = new ByteArrayInputStream(saved);
        World.world.Deserialize(stream);

        Assert.Equal((true, 1), (World.world.isLoaded, World.world.entityManager.entitiesCount));
        Assert.Empty(World.world.GetEntity(open.id).cell.children);
        Assert.Equal(above.id + 1, World.world.CreateCamera().id);
    }

    [Fact]
    public void ATileGetsItsPlaceAndItsSharedAnimationBack()
    {
        World.world.CreateMapChip(5, 7, 30, 4, 1, 0, 0, 7, 24, 24, false, 0, 0).AddColor(1, 2, 3, 4);
        byte[] saved = Pack();
        World.ResetWorld();
        using var stream = new ByteArrayInputStream(saved);
        World.world.Deserialize(stream);

        var tile = World.world.GetEntity(0);
        Assert.Equal((120f, 0f, 168f), (tile.position.x, tile.position.y, tile.position.z));
        Assert.Equal((true, false), (tile.hasSyncAnimation, tile.hasColor));
    }

    /// <summary>Nothing in a save tells where a component ends: one byte more or less ruins all that follows.</summary>
    [Fact]
    public void ComponentsKeepTheirSavedSizes()
    {
        int[] sizes =
        [
            25, 13, 12, 4, 6, 8, 12, 0, 0, 2, 8, 25, 1, 0, 2, 57, 31, 4, 0, 8, 1,
            43, 20, 27, 22, 0, 0, 4, 1, 12, 6, 7, 1, 24, 2, 20, 0, 9, 15, 133, 0, 0,
        ];
        var written = Enumerable.Range(0, ComponentType.Counts).Select(type =>
        {
            using var os = new ByteArrayOutputStream();
            var component = type == ComponentType.Follow ? World.world.CreateEntity(EntityType.Base, false).AddFollow(null).follow : ComponentFactory.Create(type)!;
            component.Serialize(os);
            component.SerializeExtra(os);
            return os.ToByteArray().Length;
        });
        string[] names = [.. typeof(ComponentType).GetFields().Where(static field => field.IsLiteral).OrderBy(static field => (int)field.GetRawConstantValue()!).Select(static field => field.Name)];
        Assert.Equal(names.Zip(sizes, static (name, size) => $"{name}: {size}"), names.Zip(written, static (name, size) => $"{name}: {size}"));
    }

    [Fact]
    public void ATileIsSavedByTheMarksOfItsComponents()
    {
        var tile = World.world.CreateEntity(MyEntityType.MapChip, false).AddMapChip(258).AddCell(5, 7, null, null).AddDirection(3).AddInvisible();
        Assert.StartsWith(
            "0000000000000001" + "00000001" // next id, entities
            + "01" + "0000000000000000" + "00" + "00000000" // kind, id, destroyed, flags
            + "01" + "0503" // marks of tile, cell, invisible and direction
            + "09" + "0102" + "04" + "0005" + "0007" + "00" + "0100000000" + "1A" + "0C" + "03",
            Convert.ToHexString(Pack()));
        Assert.Equal(0, tile.id);
    }

    static byte[] Pack()
    {
        using var os = new ByteArrayOutputStream();
        World.world.entityManager.UpdateSerializationEntities();
        World.world.Serialize(os);
        return os.ToByteArray();
    }
}
