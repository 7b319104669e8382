/*
 * Turns primitive values, byte arrays and strings into bytes and back. Fixed-width reads go
 * through Take, which decodes in place when the stream lies in memory and otherwise falls back to
 * Read, which loops over ReadSome until the bytes are complete or throws EOFException. Writers
 * likewise fill the output's memory directly or send single bytes through WriteBytes, and both
 * ways must give the same bytes. Byte arrays with a length and strings share one convention: a
 * length of -1 means null and 0 means empty.
 */
using System.Buffers.Binary;
using System.Text;

namespace VeltaLibrary;

/// <summary>
/// The binary format of saves, archives and requests: big-endian values of fixed width, nothing between them.
/// A reader must know what the writer wrote.
/// </summary>
public static partial class StreamUtil
{
    /// <summary>
    /// Upper limit of the first buffer when the stream does not report enough remaining bytes for
    /// the requested size.
    /// </summary>
    const int PieceSize = 64 * 1024;

    /// <summary>Exactly <paramref name="size"/> bytes; null for -1.</summary>
    public static byte[]? Read(InputStream stream, int size)
    {
        if (size == -1)
            return null;
        // Only -1 has a meaning among negative lengths; others can only come from damaged or
        // misread data.
        if (size < 0)
            throw new OverflowException($"a size of {size} bytes");
        if (size == 0)
            return [];
        if (stream.Memory is { } memory)
        {
            if (memory.TryTake(size, out ReadOnlySpan<byte> bytes))
                return bytes.ToArray();
            // Taken before the skip, so that the exception can tell how many bytes there were. The
            // skip leaves the stream at its end, as a failed read from a plain stream does.
            int left = memory.Remaining;
            memory.SkipToEnd();
            throw EOFException.Short(size, left);
        }

        // Lengths come from the data: memory is only taken as the bytes arrive.
        long known = stream.Remaining;
        // With 200000 bytes requested and fewer known, the buffer starts at 65536, grows to 131072
        // and ends at 200000. If the stream reports enough, it has its full size at once.
        byte[] result = new byte[known >= size ? size : Math.Min(size, PieceSize)];
        int done = 0;
        while (done < size)
        {
            // The long factor keeps the doubling from overflowing int. Capping at size means the
            // buffer is exactly full when the loop ends, so it needs no trimming.
            if (done == result.Length)
                Array.Resize(ref result, (int)Math.Min(size, result.Length * 2L));
            int count = ReadSome(stream, result, done, result.Length - done);
            if (count < 0)
                throw EOFException.Short(size, done);
            done += count;
        }
        return result;
    }

    /// <summary>The same without a copy, where the bytes lie in memory.</summary>
    internal static ReadOnlyMemory<byte> ReadInPlace(InputStream stream, int size) =>
        stream.Memory is { } memory && memory.TryTake(size, out ReadOnlyMemory<byte> bytes) ? bytes : Read(stream, size);

    /// <summary>Exactly <paramref name="size"/> bytes into <paramref name="buf"/>; null for -1.</summary>
    public static byte[]? Read(InputStream stream, byte[] buf, int size)
    {
        // The buffer must have room for size bytes; what lies behind them keeps its old content. A
        // size of 0 returns the buffer untouched.
        if (size == -1)
            return null;
        for (int done = 0; done < size;)
        {
            int count = ReadSome(stream, buf, done, size - done);
            if (count < 0)
                throw EOFException.Short(size, done);
            done += count;
        }
        return buf;
    }

    /// <summary>Every byte that is left.</summary>
    public static byte[] Read(InputStream stream)
    {
        // The rest of a memory stream is known and taken in one exact read; other streams are
        // gathered in pieces until they report their end with a negative count.
        if (stream.Memory is { } memory)
            return Read(stream, memory.Remaining)!;
        var gathered = new ByteArrayOutputStream();
        byte[] piece = new byte[1024];
        for (int count; (count = stream.Read(piece, 0, piece.Length)) >= 0;)
            gathered.Write(piece, 0, count);
        return gathered.ToByteArray();
    }

    /// <summary>With <paramref name="size"/> a 4-byte length and that many bytes (null for -1), else every byte that is left.</summary>
    public static byte[]? Read(InputStream stream, bool size) => size ? Read(stream, ReadInt(stream)) : Read(stream);

