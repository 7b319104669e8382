/*
 * Checks flag tests and the splitting and joining of integers, mainly where the sign bit is
 * involved.
 */
using VeltaLibrary;

namespace Library.Tests.Util;

public class BitUtilTests
{
    [Fact]
    public void Flags()
    {
        // Check wants any common bit and CheckAll every bit of the mask, so they differ for mask
        // 0, and for 6 and 3, which share only bit 2.
        Assert.False(BitUtil.Check(6, 0));
        Assert.True(BitUtil.CheckAll(6, 0));
        Assert.True(BitUtil.Check(6, 3));
        Assert.False(BitUtil.CheckAll(6, 3));
        Assert.Equal(129, BitUtil.On((byte)0x80, (byte)1));
        Assert.Equal(-127, BitUtil.On((sbyte)-128, (sbyte)1));
        Assert.Equal(4L << 40, BitUtil.Off((5L << 40) | 1, (1L << 40) | 1));
    }

    [Fact]
    public void Halves_come_back_with_their_signs()
    {
        Assert.Equal(-32767, BitUtil.Join((byte)0x80, (byte)0x01));
        Assert.Equal([-128, 1], BitUtil.Split((short)-32767));
        // The low half is joined without its sign: -1 fills the lower 16 bits and leaves the 1
        // above alone.
        Assert.Equal(0x1FFFF, BitUtil.Join((short)1, (short)-1));
        Assert.Equal([1, -1], BitUtil.Split(0x1FFFF));
        Assert.Equal(-1, BitUtil.Join(-1, -1));
        Assert.Equal(4294967295, BitUtil.Join(0, -1));
        Assert.Equal([-5, 7], BitUtil.Split(BitUtil.Join(-5, 7)));
        // Both calls return the same array, so a caller must copy a result it wants to keep past
        // the next call.
        Assert.Same(BitUtil.Split(1), BitUtil.Split(2));
    }
}
