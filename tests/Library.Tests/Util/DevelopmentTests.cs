/*
 * Checks version comparison, the profiler, trophies and the log. Most of what is tested is static
 * and outlives a test, so Dispose steps the profiler on until it is hidden and restores the
 * settings, and the log test takes its listener away itself.
 */
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class DevelopmentTests : IDisposable
{
    readonly ConfigScope settings_ = new();

    public void Dispose()
    {
        while (Profiler.Visible)
            Profiler.ChangePattern();
        settings_.Dispose();
    }

    /// <summary>
    /// Parts count as numbers, so 10 is above 9 although its text sorts lower; the ending f1 and a
    /// missing third part do no harm.
    /// </summary>
    [Theory]
    [InlineData("4.2.7f1", "3.9.9", true)]
    [InlineData("4.2.7f1", "4.2", true)]
    [InlineData("4.2.7f1", "4.2.8", false)]
    [InlineData("4.2.7f1", "5.0.0", false)]
    [InlineData("10.0.1f1", "9.9.9", true)]
    public void Versions_are_compared_as_numbers(string running, string wanted, bool atLeast) =>
        Assert.Equal(atLeast, NexaUtil.IsAtLeast(running, wanted));

    /// <summary>
    /// The sections are a, b inside a, and b alone. By place that makes three rows; Flat adds the
    /// two b together and has two.
    /// </summary>
    [Theory]
    [InlineData(Profiler.Modes.Normal, 3)]
    [InlineData(Profiler.Modes.Unit, 3)]
    [InlineData(Profiler.Modes.Flat, 2)]
    public void Sections_are_summed_by_place_or_by_name(Profiler.Modes mode, int rows)
    {
        Profiler.Enabled = true;
        Profiler.Mode = mode;
        using (Profiler.BeginSample("a"))
        {
            Thread.Sleep(2);
            using (Profiler.BeginSample("b"))
                Thread.Sleep(2);
        }
        using (Profiler.BeginSample("b"))
            Thread.Sleep(2);
        // The using blocks have closed their sections already, so this call finds none open and
        // must do no harm.
        Profiler.EndSample();
        Profiler.FrameUpdate();
        Profiler.SecondUpdate();
        Assert.Equal(rows, Profiler.Logs.Length);
        // b slept twice for 2 ms, so about 4 is expected in every mode, whether its rows are
        // merged or not.
        Assert.InRange(Profiler.GetSampleTime("b"), 3, double.MaxValue);
        Profiler.Enabled = false;
        Assert.False(Profiler.BeginSample("a").Enabled);
    }

    [Fact]
    public void The_profiler_steps_through_its_modes()
    {
        var seen = new List<string>();
        do
        {
            Profiler.ChangePattern();
            seen.Add(Profiler.Visible ? Profiler.Mode + (Profiler.Enabled ? "" : " stop") : "hidden");
        }
        while (Profiler.Visible);
        // Each mode is shown running, then stopped, and the seventh step hides the display.
        Assert.Equal(["Normal", "Normal stop", "Unit", "Unit stop", "Flat", "Flat stop", "hidden"], seen);
    }

    [Fact]
    public void Trophies_are_unlocked_only_where_a_service_runs()
    {
        Trophy.SetData(5);
        Trophy.Unlock(2, true);
        // Unlock has no effect here, as no service runs.
        Assert.False(Trophy.IsUnlock(2));
        Assert.True(Trophy.IsUnlock(6));
        Assert.Equal(0, Trophy.GetUnlockPoint());
        Trophy.SetData(19);
        Assert.Equal(128, Trophy.LimitNum);
    }

    sealed class Listener : LogListener
    {
        public string? Text;

        public void OnRecvLog(string text) => Text = text;
    }

    sealed class LookupError : Exception;

    [Fact]
    public void The_log_names_errors_shortly_and_tells_its_listener()
    {
        using var host = new TestHost();
        var listener = new Listener();
        Log.SetListener(listener);
        try
        {
            Config.PRINT = false;
            // The class name loses its ending, Exception or Error, and the text follows after a
            // colon; with no text the name stands alone.
            Assert.Equal("Timeout:late", Log.Error("late", new TimeoutException()));
            Assert.Equal("Timeout:late", listener.Text);
            Assert.Equal("Lookup", Log.Info(null, new LookupError()));
            // With PRINT off the listener is still told, but the machine gets no lines.
            Assert.Empty(host.Machine.LogLines);
            Log.Write("a");
            Log.Write("b\n");
            // Write adds the line break where it is missing. The Error and Info texts above do not
            // appear here.
            Assert.Equal("a\nb\n", Log.Read());
        }
        finally
        {
            Log.SetListener(null);
        }
    }
}
