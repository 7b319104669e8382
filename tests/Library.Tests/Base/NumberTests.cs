/*
 * Checks how the library's number classes parse, print and compare. Two theories feed ParseInt
 * with texts it must read and texts it must refuse, and two facts cover the other widths, the
 * printing and the boxes. The tests share no state, so their order doesn't matter.
 */
using VeltaLibrary;

namespace Library.Tests.Base;

public class NumberTests
{
    /// <summary>
    /// Unsigned hex digits are taken as the 32-bit pattern, so ffffffff gives -1, while decimal
    /// 2147483648 is an overflow.
    /// </summary>
    [Theory]
    [InlineData(" 42 ", 10, 42)]
    [InlineData("+7", 10, 7)]
    [InlineData("12", 8, 12)]
    [InlineData("7fffffff", 16, int.MaxValue)]
    [InlineData("ffffffff", 16, -1)]
    public void Whole_numbers(string text, int radix, int expected) => Assert.Equal(expected, JInteger.ParseInt(text, radix));

    [Theory]
    [InlineData("1,000", 10, typeof(FormatException))]
    [InlineData("", 10, typeof(FormatException))]
    [InlineData("-1", 16, typeof(FormatException))]
    [InlineData("2147483648", 10, typeof(OverflowException))]
    [InlineData(null, 10, typeof(ArgumentNullException))]
    public void What_is_no_whole_number(string? text, int radix, System.Type error) =>
        Assert.Throws(error, () => JInteger.ParseInt(text!, radix));

    [Fact]
    public void Other_widths_and_texts()
    {
        // The width of the type decides the sign: 8000 sets just the top one of 16 bits, hence
        // -32768.
        Assert.Equal(-32768, JShort.ParseShort("8000", 16));
        Assert.Equal(-1, JByte.ParseByte("ff", 16));
        Assert.Equal("fffffff0", JInteger.ToHexString(-16));
        Assert.Equal("-ff", JInteger.ToString(-255, 10));
        Assert.Equal("-80000000", JInteger.ToString(int.MinValue, 16));
        // Group commas pass here, though ParseInt refuses "1,000".
        Assert.Equal(1234.5, JDouble.ParseDouble("1,234.5"));
        Assert.Equal(-5, JDouble.ParseDouble("5-"));
        Assert.Throws<FormatException>(() => JDouble.ParseDouble("1e3"));
        Assert.True(JDouble.MIN_VALUE < 0);
    }

    [Fact]
    public void Boxes_equal_by_type_and_value()
    {
        // This follows ==, unlike double.Equals, which calls two NaNs equal.
        Assert.False(new JDouble(double.NaN).Equals(new JDouble(double.NaN)));
        Assert.True(new JInteger(3).Equals(new JInteger(3)));
        Assert.False(new JInteger(3).Equals(new JLong(3)));
    }
}
