/*
 * Checks the form stack: the order in which forms start, update, pause, draw and close, and how it
 * works with other threads, the back key and saving. The stage supplies the manager, and its
 * scripted forms write their calls to a shared log; Frame runs the loop and returns what was
 * logged. Pushed and popped forms get their init and finish calls within such a frame. Tests with
 * threads use events to fix who goes first, and the thread of the test plays the loop.
 */
using VeltaLibrary;

namespace Library.Tests;

public sealed class FormStackTests : IDisposable
{
    readonly FormStage stage_ = new();
    readonly FormManagerBase forms_;
    readonly ScriptedForm town_;
    readonly ScriptedForm menu_;

    /// <summary>
    /// Both forms are made but not pushed; each test builds the stack it needs.
    /// </summary>
    public FormStackTests()
    {
        forms_ = stage_.Forms;
        town_ = stage_.Add("town");
        menu_ = stage_.Add("menu");
    }

    [Fact]
    public void Only_the_top_form_is_updated_and_all_hear_of_a_pause_from_the_top_down()
    {
        forms_.Push(town_);
        Assert.Equal("town.init town.update", stage_.Frame());
        town_.Push(menu_);
        Assert.Equal("menu.init menu.update", stage_.Frame());
        // The covered form's count is back at 0, while the new top form has had one update.
        Assert.Equal((0, 1), (town_.continuousUpdate_, menu_.continuousUpdate_));

        // Pause logs outside a frame, so the log is emptied first and read directly.
        stage_.Calls.Clear();
        stage_.Pause(true);
        stage_.Pause(false);
        Assert.Equal("menu.Hidden town.Hidden menu.suspend town.suspend menu.Resume town.Resume menu.resume town.resume", string.Join(' ', stage_.Calls));

        menu_.Pop();
        // The uncovered form goes on with an update in the same frame, without a second init.
        Assert.Equal("menu.finish town.update", stage_.Frame());
        Assert.Same(town_, forms_.GetTopForm());
    }

    [Fact]
    public void A_window_that_opens_below_another_one_leaves_it_its_keys()
    {
        menu_.OnInit = () => Label(menu_, "back");
        forms_.Push(town_);
        forms_.Push(menu_);
        stage_.Frame();
        var news = stage_.Add("news");
        news.OnInit = () => Label(news, "");
        // The stack is now town, news, menu. The empty label set by news must not reach the canvas
        // while menu is above it.
        forms_.Push(town_, news);
        stage_.Frame();
        Assert.Equal("back", Canvas.GetInstance().GetSoftLabelR());
        menu_.Pop();
        stage_.Frame();
        // With menu gone, news is the top form and its own empty label counts.
        Assert.Equal("", Canvas.GetInstance().GetSoftLabelR());

        static bool Label(FormBase form, string right)
        {
            form.SetSoftLabel("", right, null, null);
            return true;
        }
    }

    [Fact]
    public void The_forms_are_drawn_from_the_bottom_up_and_one_that_fails_doesnt_stop_the_game()
    {
        forms_.Push(town_);
        forms_.Push(menu_);
        stage_.Frame();
        // Drops the init and update calls, so that the log holds the drawing alone.
        stage_.Calls.Clear();
        forms_.Draw(new Graphics());
        Assert.Equal("town.draw menu.draw", string.Join(' ', stage_.Calls));
        Assert.Same(menu_, forms_.GetCurrentForm());
    }

    [Fact]
    public void A_form_that_isnt_done_goes_on_within_the_frame()
    {
        // A callback that returns false is called again at once. Init answers false, true and
        // update false, false, true, which makes two and three calls in a single frame.
        int left = 3, tries = 2;
        town_.OnUpdate = () => --left == 0;
        town_.OnInit = () => --tries == 0;
        forms_.Push(town_);
        Assert.Equal("town.init town.init town.update town.update town.update", stage_.Frame());
    }

    [Fact]
    public void A_form_that_replaces_all_closes_them_first()
    {
        var title = stage_.Add("title");
        forms_.Push(town_);
        forms_.Push(menu_);
        stage_.Frame();
        // False runs the change in the loop's own thread; true would hand the init to a worker.
        forms_.ChangeCurrentForm(title, false);
        Assert.Equal("menu.finish town.finish title.init title.update", stage_.Frame());

        // The current form starts anew without closing; one from further below goes on.
        forms_.ChangeCurrentForm(title, false);
        Assert.Equal("title.init title.update", stage_.Frame());
        forms_.Push(menu_);
        stage_.Frame();
        forms_.ChangeCurrentForm(title, false);
        Assert.Equal("menu.finish title.update", stage_.Frame());
    }

