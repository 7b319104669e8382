namespace VeltaLibrary;

public abstract partial class IApplication
{
    /// <summary>A task that answers something.</summary>
    public delegate object? UIMethod();

    /// <summary>True when the wait is over.</summary>
    public delegate bool WaitMethod();

    internal readonly Queue<MethodTask> uiMethodTasks_ = new();
    internal readonly Queue<MethodTask> updateMethodTasks_ = new();
    readonly Lock lockUITask_ = new();
    volatile bool isWaiting_;

    public bool IsWaiting() => isWaiting_;

    /// <summary>Whether the caller is on the UI thread.</summary>
    public bool CheckUiThread() => uiThread_ == Thread.CurrentThread;

    Thread? uiThread_ = null;

    /// <summary>Runs the task on the UI thread: at once when the caller is on it, else at its next drain.</summary>
    /// <returns>The task's result when it ran at once or was waited for.</returns>
    public object? RunOnUiThread(UIMethod task, bool wait) => throw new NotImplementedException();

    /// <inheritdoc cref="RunOnUiThread(UIMethod, bool)"/>
    public void RunOnUiThread(Action task, bool wait) => throw new NotImplementedException();

    /// <summary>Runs the task inside the update step. UI thread only.</summary>
    /// <returns>False when it was queued for the next step.</returns>
    public bool RunOnUpdate(Action task) => throw new NotImplementedException();

    public int ExecuteUIMethods() => throw new NotImplementedException();

    public int ExecuteUpdateMethods() => throw new NotImplementedException();

    /// <summary>Lets time pass on the calling thread while the surface layout stays up to date.</summary>
    public static void Sleep(int ms) => throw new NotImplementedException();

    /// <summary>Polls the test until it answers true or the time-out (none below 1) passes; queued UI tasks run meanwhile.</summary>
    public bool Wait(WaitMethod test, long interval, long timeout)
    {
        isWaiting_ = false;
        throw new NotImplementedException();
    }
}
