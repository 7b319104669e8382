namespace VeltaLibrary;

/// <summary>Free space on the four sides of a box.</summary>
public struct PaddingF : ISerializable, IEquatable<PaddingF>
{
    /// <summary>Stands for "none", where an object would be null.</summary>
    public static readonly PaddingF Null = new(0, 0, 0, 0, true);

    public float Left;
    public float Top;
    public float Right;
    public float Bottom;
    bool empty_;

    public PaddingF(float left, float top, float right, float bottom)
        : this(left, top, right, bottom, false)
    {
    }

    internal PaddingF(float left, float top, float right, float bottom, bool empty)
    {
        Left = left;
        Top = top;
        Right = right;
        Bottom = bottom;
        empty_ = empty;
    }

    public readonly bool IsEmpty => empty_;

    /// <summary>Changes the numbers only: an empty value stays empty.</summary>
    public void Set(float left, float top, float right, float bottom)
    {
        Left = left;
        Top = top;
        Right = right;
        Bottom = bottom;
    }

    public PaddingF(float all)
        : this(all, all, all, all)
    {
    }

    public void Set(float all) => Set(all, all, all, all);

    /// <summary>What the two sides take from the width and the height.</summary>
    public readonly SizeF Size => new(Left + Right, Top + Bottom);

    public static explicit operator Padding(PaddingF a) =>
        new(Numeric.ToInt(a.Left), Numeric.ToInt(a.Top), Numeric.ToInt(a.Right), Numeric.ToInt(a.Bottom), a.empty_);

    public static bool operator true(PaddingF a) => !a.empty_;

    public static bool operator false(PaddingF a) => a.empty_;

    public static bool operator !(PaddingF a) => a.empty_;

    public static bool operator ==(PaddingF a, PaddingF b) =>
        a.empty_ || b.empty_ ? a.empty_ == b.empty_ : a.Left == b.Left && a.Top == b.Top && a.Right == b.Right && a.Bottom == b.Bottom;

    public static bool operator !=(PaddingF a, PaddingF b) => !(a == b);

    [OverloadResolutionPriority(1)]
    public static bool operator ==(PaddingF a, NoValue? b) => a.empty_;

    [OverloadResolutionPriority(1)]
    public static bool operator !=(PaddingF a, NoValue? b) => !a.empty_;

    public static bool operator ==(PaddingF a, object? b) => b is null ? a.empty_ : b is PaddingF other && a == other;

    public static bool operator !=(PaddingF a, object? b) => !(a == b);

    /// <summary>Field by field, as a hash container needs it; <c>==</c> takes all empty values as equal.</summary>
    public readonly bool Equals(PaddingF other) => Left.Equals(other.Left) && Top.Equals(other.Top) && Right.Equals(other.Right) && Bottom.Equals(other.Bottom) && empty_ == other.empty_;

    public override readonly bool Equals(object? obj) => obj is PaddingF other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(Left, Top, Right, Bottom, empty_);

    public override readonly string ToString() => empty_ ? "null" : $"( Left:{Left} Top:{Top} Right:{Right} Bottom:{Bottom} )";

    public readonly void Serialize(OutputStream stream)
    {
        if (empty_)
            throw new NullReferenceException("An empty PaddingF cannot be written.");

        StreamUtil.WriteFloat(stream, Left);
        StreamUtil.WriteFloat(stream, Top);
        StreamUtil.WriteFloat(stream, Right);
        StreamUtil.WriteFloat(stream, Bottom);
    }

    public void Deserialize(InputStream stream)
    {
        Left = StreamUtil.ReadFloat(stream);
        Top = StreamUtil.ReadFloat(stream);
        Right = StreamUtil.ReadFloat(stream);
        Bottom = StreamUtil.ReadFloat(stream);
    }
}
