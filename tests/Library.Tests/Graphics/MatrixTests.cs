/*
 * Pins down the matrix conventions that drawing relies on: the direction of turning, the order in
 * which Pre and Post steps act, and the refusal of NaN. It also covers the whole-number placement
 * of ImageTransform and the bounds held by DepthInfo.
 */
using VeltaLibrary;

namespace Library.Tests.Drawing;

public sealed class MatrixTests
{
    /// <summary>
    /// Rounds to three places, since sine and cosine leave tiny remainders that would break exact
    /// comparison.
    /// </summary>
    static (float, float) Map(Matrix matrix, float x, float y)
    {
        matrix.MapPoints(ref x, ref y);
        return (MathF.Round(x, 3), MathF.Round(y, 3));
    }

    [Fact]
    public void TurnsClockwiseAboutThePivot()
    {
        Assert.Equal((0, 1), Map(Matrix.Rotate(90, 0, 0), 1, 0));
        Assert.Equal((10, 11), Map(Matrix.Rotate(90, 10, 10), 11, 10));
        Assert.Equal((10, 11), Map(new Matrix().PreRotate(90, 10, 10), 11, 10));
    }

    [Fact]
    public void PostActsAfterAndPreBefore()
    {
        // Post scales first: 1 becomes 2, then 12. Pre moves first: 1 becomes 11, then 22.
        Assert.Equal((12, 4), Map(Matrix.Scale(2, 2, 0, 0).PostTranslate(10, 0), 1, 2));
        Assert.Equal((22, 4), Map(Matrix.Scale(2, 2, 0, 0).PreTranslate(10, 0), 1, 2));
        Assert.Equal((12, 4), Map(Matrix.Scale(2, 2, 0, 0).PostConcat(Matrix.Translate(10, 0)), 1, 2));
        Assert.Equal((22, 4), Map(Matrix.Scale(2, 2, 0, 0).PreConcat(Matrix.Translate(10, 0)), 1, 2));
    }

    [Fact]
    public void RefusesWhatIsNoNumberAndStaysAsItWas()
    {
        var matrix = Matrix.Translate(3, 4);
        Assert.Throws<ArgumentException>(() => matrix.PostScale(1, float.NaN, 5, 5));
        Assert.Throws<ArgumentException>(() => Matrix.RotateTemporary(float.NaN, 0, 0));
        // The refused PostScale must leave no half-written values behind.
        Assert.Equal(Matrix.Translate(3, 4), matrix);
    }

    /// <summary>
    /// The local offset turns with the angle: 3 + 2 = 5 unturned, 3 - 2 = 1 at 180 degrees.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 2, 5)]
    [InlineData(180, 3, 2, 1)]
    public void PlacesAPictureInWholeNumbers(float angle, int x, int localX, int expected) =>
        Assert.Equal([expected, 0], ImageTransform.GetPoint(x, 0, 1, 1, angle, localX, 0));

    [Fact]
    public void PacksTheBoundsOfDepthRuns()
    {
        var info = new DepthInfo(null);
        info.SetBoundingRect(-3, 4, 20, 10);
        Assert.Equal([-3, 4, 20, 10], info.GetBoundingRect(0, 0));
        info.CreateDepthLines([0, 0, 0, 0, 5, 6, 7, 8], 2);
        Assert.Equal([7, 16, 12, 28], info.depthLines!);
    }
}
