using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Bench;

/// <summary>
/// Starts the built game with an empty data folder, draws one picture and ends, and tells how long that takes. Build src/Desktop for Release first.
/// Machines are busy: a second build, kept elsewhere, is started in turns with it, so that both share the same moments.
/// </summary>
static unsafe partial class StartRun
{
    const int Children = -1;

    public static string Program => Path.Combine(Folder, "Mirhanapolis.dll");

    static string Folder => Path.Combine(Repository.Root, "src", "Desktop", "bin", "Release", "net10.0");

    public static void Run(int times, string? other)
    {
        string[] folders = other == null ? [Folder] : [Folder, other];
        var runs = folders.Select(_ => new List<(double Wall, double Processor)>()).ToArray();
        for (int i = 0; i < times * folders.Length; i++)
            runs[i % folders.Length].Add(Start(Path.Combine(folders[i % folders.Length], "Mirhanapolis.dll")));
        for (int i = 0; i < folders.Length; i++)
            Console.WriteLine($"{Tell(runs[i].Select(run => run.Processor))} of processor time, {Tell(runs[i].Select(run => run.Wall))} until it has ended: {folders[i]}");
    }

    static string Tell(IEnumerable<double> seconds)
    {
        double[] sorted = [.. seconds.Order()];
        return $"{sorted[sorted.Length / 2]:0.000} s ({sorted[0]:0.000} at best)";
    }

    static (double Wall, double Processor) Start(string program)
    {
        string data = Directory.CreateTempSubdirectory("town-start-").FullName;
        double before = GetProcessorTime();
        var watch = Stopwatch.StartNew();
        using (var game = Process.Start("dotnet", [program, "--offscreen", "--steps", "1", "--data", data, .. DrawingChoice.Options]))
            game.WaitForExit();
        var run = (watch.Elapsed.TotalSeconds, GetProcessorTime() - before);
        Directory.Delete(data, recursive: true);
        return run;
    }

    /// <summary>Seconds that all programs took which were started here and have ended; 0 where the system doesn't tell.</summary>
    static double GetProcessorTime()
    {
        if (OperatingSystem.IsWindows())
            return 0;
        // Seconds and microseconds of the program, then of the system on its behalf.
        long* usage = stackalloc long[64];
        GetUsage(Children, usage);
        return usage[0] + usage[2] + (usage[1] + usage[3]) / 1e6;
    }

    [LibraryImport("libc", EntryPoint = "getrusage")]
    private static partial int GetUsage(int who, long* usage);
}
