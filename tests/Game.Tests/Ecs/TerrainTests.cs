/*
 * Checks generated terrain at two levels: islands from RandomMapGenerator, and the cell rules of
 * CellularAutomatonMapGenerator on tiny grids written as digits. Read turns such a grid into rows
 * of numbers, indexed [y][x] like the chips and heights of a map. Paint draws the island to an
 * image for the eye and has no part in the assertions.
 */
using SkiaSharp;

namespace Town.Tests;

/// <summary>Land that is made up. Set TOWN_GALLERY to a folder to look at an island.</summary>
public sealed class TerrainTests
{
    const int Alive = 1, Rock = 9;

    /// <summary>
    /// Paint indexes this by chip[0], but water_ by the picture number less 31.
    /// </summary>
    static readonly uint[] colors_ = [0, 0xFF78B450, 0, 0, 0xFFEBD791, 0xFF8C8278];
    static readonly uint[] water_ = [0xFF82D2E6, 0xFF5AAADC, 0xFF3C82C8, 0xFF285AA0];

    [Fact]
    public void AnIslandHasAHillABeachAndWaterThatGrowsDeeper()
    {
        const int size = 230, middle = size / 2;
        var map = new RandomMapGenerator().Generate(size, size, false);
        Paint(map, "island.png");

        var seen = new Dictionary<int, int>();
        for (int yi = 0; yi < size; yi++)
        {
            for (int xi = 0; xi < size; xi++)
            {
                int[] chip = map.chips[yi][xi];
                seen[chip[1]] = seen.GetValueOrDefault(chip[1]) + 1;
                // With middle at 115 this square runs from 12 to 220 on both axes. It ends well
                // inside the map of 230, so the neighbour lookups below can't leave the arrays.
                bool around = Math.Min(xi, yi) >= middle - 103 && Math.Max(xi, yi) <= middle + 105;
                if (!around)
                    Assert.Equal((37, 0), (chip[4], map.heights[yi][xi]));
                else if (chip[0] is BaseMapGenerator.TYPE_GROUND or BaseMapGenerator.TYPE_SAND)
                    Assert.DoesNotContain(34, Direction.OFFSETS.Select(step => map.chips[yi + step.y][xi + step.x]).Where(other => other[0] == BaseMapGenerator.TYPE_WATER).Select(other => other[1]));
            }
        }
        Assert.All([31, 32, 33, 34, 38, 39], picture => Assert.True(seen.GetValueOrDefault(picture) > 50, $"picture {picture}: {seen.GetValueOrDefault(picture)}"));
        // The four points lie on one diagonal, at 15, 25, 55 and 80, so the land must fall from 7
        // near the corner to 0 nearer the middle.
        Assert.Equal([7, 7, 4, 0], [map.heights[middle - 100][middle - 100], map.heights[middle - 90][middle - 90], map.heights[middle - 60][middle - 60], map.heights[middle - 35][middle - 35]]);
    }

    [Fact]
    public void ASmallMapShowsTheMiddleOfTheIsland()
        => Assert.All(new RandomMapGenerator().Generate(40, 20, false).chips.SelectMany(row => row), chip => Assert.NotEqual(BaseMapGenerator.TYPE_SAND, chip[0]));

    [Theory]
    [InlineData("111/101/111", 1)]
    [InlineData("000/010/000", 0)]
    [InlineData("000/090/000", 9)]
    public void ACellLivesOnAmongOthersAndDiesAlone(string grid, int expected)
        => Assert.Equal(expected, CellularAutomatonMapGenerator.GetState(Read(grid), 1, 1, Alive, Rock));

    [Theory]
    [InlineData("010/111/010", 1, 1, 1)]
    [InlineData("010/101/010", 1, 1, 1)]
    [InlineData("000/010/000", 1, 1, 0)]
    [InlineData("010/100/000", 0, 0, 1)]
    [InlineData("100/000/000", 0, 0, 0)]
    [InlineData("110/000/000", 0, 0, 1)]
    public void ALoneCellBecomesLikeItsNeighbours(string grid, int xi, int yi, int expected)
    {
        // AdjustState writes into the grid it is given, so the result is read back from states. In
        // "010/100/000" the corner (0, 0) is empty with live cells to its right and below, and
        // turns to 1.
        int[][] states = Read(grid);
        CellularAutomatonMapGenerator.AdjustState(states, xi, yi, Alive, 0);
        Assert.Equal(expected, states[yi][xi]);
    }

    [Fact]
    public void AWindowGrowsWithinItsEdges()
    {
        int[][] source = CellularAutomatonMapGenerator.CreateInitialStates(12, 10, 2, () => Alive);
        Assert.Equal(8 * 6, source.Sum(row => row.Sum()));
        // Zero steps only cut out the window of 6 by 5 cells that starts at (1, 1). Its first row
        // and column still fall in the margin of 2 and are 0.
        int[][] copy = CellularAutomatonMapGenerator.Simulate(source, 1, 1, 6, 5, Alive, Rock, 0);
        Assert.Equal(Read("000000/011111/011111/011111/011111"), copy);
        int[][] grown = CellularAutomatonMapGenerator.Simulate(source, 1, 1, 6, 5, Alive, Rock, 4);
        Assert.Equal([copy[0], copy[4]], new[] { grown[0], grown[4] });
        // The margin of 1 leaves just the centre of the 3 by 3 result to be filled, where the live
        // 1 is doubled to 2.
        Assert.Equal(Read("000/020/000"), CellularAutomatonMapGenerator.CreateInitialStates(copy, 1, 1, 3, 3, 1, state => state * 2));
    }

    static int[][] Read(string grid) => Array.ConvertAll(grid.Split('/'), row => row.Select(letter => letter - '0').ToArray());

    static void Paint(Map map, string file)
    {
        if (Environment.GetEnvironmentVariable("TOWN_GALLERY") is not { Length: > 0 } folder)
            return;
        const int cell = 4;
        using var bitmap = new SKBitmap(map.chips[0].Length * cell, map.chips.Length * cell);
        for (int y = 0; y < bitmap.Height; y++)
        {
            for (int x = 0; x < bitmap.Width; x++)
            {
                int[] chip = map.chips[y / cell][x / cell];
                var color = new SKColor(chip[0] == BaseMapGenerator.TYPE_WATER ? water_[chip[1] - 31] : colors_[chip[0]]);
                // A level of height adds 12 to the three colours, so height 7 adds 84. The sums
                // below are capped at 255, because the cast to byte would wrap round.
                byte light = (byte)(map.heights[y / cell][x / cell] * 12);
                bitmap.SetPixel(x, y, new SKColor((byte)Math.Min(255, color.Red + light), (byte)Math.Min(255, color.Green + light), (byte)Math.Min(255, color.Blue + light)));
            }
        }
        using var output = File.Create(Path.Combine(folder, file));
        bitmap.Encode(output, SKEncodedImageFormat.Png, 100);
    }
}
