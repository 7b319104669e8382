namespace VeltaLibrary;

/// <summary>Flag words, whose flags are named by their masks, and numbers packed in halves.</summary>
public static class BitUtil
{
    // One result array for each width and thread: callers read both halves before the next call.
    [ThreadStatic] static sbyte[]? split_tmpB;
    [ThreadStatic] static short[]? split_tmpS;
    [ThreadStatic] static int[]? split_tmpI;

    /// <summary>Is any flag of <paramref name="bit"/> set?</summary>
    public static bool Check(long v, long bit) => (v & bit) != 0;

    public static bool Check(int v, int bit) => (v & bit) != 0;

    /// <summary>Are all flags of <paramref name="bit"/> set?</summary>
    public static bool CheckAll(long v, long bit) => (v & bit) == bit;

    public static bool CheckAll(int v, int bit) => (v & bit) == bit;

    public static long On(long v, long bit) => v | bit;

    public static int On(int v, int bit) => v | bit;

    public static short On(short v, short bit) => (short)(v | bit);

    public static int On(byte v, byte bit) => v | bit;

    public static int On(sbyte v, sbyte bit) => (sbyte)(v | bit);

    public static long Off(long v, long bit) => v & ~bit;

    public static int Off(int v, int bit) => v & ~bit;

    public static short Off(short v, short bit) => (short)(v & ~bit);

    public static byte Off(byte v, byte bit) => (byte)(v & ~bit);

    public static sbyte Off(sbyte v, sbyte bit) => (sbyte)(v & ~bit);

    public static short Join(byte high, byte low) => (short)((high << 8) | low);

    public static short Join(sbyte high, sbyte low) => (short)((high << 8) | (byte)low);

    public static int Join(short high, short low) => (high << 16) | (ushort)low;

    public static long Join(int high, int low) => ((long)high << 32) | (uint)low;

    /// <summary>The high and the low half, in an array that the thread's next call overwrites.</summary>
    public static sbyte[] Split(short value)
    {
        sbyte[] result = split_tmpB ??= new sbyte[2];
        result[0] = (sbyte)(value >> 8);
        result[1] = (sbyte)value;
        return result;
    }

    /// <inheritdoc cref="Split(short)"/>
    public static short[] Split(int value)
    {
        short[] result = split_tmpS ??= new short[2];
        result[0] = (short)(value >> 16);
        result[1] = (short)value;
        return result;
    }

    /// <inheritdoc cref="Split(short)"/>
    public static int[] Split(long value)
    {
        int[] result = split_tmpI ??= new int[2];
        result[0] = (int)(value >> 32);
        result[1] = (int)value;
        return result;
    }
}
