using System.Diagnostics;

namespace Desktop;

/// <summary>The machine's time, moved by what a script or a fast run has skipped. It never stands still: waits rely on it.</summary>
sealed class HostClock : IHostClock
{
    // Any odd step does: it only keeps the seeds of one run apart.
    const int SeedStep = 7919;

    /// <summary>For so many milliseconds a frame of a stepped clock may take, loading included. Then time goes on: waits rely on it.</summary>
    const int Patience = 20_000;

    /// <summary>The time of the frame, in ticks since year 1; 0 while the clock isn't stepped.</summary>
    long step_;

    long stepBegan_;
    long offset_;
    long skippedTicks_;
    bool isSeeded_;
    int seed_;

    public bool IsStepped => Volatile.Read(ref step_) != 0;

    public long UtcMilliseconds => IsStepped ? SteppedMilliseconds : DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() + Volatile.Read(ref offset_);
    public long MonotonicTicks => IsStepped ? SteppedMilliseconds * MonotonicFrequency / 1000 : Stopwatch.GetTimestamp() + Volatile.Read(ref skippedTicks_);
    public long MonotonicFrequency => Stopwatch.Frequency;

    long SteppedMilliseconds => new DateTimeOffset(Volatile.Read(ref step_), TimeSpan.Zero).ToUnixTimeMilliseconds()
        + Math.Max((long)Stopwatch.GetElapsedTime(Volatile.Read(ref stepBegan_)).TotalMilliseconds - Patience, 0);

    /// <summary>From now on only <see cref="Skip"/> moves the time; after a start of default the machine does it again.</summary>
    public void Step(DateTimeOffset start) => (step_, stepBegan_) = (start.UtcTicks, Stopwatch.GetTimestamp());

    public int NextSeed() => isSeeded_ ? Interlocked.Add(ref seed_, SeedStep) : Random.Shared.Next();

    public void SetTime(DateTimeOffset time) => Volatile.Write(ref offset_, (long)(time - DateTimeOffset.UtcNow).TotalMilliseconds);

    public void Skip(TimeSpan time)
    {
        if (IsStepped)
        {
            Volatile.Write(ref stepBegan_, Stopwatch.GetTimestamp());
            Interlocked.Add(ref step_, time.Ticks);
            return;
        }
        Interlocked.Add(ref offset_, (long)time.TotalMilliseconds);
        Interlocked.Add(ref skippedTicks_, (long)(time.TotalSeconds * Stopwatch.Frequency));
    }

    /// <summary>From now on the seeds follow one another in the same way at every run.</summary>
    public void SetSeed(int seed) => (seed_, isSeeded_) = (seed, true);
}
