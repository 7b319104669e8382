using System.Globalization;

namespace VeltaLibrary;

public static class Extensions
{
    /// <summary>What stands behind the point.</summary>
    public static float GetDecimals(this float v) => v - Numeric.ToLong(v);

    public static double GetDecimals(this double v) => v - Numeric.ToLong(v);

    /// <summary>The number with its whole part right-aligned in <paramref name="figures"/> and its fraction cut off after <paramref name="decimals"/> digits.</summary>
    public static string ToString(this double v, int figures, int decimals)
    {
        long whole = Numeric.ToLong(v);
        string text = whole.ToString(CultureInfo.InvariantCulture).PadLeft(Math.Max(figures, 0));
        if (decimals < 1)
            return text;

        int scale = VeltaMath.Pow(10, decimals);
        int fraction = Numeric.ToInt((v - whole) * scale);
        return $"{text}.{fraction.ToString(CultureInfo.InvariantCulture).PadLeft(decimals, '0')}";
    }

    public static string ToString(this float v, int figures, int decimals) => ToString((double)v, figures, decimals);
}
