namespace TownServer;

/// <summary>What a request gets back. Nearly all replies begin with "OK"; a bare one is the payload alone.</summary>
readonly struct Reply
{
    static readonly byte[] ok_ = "OK\n"u8.ToArray();

    public byte[] Bytes { get; private init; }
    public string Type { get; private init; }

    /// <summary>For requests whose payload nobody reads; some callers look whether there is any.</summary>
    public static Reply Done => "1";

    public static Reply Payload(ReadOnlySpan<byte> payload) => new() { Bytes = [.. ok_, .. payload], Type = "application/octet-stream" };

    /// <summary>Each part with its length in front.</summary>
    public static Reply Parts(IEnumerable<byte[]> parts) => Payload(Pack(os =>
    {
        foreach (byte[] part in parts)
            StreamUtil.Write(os, part, true);
    }));

    public static Reply Records(IEnumerable<string> records) => string.Join(',', records);

    public static Reply Bare(byte[] bytes, string type = "application/octet-stream") => new() { Bytes = bytes, Type = type };
    public static Reply Bare(string text) => Bare(Encoding.UTF8.GetBytes(text), "text/plain; charset=utf-8");

    public static Reply Refused(int code, string text) => Bare($"NG\n{code}\n{text}");

    public static byte[] Pack(Action<OutputStream> write)
    {
        using var os = new ByteArrayOutputStream();
        write(os);
        return os.ToByteArray();
    }

    public static implicit operator Reply(string text) => Payload(Encoding.UTF8.GetBytes(text));
    public static implicit operator Reply(long number) => number.ToString(CultureInfo.InvariantCulture);
}
