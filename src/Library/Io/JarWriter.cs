using System.Text;

namespace VeltaLibrary;

/// <summary>Packs named entries into an archive that <see cref="JarInflater"/> reads. Names keep their order and spelling.</summary>
public sealed class JarWriter
{
    readonly List<(string Name, byte[] Data)> entries_ = [];
    readonly HashSet<string> names_ = new(StringComparer.OrdinalIgnoreCase);

    public int Count => entries_.Count;

    /// <summary>Two names that differ only in case are refused: the reader would find just one of them.</summary>
    public JarWriter Add(string name, byte[] data)
    {
        if (string.IsNullOrEmpty(name) || !names_.Add(name))
            throw new ArgumentException($"\"{name}\" is empty or there already");
        entries_.Add((name, data));
        return this;
    }

    public byte[] ToByteArray()
    {
        var os = new ByteArrayOutputStream();
        StreamUtil.WriteInt(os, 0);
        StreamUtil.WriteInt(os, entries_.Aggregate(0, (size, e) => checked(size + 4 + e.Data.Length)));
        StreamUtil.WriteInt(os, entries_.Count);
        foreach (var (name, _) in entries_)
            StreamUtil.Write(os, Encoding.UTF8.GetBytes(name), true);
        int offset = 0;
        foreach (var (_, data) in entries_)
        {
            StreamUtil.WriteInt(os, offset);
            offset += 4 + data.Length;
        }
        foreach (var (_, data) in entries_)
            StreamUtil.WriteInt(os, data.Length);
        foreach (var _ in entries_)
            StreamUtil.WriteByte(os, 0);
        foreach (var (_, data) in entries_)
            StreamUtil.Write(os, data, true);
        return os.ToByteArray();
    }

    /// <summary>The archive as it is shipped: scrambled with <paramref name="key"/>, plain without one.</summary>
    public void Save(string path, byte[]? key = null)
    {
        byte[] archive = ToByteArray();
        if (key != null)
            Encrypter.Encode(archive, key);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        AtomicFile.Write(path, archive);
    }
}
