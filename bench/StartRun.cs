using System.Diagnostics;

namespace Bench;

/// <summary>Starts the built game with an empty data folder, draws one picture and ends, and tells how long that takes. Build src/Desktop for Release first.</summary>
static class StartRun
{
    public static string Program => Path.Combine(Repository.Root, "src", "Desktop", "bin", "Release", "net10.0", "Mirhanapolis.dll");

    public static void Run(int times)
    {
        var seconds = new List<double>();
        for (int i = 0; i < times; i++)
        {
            string data = Directory.CreateTempSubdirectory("town-start-").FullName;
            var watch = Stopwatch.StartNew();
            using (var game = Process.Start("dotnet", [Program, "--offscreen", "--steps", "1", "--data", data]))
                game.WaitForExit();
            seconds.Add(watch.Elapsed.TotalSeconds);
            Directory.Delete(data, recursive: true);
        }
        seconds.Sort();
        Console.WriteLine($"From the start to the end after one picture: {seconds[0]:0.00} s at best, {seconds[times / 2]:0.00} s as a rule");
    }
}
