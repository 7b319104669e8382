namespace VeltaLibrary;

public static partial class VeltaMath
{
    /// <summary>Do the segments AB and CD cross, end points included? Parallel ones never do. The crossing goes into <paramref name="cross"/>, fractions cut off.</summary>
    public static bool CheckHitLine(int ax, int ay, int bx, int by, int cx, int cy, int dx, int dy, int[]? cross = null)
    {
        int rx = bx - ax;
        int ry = by - ay;
        int qx = dx - cx;
        int qy = dy - cy;
        int d = (rx * qy) - (ry * qx);
        if (d == 0)
            return false;

        int acx = cx - ax;
        int acy = cy - ay;
        float t = (float)((acx * ry) - (acy * rx)) / d;
        float s = (float)((acx * qy) - (acy * qx)) / d;
        if (!IsOnBoth(s, t))
            return false;

        if (cross != null)
        {
            // A line along an axis keeps its exact coordinate.
            int x = cx == dx ? cx : ax == bx ? ax : Numeric.ToInt(ax + (s * rx));
            int y = cy == dy ? cy : ay == by ? ay : Numeric.ToInt(ay + (s * ry));
            Put(cross, x, y);
        }

        return true;
    }

    /// <summary>Do the segments AB and CD cross, end points included? Parallel ones never do. The crossing goes into <paramref name="cross"/>.</summary>
    public static bool CheckHitLine(float ax, float ay, float bx, float by, float cx, float cy, float dx, float dy, float[]? cross = null)
    {
        if (!FindCrossing(ax, ay, bx, by, cx, cy, dx, dy, out float x, out float y))
            return false;

        if (cross != null)
            Put(cross, x, y);

        return true;
    }

    /// <inheritdoc cref="CheckHitLine(float, float, float, float, float, float, float, float, float[])"/>
    public static Hit CheckHitLine(PointF a, PointF b, PointF c, PointF d) =>
        FindCrossing(a.X, a.Y, b.X, b.Y, c.X, c.Y, d.X, d.Y, out float x, out float y) ? new Hit(x, y, a.H, 1) : new Hit(false);

    /// <summary>False when the boxes around the two segments are apart.</summary>
    public static bool CheckLineCrossRough(float a1x, float a1y, float a2x, float a2y, float b1x, float b1y, float b2x, float b2y) =>
        !AreApart(a1x, a2x, b1x, b2x) && !AreApart(a1y, a2y, b1y, b2y);

    /// <inheritdoc cref="CheckLineCrossRough(float, float, float, float, float, float, float, float)"/>
    public static bool CheckLineCrossRough(PointF a1, PointF a2, PointF b1, PointF b2) =>
        CheckLineCrossRough(a1.X, a1.Y, a2.X, a2.Y, b1.X, b1.Y, b2.X, b2.Y);

    /// <summary>Do the ends of each segment lie on different sides of the other's line, or on it?</summary>
    public static bool CheckLineCrossLeftRight(float a1x, float a1y, float a2x, float a2y, float b1x, float b1y, float b2x, float b2y)
    {
        float dx = a1x - a2x;
        float dy = a1y - a2y;
        float s1 = (dy * (a1x - b1x)) + (dx * (b1y - a1y));
        float s2 = (dy * (a1x - b2x)) + (dx * (b2y - a1y));
        if (s1 * s2 > 0)
            return false;

        float ex = b1x - b2x;
        float ey = b1y - b2y;
        float t1 = (ex * (a1y - b1y)) + (ey * (b1x - a1x));
        float t2 = (ex * (a2y - b1y)) + (ey * (b1x - a2x));
        return !(t1 * t2 > 0);
    }

    /// <inheritdoc cref="CheckLineCrossLeftRight(float, float, float, float, float, float, float, float)"/>
    public static bool CheckLineCrossLeftRight(PointF a1, PointF a2, PointF b1, PointF b2) =>
        CheckLineCrossLeftRight(a1.X, a1.Y, a2.X, a2.Y, b1.X, b1.Y, b2.X, b2.Y);

    /// <summary>Do the segments cross or touch?</summary>
    public static bool CheckHitLinePlane(float a1x, float a1y, float a2x, float a2y, float b1x, float b1y, float b2x, float b2y) =>
        CheckLineCrossRough(a1x, a1y, a2x, a2y, b1x, b1y, b2x, b2y)
        && CheckLineCrossLeftRight(a1x, a1y, a2x, a2y, b1x, b1y, b2x, b2y);

