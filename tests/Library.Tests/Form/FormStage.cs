/*
 * Runs a form stack without a window, one frame at a time. The constructor resets the shared
 * statics, then installs a StageApplication whose update and draw callbacks go to Forms. Frame()
 * drives one update and one repaint and returns what the ScriptedForm instances wrote into the
 * shared Calls list meanwhile. Dispose resets the same statics and puts back the earlier form
 * manager, so a stage has to be disposed before the next one is built.
 */
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests;

/// <summary>An application without a window that runs a form stack, and forms that write down what happens to them.</summary>
sealed class FormStage : IDisposable
{
    /// <summary>
    /// Initializers run in the order of the text, so this reads the static before Forms is built
    /// below; Dispose writes it back.
    /// </summary>
    readonly FormManagerBase? before_ = FormManagerBase.instance_;
    readonly IApplicationRoot root_;

    public FormStage()
    {
        JThread.ResetForTests();
        Canvas.ResetForTests();
        App = new(this);
        root_ = App;
        IApplication.Init(App);
        IApplication.TerminateCheckEnable = false;
        root_.Awake();
        root_.Start();
    }

    public TestHost Host { get; } = new();
    public StageApplication App { get; }
    public FormManagerBase Forms { get; } = new() { tagFps_ = 20 };
    public List<string> Calls { get; } = [];

    public ScriptedForm Add(string name) => new(name, Calls);

    /// <summary>One frame: an update and a picture.</summary>
    public string Frame()
    {
        // Cleared first, so the result holds the calls of this frame alone, as name.call entries
        // with spaces between them.
        Calls.Clear();
        root_.Update();
        root_.OnGUI(GuiEventKind.Repaint);
        return string.Join(' ', Calls);
    }

    public void Pause(bool paused) => root_.OnApplicationPause(paused);

    public void Dispose()
    {
        JThread.ResetForTests();
        IApplication.ResetForTests();
        Canvas.ResetForTests();
        FormManagerBase.instance_ = before_;
        Host.Dispose();
    }

    public sealed class StageApplication(FormStage stage) : IApplication
    {
        public Exception? Failure { get; private set; }

        public override FormManagerBase GetFormManager() => stage.Forms;
        protected override void OnDraw() => stage.Forms.OnDraw();

        protected override void OnUpdate()
        {
            // Holds the exception of the latest update only. Since it is caught here, the frame
            // still goes on to its repaint, and a test has to look at Failure itself.
            Failure = null;
            try
            {
                stage.Forms.Execute();
            }
            catch (Exception e)
            {
                Failure = e;
            }
        }
    }
}

sealed class ScriptedForm(string name, List<string> calls) : FormBase
{
    public Func<bool>? OnInit { get; set; }
    public Func<bool>? OnUpdate { get; set; }
    public Func<bool>? OnFinish { get; set; }
    public bool TakesBackKey { get; set; }

    public override bool Init() => Note("init", OnInit);
    public override bool Update() => Note("update", OnUpdate);
    public override bool Resume() => Note("resume", null);
    public override bool Finish() => Note("finish", OnFinish);
    public override void Suspend() => Note("suspend", null);
    public override void Draw(Graphics g) => Note("draw", null);
    public override bool ProcessBackKey() => TakesBackKey;
    /// <summary>
    /// Note returns true when it has no action, so this answers false for each event and merely
    /// records its type.
    /// </summary>
    public override bool ProcessEvent(AppEvent evt) => !Note(evt.Type.ToString(), null);
    public override string ToString() => name;

    /// <summary>
    /// Writes the entry before the action runs, so a script that throws still leaves its trace. The
    /// action runs outside the lock, and without one the answer is true.
    /// </summary>
    bool Note(string call, Func<bool>? action)
    {
        lock (calls)
            calls.Add($"{name}.{call}");
        return action?.Invoke() ?? true;
    }
}
