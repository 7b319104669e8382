/*
 * The float counterpart of Circle: a centre, a radius and a private flag for "none". A Circle
 * turns into it implicitly, while the way back has to be asked for with a cast; both directions
 * carry the flag along. Equality comes in two kinds, the operators for use in expressions and
 * Equals for containers, and they differ on empty values and on NaN.
 */
namespace VeltaLibrary;

/// <summary>A circle on the ground plane, at a height.</summary>
public struct CircleF : ISerializable, IEquatable<CircleF>
{
    /// <summary>Stands for "none", where an object would be null.</summary>
    public static readonly CircleF Null = new(0, 0, 0, 0, true);

    public PointF Position;
    public float Radius;
    /// <summary>
    /// Written by the internal constructor alone; values from the public constructors or from
    /// default are not empty, even with all numbers at zero.
    /// </summary>
    bool empty_;

    public CircleF(float x, float y, float h, float radius)
        : this(x, y, h, radius, false)
    {
    }

    public CircleF(PointF position, float radius)
    {
        Position = position;
        Radius = radius;
    }

    internal CircleF(float x, float y, float h, float radius, bool empty)
    {
        Position = new PointF(x, y, h);
        Radius = radius;
        empty_ = empty;
    }

    public readonly bool IsEmpty => empty_;

    public float X
    {
        readonly get => Position.X;
        set => Position.X = value;
    }

    public float Y
    {
        readonly get => Position.Y;
        set => Position.Y = value;
    }

    public float H
    {
        readonly get => Position.H;
        set => Position.H = value;
    }

    /// <summary>Changes the numbers only: an empty value stays empty.</summary>
    public void Set(float x, float y, float h, float radius) => Set(new PointF(x, y, h), radius);

    public void Set(PointF position, float radius)
    {
        Position = position;
        Radius = radius;
    }

    /// <summary>
    /// Explicit because whole numbers cannot hold the fractions. The flag is handed over as well,
    /// so CircleF.Null becomes an empty Circle and not a circle of radius 0.
    /// </summary>
    public static explicit operator Circle(CircleF a) =>
        new(Numeric.ToInt(a.X), Numeric.ToInt(a.Y), Numeric.ToInt(a.H), Numeric.ToInt(a.Radius), a.empty_);

    /// <summary>
    /// Asks only about the flag: a circle of radius 0 still counts as true in a condition.
    /// </summary>
    public static bool operator true(CircleF a) => !a.empty_;

    public static bool operator false(CircleF a) => a.empty_;

    public static bool operator !(CircleF a) => a.empty_;

    /// <summary>
    /// Numbers are compared exactly, without a tolerance. A NaN radius makes a circle unequal to
    /// itself here, while Equals, which uses float.Equals for the radius, takes two NaN radii as
    /// equal.
    /// </summary>
    public static bool operator ==(CircleF a, CircleF b) =>
        a.empty_ || b.empty_
            ? a.empty_ == b.empty_
            : a.X == b.X && a.Y == b.Y && a.H == b.H && a.Radius == b.Radius;

    public static bool operator !=(CircleF a, CircleF b) => !(a == b);

    [OverloadResolutionPriority(1)]
    public static bool operator ==(CircleF a, NoValue? b) => a.empty_;

    [OverloadResolutionPriority(1)]
    public static bool operator !=(CircleF a, NoValue? b) => !a.empty_;

    /// <summary>
    /// A null reference matches an empty circle. The type test does not convert, so a boxed Circle
    /// is unequal even when its numbers agree.
    /// </summary>
    public static bool operator ==(CircleF a, object? b) => b is null ? a.empty_ : b is CircleF other && a == other;

    public static bool operator !=(CircleF a, object? b) => !(a == b);

    /// <summary>Field by field, as a hash container needs it; <c>==</c> takes all empty values as equal.</summary>
    public readonly bool Equals(CircleF other) => Position.Equals(other.Position) && Radius.Equals(other.Radius) && empty_ == other.empty_;

    public override readonly bool Equals(object? obj) => obj is CircleF other && Equals(other);

    /// <summary>
    /// Has to draw on nothing that Equals leaves out, or equal circles could land in different
    /// buckets.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, H, Radius, empty_);

    public override readonly string ToString() => empty_ ? "null" : $"( X:{X} Y:{Y} H:{H} Radius:{Radius} )";

    public readonly void Serialize(OutputStream stream)
    {
        // Refused because the flag has no place in the stream and would be lost without notice.
        if (empty_)
            throw new NullReferenceException("An empty CircleF cannot be written.");

        StreamUtil.WriteFloat(stream, X);
        StreamUtil.WriteFloat(stream, Y);
        StreamUtil.WriteFloat(stream, H);
        StreamUtil.WriteFloat(stream, Radius);
    }

    public void Deserialize(InputStream stream)
    {
        // Four floats in the order Serialize wrote them; data written by Circle holds ints and
        // does not fit here.
        X = StreamUtil.ReadFloat(stream);
        Y = StreamUtil.ReadFloat(stream);
        H = StreamUtil.ReadFloat(stream);
        Radius = StreamUtil.ReadFloat(stream);
    }
}
