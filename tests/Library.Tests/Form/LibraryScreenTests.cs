/*
 * Pushes one small screen at a time onto a stage, sends it keys or frames, and checks its result,
 * its state and the form on top. Show pushes a form and runs one frame; Press clicks a key and
 * runs two, so tests look at the stack only after both. ConfigScope and FormStage surround each
 * test, and Dispose takes them down in the reverse order, after ControllerForm's own static state.
 */
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests;

/// <summary>The library's small screens: what they ask, and what a key does there.</summary>
public sealed class LibraryScreenTests : IDisposable
{
    readonly ConfigScope config_ = new();
    readonly FormStage stage_ = new();

    /// <summary>
    /// The scripted title lies at the bottom, so that a screen that closes still leaves a form for
    /// Top to return.
    /// </summary>
    public LibraryScreenTests() => stage_.Forms.Push(stage_.Add("title"));

    public void Dispose()
    {
        ControllerForm.ResetForTests();
        stage_.Dispose();
        config_.Dispose();
    }

    T Show<T>(T form) where T : FormBase
    {
        stage_.Forms.Push(form);
        stage_.Frame();
        return form;
    }

    void Press(int key)
    {
        Canvas.GetInstance().KeyClick(key);
        stage_.Frame();
        stage_.Frame();
    }

    FormBase Top => stage_.Forms.GetTopForm()!;

    [Fact]
    public void A_request_waits_until_it_is_seen_and_thanks_only_who_has_been_at_the_page()
    {
        int answers = 0;
        Config.URL_REVIEW = "https://shop.example/town";
        var form = Show(new ReviewForm(240, 240, 2, () => answers++) { fadeFrame_ = 0 });
        // This press comes too early and must leave the result at RESLUT_NONE. The next one
        // counts, after twenty frames and one second on the host's clock, which is moved by hand.
        Press(Canvas.KEY_SELECT);
        Assert.Equal(ReviewForm.RESLUT_NONE, form.GetResult());
        for (int i = 0; i < 20; i++)
            stage_.Frame();
        stage_.Host.Clock.UtcMilliseconds += 1000;
        Press(Canvas.KEY_SELECT);
        // The answer runs the callback once but keeps the form on top; it takes one more press to
        // close it.
        Assert.Equal((ReviewForm.RESLUT_REVIEW, 1, true), (form.GetResult(), answers, Top == form));
        Press(Canvas.KEY_SELECT);
        Assert.NotSame(form, Top);

        // Without an address the first press cancels and closes the form at once. The callback
        // still runs, which takes the shared counter from 1 to 2.
        Config.URL_REVIEW = null;
        form = Show(new ReviewForm(240, 240, 2, () => answers++));
        Press(Canvas.KEY_SELECT);
        Assert.Equal((ReviewForm.RESLUT_CANCEL, 2, false), (form.GetResult(), answers, Top == form));
    }

    [Fact]
    public void The_checks_at_the_start_lead_to_the_next_screen()
    {
        var next = stage_.Add("next");
        var form = Show(new SplashForm(next));
        // Seventy frames are enough for the checks to run through; the very form that was handed
        // to the constructor must then be on top.
        for (int i = 0; i < 70; i++)
            stage_.Frame();
        Assert.Same(next, Top);

        form = Show(new SplashForm());
        form.SetState(SplashForm.STATE_RESTART);
        stage_.Frame();
        var question = Assert.IsType<DialogForm>(Top);
        // Going back from the question takes effect over the following frames, so the state is
        // read only after three of them.
        question.Back();
        stage_.Frame();
        stage_.Frame();
        stage_.Frame();
        Assert.Equal(SplashForm.STATE_EXITGAME, form.State);
    }

    [Fact]
    public void Without_a_platform_its_menu_says_that_nobody_is_signed_in()
    {
        var form = Show(new SocialForm());
        // The seven expected flags also fix MENU_MAX at 7; entries 3, 4 and 6 stay enabled.
        Assert.Equal([false, false, false, true, true, false, true], Enumerable.Range(0, SocialForm.MENU_MAX).Select(form.IsEnabledMenu));
        Press(Canvas.KEY_SELECT);
        Assert.IsType<DialogForm>(Top);
    }

    [Fact]
    public void The_help_about_the_pointer_comes_once_and_goes_with_the_pointer()
    {
        var input = stage_.Host.Input;
        input.HasController = true;
        input.ControllerAxes[PadAxis.LeftX] = 1;
        Canvas.GetInstance().inputGuardJoystickAppFrame_ = -10;
        stage_.Frame();
        // Start is called after a frame in which the stick was pushed; the form is on top one
        // frame later.
        ControllerForm.Start();
        stage_.Frame();
        Assert.IsType<ControllerForm>(Top);
        // The stick gives way to a direction button. After that, the old help must be gone and a
        // further Start must not bring it back.
        input.ControllerAxes.Clear();
        input.ControllerButtons.Add(PadButton.Up);
        stage_.Frame();
        stage_.Frame();
        ControllerForm.Start();
        stage_.Frame();
        Assert.IsNotType<ControllerForm>(Top);
    }

    [Fact]
    public void The_last_screen_stays_whatever_is_pressed()
    {
        var form = Show(new GameoverForm());
        Press(Canvas.KEY_SELECT);
        Press(Canvas.KEY_SOFT2);
        Assert.Same(form, Top);
    }
}
