using System.Buffers.Binary;
using System.Reflection;
using System.Runtime.InteropServices;

namespace VeltaLibrary;

/// <summary>
/// Reads a resource archive: named entries behind a table. Names are found whatever their case, through the variants for screen and language.
/// </summary>
public class JarInflater : IDisposable
{
    const byte FLAG_DEFLATE = 1;

    public readonly record struct FileInfo(string Name, int Offset, int Size, byte Flag);

    Dictionary<string, FileInfo>? files_;
    ReadOnlyMemory<byte> data_;
    string? directory_;
    readonly string? customFolder_;

    // The file, and all of it as long as the archive is open.
    readonly ArchiveFile? file_;
    readonly byte[]? whole_;

    // Variants for screen and language stand in folders: without any, the plain name alone needs to be looked up.
    bool hasFolders_;

    /// <summary>On: content passes through the loaded language pack on its way out.</summary>
    public bool UseLanguagePack { get; set; } = true;

    /// <summary>Reads the caller's array in place.</summary>
    public JarInflater(byte[] data)
    {
        if (data == null)
            throw new NullReferenceException();
        whole_ = data;
        using var stream = new ByteArrayInputStream(data);
        _load(stream);
    }

    /// <summary>Entries of a file can be found in it again when this is closed.</summary>
    public JarInflater(ArchiveFile file) : this(file.ReadAll()) => file_ = file;

    public JarInflater(InputStream stream)
    {
        if (stream == null)
            throw new NullReferenceException();
        _load(stream);
    }

    /// <summary>The archive embedded in a code module, else the resource of that name.</summary>
    public JarInflater(Assembly assembly, string name)
    {
        string? resource = assembly.GetManifestResourceNames().FirstOrDefault(r =>
            r.Contains($".{name}.bytes", StringComparison.Ordinal) || r.EndsWith("." + name, StringComparison.Ordinal));
        if (resource != null)
        {
            int dot = name.LastIndexOf('.');
            customFolder_ = @"lib\" + (dot < 0 ? name : name[..dot]);
            using var embedded = assembly.GetManifestResourceStream(resource)!;
            _load(InputStream.Wrap(embedded));
            return;
        }
        byte[] data = Storage.Read(Storage.MEDIA_RESOURCE, true, name)
            ?? throw new FileNotFoundException($"No resource assmbly. \"{name}\"");
        using var stream = new ByteArrayInputStream(data);
        _load(stream);
    }

    /// <summary>A folder of loose resources, with the archive of its name behind them.</summary>
    public JarInflater(string directory)
    {
        directory_ = directory.EndsWith('/') ? directory : directory + "/";
        string archive = directory_[..^1] + ".dat";
        using var stream = GetResourceAsStream(archive) ?? GetResourceAsStream(directory_ + archive);
        if (stream != null)
            _load(stream);
    }

    public bool Exist(string name)
    {
        name = ConvertExtension(name);
        return directory_ != null ? CheckResourceAsStream(directory_ + name) : _search(name) != null;
    }

    /// <summary>Bytes, or -1 when there is no such entry.</summary>
    public int GetSize(string name)
    {
        name = ConvertExtension(name);
        if (GetLoose(name) is { } loose)
            return loose.Available();
        if (_search(name) is not { } entry)
            return -1;
        return GetOverride(entry)?.Length ?? entry.Size;
    }

    public InputStream? GetInputStream(string name)
    {
        name = ConvertExtension(name);
        if (GetLoose(name) is { } loose)
            return loose;
        return GetEntry(name) is { } data && MemoryMarshal.TryGetArray(data, out var part) ? new ByteArrayInputStream(part.Array!, part.Offset, part.Count) : null;
    }

    public byte[]? GetData(string name)
    {
        name = ConvertExtension(name);
        if (GetLoose(name) is { } loose)
            return StreamUtil.Read(loose);
        if (GetEntry(name) is { } data)
            return data.ToArray();
        if (Config.PRINT)
            Log.Info($"JarInflater.getData: [{name}]が見つかりません");
        return null;
    }

    /// <summary>Where an entry lies in the archive's file. Null when it lies elsewhere, or has been translated.</summary>
    public ArchivePart? FindPart(string name) =>
        file_ != null && GetEntry(ConvertExtension(name)) is { } data && MemoryMarshal.TryGetArray(data, out var part) && part.Array == whole_
            ? new(file_, part.Offset, part.Count)
            : null;

