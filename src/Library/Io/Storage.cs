namespace VeltaLibrary;

/// <summary>Whole files by name on one medium: a folder of the data, the memory, or the game's read-only resources.</summary>
public partial class Storage
{
    public const int MEDIA_MEMORY = 0;
    public const int MEDIA_DATAFOLDER = 1;
    public const int MEDIA_HEAP = 2;
    public const int MEDIA_RESOURCE = 3;
    public const int MEDIA_RECORDSTORE = 4;

    public const int ACCESS_UIM = 1;
    public const int ACCESS_PLATFORM = 2;
    public const int ACCESS_SERIES = 4;
    public const int SHARE_APPLICATION = 8;
    public const int SHARE_CONTENTS_PROVIDER = 16;

    const int FILENAME_MAX = 8;
    const int FILEEXT_MAX = 3;

    /// <summary>"No room" on Windows, in two ways, and on Linux and macOS.</summary>
    static readonly int[] full_ = [unchecked((int)0x80070070), unchecked((int)0x80070027), 28];

    static int access_;
    static int share_;
    static string? root_;
    static readonly List<string> heapName_ = [];
    static readonly List<byte[]> heapData_ = [];

    string? folder_;
    readonly int media_;
    readonly bool security_;

    public Storage(string? folder, int media, bool security) : this(folder, media, security, null) { }

    public Storage(string? folder, int media, bool security, string? assemblyName)
    {
        media_ = media;
        security_ = security;
        if (folder == null)
            return;
        string root = (string.IsNullOrEmpty(assemblyName) ? Config.ROOT_FOLDER : assemblyName).Replace("/", "", StringComparison.Ordinal);
        folder_ = (folder.EndsWith('/') ? folder : folder + "/") + root;
    }

    /// <summary>Keeps what the game asks for; nothing here depends on it.</summary>
    public static void Setup(int access, int share, string root)
    {
        access_ = access;
        share_ = share;
        root_ = root.EndsWith('/') ? root : root + "/";
    }

    public static Storage? Open(int media, bool security, string? assemblyName) => media switch
    {
        MEDIA_DATAFOLDER or MEDIA_RECORDSTORE => new Storage(GetFolder(media), media, security, assemblyName),
        MEDIA_HEAP => Config.USE_HEAP_STORAGE ? new Storage(null, media, security) : throw new IOException("media not found"),
        MEDIA_RESOURCE => new Storage(null, media, security),
        _ => null,
    };

    /// <summary>The folder of a medium that has one, without "/" at its end.</summary>
    public static string? GetFolder(int media)
    {
        string? name = media switch { MEDIA_RECORDSTORE => "rs", MEDIA_DATAFOLDER => "files", _ => null };
        if (name == null)
            return null;
        string data = GameHost.Current.Machine.DataFolder;
        return (data.EndsWith('/') ? data : data + "/") + name;
    }

    public static byte[]? Read(int media, bool security, string filename) => Once(media, security, s => s.Read(filename));

    public static void Write(int media, bool security, string filename, byte[]? data) => Once(media, security, s =>
    {
        s.Write(filename, data);
        return true;
    });

    public static bool Exists(int media, string filename) => Once(media, false, s => s.Exists(filename));

    public static void Delete(int media, string filename) => Once(media, false, s =>
    {
        s.Delete(filename);
        return true;
    });

    static T? Once<T>(int media, bool security, Func<Storage, T> operation)
    {
        var storage = Open(media, security, null);
        if (storage == null)
            return default;
        try
        {
            return operation(storage);
        }
        finally
        {
            storage.Close();
        }
    }

    /// <summary>The whole file, or null when there is none.</summary>
    public byte[]? Read(string filename)
    {
        string name = Config.ConvertExtension(filename);
        return media_ switch
        {
            MEDIA_HEAP => heapName_.IndexOf(name) is var i and >= 0 ? heapData_[i] : null,
            MEDIA_RESOURCE => AssetReader.GetData(name),
            _ when HasFolder => Guard("Read", name, () => File.Exists(Resolve(name)) ? File.ReadAllBytes(Resolve(name)) : null),
            _ => null,
        };
    }

    /// <summary>Replaces the whole file. The old one stays until the new one is safe on the disk.</summary>
    public void Write(string filename, byte[]? data) => Write(filename, [(Memory<byte>)data]);

    /// <summary>The same for content that lies in pieces.</summary>
    public void Write(string filename, Memory<byte>[] pieces)
    {
        string name = Config.ConvertExtension(filename);
        if (media_ == MEDIA_HEAP)
        {
            int i = heapName_.IndexOf(name);
            if (i >= 0)
            {
                heapData_[i] = ArrayUtil.Join(pieces);
                return;
            }
            heapName_.Add(name);
            heapData_.Add(ArrayUtil.Join(pieces));
        }
        else if (HasFolder && !IsFolderName(name))
            Guard("Write", name, () =>
            {
                string path = Resolve(name);
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                AtomicFile.Write(path, pieces);
                return true;
            });
    }

    public bool Exists(string filename)
    {
        string name = Config.ConvertExtension(filename);
        return media_ switch
        {
            MEDIA_HEAP => heapName_.Contains(name),
            MEDIA_RESOURCE => AssetReader.Exist(name),
            _ when HasFolder => Guard("Exists", name, () => IsFolderName(name) ? Directory.Exists(Resolve(name)) : File.Exists(Resolve(name))),
            _ => false,
        };
    }

