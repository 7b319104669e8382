using System.Text;

namespace VeltaLibrary;

/// <summary>Gathers bytes in memory; they stay available after <see cref="Close"/>.</summary>
public class ByteArrayOutputStream : OutputStream
{
    public ByteArrayOutputStream() : this(0) { }

    public ByteArrayOutputStream(int bufferSize) => Wrapped = new ByteArrayWriter(bufferSize);

    /// <summary>For bytes whose number is known: <see cref="TakeByteArray"/> then copies nothing.</summary>
    internal static ByteArrayOutputStream OfLength(int length) => new() { Wrapped = ByteArrayWriter.OfLength(length) };

    public long Size() => Memory!.Length;
    public byte[] ToByteArray() => Memory!.Written.ToArray();

    /// <summary>The same for the last time: the next large stream gets this one's memory.</summary>
    public byte[] TakeByteArray() => Memory!.TakeAll();

    public void Reset() => Wrapped = new ByteArrayWriter(0);
    public override void Close() { }
    public override string ToString() => Encoding.UTF8.GetString(Memory!.Written);
}
