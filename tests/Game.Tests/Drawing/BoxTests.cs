namespace Town.Tests;

public sealed class BoxTests : IDisposable
{
    readonly Sketch sketch_ = new();

    public void Dispose() => sketch_.Dispose();

    [Theory]
    [InlineData(Graphics.ANCHOR_CENTER, 45, 40)]
    [InlineData(Graphics.ANCHOR_CENTER | Graphics.ANCHOR_RIGHT, 90, 40)]
    [InlineData(Lib.ANCHOR_WIDTH_CENTER | Graphics.ANCHOR_BOTTOM, 45, 80)]
    [InlineData(0, 0, 0)]
    public void AnObjectLiesAtItsAnchor(int anchor, int x, int y) => Assert.Equal([x + 3, y + 4], Lib.GetAnchorPos(10, 20, 3, 4, 100, 100, anchor));

    [Fact]
    public void OnlyWhatLiesInTheClipIsLeft()
    {
        Assert.Equal([90, 90, 10, 10], Lib.ClipArea(0, 0, 100, 100, 90, 90, 20, 20)!);
        Assert.Equal([5, 6, 10, 14], Lib.ClipArea(5, 6, 100, 100, 0, 0, 15, 20)!);
        Assert.Null(Lib.ClipArea(0, 0, 100, 100, 100, 0, 10, 10));
        sketch_.G.Scale(200);
        sketch_.G.SetOrigin(10, 0);
        Assert.Equal([-10, 0, 110, 100], Lib.ClipArea(sketch_.G, -50, -50, 150, 500)!);
    }

    [Fact]
    public void GradientsAreDrawnInBands()
    {
        Assert.Equal([new(0, 0, 5, 3), new(0, 3, 5, 3), new(0, 6, 5, 3), new(0, 9, 5, 1)],
            sketch_.Draw(g => Lib.FillGradationRectV(g, 0, 0, 5, 10, Lib.WHITE, Lib.WHITE, 3)));
        Assert.Equal([new(7, 1, 2, 5), new(9, 1, 2, 5)], sketch_.Draw(g => Lib.FillGradationRectH(g, 7, 1, 4, 5, Lib.WHITE, Lib.WHITE, 2)));
        sketch_.Draw(g => Lib.FillGradationRectV(g, 0, 0, 5, 2, Lib.WHITE, Lib.WHITE, 2));
        Assert.Equal(Lib.BLACK, sketch_.G.GetColor());
    }

    [Fact]
    public void ATransparentLastColourLeavesTheBoxOpen()
    {
        int framed = sketch_.Draw(g => Lib.FillBox(g, 0, 0, 20, 10, [Lib.BLACK, 0xFFFFFF])).Length;
        Assert.Equal(framed + 1, sketch_.Draw(g => Lib.FillBox(g, 0, 0, 20, 10, [Lib.BLACK, Lib.WHITE])).Length);
        Assert.Empty(sketch_.Draw(g => Lib.FillBox(g, 0, 0, 20, 10, [])));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(50, 25)]
    [InlineData(150, 50)]
    public void AGaugeShowsWhateverIsNotNothing(int ratio, int width) => Assert.Equal(width, Lib.GaugeBar(50, ratio));

    [Fact]
    public void CurvesComeBack()
    {
        Assert.Equal([0, 10, 0], new[] { 0, 10, 20 }.Select(frame => Lib.SinCurve(10, 20, frame)));
        Assert.Equal([0, 100, 0], new[] { 0, 5, 10 }.Select(frame => Lib.Easing2(0, 100, 10, frame, 0)));
    }

    [Fact]
    public void BarsGrowToTheirHeightAndNoFurther()
    {
        var graph = new BarGraph([0, 5, -5, -100]);
        Assert.Equal([0, 13, 6, 13], new[] { 0, 5, -5, -100 }.Select(graph.ConvertValueToBarHeight));
        Assert.Equal(0, graph.CalculateHeightRatioOf(3));
        graph.ChangeValues(new int[12]);
        graph.Flush();
        Assert.All(Enumerable.Range(0, 12), i => Assert.Equal(100, graph.CalculateHeightRatioOf(i)));
    }
}