    /// <summary>The bytes, with their 4-byte length in front when <paramref name="size"/> is set (-1 for null).</summary>
    public static void Write(OutputStream os, byte[]? data, bool size)
    {
        if (size)
            WriteInt(os, data?.Length ?? -1);
        // Null can only be expressed by the length -1. Without a length it would look like an
        // empty array to the reader, so it throws.
        if (data == null)
        {
            if (!size)
                throw new ArgumentNullException(nameof(data));
            return;
        }
        if (data.Length > 0)
            os.Write(data, 0, data.Length);
    }

    /// <summary>
    /// No length goes out, so the reader must know it from elsewhere. Null throws.
    /// </summary>
    public static void Write(OutputStream os, byte[] data) => Write(os, data, false);

    /// <summary>
    /// The same 8 bits seen as signed: the byte 255 becomes -1.
    /// </summary>
    public static sbyte ReadByte(InputStream stream) => (sbyte)ReadUnsignedByte(stream);

    public static byte ReadUnsignedByte(InputStream stream)
    {
        if (stream.Memory is { } memory && memory.TryTake(1, out ReadOnlySpan<byte> bytes))
            return bytes[0];
        // Also reached when memory has run out; Read then throws the EOFException.
        return Read(stream, 1)![0];
    }

    /// <summary>
    /// Only 1 counts as true; a byte such as 2 reads as false.
    /// </summary>
    public static bool ReadBoolean(InputStream stream) => ReadUnsignedByte(stream) == 1;

    /// <summary>
    /// The bytes 01 02 give 258 here and 513 in the LE variant. Each reader must ask for exactly
    /// the width it decodes, or later values shift.
    /// </summary>
    public static short ReadShort(InputStream stream) => BinaryPrimitives.ReadInt16BigEndian(Take(stream, 2));
    public static ushort ReadUnsignedShort(InputStream stream) => BinaryPrimitives.ReadUInt16BigEndian(Take(stream, 2));
    public static short ReadShortLE(InputStream stream) => BinaryPrimitives.ReadInt16LittleEndian(Take(stream, 2));
    public static int ReadInt(InputStream stream) => BinaryPrimitives.ReadInt32BigEndian(Take(stream, 4));
    public static uint ReadUnsignedInt(InputStream stream) => BinaryPrimitives.ReadUInt32BigEndian(Take(stream, 4));
    public static int ReadIntLE(InputStream stream) => BinaryPrimitives.ReadInt32LittleEndian(Take(stream, 4));
    public static long ReadLong(InputStream stream) => BinaryPrimitives.ReadInt64BigEndian(Take(stream, 8));
    public static ulong ReadUnsignedLong(InputStream stream) => BinaryPrimitives.ReadUInt64BigEndian(Take(stream, 8));
    public static long ReadLongLE(InputStream stream) => BinaryPrimitives.ReadInt64LittleEndian(Take(stream, 8));
    public static float ReadFloat(InputStream stream) => BinaryPrimitives.ReadSingleBigEndian(Take(stream, 4));
    public static double ReadDouble(InputStream stream) => BinaryPrimitives.ReadDoubleBigEndian(Take(stream, 8));

    /// <summary>An older fixed-point form of a float.</summary>
    public static float ReadFloat_iOS_OLD(InputStream stream) => ReadInt(stream) / 10000f;

    /// <summary>Writes the low 8 bits.</summary>
    public static void WriteByte(OutputStream os, int value)
    {
        if (os.Memory is { } memory)
            memory.Take(1)[0] = (byte)value;
        else
            os.Write((byte)value);
    }

    public static void WriteBoolean(OutputStream os, bool value) => WriteByte(os, value ? 1 : 0);

    /// <summary>Writes the low 16 bits.</summary>
    public static void WriteShort(OutputStream os, int value)
    {
        // Signed and unsigned 16-bit values share this method, because only the bits are kept: -1
        // and 65535 both go out as FF FF, and the choice of ReadShort or ReadUnsignedShort decides
        // what comes back.
        if (os.Memory is { } memory)
            BinaryPrimitives.WriteInt16BigEndian(memory.Take(2), (short)value);
        else
            WriteBytes(os, (ulong)(ushort)value, 2);
    }

