namespace VeltaLibrary;

/// <summary>Bytes to read. Forwards to <see cref="Wrapped"/>, or to the library stream inside it when that is an adapter.</summary>
public class InputStream : IDisposable
{
    readonly Stack<int> versionStack_ = new();
    long mark;
    Stream? wrapped_;

    /// <summary>Set while the bytes lie in memory, for reads without a copy.</summary>
    internal ByteArrayReader? Memory { get; private set; }

    public Stream? Wrapped
    {
        get => wrapped_;
        protected set
        {
            wrapped_ = value;
            Memory = value as ByteArrayReader;
        }
    }

    /// <summary>The version of the data being read.</summary>
    public int Version { get; set; }

    InputStream? Inner => (wrapped_ as WrappedSystemStream)?.InputStream;

    public static InputStream Wrap(Stream s) => new() { Wrapped = s };
    public WrappedSystemStream GetWrappedStream() => new(this);

    public static implicit operator InputStream(Stream s) => Wrap(s);
    public static implicit operator Stream(InputStream s) => s.GetWrappedStream();

    /// <summary>Bytes left. Known only for streams over a byte array; 0 for any other.</summary>
    public virtual int Available() => Inner?.Available() ?? 0;

    /// <summary>Bytes left when that can be told, else -1.</summary>
    internal long Remaining =>
        Memory != null ? Memory.Remaining
        : Inner is { } inner ? inner.Remaining
        : wrapped_ is { CanSeek: true } and not WrappedSystemStream ? Math.Max(wrapped_.Length - wrapped_.Position, 0)
        : -1;

    public virtual void Close() => wrapped_?.Close();

    public virtual void Mark(int readlimit)
    {
        if (Inner is { } inner)
            inner.Mark(readlimit);
        else if (wrapped_ != null)
            mark = wrapped_.Position;
    }

    public virtual bool MarkSupported() => Inner?.MarkSupported() ?? wrapped_?.CanSeek ?? false;

    /// <summary>The next byte, or -1 at the end.</summary>
    public virtual int Read()
    {
        if (wrapped_ == null)
            throw new NotImplementedException();
        return wrapped_.ReadByte();
    }

    public virtual int Read(byte[] buf) => Read(buf, 0, buf.Length);

    /// <summary>The count read, or -1 at the end.</summary>
    public virtual int Read(byte[] b, int off, int len)
    {
        if (Inner is { } inner)
            return inner.Read(b, off, len);
        if (wrapped_ != null)
        {
            int count = wrapped_.Read(b, off, len);
            return count < 1 ? -1 : count;
        }
        for (int i = 0; i < len; i++)
        {
            int value = Read();
            if (value == -1)
                return -1;
            b[off + i] = (byte)value;
        }
        return len;
    }

    public virtual void Reset()
    {
        if (wrapped_ == null)
            throw new IOException();
        if (Inner is { } inner)
            inner.Reset();
        else
            wrapped_.Position = mark;
    }

    public virtual long Skip(long cnt)
    {
        if (Inner is { } inner)
            return inner.Skip(cnt);
        long skipped = 0;
        while (skipped < cnt && Read() != -1)
            skipped++;
        return skipped;
    }

    public virtual void Dispose()
    {
        Close();
        GC.SuppressFinalize(this);
    }

    public bool CanSeek => wrapped_?.CanSeek ?? false;

    public long Position
    {
        get => wrapped_?.Position ?? throw new NotSupportedException();
        set
        {
            if (wrapped_ == null)
                throw new NotSupportedException();
            wrapped_.Position = value;
        }
    }

    public void PushVersion(int version)
    {
        versionStack_.Push(version);
        Version = version;
    }

    public void PopVersion()
    {
        if (versionStack_.TryPop(out _))
            Version = versionStack_.TryPeek(out int version) ? version : 0;
    }
}
