/*
 * Decodes values from a source stream, highest byte first except in ReadIntLE. The typed reads go
 * straight to source_, while inherited members such as Skip and Available reach the same stream
 * through the adapter in Wrapped. Both therefore share one position, and calls must follow the
 * order in which the values were written.
 */
using System.Text;

namespace VeltaLibrary;

/// <summary>Reads big-endian numbers and short texts from another stream.</summary>
public class DataInputStream : InputStream
{
    readonly InputStream source_;

    public DataInputStream(InputStream stream)
    {
        source_ = stream;
        Wrapped = stream.GetWrappedStream();
    }

    public bool ReadBoolean() => ReadUnsignedByte() != 0;
    public sbyte ReadByte() => (sbyte)ReadUnsignedByte();

    public int ReadUnsignedByte()
    {
        int value = source_.Read();
        return value >= 0 ? value : throw EOFException.Short(1, 0);
    }

    public char ReadChar() => (char)ReadUnsignedShort();
    public short ReadShort() => (short)ReadUnsignedShort();
    /// <summary>
    /// The operands are evaluated left to right, so the first byte becomes the high one: 1 then 2
    /// gives 258.
    /// </summary>
    public ushort ReadUnsignedShort() => (ushort)(ReadUnsignedByte() << 8 | ReadUnsignedByte());
    public int ReadInt() => StreamUtil.ReadInt(source_);
    public int ReadIntLE() => StreamUtil.ReadIntLE(source_);
    public long ReadLong() => StreamUtil.ReadLong(source_);
    public float ReadFloat() => StreamUtil.ReadFloat(source_);
    public double ReadDouble() => StreamUtil.ReadDouble(source_);

    public string ReadUTF()
    {
        // The prefix counts bytes of UTF-8, not characters, so a text takes at most 65535 bytes.
        byte[] bytes = StreamUtil.Read(source_, (int)ReadUnsignedShort())!;
        return StreamUtil.TranslateOnRead(Encoding.UTF8.GetString(bytes))!;
    }

    /// <summary>
    /// May skip fewer than n bytes at the end of the data; the result tells how many, and nothing
    /// is thrown.
    /// </summary>
    public long SkipBytes(long n) => Skip(n);
    public void ReadFully(byte[] b) => ReadFully(b, 0, b.Length);

    /// <summary>Reads until the range is full; a stream that ends before is an error.</summary>
    public void ReadFully(byte[] b, int off, int len)
    {
        int done = 0;
        while (done < len)
        {
            // One read may bring only part: of 10 bytes, 6 may come first and the other 4 are then
            // asked for at off + 6. A len of 0 never gets here, so it succeeds even at the end.
            int count = source_.Read(b, off + done, len - done);
            if (count < 0)
                throw EOFException.Short(len, done);
            done += count;
        }
    }

    public static void Reverse(byte[] data) => Array.Reverse(data);
}