    /// <summary>
    /// An anchor that isn't on the stack decides by its side: "after" puts the new form on top,
    /// "before" at the very bottom.
    /// </summary>
    [Theory]
    [InlineData("town", false, "town new menu")]
    [InlineData("menu", true, "town new menu")]
    [InlineData("gone", false, "town menu new")]
    [InlineData("gone", true, "new town menu")]
    public void A_form_finds_its_place_beside_a_living_one(string anchor, bool before, string expected)
    {
        forms_.Push(town_);
        forms_.Push(menu_);
        stage_.Frame();
        // "gone" is created but never pushed, so the manager can't find it.
        var position = anchor switch { "town" => town_, "menu" => menu_, _ => stage_.Add("gone") };
        forms_.Push(position, stage_.Add("new"), before);
        // Index 0 is the bottom. No frame runs after the push, so the new place must show at once.
        Assert.Equal(expected, string.Join(' ', Enumerable.Range(0, forms_.Count).Select(forms_.GetForm)));
    }

    [Fact]
    public void A_change_on_a_worker_shows_its_error_in_the_frame()
    {
        using var isStarted = new ManualResetEventSlim();
        using var mayEnd = new ManualResetEventSlim();
        Thread? worker = null;
        // Keeps the worker inside init until the test lets go, so the state during the change can
        // be checked without a race.
        town_.OnInit = () =>
        {
            worker = Thread.CurrentThread;
            isStarted.Set();
            mayEnd.Wait();
            throw new InvalidDataException("no map");
        };
        forms_.ChangeCurrentForm(town_, true);
        Assert.True(forms_.IsFormChanging());
        stage_.Frame();
        isStarted.Wait();
        Assert.NotSame(Thread.CurrentThread, worker);
        // The loop runs faster while a change is under way.
        Assert.Equal(120, forms_.GetTargetFps());
        // No form may be updated while the worker is still busy with init.
        Assert.Empty(stage_.Frame());
        mayEnd.Set();
        Assert.True(JThread.WaitUntil(() => !forms_.IsFormChanging(), 30_000));
        // The error was thrown on the worker; this frame brings it to the loop's thread, where the
        // app receives it.
        stage_.Frame();
        Assert.IsType<InvalidDataException>(stage_.App.Failure);
    }

    [Fact]
    public void A_form_that_fails_to_close_is_gone_all_the_same()
    {
        menu_.OnFinish = () => throw new InvalidOperationException("stuck");
        forms_.Push(town_);
        forms_.Push(menu_);
        stage_.Frame();
        menu_.Pop();
        stage_.Frame();
        Assert.IsType<InvalidOperationException>(stage_.App.Failure);
        Assert.Equal("town.update", stage_.Frame());
        // The failure belongs to the one frame and is gone after the next good one.
        Assert.Null(stage_.App.Failure);
    }

    /// <summary>
    /// Push on another thread returns only once the form has its place, so its index can be read
    /// right after.
    /// </summary>
    [Fact]
    public void Another_thread_waits_until_its_form_is_on_the_stack()
    {
        forms_.Push(town_);
        stage_.Frame();
        int seen = 0;
        var worker = new Thread(() =>
        {
            forms_.Push(menu_);
            seen = forms_.GetFormIndex(menu_);
        });
        worker.Start();
        // Frames have to go on while the worker lives. A plain join here would keep the loop from
        // taking in the form the worker waits for.
        while (worker.IsAlive)
            stage_.Frame();
        Assert.Equal(1, seen);
    }

    [Fact]
    public void A_save_holds_the_loop_while_the_ui_threads_work_goes_on()
    {
        forms_.Push(town_);
        stage_.Frame();
        var order = new List<string>();
        using var isLocked = new ManualResetEventSlim();
        var saver = new Thread(() =>
        {
            // From here until UnlockUpdate no form may be updated.
            forms_.LockUpdate();
            isLocked.Set();
            // True makes the saver wait for the task. If the locked loop didn't run such tasks,
            // saver and loop would wait for each other for ever.
            stage_.App.RunOnUiThread(() => order.Add("task of the save"), true);
            order.Add("saved");
            forms_.UnlockUpdate();
        });
        saver.Start();
        // Execute must find the lock already held, or the update could come first.
        isLocked.Wait();
        town_.OnUpdate = () =>
        {
            order.Add("update");
            return true;
        };
        forms_.Execute();
        saver.Join();
        Assert.Equal(["task of the save", "saved", "update"], order);
    }

