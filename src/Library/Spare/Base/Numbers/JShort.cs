using System.Globalization;

namespace VeltaLibrary;

/// <summary>A boxed 16-bit number.</summary>
public class JShort
{
    public const short MAX_VALUE = short.MaxValue;
    public const short MIN_VALUE = short.MinValue;

    readonly short value_;

    public JShort(short value) => value_ = value;

    public short ShortValue() => value_;

    public static implicit operator short(JShort value) => value.value_;

    public static implicit operator JShort(short value) => new(value);

    public override bool Equals(object? obj) => obj is JShort other && other.value_ == value_;

    public override int GetHashCode() => value_.GetHashCode();

    /// <summary>Decimal digits with an optional sign before them and white space around.</summary>
    public static short ParseShort(string s) => short.Parse(s, NumberStyles.Integer, CultureInfo.InvariantCulture);

    /// <summary>Radix 16 reads the bit pattern from plain hexadecimal digits; any other radix reads decimal.</summary>
    public static short ParseShort(string s, int radix) =>
        radix == 16 ? short.Parse(s, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture) : ParseShort(s);

    public override string ToString() => value_.ToString(CultureInfo.InvariantCulture);
}