    /// <summary>The entries in lower case, in the archive's order; null for a folder of loose resources.</summary>
    public string[]? GetFiles()
    {
        if (directory_ != null || files_ == null)
            return null;
        string[] names = new string[files_.Count];
        int count = 0;
        foreach (var (name, _) in files_)
            names[count++] = name;
        return names;
    }

    public string? GetDirectory() => directory_;

    public void Close()
    {
        data_ = default;
        directory_ = null;
        files_ = null;
    }

    public void Dispose()
    {
        Close();
        GC.SuppressFinalize(this);
    }

    [return: NotNullIfNotNull(nameof(file))]
    public string? ConvertExtension(string? file)
    {
        if (file == null)
            return null;
        string name = Config.ConvertExtension(file);
        if (directory_ != null
            && (name.EndsWith(".inf", StringComparison.OrdinalIgnoreCase) || name.EndsWith(".ini", StringComparison.OrdinalIgnoreCase)))
            return name[..^4] + ".txt";
        return name;
    }

    public InputStream? GetResourceAsStream(string file)
    {
        try
        {
            string name = ConvertExtension(file);
            return AssetReader.GetInputStream(name) ?? AssetReader.GetInputStream(name + ".bytes");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    public bool CheckResourceAsStream(string file)
    {
        try
        {
            string name = ConvertExtension(file);
            return AssetReader.Exist(name) || AssetReader.Exist(name + ".bytes");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    FileInfo? _search(string? name)
    {
        if (name == null || files_ == null)
            return null;
        string plain = ConvertExtension(name.ToLowerInvariant()).Trim();
        if (!hasFolders_)
            return files_.TryGetValue(plain, out var only) ? only : null;
        foreach (string variant in AssetReader.GetAccessFilesList(plain))
            if (files_.TryGetValue(variant.ToLowerInvariant(), out var entry))
                return entry;
        return null;
    }

    InputStream? GetLoose(string name) => directory_ == null ? null : GetResourceAsStream(directory_ + name);

    byte[]? GetOverride(FileInfo entry) => customFolder_ == null ? null : AssetReader.GetCustomResource(customFolder_, entry.Name);

    /// <summary>The bytes of an entry as they lie in the archive, or what stands in for them.</summary>
    ReadOnlyMemory<byte>? GetEntry(string name)
    {
        if (_search(name) is not { } entry)
            return null;
        if (GetOverride(entry) is { } replacement)
            return replacement;

        var block = data_.Span;
        if (entry.Offset < 0 || entry.Offset > block.Length - 4
            || BinaryPrimitives.ReadInt32BigEndian(block[entry.Offset..]) is var length && (length < 0 || length > block.Length - entry.Offset - 4))
            throw new IndexOutOfRangeException($"\"{entry.Name}\" lies outside the archive");
        if ((entry.Flag & FLAG_DEFLATE) != 0 && entry.Size > 0)
            throw new NotSupportedException("JarInflater.getInputStream() 圧縮には対応していません");
        var content = data_.Slice(entry.Offset + 4, length);
        return UseLanguagePack && Language.IsTranslated(name) ? Language.ConvertLanguagePack(name, content.ToArray()) : content;
    }

    void _load(InputStream stream)
    {
        StreamUtil.ReadInt(stream);
        int dataSize = StreamUtil.ReadInt(stream);
        int count = StreamUtil.ReadInt(stream);
        if (count < 0)
            throw new InvalidDataException("Jarファイルが破損しています");

        var names = new List<string>();
        for (int i = 0; i < count; i++)
            names.Add(new System.Text.UTF8Encoding(false).GetString(StreamUtil.Read(stream, true)!).TrimStart('\uFEFF'));
        int[] offsets = ReadInts(stream, count);
        int[] sizes = ReadInts(stream, count);
        byte[] flags = StreamUtil.Read(stream, count)!;

        var files = new Dictionary<string, FileInfo>(count);
        for (int i = 0; i < count; i++)
            files[names[i].ToLowerInvariant()] = new FileInfo(names[i], offsets[i], sizes[i], flags[i]);
        data_ = StreamUtil.ReadInPlace(stream, dataSize);
        hasFolders_ = names.Exists(n => n.Contains('/'));
        files_ = files;
    }

    // The names before were read one by one, so by now the count is known to be honest.
    static int[] ReadInts(InputStream stream, int count)
    {
        int[] values = new int[count];
        for (int i = 0; i < count; i++)
            values[i] = StreamUtil.ReadInt(stream);
        return values;
    }
}
