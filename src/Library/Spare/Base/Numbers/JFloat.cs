/*
 * Wraps a float in an immutable object that converts implicitly both ways, and adds parsing,
 * formatting and tests for NaN and infinity. Text is read and written under the invariant culture,
 * whatever the machine's language.
 */
using System.Globalization;

namespace VeltaLibrary;

/// <summary>A boxed single-precision number.</summary>
public class JFloat
{
    public const float MAX_VALUE = float.MaxValue;

    /// <summary>The most negative finite number.</summary>
    public const float MIN_VALUE = float.MinValue;

    public const float NaN = float.NaN;
    public const float POSITIVE_INFINITY = float.PositiveInfinity;
    public const float NEGATIVE_INFINITY = float.NegativeInfinity;

    readonly float value_;

    public JFloat(float value) => value_ = value;

    /// <summary>
    /// Rounds to the nearest float: 0.1 loses digits, and 1e300 becomes infinity instead of
    /// throwing.
    /// </summary>
    public JFloat(double value) => value_ = (float)value;

    public float FloatValue() => value_;

    public static implicit operator float(JFloat value) => value.value_;

    public static implicit operator JFloat(float value) => new(value);

    /// <summary>
    /// Another type of box is unequal even with the same number in it. NaN is unequal to itself, as
    /// == decides.
    /// </summary>
    public override bool Equals(object? obj) => obj is JFloat other && other.value_ == value_;

    public override int GetHashCode() => value_.GetHashCode();

    /// <summary>Digits with "." as the point and "," between groups; no exponent.</summary>
    public static float ParseFloat(string s) => float.Parse(s, NumberStyles.Number, CultureInfo.InvariantCulture);

    /// <summary>
    /// Throws what ParseFloat throws, such as a FormatException for "1e3".
    /// </summary>
    public static JFloat ValueOf(string s) => new(ParseFloat(s));

    public static string ToString(float value) => value.ToString(CultureInfo.InvariantCulture);

    public static bool IsInfinite(float value) => float.IsInfinity(value);

    public static bool IsNaN(float value) => float.IsNaN(value);

    public bool IsInfinite() => float.IsInfinity(value_);

    public bool IsNaN() => float.IsNaN(value_);

    public override string ToString() => value_.ToString(CultureInfo.InvariantCulture);
}
