namespace VeltaLibrary;

public abstract partial class IApplication
{
    /// <summary>Fired at the end of each update step. Handlers may come and go on any thread.</summary>
    public event EventHandler? Updated;

    /// <summary>Adds the handler unless the same method of the same object is there already.</summary>
    public void AddUpdatedEvent(EventHandler handler)
    {
        if (Updated?.GetInvocationList().Contains(handler) != true)
            Updated += handler;
    }

    public void RemoveUpdatedEvent(EventHandler handler) => Updated -= handler;

    /// <summary>Asks for a render resolution in percent of the screen.</summary>
    public void SetResolutionScaleRatio(float percent) => throw new NotImplementedException();

    public void UpdateResolution() => throw new NotImplementedException();
    public float GetResolutionScaleRatio() => throw new NotImplementedException();
    public float GetHalfResolutionScaleRatio() => throw new NotImplementedException();

    void IApplicationRoot.Awake() => throw new NotImplementedException();
    void IApplicationRoot.Start() => throw new NotImplementedException();
    void IApplicationRoot.Update() => throw new NotImplementedException();
    void IApplicationRoot.LateUpdate() => throw new NotImplementedException();
    void IApplicationRoot.OnPreRender() => throw new NotImplementedException();
    void IApplicationRoot.OnGUI(GuiEventKind kind) => throw new NotImplementedException();
    void IApplicationRoot.OnApplicationPause(bool paused) => throw new NotImplementedException();
    void IApplicationRoot.OnApplicationFocus(bool focused) => throw new NotImplementedException();
    void IApplicationRoot.OnApplicationQuit() => throw new NotImplementedException();
}
