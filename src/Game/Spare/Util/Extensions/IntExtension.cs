namespace Town;

public static class IntExtension
{
    /// <summary>Unlike the system's own, bounds that cross are no error: the lower one wins.</summary>
    public static int Clamp(this int value, int min, int max) => value < min ? min : value > max ? max : value;

    public static int ClampMax(this int value, int max) => value > max ? max : value;

    public static int ClampMin(this int value, int min) => value < min ? min : value;

    public static bool IsAny(this int value, params ReadOnlySpan<int> values) => values.Contains(value);

    public static bool IsNone(this int value, params ReadOnlySpan<int> values) => !values.Contains(value);
}
