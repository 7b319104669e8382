namespace Town.Tests;

/// <summary>A town on the form stack, with windows over it that are moved on update by update.</summary>
public sealed class WindowFixture : IDisposable
{
    readonly FormManagerBase? before_ = FormManagerBase.instance_;
    readonly GameFixture fixture_ = new();
    readonly HashSet<MyFormBase> started_ = [];

    public WindowFixture()
    {
        FormManager.ResetForTests();
        Forms = FormManager.GetInstance();
        AppData.formMan_ = Forms;
        Canvas.GetInstance().SetSurfaceManager(null);
        Forms.Push(Town);
        Forms.Execute();
    }

    public AppData Game => fixture_.Game;
    public TestHost Host => fixture_.Host;
    public FormManager Forms { get; }
    public MyFormBase Town { get; } = new Screen(AppData.FORMID_GAME);

    /// <summary>The last form that has not left.</summary>
    public MyFormBase Top => Enumerable.Range(0, Forms.GetFormsNum()).Select(i => (MyFormBase)Forms.GetForm(i)!)
        .Last(static form => form.formProcMode_ != FormManagerBase.MODE_FINISH);

    /// <summary>So many updates of whatever is on top; a form that has just come is started first.</summary>
    public void Run(int updates)
    {
        for (; updates > 0; updates--)
            if (started_.Add(Top))
                Top.Init();
            else
                Top.Update();
    }

    /// <summary>Presses a key for one update.</summary>
    public void Press(int key)
    {
        Canvas.GetInstance().KeyClick(key);
        Canvas.GetInstance().DecideKeyState();
        Run(1);
        Canvas.GetInstance().DecideKeyState();
    }

    /// <summary>On the stack and started.</summary>
    public SubForm Open(SubForm window)
    {
        Forms.Push(window);
        window.Init();
        return window;
    }

    public Probe Open(int type, int wait = 0)
    {
        var probe = new Probe();
        Open(new SubForm(type) { Kind = probe, wait_ = wait });
        return probe;
    }

    public static bool HasLeft(SubForm window) => window.formProcMode_ == FormManagerBase.MODE_FINISH;

    public void Dispose()
    {
        FormManager.ResetForTests();
        FormManagerBase.instance_ = before_;
        fixture_.Dispose();
    }

    /// <summary>Counts what the window asks of its kind.</summary>
    public sealed class Probe : WindowKind
    {
        public int Inits { get; private set; }
        public int Updates { get; private set; }
        public SubForm Window => Form;
        public override void Init() => Inits++;
        public override void Update() => Updates++;
    }

    sealed class Screen(int id) : MyFormBase(id)
    {
        public override bool Init() => true;
        public override bool Update() => true;
    }
}
