namespace VeltaLibrary;

/// <summary>A grid cell with the index of its height.</summary>
public struct Location : ISerializable, IEquatable<Location>
{
    /// <summary>Stands for "none", where an object would be null.</summary>
    public static readonly Location Null = new(0, 0, 0, true);

    public int Xi;
    public int Yi;
    public int Hi;
    bool empty_;

    public Location(int xi, int yi, int hi)
        : this(xi, yi, hi, false)
    {
    }

    internal Location(int xi, int yi, int hi, bool empty)
    {
        Xi = xi;
        Yi = yi;
        Hi = hi;
        empty_ = empty;
    }

    public readonly bool IsEmpty => empty_;

    /// <summary>Changes the numbers only: an empty value stays empty.</summary>
    public void Set(int xi, int yi, int hi)
    {
        Xi = xi;
        Yi = yi;
        Hi = hi;
    }

    public static implicit operator Point(Location a) => new(a.Xi, a.Yi, a.Hi, a.empty_);

    public static Location operator +(Location a, Location b) => new(a.Xi + b.Xi, a.Yi + b.Yi, a.Hi + b.Hi);

    public static Location operator +(Location a, int b) => new(a.Xi + b, a.Yi + b, a.Hi + b);

    public static Location operator -(Location a, Location b) => new(a.Xi - b.Xi, a.Yi - b.Yi, a.Hi - b.Hi);

    public static Location operator -(Location a, int b) => new(a.Xi - b, a.Yi - b, a.Hi - b);

    public static Location operator *(Location a, Location b) => new(a.Xi * b.Xi, a.Yi * b.Yi, a.Hi * b.Hi);

    public static Location operator *(Location a, int b) => new(a.Xi * b, a.Yi * b, a.Hi * b);

    public static Location operator /(Location a, Location b) => new(Numeric.Div(a.Xi, b.Xi), Numeric.Div(a.Yi, b.Yi), Numeric.Div(a.Hi, b.Hi));

    public static Location operator /(Location a, int b) => new(Numeric.Div(a.Xi, b), Numeric.Div(a.Yi, b), Numeric.Div(a.Hi, b));

    public static Location operator ++(Location a) => new(a.Xi + 1, a.Yi + 1, a.Hi + 1, a.empty_);

    public static Location operator --(Location a) => new(a.Xi - 1, a.Yi - 1, a.Hi - 1, a.empty_);

    public static Location operator +(Location a) => new(a.Xi, a.Yi, a.Hi);

    public static Location operator -(Location a) => new(-a.Xi, -a.Yi, -a.Hi);

    public static bool operator true(Location a) => !a.empty_;

    public static bool operator false(Location a) => a.empty_;

    public static bool operator !(Location a) => a.empty_;

    public static bool operator ==(Location a, Location b) =>
        a.empty_ || b.empty_ ? a.empty_ == b.empty_ : a.Xi == b.Xi && a.Yi == b.Yi && a.Hi == b.Hi;

    public static bool operator !=(Location a, Location b) => !(a == b);

    [OverloadResolutionPriority(1)]
    public static bool operator ==(Location a, NoValue? b) => a.empty_;

    [OverloadResolutionPriority(1)]
    public static bool operator !=(Location a, NoValue? b) => !a.empty_;

    public static bool operator ==(Location a, object? b) => b is null ? a.empty_ : b is Location other && a == other;

    public static bool operator !=(Location a, object? b) => !(a == b);

    /// <summary>Field by field, as a hash container needs it; <c>==</c> takes all empty values as equal.</summary>
    public readonly bool Equals(Location other) => Xi == other.Xi && Yi == other.Yi && Hi == other.Hi && empty_ == other.empty_;

    public override readonly bool Equals(object? obj) => obj is Location other && Equals(other);

    public override readonly int GetHashCode() => (Xi * 1000000) + (Yi * 1000) + Hi;

    public override readonly string ToString() => empty_ ? "null" : $"( Xi:{Xi} Yi:{Yi} Hi:{Hi} )";

    public readonly void Serialize(OutputStream stream)
    {
        if (empty_)
            throw new NullReferenceException("An empty Location cannot be written.");

        StreamUtil.WriteInt(stream, Xi);
        StreamUtil.WriteInt(stream, Yi);
        StreamUtil.WriteInt(stream, Hi);
    }

    public void Deserialize(InputStream stream)
    {
        Xi = StreamUtil.ReadInt(stream);
        Yi = StreamUtil.ReadInt(stream);
        Hi = StreamUtil.ReadInt(stream);
    }
}