    /// <inheritdoc cref="CheckHitLinePlane(float, float, float, float, float, float, float, float)"/>
    public static bool CheckHitLinePlane(PointF a1, PointF a2, PointF b1, PointF b2) =>
        CheckHitLinePlane(a1.X, a1.Y, a2.X, a2.Y, b1.X, b1.Y, b2.X, b2.Y);

    /// <inheritdoc cref="CheckHitLinePlane(float, float, float, float, float, float, float, float)"/>
    public static bool CheckHitLinePlane(Vector3D a1, Vector3D a2, Vector3D b1, Vector3D b2) =>
        CheckHitLinePlane(a1.x_, a1.z_, a2.x_, a2.z_, b1.x_, b1.z_, b2.x_, b2.z_);

    /// <summary>Does the segment touch the rectangle or lie in it?</summary>
    public static bool CheckHitLineRect(Vector3D p1, Vector3D p2, float rcx, float rcy, float rcw, float rch) =>
        CheckHitLineRect(p1.x_, p1.z_, p2.x_, p2.z_, rcx, rcy, rcw, rch);

    /// <inheritdoc cref="CheckHitLineRect(Vector3D, Vector3D, float, float, float, float)"/>
    public static bool CheckHitLineRect(PointF p1, PointF p2, float rcx, float rcy, float rcw, float rch) =>
        CheckHitLineRect(p1.X, p1.Y, p2.X, p2.Y, rcx, rcy, rcw, rch);

    /// <summary>Does the segment from <paramref name="pos1"/> along <paramref name="vec1"/> enter the circle? One that starts inside does not.</summary>
    public static bool CheckHitLineCircle(Vector3D pos1, Vector3D vec1, Vector3D pos2, float r, Vector3D? cross = null)
    {
        if (!FindEntry(vec1.x_, vec1.z_, pos1.x_ - pos2.x_, pos1.z_ - pos2.z_, r, out float t))
            return false;

        cross?.Set(pos1.x_ + (t * vec1.x_), 0, pos1.z_ + (t * vec1.z_));
        return true;
    }

    /// <summary>Where the segment enters the circle. One that starts inside does not.</summary>
    public static Hit CheckHitLineCircle(PointF p1, PointF p2, CircleF circle)
    {
        float vx = p2.X - p1.X;
        float vy = p2.Y - p1.Y;
        return FindEntry(vx, vy, p1.X - circle.X, p1.Y - circle.Y, circle.Radius, out float t)
            ? new Hit(p1.X + (t * vx), p1.Y + (t * vy), p1.H + (t * (p2.H - p1.H)), t)
            : new Hit(false);
    }

    /// <summary>Where two endless lines cross. Parallel ones give infinities or NaN.</summary>
    public static void GetCrossLine(
        float v1x, float v1y, float v2x, float v2y, float v3x, float v3y, float v4x, float v4y, out float cx, out float cy)
    {
        float dy1 = v2y - v1y;
        float dx1 = v1x - v2x;
        float c1 = (-dy1 * v1x) - (dx1 * v1y);
        float dy2 = v4y - v3y;
        float dx2 = v3x - v4x;
        float c2 = (-dy2 * v3x) - (dx2 * v3y);
        float den = (dx1 * dy2) - (dy1 * dx2);
        cx = ((c1 * dx2) - (dx1 * c2)) / den;
        cy = ((dy1 * c2) - (c1 * dy2)) / den;
    }

    /// <inheritdoc cref="GetCrossLine(float, float, float, float, float, float, float, float, out float, out float)"/>
    public static Vector3D GetCrossLine(float v1x, float v1y, float v2x, float v2y, float v3x, float v3y, float v4x, float v4y)
    {
        GetCrossLine(v1x, v1y, v2x, v2y, v3x, v3y, v4x, v4y, out float x, out float y);
        return new Vector3D(x, 0, y);
    }

    /// <inheritdoc cref="GetCrossLine(float, float, float, float, float, float, float, float, out float, out float)"/>
    public static Vector3D GetCrossLine(Vector3D v1, Vector3D v2, Vector3D v3, Vector3D v4) =>
        GetCrossLine(v1.x_, v1.z_, v2.x_, v2.z_, v3.x_, v3.z_, v4.x_, v4.z_);

