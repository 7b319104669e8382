namespace VeltaLibrary;

public static partial class VeltaMath
{
    public const float PI = 3.1415927f;

    // Results that callers read before the thread's next call.
    [ThreadStatic] static float[]? transPoint_tmp1;
    [ThreadStatic] static float[]? getNormalVector2D_tmp;

    /// <summary>The direction in degrees from 0 to 360, 0 along z and 90 along x.</summary>
    public static float VecToAngle(float x, float z)
    {
        if (x == 0)
            return z < 0 ? 180 : 0;

        float angle = (float)JMath.ToDegrees(Math.Atan2(x, z));
        return angle < 0 ? angle + 360 : angle;
    }

    /// <summary>The angle from the first vector to the second in degrees from 0 to 360; NaN when one has no length.</summary>
    public static float VecToAngle(float v1x, float v1y, float v2x, float v2y)
    {
        ToUnit(ref v1x, ref v1y);
        ToUnit(ref v2x, ref v2y);
        float dot = JMath.Clamp(DotProduct(v1x, v1y, v2x, v2y), -1, 1);
        if (float.IsNaN(dot))
            return dot;

        float angle = FastMath.Acos(dot);
        return (v1y * v2x) - (v1x * v2y) > 0 ? 360 - angle : angle;
    }

    /// <summary>The smaller angle between two directions.</summary>
    public static float GetDifferenceAngle(float angle1, float angle2)
    {
        float difference = JMath.Abs(angle2 - angle1);
        if (difference <= 180)
            return difference;

        return JMath.Abs(angle2 - (angle2 < angle1 ? angle1 - 360 : angle1 + 360));
    }

    /// <summary>On which side of the line the point lies: 1, −1, or 0 on it.</summary>
    public static int GetLineSide(float px, float py, float x1, float y1, float x2, float y2)
    {
        float side = ((x2 - x1) * (py - y1)) - ((y2 - y1) * (px - x1));
        return side > 0 ? 1 : side < 0 ? -1 : 0;
    }

    /// <summary>AB · CD.</summary>
    public static int DotProduct(int ax, int ay, int bx, int by, int cx, int cy, int dx, int dy) =>
        ((bx - ax) * (dx - cx)) + ((by - ay) * (dy - cy));

    /// <summary>AB · AC.</summary>
    public static int DotProduct(int ax, int ay, int bx, int by, int cx, int cy) => DotProduct(ax, ay, bx, by, ax, ay, cx, cy);

    /// <summary>AB · CD.</summary>
    public static float DotProduct(float ax, float ay, float bx, float by, float cx, float cy, float dx, float dy) =>
        ((bx - ax) * (dx - cx)) + ((by - ay) * (dy - cy));

    /// <summary>AB · AC.</summary>
    public static float DotProduct(float ax, float ay, float bx, float by, float cx, float cy) =>
        DotProduct(ax, ay, bx, by, ax, ay, cx, cy);

    public static float DotProduct(float v1x, float v1y, float v2x, float v2y) => (v1x * v2x) + (v1y * v2y);

    /// <summary>The direction that stands upright on the triangle.</summary>
    public static Vector3D GetNormalVector(Vector3D p1, Vector3D p2, Vector3D p3)
    {
        var normal = new Vector3D();
        normal.Cross(p2 - p1, p3 - p1);
        normal.Normalize();
        return normal;
    }

    /// <summary>The direction at right angles to the line, in an array that the thread's next call overwrites.</summary>
    public static float[] GetNormalVector2D(float x1, float y1, float x2, float y2)
    {
        PointF normal = GetNormal(x2 - x1, y2 - y1);
        float[] result = getNormalVector2D_tmp ??= new float[2];
        result[0] = normal.X;
        result[1] = normal.Y;
        return result;
    }

    public static PointF GetNormalVector2D(PointF v1, PointF v2) => GetNormal(v2.X - v1.X, v2.Y - v1.Y);

    /// <summary>
    /// The place of a 3D point on a screen of 240 × 240, with its depth, in an array that the thread's next call overwrites.
    /// Moves <paramref name="viewMatrix"/> by the point.
    /// </summary>
    public static float[] TransPoint(float x, float y, float z, Transform viewMatrix, int viewAngle)
    {
        const float Center = 120;

        float focus = Center / FastMath.Tan(viewAngle / 2);
        viewMatrix.Translate(x, y, z);
        float px = 0;
        float py = 0;
        float pz = 0;
        viewMatrix.TransVector(ref px, ref py, ref pz);
        float[] result = transPoint_tmp1 ??= new float[3];
        result[0] = (px * focus / pz) + Center;
        result[1] = (py * focus / pz) + Center;
        result[2] = pz;
        return result;
    }

    static PointF GetNormal(float dx, float dy)
    {
        float length = FastMath.Sqrt((dx * dx) + (dy * dy));
        return length == 0 ? new PointF(dy, -dx, 0) : new PointF(dy / length, -dx / length, 0);
    }

    // What is nearly of length 1 stays as it is.
    static void ToUnit(ref float x, ref float y)
    {
        float length2 = (x * x) + (y * y);
        if (length2 is > 0.9999f and < 1.0001f)
            return;

        float length = FastMath.Sqrt(length2);
        x /= length;
        y /= length;
    }
}
