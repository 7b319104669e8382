using System.Buffers.Binary;

namespace VeltaLibrary;

/// <summary>
/// A growing platform stream in memory. StreamUtil puts numbers straight into it. A large one is a chain of pieces: growing copies nothing, and the
/// next small collection frees it, where large arrays wait for a full one.
/// </summary>
sealed class ByteArrayWriter(int capacity) : Stream
{
    /// <summary>Stays below the size from which the collector keeps arrays apart.</summary>
    const int PieceSize = 64 * 1024;

    const int SmallestSize = 256;

    /// <summary>The pieces before the last one, and their length.</summary>
    readonly List<Memory<byte>> full_ = [];
    int fullLength_;

    byte[] data_ = MakePiece(capacity);
    int at_;

    /// <summary>Room for the next bytes, which the caller must fill.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Span<byte> Take(int count)
    {
        if (count > data_.Length - at_)
            Grow(count);
        int at = at_;
        at_ = at + count;
        return new Span<byte>(data_, at, count);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void WriteInt32BigEndian(int value)
    {
        if (data_.Length - at_ < 4)
            Grow(4);
        int at = at_;
        Unsafe.WriteUnaligned(ref data_[at], BitConverter.IsLittleEndian ? BinaryPrimitives.ReverseEndianness(value) : value);
        at_ = at + 4;
    }

    /// <summary>Writes over bytes that are there: a length that is known only now.</summary>
    public void PutInt32BigEndian(long position, int value)
    {
        for (int shift = 24; shift >= 0; shift -= 8)
            At((int)position++) = (byte)(value >> shift);
    }

    ref byte At(int position)
    {
        if (position >= fullLength_)
            return ref data_.AsSpan(0, at_)[position - fullLength_];
        int piece = full_.Count;
        int start = fullLength_;
        while (position < start)
            start -= full_[--piece].Length;
        return ref full_[piece].Span[position - start];
    }

    public override bool CanRead => false;
    public override bool CanSeek => false;
    public override bool CanWrite => true;
    public override long Length => fullLength_ + at_;

    public override long Position
    {
        get => Length;
        set => throw new NotSupportedException();
    }

    public override void WriteByte(byte value) => Take(1)[0] = value;
    public override void Write(ReadOnlySpan<byte> buffer) => buffer.CopyTo(Take(buffer.Length));
    public override void Write(byte[] buffer, int offset, int count) => Write(buffer.AsSpan(offset, count));
    public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();
    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();
    public override void SetLength(long value) => throw new NotSupportedException();
    public override void Flush() { }

    void Grow(int count)
    {
        if (Length + count > Array.MaxLength)
            throw new IOException("more than 2 GB written to memory");
        if (data_.Length < PieceSize)
        {
            byte[] larger = MakePiece(Math.Max(Math.Max(data_.Length * 2, SmallestSize), at_ + count));
            data_.AsSpan(0, at_).CopyTo(larger);
            data_ = larger;
            return;
        }
        full_.Add(data_.AsMemory(0, at_));
        fullLength_ += at_;
        data_ = MakePiece(Math.Max(PieceSize, count));
        at_ = 0;
    }

    static byte[] MakePiece(int size) => size == 0 ? [] : GC.AllocateUninitializedArray<byte>(size);

    /// <summary>The bytes in their order.</summary>
    public Memory<byte>[] GetPieces() => [.. full_, data_.AsMemory(0, at_)];

    /// <summary>The bytes. The writer is empty afterwards, and an array that they fill is handed over.</summary>
    public byte[] TakeAll()
    {
        byte[] all = full_.Count == 0 && at_ == data_.Length ? data_ : ArrayUtil.Join(GetPieces());
        full_.Clear();
        data_ = [];
        fullLength_ = at_ = 0;
        return all;
    }
}
