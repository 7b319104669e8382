/*
 * Writes the atlas's layout as text and reads it back, so that named images get the same places
 * again. SetHint empties the atlas, has ReadHint parse the text into hintRegions_ and
 * hintHeightMap_, and lets ApplyHint mark the places in the grid and set the skyline. Packing then
 * asks FindHint for an image's saved place. After Load the picture already holds the pixels, and
 * LoadImageFromAtlas only makes images that point into it.
 */
using System.Globalization;

namespace VeltaLibrary;

// A layout can be written down and followed later, or belong to a finished picture.
public sealed partial class ImageAtlas
{
    /// <summary>
    /// Keyed by GetKey. Null without a layout, and set or cleared together with hintHeightMap_.
    /// </summary>
    Dictionary<string, AtlasRegion>? hintRegions_;
    HeightPoint[]? hintHeightMap_;

    public void SetHint(string data) => SetHint(data, null);

    /// <summary>Follows a saved layout from now on, but for some files.</summary>
    public void SetHint(string data, string[]? excludeFiles)
    {
        (hintRegions_, hintHeightMap_) = (null, null);
        // Reset ends with ApplyHint, so the old layout must be gone by now or its places would be
        // marked again.
        Reset();
        var excluded = new HashSet<string>(excludeFiles ?? []);
        // A name without a dot also stands for its PNG: "a" excludes "a" and "a.png".
        foreach (string name in excludeFiles ?? [])
            if (!name.Contains('.'))
                excluded.Add(name + ".png");
        try
        {
            // The fields are set only at the end of ReadHint, so a text that fails halfway leaves
            // no half layout.
            ReadHint(data.Split('\n'), excluded);
        }
        catch (Exception e) when (e is FormatException or OverflowException or IndexOutOfRangeException or ArgumentException)
        {
            Log.Error("ImageAtlas.SetHint", e);
            (hintRegions_, hintHeightMap_) = (null, null);
        }
        ApplyHint();
    }

    /// <summary>The layout: the skyline, then name, place, size and alpha type of each image.</summary>
    public string GetHint()
    {
        var lines = new List<string> { ToText(heightMap_.Length) };
        lines.AddRange(heightMap_.Select(p => ToText(p.X, p.Y)));
        var named = regions_.Values.Where(r => r.Image!.GetName().Length > 0).ToArray();
        if (named.Length < regions_.Count && Config.PRINT)
            Log.Info("GetHint : 名前が設定されてないイメージがあります");
        lines.Add(ToText(named.Length));
        // An image without a place is written with -1,-1, and Pack later leaves it out on purpose.
        lines.AddRange(named.Select(r => r.Image!.GetFullName() + ","
            + ToText(r.Valid ? r.X : -1, r.Valid ? r.Y : -1, r.Width, r.Height, r.Image.GetAlphaType())));
        return string.Join('\n', lines);
    }

    /// <summary>Takes a finished picture with its layout.</summary>
    public void Load(Image image, string hint, string[]? excludeFiles)
    {
        if (imgAtlas_ != image)
            imgAtlas_?.Dispose();
        imgAtlas_ = image;
        image.SetName("ImageAtlas" + id_);
        type_ = Types.Load;
        SetHint(hint, excludeFiles);
        change_ = false;
    }

    /// <summary>An image that the atlas's picture already holds, or null.</summary>
    /// <param name="data">The image's own file, for its size.</param>
    public Image? LoadImageFromAtlas(string file, byte[] data)
    {
        // The size is part of the key, so a file whose size differs from the layout's is not
        // found.
        int[] size = Image.GetAreaSize(data);
        if (hintRegions_?.GetValueOrDefault(GetKey(file, size[0], size[1])) is not { X: not -1 } hint)
            return null;
        var image = new Image { name_ = file, width_ = hint.Width, height_ = hint.Height, alphaType_ = hint.AlphaType, imageAtlasId_ = id_ };
        // The image gets a region of its own, since disposing of it must not touch the layout's
        // entry.
        image.atlasRegion_ = regions_[image] = new()
        {
            Atlas = this,
            Image = image,
            X = hint.X,
            Y = hint.Y,
            Width = hint.Width,
            Height = hint.Height,
            AlphaType = hint.AlphaType,
            Valid = true,
            Hint = true,
        };
        return image;
    }

    void ReadHint(string[] lines, HashSet<string> excluded)
    {
        int line = 0;
        // The limit keeps a wrong count from reserving a huge array; reading then runs past the
        // last line and SetHint catches it.
        var heights = new HeightPoint[Math.Min(ToInt(lines[line++]), lines.Length)];
        for (int i = 0; i < heights.Length; i++)
        {
            string[] parts = lines[line++].Split(',');
            heights[i] = new(ToInt(parts[0]), ToInt(parts[1]));
        }
        var regions = new Dictionary<string, AtlasRegion>();
        for (int count = ToInt(lines[line++]); count > 0; count--)
        {
            string[] parts = lines[line++].Split(',');
            string name = parts[0];
            // Matches the full name or its last part: "img/a.png" is skipped for "a.png" too.
            if (excluded.Contains(name) || excluded.Contains(name[(name.LastIndexOfAny(['/', '\\']) + 1)..]))
                continue;
            var region = new AtlasRegion
            {
                Atlas = this,
                X = ToInt(parts[1]),
                Y = ToInt(parts[2]),
                Width = ToInt(parts[3]),
                Height = ToInt(parts[4]),
                AlphaType = parts.Length > 5 ? ToInt(parts[5]) : -1,
                Hint = true,
            };
            // X = -1 means no place and is let through. The sums are long, so that huge numbers
            // can't wrap round and pass.
            if (region.X != -1 && (region.X < 0 || region.Y < 0 || region.Width < 0 || region.Height < 0
                || (long)region.X + region.Width > width_ || (long)region.Y + region.Height > height_))
            {
                throw new FormatException($"{name} lies outside the atlas.");
            }
            regions[GetKey(name, region.Width, region.Height)] = region;
        }
        (hintRegions_, hintHeightMap_) = (regions, heights);
    }

    void ApplyHint()
    {
        if (hintRegions_ == null)
            return;
        // These regions are not Valid, but their Hint flag alone makes IsBlocked keep other images
        // away.
        foreach (var region in hintRegions_.Values)
            if (region.X != -1)
                RegistBSP(region);
        // The points were saved in sorted order, so they are not sorted again.
        for (int i = 0; i < Math.Min(heightMap_.Length, hintHeightMap_!.Length); i++)
            heightMap_[i].Set(hintHeightMap_[i].X, hintHeightMap_[i].Y);
    }

    AtlasRegion? FindHint(AtlasRegion region) =>
        hintRegions_?.GetValueOrDefault(GetKey(region.Image!.GetFullName(), region.Width, region.Height));

    /// <summary>
    /// For example "a.png,64,32".
    /// </summary>
    static string GetKey(string name, int width, int height) => $"{name},{ToText(width, height)}";
    static string ToText(params ReadOnlySpan<int> values) => string.Join(',', values.ToArray().Select(v => v.ToString(CultureInfo.InvariantCulture)));
    static int ToInt(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
