/*
 * Checks the random draws, shuffles, ratios and text widths of Lib. Random results are tested by
 * bounds or by counts over many draws, with a margin around the expected share.
 */
namespace Town.Tests;

public class LibTests
{
    /// <summary>
    /// The fixed seed repeats the same draws in each run, so a count near its margin cannot fail
    /// now and then.
    /// </summary>
    public LibTests() => Lib.SetSeed(5);

    [Fact]
    public void ChancesKeepTheirEnds()
    {
        for (int i = 0; i < 200; i++)
        {
            Assert.False(Lib.Hits(0));
            Assert.True(Lib.Hits(100));
            Assert.InRange(Lib.Random(-3, 2), -3, 2);
            Assert.InRange(Lib.Random(7), 0, 6);
        }
        // One chance in four makes about 2,500 hits in 10,000.
        Assert.InRange(Enumerable.Range(0, 10_000).Count(_ => Lib.Lottery(4, 1)), 2300, 2700);
    }

    [Fact]
    public void ARowIsDrawnByItsWeight()
    {
        // The second argument is the column that holds the weight. If all weights are 0, no row
        // can be drawn and the result is null.
        Assert.Null(Lib.GetLottayArray([[0, 0], [1, 0]], 1));
        Assert.Equal(1, Lib.GetLottayArray([[0, 0], [1, 5]], 1)![0]);
        int[] drawn = new int[3];
        for (int i = 0; i < 6000; i++)
            drawn[Lib.GetLottayArray([[0, 1], [1, 2], [2, 3]], 1)![0]]++;
        // Weights 1, 2 and 3 share 6,000 draws as about 1,000, 2,000 and 3,000.
        Assert.InRange(drawn[0], 850, 1150);
        Assert.InRange(drawn[2], 2800, 3200);
    }

    [Fact]
    public void ShufflesKeepTheElements()
    {
        int[] two = [1, 2];
        Lib.ArrayShuffle(two);
        Assert.Equal([2, 1], two);

        var source = new Vector<int>();
        for (int i = 0; i < 20; i++)
            source.Add(i);
        var shuffled = Lib.Shuffle(source, null);
        Assert.NotEqual(Enumerable.Range(0, 20), shuffled);
        Assert.Equal(Enumerable.Range(0, 20), shuffled.Order());
    }

    [Theory]
    [InlineData(50, 200, 25)]
    [InlineData(300, 200, 100)]
    [InlineData(0, 200, 0)]
    [InlineData(5, 0, 0)]
    public void RatiosStayWithinAHundred(long now, long max, int ratio) => Assert.Equal(ratio, Lib.GetRatio(now, max));

    [Fact]
    public void ARatioAboveTheLastFullHundredJumpsToItsRange() => Assert.Equal(150, Lib.GetRatio(80L, 100L, 150));

    /// <summary>
    /// The first two characters are half-width and count 1 each, the last is full-width and counts
    /// 2.
    /// </summary>
    [Fact]
    public void TextsAreMeasuredInHalfWidthCells() => Assert.Equal(4, Lib.GetStringLength("aｱ漢"));
}
