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

    /// <summary>The boot's worker fails at a folder that can't be written: that is no fault to report.</summary>
    [Fact]
    public void A_start_without_access_to_the_saves_is_no_fault_of_the_game()
    {
        var game = AppData.GetInstance();
        new SaveRecovery(game).LoadSystem();
        var denied = new NotPermitException(NotPermitException.PermissionType.Storage, "0000", new UnauthorizedAccessException());
        FormManager.GetInstance().ChangeCurrentForm(new Broken(denied), false);
        fixture_.Host.Window.Answers.Enqueue("ok");
        root_.Update();
        Assert.Empty(fixture_.Host.Window.Answers);
        Assert.DoesNotContain("broken", game.GetSysSaveS(AppData.SYSSAVES_ERROR));
    }

    [Fact]
    public void A_fault_in_play_leads_back_to_the_title()
    {
        var game = AppData.GetInstance();
        new SaveRecovery(game).LoadSystem();
        var forms = FormManager.GetInstance();
        forms.ChangeCurrentForm(game.frmGame_!, false);
        game.frmGame_!.formProcMode_ = FormManagerBase.MODE_DRAW;
        game.SetSysSaveL(AppData.SYSSAVEL_MONEY, 7);
        forms.Push(new Broken());
        fixture_.Host.Window.Answers.Enqueue("ok");
        root_.Update();
        Assert.Same(game.frmTitle_, forms.GetTopForm());
        Assert.NotEqual(7, game.GetMoney());
        Assert.False(IApplication.GetCurrentApp().IsTermination());
    }

    [Theory]
    [InlineData("yes", true)]
    [InlineData("no", false)]
    public void A_report_goes_out_only_with_a_yes(string answer, bool isSent)
    {
        var game = AppData.GetInstance();
        new SaveRecovery(game).LoadSystem();
        VeltaService.GetInstance().start_ = true;
        (Config.HOST_SUPPORT, Config.URL_SP) = ("http://127.0.0.1:9/", "http://127.0.0.1:9/save.php?");
        VeltaBase.SetOfflineMode(false);
        var forms = FormManager.GetInstance();
        forms.ChangeCurrentForm(game.frmGame_!, false);
        game.frmGame_!.formProcMode_ = FormManagerBase.MODE_DRAW;
        forms.Push(new Broken());
        fixture_.Host.Window.Answers.Enqueue(answer);
        root_.Update();
        Assert.Equal(isSent ? SpForm.STATE_SEND_LIGHT : null, (forms.GetTopForm() as SpForm)?.State);
        Assert.Contains("broken", game.GetSysSaveS(AppData.SYSSAVES_ERROR));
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
        readonly Exception? cause_;

        public Broken(Exception? cause = null) : base(AppData.FORMID_DEBUG) => cause_ = cause;
        public override bool Init() => true;
        public override bool Finish() => true;
        public override bool Update() => throw new InvalidOperationException("broken", cause_);
    }
}
