namespace VeltaLibrary;

/// <summary>Gathers single bits, the lowest of each byte first.</summary>
public class BitArrayOutputStream
{
    readonly ByteListOutputStream blos_ = new();
    int buf_;
    int len_;

    public void Write(int b)
    {
        buf_ |= (b & 1) << len_;
        if (++len_ == 8)
            Complete();
    }

    /// <summary>Completed bytes.</summary>
    public int Size() => blos_.Size();

    public byte[] ToByteArray()
    {
        if (len_ > 0)
            Complete();
        return blos_.ToByteArray();
    }

    public byte[] ToByteArray(int index, int length, byte[]? dst = null)
    {
        if (len_ > 0)
            Complete();
        return blos_.ToByteArray(index, length, dst);
    }

    public void Reset()
    {
        blos_.Reset();
        buf_ = len_ = 0;
    }

    public void Close() => blos_.Close();
    public void Flush() { }

    void Complete()
    {
        blos_.Write(buf_);
        buf_ = len_ = 0;
    }
}
