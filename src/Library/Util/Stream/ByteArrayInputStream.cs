/*
 * Puts a ByteArrayReader over the whole array or a range of it into Wrapped, which also sets the
 * Memory that Available asks.
 */
namespace VeltaLibrary;

/// <summary>Reads the caller's array in place.</summary>
public class ByteArrayInputStream : InputStream
{
    public ByteArrayInputStream(byte[] data) : this(data, 0, data.Length) { }

    public ByteArrayInputStream(byte[] data, int off, int len) => Wrapped = new ByteArrayReader(data, off, len);

    public override int Available() => Memory!.Remaining;
}
