/*
 * Adapts an InputStream or an OutputStream to the platform's Stream class. The constructor sets
 * just one of the two, which decides CanRead and CanWrite; Source and Target throw when the wrong
 * direction is used. Reads and writes advance a position counter, and OnMark remembers its value
 * so that setting Position can return there through Reset.
 */
namespace VeltaLibrary;

/// <summary>A library stream handed to platform code.</summary>
public class WrappedSystemStream : Stream
{
    readonly InputStream? ist;
    readonly OutputStream? ost;
    int position;
    int markedPosition;

    public WrappedSystemStream(InputStream ist) => this.ist = ist;
    public WrappedSystemStream(OutputStream ost) => this.ost = ost;

    public InputStream? InputStream => ist;
    public OutputStream? OutputStream => ost;

    public override bool CanRead => ist != null;
    public override bool CanWrite => ost != null;
    public override bool CanSeek => true;
    public override long Length => throw new NotSupportedException();
    public override void SetLength(long value) => throw new NotSupportedException();

    public override long Position
    {
        get => ist is { CanSeek: true } ? ist.Position : position;
        set
        {
            if (value == position)
                return;
            // Going back to the mark needs no seekable input: marked at 10 and read on to 14,
            // setting 10 calls Reset and puts the counter back to 10.
            if (value == markedPosition && ist != null)
            {
                ist.Reset();
                position = markedPosition;
            }
            else if (ist is { CanSeek: true })
                ist.Position = value;
            else
                throw new NotSupportedException();
        }
    }

    public override int Read(byte[] buffer, int offset, int count)
    {
        int read = Source.Read(buffer, offset, count);
        // The library reports the end with a negative count, while callers of a platform Stream
        // expect 0.
        if (read < 0)
            return 0;
        position += read;
        return read;
    }

    public override int ReadByte()
    {
        // Both sides use -1 for the end here, so it passes through and is not counted.
        int value = Source.Read();
        if (value != -1)
            position++;
        return value;
    }

    public override void Write(byte[] buffer, int offset, int count)
    {
        Target.Write(buffer, offset, count);
        position += count;
    }

    public override void WriteByte(byte value)
    {
        Target.Write((int)value);
        position++;
    }

    public override void Flush() => ost?.Flush();

    /// <summary>
    /// The wrapper owns the stream it was given and closes it too.
    /// </summary>
    public override void Close()
    {
        ist?.Close();
        ost?.Close();
        base.Close();
    }

    public override long Seek(long offset, SeekOrigin origin)
    {
        switch (origin)
        {
            case SeekOrigin.Begin: Position = offset; break;
            case SeekOrigin.Current: Position += offset; break;
            // Length throws, so seeking from the end ends in NotSupportedException.
            case SeekOrigin.End: Position = Length + offset; break;
        }
        return Position;
    }

    /// <summary>
    /// Marks must be set through this method: one set directly on the input would leave
    /// markedPosition at another place than the one Reset returns to.
    /// </summary>
    public void OnMark(int nb)
    {
        markedPosition = position;
        ist?.Mark(nb);
    }

    InputStream Source => ist ?? throw new NotSupportedException("written to, not read from");
    OutputStream Target => ost ?? throw new NotSupportedException("read from, not written to");
}
