/*
 * Wraps a double in an immutable object that converts implicitly both ways, and adds parsing,
 * formatting and tests for NaN and infinity. Text is read and written under the invariant culture,
 * so results do not depend on the machine's language.
 */
using System.Globalization;

namespace VeltaLibrary;

/// <summary>A boxed double-precision number.</summary>
public class JDouble
{
    public const double MAX_VALUE = double.MaxValue;

    /// <summary>The most negative finite number.</summary>
    public const double MIN_VALUE = double.MinValue;

    public const double NaN = double.NaN;
    public const double POSITIVE_INFINITY = double.PositiveInfinity;
    public const double NEGATIVE_INFINITY = double.NegativeInfinity;

    readonly double value_;

    public JDouble(double value) => value_ = value;

    public double DoubleValue() => value_;

    /// <summary>
    /// Unboxing null throws a NullReferenceException, as the field is read without a check.
    /// </summary>
    public static implicit operator double(JDouble value) => value.value_;

    public static implicit operator JDouble(double value) => new(value);

    /// <summary>
    /// Compares with ==, under which 0.0 equals -0.0 and NaN equals nothing, itself included.
    /// </summary>
    public override bool Equals(object? obj) => obj is JDouble other && other.value_ == value_;

    public override int GetHashCode() => value_.GetHashCode();

    /// <summary>Digits with "." as the point and "," between groups; no exponent.</summary>
    public static double ParseDouble(string s) => double.Parse(s, NumberStyles.Number, CultureInfo.InvariantCulture);

    /// <summary>
    /// Follows the rules of ParseDouble: "1,234.5" boxes 1234.5, while "1e3" throws a
    /// FormatException.
    /// </summary>
    public static JDouble ValueOf(string s) => new(ParseDouble(s));

    public static string ToString(double value) => value.ToString(CultureInfo.InvariantCulture);

    public static bool IsInfinite(double value) => double.IsInfinity(value);

    public static bool IsNaN(double value) => double.IsNaN(value);

    public bool IsInfinite() => double.IsInfinity(value_);

    public bool IsNaN() => double.IsNaN(value_);

    public override string ToString() => value_.ToString(CultureInfo.InvariantCulture);
}
