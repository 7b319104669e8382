using System.Diagnostics.Tracing;
using Microsoft.Diagnostics.NETCore.Client;
using Microsoft.Diagnostics.Tracing.Etlx;
using Microsoft.Diagnostics.Tracing.Parsers.Clr;

namespace Bench;

/// <summary>Which of the town's methods allocate what in the steady state, from samples of every 100 KB.</summary>
static class AllocationStacks
{
    const int MonthSteps = 4800, Shown = 80, Frames = 5;
    const long AllocationKeyword = 1;

    public static void Run(int months)
    {
        var town = new FullTown();
        Live(town, 1);
        Tell(() => Live(town, months));
    }

    /// <summary>Samples what is allocated in the meantime, on any thread.</summary>
    public static void Tell(Action act)
    {
        string trace = Path.GetTempFileName();
        using (var session = new DiagnosticsClient(Environment.ProcessId).StartEventPipeSession(
            [new EventPipeProvider("Microsoft-Windows-DotNETRuntime", EventLevel.Verbose, AllocationKeyword)], requestRundown: true))
        {
            using var file = File.Create(trace);
            var copy = session.EventStream.CopyToAsync(file);
            act();
            session.Stop();
            copy.Wait();
        }
        Print(trace);
        File.Delete(trace);
    }

    static void Live(FullTown town, int months)
    {
        for (int i = 0; i < months * MonthSteps; i++)
            town.Step();
    }

    static void Print(string trace)
    {
        string converted = TraceLog.CreateFromEventPipeDataFile(trace);
        using (var log = new TraceLog(converted))
        {
            var samples = log.Events.OfType<GCAllocationTickTraceData>().Select(sample => sample.TypeName + " < " + string.Join(" < ", Callers(sample))).ToList();
            Console.WriteLine($"{samples.Count} samples");
            foreach (var group in samples.CountBy(sample => sample).OrderByDescending(group => group.Value).Take(Shown))
                Console.WriteLine($"{group.Value,4} {group.Key}");
        }
        File.Delete(converted);
    }

    static IEnumerable<string> Callers(GCAllocationTickTraceData sample)
    {
        int shown = 0;
        for (var frame = sample.CallStack(); frame != null && shown < Frames; frame = frame.Caller)
            if (frame.CodeAddress.FullMethodName is { Length: > 0 } name)
            {
                shown++;
                yield return name.Split('(')[0];
            }
    }
}
