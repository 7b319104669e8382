namespace Town.Tests;

public sealed class FormManagerTests : IDisposable
{
    readonly FormManagerBase? before_ = FormManagerBase.instance_;
    readonly GameFixture fixture_ = new();
    readonly FormManager forms_;
    readonly Screen town_ = new(AppData.FORMID_GAME);

    public FormManagerTests()
    {
        FormManager.ResetForTests();
        forms_ = FormManager.GetInstance();
        Canvas.GetInstance().SetSurfaceManager(null);
        forms_.Push(town_);
        forms_.Execute();
    }

    [Fact]
    public void A_talk_that_opens_over_the_town_ignores_the_touch_that_opened_it()
    {
        var first = new Window(SubForm.TYPE_TALK);
        var second = new Window(SubForm.TYPE_TALK);
        forms_.Push(first);
        forms_.Execute();
        forms_.Push(second);
        forms_.Execute();
        Assert.Equal((fixture_.Host.Clock.UtcMilliseconds, 0), (first.touchInvalidTime_, second.touchInvalidTime_));
        Assert.Same(first, forms_.GetSubForm(SubForm.TYPE_TALK));
    }

    [Fact]
    public void The_form_that_comes_to_the_top_hears_of_it()
    {
        int before = town_.TopCount;
        var window = new Window(SubForm.TYPE_NEWS);
        forms_.Push(window);
        forms_.Execute();
        window.PopAtOnce();
        forms_.Execute();
        forms_.Execute();
        Assert.Equal(before + 1, town_.TopCount);
    }

    [Fact]
    public void A_window_that_hides_the_town_counts_only_while_it_is_seen()
    {
        var window = new Window(SubForm.TYPE_NEWS) { winType_ = 4 };
        forms_.Push(window);
        Assert.False(forms_.ExistsFullWindow());
        forms_.Execute();
        Assert.True(forms_.ExistsFullWindow());
        Assert.True(forms_.ExistsFormInFront(town_, form => form is SubForm));
        Assert.False(forms_.ExistsFormInFront(window, _ => true));
        Assert.True(forms_.ExistsFormInBack(window, _ => true));
        window.IsHidden = true;
        Assert.False(forms_.ExistsFullWindow());
    }

    [Fact]
    public void The_report_of_an_error_names_the_open_forms_and_keeps_its_end()
    {
        fixture_.Game.SetSysSaveS(AppData.SYSSAVES_ERROR, new string('x', 8190));
        Main.KeepReport(forms_, new InvalidOperationException("broken"));
        string report = fixture_.Game.GetSysSaveS(AppData.SYSSAVES_ERROR);
        Assert.Equal(8192, report.Length);
        Assert.EndsWith("broken:the town\n", report);
    }

    public void Dispose()
    {
        FormManager.ResetForTests();
        FormManagerBase.instance_ = before_;
        fixture_.Dispose();
    }

    sealed class Screen(int id) : MyFormBase(id)
    {
        public int TopCount { get; private set; }
        public override bool Init() => true;
        public override bool Update() => true;
        public override void OnTopForm() => TopCount++;
        public override string ToString() => "the town";
    }

    sealed class Window(int type) : SubForm(type)
    {
        public bool IsHidden { get; set; }
        public override bool Init() => true;
        public override bool Update() => true;
        public override bool Finish() => true;
        public override bool CheckDraw() => !IsHidden;
    }
}
