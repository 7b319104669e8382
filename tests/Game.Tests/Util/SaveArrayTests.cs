/*
 * Fixes the bytes that arrays and lists take up in a save, which must not change if old saves are
 * to stay readable. Written turns what a writer puts out into hex, and Stream feeds hex to a
 * reader. StreamUtil2 arrays mark null in their count, while its lists and the Lib arrays have a
 * leading byte for that, with opposite meanings.
 */
namespace Town.Tests;

/// <summary>The layouts of arrays and lists inside saves.</summary>
public class SaveArrayTests
{
    static string Written(Action<OutputStream> write)
    {
        using var os = new ByteArrayOutputStream();
        write(os);
        return Convert.ToHexString(os.ToByteArray());
    }

    static ByteArrayInputStream Stream(string hex) => new(Convert.FromHexString(hex));

    /// <summary>
    /// Null has all bits of the count set, an empty array has none. A width of 3 is written in 4
    /// bytes.
    /// </summary>
    [Theory]
    [InlineData(1, "FF", "00")]
    [InlineData(2, "FFFF", "0000")]
    [InlineData(4, "FFFFFFFF", "00000000")]
    [InlineData(3, "FFFFFFFF", "00000000")]
    [InlineData(8, "FFFFFFFFFFFFFFFF", "0000000000000000")]
    public void TheCountHasTheChosenWidth(int width, string none, string empty)
    {
        Assert.Equal(none, Written(os => StreamUtil2.WriteIntArray(os, null, width)));
        Assert.Equal(empty, Written(os => StreamUtil2.WriteIntArray(os, [], width)));
        Assert.Null(StreamUtil2.ReadIntArrayFromShortArray(Stream(none), width));
        Assert.Empty(StreamUtil2.ReadIntArrayFromByteArray(Stream(empty), width)!);
    }

    [Fact]
    public void ElementsAreCutToTheirWidth()
    {
        Assert.Equal("01C8", Written(os => StreamUtil2.WriteIntArrayAsByteArray(os, [200], 1)));
        // Elements are read back with a sign: C8 is 200 - 256 = -56, and 9C40 is 40,000 - 65,536 =
        // -25,536.
        Assert.Equal([-56], StreamUtil2.ReadIntArrayFromByteArray(Stream("01C8"), 1)!);
        Assert.Equal([-25536], StreamUtil2.ReadIntArrayFromShortArray(Stream("019C40"), 1)!);
    }

    [Fact]
    public void TooLongAnArrayIsRefusedBeforeAnythingIsWritten()
    {
        using var os = new ByteArrayOutputStream();
        // A count of one byte allows at most 126 elements. The check comes ahead of the count, so
        // a refused array leaves no half-written data in the stream.
        var error = Assert.Throws<ArgumentException>(() => StreamUtil2.WriteIntArray(os, new int[127], 1));
        Assert.Equal("StreamUtil.WriteArray : out of range 127 >= 127", error.Message);
        Assert.Empty(os.ToByteArray());
    }

    [Fact]
    public void ListsBeginWithOneAndTheHelperArraysWithZero()
    {
        Assert.Equal("010000000200000005" + "00000006", Written(os => StreamUtil2.WriteIntList(os, [5, 6])));
        Assert.Equal("0100000002FFFFFFFF00000000", Written(os => StreamUtil2.WriteList(os, [null, []])));
        Assert.Equal("00", Written(os => StreamUtil2.WriteIntList(os, null)));
        Assert.Equal("0000000000", Written(os => Lib.WriteIntArray(os, [])));
        Assert.Equal("01", Written(os => Lib.WriteIntArray(os, null)));

        // An exhausted stream and a leading byte other than 1 both give a null list. Of the Lib
        // readers, ReadIntArray takes 07 for null, while ReadIntDoubleArray reads on and finds a
        // count of 0.
        Assert.Null(StreamUtil2.ReadIntList(Stream("")));
        Assert.Null(StreamUtil2.ReadIntList(Stream("0200000001")));
        Assert.Null(Lib.ReadIntArray(Stream("0700000000")));
        Assert.Empty(Lib.ReadIntDoubleArray(Stream("0700000000"))!);
        Assert.Equal([null, []], StreamUtil2.ReadIntArrayList(Stream("0100000002FFFFFFFF00000000")));
    }

    [Fact]
    public void ACountBeyondTheDataTakesNoMemory()
    {
        // The counts promise some two thousand million elements and none follow. The readers must
        // run into the end of the data, not reserve the memory first.
        Assert.ThrowsAny<IOException>(() => StreamUtil2.ReadLongList(Stream("017FFFFFFF")));
        Assert.ThrowsAny<IOException>(() => StreamUtil2.ReadIntArray(Stream("7FFFFFFE"), 4));
        Assert.ThrowsAny<IOException>(() => Lib.ReadLongArray(Stream("007FFFFFFF")));
    }
}
