/*
 * Writes arrays of ints, longs and rows of ints to saved data and reads them back. The Write and
 * Read methods deal with a mark byte and then the contents; the Serialize and Deserialize methods
 * handle only a length and the elements, and the nested forms use the row forms for each row. A
 * reader takes the parts in the order in which its writer put them, so both must change together.
 * Lengths that are read go through SaveCount, which tests them before it makes an array.
 */
namespace Town;

/// <summary>Arrays inside saved data. A present one starts with 0 and an absent one with 1: not the other way round.</summary>
public static partial class Lib
{
    public const int YES = 0;
    public const int NO = 1;

    public static void WriteIntArray(OutputStream os, int[]? array)
    {
        StreamUtil.WriteByte(os, array == null ? NO : YES);
        // Writes nothing for null, so an absent array is the mark alone.
        SerializeIntArray(os, array);
    }

    public static int[]? ReadIntArray(InputStream stream) =>
        StreamUtil.ReadByte(stream) == YES ? DeserializeIntArray(stream) : null;

    public static void WriteIntDoubleArray(OutputStream os, int[][]? array)
    {
        StreamUtil.WriteByte(os, array == null ? NO : YES);
        SerializeIntDoubleArray(os, array);
    }

    /// <summary>Only the mark of absence gives null here; the other readers take only the mark of presence.</summary>
    public static int[][]? ReadIntDoubleArray(InputStream stream) =>
        StreamUtil.ReadByte(stream) == NO ? null : DeserializeIntDoubleArray(stream);

    public static void WriteLongArray(OutputStream os, long[]? array)
    {
        StreamUtil.WriteByte(os, array == null ? NO : YES);
        if (array == null)
            return;
        StreamUtil.WriteInt(os, array.Length);
        foreach (long value in array)
            StreamUtil.WriteLong(os, value);
    }

    public static long[]? ReadLongArray(InputStream stream) =>
        StreamUtil.ReadByte(stream) == YES
            ? SaveCount.ReadArray(stream, StreamUtil.ReadInt(stream), sizeof(long), StreamUtil.ReadLong)
            : null;

    /// <summary>
    /// Null leaves no trace, not even a length. DeserializeIntArray expects a length, so a caller
    /// that allows null must record it itself.
    /// </summary>
    public static void SerializeIntArray(OutputStream os, int[]? array)
    {
        if (array == null)
            return;
        StreamUtil.WriteInt(os, array.Length);
        foreach (int value in array)
            StreamUtil.WriteInt(os, value);
    }

    public static int[] DeserializeIntArray(InputStream stream) =>
        SaveCount.ReadArray(stream, StreamUtil.ReadInt(stream), sizeof(int), StreamUtil.ReadInt);

    public static void SerializeIntDoubleArray(OutputStream os, int[][]? array)
    {
        if (array == null)
            return;
        StreamUtil.WriteInt(os, array.Length);
        // Rows must not be null: such a row would write no length, and the reader would take the
        // next number for it.
        foreach (int[] row in array)
            SerializeIntArray(os, row);
    }

    /// <summary>
    /// The width is the least a row can take, the length of an empty one. The rows {1, 2} and {}
    /// are stored as 2, 2, 1, 2, 0.
    /// </summary>
    public static int[][] DeserializeIntDoubleArray(InputStream stream) =>
        SaveCount.ReadArray(stream, StreamUtil.ReadInt(stream), sizeof(int), DeserializeIntArray);

    public static byte[] IntArrayToByteArray(int[]? array)
    {
        using var os = new ByteArrayOutputStream();
        StreamUtil.WriteArray(os, array, 4);
        return os.ToByteArray();
    }

    public static int[]? ByteArrayToIntArray(byte[] data)
    {
        using var stream = new ByteArrayInputStream(data);
        // There is no mark byte here: a length of −1 gives null, and any other negative length
        // throws.
        return SaveCount.ReadArrayOrNull(stream, StreamUtil.ReadInt(stream), sizeof(int), StreamUtil.ReadInt);
    }
}
