namespace VeltaLibrary;

public partial class FormManagerBase
{
    public enum CallMethodType
    {
        Resume = 3,
        Suspend = 4,
    }

    public bool pause_;
    public bool capturing_;

    /// <summary>Hands an event of the application to the forms.</summary>
    public static void ProcessEvent(AppEventType type, params object[] args) =>
        IApplication.GetCurrentApp()?.GetFormManager()?.ProcessEvent(new AppEvent(type, args));

    public virtual void ProcessEvent(AppEvent appEvent) { }

    /// <summary>Calls one of the form's operations.</summary>
    public virtual void DoMethod(FormBase form, CallMethodType type, params object[] args) { }

    /// <summary>Marks every form as finishing; they leave the stack in later frames.</summary>
    public bool RemoveAllForms()
    {
        foreach (var form in formStack_)
            form.formProcMode_ = MODE_FINISH;
        return true;
    }

    /// <summary>The frame-rate catch-up starts afresh after an interruption.</summary>
    public virtual void Deactivate() { }

    /// <summary>While paused: runs one frame.</summary>
    public virtual void FrameAdvance() { }

    public void Push(FormBase form) => Push(null, form);

    /// <summary>One form is giving way to another.</summary>
    public virtual bool IsFormChanging() => false;
}