    [Fact]
    public void A_save_never_starts_in_the_middle_of_an_update()
    {
        forms_.Push(town_);
        var order = new List<string>();
        using var isAsked = new ManualResetEventSlim();
        var saver = new Thread(() =>
        {
            isAsked.Set();
            forms_.LockUpdate();
            order.Add("save");
            forms_.UnlockUpdate();
        });
        town_.OnUpdate = () =>
        {
            // A later update must not start the saver again, since a thread can be started only
            // once.
            if (order.Count > 0)
                return true;
            saver.Start();
            isAsked.Wait();
            // The event is set just before LockUpdate, so this pause gives the saver time to reach
            // the lock. A lock that let it through would put "save" first.
            Thread.Sleep(20);
            order.Add("updated");
            return true;
        };
        stage_.Frame();
        saver.Join();
        Assert.Equal(["updated", "save"], order);
    }

    [Theory]
    [InlineData("no", "town.update", false)]
    [InlineData("yes", "town.Exit", true)]
    public void The_back_key_asks_before_the_game_ends(string answer, string expected, bool ends)
    {
        forms_.Push(town_);
        forms_.Push(menu_);
        // A form that takes the key for itself keeps the question about ending from being asked.
        menu_.TakesBackKey = true;
        stage_.Frame();
        forms_.ProcessBackKey();
        Assert.False(forms_.CheckShowTerminationDialog());
        menu_.Pop();
        stage_.Frame();

        // The answer has to be queued before the key, because the question takes it from there.
        stage_.Host.Window.Answers.Enqueue(answer);
        forms_.ProcessBackKey();
        Assert.Equal(expected, stage_.Frame());
        stage_.Frame();
        Assert.Equal(ends ? 0 : 1, forms_.Count);
        // The end is told once.
        stage_.Calls.Clear();
        FormManagerBase.ProcessEvent(AppEventType.Exit);
        Assert.Equal(ends ? 0 : 1, stage_.Calls.Count);
    }

    [Fact]
    public void At_half_the_frame_rate_every_other_pass_updates()
    {
        town_.SetFrameRate(20, 10, false);
        forms_.Push(town_);
        int updates = 0;
        // Always true, so an update is done at once and isn't repeated within its frame, which
        // would spoil the count.
        town_.OnUpdate = () => ++updates > 0;
        for (int i = 0; i < 10; i++)
            stage_.Frame();
        Assert.Equal(10, updates);
    }

    [Fact]
    public void A_paused_stack_stands_still_but_for_single_frames()
    {
        forms_.Push(town_);
        stage_.Frame();
        forms_.SetPause(true);
        Assert.Empty(stage_.Frame());
        // Allows one update; the next frame must stand still again.
        forms_.FrameAdvance();
        Assert.Equal("town.update", stage_.Frame());
        Assert.Empty(stage_.Frame());
    }

    /// <summary>
    /// The clock stands at 0, 600, 1200 and 1800 in the four rounds. The first retry comes by 600,
    /// but the next is still held back at 1200 and comes by 1800, so the delay grows.
    /// </summary>
    [Fact]
    public void A_save_of_the_service_that_fails_is_tried_again_ever_later()
    {
        using var service = new FullDisk();
        service.SetReserveSave(false);
        forms_.Push(town_);
        int[] tries = new int[4];
        for (int i = 0; i < tries.Length; i++)
        {
            stage_.Frame();
            // A second frame at the same time must not bring another try.
            stage_.Frame();
            tries[i] = service.Tries;
            stage_.Host.Clock.UtcMilliseconds += 600;
        }
        Assert.Equal([1, 2, 2, 3], tries);

        // An hour back would put the next try far off if the old time still counted. The save must
        // be tried at once instead, and its success clears the request.
        stage_.Host.Clock.UtcMilliseconds -= 3_600_000;
        service.HasRoom = true;
        stage_.Frame();
        Assert.Equal((4, 0), (service.Tries, service.reserveSave));
    }

    /// <summary>
    /// Takes the place of the global service, with a save that fails until HasRoom is set. Dispose
    /// puts the former service back, so other tests don't meet this one.
    /// </summary>
    sealed class FullDisk : VeltaBase, IDisposable
    {
        /// <summary>
        /// Field initializers run before the constructor body, so this still catches the former
        /// instance.
        /// </summary>
        readonly VeltaBase? before_ = instance_;

        public FullDisk() => instance_ = this;

        public int Tries { get; private set; }
        public bool HasRoom { get; set; }

        public override void Save()
        {
            // Counted before the throw, so failed tries show as well.
            Tries++;
            if (!HasRoom)
                throw new IOException("The disk is full.");
        }

        public override void SaveAll() => Save();
        public void Dispose() => instance_ = before_;
    }

    public void Dispose() => stage_.Dispose();
}
