/*
 * Writes and reads collections of integers, longs and serializable objects on the save streams, in
 * layouts on which writer and reader must agree byte for byte. Integer arrays go through
 * WriteCount and ReadCount, lists through WriteElements and ReadElements, and nested arrays call
 * the methods for flatter ones. The stream records neither type nor width, so a reader must match
 * its writer, use the same arrayLengthBytes and be called in the same order. Readers hand each
 * count to SaveCount together with the fewest bytes an element can take.
 */
namespace Town;

/// <summary>
/// Arrays and lists of the game save: arrays of integers with a chosen width of the count and of the elements, −1 standing for none,
/// and lists behind a byte that is 1 when the list is there. Every layout is part of the save format.
/// </summary>
public static class StreamUtil2
{
    /// <summary>
    /// Null and empty stay distinct: null writes the count −1 and nothing else, empty the count 0.
    /// Each value gets one byte, so this suits only values that a byte can hold.
    /// </summary>
    public static void WriteIntArrayAsByteArray(OutputStream os, int[]? array, int arrayLengthBytes)
    {
        WriteCount(os, array, arrayLengthBytes);
        foreach (int value in array ?? [])
            StreamUtil.WriteByte(os, value);
    }

    public static void WriteIntArrayAsShortArray(OutputStream os, int[]? array, int arrayLengthBytes)
    {
        WriteCount(os, array, arrayLengthBytes);
        foreach (int value in array ?? [])
            StreamUtil.WriteShort(os, value);
    }

    public static void WriteIntArray(OutputStream os, int[]? array, int arrayLengthBytes)
    {
        WriteCount(os, array, arrayLengthBytes);
        foreach (int value in array ?? [])
            StreamUtil.WriteInt(os, value);
    }

    /// <summary>
    /// The 1 is the size of a stored element; the size of the count is arrayLengthBytes.
    /// </summary>
    public static int[]? ReadIntArrayFromByteArray(InputStream stream, int arrayLengthBytes) =>
        SaveCount.ReadArrayOrNull(stream, ReadCount(stream, arrayLengthBytes), 1, static s => (int)StreamUtil.ReadByte(s));

    public static int[]? ReadIntArrayFromShortArray(InputStream stream, int arrayLengthBytes) =>
        SaveCount.ReadArrayOrNull(stream, ReadCount(stream, arrayLengthBytes), 2, static s => (int)StreamUtil.ReadShort(s));

    public static int[]? ReadIntArray(InputStream stream, int arrayLengthBytes) =>
        SaveCount.ReadArrayOrNull(stream, ReadCount(stream, arrayLengthBytes), 4, StreamUtil.ReadInt);

    /// <summary>
    /// The outer array has no mark for none, so null fails at Length. The rows [1, 2] and [] take 4
    /// + (4 + 8) + 4 = 20 bytes.
    /// </summary>
    public static void WriteDoubleIntArray(OutputStream os, int[][] array)
    {
        StreamUtil.WriteInt(os, array.Length);
        foreach (int[] row in array)
            WriteIntArray(os, row, 4);
    }

    /// <summary>
    /// The 4 is the least a row takes: an empty one is its count alone.
    /// </summary>
    public static int[][] ReadDoubleIntArray(InputStream stream) =>
        SaveCount.ReadArray(stream, StreamUtil.ReadInt(stream), 4, ReadInts);

    public static void WriteDoubleLongArray(OutputStream os, long[][] array)
    {
        StreamUtil.WriteInt(os, array.Length);
        foreach (long[] row in array)
            WriteLongs(os, row);
    }

    public static void WriteTripleIntArray(OutputStream os, int[][][] array)
    {
        StreamUtil.WriteInt(os, array.Length);
        foreach (int[][] rows in array)
            WriteDoubleIntArray(os, rows);
    }

    public static int[][][] ReadTripleIntArray(InputStream stream) =>
        SaveCount.ReadArray(stream, StreamUtil.ReadInt(stream), 4, ReadDoubleIntArray);

    /// <summary>
    /// Absence is a boolean in front here, not a count of −1 as in the integer arrays, so the two
    /// layouts cannot be exchanged.
    /// </summary>
    public static void WriteLongArray(OutputStream os, long[]? array)
    {
        StreamUtil.WriteBoolean(os, array != null);
        if (array != null)
            WriteLongs(os, array);
    }

    public static long[]? ReadLongArray(InputStream stream) =>
        StreamUtil.ReadBoolean(stream)
            ? SaveCount.ReadArray(stream, StreamUtil.ReadInt(stream), 8, StreamUtil.ReadLong)
            : null;

    public static void WriteIntList(OutputStream os, List<int>? list) => WriteElements(os, list, StreamUtil.WriteInt);
    public static List<int>? ReadIntList(InputStream stream) => ReadElements(stream, 4, StreamUtil.ReadInt);

    public static void WriteLongList(OutputStream os, List<long>? list) => WriteElements(os, list, StreamUtil.WriteLong);
    public static List<long>? ReadLongList(InputStream stream) => ReadElements(stream, 8, StreamUtil.ReadLong);

    /// <summary>
    /// Absence has two levels: the mark for the list, and the count −1 for an element. A list that
    /// holds a single null takes 1 + 4 + 4 = 9 bytes.
    /// </summary>
    public static void WriteList(OutputStream os, List<int[]?>? list) =>
        WriteElements(os, list, static (s, element) => WriteIntArray(s, element, 4));

    public static List<int[]?>? ReadIntArrayList(InputStream stream) => ReadElements(stream, 4, static s => ReadIntArray(s, 4));

