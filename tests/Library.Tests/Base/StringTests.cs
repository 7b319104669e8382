/*
 * Checks the conversions between bytes, texts and query values. The first tests turn bytes into
 * strings through JString.New, as UTF-8 or through the Shift_JIS table, whose size is checked as
 * well. The others cover substrings, prefixes, comparisons and the URL encoder with its decoder.
 * Nothing is shared between them.
 */
using VeltaLibrary;

namespace Library.Tests.Base;

public class StringTests
{
    /// <summary>
    /// An array given alone is a whole text and loses its mark. With an offset and a length the
    /// same bytes may be a piece from the middle, so U+FEFF stays.
    /// </summary>
    [Fact]
    public void A_byte_order_mark_is_skipped_at_the_start_of_a_whole_text_only()
    {
        Assert.Equal("A", JString.New([0xEF, 0xBB, 0xBF, 0x41]));
        Assert.Equal("", JString.New([0xEF, 0xBB, 0xBF]));
        Assert.Equal("\uFEFFA", JString.New([0xEF, 0xBB, 0xBF, 0x41], 0, 4));
        Assert.Equal("\uFFFD", JString.New([0xFF]));
    }

    /// <summary>
    /// 0x82 leads a pair, while 0xB1 stands alone. Bytes without a character become NUL: 85 40 is
    /// used up as one pair, but after ED the 40 is read by itself as "@".
    /// </summary>
    [Theory]
    [InlineData(new byte[] { 0x82, 0xA0 }, "あ")]
    [InlineData(new byte[] { 0x41, 0xB1 }, "Aｱ")]
    [InlineData(new byte[] { 0x81, 0x40 }, "\u3000")]
    [InlineData(new byte[] { 0x88, 0x9F }, "亜")]
    [InlineData(new byte[] { 0xED, 0x40 }, "\0@")]
    [InlineData(new byte[] { 0x85, 0x40 }, "\0")]
    [InlineData(new byte[] { 0x80, 0xA0 }, "\0\0")]
    public void Shift_JIS(byte[] bytes, string expected) => Assert.Equal(expected, JString.New(bytes, "shift_jis"));

    [Fact]
    public void The_Shift_JIS_table_has_its_full_size()
    {
        Assert.Equal(94, JString.ShiftJisRanges.Length);
        // Two chars of each range string don't count as mapped characters, hence the subtraction.
        Assert.Equal(7152, JString.ShiftJisRanges.Sum(range => range.Length - 2));
        // A lead byte at the end has no second byte to pair with.
        Assert.Throws<ArgumentOutOfRangeException>(() => JString.GetSJIS([0x82], 0, 1));
        Assert.Throws<ArgumentException>(() => JString.New([0x41], "no-such-encoding"));
    }

    [Fact]
    public void Parts_and_prefixes()
    {
        // The second number is the end, not a length: indexes 2 and 3 give "cd".
        Assert.Equal("cd", "abcdef".SubstringJ(2, 4));
        // A start past the end, as 9 in "ab", answers false instead of throwing.
        Assert.Equal([true, false, false], new[] { ("<co=2020f0>", "<co=", 0), ("ab<co", "<co=", 2), ("ab", "a", 9) }
            .Select(e => StringEx.StartsWith(e.Item1, e.Item2, e.Item3)));
        Assert.True("abc".EqualsIgnoreCase("ABC"));
        Assert.True(((string?)null).EqualsIgnoreCase(null));
        Assert.False("a".EqualsIgnoreCase(null));
        Assert.Equal("True", JString.ValueOf(true));
        Assert.Equal("null", JString.ValueOf((object?)null));
    }

    /// <summary>
    /// Letters and digits are escaped too, "-" and "." stay, and a space becomes "+". The emoji is
    /// two chars but one code point, so it must give one run of four UTF-8 bytes.
    /// </summary>
    [Theory]
    [InlineData("a b", "%61+%62")]
    [InlineData("A-Z.9", "%41-%5A.%39")]
    [InlineData("あ", "%E3%81%82")]
    [InlineData("", "")]
    [InlineData("😀", "%F0%9F%98%80")]
    public void Query_values(string text, string encoded)
    {
        Assert.Equal(encoded, URLEncoder.Encode(text));
        Assert.Equal(text, URLDecoder.Decode(encoded));
    }

    [Fact]
    public void Query_values_from_outside()
    {
        // Unescaped characters beyond ASCII pass through unchanged between the escapes.
        Assert.Equal("あ x😀", URLDecoder.Decode("%E3%81%82+x😀"));
        Assert.Throws<ArgumentOutOfRangeException>(() => URLDecoder.Decode("a%2"));
        Assert.Throws<FormatException>(() => URLDecoder.Decode("%zz"));
    }
}
