/*
 * Supplies the arithmetic and comparisons of FixedFloat, all worked out on value_, the count of
 * hundredths. Whole numbers and floats are scaled by 100 to meet it, and a product or quotient of
 * two fixed numbers is scaled once more so that the result is in hundredths again. Results of the
 * fixed type are wrapped by FromHundredths, which takes the count as it is; the constructors would
 * multiply it by 100.
 */
namespace VeltaLibrary;

// With a whole number or a float on the left the result is of that type; else it is a fixed number.
public partial struct FixedFloat
{
    /// <summary>
    /// One is 100 hundredths, so this steps by a whole 1: 1.25 becomes 2.25.
    /// </summary>
    public static FixedFloat operator ++(FixedFloat a) => FromHundredths(a.value_ + One);

    public static FixedFloat operator --(FixedFloat a) => FromHundredths(a.value_ - One);

    /// <summary>
    /// The hundredths of w are dropped before the sum: 3 + 1.75 gives 4.
    /// </summary>
    public static int operator +(int z, FixedFloat w) => z + w.Integer;

    public static int operator -(int z, FixedFloat w) => z - w.Integer;

    /// <summary>
    /// Multiplies first and divides last, so the hundredths still count: 3 * 1.50 is 450 / 100, cut
    /// to 4.
    /// </summary>
    public static int operator *(int z, FixedFloat w) => (int)(z * w.value_ / One);

    /// <summary>
    /// Scaling z puts both sides in hundredths, which then cancel out: 6 / 1.50 is 600 / 150, so 4.
    /// </summary>
    public static int operator /(int z, FixedFloat w) => (int)Numeric.Div(z * 100, w.value_);

    public static long operator +(long z, FixedFloat w) => z + w.Integer;

    public static long operator -(long z, FixedFloat w) => z - w.Integer;

    public static long operator *(long z, FixedFloat w) => z * w.value_ / One;

    public static long operator /(long z, FixedFloat w) => Numeric.Div(z * One, w.value_);

    public static float operator +(float z, FixedFloat w) => ((float)w.value_ / 100) + z;

    public static float operator -(float z, FixedFloat w) => z + ((float)w.value_ / -100);

    /// <summary>
    /// Stays in float and keeps the fraction: 1.5f * 2.50 is 375 / 100, so 3.75.
    /// </summary>
    public static float operator *(float z, FixedFloat w) => (float)w.value_ * z / 100;

    /// <summary>
    /// Float division, so a zero w gives infinity or NaN and no exception.
    /// </summary>
    public static float operator /(float z, FixedFloat w) => z * 100 / w.value_;

    public static FixedFloat operator +(FixedFloat z, int w) => FromHundredths(z.value_ + (w * 100));

    public static FixedFloat operator -(FixedFloat z, int w) => FromHundredths(z.value_ - (w * 100));

    /// <summary>
    /// A count of hundredths times a plain number is still in hundredths, so nothing is rescaled:
    /// 1.25 * 3 is 375, or 3.75.
    /// </summary>
    public static FixedFloat operator *(FixedFloat z, int w) => FromHundredths(z.value_ * w);

    public static FixedFloat operator /(FixedFloat z, int w) => FromHundredths(Numeric.Div(z.value_, w));

    public static FixedFloat operator +(FixedFloat z, long w) => FromHundredths(z.value_ + (w * One));

    public static FixedFloat operator -(FixedFloat z, long w) => FromHundredths(z.value_ - (w * One));

    public static FixedFloat operator *(FixedFloat z, long w) => FromHundredths(z.value_ * w);

    public static FixedFloat operator /(FixedFloat z, long w) => FromHundredths(Numeric.Div(z.value_, w));

    public static FixedFloat operator +(FixedFloat z, float w) => FromHundredths(z.value_ + ToHundredths(w));

    public static FixedFloat operator -(FixedFloat z, float w) => FromHundredths(z.value_ - ToHundredths(w));

