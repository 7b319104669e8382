using System.Diagnostics;
using System.Numerics;
using Desktop;
using Town;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Bench;

/// <summary>
/// The whole game with a full town, drawn without a graphics card: how long its pictures take while the player drags
/// the map (under 50 ms), and while the build window opens (the game's own work under 20 ms). Everything is done several times and the best time
/// of each picture counts, so that a busy machine changes little.
/// </summary>
sealed class ViewRun
{
    const int Width = 1280, Height = 800, Repeats = 5, MostTries = 50, LoadingFrames = 2000, StartFrames = 30, OpeningFrames = 200, ClosingFrames = 20, MostWindows = 20, DragFrames = 40, WindowFrames = 20, RestFrames = 40, SettleFrames = 600, LongRest = 200, SampledFrames = 6000;
    const int Widest = 1, Nearest = 200;

    static readonly Vector2 middle_ = new(Width / 2, Height / 2), startButton_ = new(640, Height - 610), buildButton_ = new(1246, 378);

    readonly DesktopHost host_;
    readonly IApplicationRoot game_ = new Town.Main();

    ViewRun(string data)
    {
        host_ = new(Options.Parse(["--offscreen", "--size", $"{Width}x{Height}", "--data", data, .. DrawingChoice.Options]));
        GameHost.Current = host_;
    }

    /// <summary>Builds the town, and starts the game in a process of its own: only one host fits into a process.</summary>
    public static void Run()
    {
        var town = new FullTown();
        town.Settle();
        town.PrepareForPlay();
        town.Save();
        var start = new ProcessStartInfo("dotnet", [typeof(ViewRun).Assembly.Location, "view", GameHost.Current.Machine.DataFolder]);
        // Then the drawing is done where its time is taken.
        start.Environment["LP_NUM_THREADS"] = "0";
        using var game = Process.Start(start)!;
        game.WaitForExit();
    }

    public static void Run(string data)
    {
        var run = new ViewRun(data);
        run.Open();
        run.Rest("the town at rest, widest zoom", Widest);
        run.Tell("dragging the map", run.Drag, DragFrames);
        run.Rest("the town at rest, nearest zoom", Nearest);
        run.Tell("opening the build window", run.OpenBuildWindow, WindowFrames);
        run.Tap(buildButton_);
        run.Rest("a window over the still town", null);
        run.host_.Dispose();
    }

    /// <summary>Which methods allocate while nobody touches anything, at both zooms.</summary>
    public static void TellAllocations(string data)
    {
        var run = new ViewRun(data);
        run.Open();
        foreach (int scale in (ReadOnlySpan<int>)[Widest, Nearest])
        {
            run.Rest($"zoom {scale}", scale);
            AllocationStacks.Tell(() =>
            {
                for (int i = 0; i < SampledFrames; i += RestFrames)
                {
                    run.CloseWindows();
                    run.Frames(RestFrames);
                }
            });
        }
        run.host_.Dispose();
    }

    void Open()
    {
        game_.Awake();
        game_.Start();
        WaitFor(static form => form is TitleForm { State: TitleForm.STATE_MENU });
        Frames(StartFrames);
        Rest("title", null);
        Tap(startButton_);
        WaitFor(static form => form is GameForm);
        (AppData.GetInstance().debugAutoSaveInvalid, AppData.GetInstance().autoSaveType) = (true, AppData.AUTO_SAVE_TYPE_ASYNC);
        Frames(OpeningFrames);
        CloseWindows();
    }

    /// <summary>The town tells its news in windows. Under one it would stand still.</summary>
    void CloseWindows()
    {
        for (int i = 0; i < MostWindows && FormManager.GetInstance().GetTopForm() is not GameForm; i++)
        {
            Key(HostKey.Escape);
            Frames(ClosingFrames);
        }
    }

    void WaitFor(Func<FormBase?, bool> isThere)
    {
        for (int i = 0; !isThere(FormManager.GetInstance().GetTopForm()); i++)
        {
            if (i == LoadingFrames)
                throw new InvalidOperationException($"Still at {FormManager.GetInstance().GetTopForm()}.");
            Frame();
            Thread.Sleep(1); // others load
        }
    }

    void Key(HostKey key)
    {
        host_.Input.Add(new(InputKind.KeyDown, (int)key));
        host_.Input.Add(new(InputKind.KeyUp, (int)key));
    }

    void Tap(Vector2 at)
    {
        host_.Input.Add(new(InputKind.MouseDown, 0, at));
        host_.Input.Add(new(InputKind.MouseUp, 0, at));
    }

    static bool IsTownOnTop => FormManager.GetInstance().GetTopForm() is GameForm;

