using System.Globalization;

namespace VeltaLibrary;

/// <summary>A boxed 64-bit number.</summary>
public class JLong
{
    public const long MAX_VALUE = long.MaxValue;
    public const long MIN_VALUE = long.MinValue;

    readonly long value_;

    public JLong(long value) => value_ = value;

    public long LongValue() => value_;

    public static implicit operator long(JLong value) => value.value_;

    public static implicit operator JLong(long value) => new(value);

    public override bool Equals(object? obj) => obj is JLong other && other.value_ == value_;

    public override int GetHashCode() => value_.GetHashCode();

    /// <summary>Decimal digits with an optional sign before them and white space around.</summary>
    public static long ParseLong(string s) => long.Parse(s, NumberStyles.Integer, CultureInfo.InvariantCulture);

    /// <summary>Radix 16 reads the bit pattern from plain hexadecimal digits; any other radix reads decimal.</summary>
    public static long ParseLong(string s, int radix) =>
        radix == 16 ? long.Parse(s, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture) : ParseLong(s);

    public static string ToString(long i) => i.ToString(CultureInfo.InvariantCulture);

    /// <summary>Hexadecimal with a sign, whatever the radix.</summary>
    public static string ToString(long i, int radix) =>
        i < 0 ? "-" + ((ulong)-i).ToString("x") : i.ToString("x");

    public override string ToString() => value_.ToString(CultureInfo.InvariantCulture);
}
