using System.Buffers;
using System.Buffers.Binary;

namespace VeltaLibrary;

/// <summary>A growing platform stream in memory. StreamUtil puts numbers straight into it.</summary>
sealed class ByteArrayWriter(int capacity) : Stream
{
    /// <summary>From here on memory is borrowed: a save needs as much as the one before.</summary>
    const int Large = 64 * 1024;

    byte[] data_ = MakeRoom(capacity);

    /// <summary>The array was made for this writer and may be handed over.</summary>
    bool isOwn_;
    int at_;

    // The end as it was when the position last moved back: plain writing only moves the position.
    int farthest_;

    /// <summary>For just so many bytes: <see cref="TakeAll"/> hands over the array itself and copies nothing.</summary>
    public static ByteArrayWriter OfLength(int length) => new(0) { data_ = GC.AllocateUninitializedArray<byte>(length), isOwn_ = true };

    int End => Math.Max(farthest_, at_);

    public ReadOnlySpan<byte> Written => data_.AsSpan(0, End);

    /// <summary>Room for the next bytes, which the caller must fill.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Span<byte> Take(int count)
    {
        int at = at_;
        int end = at + count;
        if ((uint)end > (uint)data_.Length)
            Grow(end);
        at_ = end;
        return new Span<byte>(data_, at, count);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void WriteInt32BigEndian(int value)
    {
        byte[] data = data_;
        int at = at_;
        if (at + 4 > data.Length)
        {
            Grow(at + 4);
            data = data_;
        }
        Unsafe.WriteUnaligned(ref data[at], BitConverter.IsLittleEndian ? BinaryPrimitives.ReverseEndianness(value) : value);
        at_ = at + 4;
    }

    public override bool CanRead => true;
    public override bool CanSeek => true;
    public override bool CanWrite => true;
    public override long Length => End;

    public override long Position
    {
        get => at_;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegative(value);
            ArgumentOutOfRangeException.ThrowIfGreaterThan(value, End);
            farthest_ = End;
            at_ = (int)value;
        }
    }

    public override void WriteByte(byte value) => Take(1)[0] = value;
    public override void Write(ReadOnlySpan<byte> buffer) => buffer.CopyTo(Take(buffer.Length));
    public override void Write(byte[] buffer, int offset, int count) => Write(buffer.AsSpan(offset, count));

    public override int Read(Span<byte> buffer)
    {
        int count = Math.Min(buffer.Length, End - at_);
        data_.AsSpan(at_, count).CopyTo(buffer);
        at_ += count;
        return count;
    }

    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

    public override long Seek(long offset, SeekOrigin origin) => Position = origin switch
    {
        SeekOrigin.Begin => offset,
        SeekOrigin.Current => at_ + offset,
        _ => End + offset,
    };

    public override void SetLength(long value)
    {
        int length = checked((int)value);
        if (length > data_.Length)
            Grow(length);
        if (length > End)
            data_.AsSpan(End, length - End).Clear();
        farthest_ = length;
        at_ = Math.Min(at_, length);
    }

    public override void Flush() { }

    void Grow(int needed)
    {
        if (needed < 0)
            throw new IOException("more than 2 GB written to memory");
        long doubled = Math.Max((long)data_.Length * 2, 256);
        byte[] larger = MakeRoom((int)Math.Min(Math.Max(doubled, needed), Array.MaxLength));
        Written.CopyTo(larger);
        GiveBack();
        (data_, isOwn_) = (larger, false);
    }

    /// <summary>The bytes. The writer is empty afterwards.</summary>
    public byte[] TakeAll()
    {
        byte[] all = isOwn_ && End == data_.Length ? data_ : Written.ToArray();
        GiveBack();
        (data_, isOwn_) = ([], false);
        at_ = farthest_ = 0;
        return all;
    }

    static byte[] MakeRoom(int size) => size == 0 ? [] : size < Large ? new byte[size] : ArrayPool<byte>.Shared.Rent(size);

    void GiveBack()
    {
        if (data_.Length >= Large && !isOwn_)
            ArrayPool<byte>.Shared.Return(data_);
    }
}
