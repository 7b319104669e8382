using System.Globalization;

namespace VeltaLibrary;

/// <summary>A boxed 32-bit number.</summary>
public class JInteger
{
    public const int MAX_VALUE = int.MaxValue;
    public const int MIN_VALUE = int.MinValue;

    readonly int value_;

    public JInteger(int value) => value_ = value;

    public int IntValue() => value_;

    public static implicit operator int(JInteger value) => value.value_;

    public static implicit operator JInteger(int value) => new(value);

    public override bool Equals(object? obj) => obj is JInteger other && other.value_ == value_;

    public override int GetHashCode() => value_.GetHashCode();

    /// <summary>Decimal digits with an optional sign before them and white space around.</summary>
    public static int ParseInt(string s) => int.Parse(s, NumberStyles.Integer, CultureInfo.InvariantCulture);

    /// <summary>Radix 16 reads the bit pattern from plain hexadecimal digits; any other radix reads decimal.</summary>
    public static int ParseInt(string s, int radix) =>
        radix == 16 ? int.Parse(s, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture) : ParseInt(s);

    public static JInteger ValueOf(string s) => new(ParseInt(s));

    public static JInteger ValueOf(string s, int radix) => new(ParseInt(s, radix));

    public static string ToString(int i) => i.ToString(CultureInfo.InvariantCulture);

    /// <summary>Hexadecimal with a sign, whatever the radix.</summary>
    public static string ToString(int i, int radix) =>
        i < 0 ? "-" + ((uint)-i).ToString("x") : i.ToString("x");

    /// <summary>The bit pattern without leading zeros.</summary>
    public static string ToBinaryString(int i) => Convert.ToString(i, 2);

    /// <inheritdoc cref="ToBinaryString"/>
    public static string ToHexString(int i) => Convert.ToString(i, 16);

    /// <inheritdoc cref="ToBinaryString"/>
    public static string ToOctalString(int i) => Convert.ToString(i, 8);

    public override string ToString() => value_.ToString(CultureInfo.InvariantCulture);
}