    public static void WriteList<T>(OutputStream os, List<T>? list) where T : ISerializable =>
        WriteElements(os, list, static (s, element) => element.Serialize(s));

    /// <summary>The elements carry no mark of their own.</summary>
    public static List<T>? ReadList<T>(InputStream stream) where T : ISerializable, new() =>
        ReadElements(stream, 0, static s =>
        {
            // Deserialize must consume exactly what Serialize wrote, since nothing in the stream
            // shows where the next element begins. The width above is 0 because T sets no least
            // size.
            var element = new T();
            element.Deserialize(s);
            return element;
        });

    public static void WriteQueue<T>(OutputStream os, Queue<T>? queue) where T : ISerializable
    {
        StreamUtil.WriteBoolean(os, queue != null);
        if (queue == null)
            return;
        StreamUtil.WriteInt(os, queue.Count);
        // Runs from front to back without removing anything; ReadQueue enqueues in the same order,
        // so the front element stays in front.
        foreach (T element in queue)
            StreamUtil.WriteObject(os, element);
    }

    /// <summary>Each element has a mark of its own; one marked absent stays as it was made.</summary>
    public static Queue<T>? ReadQueue<T>(InputStream stream) where T : ISerializable, new()
    {
        if (!ReadPresence(stream))
            return null;
        int count = StreamUtil.ReadInt(stream);
        // The count is checked before the queue is made, because the constructor reserves room for
        // all elements at once and does not accept a negative capacity.
        if (count < 0)
            throw new InvalidDataException($"a queue of {count} elements");
        SaveCount.Check(stream, count, 1);
        var queue = new Queue<T>(count);
        for (int i = 0; i < count; i++)
        {
            var element = new T();
            StreamUtil.ReadObject(stream, element);
            queue.Enqueue(element);
        }
        return queue;
    }

    public static List<T[]?>? ReadArrayList<T>(InputStream stream) =>
        ReadElements(stream, 4, static s => StreamUtil.ReadArray<T[]>(s, 4));

    /// <summary>The text, or <paramref name="defaultText"/> when it cannot be read.</summary>
    [return: NotNullIfNotNull(nameof(defaultText))]
    public static string? ReadString(InputStream stream, string? defaultText)
    {
        // Any exception ends in the default text, as does a null text. The stream is not set back
        // to where the text began.
        try
        {
            return StreamUtil.ReadString(stream) ?? defaultText;
        }
        catch (Exception)
        {
            return defaultText;
        }
    }

    static void WriteCount(OutputStream os, int[]? array, int arrayLengthBytes)
    {
        int count = array?.Length ?? -1;
        int limit = arrayLengthBytes switch { 1 => 0x7F, 2 => 0x7FFF, _ => int.MaxValue };
        // Checked before the first byte goes out, so a refused array leaves nothing in the stream.
        // The limit itself is refused too: one byte allows up to 126 elements, two bytes up to
        // 32766. Eight bytes need no check, as they hold any int, and the −1 of a null array
        // passes at every width.
        if (arrayLengthBytes != 8 && count >= limit)
            throw new ArgumentException($"StreamUtil.WriteArray : out of range {count} >= {limit}");
        switch (arrayLengthBytes)
        {
            case 1: StreamUtil.WriteByte(os, count); break;
            case 2: StreamUtil.WriteShort(os, count); break;
            case 8: StreamUtil.WriteLong(os, (long)count); break;
            // Widths other than 1, 2 and 8 end up here, and ReadCount falls back to an int in the
            // same way.
            default: StreamUtil.WriteInt(os, count); break;
        }
    }

    /// <summary>
    /// The result is long so that an eight-byte count reaches SaveCount whole; cut to an int, a
    /// huge count could pass for a small one.
    /// </summary>
    static long ReadCount(InputStream stream, int arrayLengthBytes) => arrayLengthBytes switch
    {
        1 => StreamUtil.ReadByte(stream),
        2 => StreamUtil.ReadShort(stream),
        8 => StreamUtil.ReadLong(stream),
        _ => StreamUtil.ReadInt(stream),
    };

    static int[] ReadInts(InputStream stream) => SaveCount.ReadArray(stream, StreamUtil.ReadInt(stream), 4, StreamUtil.ReadInt);

    static void WriteLongs(OutputStream os, long[] array)
    {
        StreamUtil.WriteInt(os, array.Length);
        foreach (long value in array)
            StreamUtil.WriteLong(os, value);
    }

    /// <summary>
    /// Writes the mark, a four-byte count and then the elements: null takes 1 byte, a list of two
    /// integers 1 + 4 + 8 = 13. The delegate must write at least as many bytes per element as the
    /// matching reader passes as width.
    /// </summary>
    static void WriteElements<T>(OutputStream os, List<T>? list, Action<OutputStream, T> write)
    {
        StreamUtil.WriteBoolean(os, list != null);
        if (list == null)
            return;
        StreamUtil.WriteInt(os, list.Count);
        foreach (T element in list)
            write(os, element);
    }

    static List<T>? ReadElements<T>(InputStream stream, int width, Func<InputStream, T> read)
    {
        if (!ReadPresence(stream))
            return null;
        int count = StreamUtil.ReadInt(stream);
        SaveCount.Check(stream, count, width);
        // Grows with the elements actually read instead of reserving room for the count in
        // advance.
        var list = new List<T>();
        for (int i = 0; i < count; i++)
            list.Add(read(stream));
        return list;
    }

    /// <summary>An older save ends before the list: it has none.</summary>
    static bool ReadPresence(InputStream stream) => stream.Available() >= 1 && StreamUtil.ReadBoolean(stream);
}