    public static void WriteInt(OutputStream os, int value)
    {
        if (os.Memory is { } memory)
            memory.WriteInt32BigEndian(value);
        else
            WriteBytes(os, (uint)value, 4);
    }

    /// <summary>
    /// Passes the same 32 bits on as signed; ReadUnsignedInt restores the value.
    /// </summary>
    public static void WriteInt(OutputStream os, uint value) => WriteInt(os, (int)value);

    public static void WriteLong(OutputStream os, long value)
    {
        if (os.Memory is { } memory)
            BinaryPrimitives.WriteInt64BigEndian(memory.Take(8), value);
        else
            WriteBytes(os, (ulong)value, 8);
    }

    public static void WriteLong(OutputStream os, ulong value) => WriteLong(os, (long)value);
    /// <summary>
    /// The IEEE 754 bits travel as an integer, so ReadFloat gets back the value without rounding.
    /// </summary>
    public static void WriteFloat(OutputStream os, float value) => WriteInt(os, BitConverter.SingleToInt32Bits(value));
    public static void WriteDouble(OutputStream os, double value) => WriteLong(os, BitConverter.DoubleToInt64Bits(value));

    /// <summary>The UTF-8 bytes behind their 4-byte length; -1 for null.</summary>
    public static void WriteString(OutputStream os, string? text)
    {
        // Only offers the text for collection; what is written below is the text as given.
        CollectOnWrite(text);
        if (text == null)
        {
            WriteInt(os, -1);
            return;
        }
        // The length counts bytes, not characters: a text of the single letter é has length 2.
        // Take must reserve exactly this count, since the encoder fills it completely.
        int count = Encoding.UTF8.GetByteCount(text);
        WriteInt(os, count);
        if (os.Memory is { } memory)
            Encoding.UTF8.GetBytes(text, memory.Take(count));
        else if (count > 0)
            os.Write(Encoding.UTF8.GetBytes(text), 0, count);
    }

    /// <summary>
    /// Mirrors WriteString, except that the result may be a translation and so differ from what was
    /// written. Length 0 returns early with an empty string, and -1 comes back from Read as null.
    /// </summary>
    public static string? ReadString(InputStream stream)
    {
        int size = ReadInt(stream);
        if (size == 0)
            return "";
        byte[]? bytes = Read(stream, size);
        return bytes == null ? null : TranslateOnRead(StringUtil.GetString(bytes));
    }

    /// <summary>Writes the value's name.</summary>
    public static void WriteEnum(OutputStream os, Enum value) => WriteString(os, value.ToString());

    /// <summary>
    /// Names are stored, so renaming a member makes Enum.Parse throw on data written before. A
    /// value without a name is written as its number, which Enum.Parse accepts too.
    /// </summary>
    public static T ReadEnum<T>(InputStream stream) where T : struct, Enum => Enum.Parse<T>(ReadString(stream)!);

    /// <summary>The next bytes, in place where they lie in memory.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static ReadOnlySpan<byte> Take(InputStream stream, int count)
    {
        // A span taken in place shows the stream's memory and not a copy, so callers decode or
        // compare it at once. When too few bytes are left, Read below raises the exception.
        if (stream.Memory is { } memory && memory.TryTake(count, out ReadOnlySpan<byte> bytes))
            return bytes;
        return Read(stream, count);
    }

    /// <summary>
    /// Returns at least 1, or a negative number at the end, as long as count is positive. The loops
    /// in Read rely on this to move forward with every call.
    /// </summary>
    static int ReadSome(InputStream stream, byte[] buffer, int offset, int count)
    {
        int read = stream.Read(buffer, offset, count);
        if (read != 0)
            return read;

        // A stream that gives nothing must not be asked for ever.
        int single = stream.Read();
        // The single-byte read settles whether a result of zero bytes meant the end; if it did
        // not, its byte counts as a read of 1.
        if (single < 0)
            return -1;
        buffer[offset] = (byte)single;
        return 1;
    }

    /// <summary>
    /// Sends the highest byte first: width 4 uses the shifts 24, 16, 8 and 0, so 0x01020304 goes
    /// out as 01 02 03 04.
    /// </summary>
    static void WriteBytes(OutputStream os, ulong value, int width)
    {
        for (int shift = (width - 1) * 8; shift >= 0; shift -= 8)
            os.Write((int)(byte)(value >> shift));
    }
}