    /// <summary>Half the screen to the side and back.</summary>
    /// <returns>False when the town had news meanwhile: under their window it stands still, and its pictures cost nothing.</returns>
    bool Drag(Times[] times)
    {
        host_.Input.Add(new(InputKind.MouseDown, 0, middle_));
        for (int i = 0; i < times.Length; i++)
        {
            float way = 1 - Math.Abs(1 - 2f * (i + 1) / times.Length);
            host_.Input.Add(new(InputKind.MouseMove, 0, middle_ + way * new Vector2(-Width / 2, Height / 4)));
            times[i] = Frame();
        }
        host_.Input.Add(new(InputKind.MouseUp, 0, middle_));
        return IsTownOnTop;
    }

    /// <returns>False when something else has opened first.</returns>
    bool OpenBuildWindow(Times[] times)
    {
        Tap(buildButton_);
        for (int i = 0; i < times.Length; i++)
            times[i] = Frame();
        bool isOpen = FormManager.GetInstance().GetTopForm() is SubForm { type_: SubForm.TYPE_BUILD };
        Key(HostKey.Escape);
        return isOpen;
    }

    /// <param name="act">Fills in the times of its pictures, and tells whether they count.</param>
    void Tell(string what, Func<Times[], bool> act, int frames)
    {
        Times[] times = new Times[frames], tried = new Times[frames];
        Array.Fill(times, new(double.MaxValue, double.MaxValue));
        for (int tries = 0, good = 0; good < Repeats; tries++)
        {
            if (tries == MostTries)
                throw new InvalidOperationException($"Something always opens while measuring {what}.");
            CloseWindows();
            if (act(tried))
            {
                good++;
                for (int i = 0; i < frames; i++)
                    times[i] = times[i].Best(tried[i]);
            }
            Frames(RestFrames);
        }
        Console.WriteLine($"{what}: {times.Average(time => time.All):0.0} ms a picture, the longest {times.Max(time => time.All):0.0} ms; "
            + $"without the drawing {times.Average(time => time.Game):0.0} ms and {times.Max(time => time.Game):0.0} ms");
    }

    /// <summary>Nobody touches anything.</summary>
    void Rest(string what, int? scale)
    {
        if (scale is { } chosen)
            AppData.GetInstance().SetSaveI(AppData.SAVEI_SCALE, chosen);
        Frames(SettleFrames);
        long bytes;
        var times = new Times[LongRest];
        int tries = 0;
        do
        {
            if (tries++ == MostTries)
                throw new InvalidOperationException($"Something always opens while measuring {what}.");
            if (scale != null)
                CloseWindows();
            bytes = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < times.Length; i++)
                times[i] = Frame();
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        }
        while (scale != null && !IsTownOnTop);
        double[] all = [.. times.Select(time => time.All).Order()];
        Console.WriteLine($"{what}: {all.Average():0.0} ms a picture, median {all[all.Length / 2]:0.0}, without the drawing {times.Average(time => time.Game):0.0}; {bytes / LongRest} bytes");
    }

    void Frames(int count)
    {
        for (; count > 0; count--)
            Frame();
    }

    /// <summary>One picture, up to its last pixel.</summary>
    Times Frame()
    {
        host_.Clock.Skip(TimeSpan.FromMilliseconds(50));
        double start = ThreadClock.AllMilliseconds;
        host_.Window.Device.FreeReleased();
        host_.Input.NextFrame((double)host_.Clock.MonotonicTicks / host_.Clock.MonotonicFrequency);
        game_.Update();
        game_.LateUpdate();
        host_.Window.Device.SetTarget(null);
        host_.Window.Device.BeginPicture();
        game_.OnPreRender();
        game_.OnGUI(GuiEventKind.Layout);
        if (host_.Input.HasKeyEvent)
            game_.OnGUI(GuiEventKind.Key);
        if (host_.Input.PointerEvent is { } pointer)
            game_.OnGUI(pointer);
        game_.OnGUI(GuiEventKind.Repaint);
        double drawn = ThreadClock.AllMilliseconds;
        host_.Window.Device.EndPicture();
        Span<Rgba32> pixel = stackalloc Rgba32[1];
        host_.Window.Device.ReadPixels(0, 0, 1, 1, pixel);
        return new(drawn - start, ThreadClock.AllMilliseconds - start);
    }

    /// <param name="Game">Until everything is handed over to be drawn.</param>
    readonly record struct Times(double Game, double All)
    {
        public Times Best(Times other) => new(Math.Min(Game, other.Game), Math.Min(All, other.All));
    }
}
