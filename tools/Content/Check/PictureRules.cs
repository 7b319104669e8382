using VeltaLibrary;

namespace ContentBuilder.Check;

/// <summary>Whether the built folders hold what the game and the tables ask for. Folders that are not built are left out.</summary>
public sealed class PictureRules(IReadOnlyDictionary<string, FolderContent> folders, Mistakes mistakes)
{
    static readonly string[] seasonal_ = ["chip_", "nature_", "building_"];
    static readonly string[] seasons_ = ["01summer", "02fall", "03winter"];
    const string Spring = "00spring";

    public void Check(string file)
    {
        int number = 0;
        foreach (string text in File.ReadLines(file))
        {
            number++;
            string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#' || !folders.TryGetValue(words[0], out var folder))
                continue;
            try
            {
                if (words[1] == "alike")
                    CheckAlike(words[0], folder, [.. new Ranges(words[2]).All]);
                else
                    foreach (int id in new Ranges(words[2]).All)
                        Check(words[0], folder, words[1], id, words[3..]);
            }
            catch (FormatException error)
            {
                throw new ContentException(file, number, error.Message);
            }
        }
        foreach (string kind in seasonal_)
            foreach (string season in seasons_)
                if (folders.TryGetValue(kind + Spring, out var spring) && folders.TryGetValue(kind + season, out var other))
                    Compare(kind + season, spring, other);
    }

    void Fail(string folder, string text) => mistakes.Add(folder, 0, text);

    void CheckAlike(string name, FolderContent folder, int[] numbers)
    {
        foreach (int number in numbers)
            if (folder.Sprites.GetValueOrDefault(number)?.GetMaxFrame() != folder.Sprites.GetValueOrDefault(numbers[0])?.GetMaxFrame())
                Fail(name, $"animation {number} has not as many frames as {numbers[0]}");
    }

    void Check(string name, FolderContent folder, string kind, int number, string[] demands)
    {
        var seb = folder.Sprites.GetValueOrDefault(number);
        var size = folder.Images.GetValueOrDefault(number);
        if (kind == "seb" ? seb == null : size == default)
        {
            Fail(name, $"{(kind == "seb" ? "animation" : "image")} {number} is missing");
            return;
        }
        int scale = Array.Find(demands, word => word.StartsWith("scale=", StringComparison.Ordinal)) is { } given ? Ranges.Number(given[6..]) : 100;
        foreach (string demand in demands)
        {
            if (demand.Split('=') is [var what, var least])
            {
                int has = what switch { "frames" => seb!.GetMaxFrame(), "layers" => seb!.GetLayersNum(), _ => int.MaxValue };
                if (has < Ranges.Number(least))
                    Fail(name, $"animation {number} has {has} {what}, {least} are needed");
                continue;
            }
            string[] sides = demand.Split('x');
            var (width, height) = seb != null && kind == "seb" ? Measure(seb) : size;
            if (IsLess(width, sides[0]) || IsLess(height, sides[1]))
                Fail(name, $"{(kind == "seb" ? "animation" : "image")} {number} is {width * scale / 100} x {height * scale / 100}, {demand} is needed");
        }

        bool IsLess(int side, string least) => least.Length > 0 && side * scale < Ranges.Number(least) * 100;
    }

    /// <summary>What all frames cover together: the parts of a frame may be small for themselves.</summary>
    static (int Width, int Height) Measure(Seb seb)
    {
        var all = seb.GetBRect();
        return (all.Width, all.Height);
    }

    /// <summary>The seasons take each other's place in the middle of the game.</summary>
    void Compare(string name, FolderContent spring, FolderContent other)
    {
        foreach (int number in spring.Images.Keys.Union(other.Images.Keys))
            if (spring.Images.GetValueOrDefault(number) is var was && other.Images.GetValueOrDefault(number) is var now && was != now)
                Fail(name, $"image {number} is {now.Width} x {now.Height}, in spring {was.Width} x {was.Height}");
        foreach (int number in spring.Sprites.Keys.Union(other.Sprites.Keys))
            if (Shape(spring, number) != Shape(other, number))
                Fail(name, $"animation {number} has not the frames and layers that it has in spring");

        static (int, int) Shape(FolderContent folder, int number) =>
            folder.Sprites.GetValueOrDefault(number) is { } seb ? (seb.GetMaxFrame(), seb.GetLayersNum()) : default;
    }
}
