/*
 * The float counterpart of Cylinder, built around a CircleF that holds the base while Height is
 * kept beside it. The outer empty flag decides whether the value counts as "none"; the inner
 * circle has its own, which the operators here pass over. A Cylinder converts to this type
 * implicitly, and the cast back sends every number through Numeric.ToInt.
 */
namespace VeltaLibrary;

/// <summary>A circle on the ground plane, drawn upwards to a height of its own.</summary>
public struct CylinderF : ISerializable, IEquatable<CylinderF>
{
    /// <summary>Stands for "none", where an object would be null.</summary>
    public static readonly CylinderF Null = new(0, 0, 0, 0, 0, true);

    /// <summary>
    /// Public and writable, so callers can put in any circle, an empty one included, without
    /// changing whether the cylinder is empty.
    /// </summary>
    public CircleF Circle;
    public float Height;
    bool empty_;

    public CylinderF(float x, float y, float h, float radius, float height)
        : this(x, y, h, radius, height, false)
    {
    }

    /// <summary>
    /// Leaves the outer flag false, whatever the circle brings along.
    /// </summary>
    public CylinderF(CircleF circle, float height)
    {
        Circle = circle;
        Height = height;
    }

    internal CylinderF(float x, float y, float h, float radius, float height, bool empty)
    {
        // Uses the public constructor of CircleF, so the base of CylinderF.Null is itself not
        // empty.
        Circle = new CircleF(x, y, h, radius);
        Height = height;
        empty_ = empty;
    }

    public readonly bool IsEmpty => empty_;

    public float X
    {
        readonly get => Circle.X;
        set => Circle.X = value;
    }

    public float Y
    {
        readonly get => Circle.Y;
        set => Circle.Y = value;
    }

    public float H
    {
        readonly get => Circle.H;
        set => Circle.H = value;
    }

    public float Radius
    {
        readonly get => Circle.Radius;
        set => Circle.Radius = value;
    }

    /// <summary>Changes the numbers only: an empty value stays empty.</summary>
    public void Set(float x, float y, float h, float radius, float height) => Set(new CircleF(x, y, h, radius), height);

    /// <summary>
    /// Replaces the whole base, its inner flag included, but a cylinder that was empty remains so.
    /// </summary>
    public void Set(CircleF circle, float height)
    {
        Circle = circle;
        Height = height;
    }

    /// <summary>
    /// A cast is required since fractions are lost on the way. The outer flag goes along, so an
    /// empty value stays empty; an inner flag does not.
    /// </summary>
    public static explicit operator Cylinder(CylinderF a) =>
        new(Numeric.ToInt(a.X), Numeric.ToInt(a.Y), Numeric.ToInt(a.H), Numeric.ToInt(a.Radius), Numeric.ToInt(a.Height), a.empty_);

    public static bool operator true(CylinderF a) => !a.empty_;

    public static bool operator false(CylinderF a) => a.empty_;

    public static bool operator !(CylinderF a) => a.empty_;

    /// <summary>
    /// Exact comparison of all five numbers, reached only when both sides are filled. With a NaN
    /// height a cylinder is unequal to itself here, yet equal by Equals, so a hash container can
    /// still find it.
    /// </summary>
    public static bool operator ==(CylinderF a, CylinderF b) =>
        a.empty_ || b.empty_
            ? a.empty_ == b.empty_
            : a.X == b.X && a.Y == b.Y && a.H == b.H && a.Radius == b.Radius && a.Height == b.Height;

    public static bool operator !=(CylinderF a, CylinderF b) => !(a == b);

    /// <summary>
    /// Ranked above the object overload, which a bare null would fit too. The right side is not
    /// looked at.
    /// </summary>
    [OverloadResolutionPriority(1)]
    public static bool operator ==(CylinderF a, NoValue? b) => a.empty_;

    [OverloadResolutionPriority(1)]
    public static bool operator !=(CylinderF a, NoValue? b) => !a.empty_;

    /// <summary>
    /// A boxed Cylinder is not converted and so is unequal; a null reference equals an empty
    /// cylinder.
    /// </summary>
    public static bool operator ==(CylinderF a, object? b) => b is null ? a.empty_ : b is CylinderF other && a == other;

    public static bool operator !=(CylinderF a, object? b) => !(a == b);

    /// <summary>Field by field, as a hash container needs it; <c>==</c> takes all empty values as equal.</summary>
    public readonly bool Equals(CylinderF other) => Circle.Equals(other.Circle) && Height.Equals(other.Height) && empty_ == other.empty_;

    public override readonly bool Equals(object? obj) => obj is CylinderF other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(Circle, Height, empty_);

    public override readonly string ToString() =>
        empty_ ? "null" : $"( X:{X} Y:{Y} H:{H} Height:{Height} Radius:{Radius} )";

    public readonly void Serialize(OutputStream stream)
    {
        // The check comes before the first write, so a refused value leaves no partial record in
        // the stream.
        if (empty_)
            throw new NullReferenceException("An empty CylinderF cannot be written.");

        StreamUtil.WriteFloat(stream, X);
        StreamUtil.WriteFloat(stream, Y);
        StreamUtil.WriteFloat(stream, H);
        StreamUtil.WriteFloat(stream, Radius);
        StreamUtil.WriteFloat(stream, Height);
    }

    public void Deserialize(InputStream stream)
    {
        // Reads in the order of Serialize and sets numbers only. The target should be a value that
        // is not empty, since the flag keeps its state.
        X = StreamUtil.ReadFloat(stream);
        Y = StreamUtil.ReadFloat(stream);
        H = StreamUtil.ReadFloat(stream);
        Radius = StreamUtil.ReadFloat(stream);
        Height = StreamUtil.ReadFloat(stream);
    }
}
