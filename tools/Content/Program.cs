using System.Diagnostics;
using ContentBuilder.Build;

namespace ContentBuilder;

static class Program
{
    /// <summary>Builds the content that the game opens: SOURCE OUTPUT.</summary>
    static int Main(string[] args)
    {
        if (args.Length != 2)
        {
            Console.Error.WriteLine("usage: Content SOURCE OUTPUT");
            return 2;
        }
        var clock = Stopwatch.StartNew();
        try
        {
            var built = new ContentBuild(Path.GetFullPath(args[0]), Path.Combine(Path.GetFullPath(args[1]), "Data")).Run();
            if (built.Count > 0)
                Console.WriteLine($"Content: {string.Join(", ", built)} in {clock.Elapsed.TotalSeconds:0.0} s");
            return 0;
        }
        catch (Exception error) when ((error as AggregateException)?.InnerException is ContentException or ContentException)
        {
            foreach (var mistake in error is AggregateException all ? all.Flatten().InnerExceptions : [error])
                Console.Error.WriteLine($"{mistake.Message}");
            return 1;
        }
    }
}
