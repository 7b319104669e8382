/*
 * Writes the text of a map file into the content of the host, lets CellularAutomatonMapGenerator
 * read it and checks the town it lays out. Lines are parted by line breaks and cells by tabs; a
 * cell is a row of numbers with its area second and its x and y fourth and fifth. Generate has to
 * run first, as GenerateGroup, GenerateBuild and GetChipSetData work with what it has read.
 */
using System.Text;

namespace Town.Tests;

public sealed class MapGeneratorTests : IDisposable
{
    const int OpenArea = 0, ClosedArea = 1;

    readonly TownGround town_ = new();

    /// <summary>
    /// Each constant is both the group's id and the place of its row in the table.
    /// </summary>
    public MapGeneratorTests() => Town.Data.groupAreaData = RuleState.Rows(
        new GroupAreaData { groupId = OpenArea, openState_ = GroupAreaData.OPEN_STATE_GET_AREA },
        new GroupAreaData { groupId = ClosedArea, openState_ = GroupAreaData.OPEN_STATE_CLOSE });

    public void Dispose() => town_.Dispose();

    void Write(string text) => town_.State.Host.AddContent("map/map_100_00.map", Encoding.UTF8.GetBytes(text));

    Map Lay() => town_.Lay(new CellularAutomatonMapGenerator().Generate(0, 0, false));

    [Fact]
    public void ALineOfTheFileIsAColumnOfTheMap()
    {
        // The text also holds a byte order mark, spaces around a cell, a seventh number and a
        // carriage return at the end. TrimEnd takes the loose tabs off before the last cell is
        // attached, or they would make empty cells.
        Write("\uFEFF0,-1,-1,0,0,2\t1,-1,-1,0,1,2\t-1,-1,-1,0,2,2\n 3,0,-1,1,0,1 \t0,-1,2,1,1,3,99\t \t".TrimEnd() + "\t0,-1,-1,1,2,2\r");
        var map = Lay();

        // Two lines of three cells give a width of 2 and a height of 3, while chips is read by y
        // first.
        Assert.Equal((2, 3), (town_.Map.width, town_.Map.height));
        Assert.Equal([[1, 0, 0, 1, 1]], [map.chips[1][0]]);
        Assert.Equal([0, 0], map.chips[2][0]);
        Assert.All(map.heights, row => Assert.Equal([0, 0], row));
        Assert.Equal(new(TownGround.Road, OpenArea, TownGround.Road, 1, 0, 1), CellularAutomatonMapGenerator.GetChipSetData(1, 0));
        Assert.Equal(default, CellularAutomatonMapGenerator.GetChipSetData(7, 7));
    }

    /// <summary>
    /// Lines are counted from 1. In the second case the later, longer line sets the measure, so the
    /// first is blamed. In the first case the final line break opens an empty third line.
    /// </summary>
    [Theory]
    [InlineData("0,-1,-1,0,0,2\n0,-1,-1,1,0,2\n", "line 3: the map ends with a line break")]
    [InlineData("0,-1,-1,0,0,2\n0,-1,-1,1,0,2\t0,-1,-1,1,1,2", "line 1: 1 cells instead of 2")]
    [InlineData("0,-1,-1,0,0,2\n0,x,-1,1,0,2", "line 2: \"x\" is no number")]
    [InlineData("0,-1,-1,0,0,2\n999,-1,-1,1,0,2", "line 2: there is no chip 999")]
    [InlineData("0,-1,-1,0,0,2\n0,-1,-1,0,0,2", "line 2: the cell (0, 0) stands twice")]
    [InlineData("0,-1,-1,0,0,2\n0,-1,-1,5,0,2", "line 2: the cell (5, 0) lies outside the map")]
    public void AFaultIsToldByFileAndLine(string text, string fault)
    {
        Write(text);
        Assert.Equal("map_100_00.map, " + fault, Assert.Throws<InvalidDataException>(() => Lay()).Message);
    }

