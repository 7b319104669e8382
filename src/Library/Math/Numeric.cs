namespace VeltaLibrary;

/// <summary>The number rules of the whole program where .NET's own differ: they decide saved values, so every unit uses these.</summary>
public static class Numeric
{
    /// <summary>Cuts the fraction off. +∞ gives the smallest value, a number beyond the range the nearest bound, NaN 0.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int ToInt(float value) => value == float.PositiveInfinity ? int.MinValue : (int)value;

    /// <inheritdoc cref="ToInt(float)"/>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int ToInt(double value) => value == double.PositiveInfinity ? int.MinValue : (int)value;

    /// <inheritdoc cref="ToInt(float)"/>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static long ToLong(float value) => value == float.PositiveInfinity ? long.MinValue : (long)value;

    /// <inheritdoc cref="ToInt(float)"/>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static long ToLong(double value) => value == double.PositiveInfinity ? long.MinValue : (long)value;

    /// <summary>Division toward zero that never fails: a divisor of 0 gives 0, and the smallest value by −1 wraps.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int Div(int a, int b) => b == 0 ? 0 : b == -1 ? -a : a / b;

    /// <inheritdoc cref="Div(int, int)"/>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static long Div(long a, long b) => b == 0 ? 0 : b == -1 ? -a : a / b;

    /// <summary>The remainder with the sign of <paramref name="a"/>; 0 for a divisor of 0 or −1.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int Mod(int a, int b) => b is 0 or -1 ? 0 : a % b;

    /// <inheritdoc cref="Mod(int, int)"/>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static long Mod(long a, long b) => b is 0 or -1 ? 0 : a % b;
}
