using VeltaLibrary;

namespace Library.Tests.Math;

public class NumericTests
{
    [Theory]
    [InlineData(2.9, 2, 2)]
    [InlineData(-2.9, -2, -2)]
    [InlineData(double.PositiveInfinity, int.MinValue, long.MinValue)]
    [InlineData(double.NegativeInfinity, int.MinValue, long.MinValue)]
    [InlineData(double.NaN, 0, 0)]
    [InlineData(1e30, int.MaxValue, long.MaxValue)]
    public void Floats_turn_into_whole_numbers_by_fixed_rules(double value, int expected, long expectedLong)
    {
        Assert.Equal(expected, Numeric.ToInt(value));
        Assert.Equal(expected, Numeric.ToInt((float)value));
        Assert.Equal(expectedLong, Numeric.ToLong(value));
        Assert.Equal(expectedLong, Numeric.ToLong((float)value));
    }

    [Theory]
    [InlineData(7, 2, 3, 1)]
    [InlineData(-7, 2, -3, -1)]
    [InlineData(7, 0, 0, 0)]
    [InlineData(int.MinValue, -1, int.MinValue, 0)]
    public void Division_never_fails(int a, int b, int quotient, int remainder)
    {
        Assert.Equal(quotient, Numeric.Div(a, b));
        Assert.Equal(remainder, Numeric.Mod(a, b));
    }

    [Fact]
    public void Bounds_that_cross_give_the_lower_one_and_NaN_loses()
    {
        Assert.Equal(10, JMath.Clamp(5, 10, 0));
        Assert.Equal(float.NaN, JMath.Clamp(float.NaN, 0, 1));
        Assert.Equal(1.0, JMath.Max(double.NaN, 1.0));
        Assert.Equal(double.NaN, JMath.Max(1.0, double.NaN));
        Assert.Equal(int.MinValue, JMath.Abs(int.MinValue));
    }
}
