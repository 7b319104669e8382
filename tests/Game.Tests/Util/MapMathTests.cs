/*
 * Checks the geometry of the town map: conversions between cells and points, the cells that
 * buildings, borders and walks cover, directions, and the small vector and rectangle types.
 * Results are turned into tuples by Pair so that they compare by value. The order of the cells is
 * part of what is tested, not only which cells there are.
 */
namespace Town.Tests;

public class MapMathTests
{
    const int Step = 24;

    static (int, int) Pair(Vector2D<int> v) => (v.x, v.y);

    /// <summary>
    /// x is (xi - yi) * 24 and y is (xi + yi) * 12: cell (3, 5) lies at (-48, 96).
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0)]
    [InlineData(3, 5, -48, 96)]
    [InlineData(127, 0, 3048, 1524)]
    [InlineData(127, 127, 0, 3048)]
    public void ACellAndItsPointLeadToEachOther(int xi, int yi, int x, int y)
    {
        Assert.Equal((x, y), Pair(Coordinate.CellLocationToIsometric(xi, yi, Step, Step)));
        Assert.Equal((xi, yi), Pair(Coordinate.IsometricToCellLocation(x, y, Step, Step)));
    }

    /// <summary>
    /// Cutting towards zero makes cell 0 reach to both sides of the origin: -23 / 24 is still 0,
    /// and -24 is the first to give -1.
    /// </summary>
    [Theory]
    [InlineData(-23, -23, 0, 0)]
    [InlineData(-24, 0, -1, 0)]
    [InlineData(47.9f, 48, 1, 2)]
    public void TopViewCellsAreCutTowardsTheOrigin(float x, float y, int xi, int yi) =>
        Assert.Equal((xi, yi), Pair(Coordinate.TopViewToCellLocation(x, y, Step, Step)));

    [Fact]
    public void ConversionsMakeNothingNew()
    {
        // One call goes ahead of the measurement, so that what a first use may set up is not
        // counted; after that not a single byte may be allocated.
        Coordinate.IsometricToCellLocation(24, 12, Step, Step);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            Coordinate.IsometricToCellLocation(i, i, Step, Step);
            Coordinate.CellLocationToIsometric(i, i, Step, Step);
        }
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void ABuildingThatFacesSidewaysLiesOnItsSide()
    {
        // The size is 2 by 3. Facing right swaps the sides, so three cells lie along x and two
        // along y; facing up keeps them.
        Assert.Equal([(5, 5), (6, 5), (7, 5), (5, 6), (6, 6), (7, 6)], CellUtil.GetRange(5, 5, 2, 3, Direction.RIGHT).Select(Pair));
        Assert.Equal([(5, 5), (6, 5), (5, 6), (6, 6), (5, 7), (6, 7)], CellUtil.GetRange(5, 5, 2, 3, Direction.UP).Select(Pair));
        Assert.Empty(CellUtil.GetRange(5, 5, 0, -1, Direction.UP));
    }

    [Fact]
    public void TheBorderOfARectangle()
    {
        // The last argument leaves out the corners: 8 border cells become 4. A single cell is a
        // corner itself, so with true nothing remains.
        Assert.Equal([(0, 0), (1, 0), (2, 0), (0, 1), (2, 1), (0, 2), (1, 2), (2, 2)], CellUtil.GetRect(0, 0, 3, 3, false).Select(Pair));
        Assert.Equal([(1, 0), (0, 1), (2, 1), (1, 2)], CellUtil.GetRect(0, 0, 3, 3, true).Select(Pair));
        Assert.Single(CellUtil.GetRect(4, 4, 1, 1, false));
        Assert.Empty(CellUtil.GetRect(4, 4, 1, 1, true));
    }

    [Fact]
    public void TheCellsAroundOneComeInTheOrderOfTheWalk()
    {
        // Range 3 reaches two steps and gives 13 cells. The start is among them, because the walk
        // steps back onto it.
        Assert.Equal(
            [(0, -1), (0, -2), (1, -1), (0, 0), (-1, -1), (1, 0), (2, 0), (1, 1), (0, 1), (0, 2), (-1, 1), (-1, 0), (-2, 0)],
            CellUtil.GetRange(0, 0, 3).Select(pair => Pair(pair[0])));
        // Range 1 gives the four neighbours without the start, just as range 2 does; the loop
        // below therefore begins at 2 and walks range - 1 steps.
        Assert.Equal([(7, 6), (8, 7), (7, 8), (6, 7)], CellUtil.GetRange(7, 7, 1).Select(pair => Pair(pair[0])));

        for (int range = 2; range <= 7; range++)
        {
            var plain = new List<(int, int)>();
            PlainWalk(plain, 9, 9, range - 1);
            var cells = CellUtil.GetRange(9, 9, range);
            Assert.Equal(plain, cells.Select(pair => Pair(pair[0])));
            // The second vector of a pair is the offset of the cell from the start.
            Assert.All(cells, pair => Assert.Equal((pair[0].x - 9, pair[0].y - 9), Pair(pair[1])));
        }
    }

    /// <summary>The walk without any short cut.</summary>
    static void PlainWalk(List<(int, int)> cells, int x, int y, int range)
    {
        foreach (var offset in Direction.OFFSETS)
        {
            var next = (x + offset.x, y + offset.y);
            if (!cells.Contains(next))
                cells.Add(next);
            // Goes on from cells that are already listed, too. A cell first met on the last step
            // may be reached again with steps to spare, and its neighbours would be missed
            // otherwise. The depth-first order with OFFSETS fixes the expected sequence.
            if (range - 1 >= 1)
                PlainWalk(cells, next.Item1, next.Item2, range - 1);
        }
    }

    /// <summary>
    /// On a diagonal the vertical direction wins, and a cell looking at itself looks up.
    /// </summary>
    [Theory]
    [InlineData(2, 2, Direction.DOWN)]
    [InlineData(-2, 2, Direction.DOWN)]
    [InlineData(2, -1, Direction.RIGHT)]
    [InlineData(-3, -1, Direction.LEFT)]
    [InlineData(0, 0, Direction.UP)]
    public void LooksTowardsACell(int x, int y, int direction)
    {
        Assert.Equal(direction, Direction.Look(0, 0, x, y));
        Assert.Equal(direction, Direction.Invert(Direction.Invert(direction)));
    }

    [Fact]
    public void ARectangleIsCutFromItsOldCorner()
    {
        var cut = RectUtil.ClampMax(new Rect(-2, 8, 5, 5), new Rect(0, 0, 10, 10));
        Assert.Equal((0, 8, 5, 1), (cut.x, cut.y, cut.width, cut.height));
    }

    [Fact]
    public void VectorsAreSavedBigEndian()
    {
        var stream = new ByteArrayOutputStream();
        new Vector2D<int>(1, -2).Serialize(stream);
        new Vector2D<long>(1, 2).Serialize(stream);
        new Vector3(1, 0, -2).Serialize(stream);
        // These are 20 bytes: two integers of the cell and three floats of the point. The vector
        // of longs adds none, so the point is read directly after the cell.
        Assert.Equal("00000001FFFFFFFE3F80000000000000C0000000", Convert.ToHexString(stream.ToByteArray()));

        var input = new ByteArrayInputStream(stream.ToByteArray());
        var cell = new Vector2D<int>();
        cell.Deserialize(input);
        var point = new Vector3();
        point.Deserialize(input);
        Assert.Equal((1, -2), Pair(cell));
        Assert.Equal((1f, 0f, -2f), (point.x, point.y, point.z));
    }

    [Fact]
    public void LengthsOfVectors()
    {
        Assert.Equal(5, new Vector3(3, 4, 0).magnitude);
        Assert.Equal(0.6f, new Vector3(3, 4, 0).normalized.x);
        // The zero vector has no length to divide by and stays zero instead of turning into NaN.
        Assert.Equal(Vector3.zero, Vector3.zero.normalized);
    }
}
