/*
 * Holds a width and height as floats with a private mark for "none", which Size hands over when it
 * converts to this type. The constructors fix the mark; truth tests and comparison with null go by
 * it alone, so a plain 0 by 0 still counts as a value. The stream takes two floats without the
 * mark, which is why empty values are refused there.
 */
namespace VeltaLibrary;

/// <summary>A width and a height.</summary>
public struct SizeF : ISerializable, IEquatable<SizeF>
{
    /// <summary>Stands for "none", where an object would be null.</summary>
    public static readonly SizeF Null = new(0, 0, true);

    public float Width;
    public float Height;
    bool empty_;

    public SizeF(float width, float height)
        : this(width, height, false)
    {
    }

    internal SizeF(float width, float height, bool empty)
    {
        Width = width;
        Height = height;
        empty_ = empty;
    }

    public readonly bool IsEmpty => empty_;

    /// <summary>Changes the numbers only: an empty value stays empty.</summary>
    public void Set(float width, float height)
    {
        Width = width;
        Height = height;
    }

    public static bool operator true(SizeF a) => !a.empty_;

    public static bool operator false(SizeF a) => a.empty_;

    public static bool operator !(SizeF a) => a.empty_;

    /// <summary>
    /// A non-empty value with NaN in it is unequal even to itself here, while Equals takes NaN as
    /// equal to NaN.
    /// </summary>
    public static bool operator ==(SizeF a, SizeF b) =>
        a.empty_ || b.empty_ ? a.empty_ == b.empty_ : a.Width == b.Width && a.Height == b.Height;

    public static bool operator !=(SizeF a, SizeF b) => !(a == b);

    /// <summary>
    /// A literal null fits more than one overload; the higher priority settles the choice on this
    /// one, which needs only the mark.
    /// </summary>
    [OverloadResolutionPriority(1)]
    public static bool operator ==(SizeF a, NoValue? b) => a.empty_;

    [OverloadResolutionPriority(1)]
    public static bool operator !=(SizeF a, NoValue? b) => !a.empty_;

    /// <summary>
    /// A boxed Size never matches, even with the same numbers, since unboxing applies no
    /// conversion.
    /// </summary>
    public static bool operator ==(SizeF a, object? b) => b is null ? a.empty_ : b is SizeF other && a == other;

    public static bool operator !=(SizeF a, object? b) => !(a == b);

    /// <summary>Field by field, as a hash container needs it; <c>==</c> takes all empty values as equal.</summary>
    public readonly bool Equals(SizeF other) => Width.Equals(other.Width) && Height.Equals(other.Height) && empty_ == other.empty_;

    public override readonly bool Equals(object? obj) => obj is SizeF other && Equals(other);

    /// <summary>
    /// Scaling by 10 lets tenths count before the conversion to int: 1.5 by 2 gives 15 + 20 = 35.
    /// </summary>
    public override readonly int GetHashCode() => Numeric.ToInt((Width * 10) + (Height * 10));

    public override readonly string ToString() => empty_ ? "null" : $"( Width:{Width} Height:{Height} )";

    public readonly void Serialize(OutputStream stream)
    {
        if (empty_)
            throw new NullReferenceException("An empty SizeF cannot be written.");

        StreamUtil.WriteFloat(stream, Width);
        StreamUtil.WriteFloat(stream, Height);
    }

    /// <summary>
    /// Must read in the order in which Serialize writes, width first.
    /// </summary>
    public void Deserialize(InputStream stream)
    {
        Width = StreamUtil.ReadFloat(stream);
        Height = StreamUtil.ReadFloat(stream);
    }
}