    public static FixedFloat operator *(FixedFloat z, float w) => FromHundredths(Numeric.ToLong(z.value_ * w));

    public static FixedFloat operator /(FixedFloat z, float w) => FromHundredths(Numeric.ToLong(z.value_ / w));

    public static FixedFloat operator +(FixedFloat z, FixedFloat w) => FromHundredths(z.value_ + w.value_);

    public static FixedFloat operator -(FixedFloat z, FixedFloat w) => FromHundredths(z.value_ - w.value_);

    /// <summary>
    /// Hundredths times hundredths are ten-thousandths, hence the division: 1.50 * 2.50 is 37500 /
    /// 100, or 3.75. Smaller remains are cut off, so 0.05 * 0.05 gives 0.
    /// </summary>
    public static FixedFloat operator *(FixedFloat z, FixedFloat w) => FromHundredths(z.value_ * w.value_ / One);

    /// <summary>
    /// Scaled before dividing, as the two hundredths cancel out: 3.00 / 1.50 is 30000 / 150, which
    /// is 200, or 2.00.
    /// </summary>
    public static FixedFloat operator /(FixedFloat z, FixedFloat w) => FromHundredths(Numeric.Div(z.value_ * One, w.value_));

    public static bool operator ==(FixedFloat a, int b) => a.value_ == b * 100;

    public static bool operator ==(FixedFloat a, long b) => a.value_ == b * One;

    /// <summary>
    /// The float is turned into whole hundredths first, so what lies below them does not count:
    /// 1.50 == 1.504f is true.
    /// </summary>
    public static bool operator ==(FixedFloat a, float b) => a.value_ == Numeric.ToLong(b * 100);

    public static bool operator ==(FixedFloat a, FixedFloat b) => a.value_ == b.value_;

    public static bool operator !=(FixedFloat a, int b) => a.value_ != b * 100;

    public static bool operator !=(FixedFloat a, long b) => a.value_ != b * One;

    public static bool operator !=(FixedFloat a, float b) => a.value_ != Numeric.ToLong(b * 100);

    public static bool operator !=(FixedFloat a, FixedFloat b) => a.value_ != b.value_;

    public static bool operator <(FixedFloat a, int b) => a.value_ < b * 100;

    public static bool operator <(FixedFloat a, long b) => a.value_ < b * One;

    /// <summary>
    /// Here the float keeps its finer places: 1.50 &lt; 1.504f compares 150 with about 150.4 and is
    /// true.
    /// </summary>
    public static bool operator <(FixedFloat a, float b) => a.value_ < b * 100;

    public static bool operator <(FixedFloat a, FixedFloat b) => a.value_ < b.value_;

    public static bool operator >(FixedFloat a, int b) => a.value_ > b * 100;

    public static bool operator >(FixedFloat a, long b) => a.value_ > b * One;

    public static bool operator >(FixedFloat a, float b) => a.value_ > b * 100;

    public static bool operator >(FixedFloat a, FixedFloat b) => a.value_ > b.value_;

    public static bool operator <=(FixedFloat a, int b) => a.value_ <= b * 100;

    public static bool operator <=(FixedFloat a, long b) => a.value_ <= b * One;

    public static bool operator <=(FixedFloat a, float b) => a.value_ <= b * 100;

    public static bool operator <=(FixedFloat a, FixedFloat b) => a.value_ <= b.value_;

    public static bool operator >=(FixedFloat a, int b) => a.value_ >= b * 100;

    public static bool operator >=(FixedFloat a, long b) => a.value_ >= b * One;

    public static bool operator >=(FixedFloat a, float b) => a.value_ >= b * 100;

    public static bool operator >=(FixedFloat a, FixedFloat b) => a.value_ >= b.value_;

    /// <summary>
    /// The addend of a tenth of a hundredth lifts a product that fell just short: 28.9999 becomes
    /// 29.0999 and is cut to 29, not 28.
    /// </summary>
    static long ToHundredths(float value) => Numeric.ToLong((value * 100) + 0.1f);
}
