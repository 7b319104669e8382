namespace VeltaLibrary;

public abstract partial class IApplication
{
    const int BrowserQuitFrames = 3;
    const int SaveTimeLimit = 5000;

    bool hasQuit_;
    Func<IApplicationRoot>? next_;

    public bool IsTermination() => termination_;
    public bool Visibe() => visible_;
    public bool HasWindowFocus() => isFocus_;
    public bool Focus() => visible_ && isFocus_;

    /// <summary>Called before something blocks the screen: the frame-rate catch-up starts afresh after it.</summary>
    public void Deactivate() => GetFormManager()?.Deactivate();

    void IApplicationRoot.OnApplicationFocus(bool focused) => Guard(() => ChangeFocus(focused));

    void ChangeFocus(bool focused)
    {
        if (bootError_ != null || Config.NEXA_EDITOR && !focused)
            return;
        isFocus_ = focused;
        if (focused)
        {
            OnRestart();
            visible_ = true;
            VeltaAccount.Resume();
            return;
        }
        visible_ = false;
        Deactivate();
        OnStop();
        SoundPlayer.GetInstance().Suspend();
    }

    void IApplicationRoot.OnApplicationPause(bool paused)
    {
        if (bootError_ != null)
            return;
        isPause_ = paused;
        Guard(paused ? Pause : Resume);
    }

    void Pause()
    {
        NotifyManager.GetInstance()?.DoNotify();
        VeltaPlugin.SetNotificationBackground(true);
        FormManagerBase.ProcessEvent(AppEventType.Hidden);
        CallForms(FormManagerBase.CallMethodType.Suspend);
        Deactivate();
        OnSuspend();
    }

    void Resume()
    {
        NotifyManager.GetInstance()?.DoCancel();
        VeltaPlugin.SetNotificationBackground(false);
        FormManagerBase.ProcessEvent(AppEventType.Resume);
        AnalyticsTracker.DispatchPageView();
        CallForms(FormManagerBase.CallMethodType.Resume);
        OnResume();
        StartAsyncConnectThread();
        ClockTime.UpdateServerTime();
    }

    /// <summary>From the top of the stack down; a form that fails doesn't stop the others.</summary>
    void CallForms(FormManagerBase.CallMethodType type)
    {
        if (GetFormManager() is not { } forms)
            return;
        for (int i = forms.GetFormsNum() - 1; i >= 0; i--)
        {
            try
            {
                if (forms.GetForm(i) is { } form)
                    forms.DoMethod(form, type);
            }
            catch (Exception e)
            {
                Log.Info(e);
            }
        }
    }

    QuitAnswer IApplicationRoot.OnApplicationWantsToQuit(bool mayAsk) =>
        termination_ || bootError_ != null || GetFormManager() is not { } forms ? QuitAnswer.Now : forms.PrepareToQuit(mayAsk);

    /// <summary>Ends this application after the frame.</summary>
    internal void LeaveTo(Func<IApplicationRoot> next) => next_ = next;

    IApplicationRoot? IApplicationRoot.TakeSuccessor()
    {
        if (next_ is not { } next)
            return null;
        next_ = null;
        FormManagerBase.ProcessEvent(AppEventType.Exit);
        OnDestroy();
        WaitForSaves();
        return next();
    }

    void IApplicationRoot.OnApplicationQuit() => Guard(() =>
    {
        NotifyManager.GetInstance()?.DoNotify();
        VeltaPlugin.SetNotificationBackground(true);
        FormManagerBase.ProcessEvent(AppEventType.Exit);
        OnDestroy();
        VeltaPlugin.Finish();
        WaitForSaves();
    });

    /// <summary>Ends the library once; the host goes on until the form stack is empty.</summary>
    public void Terminate()
    {
        if (termination_)
            return;
        termination_ = true;
        // From here on workers end at their next pause: none may do so inside a save.
        WaitForSaves();
        JThread.abort_ = true;
        if (GetFormManager() is { } forms && forms.GetFormsNum() > 0)
            forms.RemoveAllForms();
        FormManagerBase.ProcessEvent(AppEventType.Exit);
        VeltaBase.GetInstance()?.Finish();
        ClockTime.Destroy();
    }

    /// <summary>Quits the host once the form stack is empty, or at once when forced.</summary>
    /// <returns>True when the application is ending now.</returns>
    public bool TerminateCheck(bool force)
    {
        if (!TerminateCheckEnable || !force && GetFormManager() is { } forms && forms.GetFormsNum() > 0 || delayQuitFrames_ >= 1)
            return false;
        Terminate();
        // A browser that has just been opened needs a moment to start.
        if (totalFrames_ == Canvas.lastOpenBrowserFrame_)
            delayQuitFrames_ = BrowserQuitFrames;
        else
            QuitHost();
        return true;
    }

    /// <summary>Shows the exception and ends the application.</summary>
    public void Error(Exception exception)
    {
        if (Config.DEBUG)
            Log.Info(exception);
        GameHost.Current.Machine.WriteLog(exception.ToString());
        if (termination_)
        {
            // The player has read one report. Forms that fail again while they close would hold the program for ever.
            if (TerminateCheckEnable)
                QuitHost();
            return;
        }
        var dialog = new Dialog(Dialog.DIALOG_ERROR, "ｴﾗｰ");
        dialog.SetText(Storage.IsDiskFull(exception) ? Language.LT("空き容量が不足しています。") : exception.ToString());
        if (Config.GUI_DIALOG)
        {
            dialog.Show(_ => Terminate());
            return;
        }
        dialog.ShowSelection();
        Terminate();
    }

    /// <summary>Ends the game. A program may not end itself on consoles: there a screen asks the player to do it.</summary>
    public void Gameover()
    {
        if (Config.Platform is Platforms.NSwitch or Platforms.PS4 || Config.IsXboxConsole())
            GetFormManager()!.Push(new GameoverForm());
        else
            Terminate();
    }

    void QuitHost()
    {
        if (hasQuit_)
            return;
        hasQuit_ = true;
        GameHost.Current.Window.Quit();
    }

    /// <summary>The locks under which the game writes its saves.</summary>
    protected virtual IEnumerable<object> GetSaveLocks() => [];

    /// <summary>Lets a save that is being written come to its end. It may need this thread, so queued tasks run meanwhile.</summary>
    void WaitForSaves()
    {
        foreach (object saveLock in GetSaveLocks())
            Wait(() => IsFree(saveLock), 1, SaveTimeLimit);
    }

    static bool IsFree(object saveLock)
    {
        if (!Monitor.TryEnter(saveLock))
            return false;
        Monitor.Exit(saveLock);
        return true;
    }

    static void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Log.Info(e);
            throw;
        }
    }
}
