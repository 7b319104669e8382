namespace VeltaLibrary;

/// <summary>
/// Plane geometry. Borders differ on purpose: a point on the edge of a rectangle is outside, rectangles and circles that touch overlap.
/// The forms with <see cref="Vector3D"/> work on the ground: x and z.
/// </summary>
public static partial class VeltaMath
{
    /// <summary>Strictly inside.</summary>
    public static bool CheckHitPointRect(int x, int y, int rcx, int rcy, int rcw, int rch) =>
        rcx < x && x < rcx + rcw && rcy < y && y < rcy + rch;

    /// <inheritdoc cref="CheckHitPointRect(int, int, int, int, int, int)"/>
    public static bool CheckHitPointRect(Point p, Rect rc) => CheckHitPointRect(p.X, p.Y, rc.X, rc.Y, rc.Width, rc.Height);

    /// <inheritdoc cref="CheckHitPointRect(int, int, int, int, int, int)"/>
    public static bool CheckHitPointRect(float x, float y, float rcx, float rcy, float rcw, float rch) =>
        rcx < x && x < rcx + rcw && rcy < y && y < rcy + rch;

    /// <inheritdoc cref="CheckHitPointRect(int, int, int, int, int, int)"/>
    public static bool CheckHitPointRect(PointF p, RectF rc) => CheckHitPointRect(p.X, p.Y, rc.X, rc.Y, rc.Width, rc.Height);

    /// <summary>Inside or on the rim.</summary>
    public static bool CheckHitPointCircle(Vector3D pos1, Vector3D pos2, float r) =>
        GetDistanceSq(pos1.x_, pos1.z_, pos2.x_, pos2.z_) <= r * r;

    /// <inheritdoc cref="CheckHitPointCircle(Vector3D, Vector3D, float)"/>
    public static bool CheckHitPointCircle(PointF p, CircleF circle) =>
        GetDistanceSq(p.X, p.Y, circle.X, circle.Y) <= circle.Radius * circle.Radius;

    /// <summary>Inside or on a face.</summary>
    public static bool CheckHitPointBox(Vector3D point, Vector3D min, Vector3D max) =>
        min.x_ <= point.x_ && point.x_ <= max.x_
        && min.y_ <= point.y_ && point.y_ <= max.y_
        && min.z_ <= point.z_ && point.z_ <= max.z_;

    /// <inheritdoc cref="CheckHitPointBox(Vector3D, Vector3D, Vector3D)"/>
    public static bool CheckHitPointBox(PointF point, PointF min, PointF max) =>
        min.X <= point.X && point.X <= max.X
        && min.Y <= point.Y && point.Y <= max.Y
        && min.H <= point.H && point.H <= max.H;

    /// <summary>Inside or on an edge, whichever way round the corners go.</summary>
    public static bool CheckHitPointTriangle(Vector3D p, Vector3D v1, Vector3D v2, Vector3D v3) =>
        CheckHitPointTriangle(p.x_, p.z_, v1.x_, v1.z_, v2.x_, v2.z_, v3.x_, v3.z_);

    /// <inheritdoc cref="CheckHitPointTriangle(Vector3D, Vector3D, Vector3D, Vector3D)"/>
    public static bool CheckHitPointTriangle(PointF p, PointF v1, PointF v2, PointF v3) =>
        CheckHitPointTriangle(p.X, p.Y, v1.X, v1.Y, v2.X, v2.Y, v3.X, v3.Y);

    /// <summary>Inside the convex polygon. A point on the line of the first edge is outside, one on another edge inside.</summary>
    public static bool IsContainPoint(Vector3D[] v, float x, float z)
    {
        float first = 0;
        for (int i = 0; i < v.Length; i++)
        {
            Vector3D a = v[i];
            Vector3D b = v[i + 1 == v.Length ? 0 : i + 1];
            float side = CornerSide(x - a.x_, z - a.z_, x - b.x_, z - b.z_);
            if (i == 0)
                first = side;

            if (IsOtherSide(first, side))
                return false;
        }

        return true;
    }

    /// <inheritdoc cref="IsContainPoint(Vector3D[], float, float)"/>
    public static bool IsContainPoint(PointF[] v, float x, float z)
    {
        float first = 0;
        for (int i = 0; i < v.Length; i++)
        {
            ref readonly PointF a = ref v[i];
            ref readonly PointF b = ref v[i + 1 == v.Length ? 0 : i + 1];
            float side = CornerSide(x - a.X, z - a.Y, x - b.X, z - b.Y);
            if (i == 0)
                first = side;

            if (IsOtherSide(first, side))
                return false;
        }

        return true;
    }

    /// <summary>Overlapping or touching.</summary>
    public static bool CheckHitRect(int x1, int y1, int w1, int h1, int x2, int y2, int w2, int h2) =>
        x1 + w1 >= x2 && x2 + w2 >= x1 && y2 + h2 >= y1 && y1 + h1 >= y2;

    /// <inheritdoc cref="CheckHitRect(int, int, int, int, int, int, int, int)"/>
    public static bool CheckHitRect(float x1, float y1, float w1, float h1, float x2, float y2, float w2, float h2) =>
        x1 + w1 >= x2 && x2 + w2 >= x1 && y2 + h2 >= y1 && y1 + h1 >= y2;

    /// <summary>Overlapping or touching; each array holds x, y, width and height.</summary>
    public static bool CheckHitRect(int[] rect1, int[] rect2) =>
        CheckHitRect(rect1[0], rect1[1], rect1[2], rect1[3], rect2[0], rect2[1], rect2[2], rect2[3]);

    /// <inheritdoc cref="CheckHitRect(int, int, int, int, int, int, int, int)"/>
    public static bool CheckHitRect(RectF rect1, RectF rect2) =>
        rect1.X <= rect2.Right && rect1.Y <= rect2.Bottom && rect1.Right >= rect2.X && rect1.Bottom >= rect2.Y;

    /// <summary>Overlapping or touching.</summary>
    public static bool CheckHitCircle(Vector3D pos1, float rad1, Vector3D pos2, float rad2) =>
        GetDistanceSq(pos1.x_, pos1.z_, pos2.x_, pos2.z_) <= (rad1 + rad2) * (rad1 + rad2);

    /// <inheritdoc cref="CheckHitCircle(Vector3D, float, Vector3D, float)"/>
    public static bool CheckHitCircle(CircleF c1, CircleF c2) =>
        GetDistanceSq(c1.X, c1.Y, c2.X, c2.Y) <= (c1.Radius + c2.Radius) * (c1.Radius + c2.Radius);

    static bool CheckHitPointTriangle(float x, float y, float x1, float y1, float x2, float y2, float x3, float y3)
    {
        float ab = Cross(x1 - x, y1 - y, x2 - x, y2 - y);
        float bc = Cross(x2 - x, y2 - y, x3 - x, y3 - y);
        float ca = Cross(x3 - x, y3 - y, x1 - x, y1 - y);
        return (ab >= 0 && bc >= 0 && ca >= 0) || (ab <= 0 && bc <= 0 && ca <= 0);
    }

    // a and b lead from two neighbouring corners to the point.
    static float CornerSide(float ax, float ay, float bx, float by) => Cross(ax, ay, bx - ax, by - ay);

    static bool IsOtherSide(float first, float side) => (first >= 0 && side < 0) || (first <= 0 && side > 0);

    static float Cross(float ux, float uy, float vx, float vy) => (ux * vy) - (uy * vx);
}
