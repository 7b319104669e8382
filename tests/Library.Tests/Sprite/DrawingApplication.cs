/*
 * Drives an application one frame per Run call: the constructor resets JThread, passes itself to
 * Init and then wakes and starts it, Run goes from update through to a repaint event that invokes
 * DrawAction, and Dispose resets the state shared between tests.
 */
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests.Sprite;

/// <summary>An application whose frames run one by one and draw what the test says.</summary>
sealed class DrawingApplication : IApplication, IDisposable
{
    readonly IApplicationRoot root_;

    public DrawingApplication()
    {
        JThread.ResetForTests();
        Init(this);
        TerminateCheckEnable = false;
        root_ = this;
        root_.Awake();
        root_.Start();
    }

    public Action? DrawAction { get; set; }

    public void Run()
    {
        root_.Update();
        root_.LateUpdate();
        root_.OnPreRender();
        root_.OnGUI(GuiEventKind.Repaint);
    }

    public void Dispose()
    {
        JThread.ResetForTests();
        ResetForTests();
    }

    protected override void OnUpdate() { }
    protected override void OnDraw() => DrawAction?.Invoke();
}
