using System.Diagnostics;

namespace Desktop;

/// <summary>The machine's time, moved by what a script or a fast run has skipped. It never stands still: waits rely on it.</summary>
sealed class HostClock : IHostClock
{
    // Any odd step does: it only keeps the seeds of one run apart.
    const int SeedStep = 7919;

    long offset_;
    long skippedTicks_;
    bool isSeeded_;
    int seed_;

    public long UtcMilliseconds => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() + Volatile.Read(ref offset_);
    public long MonotonicTicks => Stopwatch.GetTimestamp() + Volatile.Read(ref skippedTicks_);
    public long MonotonicFrequency => Stopwatch.Frequency;

    public int NextSeed() => isSeeded_ ? Interlocked.Add(ref seed_, SeedStep) : Random.Shared.Next();

    public void SetTime(DateTimeOffset time) => Volatile.Write(ref offset_, (long)(time - DateTimeOffset.UtcNow).TotalMilliseconds);

    public void Skip(TimeSpan time)
    {
        Interlocked.Add(ref offset_, (long)time.TotalMilliseconds);
        Interlocked.Add(ref skippedTicks_, (long)(time.TotalSeconds * Stopwatch.Frequency));
    }

    /// <summary>From now on the seeds follow one another in the same way at every run.</summary>
    public void SetSeed(int seed) => (seed_, isSeeded_) = (seed, true);
}
