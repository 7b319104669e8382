/*
 * Stores four float edges, which can also be taken from a whole-pixel Rectangle, and derives size,
 * equality and hash from them. The edges stay as given, so a mirrored rectangle has a negative
 * width or height, which ToRect passes on.
 */
namespace VeltaLibrary;

/// <summary>A rectangle by its edges. A mirroring transform may leave the right edge left of the left one.</summary>
public class RectangleF
{
    public float bottom;
    public float left;
    public float right;
    public float top;

    public RectangleF() { }

    public RectangleF(float left, float top, float right, float bottom) => Set(left, top, right, bottom);

    public RectangleF(RectangleF rc) => Set(rc);

    public RectangleF(Rectangle rc) => Set(rc);

    public void Set(float left, float top, float right, float bottom)
    {
        this.left = left;
        this.top = top;
        this.right = right;
        this.bottom = bottom;
    }

    public void Set(RectangleF rc) => Set(rc.left, rc.top, rc.right, rc.bottom);
    /// <summary>
    /// Whole numbers beyond 2^24 may be rounded when they become floats.
    /// </summary>
    public void Set(Rectangle rc) => Set(rc.left, rc.top, rc.right, rc.bottom);

    public float Width() => right - left;
    public float Height() => bottom - top;

    public RectF ToRect() => new(left, top, Width(), Height());

    /// <summary>
    /// Compares edges exactly, without a tolerance; a rectangle with a NaN edge doesn't even equal
    /// itself.
    /// </summary>
    public override bool Equals(object? obj) =>
        obj is RectangleF other && left == other.left && top == other.top && right == other.right && bottom == other.bottom;

    public override int GetHashCode() => HashCode.Combine(left, top, right, bottom);

    public override string ToString() => $"({left}, {top})-({right}, {bottom})";
}
