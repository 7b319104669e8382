using System.Diagnostics;
using ContentBuilder.Art;
using ContentBuilder.Art.Drawing;
using ContentBuilder.Build;
using ContentBuilder.Check;
using ContentBuilder.Pictures;
using ContentBuilder.Sound.Checks;
using VeltaLibrary;

namespace ContentBuilder;

static class Program
{
    /// <summary>Builds the content that the game opens: SOURCE OUTPUT. With "sheets SOURCE FOLDER NAME [FROM-TO]" it shows a folder's pictures, with "draw SOURCE NAME NUMBER" it puts one of them where it can be drawn over, with "check SOURCE OUTPUT" it lists what the built content lacks, with "pack FOLDER FILE" it makes one archive, with "number SOURCE" it fixes the numbers by which language packs know the texts.</summary>
    static int Main(string[] args)
    {
        if (args.Length is 4 or 5 && args[0] == "sheets")
        {
            SaveSheets(Path.GetFullPath(args[1]), args[2], args[3], args.ElementAtOrDefault(4));
            return 0;
        }
        if (args.Length == 4 && args[0] == "draw")
            return Draw(Path.GetFullPath(args[1]), args[2], int.Parse(args[3]));
        if (args.Length == 3 && args[0] == "pack")
        {
            Pack(args[1], args[2]);
            return 0;
        }
        if (args.Length == 2 && args[0] == "number")
        {
            Console.WriteLine($"{LanguageStep.Publish(Path.GetFullPath(args[1]))} new texts");
            return 0;
        }
        if (args.Length == 3 && args[0] == "check")
            return Check(Path.GetFullPath(args[1]), Path.Combine(args[2], "Data"));
        if (args.Length is 2 or 3 && args[0] == "sounds")
            return MeasureSounds(Path.Combine(args[1], "sound"), args.ElementAtOrDefault(2) ?? "");
        if (args.Length is not (2 or 3))
        {
            Console.Error.WriteLine("usage: Content SOURCE OUTPUT [CACHE]");
            return 2;
        }
        var clock = Stopwatch.StartNew();
        try
        {
            var built = new ContentBuild(Path.GetFullPath(args[0]), Path.Combine(Path.GetFullPath(args[1]), "Data"), args.ElementAtOrDefault(2)).Run();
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

    static void Pack(string folder, string file)
    {
        var archive = new JarWriter();
        foreach (var entry in Directory.GetFiles(folder).Order(StringComparer.Ordinal))
            archive.Add(Path.GetFileName(entry), File.ReadAllBytes(entry));
        archive.Save(file);
    }

    static int Check(string source, string built)
    {
        string[] mistakes = [.. ContentCheck.CheckSources(source).Lines, .. ContentCheck.CheckTexts(source, Path.Combine(source, "..", "src")).Lines,
            .. ContentCheck.CheckPictures(source, ContentCheck.ReadFolders(Directory.GetFiles(built, "*.dat"))).Lines];
        foreach (string mistake in mistakes)
            Console.WriteLine(mistake);
        return mistakes.Length == 0 ? 0 : 1;
    }

    static int MeasureSounds(string folder, string word)
    {
        int complaints = 0;
        Console.WriteLine(SoundReport.Head);
        foreach (var report in Directory.GetFiles(folder, $"*{word}*.txt").Order(StringComparer.Ordinal).AsParallel().AsOrdered().Select(SoundReport.Measure))
        {
            Console.WriteLine(report.Text);
            complaints += report.Complaints.Length;
        }
        return complaints == 0 ? 0 : 1;
    }

    static int Draw(string source, string name, int number)
    {
        try
        {
            var folder = PictureSteps.GetFolders(source).FirstOrDefault(known => known.Name == name);
            Console.WriteLine(DrawnPictures.Begin(source, name, folder.Paint?.Invoke() ?? throw new ContentException(name, 0, "there is no such folder of pictures"), number));
            return 0;
        }
        catch (ContentException mistake)
        {
            Console.Error.WriteLine(mistake.Message);
            return 1;
        }
    }

    static void SaveSheets(string source, string output, string name, string? numbers)
    {
        Directory.CreateDirectory(output);
        var folder = PictureSteps.GetFolders(source).First(known => known.Name.StartsWith(name, StringComparison.Ordinal));
        var pictures = folder.Paint();
        var range = numbers?.Split('-').Select(int.Parse).ToArray() ?? [0, int.MaxValue];
        foreach (var zoom in new[] { 1, 3 })
            ContactSheet.Save(pictures, range[0], range[^1], new Studio(Season.Spring), Path.Combine(output, $"{folder.Name}_{zoom}x.png"), zoom);
    }
}
