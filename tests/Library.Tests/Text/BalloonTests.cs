using VeltaLibrary;

namespace Library.Tests.Text;

public sealed class BalloonTests
{
    /// <summary>The balloon covers (0, 0) to (40, 20).</summary>
    [Theory]
    [InlineData(-5, 10, 45, 30, "0 0 40 10")] // along the bottom
    [InlineData(-5, -5, 45, 5, "0 5 40 20")] // along the top
    [InlineData(-5, -5, 10, 25, "10 0 40 20")] // left side
    [InlineData(30, -5, 45, 25, "0 0 30 20")] // right side
    [InlineData(30, 10, 45, 30, null)] // a corner
    [InlineData(10, 5, 20, 15, null)] // within
    [InlineData(-5, -5, 45, 25, null)] // all of it
    [InlineData(50, 0, 60, 20, "0 0 40 20")] // beside it
    public void MasksCutOneSideOrHideAll(int left, int top, int right, int bottom, string? rest)
    {
        var extent = new RectangleF(0, 0, 40, 20);
        var cut = new RectangleF(-200, -200, 240, 220);

        bool visible = Balloon.CutToMask(extent, cut, new RectangleF(left, top, right, bottom));

        Assert.Equal(rest, visible ? $"{extent.left} {extent.top} {extent.right} {extent.bottom}" : null);
        Assert.False(visible && cut.left < right && left < cut.right && cut.top < bottom && top < cut.bottom, "The mask stays free.");
    }
}
