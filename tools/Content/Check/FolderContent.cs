using System.Buffers.Binary;
using System.Globalization;
using System.Text;
using VeltaLibrary;

namespace ContentBuilder.Check;

/// <summary>What a built resource folder holds, by number: the sizes of its images and its sprite animations.</summary>
public sealed class FolderContent
{
    const int PngWidth = 16, PngHeight = 20;

    public FolderContent(byte[] archive)
    {
        byte[] data = [.. archive];
        Encrypter.Decode(data, Town.MyConfig.GetSaveKey());
        using var files = new JarInflater(data) { UseLanguagePack = false };
        foreach (var (number, entry) in List(files, "img.inf"))
            Images[number] = Measure(files, entry.Split(','));
        foreach (var (number, entry) in List(files, "seb.inf"))
            Sprites[number] = new Seb(files.GetData(entry.Split(',')[0]) ?? throw new FormatException($"{entry} is not in the archive"));
    }

    public Dictionary<int, (int Width, int Height)> Images { get; } = [];
    public Dictionary<int, Seb> Sprites { get; } = [];

    static IEnumerable<(int Number, string Entry)> List(JarInflater files, string name) =>
        Encoding.UTF8.GetString(files.GetData(name) ?? []).Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(line => line.Split('\t')).Select(fields => (int.Parse(fields[0], CultureInfo.InvariantCulture), fields[1]));

    /// <summary>An option such as "48x24" tells the size that counts; the file may have more pixels.</summary>
    static (int Width, int Height) Measure(JarInflater files, string[] entry)
    {
        foreach (string option in entry.AsSpan(1))
            if (option.Split('x') is [var width, var height] && int.TryParse(width, out int w) && int.TryParse(height, out int h))
                return (w, h);
        byte[] png = files.GetData(entry[0]) ?? throw new FormatException($"{entry[0]} is not in the archive");
        return (BinaryPrimitives.ReadInt32BigEndian(png.AsSpan(PngWidth)), BinaryPrimitives.ReadInt32BigEndian(png.AsSpan(PngHeight)));
    }
}
