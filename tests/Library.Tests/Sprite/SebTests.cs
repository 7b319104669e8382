/*
 * Checks how animation data is parsed and which record GetSprite returns for a frame and layer.
 * Make writes the given cells as key frames of layer 0 and parses the bytes back, while the tests
 * of old and cut-off data pass raw bytes.
 */
using VeltaLibrary;

namespace Library.Tests.Sprite;

public sealed class SebTests
{
    static SebCell Cell(int frame, int x, int w = 4, int tex = 0) => new() { Frame = frame, TexId = tex, X = x, W = w, H = 4 };

    static Seb Make(int frames, params SebCell[] cells)
    {
        var writer = new SebWriter(frames);
        foreach (var cell in cells)
            writer.Add(0, cell);
        return new Seb(writer.ToByteArray());
    }

    /// <summary>
    /// Steps are cut toward zero: 10 * 2 / 3 gives 6, and -10 / 3 gives -3 where rounding down
    /// would give -4.
    /// </summary>
    [Theory]
    [InlineData(10, 100, 3, 30)]
    [InlineData(3, 10, 1, 3)]
    [InlineData(3, 10, 2, 6)]
    [InlineData(3, -10, 1, -3)]
    public void MovesInAStraightLineBetweenKeyFrames(int last, int end, int frame, int x)
        => Assert.Equal(x, Make(last + 1, Cell(0, 0), Cell(last, end)).GetSprite(frame, 0)![Seb.SP_TRANS_X]);

    [Fact]
    public void ShowsNothingBeforeTheFirstAndAfterTheLastKeyFrame()
    {
        var seb = Make(20, Cell(2, 0), Cell(10, 5));
        Assert.Null(seb.GetSprite(1, 0));
        Assert.Null(seb.GetSprite(11, 0));
        Assert.NotNull(seb.GetSprite(10, 0));
    }

    /// <summary>
    /// Mirroring uses half the width as a whole number, so widths 4 and 5 both give -(3 + 2 * 2) =
    /// -7. After Reverse the plain frame is the mirrored one, and adding 10000 turns it back to 3.
    /// </summary>
    [Theory]
    [InlineData(5)]
    [InlineData(4)]
    public void MirrorsAboutTheOrigin(int width)
    {
        var seb = Make(6, Cell(0, 3, width), Cell(5, 3, width));
        Assert.Equal((-7, 1), (seb.GetSprite(10005, 0)![Seb.SP_TRANS_X], seb.GetSprite(10005, 0)![Seb.SP_REVERS_U]));
        seb.Reverse(1, 0);
        Assert.Equal(-7, seb.GetSprite(5, 0)![Seb.SP_TRANS_X]);
        Assert.Equal(3, seb.GetSprite(10005, 0)![Seb.SP_TRANS_X]);
    }

    /// <summary>
    /// The values exceed a byte or are negative, so a field stored too narrowly would show up here.
    /// </summary>
    [Fact]
    public void KeepsEveryFieldOfWideAndColouredCells()
    {
        var cell = new SebCell { Frame = 0, TexId = 300, X = -500, Y = 400, U = 1000, V = 2000, W = 700, H = 800, ReverseV = true, Blend = 2, Color = 0x7F102030 };
        var record = new Seb(new SebWriter(1).Add(1, cell).ToByteArray()).GetSprite(0, 1);
        Assert.Equal([0, 300, 1000, 2000, 700, 800, -500, 400, 0, 1, 2, 0x7F102030], record!);
    }

    /// <summary>
    /// The last three bytes are the colour, and 0x20 before them comes back as blend 1 with alpha
    /// 0x80.
    /// </summary>
    [Fact]
    public void ReadsOldFilesWithTheColourOfShapes()
    {
        byte[] data = [0, 1, 0, 1, 0, 1, 0, 0, 0, 0, 0xFF, 0xFE, 0, 0, 0, 0, 0, 5, 0, 6, 0, 1, 0, 2, 0x20, 0xFF, 0x80, 0x40];
        var record = new Seb(data).GetSprite(0, 0)!;
        Assert.Equal((1, unchecked((int)0x80FF8040)), (record[Seb.SP_BLEND], record[Seb.SP_COLOR]));
    }

    [Theory]
    [InlineData(new byte[] { 0xFF, 0x7F, 0xFF, 0, 1 })]
    [InlineData(new byte[] { 0xFF, 0, 1, 0, 1, 0, 9 })]
    public void RefusesCutOffData(byte[] data) => Assert.Throws<EOFException>(() => new Seb(data));
}
