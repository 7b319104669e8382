namespace Town.Tests;

public sealed class TransitionTests : IDisposable
{
    readonly FormManagerBase? before_ = FormManagerBase.instance_;
    readonly GameFixture fixture_ = new();

    public TransitionTests()
    {
        FormManager.ResetForTests();
        Canvas.GetInstance().SetSurfaceManager(null);
    }

    public void Dispose()
    {
        FormManager.ResetForTests();
        FormManagerBase.instance_ = before_;
        fixture_.Dispose();
    }

    [Fact]
    public void AnotherTownComesBehindACurtain()
    {
        var forms = FormManager.GetInstance();
        AppData.formMan_ = forms;
        var home = new GameForm(GameForm.MODE_NORMAL, false) { apdat_ = fixture_.Game, formMan_ = forms };
        fixture_.Game.frmGame_ = home;
        forms.Push(home);
        home.SwitchToMainGame();
        var curtain = Assert.IsType<TransitionForm>(forms.GetTopForm());
        curtain.Init();
        for (int i = 0; i < 14; i++)
            curtain.Update();
        Assert.Same(home, fixture_.Game.frmGame_);
        curtain.Update();
        Assert.NotSame(home, fixture_.Game.frmGame_);
        Assert.Equal(1, forms.GetTmpTransStackCount());
    }

    [Theory]
    [InlineData(TransitionSystem.TRANSITION_CURTAIN, 15, 31)]
    [InlineData(TransitionSystem.TRANSITION_FALL, 20, 41)]
    [InlineData(TransitionSystem.TRANSITION_DIAGONAL, 30, 61)]
    [InlineData(TransitionSystem.TRANSITION_CIRCLE, 30, 61)]
    public void TheScreensChangeOnceWhileTheyAreCovered(int type, int covered, int end)
    {
        int changes = 0, ends = 0;
        var form = new TransitionForm(type, () => changes++, () => ends++, true, AppData.ColorBlue);
        form.Init();
        for (int i = 1; i < end; i++)
        {
            form.Update();
            Assert.Equal(i < covered ? 0 : 1, changes);
        }
        Assert.Equal((0, 1), (ends, FormManager.GetInstance().GetTmpTransStackCount()));
        form.Update();
        Assert.Equal((1, 1), (ends, form.result_));
    }

    /// <summary>A talk above it keeps it from its first step for as long as the player reads.</summary>
    [Fact]
    public void ACurtainThatWaitsDarkensNothing()
    {
        using var sketch = new Sketch();
        GameView.GetInstance().SetSize(500, 200);
        var curtain = new TransitionForm(TransitionSystem.TRANSITION_CURTAIN, null, null, false, Graphics.BLACK);
        curtain.Init();
        Assert.Empty(sketch.Draw(curtain.Draw));
        curtain.Update();
        Assert.NotEmpty(sketch.Draw(curtain.Draw));
    }
}
