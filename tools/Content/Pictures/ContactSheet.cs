using ContentBuilder.Art;
using ContentBuilder.Art.Drawing;

namespace ContentBuilder.Pictures;

/// <summary>Every image of a folder with its number on one picture, to judge the art by eye.</summary>
public static class ContactSheet
{
    public static void Save(PictureFolder folder, int from, int to, Studio studio, string path, int zoom)
    {
        var sheet = new Sheet(1200 / zoom, zoom, studio.Palette["grass"][Tone.Base], studio.Palette["ink"][Tone.Line]);
        foreach (var (number, (picture, _)) in folder.Images.Where(image => image.Key >= from && image.Key <= to))
            sheet.Add(picture, number.ToString());
        sheet.Save(path, SkiaSharp.SKTypeface.Default);
    }
}
