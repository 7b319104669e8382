/*
 * Holds a width and height with a private mark for "none", so that a struct can be tested and
 * compared much like a nullable reference. Only the constructors set the mark; Set and Deserialize
 * change the numbers alone. Truth tests, the ! operator and comparison with null read the mark and
 * ignore the numbers, so 0 by 0 from the public constructor, or a default value, is not empty.
 */
namespace VeltaLibrary;

/// <summary>A width and a height in whole units.</summary>
public struct Size : ISerializable, IEquatable<Size>
{
    /// <summary>Stands for "none", where an object would be null.</summary>
    public static readonly Size Null = new(0, 0, true);

    public int Width;
    public int Height;
    bool empty_;

    public Size(int width, int height)
        : this(width, height, false)
    {
    }

    internal Size(int width, int height, bool empty)
    {
        Width = width;
        Height = height;
        empty_ = empty;
    }

    public readonly bool IsEmpty => empty_;

    /// <summary>Changes the numbers only: an empty value stays empty.</summary>
    public void Set(int width, int height)
    {
        Width = width;
        Height = height;
    }

    /// <summary>
    /// Carries the mark over, so an empty Size becomes an empty SizeF. Above 16777216 a float can't
    /// hold every integer: 16777217 arrives as 16777216.
    /// </summary>
    public static implicit operator SizeF(Size a) => new(a.Width, a.Height, a.empty_);

    public static bool operator true(Size a) => !a.empty_;

    public static bool operator false(Size a) => a.empty_;

    public static bool operator !(Size a) => a.empty_;

    /// <summary>
    /// Once either side is empty, only the marks count: an empty value with 3 by 4 equals Null
    /// here, though Equals tells them apart.
    /// </summary>
    public static bool operator ==(Size a, Size b) =>
        a.empty_ || b.empty_ ? a.empty_ == b.empty_ : a.Width == b.Width && a.Height == b.Height;

    public static bool operator !=(Size a, Size b) => !(a == b);

    [OverloadResolutionPriority(1)]
    public static bool operator ==(Size a, NoValue? b) => a.empty_;

    [OverloadResolutionPriority(1)]
    public static bool operator !=(Size a, NoValue? b) => !a.empty_;

    public static bool operator ==(Size a, object? b) => b is null ? a.empty_ : b is Size other && a == other;

    public static bool operator !=(Size a, object? b) => !(a == b);

    /// <summary>Field by field, as a hash container needs it; <c>==</c> takes all empty values as equal.</summary>
    public readonly bool Equals(Size other) => Width == other.Width && Height == other.Height && empty_ == other.empty_;

    public override readonly bool Equals(object? obj) => obj is Size other && Equals(other);

    /// <summary>
    /// 3 by 4 and 4 by 3 both give 7; such collisions are left to Equals to settle.
    /// </summary>
    public override readonly int GetHashCode() => Width + Height;

    public override readonly string ToString() => empty_ ? "null" : $"( Width:{Width} Height:{Height} )";

    /// <summary>
    /// The check comes before the first write, so an empty value leaves nothing half written in the
    /// stream.
    /// </summary>
    public readonly void Serialize(OutputStream stream)
    {
        if (empty_)
            throw new NullReferenceException("An empty Size cannot be written.");

        StreamUtil.WriteInt(stream, Width);
        StreamUtil.WriteInt(stream, Height);
    }

    public void Deserialize(InputStream stream)
    {
        Width = StreamUtil.ReadInt(stream);
        Height = StreamUtil.ReadInt(stream);
    }
}
