namespace VeltaLibrary;

/// <summary>A point of the plane with a height above the ground.</summary>
public struct PointF : ISerializable, IEquatable<PointF>
{
    /// <summary>Stands for "none", where an object would be null.</summary>
    public static readonly PointF Null = new(0, 0, 0, true);

    public float X;
    public float Y;
    public float H;
    bool empty_;

    public PointF(float x, float y, float h)
        : this(x, y, h, false)
    {
    }

    internal PointF(float x, float y, float h, bool empty)
    {
        X = x;
        Y = y;
        H = h;
        empty_ = empty;
    }

    public readonly bool IsEmpty => empty_;

    /// <summary>Changes the numbers only: an empty value stays empty.</summary>
    public void Set(float x, float y, float h)
    {
        X = x;
        Y = y;
        H = h;
    }

    /// <summary>The ground point under a 3D point, whose y axis is the height. Null gives an empty point.</summary>
    public PointF(Vector3D? vector)
        : this(vector?.x_ ?? 0, vector?.z_ ?? 0, vector?.y_ ?? 0, vector is null)
    {
    }

    /// <summary>Distance from the origin on the ground. Setting it scales the height by the new length as well.</summary>
    public float Length
    {
        readonly get => FastMath.Sqrt((X * X) + (Y * Y));
        set => this = Normalize() * value;
    }

    public readonly float Length2 => (X * X) + (Y * Y);

    public readonly float Cross(PointF v) => (X * v.Y) - (Y * v.X);

    public readonly float Dot(PointF v) => (X * v.X) + (Y * v.Y);

    /// <summary>The direction with length 1, the height unscaled. A point without a length comes back as it is.</summary>
    public readonly PointF Normalize()
    {
        float length = Length;
        return length > 0 ? new PointF(X / length, Y / length, H) : this;
    }

    /// <summary>Cuts the fractions off. The result is never empty.</summary>
    public static explicit operator Point(PointF a) => new(Numeric.ToInt(a.X), Numeric.ToInt(a.Y), Numeric.ToInt(a.H));

    public static PointF operator +(PointF a, PointF b) => new(a.X + b.X, a.Y + b.Y, a.H + b.H);

    public static PointF operator +(PointF a, float b) => new(a.X + b, a.Y + b, a.H + b);

    public static PointF operator -(PointF a, PointF b) => new(a.X - b.X, a.Y - b.Y, a.H - b.H);

    public static PointF operator -(PointF a, float b) => new(a.X - b, a.Y - b, a.H - b);

    public static PointF operator *(PointF a, PointF b) => new(a.X * b.X, a.Y * b.Y, a.H * b.H);

    public static PointF operator *(PointF a, float b) => new(a.X * b, a.Y * b, a.H * b);

    public static PointF operator /(PointF a, PointF b) => new(a.X / b.X, a.Y / b.Y, a.H / b.H);

    public static PointF operator /(PointF a, float b) => new(a.X / b, a.Y / b, a.H / b);

    public static PointF operator ++(PointF a) => new(a.X + 1f, a.Y + 1f, a.H + 1f, a.empty_);

    public static PointF operator --(PointF a) => new(a.X - 1f, a.Y - 1f, a.H - 1f, a.empty_);

    public static PointF operator +(PointF a) => new(a.X, a.Y, a.H);

    public static PointF operator -(PointF a) => new(-a.X, -a.Y, -a.H);

    public static bool operator true(PointF a) => !a.empty_;

    public static bool operator false(PointF a) => a.empty_;

    public static bool operator !(PointF a) => a.empty_;

    public static bool operator ==(PointF a, PointF b) =>
        a.empty_ || b.empty_ ? a.empty_ == b.empty_ : a.X == b.X && a.Y == b.Y && a.H == b.H;

    public static bool operator !=(PointF a, PointF b) => !(a == b);

    [OverloadResolutionPriority(1)]
    public static bool operator ==(PointF a, NoValue? b) => a.empty_;

    [OverloadResolutionPriority(1)]
    public static bool operator !=(PointF a, NoValue? b) => !a.empty_;

    public static bool operator ==(PointF a, object? b) => b is null ? a.empty_ : b is PointF other && a == other;

    public static bool operator !=(PointF a, object? b) => !(a == b);

    /// <summary>Field by field, as a hash container needs it; <c>==</c> takes all empty values as equal.</summary>
    public readonly bool Equals(PointF other) => X.Equals(other.X) && Y.Equals(other.Y) && H.Equals(other.H) && empty_ == other.empty_;

    public override readonly bool Equals(object? obj) => obj is PointF other && Equals(other);

    public override readonly int GetHashCode() => Numeric.ToInt((X * 10) + (Y * 10) + (H * 10));

    public override readonly string ToString() => empty_ ? "null" : $"( X:{X} Y:{Y} H:{H} )";

    public readonly void Serialize(OutputStream stream)
    {
        if (empty_)
            throw new NullReferenceException("An empty PointF cannot be written.");

        StreamUtil.WriteFloat(stream, X);
        StreamUtil.WriteFloat(stream, Y);
        StreamUtil.WriteFloat(stream, H);
    }

    public void Deserialize(InputStream stream)
    {
        X = StreamUtil.ReadFloat(stream);
        Y = StreamUtil.ReadFloat(stream);
        H = StreamUtil.ReadFloat(stream);
    }
}
