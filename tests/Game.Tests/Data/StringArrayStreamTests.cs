/*
 * The field reader behind the tables is tested on single rows: strict integers, narrowing to
 * bytes, inverted booleans and arrays stored inline. Each read moves on to the next field, so
 * calls must follow the order of the row, and errors name the column reached.
 */
namespace Town.Tests;

public class StringArrayStreamTests
{
    static StringArrayStream Row(string fields) => new(TableText.Row(fields));

    [Theory]
    [InlineData(" 12", 12)]
    [InlineData("12 \r", 12)]
    [InlineData("+7", 7)]
    [InlineData("-2147483648", int.MinValue)]
    public void ReadsIntegers(string field, int value) => Assert.Equal(value, Row(field).GetInt());

    [Theory]
    [InlineData("a||b")]
    [InlineData("a|1.0")]
    [InlineData("a|0x10")]
    [InlineData("a|2147483648")]
    [InlineData("a|1,000")]
    [InlineData("a")]
    public void NamesTheColumnOfAWrongField(string fields)
    {
        var row = Row(fields);
        // Skipping the first field puts the wrong one in column 2; a missing field is reported
        // there too.
        row.skip();
        var error = Assert.Throws<FormatException>(() => row.GetInt());
        Assert.Contains("column 2", error.Message);
    }

    [Fact]
    public void AFailedFieldIsPassed()
    {
        var row = Row("x|5");
        Assert.Throws<FormatException>(() => row.GetInt());
        // The reader moves on before it throws, so the next read gets 5.
        Assert.Equal(5, row.GetInt());
    }

    [Theory]
    [InlineData("200", -56)]
    [InlineData("256", 0)]
    [InlineData("-129", 127)]
    public void BytesKeepTheLowBits(string field, int value) => Assert.Equal(value, Row(field).GetByte());

    [Theory]
    [InlineData("0", true)]
    [InlineData("1", false)]
    [InlineData("2", false)]
    [InlineData("256", true)]
    public void ZeroMeansYes(string field, bool value) => Assert.Equal(value, Row(field).GetBool());

    [Fact]
    public void ReadsNestedArraysInline()
    {
        // Each array starts with its count: "2|0|1|4" is an empty array and [4], and "2|1|1|1|0"
        // is [[1]] and an empty one. A count of -1 gives null, while 0 gives an empty array.
        var row = Row("2|0|1|4|2|1|1|1|0|2|a||-1|0|end|");

        Assert.Equal([[], [4]], row.GetIntDoubleArray()!);
        int[][][] triple = row.GetIntTripleArray()!;
        Assert.Equal([[1]], triple[0]);
        Assert.Empty(triple[1]);
        Assert.Equal(["a", ""], row.GetStringArray()!);
        Assert.Null(row.GetIntArray());
        Assert.Empty(row.GetIntArray()!);
        Assert.Equal("end", row.GetString());
        Assert.Equal("", row.GetString());
    }

    [Theory]
    [InlineData("1|-1")]
    [InlineData("2000000000|1")]
    [InlineData("1|2000000000|1")]
    public void RefusesImpossibleCounts(string fields) => Assert.Throws<FormatException>(() => Row(fields).GetIntDoubleArray());
}
