using System.Globalization;
using ContentBuilder.Art.Drawing;
using Town;

namespace ContentBuilder.Pictures;

/// <summary>
/// Pictures drawn by hand. drawn/FOLDER/NUMBER.png takes the place of the painted image with that number. It has the same size, since the game
/// cuts its parts out of the same places. Without a season in its name, a folder of the town serves all four.
/// </summary>
public static class DrawnPictures
{
    /// <summary>The folders that have pictures for a resource folder; what stands in a later one counts.</summary>
    public static string[] FindFolders(string source, string name)
        => [.. new[] { name.Split("_0")[0], name }.Distinct().Select(folder => Path.Combine(source, "drawn", folder)).Where(Directory.Exists)];

    /// <summary>The folder with its drawn pictures; the painted one stays as it is.</summary>
    public static PictureFolder Lay(string source, string name, PictureFolder painted)
    {
        var files = FindFolders(source, name).SelectMany(folder => Directory.GetFiles(folder, "*.png")).Order(StringComparer.Ordinal).ToArray();
        if (files.Length == 0)
            return painted;
        var folder = new PictureFolder().Join(painted);
        foreach (var file in files)
        {
            if (!int.TryParse(Path.GetFileNameWithoutExtension(file), NumberStyles.None, CultureInfo.InvariantCulture, out var number) || !painted.Images.TryGetValue(number, out var image))
                throw new ContentException(file, 0, $"{name} has no such image");
            var drawn = PixelImage.Load(file) ?? throw new ContentException(file, 0, "this is no picture");
            if ((drawn.Width, drawn.Height) != (image.Picture.Width, image.Picture.Height))
                throw new ContentException(file, 0, $"{drawn.Width}x{drawn.Height} pixels, but the image has {image.Picture.Width}x{image.Picture.Height}");
            folder.Replace(number, drawn, image.Options);
            // A plant drawn for all seasons looks so in windows, too.
            if (Path.GetFileName(Path.GetDirectoryName(file)) is "nature" or "building" && painted.Images.TryGetValue(number + SubForm.InBloom, out var shown)
                && !files.Any(other => Path.GetFileName(other) == $"{number + SubForm.InBloom}.png"))
            {
                folder.Replace(number + SubForm.InBloom, drawn, shown.Options);
            }
        }
        return folder;
    }

    /// <summary>Puts an image as it is now where the game will take it from, to be drawn over.</summary>
    /// <returns>The file.</returns>
    public static string Begin(string source, string name, PictureFolder folder, int number)
    {
        if (!folder.Images.TryGetValue(number, out var image))
            throw new ContentException(name, 0, $"there is no image {number}, only {string.Join(", ", folder.Images.Keys)}");
        var file = Path.Combine(source, "drawn", name, $"{number}.png");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        image.Picture.SavePng(file);
        return file;
    }
}
