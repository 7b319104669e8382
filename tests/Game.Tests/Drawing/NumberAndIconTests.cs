namespace Town.Tests;

public sealed class NumberAndIconTests : IDisposable
{
    const int Digit = 8;

    readonly Sketch sketch_ = new();

    public NumberAndIconTests()
    {
        var glyphs = Enumerable.Range(0, 28).Select(i => new SebCell { Frame = i, TexId = 0, U = i * Digit, W = Digit, H = 10 });
        sketch_.Game.resCom_ = Sketch.MakeFolder(Sketch.MakeImage(28 * Digit, 10), (AppData.RESCOM_SEB_NUM_S_02, [.. glyphs]));
    }

    public void Dispose() => sketch_.Dispose();

    int Draw(Graphics? g, string text, bool keepsSign = false, int anchor = 0) =>
        sketch_.Game.DrawNumImage(g, text, AppData.RESCOM_SEB_NUM_S_02, 100, 50, anchor, keepsSign, 100);

    int[] Glyphs(string text, bool keepsSign = false) => [.. sketch_.Draw(g => Draw(g, text, keepsSign)).Select(box => box.U / Digit)];

    [Fact]
    public void CommasTakeNoRoom()
    {
        Assert.Equal(7 * Digit, Draw(null, "1,234,567"));
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 11, 11], Glyphs("1,234,567"));
        Assert.Equal(4 * Digit, sketch_.Game.GetNumImageWidth("1,000", AppData.RESCOM_SEB_NUM_S_02, 100));
    }

    [Fact]
    public void AMinusIsShownWhereItIsWanted()
    {
        Assert.Equal([5, 0], Glyphs("-50"));
        Assert.Equal([15, 5, 0], Glyphs("-50", keepsSign: true));
    }

    /// <summary>The middle of units like "each" has no glyph: its codes would point at other signs.</summary>
    [Fact]
    public void LettersWithoutAGlyphLeaveRoomOnly()
    {
        Assert.Equal([3], Glyphs("3Ae"));
        Assert.Equal(3 * Digit, Draw(null, "3Ae"));
    }

    [Fact]
    public void NumbersLieAtTheirAnchor()
    {
        int[] Lefts(int anchor) => [.. sketch_.Draw(g => Draw(g, "12", anchor: anchor)).Select(box => box.X)];
        Assert.Equal([99, 107], Lefts(Graphics.ANCHOR_LEFT));
        Assert.Equal([91, 99], Lefts(Graphics.ANCHOR_CENTER));
        Assert.Equal([83, 91], Lefts(Graphics.ANCHOR_RIGHT));
    }

    [Theory]
    [InlineData(100, 24)]
    [InlineData(50, 12)]
    public void IconsComeFromTheirCellOfTheSheet(int scale, int size)
    {
        var images = new Image[AppData.RESCOM_IMG_ITEMICON + 1];
        images[AppData.RESCOM_IMG_ITEMICON] = Sketch.MakeImage(240, 240);
        sketch_.Game.resCom_!.img = images;
        Assert.Equal([new(50 - size, 60 - size, size, size, 72, 48)],
            sketch_.Draw(g => sketch_.Game.DrawItemIcon(g, 23, 50, 60, Graphics.ANCHOR_RIGHT | Graphics.ANCHOR_BOTTOM, scale)));
    }
}
