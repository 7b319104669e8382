using System.Diagnostics;
using System.Runtime.ExceptionServices;

namespace VeltaLibrary;

public abstract partial class IApplication
{
    const int LayoutInterval = 50;
    const int IdleLooks = 20;

    static readonly TimeSpan idleLook_ = TimeSpan.FromMilliseconds(1);

    /// <summary>A task that answers something.</summary>
    public delegate object? UIMethod();

    /// <summary>True when the wait is over.</summary>
    public delegate bool WaitMethod();

    readonly Queue<MethodTask> uiMethodTasks_ = new();
    readonly Queue<MethodTask> updateMethodTasks_ = new();
    readonly Lock lockUITask_ = new();
    volatile bool isWaiting_;

    /// <summary>A worker has had a task done since the last frame's end.</summary>
    bool hasServed_;

    public bool IsWaiting() => isWaiting_;

    /// <summary>Whether the caller is on the UI thread.</summary>
    public bool CheckUiThread()
    {
        // Tools use the library without a running host: then every thread will do.
        if (uiThread_ is null && !GameHost.IsRunning)
            return true;
        if (!created_)
            Log.Info("アプリケーションの初期化が完了していません。MyConfigでstatic変数の初期値に関数を指定してませんか？");
        return JThread.IsCurrentThread(uiThread_);
    }

    /// <summary>Runs the task on the UI thread: at once when the caller is on it, else at its next drain.</summary>
    /// <returns>The task's result when it ran at once or was waited for.</returns>
    public object? RunOnUiThread(UIMethod task, bool wait)
    {
        if (!CheckUiThread())
            return Post(new MethodTask(task), wait);
        try
        {
            return task();
        }
        catch (Exception e)
        {
            LogFailure(nameof(RunOnUiThread), task, e);
            if (wait)
                throw;
            return null;
        }
    }

    /// <inheritdoc cref="RunOnUiThread(UIMethod, bool)"/>
    public void RunOnUiThread(Action task, bool wait)
    {
        if (!CheckUiThread())
        {
            Post(new MethodTask(task), wait);
            return;
        }
        try
        {
            task();
        }
        catch (Exception e) when (!wait)
        {
            LogFailure(nameof(RunOnUiThread), task, e);
        }
    }

    object? Post(MethodTask task, bool wait)
    {
        lock (lockUITask_)
            uiMethodTasks_.Enqueue(task);
        if (!wait)
            return null;
        while (!task.finished)
            JThread.Sleep(1);
        // The same exception object, with the place where it was raised.
        if (task.error != null)
            ExceptionDispatchInfo.Throw(task.error);
        return task.result;
    }

    /// <summary>A worker that has its answer asks again soon, or not for a long time. So only a frame in which one has asked looks after them.</summary>
    void IApplicationRoot.OnIdle(TimeSpan time)
    {
        long start = Stopwatch.GetTimestamp();
        for (int looks = hasServed_ ? IdleLooks : 0; looks > 0 && Stopwatch.GetElapsedTime(start) < time - idleLook_; looks--)
        {
            Thread.Sleep(idleLook_);
            if (ExecuteUIMethods() > 0)
                looks = IdleLooks;
        }
        hasServed_ = false;
    }

    /// <summary>Runs the task inside the update step. UI thread only.</summary>
    /// <returns>False when it was queued for the next step.</returns>
    public bool RunOnUpdate(Action task)
    {
        if (update_)
        {
            task();
            return true;
        }
        updateMethodTasks_.Enqueue(new MethodTask(task));
        return false;
    }

    /// <summary>Runs all queued UI tasks, also those that they queue.</summary>
    /// <returns>How many ran without an error.</returns>
    public int ExecuteUIMethods()
    {
        int count = 0;
        while (true)
        {
            MethodTask? task;
            lock (lockUITask_)
                if (!uiMethodTasks_.TryDequeue(out task))
                    return count;
            try
            {
                task.Run();
                count++;
                hasServed_ = true;
            }
            catch (Exception e)
            {
                LogFailure(nameof(ExecuteUIMethods), task.Method, e);
                task.error = e;
            }
            task.finished = true;
        }
    }

    /// <summary>Runs the tasks of this update step. One that fails ends the step; those behind it follow in the next.</summary>
    public int ExecuteUpdateMethods()
    {
        int count = 0;
        while (updateMethodTasks_.TryDequeue(out var task))
        {
            try
            {
                task.Run();
                count++;
            }
            catch (Exception e)
            {
                LogFailure(nameof(ExecuteUpdateMethods), task.Method, e);
                task.error = e;
                throw;
            }
            finally
            {
                task.finished = true;
            }
        }
        return count;
    }

    /// <summary>Lets time pass on the calling thread while the surface layout stays up to date.</summary>
    public static void Sleep(int ms)
    {
        long start = JSystem.CurrentTimeMillis(), passed;
        while ((passed = JSystem.CurrentTimeMillis() - start) >= 0 && passed <= ms)
        {
            long step = JSystem.CurrentTimeMillis();
            AdjustLayout();
            long rest = step + LayoutInterval - JSystem.CurrentTimeMillis();
            if (rest >= 0)
                SleepQuietly(Math.Min(LayoutInterval, rest));
            JThread.Yield();
        }
    }

    /// <summary>Polls the test until it answers true or the time-out (none below 1) passes; queued UI tasks run meanwhile.</summary>
    public bool Wait(WaitMethod test, long interval, long timeout)
    {
        bool isUIThread = CheckUiThread();
        long start = JSystem.CurrentTimeMillis();
        try
        {
            while (true)
            {
                if (test())
                    return true;
                if (timeout >= 1 && JSystem.CurrentTimeMillis() - start > timeout)
                    return false;
                if (isUIThread)
                {
                    isWaiting_ = true;
                    ExecuteUIMethods();
                    AdjustLayout();
                }
                if (interval >= 1)
                    JThread.Sleep(interval);
            }
        }
        finally
        {
            if (isUIThread)
                isWaiting_ = false;
        }
    }

    static void AdjustLayout()
    {
        try
        {
            Canvas.GetInstance().AdjustSurfaceLayout();
        }
        catch (Exception e)
        {
            Log.Info(e);
        }
    }

    static void SleepQuietly(long ms)
    {
        try
        {
            JThread.Sleep(ms);
        }
        catch (ThreadInterruptedException)
        {
        }
    }

    static void LogFailure(string where, Delegate? task, Exception e)
    {
        if (Config.PRINT)
            Log.Info($"{where}:{task?.Method.DeclaringType?.Name}.{task?.Method.Name}:{e}");
    }
}
