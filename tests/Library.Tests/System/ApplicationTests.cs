/*
 * Checks the frame loop of an application, its task queues, errors, shutdown and dialogs on a
 * simulated host. app_ and root_ are the same object: tests play the host by calling root_ in the
 * order of a real frame, and the game's hooks write their names into Calls for comparison.
 * IApplication and JThread keep static state, so the constructor sets it up in a fixed order and
 * Dispose resets it before the next test.
 */
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Library.Tests;

public sealed class ApplicationTests : IDisposable
{
    readonly TestHost host_ = new();
    readonly TestApplication app_ = new();
    readonly IApplicationRoot root_;

    public ApplicationTests()
    {
        JThread.ResetForTests();
        IApplication.Init(app_);
        // No form stack: the application must not end for that.
        IApplication.TerminateCheckEnable = false;
        root_ = app_;
        root_.Awake();
        root_.Start();
        // Whatever Awake and Start called is dropped, so a test sees only what it causes itself.
        app_.Calls.Clear();
    }

    [Fact]
    public void A_frame_runs_queued_work_before_the_game_and_draws_only_on_the_repaint()
    {
        // The update task is queued first but runs second, since work for the UI thread is drained
        // before the update queue.
        app_.RunOnUpdate(() => app_.Calls.Add("update task"));
        PostFromWorker(() => app_.Calls.Add("ui task"));
        app_.Updated += (sender, _) => app_.Calls.Add(sender == app_ ? "updated" : "?");
        root_.Update();
        root_.LateUpdate();
        root_.OnPreRender();
        root_.OnGUI(GuiEventKind.Layout);
        root_.OnGUI(GuiEventKind.PointerDown);
        // A mark of the test's own: that OnDraw comes after it shows that neither the layout nor
        // the pointer pass has drawn.
        app_.Calls.Add("repaint");
        root_.OnGUI(GuiEventKind.Repaint);
        Assert.Equal(["ui task", "update task", "OnUpdate", "updated", "repaint", "OnDraw"], app_.Calls);
        Assert.Equal(1, IApplication.TotalFrames);
    }

    [Fact]
    public void A_text_is_filled_rightly_while_its_numbers_come_and_go()
    {
        // All three numbers are asked for during 30 frames, then only 2 for another 50. So 1 and 3
        // go unused long enough to be dropped while 2 stays, and 3 must still be filled in rightly
        // when it returns.
        const int Brief = 30, Frames = 80;
        for (int frame = 0; frame < Frames; frame++)
        {
            // Translations are kept for a while: the last number is forgotten before those that came earlier, and after them.
            foreach (int number in frame < Brief ? [1, 2, 3] : (int[])[2])
                Assert.Equal($"あと{number}個", Language.LT("あと<0>個", number));
            root_.Update();
        }
        Assert.Equal("あと3個", Language.LT("あと<0>個", 3));
    }

    [Fact]
    public async Task The_window_keeps_drawing_while_a_server_keeps_silent()
    {
        // A null reply leaves the request open, and the long timeout keeps it from ending by
        // itself during the test.
        var server = new TestServer { Reply = _ => null };
        var request = Task.Run(() => new HttpObject(false) { TimeoutMillis = 600_000 }.Connect(server.Url, null, false));
        // Without this wait the frames might be over before the request is even under way.
        server.Received.Wait();
        for (int frame = 0; frame < 3; frame++)
        {
            root_.Update();
            root_.LateUpdate();
            root_.OnPreRender();
            root_.OnGUI(GuiEventKind.Repaint);
        }
        Assert.Equal(3, app_.Calls.Count(call => call == "OnDraw"));
        Assert.False(request.IsCompleted);
        // Closing the server is what ends the request, with an IOException; otherwise the task
        // would stay blocked.
        server.Dispose();
        await Assert.ThrowsAnyAsync<IOException>(() => request);
    }

    [Fact]
    public async Task A_worker_that_waits_gets_the_result_or_the_very_error()
    {
        var error = new InvalidOperationException("broken");
        var good = Task.Run(() => app_.RunOnUiThread(() => (object)42, true));
        var bad = Task.Run(() => app_.RunOnUiThread(() => throw error, true));
        // Both workers block until the UI thread has run their tasks. Wait has to run them on this
        // thread while it checks the condition; a plain wait on the two tasks would never end.
        Assert.True(app_.Wait(() => good.IsCompleted && bad.IsCompleted, 1, 30_000));
        Assert.Equal(42, await good);
        Assert.Same(error, await Assert.ThrowsAsync<InvalidOperationException>(() => bad));
        Assert.False(app_.IsWaiting());
    }

