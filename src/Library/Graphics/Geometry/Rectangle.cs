/*
 * Stores four integer edges that callers may change freely, and derives size, equality and hash
 * from them on demand. The edges are not put in order, so a right edge below the left one gives a
 * negative width.
 */
namespace VeltaLibrary;

/// <summary>A rectangle by its edges in whole pixels.</summary>
public class Rectangle
{
    public int bottom;
    public int left;
    public int right;
    public int top;

    public Rectangle() { }

    public Rectangle(int left, int top, int right, int bottom) => Set(left, top, right, bottom);

    public Rectangle(Rectangle rc) => Set(rc);

    public void Set(int left, int top, int right, int bottom)
    {
        this.left = left;
        this.top = top;
        this.right = right;
        this.bottom = bottom;
    }

    public void Set(Rectangle rc) => Set(rc.left, rc.top, rc.right, rc.bottom);

    public int Width() => right - left;
    public int Height() => bottom - top;

    /// <summary>
    /// Goes from edges to position and size: (10, 20)-(30, 50) becomes 10, 20, 20, 30.
    /// </summary>
    public RectF ToRect() => new(left, top, Width(), Height());

    public override bool Equals(object? obj) =>
        obj is Rectangle other && left == other.left && top == other.top && right == other.right && bottom == other.bottom;

    public override int GetHashCode() => HashCode.Combine(left, top, right, bottom);

    public override string ToString() => $"({left}, {top})-({right}, {bottom})";
}
