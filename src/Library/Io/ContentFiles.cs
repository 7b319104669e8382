using Microsoft.Win32.SafeHandles;

namespace VeltaLibrary;

/// <summary>
/// The read-only resources by name. Names are asked for in many variants before one exists,
/// so the folder is listed once and a miss costs no access to the disk.
/// </summary>
static class ContentFiles
{
    const string RawExtension = ".bytes";

    static readonly Lock lock_ = new();
    static string? folder_;
    static Dictionary<string, string> paths_ = [];

    /// <summary>The bytes of a resource, or null when there is none of that name. Case does not matter.</summary>
    public static byte[]? Load(string name) => Find(name) is { } path ? File.ReadAllBytes(path) : null;

    /// <summary>Opens a resource as often as it is asked to; null when there is none of that name.</summary>
    public static Func<Stream>? GetOpener(string name) => Find(name) is { } path ? () => File.OpenRead(path) : null;

    /// <summary>Keeps a resource open; null when there is none of that name. A new edition may take the file's place meanwhile.</summary>
    public static SafeFileHandle? Open(string name) => Find(name) is { } path ? File.OpenHandle(path, share: FileShare.Read | FileShare.Delete) : null;

    public static bool Exists(string name) => Find(name) != null;

    /// <summary>Lists the folder anew at the next access.</summary>
    public static void Forget()
    {
        lock (lock_)
            folder_ = null;
    }

    static string? Find(string name)
    {
        var paths = GetPaths();
        if (paths.TryGetValue(name, out string? path) || paths.TryGetValue(name + RawExtension, out path))
            return path;
        int dot = name.LastIndexOf('.');
        if (dot > name.LastIndexOf('/') && dot > 0)
        {
            string bare = name[..dot];
            if (paths.TryGetValue(bare, out path) || paths.TryGetValue(bare + RawExtension, out path))
                return path;
        }
        return null;
    }

    static Dictionary<string, string> GetPaths()
    {
        string folder = GameHost.Current.Machine.ContentFolder;
        lock (lock_)
        {
            if (folder == folder_)
                return paths_;
            var paths = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
            if (Directory.Exists(folder))
                foreach (string path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
                    paths[Storage.NameIn(folder, path)] = path;
            folder_ = folder;
            return paths_ = paths;
        }
    }
}