    [Fact]
    public void A_task_that_queues_another_runs_it_in_the_same_drain_and_errors_stop_nothing()
    {
        var order = new List<int>();
        PostFromWorker(() =>
        {
            order.Add(1);
            // Queued while the first task runs, thus behind the failing one and the one that adds
            // 2. That is why 3 comes last, yet still within the same drain.
            PostFromWorker(() => order.Add(3));
        });
        PostFromWorker(() => throw new InvalidOperationException());
        PostFromWorker(() => order.Add(2));
        Assert.Equal(3, app_.ExecuteUIMethods());
        Assert.Equal([1, 2, 3], order);
    }

    [Fact]
    public void An_update_task_that_fails_leaves_those_behind_it_for_the_next_step()
    {
        var order = new List<int>();
        app_.RunOnUpdate(() => throw new InvalidOperationException("first"));
        app_.RunOnUpdate(() => order.Add(2));
        // Unlike the UI queue, this one lets the error out and stops. The failed task is gone and
        // the next stays queued, so the second call runs two: the one left over and the one added
        // since.
        Assert.Throws<InvalidOperationException>(() => app_.ExecuteUpdateMethods());
        app_.RunOnUpdate(() => order.Add(3));
        Assert.Equal(2, app_.ExecuteUpdateMethods());
        Assert.Equal([2, 3], order);
    }

    [Fact]
    public void On_the_ui_thread_an_error_reaches_only_a_caller_that_waits()
    {
        // The last argument says whether the caller waits: with true the exception comes back to
        // it, with false it is swallowed and the result is null.
        Assert.Throws<FormatException>(() => app_.RunOnUiThread(() => throw new FormatException(), true));
        Assert.Null(app_.RunOnUiThread(() => throw new FormatException(), false));
    }

    [Fact]
    public void An_error_of_the_game_is_shown_and_ends_the_application()
    {
        // The error dialog needs an answer. That the queue is empty afterwards shows that it was
        // asked.
        host_.Window.Answers.Enqueue("ok");
        app_.OnUpdateAction = () => throw new InvalidOperationException("the mayor has left");
        root_.Update();
        Assert.True(app_.IsTermination());
        Assert.Empty(host_.Window.Answers);
        Assert.Contains(host_.Machine.LogLines, l => l.Contains("the mayor has left"));
        // Workers end from now on; the UI thread goes on to the last frame.
        Assert.True(JThread.abort_);
        // Must not throw: abort_ is set, but this is the UI thread.
        JThread.Sleep(0);

        // A game that goes on failing doesn't ask again: nobody would answer here.
        IApplication.TerminateCheckEnable = true;
        app_.Error(new InvalidOperationException("again"));
        Assert.True(host_.Window.HasQuit);
    }

    [Fact]
    public void A_save_under_way_is_finished_before_workers_end()
    {
        object saveLock = new();
        bool isSaved = false;
        using var isSaving = new ManualResetEventSlim();
        app_.SaveLocks = [saveLock];
        // The worker holds the save lock and needs the UI thread at the same time. Terminate
        // therefore has to go on running UI tasks while it waits for the lock, or both would block
        // for ever. abort_ may only be set afterwards, since the Sleep in here could otherwise end
        // the worker before isSaved.
        var worker = new JThread(() =>
        {
            lock (saveLock)
            {
                isSaving.Set();
                app_.RunOnUiThread(() => app_.Calls.Add("picture for the save"), true);
                JThread.Sleep(1);
                isSaved = true;
            }
        });
        worker.Start();
        // Makes sure that the lock is taken before Terminate looks for it.
        isSaving.Wait();
        app_.Terminate();
        Assert.True(isSaved && JThread.abort_);
    }

    [Fact]
    public void An_empty_form_stack_ends_the_application_once()
    {
        // The constructor had switched this check off. With it on and no form there, the first
        // Update quits, and the empty Calls show that OnUpdate was not reached.
        IApplication.TerminateCheckEnable = true;
        root_.Update();
        Assert.True(host_.Window.HasQuit && app_.IsTermination());
        Assert.Empty(app_.Calls);
    }

