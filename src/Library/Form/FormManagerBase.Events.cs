namespace VeltaLibrary;

// What the stack tells its forms, and the hooks of the game's own manager.
public partial class FormManagerBase
{
    bool notifiedExitEvent_;

    /// <summary>Hands an event of the application to the forms.</summary>
    public static void ProcessEvent(AppEventType type, params object[] args) =>
        IApplication.GetCurrentApp()?.GetFormManager()?.ProcessEvent(new AppEvent(type, args));

    /// <summary>From the top down, until a form keeps it. The end is told once.</summary>
    public void ProcessEvent(AppEvent evt)
    {
        if (evt.Type == AppEventType.Exit)
        {
            if (notifiedExitEvent_)
                return;
            notifiedExitEvent_ = true;
        }
        OnProcessEvent(evt);
        for (int i = Count - 1; i >= 0; i--)
            if (GetForm(i) is { } form && form.IsAlive() && form.ProcessEvent(evt))
                return;
    }

    public void ProcessBackKey() => ProcessBackKey(true);

    /// <param name="terminate">When no form takes the key, the player is asked whether to quit.</param>
    public void ProcessBackKey(bool terminate)
    {
        if (WebBox.Top is { } page)
        {
            page.Back();
            return;
        }
        for (int i = Count - 1; i >= 0; i--)
            if (GetForm(i) is { } form && form.IsAlive() && form.ProcessBackKey())
                return;
        if (terminate)
            ShowTerminationDialog();
    }

    /// <summary>Calls one of the form's operations.</summary>
    public virtual bool DoMethod(FormBase form, CallMethodType kind, Graphics? g = null)
    {
        switch (kind)
        {
            case CallMethodType.Init:
                return form.Init();
            case CallMethodType.Update:
                form.updated_ = true;
                using (BeginSample(form, ".Update"))
                    return form.Update();
            case CallMethodType.Draw:
                using (BeginSample(form, ".Draw"))
                    form.Draw(g!);
                return true;
            case CallMethodType.Resume:
                return form.Resume();
            case CallMethodType.Suspend:
                form.Suspend();
                return true;
            case CallMethodType.Finish:
                return form.Finish();
            default:
                return true;
        }
    }

    static Profiler.Controller BeginSample(FormBase form, string operation) =>
        Profiler.Enabled ? Profiler.BeginSample(form.GetTypeName() + operation) : default;

    /// <summary>The top form stops for some frames.</summary>
    public virtual void SetWait(int frames)
    {
        wait_ = frames;
        waitForm_ = Current;
    }

    /// <summary>The program is about to end: the game keeps what must not be lost.</summary>
    /// <param name="mayAsk">Somebody is there who can answer a question.</param>
    public virtual QuitAnswer PrepareToQuit(bool mayAsk) => QuitAnswer.Now;

    public virtual bool DoTerminationDialog()
    {
        var dialog = new Dialog(Dialog.DIALOG_YESNO, TerminationTitle);
        dialog.SetText(TerminationText);
        return dialog.Show() == Dialog.BUTTON_YES;
    }

    public virtual void Resume()
    {
        resume_ = true;
        Canvas.GetInstance().GetSurfaceManager()?.ClearTouchComponent();
        Canvas.GetInstance().ClearKeyBuffer();
    }

    /// <summary>Latches the keys before the forms see them.</summary>
    public virtual void PreUpdate() => Canvas.GetInstance().DecideKeyState();

    public virtual void Updated() { }
    public virtual void PreDraw() { }
    public virtual void Drawn() { }
    public virtual void OnProcessEvent(AppEvent evt) { }
    public virtual void OnWaitFinished() { }
}
