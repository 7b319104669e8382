namespace VeltaLibrary;

/// <summary>Reads single bits, the lowest of each byte first.</summary>
public class BitArrayInputStream(byte[] buf, int offset = 0)
{
    byte[] buf_ = buf;
    int index_ = offset;
    int bit_;

    /// <summary>The next bit, or -1 at the end.</summary>
    public int Read()
    {
        if (index_ >= buf_.Length)
            return -1;
        int value = buf_[index_] >> bit_ & 1;
        if (++bit_ == 8)
        {
            bit_ = 0;
            index_++;
        }
        return value;
    }

    public int Skip(int n)
    {
        int skipped = 0;
        while (skipped < n && Read() != -1)
            skipped++;
        return skipped;
    }

    public void Close() => buf_ = [];
}
