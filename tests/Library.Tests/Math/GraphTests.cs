using VeltaLibrary;

namespace Library.Tests.Math;

public class GraphTests
{
    [Theory]
    [InlineData(0, 255, 10, -5, 0, 0)]
    [InlineData(0, 255, 10, 1, 0, 25)]
    [InlineData(0, 255, 10, 9, 0, 229)]
    [InlineData(0, 255, 10, 10, 0, 255)]
    [InlineData(0, 10, 10, 5, 100, 8)]
    [InlineData(0, 10, 10, 5, -100, 1)]
    [InlineData(255, 0, 10, 5, 0, 127)]
    [InlineData(3, 9, 0, 0, 0, 9)]
    [InlineData(3, 9, 0, -1, 0, 3)]
    [InlineData(0, 100, 10, 8, 200, 100)]
    public void Easing_moves_from_start_to_end(int from, int to, int length, int frame, int edging, int expected)
    {
        Assert.Equal(expected, Graph.Easing(from, to, length, frame, edging));
        Assert.Equal(expected, Graph.Easing((long)from, to, length, frame, edging));
        Assert.Equal(expected, (int)Graph.Easing((float)from, to, length, frame, edging));
    }

    [Fact]
    public void Lerp_slows_down_and_stops_one_unit_short() =>
        Assert.Equal([0, 40, 70, 90, 90, 90], Enumerable.Range(0, 6).Select(frame => Graph.Lerp(0, 100, 4, frame)));

    [Fact]
    public void A_curve_is_pulled_by_its_middle_point()
    {
        Assert.Equal([75, 25], Graph.Bezier(0, 0, 100, 0, 100, 100, 2048, null));
        var result = new float[2];
        Assert.Same(result, Graph.BezierF(0, 0, 100, 0, 100, 100, 4096, result));
        Assert.Equal([100f, 100f], result);
    }

    [Fact]
    public void What_runs_every_frame_allocates_nothing()
    {
        PointF[] square = [new(0, 0, 0), new(4, 0, 0), new(4, 4, 0), new(0, 4, 0)];
        int sum = Run(square);
        long before = GC.GetAllocatedBytesForCurrentThread();
        sum += Run(square);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.NotEqual(0, sum);

        static int Run(PointF[] square)
        {
            int sum = 0;
            for (int i = 0; i < 100; i++)
            {
                sum += Graph.Easing(0, 255, 100, i, 80);
                sum += BitUtil.Split(i)[1];
                sum += VeltaMath.CheckHitRect(i, 0, 5, 5, 50, 0, 5, 5) ? 1 : 0;
                sum += VeltaMath.CheckHitPointRect(i, 3, 0, 0, 50, 50) ? 1 : 0;
                sum += VeltaMath.IsContainPoint(square, i, 2) ? 1 : 0;
                sum += VeltaMath.CheckHitLine(new PointF(i, 0, 0), new PointF(0, i, 0), square[0], square[2]).IsHit ? 1 : 0;
                sum += (int)JSystem.CurrentTimeMillis() & 1;
            }

            return sum;
        }
    }
}
