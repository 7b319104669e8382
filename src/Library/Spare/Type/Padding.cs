namespace VeltaLibrary;

/// <summary>Free space on the four sides of a box.</summary>
public struct Padding : ISerializable, IEquatable<Padding>
{
    /// <summary>Stands for "none", where an object would be null.</summary>
    public static readonly Padding Null = new(0, 0, 0, 0, true);

    public int Left;
    public int Top;
    public int Right;
    public int Bottom;
    bool empty_;

    public Padding(int left, int top, int right, int bottom)
        : this(left, top, right, bottom, false)
    {
    }

    internal Padding(int left, int top, int right, int bottom, bool empty)
    {
        Left = left;
        Top = top;
        Right = right;
        Bottom = bottom;
        empty_ = empty;
    }

    public readonly bool IsEmpty => empty_;

    /// <summary>Changes the numbers only: an empty value stays empty.</summary>
    public void Set(int left, int top, int right, int bottom)
    {
        Left = left;
        Top = top;
        Right = right;
        Bottom = bottom;
    }

    public Padding(int all)
        : this(all, all, all, all)
    {
    }

    public void Set(int all) => Set(all, all, all, all);

    /// <summary>What the two sides take from the width and the height.</summary>
    public readonly Size Size => new(Left + Right, Top + Bottom);

    public static implicit operator PaddingF(Padding a) => new(a.Left, a.Top, a.Right, a.Bottom, a.empty_);

    public static bool operator true(Padding a) => !a.empty_;

    public static bool operator false(Padding a) => a.empty_;

    public static bool operator !(Padding a) => a.empty_;

    public static bool operator ==(Padding a, Padding b) =>
        a.empty_ || b.empty_ ? a.empty_ == b.empty_ : a.Left == b.Left && a.Top == b.Top && a.Right == b.Right && a.Bottom == b.Bottom;

    public static bool operator !=(Padding a, Padding b) => !(a == b);

    [OverloadResolutionPriority(1)]
    public static bool operator ==(Padding a, NoValue? b) => a.empty_;

    [OverloadResolutionPriority(1)]
    public static bool operator !=(Padding a, NoValue? b) => !a.empty_;

    public static bool operator ==(Padding a, object? b) => b is null ? a.empty_ : b is Padding other && a == other;

    public static bool operator !=(Padding a, object? b) => !(a == b);

    /// <summary>Field by field, as a hash container needs it; <c>==</c> takes all empty values as equal.</summary>
    public readonly bool Equals(Padding other) => Left == other.Left && Top == other.Top && Right == other.Right && Bottom == other.Bottom && empty_ == other.empty_;

    public override readonly bool Equals(object? obj) => obj is Padding other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(Left, Top, Right, Bottom, empty_);

    public override readonly string ToString() => empty_ ? "null" : $"( Left:{Left} Top:{Top} Right:{Right} Bottom:{Bottom} )";

    public readonly void Serialize(OutputStream stream)
    {
        if (empty_)
            throw new NullReferenceException("An empty Padding cannot be written.");

        StreamUtil.WriteInt(stream, Left);
        StreamUtil.WriteInt(stream, Top);
        StreamUtil.WriteInt(stream, Right);
        StreamUtil.WriteInt(stream, Bottom);
    }

    public void Deserialize(InputStream stream)
    {
        Left = StreamUtil.ReadInt(stream);
        Top = StreamUtil.ReadInt(stream);
        Right = StreamUtil.ReadInt(stream);
        Bottom = StreamUtil.ReadInt(stream);
    }
}
