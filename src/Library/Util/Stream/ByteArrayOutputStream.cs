using System.Text;

namespace VeltaLibrary;

/// <summary>Gathers bytes in memory; they stay available after <see cref="Close"/>.</summary>
public class ByteArrayOutputStream : OutputStream
{
    public ByteArrayOutputStream() : this(0) { }

    /// <summary>With the room that is needed to the byte, <see cref="TakeByteArray"/> copies nothing.</summary>
    public ByteArrayOutputStream(int bufferSize) => Wrapped = new ByteArrayWriter(bufferSize);

    public long Size() => Memory!.Length;
    public byte[] ToByteArray() => ArrayUtil.Join(GetPieces());

    /// <summary>The same for the last time: the stream is empty afterwards.</summary>
    public byte[] TakeByteArray() => Memory!.TakeAll();

    /// <summary>The bytes where they lie. Whoever writes them to a file needs no copy.</summary>
    public Memory<byte>[] GetPieces() => Memory!.GetPieces();

    /// <summary>Writes over an int: a length that is known only now.</summary>
    public void PutInt(long position, int value) => Memory!.PutInt32BigEndian(position, value);

    public void Reset() => Wrapped = new ByteArrayWriter(0);
    public override void Close() { }
    public override string ToString() => Encoding.UTF8.GetString(ToByteArray());
}