    [Fact]
    public void Pause_and_focus_reach_the_game()
    {
        root_.OnApplicationFocus(false);
        Assert.False(app_.Focus());
        root_.OnApplicationPause(true);
        root_.OnApplicationPause(false);
        root_.OnApplicationFocus(true);
        Assert.True(app_.Focus() && app_.Visibe());
        root_.OnApplicationQuit();
        // Losing the focus and pausing lead to the first two hooks, their return to the next two
        // in mirrored order, and quitting to the last.
        Assert.Equal(["OnStop", "OnSuspend", "OnResume", "OnRestart", "OnDestroy"], app_.Calls);
    }

    [Fact]
    public void A_handler_is_added_once()
    {
        int count = 0;
        // Each use of this name as a handler may make a new delegate, but they are equal by target
        // and method. So the second add is ignored and one removal is enough.
        void Count(object? sender, EventArgs e) => count++;
        app_.AddUpdatedEvent(Count);
        app_.AddUpdatedEvent(Count);
        root_.Update();
        app_.RemoveUpdatedEvent(Count);
        root_.Update();
        Assert.Equal(1, count);
    }

    [Fact]
    public void A_new_render_resolution_hides_ten_passes()
    {
        app_.SetResolutionScaleRatio(50);
        // Half of 1280 by 800 is rendered, while GetWidth2 and GetHeight2 go on giving the full
        // size.
        Assert.Equal((640, 400, 50f), (host_.Window.Width, host_.Window.Height, app_.GetResolutionScaleRatio()));
        Assert.Equal((1280, 800), (app_.GetWidth2(), app_.GetHeight2()));
        // Ten repaints draw nothing after the change; the eleventh is the first to reach OnDraw.
        for (int i = 0; i < 10; i++)
            root_.OnGUI(GuiEventKind.Repaint);
        Assert.Empty(app_.Calls);
        root_.OnGUI(GuiEventKind.Repaint);
        Assert.Equal(["OnDraw"], app_.Calls);
    }

    [Fact]
    public void A_screen_that_keeps_its_size_is_no_black_screen()
    {
        // The window refuses the new size, so the ratio stays at 100 and the very next repaint
        // draws: passes are hidden only for a change that took place.
        host_.Window.CanChangeRenderSize = false;
        app_.SetResolutionScaleRatio(50);
        root_.OnGUI(GuiEventKind.Repaint);
        Assert.Equal(["OnDraw"], app_.Calls);
        Assert.Equal(100, app_.GetResolutionScaleRatio());
    }

    /// <summary>
    /// The shorter side is measured against 240: 800 / 240 gives 333.33 percent and 480 / 240 gives
    /// 200, whichever side is the shorter one.
    /// </summary>
    [Theory]
    [InlineData(1280, 800, 333.33334f)]
    [InlineData(480, 800, 200f)]
    public void The_automatic_scale_fits_the_shorter_side(int width, int height, float expected)
    {
        (host_.Window.Width, host_.Window.Height) = (width, height);
        root_.Update();
        Assert.Equal(expected, app_.GetScaleRatio(true));
        // A scale set by hand is returned for false only; true still gives the automatic one.
        app_.SetScaleRatio(150);
        Assert.Equal((150f, expected), (app_.GetScaleRatio(false), app_.GetScaleRatio(true)));
    }

    /// <summary>
    /// Quotes keep spaces together and may enclose an empty argument. The wide Japanese space
    /// separates like the plain one, runs of spaces count once, a quote begins a new argument even
    /// without a space before it, and a quote left open reaches to the end. Null gives an empty
    /// array.
    /// </summary>
    [Theory]
    [InlineData("a \"b c\" \"\"", new[] { "a", "b c", "" })]
    [InlineData("a　b  c", new[] { "a", "b", "c" })]
    [InlineData("x\"open end", new[] { "x", "open end" })]
    [InlineData("   ", new string[0])]
    [InlineData(null, new string[0])]
    public void Launch_arguments_are_split_with_quotes(string? text, string[] expected) =>
        Assert.Equal(expected, IApplication.SplitArguments(text));

    [Fact]
    public void The_machine_tells_its_battery()
    {
        Assert.Equal((0, false), (app_.GetBattery(), app_.IsBatteryCharging()));
        host_.Machine.Battery = (80, true);
        Assert.Equal((80, true), (app_.GetBattery(), app_.IsBatteryCharging()));
    }

    [Fact]
    public void A_permission_is_held_without_an_android_side()
    {
        bool? answer = null;
        // The callback runs before RequestPermission returns, so the answer can be checked at
        // once. The comparison with true turns the nullable value into the bool the callback must
        // return.
        app_.RequestPermission(IApplication.Permissions.WRITE_EXTERNAL_STORAGE, "?", false, granted => (answer = granted) == true);
        Assert.True(answer);
    }

