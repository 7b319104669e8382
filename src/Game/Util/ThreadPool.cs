using System.Collections.Concurrent;

namespace Town;

/// <summary>One background worker with a queue: loads run one after another, off the main thread.</summary>
public static class ThreadPool
{
    static readonly BlockingCollection<(WaitCallback Callback, object? State)> queue_ = [];

    static ThreadPool() => new Thread(Run) { Name = "Resource loads", IsBackground = true }.Start();

    public static bool QueueThread(WaitCallback callback, object? state)
    {
        queue_.Add((callback, state));
        return true;
    }

    static void Run()
    {
        foreach (var (callback, state) in queue_.GetConsumingEnumerable())
        {
            try
            {
                callback(state);
            }
            catch (Exception e)
            {
                // The loads behind it still have to run.
                Log.Info(e);
            }
        }
    }
}
