/*
 * Checks FixedFloat, which keeps a number as a whole count of hundredths in Value, so 305 stands
 * for 3.05. The tests cover the ways into that count (parts, float, text), the arithmetic on it
 * and the way back to text.
 */
using VeltaLibrary;

namespace Library.Tests.Type;

public class FixedFloatTests
{
    /// <summary>
    /// One negative part makes the whole negative, and two do not cancel out. Decimals beyond 99
    /// are cut to their last two digits: 250 leaves 50, without a carry.
    /// </summary>
    [Theory]
    [InlineData(3, 5, 305)]
    [InlineData(-3, 5, -305)]
    [InlineData(3, -5, -305)]
    [InlineData(-3, -5, -305)]
    [InlineData(0, 250, 50)]
    public void Two_parts_share_one_sign(int whole, int decimals, long expected) =>
        Assert.Equal(expected, new FixedFloat(whole, decimals).Value);

    [Theory]
    [InlineData(0.53f, 53, 52)]
    [InlineData(1.999f, 100, 199)]
    [InlineData(-0.5f, -50, -50)]
    public void The_conversion_from_float_forgives_what_the_constructor_cuts_off(float value, long converted, long constructed)
    {
        FixedFloat implicitly = value;
        Assert.Equal(converted, implicitly.Value);
        Assert.Equal(constructed, new FixedFloat(value).Value);
    }

    [Fact]
    public void Arithmetic_follows_the_left_operand()
    {
        FixedFloat oneHalf = new(1, 50);
        Assert.Equal(350, (oneHalf + 2).Value);
        Assert.Equal(375, (oneHalf + 2.25f).Value);
        Assert.Equal(-122, (default(FixedFloat) + -1.23f).Value);
        // An int on the left gives an int result: 6.99 is cut to 6, and 5 / 1.5 = 3.33 to 3.
        Assert.Equal(6, 5 + new FixedFloat(1, 99));
        Assert.Equal(3, 5 / oneHalf);
        // The product of two counts has to be divided by 100 again: 150 * 150 / 100 = 225.
        Assert.Equal(225, (oneHalf * oneHalf).Value);
        Assert.Equal(33, (new FixedFloat(1) / new FixedFloat(3)).Value);
        // Division by zero gives zero instead of an exception.
        Assert.Equal(0, (new FixedFloat(1) / default(FixedFloat)).Value);
        Assert.True(oneHalf == 1.5f && new FixedFloat(1) == 1 && new FixedFloat(2, 50) > 2);
        Assert.False(oneHalf < float.NaN || oneHalf > float.NaN);
    }

    [Fact]
    public void Setting_a_part_takes_its_sign()
    {
        var value = new FixedFloat(-1, 50);
        Assert.Equal((-1, -50), (value.Integer, value.Decimal));
        // The new part decides the sign, and the other part keeps its size: -1.50 with the whole
        // part 0 becomes 0.50.
        value.Integer = 0;
        Assert.Equal(50, value.Value);
        // Unlike the constructor, the setter carries: 200 + 150 = 350.
        value = new FixedFloat(2) { Decimal = 150 };
        Assert.Equal(350, value.Value);
        value = new FixedFloat(-2, 30) { Decimal = 40 };
        Assert.Equal(240, value.Value);
    }

    /// <summary>
    /// The digits after the point are a number of hundredths, so "1.5" means 1.05. Of "1.123" the
    /// last two digits count: 100 + 23.
    /// </summary>
    [Theory]
    [InlineData("1.5", 105)]
    [InlineData("1.50", 150)]
    [InlineData("1.123", 123)]
    [InlineData("-1.50", -150)]
    [InlineData("-0.50", 50)]
    [InlineData(" 7 ", 700)]
    public void Behind_the_point_stand_hundredths(string text, long expected)
    {
        Assert.Equal(expected, FixedFloat.Parse(text).Value);
        Assert.True(FixedFloat.TryParse(text, out FixedFloat parsed));
        Assert.Equal(expected, parsed.Value);
    }

    [Theory]
    [InlineData("x.1")]
    [InlineData("1.")]
    [InlineData("")]
    public void What_is_no_number_is_refused(string text)
    {
        Assert.Throws<FormatException>(() => FixedFloat.Parse(text));
        Assert.False(FixedFloat.TryParse(text, out _));
    }

    /// <summary>
    /// The decimals are padded to two digits, which Parse needs to read 1.05 back as 105. The sign
    /// must survive a whole part of zero, as in -0.05.
    /// </summary>
    [Theory]
    [InlineData(123, "1.23")]
    [InlineData(105, "1.05")]
    [InlineData(1000, "10.00")]
    [InlineData(-5, "-0.05")]
    [InlineData(0, "0.00")]
    public void Texts_have_two_decimals(long hundredths, string expected) =>
        Assert.Equal(expected, new FixedFloat { Value = hundredths }.ToString());
}
