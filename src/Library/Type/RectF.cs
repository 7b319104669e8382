/*
 * Counterpart of Rect with float numbers and the same flag for none. A Rect converts to it
 * implicitly, but the way back must be written as a cast because fractions are lost; both
 * directions keep the flag. Scaling always returns a filled rectangle, even from an empty one. The
 * edges are computed from position and size, so changing X or Width directly also changes what
 * Right returns.
 */
namespace VeltaLibrary;

/// <summary>A rectangle.</summary>
public struct RectF : ISerializable, IEquatable<RectF>
{
    /// <summary>Stands for "none", where an object would be null.</summary>
    public static readonly RectF Null = new(0, 0, 0, 0, true);

    public float X;
    public float Y;
    public float Width;
    public float Height;
    /// <summary>
    /// Unset in a default value, which is thus a filled rectangle of size 0 and not equal to Null.
    /// </summary>
    bool empty_;

    public RectF(float x, float y, float width, float height)
        : this(x, y, width, height, false)
    {
    }

    internal RectF(float x, float y, float width, float height, bool empty)
    {
        X = x;
        Y = y;
        Width = width;
        Height = height;
        empty_ = empty;
    }

    public readonly bool IsEmpty => empty_;

    /// <summary>Changes the numbers only: an empty value stays empty.</summary>
    public void Set(float x, float y, float width, float height)
    {
        X = x;
        Y = y;
        Width = width;
        Height = height;
    }

    /// <summary>
    /// Setting it shifts the rectangle with its width unchanged, whereas setting Right resizes it.
    /// </summary>
    public float Left
    {
        readonly get => X;
        set => X = value;
    }

    public float Top
    {
        readonly get => Y;
        set => Y = value;
    }

    /// <summary>Setting it changes the width and keeps the left edge.</summary>
    public float Right
    {
        readonly get => X + Width;
        set => Width = value - X;
    }

    /// <summary>Setting it changes the height and keeps the top edge.</summary>
    public float Bottom
    {
        readonly get => Y + Height;
        set => Height = value - Y;
    }

    /// <summary>
    /// Halves are kept, unlike in Rect: X 0 and Width 5 give 2.5. The height above the ground is 0.
    /// </summary>
    public readonly PointF Center => new(X + (Width * 0.5f), Y + (Height * 0.5f), 0);

    /// <summary>The left and top edges are inside, the right and bottom edges are outside.</summary>
    public readonly bool Contains(float x, float y) =>
        !empty_ && X <= x && x < X + Width && Y <= y && y < Y + Height;

    /// <summary>
    /// Each number is cut on its own, so the right edge can fall short: X 1.5 and Width 1.5 end at
    /// 3, but become 1 and 1, which end at 2.
    /// </summary>
    public static explicit operator Rect(RectF a) =>
        new(Numeric.ToInt(a.X), Numeric.ToInt(a.Y), Numeric.ToInt(a.Width), Numeric.ToInt(a.Height), a.empty_);

    public static RectF operator *(RectF a, float b) => new(a.X * b, a.Y * b, a.Width * b, a.Height * b);

    /// <summary>
    /// A zero divisor throws nothing; float division gives infinity, or NaN for 0 / 0.
    /// </summary>
    public static RectF operator /(RectF a, float b) => new(a.X / b, a.Y / b, a.Width / b, a.Height / b);

    public static bool operator true(RectF a) => !a.empty_;

    public static bool operator false(RectF a) => a.empty_;

    public static bool operator !(RectF a) => a.empty_;

    /// <summary>
    /// Numbers are compared exactly, without a tolerance. NaN is unequal to itself here, while
    /// Equals treats two NaN as equal, so that such a value can be found again as a key.
    /// </summary>
    public static bool operator ==(RectF a, RectF b) =>
        a.empty_ || b.empty_ ? a.empty_ == b.empty_ : a.X == b.X && a.Y == b.Y && a.Width == b.Width && a.Height == b.Height;

    public static bool operator !=(RectF a, RectF b) => !(a == b);

    /// <summary>
    /// Takes comparisons with the null literal ahead of the object overload and returns the flag.
    /// </summary>
    [OverloadResolutionPriority(1)]
    public static bool operator ==(RectF a, NoValue? b) => a.empty_;

    [OverloadResolutionPriority(1)]
    public static bool operator !=(RectF a, NoValue? b) => !a.empty_;

    /// <summary>
    /// Only a boxed RectF can be equal. A boxed Rect with the same numbers is not, as unboxing does
    /// not convert.
    /// </summary>
    public static bool operator ==(RectF a, object? b) => b is null ? a.empty_ : b is RectF other && a == other;

    public static bool operator !=(RectF a, object? b) => !(a == b);

    /// <summary>Field by field, as a hash container needs it; <c>==</c> takes all empty values as equal.</summary>
    public readonly bool Equals(RectF other) => X.Equals(other.X) && Y.Equals(other.Y) && Width.Equals(other.Width) && Height.Equals(other.Height) && empty_ == other.empty_;

    public override readonly bool Equals(object? obj) => obj is RectF other && Equals(other);

    /// <summary>
    /// Built from the fields that Equals compares, the flag included, so equal values share a hash.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Width, Height, empty_);

    public override readonly string ToString() => empty_ ? "null" : $"( X:{X} Y:{Y} Width:{Width} Height:{Height} )";

    public readonly void Serialize(OutputStream stream)
    {
        // Checked before the first write, so a refused rectangle leaves no partial data in the
        // stream.
        if (empty_)
            throw new NullReferenceException("An empty RectF cannot be written.");

        StreamUtil.WriteFloat(stream, X);
        StreamUtil.WriteFloat(stream, Y);
        StreamUtil.WriteFloat(stream, Width);
        StreamUtil.WriteFloat(stream, Height);
    }

    /// <summary>
    /// Expects four floats in the order of Serialize. It does not clear the flag, so read into a
    /// value that is not empty.
    /// </summary>
    public void Deserialize(InputStream stream)
    {
        X = StreamUtil.ReadFloat(stream);
        Y = StreamUtil.ReadFloat(stream);
        Width = StreamUtil.ReadFloat(stream);
        Height = StreamUtil.ReadFloat(stream);
    }
}
