namespace VeltaLibrary;

/// <summary>A thread of the program. Once the program closes, every worker ends at its next <see cref="Sleep"/>.</summary>
public class JThread
{
    public const int NORM_PRIORITY = 0;
    public const int MAX_PRIORITY = 1;
    public const int MIN_PRIORITY = 2;

    /// <summary>Set once when the program closes.</summary>
    public static volatile bool abort_;

    const int KeptWrappers = 6;
    const int LongestWork = 5000;

    static readonly List<JThread> threadBuffer_ = [];
    static volatile Thread? uiThread_;
    static volatile Action? runUITasks_;

    static int running_;

    /// <summary>Workers that wait for further frames.</summary>
    static int waiting_;

    readonly Thread? thread_;
    int priority_;

    public JThread(JRunnable runnable)
        : this(runnable.Run)
    {
    }

    public JThread(Action body)
    {
        thread_ = new Thread(() => RunBody(body)) { IsBackground = true };
    }

    public JThread()
    {
    }

    JThread(Thread thread) => thread_ = thread;

    /// <summary>True on the thread that owns window and drawing. False while none has been named.</summary>
    public static bool IsUIThread => uiThread_ == Thread.CurrentThread;

    /// <summary>Makes the calling thread the UI thread. Waits on it run <paramref name="runUITasks"/>, so that workers who need it go on.</summary>
    public static void BindUIThread(Action runUITasks)
    {
        runUITasks_ = runUITasks;
        uiThread_ = Thread.CurrentThread;
    }

    public static void UnbindUIThread()
    {
        uiThread_ = null;
        runUITasks_ = null;
    }

    /// <summary>
    /// Waits until <paramref name="done"/> holds; false when <paramref name="timeoutMillis"/> passed first (−1: no limit).
    /// On the UI thread it runs the queued UI tasks meanwhile. Never call it with a lock held.
    /// </summary>
    public static bool WaitUntil(Func<bool> done, long timeoutMillis = -1)
    {
        long start = Environment.TickCount64;
        while (!done())
        {
            if (timeoutMillis >= 0 && Environment.TickCount64 - start >= timeoutMillis)
                return false;

            if (IsUIThread)
                runUITasks_?.Invoke();

            Sleep(1);
        }

        return true;
    }

    public void Start()
    {
        if (thread_ is null)
            return;
        Interlocked.Increment(ref running_);
        thread_.Start();
    }

    /// <summary>Waits until the workers are done, but for those that need further frames. UI thread only.</summary>
    internal static void Settle()
    {
        waiting_ = Math.Min(waiting_, Volatile.Read(ref running_));
        if (!WaitUntil(static () => Volatile.Read(ref running_) <= waiting_, LongestWork))
            waiting_ = Volatile.Read(ref running_);
    }

    /// <summary>Wakes the thread from a sleep or wait with an error raised in it, now or at its next one.</summary>
    public void Interrupt() => thread_?.Interrupt();

    public int GetPriority() => priority_;

    public void SetPriority(int newPriority)
    {
        priority_ = newPriority;
        if (thread_ is null)
            return;

        switch (newPriority)
        {
            case NORM_PRIORITY:
                thread_.Priority = ThreadPriority.Normal;
                break;
            case MAX_PRIORITY:
                thread_.Priority = ThreadPriority.Highest;
                break;
            case MIN_PRIORITY:
                thread_.Priority = ThreadPriority.Lowest;
                break;
        }
    }

    /// <summary>Sleeps, then ends a worker when the program is closing; the UI thread goes on. Only the low 32 bits count; a negative time is no pause.</summary>
    public static void Sleep(long millis)
    {
        // The platform takes −1 for "for ever": a time computed a moment too late must not stop its thread.
        Thread.Sleep(Math.Max((int)millis, 0));
        if (abort_ && !IsUIThread)
            throw new JThreadAbortException();
    }

    /// <summary>Gives up the rest of the time slice.</summary>
    public static void Yield() => Thread.Sleep(0);

    /// <summary>The wrapper of the calling thread. Compare wrappers with <c>==</c>: one thread may have several.</summary>
    public static JThread CurrentThread()
    {
        Thread current = Thread.CurrentThread;
        lock (threadBuffer_)
        {
            foreach (JThread known in threadBuffer_)
            {
                if (known.thread_ == current)
                    return known;
            }

            if (threadBuffer_.Count > KeptWrappers)
                threadBuffer_.RemoveAll(known => !IsRunning(known.thread_!));

            var wrapper = new JThread(current);
            threadBuffer_.Add(wrapper);
            return wrapper;
        }
    }

    public static bool IsCurrentThread(JThread? thread) => thread is not null && thread.thread_ == Thread.CurrentThread;

    public static bool operator ==(JThread? a, JThread? b) => a is null || b is null ? a is null && b is null : a.Equals(b);

    public static bool operator !=(JThread? a, JThread? b) => !(a == b);

    public override bool Equals(object? obj) => obj switch
    {
        JThread other => thread_ == other.thread_,
        Thread thread => thread_ == thread,
        _ => false,
    };

    public override int GetHashCode() => thread_?.GetHashCode() ?? 0;

    internal static int CachedWrappers
    {
        get
        {
            lock (threadBuffer_)
                return threadBuffer_.Count;
        }
    }

    internal static void ResetForTests()
    {
        abort_ = false;
        UnbindUIThread();
        lock (threadBuffer_)
            threadBuffer_.Clear();
    }

    static bool IsRunning(Thread thread) => (thread.ThreadState & ~ThreadState.Background) == ThreadState.Running;

    // A worker's error must not take the whole game down with it.
    static void RunBody(Action body)
    {
        try
        {
            body();
        }
        catch (JThreadAbortException)
        {
        }
        catch (ThreadInterruptedException)
        {
        }
        catch (Exception e)
        {
            if (GameHost.IsRunning)
                GameHost.Current.Machine.WriteLog($"A worker thread failed: {e}");
            else
                Console.Error.WriteLine(e);
        }
        finally
        {
            Interlocked.Decrement(ref running_);
        }
    }
}
