using BenchmarkDotNet.Attributes;
using Town;

namespace Bench;

/// <summary>The conditions of all events, tested once in a full town: under 1 ms.</summary>
[ShortRunJob]
[MemoryDiagnoser]
public class TownBenchmarks
{
    AppData game_ = null!;

    [GlobalSetup]
    public void Setup() => game_ = new FullTown().Game;

    /// <summary>A full check, as at the end of a month.</summary>
    [Benchmark]
    public int TestAllEvents()
    {
        int due = 0;
        for (int id = 0; id < Data.eventData.Length; id++)
            if (game_.CheckTerm(id, true))
                due++;
        return due;
    }
}
