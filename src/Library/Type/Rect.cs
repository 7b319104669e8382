/*
 * Keeps a position, a size and a flag that marks the rectangle as none, as a null reference would.
 * Left, Top, Right and Bottom are views on the four numbers, not fields of their own. Scaling by
 * an int stays in integers, while scaling by a float leads to a RectF. The conversion to RectF
 * keeps the flag, but the arithmetic operators drop it, so test for empty before scaling.
 */
namespace VeltaLibrary;

/// <summary>An integer rectangle.</summary>
public struct Rect : ISerializable, IEquatable<Rect>
{
    /// <summary>Stands for "none", where an object would be null.</summary>
    public static readonly Rect Null = new(0, 0, 0, 0, true);

    public int X;
    public int Y;
    public int Width;
    public int Height;
    /// <summary>
    /// A default value has it unset and is therefore a real rectangle of size 0, different from
    /// Null.
    /// </summary>
    bool empty_;

    public Rect(int x, int y, int width, int height)
        : this(x, y, width, height, false)
    {
    }

    internal Rect(int x, int y, int width, int height, bool empty)
    {
        X = x;
        Y = y;
        Width = width;
        Height = height;
        empty_ = empty;
    }

    public readonly bool IsEmpty => empty_;

    /// <summary>Changes the numbers only: an empty value stays empty.</summary>
    public void Set(int x, int y, int width, int height)
    {
        X = x;
        Y = y;
        Width = width;
        Height = height;
    }

    /// <summary>
    /// Setting it moves the whole rectangle, since the width stays; the right edge moves along. Top
    /// does the same vertically.
    /// </summary>
    public int Left
    {
        readonly get => X;
        set => X = value;
    }

    public int Top
    {
        readonly get => Y;
        set => Y = value;
    }

    /// <summary>Setting it changes the width and keeps the left edge.</summary>
    public int Right
    {
        readonly get => X + Width;
        // A value left of X gives a negative width, and Contains is then false for every point.
        set => Width = value - X;
    }

    /// <summary>Setting it changes the height and keeps the top edge.</summary>
    public int Bottom
    {
        readonly get => Y + Height;
        set => Height = value - Y;
    }

    /// <summary>
    /// Odd sizes lose their half: X 0 and Width 5 give 2. The flag is not looked at, so an empty
    /// rectangle yields an ordinary point.
    /// </summary>
    public readonly Point Center => new(X + (Width / 2), Y + (Height / 2), 0);

    /// <summary>The left and top edges are inside, the right and bottom edges are outside.</summary>
    public readonly bool Contains(int x, int y) =>
        !empty_ && X <= x && x < X + Width && Y <= y && y < Y + Height;

    public static implicit operator RectF(Rect a) => new(a.X, a.Y, a.Width, a.Height, a.empty_);

    /// <summary>
    /// Position and size are both scaled, so the rectangle moves relative to the origin:
    /// (10,20,30,40) times 2 is (20,40,60,80).
    /// </summary>
    public static Rect operator *(Rect a, int b) => new(a.X * b, a.Y * b, a.Width * b, a.Height * b);

    public static Rect operator /(Rect a, int b) =>
        new(Numeric.Div(a.X, b), Numeric.Div(a.Y, b), Numeric.Div(a.Width, b), Numeric.Div(a.Height, b));

    /// <summary>
    /// The result is a RectF to keep the fractions: a width of 5 times 0.5 is 2.5.
    /// </summary>
    public static RectF operator *(Rect a, float b) => new(a.X * b, a.Y * b, a.Width * b, a.Height * b);

    public static RectF operator /(Rect a, float b) => new(a.X / b, a.Y / b, a.Width / b, a.Height / b);

    /// <summary>
    /// Together with operator false this allows a rectangle as a condition, true when it is not
    /// empty.
    /// </summary>
    public static bool operator true(Rect a) => !a.empty_;

    public static bool operator false(Rect a) => a.empty_;

    public static bool operator !(Rect a) => a.empty_;

    /// <summary>
    /// The flags decide first; the numbers count only when both sides are filled.
    /// </summary>
    public static bool operator ==(Rect a, Rect b) =>
        a.empty_ || b.empty_ ? a.empty_ == b.empty_ : a.X == b.X && a.Y == b.Y && a.Width == b.Width && a.Height == b.Height;

    public static bool operator !=(Rect a, Rect b) => !(a == b);

    /// <summary>
    /// Chosen for a comparison with the null literal because of its priority; it answers from the
    /// flag alone.
    /// </summary>
    [OverloadResolutionPriority(1)]
    public static bool operator ==(Rect a, NoValue? b) => a.empty_;

    [OverloadResolutionPriority(1)]
    public static bool operator !=(Rect a, NoValue? b) => !a.empty_;

    public static bool operator ==(Rect a, object? b) => b is null ? a.empty_ : b is Rect other && a == other;

    public static bool operator !=(Rect a, object? b) => !(a == b);

    /// <summary>Field by field, as a hash container needs it; <c>==</c> takes all empty values as equal.</summary>
    public readonly bool Equals(Rect other) => X == other.X && Y == other.Y && Width == other.Width && Height == other.Height && empty_ == other.empty_;

    public override readonly bool Equals(object? obj) => obj is Rect other && Equals(other);

    /// <summary>
    /// Uses the same five fields as Equals. Empty rectangles with different numbers are equal by
    /// the operator but remain different keys.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Width, Height, empty_);

    public override readonly string ToString() => empty_ ? "null" : $"( X:{X} Y:{Y} Width:{Width} Height:{Height} )";

    public readonly void Serialize(OutputStream stream)
    {
        // Only the four numbers are written, so a reader could not tell an empty rectangle from a
        // filled one.
        if (empty_)
            throw new NullReferenceException("An empty Rect cannot be written.");

        StreamUtil.WriteInt(stream, X);
        StreamUtil.WriteInt(stream, Y);
        StreamUtil.WriteInt(stream, Width);
        StreamUtil.WriteInt(stream, Height);
    }

    /// <summary>
    /// The order must match Serialize. The flag is not in the stream and keeps its value.
    /// </summary>
    public void Deserialize(InputStream stream)
    {
        X = StreamUtil.ReadInt(stream);
        Y = StreamUtil.ReadInt(stream);
        Width = StreamUtil.ReadInt(stream);
        Height = StreamUtil.ReadInt(stream);
    }
}