    [Fact]
    public void ASeedDrawsTheSameGroundAgainAndKeepsToTheVariants()
    {
        Town.Data.mapChipData[10] = new() { id_ = 10, randomChip = 3070 };
        Town.Data.mapChipData[11] = new() { id_ = 11, randomChip = 3030 };
        Town.Data.mapChipData[12] = new() { id_ = 12, randomChip = 4030 };
        Write(string.Join('\n', Enumerable.Range(0, 40).Select(x => string.Join('\t', Enumerable.Range(0, 40).Select(y => $"10,-1,-1,{x},{y},2")))));

        int[] Draw(int seed)
        {
            // Laying out draws random numbers, so the seed must be set before it.
            Lib.SetSeed(seed);
            return [.. Lay().chips.SelectMany(row => row).Select(chip => chip[4])];
        }

        int[] first = Draw(5);
        Assert.Equal(first, Draw(5));
        Assert.NotEqual(first, Draw(6));
        // Chip 12 has a randomChip as well but must not turn up.
        Assert.Equal([10, 11], first.Distinct().Order());
        // Of the 40 by 40 = 1600 cells, 320 to 640 may become chip 11.
        Assert.InRange(first.Count(id => id == 11), 1600 * 20 / 100, 1600 * 40 / 100);
    }

    /// <summary>
    /// The place is the first corner and the given cell the last: with a size of 3 by 2, DOWN gives
    /// 5 - 3 + 1 = 3 and 5 - 2 + 1 = 4. RIGHT swaps width and height and so gives (4, 3).
    /// </summary>
    [Theory]
    [InlineData(Direction.DOWN, 3, 4)]
    [InlineData(Direction.RIGHT, 4, 3)]
    public void ABuildingEndsAtItsCellInEveryDirection(int direction, int x, int y)
    {
        var place = CellularAutomatonMapGenerator.FindPlace(new() { x = 5, y = 5, dir = direction }, new() { sizeWidth = 3, sizeHeight = 2 });
        Assert.Equal((x, y), (place.X, place.Y));
        Assert.Equal((5, 5), (place.Cells[^1].x, place.Cells[^1].y));
    }

    [Fact]
    public void ASavedTownKeepsItsGroundButClosedAreasAreLaidOutAnew()
    {
        Write("0,-1,-1,0,0,2\t0,0,-1,0,1,2\t0,1,-1,0,2,2");
        Lay();
        new CellularAutomatonMapGenerator().GenerateGroup();
        Assert.Null(town_.Map.mapChips[0][0]!.areaGroup);
        Assert.Equal(ClosedArea, town_.Map.mapChips[2][0]!.areaGroup.groupId);

        // With true, ground outside closed areas gives only two numbers, and just the cell of the
        // closed area gets the full five.
        Assert.Equal([2, 2, 5], new CellularAutomatonMapGenerator().Generate(0, 0, true).chips.Select(row => row[0].Length));
    }

    [Fact]
    public void SmokeHidesWhatIsNotOpenYetAtTheSizeOfItsPicture()
    {
        Write(string.Join('\n', Enumerable.Range(0, 8).Select(x => string.Join('\t', Enumerable.Range(0, 8).Select(y => $"0,{(x > 3 ? 1 : 0)},-1,{x},{y},2")))));
        Lay();
        // A fixed seed, so that both kinds of smoke are sure to turn up among the 32 hidden cells.
        Lib.SetSeed(1);
        new CellularAutomatonMapGenerator().GenerateBuild(true);

        var kinds = new HashSet<int>();
        for (int y = 0; y < 8; y++)
            for (int x = 0; x < 8; x++)
            {
                var ground = town_.Map.mapChips[y][x]!;
                Assert.Equal(x > 3, ground.hasInvisible);
                Assert.Equal(x > 3 ? 159 : TownGround.Grass, ground.mapChip.dataId);
                if (x <= 3)
                    continue;
                var smoke = Assert.Single(ground.cell.children)!;
                var data = smoke.mapChip.GetData();
                // The smoke ends at the cell it hides and reaches back by its size: a picture of 2
                // by 2 for (5, 5) would have its place at (4, 4).
                Assert.Equal((x - data.sizeWidth + 1, y - data.sizeHeight + 1), (smoke.cell.xi, smoke.cell.yi));
                kinds.Add(data.id);
            }
        Assert.Equal([TownGround.Smoke, TownGround.Smoke2], kinds.Order());
    }
}
