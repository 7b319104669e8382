namespace VeltaLibrary;

// For a game that asks while it runs: this one does so on the worker that starts it.
public static partial class AnalyticsSender
{
    /// <param name="method">Hears whether nothing waits any more; null when nobody asks.</param>
    public static void RetrySendInstallReferrerAsync(Action<bool>? method) => new JThread(() =>
    {
        bool isDone = RetrySendInstallReferrer();
        method?.Invoke(isDone);
    }).Start();
}
