namespace VeltaLibrary;

/// <summary>The versions of one kind of stored data: the newest that is written, and those that are being read.</summary>
public class VersionCode
{
    readonly List<int> queue_ = [];

    public VersionCode(int version) => Latest = version;

    public VersionCode(VersionCode version)
    {
        Latest = version.Latest;
        queue_.AddRange(version.queue_);
    }

    public int Latest { get; set; }
    public int Version => queue_.Count == 0 ? Latest : queue_[^1];

    public static implicit operator int(VersionCode code) => code.Version;

    public VersionCode Push(int version)
    {
        queue_.Add(version);
        return this;
    }

    public void Pop()
    {
        if (queue_.Count > 0)
            queue_.RemoveAt(queue_.Count - 1);
    }

    /// <summary>A stream that begins with the current version.</summary>
    public ByteArrayOutputStream OpenWrite() => new VersionOutputStream(this);

    /// <summary>A stream behind the version, which counts as current until the stream is disposed. Newer data than the program's is refused.</summary>
    public ByteArrayInputStream OpenRead(byte[] data) => new VersionInputStream(this, data);

    public ByteArrayInputStream? OpenRead(JarInflater jar, string file) => jar.Exist(file) ? OpenRead(jar.GetData(file)!) : null;
}

public class VersionOutputStream : ByteArrayOutputStream
{
    readonly VersionCode version_;

    public VersionOutputStream(VersionCode version)
    {
        version_ = version;
        StreamUtil.WriteInt(this, version_.Version);
    }

    public override void Dispose()
    {
        Flush();
        GC.SuppressFinalize(this);
    }
}

public class VersionInputStream : ByteArrayInputStream
{
    VersionCode? version_;

    public VersionInputStream(VersionCode version, byte[] data) : base(data)
    {
        int code = StreamUtil.ReadInt(this);
        if (code > version.Latest)
            throw new InvalidDataException("書き込まれているバージョンが新しすぎるため読み込めません。アップデートが必要です。"
                + $"データバージョン[{code}] > アプリバージョン[{version.Latest}]");
        version_ = version.Push(code);
    }

    public override void Dispose()
    {
        version_?.Pop();
        version_ = null;
        base.Dispose();
    }
}
