/*
 * Checks the thread wrapper, the copying and creation of arrays, and the library's exceptions.
 * JThread keeps its wrapper cache, its abort flag and its UI thread binding in static state, so
 * the tests that depend on these call ResetForTests first, and Dispose calls it again after each
 * test. Where real threads are used, events and joins set the order, so that no test relies on
 * lucky timing.
 */
using VeltaLibrary;

namespace Library.Tests.Base;

public sealed class ThreadTests : IDisposable
{
    /// <summary>
    /// The runner builds a new instance for each test, so this runs between tests and keeps one
    /// test's static state from the next.
    /// </summary>
    public void Dispose() => JThread.ResetForTests();

    [Fact]
    public void Wrappers_of_one_thread_are_equal()
    {
        JThread.ResetForTests();
        JThread mine = JThread.CurrentThread();
        Assert.Same(mine, JThread.CurrentThread());
        Assert.True(JThread.IsCurrentThread(mine));
        Assert.False(JThread.IsCurrentThread(null));
        Assert.True(mine.Equals(Thread.CurrentThread));
        Assert.True(mine != null);
        // Wrappers compare by the thread or work they stand for: one around a delegate differs
        // from the current thread's, while two empty ones are equal.
        Assert.True(mine != new JThread(() => { }));
        Assert.True(new JThread() == new JThread());
    }

    /// <summary>
    /// Each thread is joined before the next starts, so all seven wrappers belong to ended threads.
    /// The eighth request finds the cache full and drops them, which leaves the caller's wrapper
    /// alone.
    /// </summary>
    [Fact]
    public void Ended_threads_leave_the_cache_when_it_is_full()
    {
        JThread.ResetForTests();
        for (int i = 0; i < 7; i++)
        {
            var thread = new Thread(() => JThread.CurrentThread());
            thread.Start();
            thread.Join();
        }

        Assert.Equal(7, JThread.CachedWrappers);
        JThread.CurrentThread();
        Assert.Equal(1, JThread.CachedWrappers);
    }

    [Fact]
    public void Closing_ends_a_worker_quietly_at_its_next_sleep()
    {
        JThread.ResetForTests();
        bool reached = false;
        using var started = new ManualResetEventSlim();
        Thread? worker = null;
        var thread = new JThread(() =>
        {
            // Set before the event, so the test thread surely sees it after its wait.
            worker = Thread.CurrentThread;
            started.Set();
            while (true)
                JThread.Sleep(1);
        });
        thread.SetPriority(5);
        Assert.Equal(5, thread.GetPriority());
        thread.Start();
        started.Wait();
        // The worker loops for ever, so the join below returns only if its next Sleep ends it.
        JThread.abort_ = true;
        worker!.Join();
        // Yield must not throw under the flag, whereas Sleep does so even for zero milliseconds.
        JThread.Yield();
        Assert.Throws<JThreadAbortException>(() =>
        {
            JThread.Sleep(0);
            reached = true;
        });
        Assert.False(reached);
    }

    [Fact]
    public void A_wait_on_the_UI_thread_runs_what_workers_ask_of_it()
    {
        JThread.ResetForTests();
        int answered = 0;
        JThread.BindUIThread(() => answered++);
        Assert.True(JThread.IsUIThread);
        // Nothing but the bound callback raises the count, so the wait can succeed only by running
        // that callback itself, three times.
        Assert.True(JThread.WaitUntil(() => answered == 3));
        Assert.False(JThread.WaitUntil(() => false, 0));

        bool workerIsUI = true;
        // The binding belongs to one thread; a worker must not take itself for the UI thread.
        var worker = new Thread(() => workerIsUI = JThread.IsUIThread);
        worker.Start();
        worker.Join();
        Assert.False(workerIsUI);
    }

    [Fact]
    public void A_failing_or_interrupted_worker_does_not_end_the_program()
    {
        // One signal comes from the failing worker and one from the sleeper's finally block. An
        // exception that escaped a plain .NET thread would end the whole test process.
        using var ended = new CountdownEvent(2);
        new JThread(() =>
        {
            ended.Signal();
            throw new InvalidOperationException("A worker of a test fails on purpose.");
        }).Start();
        var sleeper = new JThread(() =>
        {
            try
            {
                // Longer than the 30 seconds the test waits, so only the interrupt can bring the
                // signal in time.
                JThread.Sleep(60_000);
            }
            finally
            {
                ended.Signal();
            }
        });
        sleeper.Start();
        sleeper.Interrupt();
        Assert.True(ended.Wait(30_000));
    }

    [Fact]
    public void Copies_check_everything_first()
    {
        int[] numbers = [1, 2, 3, 4];
        // Source and target overlap. Copying upwards one by one would smear the first element into
        // 1, 1, 1, 1.
        JSystem.Arraycopy(numbers, 0, numbers, 1, 3);
        Assert.Equal([1, 1, 2, 3], numbers);
        Assert.Throws<ArgumentNullException>(() => JSystem.Arraycopy(numbers, 0, null!, 0, 1));
        // 2 + 3 goes beyond the four elements, so the range is refused before anything is copied.
        Assert.Throws<ArgumentOutOfRangeException>(() => JSystem.Arraycopy(numbers, 2, numbers, 0, 3));
        Assert.Throws<ArgumentOutOfRangeException>(() => JSystem.Arraycopy(numbers, -1, numbers, 0, 1));
        // Array.Copy would widen int to long; this one demands matching element types.
        Assert.Throws<ArrayTypeMismatchException>(() => JSystem.Arraycopy(numbers, 0, new long[4], 0, 4));
    }

    [Fact]
    public void Nested_arrays()
    {
        // The lengths go from the outside in: three rows of four. A missing inner length leaves
        // the rows null, a surplus one is ignored, and no length at all gives null.
        int[][] table = JTool.MakeArray<int[][]>(3, 4)!;
        Assert.Equal([4, 4, 4], table.Select(row => row.Length));
        Assert.All(JTool.MakeArray<int[][]>(2)!, Assert.Null);
        Assert.Equal(3, JTool.MakeArray<int[]>(3, 9)!.Length);
        Assert.Null(JTool.MakeArray<int[][]>());
        Assert.ThrowsAny<ArgumentException>(() => JTool.MakeArray<int[]>(-1));
    }

    [Fact]
    public void Errors_tell_the_player_and_the_log_different_things()
    {
        using var host = new Support.TestHost();
        var cause = new UnauthorizedAccessException("denied");
        var error = new NotPermitException(NotPermitException.PermissionType.Storage, "save.bin", cause);
        // The player's text names the file, while ToString hands the log the cause.
        Assert.EndsWith("<br>save.bin", error.DisplayMessage);
        Assert.Equal(cause.ToString(), error.ToString());
        Assert.IsAssignableFrom<IOException>(new IllegalFileException());
        Assert.Null(new VeltaException("for the player").InnerException);
    }
}
