namespace Desktop;

/// <summary>Held while the program runs: two games on one data folder would write over each other's town.</summary>
sealed class DataLock : IDisposable
{
    /// <summary>"Used by another process" on Windows, on Linux and on macOS.</summary>
    static readonly int[] taken_ = [unchecked((int)0x80070020), 11, 35];

    readonly FileStream file_;

    public DataLock(Machine machine)
    {
        try
        {
            file_ = new(Path.Combine(machine.DataFolder, "running.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException e) when (taken_.Contains(e.HResult))
        {
            throw new HostException(machine.Locale.StartsWith("ja", StringComparison.Ordinal) ? "ゲームはもう開いています。" : "The game is open already.");
        }
    }

    public void Dispose() => file_.Dispose();
}
