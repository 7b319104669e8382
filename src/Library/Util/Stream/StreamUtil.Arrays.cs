/*
 * Writes and reads arrays whose type is known only at run time, as a count followed by the
 * elements, highest byte first. WriteArray and ReadArray recurse into nested arrays with the same
 * count width, so both sides must pass the same arrayLengthBytes and array type. Plain numbers
 * other than bool are moved as one block by WriteNumbers and ReadNumbers, and other elements go
 * one by one. Before ReadElements creates an array, it compares the count with the bytes that are
 * left.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace VeltaLibrary;

public static partial class StreamUtil
{
    /// <summary>
    /// A count of <paramref name="arrayLengthBytes"/> bytes (1, 2, 8, else 4; -1 for null), then the elements.
    /// </summary>
    public static void WriteArray(OutputStream os, Array? array, int arrayLengthBytes)
    {
        int count = array?.Length ?? -1;
        WriteCount(os, count, arrayLengthBytes);
        if (array == null)
            return;

        var type = array.GetType().GetElementType()!;
        if (type.IsArray)
        {
            foreach (Array? inner in array)
                WriteArray(os, inner, arrayLengthBytes);
            return;
        }
        if (!IsElement(type))
            throw new ArgumentException("StreamUtil.WriteArray : unsupported by " + type.FullName);
        // Enums and char have width 0 here and, like bool, are written one by one by WriteElement.
        // ReadElements makes the same choice, and the two must stay alike.
        if (WidthOf(type) is var width and > 0 && type != typeof(bool))
        {
            WriteNumbers(os, array, width);
            return;
        }
        if (array is string?[] texts)
        {
            foreach (string? text in texts)
                WriteString(os, text);
            return;
        }
        foreach (object? value in array)
            WriteElement(os, value, type);
    }

    /// <summary>
    /// Reads an array of the array type <paramref name="type"/>. With <paramref name="dst"/>, as many elements as fit are copied into it
    /// and it is returned; at the end of the data it is returned unchanged.
    /// </summary>
    public static Array? ReadArray(InputStream stream, Array? dst, Type type, int arrayLengthBytes)
    {
        // The base Available gives 0 for a stream that is not over a byte array, so such a stream
        // counts as ended here.
        if (stream.Available() <= 0)
            return dst;
        long count = arrayLengthBytes switch
        {
            1 => ReadByte(stream),
            2 => ReadShort(stream),
            8 => ReadLong(stream),
            _ => ReadInt(stream),
        };
        // A stored null is returned as null even when dst is given, and dst keeps its contents.
        if (count == -1)
            return null;

        // All stored elements are read even when dst is shorter, so the stream stands behind the
        // array afterwards. With 5 stored and room for 3, the last 2 are dropped; with 2 stored,
        // dst[2] keeps its value.
        var array = ReadElements(stream, type.GetElementType()!, count, arrayLengthBytes);
        if (dst == null)
            return array;
        Array.Copy(array, dst, Math.Min(array.Length, dst.Length));
        return dst;
    }

    /// <summary>
    /// T is the array type itself, such as int[], not the type of its elements.
    /// </summary>
    public static T? ReadArray<T>(InputStream stream, int arrayLengthBytes) where T : class =>
        (T?)(object?)ReadArray(stream, null, typeof(T), arrayLengthBytes);

    public static Array? ReadArray(InputStream stream, Array array, int arrayLengthBytes) =>
        ReadArray(stream, array, array.GetType(), arrayLengthBytes);

    public static Array? ReadArray(InputStream stream, Type type, int arrayLengthBytes) =>
        ReadArray(stream, null, type, arrayLengthBytes);

    /// <summary>One byte 1 for null, else 0, the count of inner arrays, and each with its count.</summary>
    public static void WriteDoubleIntArray(OutputStream os, int[][]? data)
    {
        WriteBoolean(os, data == null);
        if (data == null)
            return;
        WriteInt(os, data.Length);
        // The inner arrays must not be null: this layout has a mark for null only for the outer
        // one.
        foreach (int[] inner in data)
        {
            WriteInt(os, inner.Length);
            WriteNumbers(os, inner, 4);
        }
    }

    static void WriteCount(OutputStream os, int count, int arrayLengthBytes)
    {
        int bound = arrayLengthBytes switch
        {
            1 => sbyte.MaxValue,
            2 => short.MaxValue,
            _ => int.MaxValue,
        };
        // The bound itself is refused too, so 126 is the largest count in one byte and 32766 in
        // two. The -1 for null passes.
        if (arrayLengthBytes != 8 && count >= bound)
            throw new ArgumentException($"StreamUtil.WriteArray : out of range {count} >= {bound}");
        switch (arrayLengthBytes)
        {
            case 1: WriteByte(os, count); break;
            case 2: WriteShort(os, count); break;
            case 8: WriteLong(os, (long)count); break;
            default: WriteInt(os, count); break;
        }
    }

    static Array ReadElements(InputStream stream, Type type, long count, int arrayLengthBytes)
    {
        // The -1 for null was dealt with by the caller, so any negative count here is an error.
        if (count < 0)
            throw new ArgumentOutOfRangeException(nameof(count), $"an array of {count} elements");
        if (!type.IsArray && !IsElement(type))
            throw new ArgumentException("StreamUtil.ReadArray : unsupported by " + type.FullName);

        // The count comes from the data: before memory is taken, the bytes that the elements need at least must be there.
        int width = WidthOf(type);
        // The least an element can take: a number its width, an inner array its own count, a
        // string or enum 4 bytes, and anything else 1.
        int least = width > 0 ? width
            : type.IsArray ? arrayLengthBytes is 1 or 2 or 8 ? arrayLengthBytes : 4
            : type == typeof(string) || type.IsEnum ? 4 : 1;
        long left = stream.Remaining >= 0 ? stream.Remaining : stream.Available();
        // Dividing avoids the overflow that count * least could bring with an 8-byte count. With
        // 10 bytes left and 4 per element, 10 / 4 allows 2 elements, and 3 are refused.
        if (count > left / least)
            throw EOFException.Short(count <= int.MaxValue ? count * least : count, left);

        var array = Array.CreateInstance(type, (int)count);
        if (width > 0 && type != typeof(bool))
        {
            ReadNumbers(stream, array, width);
            return array;
        }
        if (array is string?[] texts)
        {
            for (int i = 0; i < texts.Length; i++)
                texts[i] = ReadString(stream);
            return array;
        }
        for (int i = 0; i < array.Length; i++)
            array.SetValue(type.IsArray ? ReadInner(stream, type, arrayLengthBytes) : ReadElement(stream, type), i);
        return array;
    }

    /// <summary>
    /// Having no dst, an inner array that would begin at the end of the data comes back as null
    /// instead of raising an error.
    /// </summary>
    static Array? ReadInner(InputStream stream, Type type, int arrayLengthBytes) =>
        ReadArray(stream, null, type, arrayLengthBytes);

    /// <summary>Bytes of a plain number, 0 for anything else.</summary>
    static int WidthOf(Type type) => type.IsEnum ? 0 : Type.GetTypeCode(type) switch
    {
        TypeCode.Boolean or TypeCode.SByte or TypeCode.Byte => 1,
        TypeCode.Int16 or TypeCode.UInt16 => 2,
        TypeCode.Int32 or TypeCode.UInt32 or TypeCode.Single => 4,
        TypeCode.Int64 or TypeCode.UInt64 or TypeCode.Double => 8,
        _ => 0,
    };

    // Whole arrays of numbers are copied at once and turned round in place: saves hold some of a hundred thousand elements.
    static void WriteNumbers(OutputStream os, Array array, int width)
    {
        // A size beyond an int throws instead of wrapping round: 300 million longs would need 2.4
        // billion bytes.
        int size = checked(array.Length * width);
        if (size == 0)
            return;
        // Views the array's own memory as bytes without copying, which works only for elements
        // that are plain numbers.
        var source = MemoryMarshal.CreateReadOnlySpan(ref MemoryMarshal.GetArrayDataReference(array), size);
        // Room is taken in the stream's buffer and the bytes are turned there. A stream that
        // merely wraps another has no Memory and goes the longer way below.
        if (os.Memory is { } memory)
        {
            var target = memory.Take(size);
            source.CopyTo(target);
            ReverseEach(target, width);
            return;
        }
        // The copy is needed because turning the bytes in place would change the caller's array.
        byte[] bytes = source.ToArray();
        ReverseEach(bytes, width);
        os.Write(bytes, 0, size);
    }

    static void ReadNumbers(InputStream stream, Array array, int width)
    {
        int size = checked(array.Length * width);
        if (size == 0)
            return;
        var target = MemoryMarshal.CreateSpan(ref MemoryMarshal.GetArrayDataReference(array), size);
        // The bytes are turned only after copying, in the new array, so those that Take returned
        // stay as they were.
        Take(stream, size).CopyTo(target);
        ReverseEach(target, width);
    }

    /// <summary>
    /// Converts between the machine's byte order and the stream's, in either direction, since
    /// turning twice restores the value. On a little-endian machine the int 1 lies as 1 0 0 0 and
    /// becomes 0 0 0 1. Width 1 matches no case because a single byte has no order. Floats and
    /// doubles are turned as ints and longs of the same width, so their bits are only moved.
    /// </summary>
    static void ReverseEach(Span<byte> bytes, int width)
    {
        if (!BitConverter.IsLittleEndian)
            return;
        switch (width)
        {
            case 2:
                var shorts = MemoryMarshal.Cast<byte, short>(bytes);
                BinaryPrimitives.ReverseEndianness(shorts, shorts);
                break;
            case 4:
                var ints = MemoryMarshal.Cast<byte, int>(bytes);
                BinaryPrimitives.ReverseEndianness(ints, ints);
                break;
            case 8:
                var longs = MemoryMarshal.Cast<byte, long>(bytes);
                BinaryPrimitives.ReverseEndianness(longs, longs);
                break;
        }
    }
}
