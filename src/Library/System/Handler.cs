namespace VeltaLibrary;

/// <summary>Posts work to the UI thread, at once or after a while, from any thread.</summary>
public class Handler
{
    const int LongestSleep = 1000;

    sealed record PostData(Action Start, long DueTime);

    readonly Lock lock_ = new();
    readonly List<PostData> postQueue_ = [];
    JThread? thread_;

    public bool Post(Action start)
    {
        IApplication.GetCurrentApp().RunOnUiThread(start, false);
        return true;
    }

    /// <summary>Runs the work at the given clock time.</summary>
    public bool PostAtTime(Action start, long uptimeMillis)
    {
        // The thread ends under the same lock under which it finds the queue empty, so no task is left behind.
        lock (lock_)
        {
            postQueue_.Add(new PostData(start, uptimeMillis));
            if (thread_ == null)
            {
                thread_ = new JThread(Run);
                thread_.Start();
            }
        }
        return true;
    }

    public bool PostDelayed(Action start, long delayMillis)
    {
        long now = JSystem.CurrentTimeMillis();
        return PostAtTime(start, delayMillis > long.MaxValue - now ? long.MaxValue : now + delayMillis);
    }

    void Run()
    {
        try
        {
            while (true)
            {
                int wait = LongestSleep;
                foreach (var task in TakeDue(ref wait))
                    Post(task.Start);
                if (wait < 0)
                    return;
                if (wait > 0)
                    JThread.Sleep(wait);
            }
        }
        catch
        {
            lock (lock_)
                thread_ = null;
            throw;
        }
    }

    /// <summary>The tasks whose time has come, and how long the next one has; -1 when none is left and the thread ends.</summary>
    List<PostData> TakeDue(ref int wait)
    {
        lock (lock_)
        {
            long now = JSystem.CurrentTimeMillis();
            var due = postQueue_.FindAll(t => t.DueTime <= now);
            postQueue_.RemoveAll(t => t.DueTime <= now);
            foreach (var task in postQueue_)
                wait = (int)Math.Min(wait, task.DueTime - now);
            if (postQueue_.Count == 0)
            {
                wait = -1;
                thread_ = null;
            }
            return due;
        }
    }
}
