/*
 * Serves a range of a byte array as a seekable, read-only stream. The fields hold absolute array
 * indexes, while Position and Length count from the start of the range. TryTake and the Read
 * methods advance the same index, so they can be mixed freely. That index may be set past the end,
 * and then nothing is left to read.
 */
namespace VeltaLibrary;

/// <summary>A platform stream over part of an array. StreamUtil takes numbers straight out of it.</summary>
sealed class ByteArrayReader : Stream
{
    byte[] data_;
    readonly int start_;
    int end_;
    int at_;
    bool closed_;

    public ByteArrayReader(byte[] data, int offset, int length)
    {
        ArgumentNullException.ThrowIfNull(data);
        ArgumentOutOfRangeException.ThrowIfNegative(offset);
        ArgumentOutOfRangeException.ThrowIfNegative(length);
        // Subtracting cannot overflow as offset + length could, and an offset beyond the array
        // gives a negative room that no length passes.
        if (length > data.Length - offset)
            throw new ArgumentException($"{offset} + {length} is beyond the array's {data.Length} bytes");
        data_ = data;
        start_ = at_ = offset;
        end_ = offset + length;
    }

    public int Remaining => Math.Max(end_ - at_, 0);

    /// <summary>Hands out the next bytes and steps over them; false, and no step, when fewer are left.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool TryTake(int count, out ReadOnlySpan<byte> bytes)
    {
        int at = at_;
        // As uint, a negative count becomes huge and is refused. The second test is needed when
        // the position lies past the end: with end_ 10 and at 12 the difference -2 would turn into
        // 4294967294 and let nearly every count through.
        if ((uint)count <= (uint)(end_ - at) && at <= end_)
        {
            at_ = at + count;
            bytes = new ReadOnlySpan<byte>(data_, at, count);
            return true;
        }
        bytes = default;
        return false;
    }

    /// <summary>The same bytes for somebody who keeps them.</summary>
    public bool TryTake(int count, out ReadOnlyMemory<byte> bytes)
    {
        int at = at_;
        bool isThere = TryTake(count, out ReadOnlySpan<byte> _);
        bytes = isThere ? data_.AsMemory(at, count) : default;
        return isThere;
    }

    public void SkipToEnd() => at_ = Math.Max(at_, end_);

    public override bool CanRead => !closed_;
    public override bool CanSeek => !closed_;
    public override bool CanWrite => false;

    public override long Length
    {
        get
        {
            ThrowIfClosed();
            return end_ - start_;
        }
    }

    public override long Position
    {
        get
        {
            ThrowIfClosed();
            return at_ - start_;
        }
        set
        {
            ThrowIfClosed();
            ArgumentOutOfRangeException.ThrowIfNegative(value);
            // Keeps start_ + value within an int; a position past the end is allowed.
            ArgumentOutOfRangeException.ThrowIfGreaterThan(value, int.MaxValue - start_);
            at_ = start_ + (int)value;
        }
    }

    public override int ReadByte()
    {
        ThrowIfClosed();
        return at_ < end_ ? data_[at_++] : -1;
    }

    public override int Read(Span<byte> buffer)
    {
        ThrowIfClosed();
        int count = Math.Min(buffer.Length, Remaining);
        // With the position past the end count is 0, but at_ itself could lie outside the array
        // and make AsSpan throw.
        data_.AsSpan(Math.Min(at_, end_), count).CopyTo(buffer);
        at_ += count;
        return count;
    }

    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

    /// <summary>
    /// The setter checks the result. From the end, offset is normally negative: length 10 and
    /// offset -4 give position 6.
    /// </summary>
    public override long Seek(long offset, SeekOrigin origin) => Position = origin switch
    {
        SeekOrigin.Begin => offset,
        SeekOrigin.Current => Position + offset,
        _ => Length + offset,
    };

    public override void Flush() { }
    public override void SetLength(long value) => throw new NotSupportedException();
    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        closed_ = true;
        data_ = [];
        // Leaves Remaining at 0, so TryTake, which does not check closed_, finds no bytes after
        // closing.
        at_ = end_ = 0;
        base.Dispose(disposing);
    }

    void ThrowIfClosed() => ObjectDisposedException.ThrowIf(closed_, this);
}
