using System.Globalization;

namespace VeltaLibrary;

/// <summary>A decimal number with two places, kept as a whole number of hundredths.</summary>
public partial struct FixedFloat : ISerializable, IEquatable<FixedFloat>, IComparable, IComparable<FixedFloat>
{
    const long One = 100;

    long value_;

    public FixedFloat(int value) => value_ = value * 100;

    /// <summary>Cuts off what is below a hundredth. The conversion from float, in contrast, forgives its last digit.</summary>
    public FixedFloat(float value) => value_ = Numeric.ToLong(value * 100);

    /// <summary>Negative when either part is; only the last two digits of <paramref name="decimalValue"/> count.</summary>
    public FixedFloat(int intValue, int decimalValue)
    {
        int value = Numeric.Mod(JMath.Abs(decimalValue), 100) + (JMath.Abs(intValue) * 100);
        value_ = intValue < 0 || decimalValue < 0 ? -(long)value : value;
    }

    /// <summary>The part before the point. Setting it keeps the size of the hundredths and takes the sign.</summary>
    public int Integer
    {
        readonly get => (int)(value_ / One);
        set
        {
            long changed = (JMath.Abs(value_) % One) + (JMath.Abs(value) * 100);
            value_ = value < 0 ? -changed : changed;
        }
    }

    /// <summary>The hundredths. Setting 100 or more carries over; the sign is taken.</summary>
    public int Decimal
    {
        readonly get => (int)(value_ % One);
        set
        {
            long changed = (JMath.Abs(value_) / One * One) + JMath.Abs(value);
            value_ = value < 0 ? -changed : changed;
        }
    }

    /// <summary>The number of hundredths.</summary>
    public long Value
    {
        readonly get => value_;
        set => value_ = value;
    }

    public static implicit operator FixedFloat(int value) => new(value, 0);

    /// <summary>A float slightly below a whole number of hundredths still gives that number; a fraction that rounds up to 1 is lost.</summary>
    public static implicit operator FixedFloat(float value)
    {
        int sign = value < 0 ? -1 : 1;
        float size = JMath.Abs(value);
        return new FixedFloat(sign * Numeric.ToInt(size), sign * (Numeric.ToInt((size * 100) + 0.1f) % 100));
    }

    public static explicit operator int(FixedFloat value) => value.Integer;

    public static implicit operator float(FixedFloat value) => (float)value.value_ / 100;

    /// <summary>Reads "1.50". What stands behind the point is a number of hundredths: "1.5" gives 1.05.</summary>
    public static FixedFloat Parse(string s)
    {
        string[] parts = s.Split('.');
        int decimals = parts.Length > 1 ? ParsePart(parts[1]) : 0;
        return new FixedFloat(ParsePart(parts[0]), decimals);
    }

    public static bool TryParse(string? s, out FixedFloat result)
    {
        result = default;
        string[] parts = s?.Split('.') ?? [];
        int decimals = 0;
        if (parts.Length == 0
            || !int.TryParse(parts[0], NumberStyles.Integer, CultureInfo.InvariantCulture, out int whole)
            || (parts.Length > 1 && !int.TryParse(parts[1], NumberStyles.Integer, CultureInfo.InvariantCulture, out decimals)))
        {
            return false;
        }

        result = new FixedFloat(whole, decimals);
        return true;
    }

    public readonly int CompareTo(FixedFloat other) => value_.CompareTo(other.value_);

    /// <summary>0 as well for what cannot be compared.</summary>
    public readonly int CompareTo(object? obj) => obj switch
    {
        int other => this > other ? 1 : this < other ? -1 : 0,
        long other => this > other ? 1 : this < other ? -1 : 0,
        float other => this > other ? 1 : this < other ? -1 : 0,
        FixedFloat other => CompareTo(other),
        _ => 0,
    };

    public readonly bool Equals(FixedFloat other) => value_ == other.value_;

    public override readonly bool Equals(object? obj) => obj switch
    {
        int other => this == other,
        long other => this == other,
        float other => this == other,
        FixedFloat other => this == other,
        _ => false,
    };

    public override readonly int GetHashCode() => (int)value_ ^ (int)(value_ >> 32);

    public override readonly string ToString()
    {
        string sign = value_ < 0 ? "-" : string.Empty;
        return $"{sign}{Math.Abs((long)Integer)}.{JMath.Abs(Decimal):D2}";
    }

    public readonly void Serialize(OutputStream stream) => StreamUtil.WriteLong(stream, value_);

    public void Deserialize(InputStream stream) => value_ = StreamUtil.ReadLong(stream);

    static int ParsePart(string part) => int.Parse(part, NumberStyles.Integer, CultureInfo.InvariantCulture);

    static FixedFloat FromHundredths(long value) => new() { value_ = value };
}
