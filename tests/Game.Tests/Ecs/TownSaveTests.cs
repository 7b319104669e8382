/*
 * Saves the home town to bytes and loads it again, to show that the round trip changes nothing and
 * that closed areas can be laid out anew. Save and Load both work on the static World.world: Load
 * resets it before reading, so the town found afterwards comes from the bytes.
 */
using System.Text;
using ContentBuilder.Maps;

namespace Town.Tests;

public sealed class TownSaveTests : IDisposable
{
    readonly TownGround town_ = new();

    public void Dispose() => town_.Dispose();

    static byte[] Save()
    {
        GameFixture.AddSystems();
        World.world.entityManager.UpdateSerializationEntities();
        using var stream = new ByteArrayOutputStream();
        World.world.Serialize(stream);
        return stream.ToByteArray();
    }

    static void Load(byte[] saved)
    {
        World.ResetWorld();
        World.world.Deserialize(new ByteArrayInputStream(saved));
        Assert.True(World.world.isLoaded);
    }

    [Fact]
    public void TheHomeTownIsReadWholeAndSurvivesASave()
    {
        ShippedContent.AddHomeMap(town_.State.Host);
        // Blank rows are enough here: the chip ids in the map only need a row to find.
        Town.Data.mapChipData = RuleState.Rows([.. Enumerable.Range(0, 1000).Select(_ => new MapChipData())]);
        Town.Data.groupAreaData = RuleState.Rows(
            [.. Enumerable.Range(0, 16).Select(group => new GroupAreaData { groupId = group, openState_ = GroupAreaData.OPEN_STATE_GET_AREA })]);

        var generator = new CellularAutomatonMapGenerator();
        town_.Lay(generator.Generate(0, 0, false));
        generator.GenerateGroup();
        Assert.Equal((128, 128), (town_.Map.width, town_.Map.height));
        Assert.DoesNotContain(null, town_.Map.mapChips.SelectMany(row => row));

        byte[] saved = Save();
        Load(saved);
        Assert.Equal(saved, Save());

        // Saves leave closed areas out. They are laid out again, and nothing else.
        Town.Data.groupAreaData[3].openState_ = GroupAreaData.OPEN_STATE_CLOSE;
        Load(Save());
        var missing = town_.Map.mapChips.SelectMany(row => row).Select(ground => ground == null).ToArray();
        Assert.Contains(true, missing);
        // Generated with true, a cell has more than four values only where ground is to be laid,
        // so this pattern must match the holes cell by cell.
        Assert.Equal(missing, generator.Generate(0, 0, true).chips.SelectMany(row => row).Select(chip => chip.Length > 4));
    }
}
