/*
 * Holds three integers and a flag that lets the struct play the part of a null reference. The flag
 * decides comparisons with null, truth tests and whether the value may be written. Conversions to
 * PointF and Location and the steps ++ and -- carry it along, while the other arithmetic always
 * yields a point that is not empty. Length, Cross and Dot work on X and Y alone; the arithmetic
 * operators include H.
 */
namespace VeltaLibrary;

/// <summary>An integer point of the plane with a height above the ground.</summary>
public struct Point : ISerializable, IEquatable<Point>
{
    /// <summary>Stands for "none", where an object would be null.</summary>
    public static readonly Point Null = new(0, 0, 0, true);

    public int X;
    public int Y;
    public int H;
    /// <summary>
    /// False in a default value, so default(Point) is the real origin and not Null.
    /// </summary>
    bool empty_;

    public Point(int x, int y, int h)
        : this(x, y, h, false)
    {
    }

    internal Point(int x, int y, int h, bool empty)
    {
        X = x;
        Y = y;
        H = h;
        empty_ = empty;
    }

    public readonly bool IsEmpty => empty_;

    /// <summary>Changes the numbers only: an empty value stays empty.</summary>
    public void Set(int x, int y, int h)
    {
        X = x;
        Y = y;
        H = h;
    }

    /// <summary>Distance from the origin on the ground; the height takes no part.</summary>
    public readonly float Length => FastMath.Sqrt((X * X) + (Y * Y));

    /// <summary>
    /// Squared length, enough for comparing distances without a root. The sum is formed as int
    /// before it becomes a float, so it must stay below 2^31: X = Y = 30000 gives 1.8 billion and
    /// fits.
    /// </summary>
    public readonly float Length2 => (X * X) + (Y * Y);

    /// <summary>
    /// The sign tells on which side of this vector v lies; (1,0) with (0,1) gives 1, parallel
    /// vectors give 0.
    /// </summary>
    public readonly int Cross(Point v) => (X * v.Y) - (Y * v.X);

    public readonly int Dot(Point v) => (X * v.X) + (Y * v.Y);

    /// <summary>The direction with length 1, the height unscaled. A point without a length comes back as it is.</summary>
    public readonly PointF Normalize()
    {
        float length = Length;
        // Null has length 0 and takes the second branch, which avoids dividing by zero and keeps
        // it empty.
        return length > 0 ? new PointF(X / length, Y / length, H) : new PointF(X, Y, H, empty_);
    }

    public static implicit operator PointF(Point a) => new(a.X, a.Y, a.H, a.empty_);

    public static implicit operator Location(Point a) => new(a.X, a.Y, a.H, a.empty_);

    /// <summary>
    /// The flag of the operands is dropped: Null plus (1,2,3) is the ordinary point (1,2,3).
    /// </summary>
    public static Point operator +(Point a, Point b) => new(a.X + b.X, a.Y + b.Y, a.H + b.H);

    /// <summary>
    /// The number is added to the height too.
    /// </summary>
    public static Point operator +(Point a, int b) => new(a.X + b, a.Y + b, a.H + b);

    public static Point operator -(Point a, Point b) => new(a.X - b.X, a.Y - b.Y, a.H - b.H);

    public static Point operator -(Point a, int b) => new(a.X - b, a.Y - b, a.H - b);

    public static Point operator *(Point a, Point b) => new(a.X * b.X, a.Y * b.Y, a.H * b.H);

    public static Point operator *(Point a, int b) => new(a.X * b, a.Y * b, a.H * b);

    public static Point operator /(Point a, Point b) => new(Numeric.Div(a.X, b.X), Numeric.Div(a.Y, b.Y), Numeric.Div(a.H, b.H));

    public static Point operator /(Point a, int b) => new(Numeric.Div(a.X, b), Numeric.Div(a.Y, b), Numeric.Div(a.H, b));

    /// <summary>
    /// Unlike adding 1, a step keeps an empty value empty.
    /// </summary>
    public static Point operator ++(Point a) => new(a.X + 1, a.Y + 1, a.H + 1, a.empty_);

    public static Point operator --(Point a) => new(a.X - 1, a.Y - 1, a.H - 1, a.empty_);

    public static Point operator +(Point a) => new(a.X, a.Y, a.H);

    public static Point operator -(Point a) => new(-a.X, -a.Y, -a.H);

    public static bool operator true(Point a) => !a.empty_;

    public static bool operator false(Point a) => a.empty_;

    public static bool operator !(Point a) => a.empty_;

    /// <summary>
    /// Two empty values are equal whatever their numbers, and an empty one never equals a filled
    /// one.
    /// </summary>
    public static bool operator ==(Point a, Point b) =>
        a.empty_ || b.empty_ ? a.empty_ == b.empty_ : a.X == b.X && a.Y == b.Y && a.H == b.H;

    public static bool operator !=(Point a, Point b) => !(a == b);

    /// <summary>
    /// The priority makes a comparison with the null literal choose this overload over the object
    /// one. The second operand is not read.
    /// </summary>
    [OverloadResolutionPriority(1)]
    public static bool operator ==(Point a, NoValue? b) => a.empty_;

    [OverloadResolutionPriority(1)]
    public static bool operator !=(Point a, NoValue? b) => !a.empty_;

    /// <summary>
    /// A boxed value of another type, even a PointF, is unequal.
    /// </summary>
    public static bool operator ==(Point a, object? b) => b is null ? a.empty_ : b is Point other && a == other;

    public static bool operator !=(Point a, object? b) => !(a == b);

    /// <summary>Field by field, as a hash container needs it; <c>==</c> takes all empty values as equal.</summary>
    public readonly bool Equals(Point other) => X == other.X && Y == other.Y && H == other.H && empty_ == other.empty_;

    public override readonly bool Equals(object? obj) => obj is Point other && Equals(other);

    /// <summary>
    /// Equal points have equal sums, as hashing requires, but so do (1,2,3) and (3,2,1).
    /// </summary>
    public override readonly int GetHashCode() => X + Y + H;

    public override readonly string ToString() => empty_ ? "null" : $"( X:{X} Y:{Y} H:{H} )";

    public readonly void Serialize(OutputStream stream)
    {
        // The three numbers written have no room for the flag, so an empty value is refused before
        // anything reaches the stream.
        if (empty_)
            throw new NullReferenceException("An empty Point cannot be written.");

        StreamUtil.WriteInt(stream, X);
        StreamUtil.WriteInt(stream, Y);
        StreamUtil.WriteInt(stream, H);
    }

    /// <summary>
    /// Reads in the order of Serialize and leaves the flag alone: a value that was empty stays
    /// empty.
    /// </summary>
    public void Deserialize(InputStream stream)
    {
        X = StreamUtil.ReadInt(stream);
        Y = StreamUtil.ReadInt(stream);
        H = StreamUtil.ReadInt(stream);
    }
}