    /// <inheritdoc cref="GetCrossLine(float, float, float, float, float, float, float, float, out float, out float)"/>
    public static PointF GetCrossLine(PointF v1, PointF v2, PointF v3, PointF v4)
    {
        GetCrossLine(v1.X, v1.Y, v2.X, v2.Y, v3.X, v3.Y, v4.X, v4.Y, out float x, out float y);
        return new PointF(x, y, 0);
    }

    /// <summary>The foot of the perpendicular from <paramref name="p"/> to the line; null when its two points coincide.</summary>
    public static Vector3D? GetCrossPlane(Vector3D a1, Vector3D a2, Vector3D p)
    {
        float dx = a2.x_ - a1.x_;
        float dz = a2.z_ - a1.z_;
        if (dx == 0 && dz == 0)
            return null;

        float t = ((dx * (p.x_ - a1.x_)) + (dz * (p.z_ - a1.z_))) / ((dx * dx) + (dz * dz));
        return new Vector3D(a1.x_ + (dx * t), 0, a1.z_ + (dz * t));
    }

    /// <summary>The foot of the perpendicular from <paramref name="p"/> to the line; a miss when its two points coincide.</summary>
    public static Hit GetCrossPlane(PointF a1, PointF a2, PointF p)
    {
        PointF d = a2 - a1;
        if (d.X == 0 && d.Y == 0)
            return new Hit(false);

        float t = d.Dot(p - a1) / d.Length2;
        return new Hit(a1 + (d * t), 1);
    }

    static bool FindCrossing(
        float ax, float ay, float bx, float by, float cx, float cy, float dx, float dy, out float x, out float y)
    {
        x = y = 0;
        float rx = bx - ax;
        float ry = by - ay;
        float qx = dx - cx;
        float qy = dy - cy;
        float d = Cross(rx, ry, qx, qy);
        if (d == 0)
            return false;

        float t = Cross(cx - ax, cy - ay, rx, ry) / d;
        float s = Cross(cx - ax, cy - ay, qx, qy) / d;
        if (!IsOnBoth(s, t))
            return false;

        // A line along an axis keeps its exact coordinate.
        x = cx == dx ? cx : ax == bx ? ax : ax + (s * rx);
        y = cy == dy ? cy : ay == by ? ay : ay + (s * ry);
        return true;
    }

    static bool IsOnBoth(float s, float t) => !(t > 1 || t < 0 || s < 0 || s > 1);

    static bool AreApart(float a1, float a2, float b1, float b2)
    {
        float low = a1 < a2 ? a1 : a2;
        float high = a1 < a2 ? a2 : a1;
        return (b1 < low && b2 < low) || (b1 > high && b2 > high);
    }

    static bool CheckHitLineRect(float x1, float y1, float x2, float y2, float rcx, float rcy, float rcw, float rch)
    {
        float right = rcx + rcw;
        float bottom = rcy + rch;
        return CheckHitPointRect(x1, y1, rcx, rcy, rcw, rch)
            || CheckHitPointRect(x2, y2, rcx, rcy, rcw, rch)
            || CheckHitLinePlane(x1, y1, x2, y2, rcx, rcy, right, rcy)
            || CheckHitLinePlane(x1, y1, x2, y2, rcx, bottom, right, bottom)
            || CheckHitLinePlane(x1, y1, x2, y2, rcx, rcy, rcx, bottom)
            || CheckHitLinePlane(x1, y1, x2, y2, right, rcy, right, bottom);
    }

    // v is the segment, w leads from the centre to its start; t is where it enters the circle.
    static bool FindEntry(float vx, float vy, float wx, float wy, float r, out float t)
    {
        t = 0;
        if (vx == 0 && vy == 0)
            return false;

        float a = (vx * vx) + (vy * vy);
        float b = 2 * ((vx * wx) + (vy * wy));
        float discriminant = (b * b) - (4 * a * ((wx * wx) + (wy * wy) - (r * r)));
        if (discriminant < 0)
            return false;

        t = (-b - FastMath.Sqrt(discriminant)) / (2 * a);
        return !(t < 0 || t > 1);
    }

    static void Put<T>(T[] cross, T x, T y)
    {
        if (cross.Length > 2)
            throw new ArgumentException("A crossing has two coordinates.", nameof(cross));

        if (cross.Length > 0)
            cross[0] = x;

        if (cross.Length > 1)
            cross[1] = y;
    }
}
