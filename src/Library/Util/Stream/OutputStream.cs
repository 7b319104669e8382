namespace VeltaLibrary;

/// <summary>Takes bytes. Forwards to <see cref="Wrapped"/>, or to the library stream inside it when that is an adapter.</summary>
public class OutputStream : IDisposable
{
    Stream? wrapped_;

    /// <summary>Set while the bytes go to memory, for writes without a copy.</summary>
    internal ByteArrayWriter? Memory { get; private set; }

    public Stream? Wrapped
    {
        get => wrapped_;
        protected set
        {
            wrapped_ = value;
            Memory = value as ByteArrayWriter;
        }
    }

    OutputStream? Inner => (wrapped_ as WrappedSystemStream)?.OutputStream;

    public static OutputStream Wrap(Stream s) => new() { Wrapped = s };
    public WrappedSystemStream GetWrappedStream() => new(this);

    public static implicit operator OutputStream(Stream s) => Wrap(s);
    public static implicit operator Stream(OutputStream s) => s.GetWrappedStream();

    public virtual void Close() => wrapped_?.Close();
    public virtual void Flush() => wrapped_?.Flush();

    /// <summary>Writes the low 8 bits.</summary>
    public virtual void Write(int b)
    {
        if (wrapped_ == null)
            throw new NotImplementedException();
        if (Inner is { } inner)
            inner.Write(b);
        else
            wrapped_.WriteByte((byte)b);
    }

    public virtual void Write(byte[] b) => Write(b, 0, b.Length);

    public virtual void Write(byte[] b, int offset, int len)
    {
        if (Inner is { } inner)
            inner.Write(b, offset, len);
        else if (wrapped_ != null)
            wrapped_.Write(b, offset, len);
        else
            for (int i = 0; i < len; i++)
                Write(b[offset + i]);
    }

    public virtual void Dispose()
    {
        Close();
        GC.SuppressFinalize(this);
    }
}
