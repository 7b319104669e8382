namespace Desktop;

/// <summary>Held on the data folder while the program runs: two games on one would write over each other's town.</summary>
sealed class DataLock : IDisposable
{
    /// <summary>"Used by another process" on Windows, on Linux and on macOS.</summary>
    static readonly int[] taken_ = [unchecked((int)0x80070020), 11, 35];

    readonly FileStream file_;

    public DataLock(Machine machine)
    {
        bool isJapanese = machine.Locale.StartsWith("ja", StringComparison.Ordinal);
        try
        {
            Directory.CreateDirectory(machine.DataFolder);
            file_ = new(Path.Combine(machine.DataFolder, "running.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException e) when (taken_.Contains(e.HResult))
        {
            throw new HostException(isJapanese ? "ゲームはもう開いています。" : "The game is open already.");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new HostException($"{(isJapanese ? "セーブ用のフォルダが使えません。" : "The folder for saved towns can't be used.")}\n{e.Message}");
        }
    }

    public void Dispose() => file_.Dispose();
}
