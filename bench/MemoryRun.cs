using System.Diagnostics;

namespace Bench;

/// <summary>Plays the full town in the built game, without a window, and tells the most memory that it took. Build src/Desktop for Release first.</summary>
static class MemoryRun
{
    // The title's button and time to load, then the notices of the day, the news of the first hours, and the widest zoom.
    static readonly string Script = "wait 100\ntap 640 630\nwait 1500\nkey Escape\n"
        + string.Concat(Enumerable.Repeat("wait 150\ntap 640 520\n", 10)) + "wheel -20 640 400\nwait 1500\nquit";

    const int Megabyte = 1024 * 1024, SamplePause = 50;

    public static void Run()
    {
        string data = Directory.CreateTempSubdirectory("town-memory-").FullName, script = Path.Combine(data, "script");
        var town = new FullTown();
        town.PrepareForPlay();
        town.SaveTo(data);
        File.WriteAllText(script, Script);
        long most = 0, heap;
        using (var game = Process.Start("dotnet", [StartRun.Program, "--offscreen", "--fast", "--data", data, "--script", script, .. DrawingChoice.Options]))
        {
            var watch = new HeapWatch(game.Id);
            while (!game.WaitForExit(SamplePause))
            {
                game.Refresh();
                most = Math.Max(most, game.PeakWorkingSet64);
            }
            watch.Finish();
            heap = watch.MostBytes;
        }
        Directory.Delete(data, recursive: true);
        Console.WriteLine($"The full town took {most / Megabyte} MB at most, its objects up to {heap / Megabyte} MB whenever the collector had cleaned up");
    }
}
