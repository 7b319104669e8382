namespace Desktop;

/// <summary>A few threads that share the parts of a large task with the caller, and sleep in between. They are started when first needed.</summary>
sealed class Helpers : IDisposable
{
    const int Most = 3;

    readonly Semaphore calls_ = new(0, int.MaxValue), answers_ = new(0, int.MaxValue);
    Thread[]? threads_;
    Action<int>? work_;
    int next_, count_;
    Exception? failure_;

    /// <summary>Calls the work with each number below <paramref name="count"/>, and returns when all is done.</summary>
    public void Run(int count, Action<int> work)
    {
        threads_ ??= Start();
        int woken = Math.Min(threads_.Length, count - 1);
        (work_, next_, count_, failure_) = (work, 0, count, null);
        if (woken > 0)
            calls_.Release(woken);
        Work();
        // Whoever is not awake by now may sleep on.
        while (woken > 0 && calls_.WaitOne(0))
            woken--;
        for (; woken > 0; woken--)
            answers_.WaitOne();
        work_ = null;
        if (failure_ != null)
            throw new InvalidOperationException("A part of a picture could not be drawn.", failure_);
    }

    Thread[] Start()
    {
        var threads = new Thread[Math.Min(Environment.ProcessorCount - 1, Most)];
        for (int i = 0; i < threads.Length; i++)
        {
            threads[i] = new(Help) { IsBackground = true, Name = "Painter" };
            threads[i].Start();
        }
        return threads;
    }

    void Help()
    {
        while (calls_.WaitOne() && work_ != null)
        {
            Work();
            answers_.Release();
        }
    }

    void Work()
    {
        try
        {
            for (int part; (part = Interlocked.Increment(ref next_) - 1) < count_;)
                work_!(part);
        }
        catch (Exception e)
        {
            failure_ = e;
        }
    }

    /// <summary>Nothing may be running.</summary>
    public void Dispose()
    {
        if (threads_ is { Length: > 0 and var count })
            calls_.Release(count);
    }
}
