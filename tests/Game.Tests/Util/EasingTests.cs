/*
 * Pins the easing curves, which take start, end, number of frames and current frame, at their
 * edges and at a few points worked out by hand.
 */
namespace Town.Tests;

public class EasingTests
{
    static readonly Func<float, float, int, int, float>[] Curves =
        [Easing.CubicInOut, Easing.ElasticIn, Easing.ElasticOut, Easing.BackIn, Easing.BackOut];

    [Fact]
    public void EveryCurveRestsOutsideItsFrames()
    {
        foreach (var curve in Curves)
        {
            Assert.Equal(3, curve(3, 9, 10, -1));
            Assert.Equal(9, curve(3, 9, 10, 10));
            // With no frames at all the end is reached at once, without a division by zero.
            Assert.Equal(9, curve(3, 9, 0, 0));
        }
    }

    [Fact]
    public void CubicStaysBetweenItsEnds()
    {
        Assert.Equal(50, Easing.CubicInOut(0, 100, 10, 5));
        Assert.Equal(50, Easing.CubicInOut(100, 0, 10, 5));
        // One tenth of the way gives 4 * 0.1^3 = 0.004, which is 0.4 of 100; frame 9 mirrors it.
        Assert.Equal(0.4f, Easing.CubicInOut(0, 100, 10, 1), 0.001f);
        Assert.Equal(99.6f, Easing.CubicInOut(0, 100, 10, 9), 0.001f);
    }

    [Fact]
    public void BackCurvesOvershootAndIntegersAreCut()
    {
        Assert.Equal(-1.43f, Easing.BackIn(0f, 100f, 10, 1), 0.01f);
        // Whole numbers choose the integer version, which cuts towards zero: -1.43 becomes -1, not
        // -2.
        Assert.Equal(-1, Easing.BackIn(0, 100, 10, 1));
        Assert.Equal(101.43f, Easing.BackOut(0f, 100f, 10, 9), 0.01f);
        Assert.Equal(101, Easing.BackOut(0, 100, 10, 9));
    }

    [Fact]
    public void ElasticCurvesSwing()
    {
        Assert.Equal(0, Easing.ElasticOut(0, 100, 10, 0), 0.001f);
        // Two frames in: 100 + 100 * 2^-2 * sin(5/12 of a turn).
        Assert.Equal(112.5f, Easing.ElasticOut(0, 100, 10, 2), 0.01f);
        // The way in is the way out, turned round.
        Assert.Equal(100 - Easing.ElasticOut(0, 100, 10, 2), Easing.ElasticIn(0, 100, 10, 8), 0.01f);
    }
}
