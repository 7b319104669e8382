using Microsoft.Diagnostics.NETCore.Client;
using Microsoft.Diagnostics.Tracing;
using Microsoft.Diagnostics.Tracing.Parsers;

namespace Bench;

/// <summary>Hears from the collector of another process how large its heap is each time it has cleaned up.</summary>
sealed class HeapWatch
{
    const int BufferMegabytes = 1, Tries = 100, Pause = 50;

    readonly Thread thread_;

    public HeapWatch(int process)
    {
        thread_ = new(() => Listen(process)) { IsBackground = true };
        thread_.Start();
    }

    public long MostBytes { get; private set; }

    /// <summary>Returns when the process has ended and all is heard.</summary>
    public void Finish() => thread_.Join();

    void Listen(int process)
    {
        using var session = Open(process);
        using var source = new EventPipeEventSource(session.EventStream);
        source.Clr.GCHeapStats += heap => MostBytes = Math.Max(MostBytes, heap.TotalHeapSize);
        source.Process();
    }

    /// <summary>It takes a moment until the process can be asked.</summary>
    static EventPipeSession Open(int process)
    {
        for (int tries = 1; ; tries++)
        {
            try
            {
                return new DiagnosticsClient(process).StartEventPipeSession(
                    [new EventPipeProvider("Microsoft-Windows-DotNETRuntime", System.Diagnostics.Tracing.EventLevel.Informational, (long)ClrTraceEventParser.Keywords.GC)],
                    requestRundown: false, BufferMegabytes);
            }
            catch (Exception e) when (e is ServerNotAvailableException or IOException && tries < Tries)
            {
                Thread.Sleep(Pause);
            }
        }
    }
}