    [Theory]
    [InlineData(Dialog.DIALOG_YESNO, "yes", Dialog.BUTTON_YES, true)]
    [InlineData(Dialog.DIALOG_YESNO, "no", Dialog.BUTTON_NO, false)]
    [InlineData(Dialog.DIALOG_INFO, "ok", Dialog.BUTTON_OK, true)]
    public void An_address_in_a_dialog_opens_only_after_consent(int type, string answer, int expected, bool opens)
    {
        host_.Window.Answers.Enqueue(answer);
        var dialog = new Dialog(type, "確認");
        // The tabs enclose the address that belongs to the label before them. It is opened with a
        // query added, after "yes" or "ok" but not after "no".
        dialog.SetText("開きますか？<br>町の頁\thttp://localhost/town\tmore");
        int heard = 0;
        dialog.Show(result => heard = result);
        Assert.Equal(expected, heard);
        Assert.Equal(opens ? ["http://localhost/town?_lh=ja-JP"] : [], host_.Machine.OpenedUrls);
    }

    [Theory]
    [InlineData(HostKey.Return)]
    [InlineData(HostKey.Escape)]
    public void A_key_that_is_pressed_once_more_does_not_say_yes(HostKey key)
    {
        // The first frame of a question ignores what is still held; the key comes down again in each.
        host_.Input.Press(key);
        // The key yields the cautious answer: cancel where the dialog offers it, otherwise no.
        Assert.Equal(Dialog.BUTTON_CANCEL, new Dialog(Dialog.DIALOG_YESNOCANCEL, "").ShowSelection());
        Assert.Equal(Dialog.BUTTON_NO, new Dialog(Dialog.DIALOG_YESNO, "").ShowSelection());
    }

    [Fact]
    public void The_second_half_of_a_double_click_is_no_answer()
    {
        int frames = 0;
        // Fingers come down in even frames and lift in odd ones, while the clock moves only in
        // frame 5, by 600 ms. Taps before that are ignored, and so is the release in frame 5,
        // whose press was too early. The press in 6 and the release in 7 give the answer.
        host_.Window.InQuestion = frame =>
        {
            frames = frame;
            if (frame == 5)
                host_.Clock.UtcMilliseconds += 600;
            // Fingers all over the right half, where "yes" is.
            for (int i = 0; i < host_.Window.Height / 20; i++)
                host_.Input.Touch(i, host_.Window.Width * 0.6f, i * 20, frame % 2 == 0 ? TouchPhase.Began : TouchPhase.Ended);
        };
        Assert.Equal(Dialog.BUTTON_YES, new Dialog(Dialog.DIALOG_YESNO, "").ShowSelection());
        Assert.Equal(7, frames);
    }

    /// <summary>
    /// Queues a task from another thread and returns once it is queued, so successive calls keep
    /// their order. The worker must not wait for the task: Join holds this thread, which is the one
    /// that would have to run it.
    /// </summary>
    void PostFromWorker(Action task)
    {
        // A thread of its own: a pool task that is waited for may run on the waiting thread.
        var worker = new Thread(() => app_.RunOnUiThread(task, false));
        worker.Start();
        worker.Join();
    }

    public void Dispose()
    {
        JThread.ResetForTests();
        IApplication.ResetForTests();
        host_.Dispose();
    }

    sealed class TestApplication : IApplication
    {
        public List<string> Calls { get; } = [];
        public Action? OnUpdateAction { get; set; }
        public object[] SaveLocks { get; set; } = [];

        /// <summary>
        /// Termination waits for these locks before workers end; without any there is nothing to
        /// wait for.
        /// </summary>
        protected override IEnumerable<object> GetSaveLocks() => SaveLocks;

        protected override void OnRestart() => Calls.Add(nameof(OnRestart));
        protected override void OnStop() => Calls.Add(nameof(OnStop));
        protected override void OnResume() => Calls.Add(nameof(OnResume));
        protected override void OnSuspend() => Calls.Add(nameof(OnSuspend));
        protected override void OnDestroy() => Calls.Add(nameof(OnDestroy));
        protected override void OnDraw() => Calls.Add(nameof(OnDraw));

        protected override void OnUpdate()
        {
            // Noted before the action runs, so a call whose action throws is in the list as well.
            Calls.Add(nameof(OnUpdate));
            OnUpdateAction?.Invoke();
        }
    }
}
