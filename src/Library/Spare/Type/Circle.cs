/*
 * Holds a centre in whole numbers, a radius and a private empty flag that lets a struct play the
 * part of a null reference. Only the internal constructor writes the flag; the setters, Set and
 * Deserialize change the numbers and leave it alone. The truth operators and comparisons with null
 * go by the flag, and the conversion to CircleF passes it on.
 */
namespace VeltaLibrary;

/// <summary>A circle on the ground plane, at a height.</summary>
public struct Circle : ISerializable, IEquatable<Circle>
{
    /// <summary>Stands for "none", where an object would be null.</summary>
    public static readonly Circle Null = new(0, 0, 0, 0, true);

    public Point Position;
    public int Radius;
    /// <summary>
    /// False by default, so default(Circle) is a circle of radius 0 at the origin and not the same
    /// as Null.
    /// </summary>
    bool empty_;

    public Circle(int x, int y, int h, int radius)
        : this(x, y, h, radius, false)
    {
    }

    public Circle(Point position, int radius)
    {
        Position = position;
        Radius = radius;
    }

    internal Circle(int x, int y, int h, int radius, bool empty)
    {
        Position = new Point(x, y, h);
        Radius = radius;
        empty_ = empty;
    }

    public readonly bool IsEmpty => empty_;

    public int X
    {
        readonly get => Position.X;
        set => Position.X = value;
    }

    public int Y
    {
        readonly get => Position.Y;
        set => Position.Y = value;
    }

    public int H
    {
        readonly get => Position.H;
        set => Position.H = value;
    }

    /// <summary>Changes the numbers only: an empty value stays empty.</summary>
    public void Set(int x, int y, int h, int radius) => Set(new Point(x, y, h), radius);

    public void Set(Point position, int radius)
    {
        Position = position;
        Radius = radius;
    }

    /// <summary>
    /// Passing the flag on keeps Null empty as a CircleF. Beyond 16,777,216 a float cannot hold
    /// every whole number, so large coordinates may shift.
    /// </summary>
    public static implicit operator CircleF(Circle a) => new(a.X, a.Y, a.H, a.Radius, a.empty_);

    public static bool operator true(Circle a) => !a.empty_;

    public static bool operator false(Circle a) => a.empty_;

    public static bool operator !(Circle a) => a.empty_;

    /// <summary>
    /// Once either side is empty the numbers no longer count: a copy of Null whose Radius was set
    /// to 5 still equals Null.
    /// </summary>
    public static bool operator ==(Circle a, Circle b) =>
        a.empty_ || b.empty_
            ? a.empty_ == b.empty_
            : a.X == b.X && a.Y == b.Y && a.H == b.H && a.Radius == b.Radius;

    public static bool operator !=(Circle a, Circle b) => !(a == b);

    /// <summary>
    /// A bare null also fits the object overload; the priority makes it bind here, where the flag
    /// alone decides.
    /// </summary>
    [OverloadResolutionPriority(1)]
    public static bool operator ==(Circle a, NoValue? b) => a.empty_;

    [OverloadResolutionPriority(1)]
    public static bool operator !=(Circle a, NoValue? b) => !a.empty_;

    public static bool operator ==(Circle a, object? b) => b is null ? a.empty_ : b is Circle other && a == other;

    public static bool operator !=(Circle a, object? b) => !(a == b);

    /// <summary>Field by field, as a hash container needs it; <c>==</c> takes all empty values as equal.</summary>
    public readonly bool Equals(Circle other) => Position.Equals(other.Position) && Radius == other.Radius && empty_ == other.empty_;

    public override readonly bool Equals(object? obj) => obj is Circle other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(X, Y, H, Radius, empty_);

    public override readonly string ToString() => empty_ ? "null" : $"( X:{X} Y:{Y} H:{H} Radius:{Radius} )";

    public readonly void Serialize(OutputStream stream)
    {
        // The four numbers leave no room for the flag, so an empty circle would be read back as an
        // ordinary one. Callers have to test IsEmpty first.
        if (empty_)
            throw new NullReferenceException("An empty Circle cannot be written.");

        StreamUtil.WriteInt(stream, X);
        StreamUtil.WriteInt(stream, Y);
        StreamUtil.WriteInt(stream, H);
        StreamUtil.WriteInt(stream, Radius);
    }

    public void Deserialize(InputStream stream)
    {
        // The order must match Serialize. The flag is not read, so a copy of Null stays empty even
        // after this.
        X = StreamUtil.ReadInt(stream);
        Y = StreamUtil.ReadInt(stream);
        H = StreamUtil.ReadInt(stream);
        Radius = StreamUtil.ReadInt(stream);
    }
}
