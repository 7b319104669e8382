using System.Numerics;
using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>
/// Reckons with pixels, mostly with a vector of them. Red and blue are taken apart from green and alpha:
/// each then has 16 bits, which is room for products.
/// </summary>
static class Colors
{
    public const uint White = 0xFFFF_FFFF, Alpha = 0xFF00_0000;

    /// <summary>Red and blue; green and alpha after a shift by 8.</summary>
    public const uint Pair = 0x00FF_00FF;

    /// <summary>The whole of a weight that <see cref="Mix"/> takes, in both halves.</summary>
    const uint WholeWeight = 0x0100_0100;

    public static Vector4 Unpack(uint pixel) => new Vector4((byte)pixel, (byte)(pixel >> 8), (byte)(pixel >> 16), pixel >> 24) / byte.MaxValue;

    public static uint Pack(Vector4 color)
    {
        color = Vector4.Clamp(color, Vector4.Zero, Vector4.One) * byte.MaxValue + new Vector4(0.5f);
        return (uint)color.X | (uint)color.Y << 8 | (uint)color.Z << 16 | (uint)color.W << 24;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector<uint> GetRedBlue(Vector<uint> pixels) => pixels & new Vector<uint>(Pair);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector<uint> GetGreenAlpha(Vector<uint> pixels) => pixels >>> 8 & new Vector<uint>(Pair);

    /// <summary>Products in all halves.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector<ushort> Multiply(Vector<uint> a, Vector<uint> b) => Vector.AsVectorUInt16(a) * Vector.AsVectorUInt16(b);

    /// <summary>Makes bytes of products by dividing them by 255.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector<ushort> Round(Vector<ushort> products)
    {
        products += new Vector<ushort>(128);
        return products + (products >>> 8) >>> 8;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector<uint> Join(Vector<ushort> redBlue, Vector<ushort> greenAlpha) => Vector.AsVectorUInt32(redBlue) | Vector.AsVectorUInt32(greenAlpha) << 8;

    /// <summary>Lays colours over others by their alpha. Alphas add up. Both parts are rounded, as cards do it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector<uint> Cover(Vector<uint> color, Vector<uint> below)
    {
        const uint WholeAlpha = 0x00FF_0000;
        var alpha = color >>> 24;
        alpha |= alpha << 16;
        var rest = alpha ^ new Vector<uint>(Pair);
        return Join(
            Round(Multiply(GetRedBlue(color), alpha)) + Round(Multiply(GetRedBlue(below), rest)),
            Round(Multiply(GetGreenAlpha(color), alpha | new Vector<uint>(WholeAlpha))) + Round(Multiply(GetGreenAlpha(below), rest)));
    }

    /// <summary>Goes from one colour to the other.</summary>
    /// <param name="weight">How far, in both halves: 0 to 256.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector<uint> Mix(Vector<uint> from, Vector<uint> to, Vector<uint> weight)
    {
        var rest = new Vector<uint>(WholeWeight) - weight;
        var half = new Vector<ushort>(128);
        var redBlue = Multiply(GetRedBlue(from), rest) + Multiply(GetRedBlue(to), weight) + half;
        var greenAlpha = Multiply(GetGreenAlpha(from), rest) + Multiply(GetGreenAlpha(to), weight) + half;
        return Join(redBlue >>> 8, greenAlpha >>> 8);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector<uint> Mean(Vector<uint> a, Vector<uint> b, Vector<uint> c, Vector<uint> d)
    {
        // Half of what is divided by.
        var half = new Vector<uint>(0x0002_0002);
        var redBlue = GetRedBlue(a) + GetRedBlue(b) + GetRedBlue(c) + GetRedBlue(d) + half;
        var greenAlpha = GetGreenAlpha(a) + GetGreenAlpha(b) + GetGreenAlpha(c) + GetGreenAlpha(d) + half;
        return GetRedBlue(redBlue >>> 2) | GetRedBlue(greenAlpha >>> 2) << 8;
    }
}
