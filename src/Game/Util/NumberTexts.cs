/*
 * Keeps up to 1,024 texts in a table, so that a number asked for again needs no new string. A
 * number that falls on a taken place replaces the one there.
 */
namespace Town;

/// <summary>The decimal texts of numbers that are drawn again in every frame.</summary>
public static class NumberTexts
{
    const int Places = 1024;

    static readonly long[] values_ = new long[Places];
    static readonly string?[] texts_ = new string?[Places];

    public static string Of(long value)
    {
        // The top 10 of 64 bits give 0 to 1023, so the shift and Places must change together.
        int place = (int)(unchecked((ulong)value * 0x9E3779B97F4A7C15) >> 54);
        // The test for null serves 0, which equals the initial content of values_ before any text
        // exists.
        if (values_[place] != value || texts_[place] is not { } text)
        {
            text = value.ToString(System.Globalization.CultureInfo.InvariantCulture);
            values_[place] = value;
            texts_[place] = text;
        }
        return text;
    }
}
