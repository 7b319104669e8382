namespace VeltaLibrary;

/// <summary>Moves values over frames. All members run every frame and allocate nothing.</summary>
public static class Graph
{
    const float Pi = 3.1415927f;

    /// <summary>
    /// The value at <paramref name="frame"/> of <paramref name="length"/> on the way from <paramref name="v0"/> to <paramref name="v1"/>.
    /// <paramref name="edging"/> bends the way in percent: 100 starts fast and ends slowly, −100 the other way round, 0 is even.
    /// </summary>
    public static int Easing(int v0, int v1, int length, int frame, int edging)
    {
        if (frame < 0)
            return v0;

        if (frame >= length)
            return v1;

        int value = Numeric.ToInt((Progress(frame, length, edging) * (v1 - v0)) + v0);
        return v0 < v1 ? JMath.Clamp(value, v0, v1) : JMath.Clamp(value, v1, v0);
    }

    /// <inheritdoc cref="Easing(int, int, int, int, int)"/>
    public static long Easing(long v0, long v1, long length, long frame, int edging)
    {
        if (frame < 0)
            return v0;

        if (frame >= length)
            return v1;

        long value = Numeric.ToLong((Progress(frame, length, edging) * (v1 - v0)) + v0);
        return v0 < v1 ? JMath.Clamp(value, v0, v1) : JMath.Clamp(value, v1, v0);
    }

    /// <inheritdoc cref="Easing(int, int, int, int, int)"/>
    public static float Easing(float v0, float v1, float length, float frame, float edging)
    {
        if (frame < 0)
            return v0;

        if (frame >= length)
            return v1;

        float value = (Progress(frame, length, edging) * (v1 - v0)) + v0;
        return v0 < v1 ? JMath.Clamp(value, v0, v1) : JMath.Clamp(value, v1, v0);
    }

    /// <summary>Steps that shrink by the same amount each frame. It stops one unit short of <paramref name="v2"/>.</summary>
    public static int Lerp(int v1, int v2, int length, int frame)
    {
        const long Scale = 100_000_000;

        long steps = frame < length ? frame : length - 1;
        if (steps <= 0)
            return v1;

        int sum = length * (length + 1) / 2;
        long unit = Numeric.Div(((long)v2 - v1) * Scale, sum);
        long units = (steps * length) - (steps * (steps - 1) / 2);
        return (int)(((v1 * Scale) + (unit * units)) / Scale);
    }

    /// <summary>The point at <paramref name="t"/> / 4096 of the curve that the middle point pulls towards itself, in <paramref name="result"/> when given.</summary>
    public static int[] Bezier(int x1, int y1, int x2, int y2, int x3, int y3, int t, int[]? result)
    {
        result ??= new int[2];
        result[0] = Curve(x1, x2, x3, t);
        result[1] = Curve(y1, y2, y3, t);
        return result;
    }

    /// <inheritdoc cref="Bezier"/>
    public static float[] BezierF(float x1, float y1, float x2, float y2, float x3, float y3, int t, float[]? result)
    {
        result ??= new float[2];
        result[0] = CurveF(x1, x2, x3, t);
        result[1] = CurveF(y1, y2, y3, t);
        return result;
    }

    // The order of these steps decides the last digit, and with it the pixel.
    static float Progress(float frame, float length, float edging)
    {
        float t = frame / length;
        float angle = t * Pi * 180 / Pi;
        return t + (edging / 314.15927f * FastMath.Sin(angle));
    }

    static int Curve(long p1, long p2, long p3, long t)
    {
        long d = 4096 - t;
        return (int)(((((d * p1) + (2 * t * p2)) * d) + (t * t * p3)) / 16777216);
    }

    static float CurveF(float p1, float p2, float p3, int time)
    {
        float t = time;
        float e = 4096 - time;
        return ((t * p3 * t) + (((p2 + p2) * t * e) + (e * p1 * e))) * 5.9604645e-8f;
    }
}
