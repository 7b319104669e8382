using System.Reflection;

namespace VeltaLibrary;

/// <summary>The root object of the application: the host drives it, every frame of the system enters through it.</summary>
public abstract partial class IApplication : IApplicationRoot
{
    static IApplication? instance_;
    static string? platform_;
    static Assembly? entryAssembly_;
    static Exception? bootError_;

    /// <summary>While set, sprite animations and text layouts advance their frame counters.</summary>
    public static bool commonFramesUpdate_ = true;

    JThread? uiThread_;
    bool created_;
    string? dataPath_;
    bool visible_;
    bool termination_;
    bool isFocus_;
    bool isPause_;
    readonly Handler handler_ = new();
    CommonControl commonControl_ = new();

    /// <summary>Whether an empty form stack ends the application.</summary>
    public static bool TerminateCheckEnable { get; set; } = true;

    /// <summary>An input method is composing text.</summary>
    public static bool ImeComposition { get; set; }

    public static void Init(IApplication? app) => instance_ = app;

    /// <summary>The application; null before one is created, as in the tests of single parts.</summary>
    public static IApplication GetCurrentApp() => instance_!;

    /// <summary>The assembly in which the game's classes are found by name.</summary>
    public static Assembly? GetEntryAssembly() => entryAssembly_;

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
    public virtual FormManagerBase? GetFormManager() => FormManagerBase.instance_;

    internal static void ResetForTests()
    {
        instance_ = null;
        bootError_ = null;
        commonFramesUpdate_ = TerminateCheckEnable = readyAd_ = true;
        ImeComposition = screenLimit_ = false;
        mouseCursor_ = Point.Null;
        Canvas.ResetForTests();
    }
}
