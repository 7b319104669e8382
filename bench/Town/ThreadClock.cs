using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Bench;

/// <summary>The processor time of this thread, or of all, where the system tells it, so that a busy machine does not change a measurement.</summary>
static partial class ThreadClock
{
    const int ProcessTime = 2, ThreadTime = 3;

    [StructLayout(LayoutKind.Sequential)]
    struct Moment
    {
        public nint Seconds, Nanoseconds;
    }

    public static double Milliseconds => Get(ThreadTime);
    public static double AllMilliseconds => Get(ProcessTime);

    static double Get(int clock) => OperatingSystem.IsLinux() && GetTime(clock, out var now) == 0
        ? now.Seconds * 1e3 + now.Nanoseconds / 1e6
        : Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out Moment now);
}
