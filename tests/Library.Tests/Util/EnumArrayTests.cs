using VeltaLibrary;

namespace Library.Tests.Util;

public class EnumArrayTests
{
    enum Gaps
    {
        A = 0,
        B = 1,
        C = 5,
    }

    enum Below
    {
        A = -3,
    }

    enum Pair
    {
        A,
        B,
    }

    [Fact]
    public void A_slot_for_each_value_up_to_the_highest()
    {
        Assert.Equal(6, EnumArray.GetLength<Gaps>());
        Assert.Equal(0, EnumArray.GetLength<Below>());
        var numbers = new EnumInts<Gaps>([1, 2, 3, 4, 5, 6, 7]) { [Gaps.C] = 60 };
        Assert.Equal(60, numbers[5]);
        Assert.Equal(6, numbers.Length);
        Assert.Throws<IndexOutOfRangeException>(() => numbers[6]);
        string?[] own = ["x", "y"];
        var texts = new EnumStrs<Gaps>(ref own) { [1] = "z" };
        Assert.Same(own, texts.ToArray());
        Assert.Equal("z", own[1]);
    }

    [Fact]
    public void Longer_records_are_read_to_their_end()
    {
        int[] values = [7, 8, 9];
        var stream = new ByteArrayOutputStream();
        new EnumInts<Gaps>(ref values).Serialize(stream);
        Assert.Equal([0, 0, 0, 3, 0, 0, 0, 7, 0, 0, 0, 8, 0, 0, 0, 9], stream.ToByteArray());
        var input = new ByteArrayInputStream(stream.ToByteArray());
        var pair = new EnumInts<Pair>();
        pair.Deserialize(input);
        Assert.Equal((7, 8, 0), (pair[Pair.A], pair[Pair.B], input.Available()));
    }

    [Theory]
    [InlineData(3.0, 4, 0, "   3")]
    [InlineData(0.05, 1, 2, "0.05")]
    [InlineData(12.345, 3, 2, " 12.34")]
    [InlineData(123456, 3, 0, "123456")]
    [InlineData(7.5, 1, 3, "7.500")]
    public void Numbers_with_fixed_figures(double value, int figures, int decimals, string expected) =>
        Assert.Equal(expected, value.ToString(figures, decimals));
}
