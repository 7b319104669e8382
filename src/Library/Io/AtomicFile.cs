namespace VeltaLibrary;

/// <summary>Replaces whole files so that a crash or a full disk leaves the old content or the new one, never a part.</summary>
public static class AtomicFile
{
    /// <summary>Begins with no digit: record files are recognised by their number.</summary>
    const string TemporaryPrefix = "~writing.";

    public static bool IsTemporary(string path) => Path.GetFileName(path).StartsWith(TemporaryPrefix, StringComparison.Ordinal);

    public static void Write(string path, byte[]? data) => Write(path, [(Memory<byte>)data]);

    public static void Write(string path, Memory<byte>[] pieces)
    {
        string temporary = Path.Combine(Path.GetDirectoryName(path) ?? "", TemporaryPrefix + Path.GetFileName(path));
        try
        {
            using (var file = new FileStream(temporary, FileMode.Create, FileAccess.Write, FileShare.None, 0))
            {
                foreach (var piece in pieces)
                    file.Write(piece.Span);
                // An empty file has nothing that could be lost.
                file.Flush(flushToDisk: file.Length > 0);
            }
            Replace(path, temporary);
        }
        catch
        {
            TryDelete(temporary);
            throw;
        }
    }

    /// <summary>Gives a finished file its name, in place of the one that has it.</summary>
    public static void Replace(string path, string finished)
    {
        const int tries = 20, pause = 50;
        for (int i = 1; ; i++)
            try
            {
                File.Move(finished, path, overwrite: true);
                return;
            }
            catch (Exception e) when (OperatingSystem.IsWindows() && i < tries && e is IOException or UnauthorizedAccessException)
            {
                // Virus scanners and backups open each new file for a moment, and Windows replaces no open file.
                Thread.Sleep(pause);
            }
    }

    static void TryDelete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next write replaces what is left; the first error is the one to report.
        }
    }
}
