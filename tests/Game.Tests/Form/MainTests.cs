namespace Town.Tests;

public sealed class MainTests : IDisposable
{
    readonly FormManagerBase? before_ = FormManagerBase.instance_;
    readonly GameFixture fixture_ = new();
    readonly IApplicationRoot root_;

    public MainTests()
    {
        AppData.Reset();
        FormManager.ResetForTests();
        root_ = new Main();
        root_.Awake();
        root_.Start();
    }

    [Fact]
    public void The_game_starts_with_its_boot_screen() =>
        Assert.Same(AppData.GetInstance().frmBoot_, FormManager.GetInstance().GetTopForm());

    [Fact]
    public void A_failing_screen_is_told_and_the_program_ends()
    {
        FormManager.GetInstance().ChangeCurrentForm(new Broken(), false);
        fixture_.Host.Window.Answers.Enqueue("ok");
        root_.Update();
        Assert.Empty(fixture_.Host.Window.Answers);
        root_.Update();
        root_.Update();
        Assert.True(fixture_.Host.Window.HasQuit);
    }

    public void Dispose()
    {
        JThread.UnbindUIThread();
        JThread.abort_ = false;
        IApplication.Init(null);
        AppData.Reset();
        FormManager.ResetForTests();
        FormManagerBase.instance_ = before_;
        fixture_.Dispose();
    }

    sealed class Broken : MyFormBase
    {
        public Broken() : base(AppData.FORMID_DEBUG) { }
        public override bool Init() => true;
        public override bool Finish() => true;
        public override bool Update() => throw new InvalidOperationException("broken");
    }
}
