using System.Globalization;

namespace VeltaLibrary;

/// <summary>Texts that were painted beforehand, one picture for each language: with gradients, outlines and a shadow.</summary>
public static partial class GraphicsFont
{
    /// <summary>The pictures are twice as large as they are shown.</summary>
    const float Scale = 0.5f;

    const int PaintingRatio = 200;
    const int VerticalAnchors = Graphics.ANCHOR_TOP | Graphics.ANCHOR_MIDDLE | Graphics.ANCHOR_BOTTOM;

    static readonly Dictionary<string, Data> renderData_ = [];

    /// <summary>What waits to be painted, the oldest first.</summary>
    internal static readonly List<Data> taskList_ = [];

    static string CurrentLanguage => Language.GetLanguageCode().ToLowerInvariant();

    public static string GetFolder() => "graphics_font/" + CurrentLanguage;

    internal static string GetImageFile(string file) => $"{GetFolder()}/{file}.png";

    internal static string GetHashFile(string file) => $"{GetFolder()}/{file}_hash.txt";

    /// <summary>The picture of a text in the current language, or none.</summary>
    /// <param name="hash">The settings it must have been painted with; 0 takes any.</param>
    public static Data? Search(string file, int hash = 0)
    {
        if (renderData_.TryGetValue(file, out var known))
        {
            if (known.langCode_ == CurrentLanguage && (hash == 0 || known.GetHashCode() == hash))
                return known;
            known.Dispose();
        }
        if (!Storage.Exists(Storage.MEDIA_RESOURCE, GetImageFile(file)))
            return null;
        var data = new Data { File = file };
        if (Storage.Exists(Storage.MEDIA_RESOURCE, GetHashFile(file)))
            data.hashCode_ = int.Parse(StringUtil.GetString(Storage.Read(Storage.MEDIA_RESOURCE, false, GetHashFile(file))!).Trim(), CultureInfo.InvariantCulture);
        if (hash != 0 && data.hashCode_ != hash)
            return null;
        data.image_ = Image.Load(Storage.Read(Storage.MEDIA_RESOURCE, false, GetImageFile(file))!, Image.DEFAULT_FORMAT, Image.DEFAULT_FILTER);
        return renderData_[file] = data;
    }

    /// <summary>Draws the picture of a text. False when there is none.</summary>
    /// <param name="widthMax">Shrinks a wider picture; −1 for no limit.</param>
    public static bool Draw(Graphics g, string file, float x, float y, float widthMax, int anchor)
    {
        if (Search(file)?.image_ is not { } image)
            return false;
        float scale = widthMax != -1 && image.Width * Scale > widthMax ? widthMax / image.Width : Scale;
        // A shrunken picture stays in the middle of its line.
        if ((anchor & VerticalAnchors) == 0)
            y += (image.Height * Scale - scale * image.Height) / 2;
        g.PushMatrix(Matrix.ScaleTemporary(scale, scale, 0, 0));
        g.BeginLocalCoordination(x, y);
        int[] corner = Graphics.GetAnchorPosition(0, 0, image.Width, image.Height, anchor);
        g.DrawImage(image, corner[0], corner[1]);
        g.EndLocalCoordination();
        g.PopMatrix();
        return true;
    }

    /// <summary>A developer's tool: has a text painted, unless its picture is up to date.</summary>
    public static void Create(Data data, bool enforce)
    {
        if (!Config.NEXA_EDITOR)
            return;
        if (Search(data.File!, data.GetHashCode()) is { } known)
        {
            if (!enforce)
                return;
            known.Dispose();
            renderData_.Remove(data.File!);
        }
        var app = IApplication.GetCurrentApp();
        if (app.GetScaleRatio(false) != PaintingRatio)
        {
            Log.Info("[GraphicsFont.Create] 画面の横幅を 480 にしてください。");
            return;
        }
        renderData_[data.File!] = data;
        taskList_.Add(data);
        if (app.GetFormManager() is { } forms && forms.GetTopForm() is not GraphicsFontForm)
            forms.Push(new GraphicsFontForm());
    }

    /// <summary>Reads "red,green,blue" or "red,green,blue,alpha", each up to 255. No text is transparent.</summary>
    public static Vector4 GetColor(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return default;
        int[] parts = GetInts(text)!;
        return new Vector4(parts[0], parts[1], parts[2], parts.Length > 3 ? parts[3] : 255) / 255;
    }

    public static int[]? GetInts(string? text) => text == null ? null : Array.ConvertAll(text.Split(','), part => int.Parse(part.Trim(), CultureInfo.InvariantCulture));
}
