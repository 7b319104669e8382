namespace VeltaLibrary;

// Files by path, and pictures for the player. Without a phone's shared storage these stand in folders beside the saves.
public static partial class VeltaPlugin
{
    static string PictureFolder => Path.Combine(GameHost.Current.Machine.DataFolder, "sd");
    static string CaptureFolder => Path.Combine(GameHost.Current.Machine.DataFolder, "tmp", "capture");

    public static bool FileExists(string path) => File.Exists(path);
    public static byte[]? ReadFile(string path) => File.Exists(path) ? File.ReadAllBytes(path) : null;

    /// <summary>Keeps a picture for the player.</summary>
    /// <param name="fileName">"{date}" in it becomes the time; a name without a dot is only the extension.</param>
    /// <param name="savedName">The file that was written.</param>
    public static bool SaveToSd(string fileName, byte[] data, out string? savedName) => SaveTo(PictureFolder, fileName, data, out savedName);

    /// <inheritdoc cref="SaveToSd"/>
    public static bool SaveToTmpCaptureDirectory(string fileName, byte[] data, out string? savedName) =>
        SaveTo(CaptureFolder, fileName, data, out savedName);

    static bool SaveTo(string folder, string fileName, byte[] data, out string? savedName)
    {
        savedName = null;
        string path = Path.Combine(folder, StampName(fileName, JCalendar.GetInstance()));
        try
        {
            Directory.CreateDirectory(folder);
            AtomicFile.Write(path, data);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Info(e);
            return false;
        }
        savedName = path;
        return true;
    }

    internal static string StampName(string fileName, JCalendar now)
    {
        string stamp = $"{now.Get(JCalendar.YEAR):D4}{now.Get(JCalendar.MONTH) + 1:D2}{now.Get(JCalendar.DATE):D2}"
            + $"-{now.Get(JCalendar.HOUR_OF_DAY):D2}{now.Get(JCalendar.MINUTE):D2}{now.Get(JCalendar.SECOND):D2}";
        return (fileName.Contains('.') ? fileName : stamp + "." + fileName).Replace("{date}", stamp);
    }

    public static void DeleteTmpCaptureDirectory()
    {
        if (Directory.Exists(CaptureFolder))
            Directory.Delete(CaptureFolder, true);
    }

    public static bool ExistsSaveDirectory(string name) => Directory.Exists(Path.Combine(GameHost.Current.Machine.DataFolder, name));

    /// <summary>
    /// Replaces the target by a copy of the source; nothing happens without one. The old target goes only when the copy is whole,
    /// and neither folder may lie in the other.
    /// </summary>
    public static void CopyDirectory(string source, string target)
    {
        if (!Directory.Exists(source))
            return;
        string from = Path.TrimEndingDirectorySeparator(Path.GetFullPath(source)), to = Path.TrimEndingDirectorySeparator(Path.GetFullPath(target));
        if (IsWithin(from, to) || IsWithin(to, from))
            throw new ArgumentException($"{source} can't be copied to {target}: one holds the other.");
        string copy = to + ".new", old = to + ".old";
        foreach (string rest in (string[])[copy, old])
            if (Directory.Exists(rest))
                Directory.Delete(rest, true);
        IApplication.CopyDirectory(from, copy);
        if (Directory.Exists(to))
            Directory.Move(to, old);
        Directory.Move(copy, to);
        if (Directory.Exists(old))
            Directory.Delete(old, true);
    }

    static bool IsWithin(string path, string folder) =>
        path == folder || path.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal);
}
