/*
 * Adds a height to a Circle and forwards X, Y, H and Radius to it, so the numbers of the base live
 * in one place. H is the level the base lies on, Height the extent upwards from there. The
 * cylinder has an empty flag of its own, apart from the one inside its circle, and IsEmpty, the
 * truth operators and the null comparisons read only the outer one.
 */
namespace VeltaLibrary;

/// <summary>A circle on the ground plane, drawn upwards to a height of its own.</summary>
public struct Cylinder : ISerializable, IEquatable<Cylinder>
{
    /// <summary>Stands for "none", where an object would be null.</summary>
    public static readonly Cylinder Null = new(0, 0, 0, 0, 0, true);

    /// <summary>
    /// A field, as the setters below write into it in place; through a property they would reach
    /// only a copy of the struct, which the compiler rejects.
    /// </summary>
    public Circle Circle;
    public int Height;
    bool empty_;

    public Cylinder(int x, int y, int h, int radius, int height)
        : this(x, y, h, radius, height, false)
    {
    }

    /// <summary>
    /// The flag of the given circle is not taken over: a cylinder made from Circle.Null is not
    /// empty itself.
    /// </summary>
    public Cylinder(Circle circle, int height)
    {
        Circle = circle;
        Height = height;
    }

    internal Cylinder(int x, int y, int h, int radius, int height, bool empty)
    {
        // The inner circle is built as not empty even for Null; emptiness is recorded in the outer
        // flag alone.
        Circle = new Circle(x, y, h, radius);
        Height = height;
        empty_ = empty;
    }

    public readonly bool IsEmpty => empty_;

    public int X
    {
        readonly get => Circle.X;
        set => Circle.X = value;
    }

    public int Y
    {
        readonly get => Circle.Y;
        set => Circle.Y = value;
    }

    public int H
    {
        readonly get => Circle.H;
        set => Circle.H = value;
    }

    public int Radius
    {
        readonly get => Circle.Radius;
        set => Circle.Radius = value;
    }

    /// <summary>Changes the numbers only: an empty value stays empty.</summary>
    public void Set(int x, int y, int h, int radius, int height) => Set(new Circle(x, y, h, radius), height);

    public void Set(Circle circle, int height)
    {
        Circle = circle;
        Height = height;
    }

    /// <summary>
    /// Rebuilt from the numbers and the outer flag, so the circle inside the result is never empty,
    /// whatever the inner flag was here.
    /// </summary>
    public static implicit operator CylinderF(Cylinder a) => new(a.X, a.Y, a.H, a.Radius, a.Height, a.empty_);

    public static bool operator true(Cylinder a) => !a.empty_;

    public static bool operator false(Cylinder a) => a.empty_;

    public static bool operator !(Cylinder a) => a.empty_;

    /// <summary>
    /// Two empty cylinders are equal whatever their numbers, an empty and a filled one never. The
    /// flag of the inner circle plays no part, whereas Equals does compare it.
    /// </summary>
    public static bool operator ==(Cylinder a, Cylinder b) =>
        a.empty_ || b.empty_
            ? a.empty_ == b.empty_
            : a.X == b.X && a.Y == b.Y && a.H == b.H && a.Radius == b.Radius && a.Height == b.Height;

    public static bool operator !=(Cylinder a, Cylinder b) => !(a == b);

    [OverloadResolutionPriority(1)]
    public static bool operator ==(Cylinder a, NoValue? b) => a.empty_;

    [OverloadResolutionPriority(1)]
    public static bool operator !=(Cylinder a, NoValue? b) => !a.empty_;

    public static bool operator ==(Cylinder a, object? b) => b is null ? a.empty_ : b is Cylinder other && a == other;

    public static bool operator !=(Cylinder a, object? b) => !(a == b);

    /// <summary>Field by field, as a hash container needs it; <c>==</c> takes all empty values as equal.</summary>
    public readonly bool Equals(Cylinder other) => Circle.Equals(other.Circle) && Height == other.Height && empty_ == other.empty_;

    public override readonly bool Equals(object? obj) => obj is Cylinder other && Equals(other);

    /// <summary>
    /// Goes through the hash of Circle, which includes the inner flag, in step with Equals.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(Circle, Height, empty_);

    public override readonly string ToString() =>
        empty_ ? "null" : $"( X:{X} Y:{Y} H:{H} Height:{Height} Radius:{Radius} )";

    public readonly void Serialize(OutputStream stream)
    {
        // Five numbers are all that is written, so emptiness could not be restored on reading.
        if (empty_)
            throw new NullReferenceException("An empty Cylinder cannot be written.");

        StreamUtil.WriteInt(stream, X);
        StreamUtil.WriteInt(stream, Y);
        StreamUtil.WriteInt(stream, H);
        StreamUtil.WriteInt(stream, Radius);
        StreamUtil.WriteInt(stream, Height);
    }

    public void Deserialize(InputStream stream)
    {
        // Radius comes before Height here and in Serialize, unlike in ToString. Swapping them on
        // one side would exchange the two without any error.
        X = StreamUtil.ReadInt(stream);
        Y = StreamUtil.ReadInt(stream);
        H = StreamUtil.ReadInt(stream);
        Radius = StreamUtil.ReadInt(stream);
        Height = StreamUtil.ReadInt(stream);
    }
}
