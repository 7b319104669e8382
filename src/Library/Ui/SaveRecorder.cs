namespace VeltaLibrary;

/// <summary>
/// Writes the saves. The game's state derives from it and says what is saved; this class decides when and on which thread, and keeps saves from
/// overlapping each other and the frame loop.
/// </summary>
public abstract partial class SaveRecorder : SaveRecorderBase
{
    public delegate void PreSaveMethod();
    public delegate void PrePackMethod();

    /// <summary>Writes the content of one binary slot of the save. The save's other values stay as they are.</summary>
    public delegate void PackMethod(int id, ByteArrayOutputStream slot);

    /// <summary>Takes the whole save, to be written. The stream is its own from now on.</summary>
    public delegate void PostSaveMethod(ByteArrayOutputStream save);

    const int ManualSave = 0;
    const int AutomaticSave = 1;

    protected readonly bool existAutoSave_;
    protected readonly long[] lastSaveTime_ = new long[2];

    /// <summary>Saves put off to the end of the frame: a manual one, an automatic one.</summary>
    readonly bool[] saveReserve_ = new bool[2];

    readonly object SaveGame_lock = new();

    /// <summary>Held while a save is written.</summary>
    public object SaveLock => SaveGame_lock;

    readonly object lockState_ = new();
    Thread? lockThread_;
    int lockThreadCount_;

    protected SaveRecorder(bool existAutoSave) => existAutoSave_ = existAutoSave;

    /// <summary>Writes the save of the game.</summary>
    protected abstract void OnSaveGame(bool auto);

    /// <summary>Writes the system save.</summary>
    protected abstract void OnSaveSystem();

    protected virtual void PreSaveGame() { }
    protected virtual void PostSaveGame() { }

    /// <summary>Saves the game on the UI thread and waits for it; without <paramref name="immediate"/> at the end of the frame.</summary>
    public void SaveGame(bool auto, bool immediate) => RunOnUiThread(() =>
    {
        lock (SaveGame_lock)
        {
            if (!immediate)
            {
                saveReserve_[auto ? AutomaticSave : ManualSave] = true;
                return;
            }
            Lock();
            try
            {
                if (!auto)
                    CancelAutoSave();
                VeltaBase.GetInstance().OnSaveGameBegin();
                PreSaveGame();
                OnSaveGame(auto);
                PostSaveGame();
                VeltaBase.GetInstance().OnSaveGameEnd();
            }
            finally
            {
                Unlock(false);
            }
        }
        IApplication.GetCurrentApp()?.StartAsyncConnectThread();
    });

    public void SaveSystem() => RunOnUiThread(() =>
    {
        lock (SaveGame_lock)
            OnSaveSystem();
    });

    /// <summary>Waits while another thread holds the lock. The same thread may take it again.</summary>
    public override void Lock()
    {
        // The holder may need the UI thread: there, the wait runs its tasks.
        if (!TryLock())
            JThread.WaitUntil(TryLock);
    }

    bool TryLock()
    {
        lock (lockState_)
        {
            if (lockThreadCount_ > 0 && lockThread_ != Thread.CurrentThread)
                return false;
            lockThread_ = Thread.CurrentThread;
            lockThreadCount_++;
            return true;
        }
    }

    public void Unlock() => Unlock(false);

    /// <summary>Gives the lock back; forced, whoever holds it, and runs the saves that were put off.</summary>
    public override void Unlock(bool forced)
    {
        lock (lockState_)
        {
            lockThreadCount_--;
            if (lockThreadCount_ < 1 || forced)
            {
                lockThreadCount_ = 0;
                lockThread_ = null;
            }
        }
        if (!forced)
            return;
        for (int kind = 0; kind < saveReserve_.Length; kind++)
        {
            if (!saveReserve_[kind])
                continue;
            saveReserve_[kind] = false;
            try
            {
                SaveGame(kind == AutomaticSave, true);
            }
            catch (Exception e)
            {
                Log.Info(e);
            }
        }
    }

    /// <summary>Packs the binary slots of <paramref name="property"/> and hands the whole over; an automatic save does so in the background.</summary>
    protected void SaveGame(bool auto, Property property, PackMethod packMethod, PreSaveMethod? preSaveMethod, PostSaveMethod? postSaveMethod,
        PrePackMethod? prePackMethod, bool log)
    {
        if (auto && IApplication.GetCurrentApp() is { } app && !app.IsTermination())
        {
            StartAutoSave(new AutoSaveRequest(property, packMethod, preSaveMethod, postSaveMethod, prePackMethod, log));
            return;
        }

        CancelAutoSave();
        preSaveMethod?.Invoke();
        prePackMethod?.Invoke();
        using var save = new ByteArrayOutputStream();
        property.ToByteArray(save, packMethod.Invoke);
        postSaveMethod?.Invoke(save);
    }

    /// <summary>Without an application (in a simulation or a test) the caller's thread is the only one there is.</summary>
    static void RunOnUiThread(Action task)
    {
        if (IApplication.GetCurrentApp() is { } app)
            app.RunOnUiThread(task, true);
        else
            task();
    }
}
