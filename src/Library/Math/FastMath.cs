namespace VeltaLibrary;

/// <summary>Trigonometry in degrees, computed in double precision and rounded to float.</summary>
public static class FastMath
{
    public static float Abs(float a) => a < 0 ? -a : a;

    public static float Add(float x, float y) => x + y;

    public static float Sub(float x, float y) => x - y;

    public static float Mul(float x, float y) => x * y;

    public static float Div(float x, float y) => x / y;

    public static float Sin(float a) => (float)Math.Sin(JMath.ToRadians(a));

    public static float Cos(float a) => (float)Math.Cos(JMath.ToRadians(a));

    public static float Tan(float a) => float.IsFinite(a) ? (float)Math.Tan(JMath.ToRadians(a)) : 0;

    public static float Asin(float a)
    {
        if (a is < -1 or > 1)
            throw new ArithmeticException($"asin OutOfRange:{a} / [-1, 1]");

        if (float.IsNaN(a))
            throw new ArgumentException("Not a number.", nameof(a));

        return (float)JMath.ToDegrees(Math.Asin(a));
    }

    public static float Acos(float a) => (float)JMath.ToDegrees(Math.Acos(a));

    public static float Atan(float a) => (float)JMath.ToDegrees(Math.Atan(a));

    /// <summary>The angle of the line with the horizontal part <paramref name="a"/> and the vertical part <paramref name="b"/>, from 0 to 180.</summary>
    public static float Atan2(float a, float b)
    {
        float angle = (float)JMath.ToDegrees(Math.Atan2(b, a));
        return b < 0 ? angle + 180 : angle;
    }

    public static float Sqrt(float x) => MathF.Sqrt(x);

    /// <summary>To a fixed-point number with 12 binary places.</summary>
    public static int FloatToInnerInt(float v)
    {
        float scaled = v * 4096;
        if (float.IsInfinity(v) || scaled > 2147483648f || scaled < -2147483648f)
            throw new ArgumentException($"{v} does not fit into 20.12 bits.", nameof(v));

        return Numeric.ToInt(scaled);
    }

    public static float InnerIntToFloat(int v) => v * (1f / 4096);
}
