namespace VeltaLibrary;

// How saves and other threads get the update loop to stand still. On this side every wait runs the tasks queued for the UI thread.
public partial class FormManagerBase
{
    const int FirstSavePause = 500;
    const int LongestSavePause = 60_000;

    volatile Thread? thread_;

    readonly Lock lockUpdateLock_ = new();
    int lockUpdateCount_;
    long lockUpdateTime_;
    volatile bool updating_;
    volatile bool waitLateUpdate_;

    readonly SemaphoreSlim synchronizeTurn_ = new(1, 1);
    readonly Lock synchronizeLock_ = new();
    bool requestSynchronize_;
    bool synchronizing_;

    long serviceSaveTime_;
    int serviceSavePause_;

    /// <summary>Holds the update loop until <see cref="UnlockUpdate"/>. Returns once the running pass has ended.</summary>
    public void LockUpdate()
    {
        lock (lockUpdateLock_)
            if (lockUpdateCount_++ == 0)
                lockUpdateTime_ = 0;
        if (thread_ == Thread.CurrentThread)
            return;
        try
        {
            while (updating_ && IApplication.GetCurrentApp()?.IsWaiting() != true)
                JThread.Sleep(1);
        }
        catch (Exception)
        {
            UnlockUpdate();
            throw;
        }
    }

    /// <summary>How long the loop waited, in milliseconds.</summary>
    public long UnlockUpdate()
    {
        lock (lockUpdateLock_)
        {
            if (--lockUpdateCount_ > 0)
                return 0;
            lockUpdateCount_ = 0;
            return lockUpdateTime_ == 0 ? 0 : JSystem.CurrentTimeMillis() - lockUpdateTime_;
        }
    }

    /// <summary>Work on the forms outside of a frame's passes, while no save holds the loop; false when one does.</summary>
    public bool TryBeginUpdate() => TryEnterUpdate();

    public void EndUpdate() => updating_ = false;

    void EnterUpdate()
    {
        if (!TryEnterUpdate())
            JThread.WaitUntil(TryEnterUpdate);
    }

    bool TryEnterUpdate()
    {
        lock (lockUpdateLock_)
        {
            if (lockUpdateCount_ == 0)
                return updating_ = true;
            if (lockUpdateTime_ == 0)
                lockUpdateTime_ = JSystem.CurrentTimeMillis();
            return false;
        }
    }

    /// <summary>Waits for the end of a frame's update; false when the UI thread itself waits for something.</summary>
    public bool WaitLateUpdate()
    {
        // Without frames there is nothing to wait for.
        if (thread_ == null || IApplication.GetCurrentApp() is not { } app || app.CheckUiThread())
            return true;
        waitLateUpdate_ = true;
        while (waitLateUpdate_)
        {
            if (app.IsWaiting())
            {
                waitLateUpdate_ = false;
                return false;
            }
            JThread.Sleep(1);
        }
        return true;
    }

    /// <summary>Another thread stops the loop at the end of its pass, until <see cref="EndSynchronize"/>. One at a time.</summary>
    public void BeginSynchronize()
    {
        if (thread_ == null || thread_ == Thread.CurrentThread)
            return;
        synchronizeTurn_.Wait();
        lock (synchronizeLock_)
            requestSynchronize_ = true;
        try
        {
            JThread.WaitUntil(IsParked);
        }
        catch (Exception)
        {
            EndSynchronize();
            throw;
        }
    }

    bool IsParked()
    {
        lock (synchronizeLock_)
            return synchronizing_;
    }

    public void EndSynchronize()
    {
        lock (synchronizeLock_)
        {
            if (!requestSynchronize_)
                return;
            requestSynchronize_ = false;
        }
        synchronizeTurn_.Release();
    }

    void Park()
    {
        if (!TryLeavePark())
            JThread.WaitUntil(TryLeavePark);
    }

    bool TryLeavePark()
    {
        lock (synchronizeLock_)
            return !(synchronizing_ = requestSynchronize_);
    }

    /// <summary>The online service's own save, once asked for. One that fails is tried again later, ever less often.</summary>
    void SaveService()
    {
        var service = VeltaBase.GetInstance();
        if (!service.reserveSaveEnable || service.reserveSave == 0)
            return;
        long now = JSystem.CurrentTimeMillis();
        // A clock that was set back ends the pause, too.
        long passed = now - serviceSaveTime_;
        if (passed >= 0 && passed < serviceSavePause_)
            return;
        int kind = service.reserveSave;
        service.reserveSave = 0;
        try
        {
            if (kind == 1)
                service.Save();
            else
                service.SaveAll();
            serviceSavePause_ = 0;
        }
        catch (Exception e)
        {
            Log.Info(e);
            JSystem.Gc();
            service.reserveSave = Math.Max(service.reserveSave, kind);
            serviceSavePause_ = Math.Clamp(serviceSavePause_ * 2, FirstSavePause, LongestSavePause);
            serviceSaveTime_ = now;
        }
    }
}
