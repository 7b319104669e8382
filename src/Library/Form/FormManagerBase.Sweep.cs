namespace VeltaLibrary;

// Forms start and close between two updates; behind a loading display they do so on a worker.
public partial class FormManagerBase
{
    volatile bool asyncChange_;
    volatile JThread? asyncThread_;
    volatile Exception? asyncException_;
    long asyncBeginTime_;

    public bool CheckInitOrFinish()
    {
        foreach (var form in formStack_)
            if (form.formProcMode_ is MODE_INIT or MODE_FINISH)
                return true;
        return false;
    }

    public void ExecuteInitAndFinish()
    {
        if (asyncThread_ is not null)
            return;
        if (asyncException_ is { } error)
        {
            asyncException_ = null;
            Rethrow(error);
        }
        if (!asyncChange_)
        {
            Sweep();
            return;
        }
        asyncBeginTime_ = 0;
        var thread = new JThread(SweepOnWorker);
        asyncThread_ = thread;
        asyncChange_ = false;
        thread.Start();
    }

    void SweepOnWorker()
    {
        try
        {
            Sweep();
        }
        catch (Exception e)
        {
            asyncException_ = e;
        }
        finally
        {
            asyncThread_ = null;
        }
    }

    /// <summary>First the closing forms from the top down, then the new ones from the bottom up, with those that they push.</summary>
    void Sweep()
    {
        for (int i = Count - 1; i >= 0; i--)
            if (GetForm(i) is { formProcMode_: MODE_FINISH } form)
                Close(form);
        for (int i = 0; i < Count; i++)
        {
            if (GetForm(i) is not { formProcMode_: MODE_INIT } form)
                continue;
            if (Call(form, CallMethodType.Init) && form.formProcMode_ == MODE_INIT)
                form.formProcMode_ = MODE_PREUPDATE;
            ForgetInput();
        }
    }

    void Close(FormBase form)
    {
        bool isClosed = true; // also when it fails: it would fail in every frame to come
        try
        {
            isClosed = Call(form, CallMethodType.Finish);
        }
        finally
        {
            if (isClosed && form.formProcMode_ == MODE_FINISH)
                UiThread.Run(() => Remove(form));
        }
        ForgetInput();
    }

    /// <summary>Drops touches and keys that were meant for the forms before.</summary>
    static void ForgetInput() => UiThread.Run(static () =>
    {
        var canvas = Canvas.GetInstance();
        if (canvas.GetSurfaceManager() is { } surfaces)
            foreach (var surface in surfaces.GetSurfaceList())
                if (surface.IsGameSurface())
                    surface.ClearTouchComponent();
        canvas.ClearKeyBuffer();
    });

    public void StopAsyncThread()
    {
        if (asyncThread_ is not { } thread)
            return;
        try
        {
            thread.Interrupt();
        }
        catch (Exception e)
        {
            asyncException_ = e;
        }
        asyncThread_ = null;
    }
}
