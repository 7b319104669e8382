using System.Globalization;

namespace VeltaLibrary;

/// <summary>A boxed signed 8-bit number.</summary>
public class JByte
{
    public const sbyte MAX_VALUE = sbyte.MaxValue;
    public const sbyte MIN_VALUE = sbyte.MinValue;

    readonly sbyte value_;

    public JByte(sbyte value) => value_ = value;

    public sbyte ByteValue() => value_;

    public static implicit operator sbyte(JByte value) => value.value_;

    public static implicit operator JByte(sbyte value) => new(value);

    public override bool Equals(object? obj) => obj is JByte other && other.value_ == value_;

    public override int GetHashCode() => value_.GetHashCode();

    /// <summary>Decimal digits with an optional sign before them and white space around.</summary>
    public static sbyte ParseByte(string s) => sbyte.Parse(s, NumberStyles.Integer, CultureInfo.InvariantCulture);

    /// <summary>Radix 16 reads the bit pattern from plain hexadecimal digits; any other radix reads decimal.</summary>
    public static sbyte ParseByte(string s, int radix) =>
        radix == 16 ? sbyte.Parse(s, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture) : ParseByte(s);

    public override string ToString() => value_.ToString(CultureInfo.InvariantCulture);
}
