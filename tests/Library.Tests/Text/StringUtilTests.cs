using System.Text;
using VeltaLibrary;

namespace Library.Tests.Text;

public sealed class StringUtilTests
{
    [Theory]
    [InlineData("a,b,", false, false, "a|b|")]
    [InlineData("a,b,", true, false, "a|b")]
    [InlineData(@"a\,b,c", false, true, "a,b|c")]
    [InlineData(@"a\\,b", false, true, @"a\|b")]
    [InlineData(@"a\\b\,c", false, true, @"a\b,c")]
    [InlineData("\ta\r,\u3000b ", false, false, "a|\u3000b")]
    public void Splits(string text, bool skipEmpty, bool escape, string expected)
        => Assert.Equal(expected.Split('|'), StringUtil.Split(text, ",", true, skipEmpty, escape));

    [Fact]
    public void JoinsNestedValuesAndCountsEmptyOnes()
        => Assert.Equal("a-b-c-", StringUtil.Join("-", "a", new[] { "b", "c" }, null));

    [Theory]
    [InlineData(7, 3, '0', false, "007")]
    [InlineData(7, 3, '0', true, "700")]
    [InlineData(-12345, 3, ' ', false, "-12345")]
    public void PadsNumbers(long number, int width, char padding, bool left, string expected)
        => Assert.Equal(expected, StringUtil.FormatString(number, width, padding, left));

    [Fact]
    public void TellsEncodingsApart()
    {
        Assert.Equal("UTF-8", StringUtil.GetCode(Encoding.UTF8.GetBytes("町のはじまり")));
        Assert.Equal("Shift_JIS", StringUtil.GetCode([0x92, 0xAC, 0x82, 0xCC]));
        Assert.Null(StringUtil.GetCode([0x01, 0xC0, 0x81]));
        Assert.Equal("町の", StringUtil.GetString([0x92, 0xAC, 0x82, 0xCC]));
    }
}