    /// <summary>A file of the folder for whoever need not hold all of it; null when there is none.</summary>
    public Stream? OpenRead(string filename)
    {
        string name = Config.ConvertExtension(filename);
        return HasFolder ? Guard("Read", name, () => File.Exists(Resolve(name)) ? File.OpenRead(Resolve(name)) : null) : null;
    }

    /// <summary>Gives a file of the folder another name, in place of the one that has it.</summary>
    public void Move(string filename, string target) => Guard("Move", filename, () =>
    {
        AtomicFile.Replace(Resolve(Config.ConvertExtension(target)), Resolve(Config.ConvertExtension(filename)));
        return true;
    });

    /// <summary>Deletes the file, or with a name that ends in "/" the folder with all that it holds.</summary>
    public void Delete(string filename)
    {
        string name = Config.ConvertExtension(filename);
        if (media_ == MEDIA_HEAP)
        {
            int i = heapName_.IndexOf(name);
            if (i < 0)
                return;
            heapName_.RemoveAt(i);
            heapData_.RemoveAt(i);
        }
        else if (HasFolder)
            Guard("Delete", name, () =>
            {
                string path = Resolve(name);
                if (!IsFolderName(name))
                {
                    if (File.Exists(path))
                        File.Delete(path);
                }
                else if (Directory.Exists(path))
                    Directory.Delete(path, recursive: true);
                return true;
            });
    }

    /// <summary>Bytes, or -1 when there is no such file.</summary>
    public int GetSize(string filename)
    {
        string name = Config.ConvertExtension(filename);
        return media_ switch
        {
            MEDIA_HEAP => heapName_.IndexOf(name) is var i and >= 0 ? heapData_[i].Length : -1,
            MEDIA_RESOURCE => AssetReader.GetData(name)?.Length ?? -1,
            _ when HasFolder => Guard("GetSize", name, () => new FileInfo(Resolve(name)) is { Exists: true } file ? (int)file.Length : -1),
            _ => -1,
        };
    }

    /// <summary>Every file below the folder, as a path relative to it. Null for a medium that has no list.</summary>
    public string[]? GetFiles()
    {
        if (media_ == MEDIA_HEAP)
            return [.. heapName_];
        if (!HasFolder)
            return null;
        return Guard("GetFiles", null, () =>
        {
            string folder = FolderPath;
            if (!Directory.Exists(folder))
                return [];
            var names = new List<string>();
            foreach (string path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
                if (!AtomicFile.IsTemporary(path))
                    names.Add(NameIn(folder, path));
            names.Sort(StringComparer.Ordinal);
            return names.ToArray();
        });
    }

    /// <summary>The name of a file that was listed in a folder, with slashes on every system.</summary>
    internal static string NameIn(string folder, string path) => path[folder.Length..].TrimStart('\\', '/').Replace('\\', '/');

    public void Close() => folder_ = null;

    /// <summary>Whether a name keeps to the eight characters and three of the extension that older phones take.</summary>
    public static bool _filenameCheck(string filename)
    {
        int dot = filename.LastIndexOf('.');
        return dot < 0
            ? filename.Length is > 0 and <= FILENAME_MAX
            : dot is > 0 and <= FILENAME_MAX && filename.Length - dot - 1 <= FILEEXT_MAX;
    }

    internal static void ClearHeap()
    {
        heapName_.Clear();
        heapData_.Clear();
    }

    bool HasFolder => media_ is MEDIA_DATAFOLDER or MEDIA_RECORDSTORE && folder_ != null;

    string FolderPath => Path.GetFullPath(folder_!.TrimEnd('/'));

    static bool IsFolderName(string name) => name.EndsWith('/');

    static bool IsAbsolute(string name) => name.Contains(':') || Path.IsPathRooted(name);

    /// <summary>Names also come from downloads: a relative one must stay below the folder.</summary>
    string Resolve(string name)
    {
        if (Path.IsPathRooted(name))
            return name;
        // Elsewhere a drive's letter begins a file's name, which would lie in the folder that the program was started from.
        if (IsAbsolute(name))
            throw new IOException($"\"{name}\" is no path of this system");
        string folder = FolderPath;
        string path = Path.GetFullPath(Path.Combine(folder, name));
        if (!path.TrimEnd(Path.DirectorySeparatorChar).StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal))
            throw new IOException($"\"{name}\" leads out of the folder");
        return path;
    }

    /// <summary>Whether the disk had no room, at whatever depth the error lies.</summary>
    public static bool IsDiskFull(Exception? error)
    {
        for (; error != null; error = error.InnerException)
            if (error is IOException && full_.Contains(error.HResult))
                return true;
        return false;
    }

    /// <summary>Whether the system denied access to a file, at whatever depth the error lies.</summary>
    public static bool IsDenied(Exception? error)
    {
        for (; error != null; error = error.InnerException)
            if (error is NotPermitException)
                return true;
        return false;
    }

    static T Guard<T>(string operation, string? name, Func<T> action)
    {
        try
        {
            return action();
        }
        catch (UnauthorizedAccessException e)
        {
            string message = name == null ? $"{e.Message}/{operation}" : $"{e.Message}/{operation}:{name}";
            throw new NotPermitException(NotPermitException.PermissionType.Storage, message, e);
        }
    }
}
