namespace VeltaLibrary;

public partial class FormManagerBase
{
    /// <summary>Hands an event of the application to the forms.</summary>
    public static void ProcessEvent(AppEventType type, params object[] args) =>
        IApplication.GetCurrentApp()?.GetFormManager()?.ProcessEvent(new AppEvent(type, args));

    public void ProcessEvent(AppEvent evt) { }

    public void ProcessBackKey() => ProcessBackKey(true);

    /// <param name="terminate">When no form takes the key, the player is asked whether to quit.</param>
    public void ProcessBackKey(bool terminate) => throw new NotImplementedException();

    /// <summary>Calls one of the form's operations.</summary>
    public virtual bool DoMethod(FormBase form, CallMethodType kind, Graphics? g = null) => true;

    /// <summary>The top form stops for some frames.</summary>
    public virtual void SetWait(int frames) { }

    public virtual bool DoTerminationDialog() => false;
    public virtual void Resume() { }
    public virtual void PreUpdate() { }
    public virtual void Updated() { }
    public virtual void PreDraw() { }
    public virtual void Drawn() { }
    public virtual void OnProcessEvent(AppEvent evt) { }
    public virtual void OnWaitFinished() { }
}
