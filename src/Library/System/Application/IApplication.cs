namespace VeltaLibrary;

/// <summary>The root object of the application: the host drives it, every frame of the system enters through it.</summary>
public abstract partial class IApplication : IApplicationRoot
{
    static IApplication? instance_;

    /// <summary>While set, sprite animations and text layouts advance their frame counters.</summary>
    public static bool commonFramesUpdate_ = true;

    /// <summary>Whether an empty form stack ends the application.</summary>
    public static bool TerminateCheckEnable { get; set; } = true;

    /// <summary>An input method is composing text.</summary>
    public static bool ImeComposition { get; set; }

    public static void Init(IApplication? app) => instance_ = app;

    public static IApplication GetCurrentApp() => instance_!;

    protected virtual void OnAwake() { }
    protected virtual void OnCreate() { }
    protected virtual void OnStart() { }
    protected virtual void OnRestart() { }
    protected virtual void OnStop() { }
    protected virtual void OnResume() { }
    protected virtual void OnSuspend() { }
    protected abstract void OnUpdate();
    protected abstract void OnDraw();
    protected virtual void OnRender() { }
    protected virtual void OnDestroy() { }
}
