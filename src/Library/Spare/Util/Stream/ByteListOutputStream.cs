namespace VeltaLibrary;

/// <summary>Gathers bytes in blocks, so that a large body grows without being copied and can be cut out in slices.</summary>
public class ByteListOutputStream : OutputStream
{
    public const int BUFFER_SIZE = 256;

    readonly List<byte[]> list_ = [];
    int count_;
    int clst_;
    int cidx_;

    public ByteListOutputStream() : this(BUFFER_SIZE) { }

    /// <summary>Takes <paramref name="size"/> bytes without growing.</summary>
    public ByteListOutputStream(int size)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(size, 1);
        for (int i = (size + BUFFER_SIZE - 1) / BUFFER_SIZE; i > 0; i--)
            list_.Add(new byte[BUFFER_SIZE]);
    }

    public override void Write(int b)
    {
        ThrowIfClosed();
        NextBlockIfFull();
        list_[clst_][cidx_++] = (byte)b;
        count_++;
    }

    public override void Write(byte[] b, int off, int len)
    {
        ThrowIfClosed();
        while (len > 0)
        {
            NextBlockIfFull();
            int piece = Math.Min(BUFFER_SIZE - cidx_, len);
            b.AsSpan(off, piece).CopyTo(list_[clst_].AsSpan(cidx_));
            off += piece;
            len -= piece;
            cidx_ += piece;
            count_ += piece;
        }
    }

    public int Size() => count_;
    public byte[] ToByteArray() => ToByteArray(0, count_);

    public byte[] ToByteArray(int index, int length, byte[]? dst = null)
    {
        dst ??= new byte[length];
        for (int done = 0; done < length && index / BUFFER_SIZE < list_.Count;)
        {
            int piece = Math.Min(BUFFER_SIZE - index % BUFFER_SIZE, length - done);
            list_[index / BUFFER_SIZE].AsSpan(index % BUFFER_SIZE, piece).CopyTo(dst.AsSpan(done));
            done += piece;
            index += piece;
        }
        return dst;
    }

    public void Reset()
    {
        ThrowIfClosed();
        list_.RemoveRange(1, list_.Count - 1);
        count_ = clst_ = cidx_ = 0;
    }

    /// <summary>Drops every block; nothing can be written afterwards.</summary>
    public override void Close()
    {
        list_.Clear();
        count_ = clst_ = cidx_ = 0;
    }

    public override void Flush() { }

    void NextBlockIfFull()
    {
        if (cidx_ < BUFFER_SIZE)
            return;
        cidx_ = 0;
        if (++clst_ == list_.Count)
            list_.Add(new byte[BUFFER_SIZE]);
    }

    void ThrowIfClosed() => ObjectDisposedException.ThrowIf(list_.Count == 0, this);
}
