using System.Runtime.ExceptionServices;

namespace Town;

// Systems with a thread of their own. Each may make one pass for every step of the town, and makes up for those that it missed.
public sealed partial class SystemManager
{
    /// <summary>How often a waiting worker looks whether the program closes, in milliseconds.</summary>
    const int CloseCheck = 50;

    sealed class ThreadData
    {
        public required JThread Thread;

        /// <summary>The passes that are done.</summary>
        public int TimeIndex;
    }

    readonly List<IAsyncUpdateSystem> asyncUpdateSystems_ = [];
    readonly Dictionary<Type, ThreadData> threadTable_ = [];

    /// <summary>Guards all fields below and the table. Whoever waits for a change of them waits on it.</summary>
    readonly object threadTableLock_ = new();
    int timeIndex_ = 1;
    bool isRunningAsyncUpdate_;
    Exception? threadError_;

    public void StartAsyncUpdate()
    {
        lock (threadTableLock_)
        {
            timeIndex_ = 1;
            isRunningAsyncUpdate_ = true;
            foreach (var system in asyncUpdateSystems_)
            {
                var data = new ThreadData { Thread = new JThread(() => RunAsync(system)) };
                threadTable_.Add(system.GetType(), data);
                data.Thread.Start();
            }
        }
    }

    /// <summary>Returns when no worker is left.</summary>
    public void StopAsyncUpdate()
    {
        lock (threadTableLock_)
        {
            isRunningAsyncUpdate_ = false;
            Monitor.PulseAll(threadTableLock_);
            while (threadTable_.Count > 0)
                Monitor.Wait(threadTableLock_);
        }
    }

    /// <summary>Ends a step of the town. What went wrong on a worker is raised here.</summary>
    void AdvanceAsyncUpdate()
    {
        if (asyncUpdateSystems_.Count == 0)
            return;
        lock (threadTableLock_)
        {
            if (threadError_ != null)
                ExceptionDispatchInfo.Throw(threadError_);
            timeIndex_ = (timeIndex_ + 1) % int.MaxValue;
            Monitor.PulseAll(threadTableLock_);
        }
    }

    void RunAsync(IAsyncUpdateSystem system)
    {
        try
        {
            while (WaitForStep(system.GetType()))
            {
                if (system.NeedsUpdate(0))
                    system.Update(0);
                lock (threadTableLock_)
                {
                    var data = threadTable_[system.GetType()];
                    data.TimeIndex = (data.TimeIndex + 1) % int.MaxValue;
                }
            }
        }
        catch (Exception error)
        {
            lock (threadTableLock_)
                threadError_ = error;
            Log.Error(error);
        }
        finally
        {
            Log.Info(system.GetType().Name + " thread exit.");
            lock (threadTableLock_)
            {
                threadTable_.Remove(system.GetType());
                Monitor.PulseAll(threadTableLock_);
            }
        }
    }

    /// <summary>False when the worker is to end.</summary>
    bool WaitForStep(Type system)
    {
        lock (threadTableLock_)
        {
            while (isRunningAsyncUpdate_ && !JThread.abort_ && threadTable_[system].TimeIndex >= timeIndex_)
                Monitor.Wait(threadTableLock_, CloseCheck);
            return isRunningAsyncUpdate_ && !JThread.abort_;
        }
    }
}
