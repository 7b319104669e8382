using VeltaLibrary;

namespace Library.Tests.Math;

public class VeltaMathTests
{
    [Theory]
    [InlineData(1, 0, 90)]
    [InlineData(0, -1, 180)]
    [InlineData(-1, 0, 270)]
    [InlineData(0, 1, 0)]
    [InlineData(-1, -1, 225)]
    [InlineData(0, 0, 0)]
    public void Directions_in_degrees(float x, float z, float expected) => Assert.Equal(expected, VeltaMath.VecToAngle(x, z));

    [Fact]
    public void Angles_between_directions()
    {
        Assert.Equal(20, VeltaMath.GetDifferenceAngle(350, 10));
        Assert.Equal(20, VeltaMath.GetDifferenceAngle(10, 350));
        Assert.Equal(90, VeltaMath.VecToAngle(2, 0, 0, 3));
        Assert.Equal(270, VeltaMath.VecToAngle(0, 3, 2, 0));
        Assert.Equal(float.NaN, VeltaMath.VecToAngle(0, 0, 1, 0));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(10, 3)]
    [InlineData(15, 4)]
    [InlineData(16, 4)]
    [InlineData(1000000000000, 1000000)]
    [InlineData(long.MaxValue, 3037000499)]
    public void Whole_square_roots(long value, long root) => Assert.Equal(root, VeltaMath.Sqrt(value));

    [Theory]
    [InlineData(27f, 3f)]
    [InlineData(-8f, -2f)]
    [InlineData(1e12f, 1e4f)]
    [InlineData(float.MaxValue, 6.981463e12f)]
    [InlineData(float.NaN, float.NaN)]
    [InlineData(float.PositiveInfinity, float.PositiveInfinity)]
    public void Cube_roots_always_come_to_an_end(float value, float root)
    {
        float actual = VeltaMath.Cbrt(value);
        if (float.IsFinite(root))
            Assert.Equal(1, actual / root, 5);
        else
            Assert.Equal(root, actual);
    }

    [Fact]
    public void Powers_wrap()
    {
        Assert.Equal(1, VeltaMath.Pow(2, 0));
        Assert.Equal(1024, VeltaMath.Pow(2, 10));
        Assert.Equal(1, VeltaMath.Pow(5, -1));
        Assert.Equal(1410065408, VeltaMath.Pow(10, 10));
    }

    [Fact]
    public void A_line_of_cells_has_both_ends()
    {
        Assert.Equal([new(0, 0, 0), new(1, 0, 0), new(2, 1, 0), new(3, 1, 0)], VeltaMath.GetLine(0, 0, 3, 1, out bool isXInc));
        Assert.True(isXInc);
        Assert.Equal([new(2, 2, 0)], VeltaMath.GetLine(2, 2, 2, 2));
        List<Point> steep = VeltaMath.GetLine(1, 9, 0, 3, out isXInc);
        Assert.False(isXInc);
        Assert.Equal((7, new Point(0, 3, 0)), (steep.Count, steep[^1]));
    }

    [Fact]
    public void Rows_are_sorted_by_a_column()
    {
        int[][] rows = [[1, 5], [2, 3], [3, 9], [4, 3]];
        int[][] down = VeltaMath.QSort(rows, 1, false);
        Assert.Equal([9, 5, 3, 3], down.Select(row => row[1]));
        Assert.Equal([3, 3, 5, 9], rows.Select(row => row[1]));
        int[][] equal = [[1, 0], [2, 0]];
        Assert.Equal([2, 1], VeltaMath.QSort(equal, 1, false).Select(row => row[0]));
    }

    [Fact]
    public void Circles_of_a_triangle()
    {
        Assert.Equal([1f, 1f, 1f], VeltaMath.GetInscribedCircle(0, 0, 4, 0, 0, 3));
        Assert.Equal([2f, 1.5f, 2.5f], VeltaMath.GetCircumscribedCircle(0, 0, 4, 0, 0, 3));
        Assert.Equal([3f, -3f, 3f], VeltaMath.GetEscribedCircle(0, 0, 4, 0, 0, 3));
        Assert.Equal(float.NaN, VeltaMath.GetArrivalAngle(1, 10, 10));
        Assert.Equal(45, VeltaMath.GetArrivalAngle(10, 10, 10), 4);
    }

    [Fact]
    public void A_point_ahead_is_drawn_at_the_centre()
    {
        float[] place = VeltaMath.TransPoint(0, 0, 5, new Transform(), 90);
        Assert.Equal([120f, 120f, 5f], place);
    }
}
